using Wuvi.Services;

namespace Wuvi;

/// <summary>What lies around a town: the language that the machine speaks, and the addresses that may be asked.</summary>
public sealed record Surroundings
{
    public const string English = "English";

    /// <summary>Its English name, as the heading of a table of texts has it.</summary>
    public string Language { get; init; } = English;

    public ServiceSettings Services { get; init; } = new();
}
