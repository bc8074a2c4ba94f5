using Wuvi.Services.Ads;
using Wuvi.Services.Promotion;

namespace Wuvi.Services;

/// <summary>All addresses and keys of the world outside, from one file. What is left empty does not exist for the town.</summary>
public sealed record ServiceSettings
{
    /// <summary>The file's name; the one in the content folder is what the town is shipped with.</summary>
    public const string FileName = "services.json";

    /// <summary>The page on which the game can be had and rated.</summary>
    public string StorePage { get; init; } = "";

    public string PrivacyPolicy { get; init; } = "";

    public string TermsOfService { get; init; } = "";

    /// <summary>Takes what grown-ups write to the makers.</summary>
    public string Feedback { get; init; } = "";

    /// <summary>Where the makers read their mail.</summary>
    public string SupportMail { get; init; } = "";

    /// <summary>Takes what is told of play, once a grown-up has agreed.</summary>
    public string Analytics { get; init; } = "";

    /// <summary>A JSON object of settings that hold for every town, such as the time between two advertisements.</summary>
    public string RemoteConfig { get; init; } = "";

    /// <summary>The advertising units.</summary>
    public AdsPreferencesSO Ads { get; init; } = new();

    /// <summary>Pages that always answer, to find out whether this machine is on the web at all.</summary>
    public IReadOnlyList<string> WellKnownPages { get; init; } = [];

    /// <summary>Where packages lie that come after the game; the name of one is put behind it.</summary>
    public string Packages { get; init; } = "";

    /// <summary>The SHA-256 of each package by its name, in hexadecimal. No other package is ever opened.</summary>
    public IReadOnlyDictionary<string, string> PackageHashes { get; init; } = new Dictionary<string, string>();

    /// <summary>Where the makers tell of their other games.</summary>
    public PromotionSettings Promotion { get; init; } = new();

    /// <summary>What the town is shipped with.</summary>
    /// <exception cref="ContentException">The file cannot be read, or holds something unknown.</exception>
    public static ServiceSettings Read(ContentFiles content)
    {
        try
        {
            return Parse(content.Read(FileName) ?? throw new FileNotFoundException("the file is missing"), FileName);
        }
        catch (Exception failure) when (Disk.IsRefusal(failure))
        {
            throw new ContentException(FileName, 1, failure.Message);
        }
    }

    /// <param name="path">Where the text comes from, for whoever has to mend it.</param>
    /// <exception cref="ContentException">It holds something unknown.</exception>
    public static ServiceSettings Parse(string text, string path) =>
        (ServiceSettings)Read(typeof(ServiceSettings), Value.Parse(text, path));

    /// <summary>By hand: .NET's own way takes a tenth of a second to get ready, and the first picture waits for it.</summary>
    static object Read(Type type, Value value)
    {
        if (type == typeof(string)) return value.Text;
        if (type == typeof(bool)) return value.Flag;
        if (type.IsEnum)
            return Enum.TryParse(type, value.Text, ignoreCase: true, out object? choice)
                ? choice
                : throw value.Mistake($"\"{value.Text}\" is none of: {string.Join(", ", Enum.GetNames(type))}");
        if (type == typeof(IReadOnlyDictionary<string, string>))
            return value.Entries.ToDictionary(entry => entry.Key, entry => entry.Value.Text);
        if (type.IsGenericType)
        {
            var items = Array.CreateInstance(type.GenericTypeArguments.Single(), value.Items.Count);
            for (int i = 0; i < items.Length; i++) items.SetValue(Read(type.GenericTypeArguments.Single(), value.Items[i]), i);
            return items;
        }
        object settings = Activator.CreateInstance(type)!;
        foreach (var (name, entry) in value.Entries)
        {
            var property =
                Array.Find(type.GetProperties(), known => known.CanWrite && known.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
            (property ?? throw entry.Mistake($"there is no setting \"{name}\"")).SetValue(settings, Read(property.PropertyType, entry));
        }
        return settings;
    }
}
