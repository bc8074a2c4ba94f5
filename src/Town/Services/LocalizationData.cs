using System.Globalization;

namespace Wuvi.Services;

/// <summary>What the packages' tables hold in one language: a value by key for each type of column, such as "Text".</summary>
public sealed class LocalizationData
{
    const char separator = '~';
    const int HeadingLines = 2;

    static readonly char[] trimChars = [' ', '"'];

    readonly ContentLibrary content;

    /// <param name="language">Its name in the tables' first line. A table without it gives its first language.</param>
    public LocalizationData(ContentLibrary content, string language)
    {
        this.content = content;
        foreach (var table in content.Files.All(AssetKind.Texts))
            try
            {
                Read(table, language);
            }
            catch (ContentException mistake)
            {
                Log.ErrorOnce(mistake.Message);
            }
    }

    public Dictionary<string, Dictionary<string, object>> data { get; } = [];

    public object? Find(string columnType, string key) => data.GetValueOrDefault(columnType)?.GetValueOrDefault(key);

    void Read(Asset table, string language)
    {
        string[][] lines = [.. table.ReadText().ReplaceLineEndings("\n").Split('\n').Select(line => line.Split(separator))];
        if (lines.Length < HeadingLines || !int.TryParse(lines[1][0], CultureInfo.InvariantCulture, out int columns) || columns < 1)
            throw new ContentException(table.Path, HeadingLines, "write how many columns each language has, and what they hold: 1~Text");
        string[] types = Copy(lines[1], 1, columns);
        int start = columns * Math.Max(IndexOf(lines[0], language) - 1, 0) + 1;
        for (int line = HeadingLines; line < lines.Length; line++)
            if (lines[line][0].Trim() is not "" and var key)
                foreach (var (type, cell) in types.Zip(Copy(lines[line], start, columns)).Where(column => column.Second != ""))
                    if (ValueOf(type, cell) is not { } value) Complain(line, $"there is no {type.ToLowerInvariant()} \"{cell}\"");
                    else if (!Column(type).TryAdd(key, value)) Complain(line, $"the key \"{key}\" is taken already");

        // One mistake costs one text, never the whole table.
        void Complain(int line, string mistake) => Log.ErrorOnce(new ContentException(table.Path, line + 1, mistake).Message);
    }

    Dictionary<string, object> Column(string type) => data.TryGetValue(type, out var column) ? column : data[type] = [];

    object? ValueOf(string type, string cell) => type switch
    {
        "Font" => content.Files.Find(AssetKind.Letters, cell) is { } letters ? new Alphabet(letters.ReadText()) : null,
        "Sprite" => content.FindSprite(cell),
        _ => cell,
    };

    /// <summary>Its place among the cells that are not empty, or -1.</summary>
    static int IndexOf(string[] cells, string language) =>
        Array.FindIndex(Array.FindAll(cells, cell => cell != ""), cell => cell.Equals(language, StringComparison.OrdinalIgnoreCase));

    /// <summary>A line may end early: what it lacks is empty.</summary>
    static string[] Copy(string[] cells, int start, int count) =>
        [.. Enumerable.Range(start, count).Select(index => (cells.ElementAtOrDefault(index) ?? "").Trim(trimChars))];
}
