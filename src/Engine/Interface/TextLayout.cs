using System.Runtime.InteropServices;

namespace Wuvi.Engine.Interface;

/// <summary>A text and how it is to be set; a <paramref name="Width"/> of 0 never wraps.</summary>
readonly record struct TextStyle(string Text, int Size, bool Bold, float Width, bool FlushLeft);

/// <summary>
/// Sets a text into lines, around the origin and in world units. It knows the marks for bold, size and a new line;
/// anything else in angle brackets is written as it stands.
/// </summary>
sealed class TextLayout
{
    readonly List<Letter> letters = [];
    TextStyle style;

    public record struct Letter(char Sign, int Size, bool Bold, float Advance, Vector2 At);

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(letters);

    public Vector2 Size { get; private set; }

    public TextLayout Set(Alphabet alphabet, TextStyle wanted)
    {
        if (style == wanted) return this;
        (style, Size) = (wanted, default);
        Read(alphabet);
        var all = CollectionsMarshal.AsSpan(letters);
        for (int first = 0, end; first < all.Length; first = end + 1)
            SetLine(alphabet, all[first..(end = first + LineLength(all[first..]))]);
        foreach (ref var letter in all) letter.At += new Vector2(0, Size.Y / 2);
        return this;
    }

    void Read(Alphabet alphabet)
    {
        letters.Clear();
        var (size, bold) = (style.Size, style.Bold);
        for (var rest = style.Text.AsSpan(); !rest.IsEmpty;)
        {
            var mark = rest[0] == '<' ? rest[..(rest.IndexOf('>') + 1)] : [];
            if (mark is "<b>" or "</b>") bold = style.Bold || mark is "<b>";
            else if (mark is "</size>") size = style.Size;
            else if (mark.StartsWith("<size=") && mark.EndsWith("%>") && int.TryParse(mark[6..^2], out int percent))
                size = Math.Max(1, style.Size * percent / 100);
            else if (mark is "<br>") letters.Add(new('\n', size, bold, 0, default));
            else
            {
                mark = rest[..1];
                letters.Add(new(rest[0], size, bold, alphabet.Advance(rest, 0, bold) * size / Units.PerWorldUnit, default));
            }
            rest = rest[mark.Length..];
        }
    }

    /// <summary>Up to the break or space at which the line ends. A word that is too long has a line to itself.</summary>
    int LineLength(ReadOnlySpan<Letter> rest)
    {
        var (width, lastSpace) = (0f, 0);
        for (int i = 0; i < rest.Length; i++)
        {
            if (rest[i].Sign == '\n') return i;
            width += rest[i].Advance;
            if (rest[i].Sign == ' ') lastSpace = i;
            else if (style.Width > 0 && width > style.Width && lastSpace > 0) return lastSpace;
        }
        return rest.Length;
    }

    void SetLine(Alphabet alphabet, Span<Letter> line)
    {
        var (width, size) = (0f, line.IsEmpty ? style.Size : 0);
        foreach (var letter in line) (width, size) = (width + letter.Advance, Math.Max(size, letter.Size));
        float em = size / Units.PerWorldUnit;
        var pen = new Vector2(style.FlushLeft ? 0 : -width / 2, -Size.Y - (alphabet.LineHeight + alphabet.CapHeight) * em / 2);
        foreach (ref var letter in line)
        {
            letter.At = pen;
            pen.X += letter.Advance;
        }
        Size = new(Math.Max(Size.X, width), Size.Y + alphabet.LineHeight * em);
    }
}
