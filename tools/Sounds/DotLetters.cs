namespace Wuvi.Tools.Sounds;

/// <summary>Tiny letters for labels, since the drawing library is built without fonts.</summary>
static class DotLetters
{
    const int Columns = 3;
    const int Rows = 5;
    const int DotSize = 2;
    const int Advance = (Columns + 1) * DotSize;
    const string Letters = "abcdefghijklmnopqrstuvwxyz0123456789.-";

    /// <summary>For each letter five rows from the top; a digit's three bits are the dots of its row.</summary>
    static readonly string[] Patterns =
    [
        "25755", "65656", "34443", "65556", "74647", "74644", "34553", "55755", "72227", "11152", "55655", "44447", "57755",
        "65555", "25552", "65644", "25563", "65655", "34216", "72222", "55557", "55552", "55775", "55255", "55222", "71247",
        "75557", "26227", "61247", "61216", "55711", "74616", "34757", "71122", "75757", "75716", "00002", "00700",
    ];

    /// <summary>The pixels of a text, counted from its upper left corner.</summary>
    public static IEnumerable<(int X, int Y)> Dots(string text) =>
        from letter in text.ToLowerInvariant().Index()
        let pattern = Letters.IndexOf(letter.Item)
        where pattern >= 0
        from y in Enumerable.Range(0, Rows * DotSize)
        from x in Enumerable.Range(0, Columns * DotSize)
        where ((Patterns[pattern][y / DotSize] - '0') & (0b100 >> (x / DotSize))) != 0
        select (letter.Index * Advance + x, y);
}
