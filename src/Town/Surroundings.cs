using Wuvi.Services;

namespace Wuvi;

/// <summary>What lies around a town: the language and the memory of the machine, and the addresses that may be asked.</summary>
public sealed record Surroundings
{
    public const string English = "English";

    static readonly Dictionary<string, string> names = new()
    {
        ["en"] = English, ["de"] = "German", ["es"] = "Spanish", ["fr"] = "French", ["pt"] = "Portuguese",
    };

    /// <summary>Its English name, as the heading of a table of texts has it.</summary>
    public string Language { get; init; } = English;

    /// <summary>The machine's memory, in megabytes.</summary>
    public int Memory { get; init; } = 8192;

    public ServiceSettings Services { get; init; } = new();

    /// <summary>How long another machine may be silent before it counts as gone.</summary>
    public TimeSpan Patience { get; init; } = TimeSpan.FromSeconds(20);

    /// <summary>The first language that the town speaks, of codes such as "de"; English if there is none.</summary>
    public static string LanguageOf(IEnumerable<string> codes) =>
        codes.Select(code => names.GetValueOrDefault(code)).FirstOrDefault(name => name != null) ?? English;
}
