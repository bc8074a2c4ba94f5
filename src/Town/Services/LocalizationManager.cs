namespace Wuvi.Services;

/// <summary>Texts by key, from tables whose cells are parted by "~": two lines of heading, then a key and its English a line.</summary>
public sealed class LocalizationManager(IEnumerable<string> tables)
{
    readonly Dictionary<string, string> texts = tables.SelectMany(table => table.Split('\n').Skip(2))
        .Select(line => line.Split('~', StringSplitOptions.TrimEntries))
        .Where(cells => cells is [not "", not "", ..]).ToDictionary(cells => cells[0], cells => cells[1]);

    public static LocalizationManager Instance => PluginManager.Instance.Localization;

    public string GetText(string key, string defaultText) => texts.GetValueOrDefault(key, defaultText);
}
