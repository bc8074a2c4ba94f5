using System.Runtime.InteropServices;

namespace Wuvi.Engine.Interface;

/// <summary>
/// A text and how it is to be set; a <paramref name="Width"/> of 0 never wraps. With a <paramref name="Height"/> the letters
/// become as small as it takes to fit.
/// </summary>
readonly record struct TextStyle(string Text, int Size, bool Bold, float Width, float Height, bool FlushLeft, bool Plain);

/// <summary>
/// Sets a text into lines, around the origin and in world units. It knows the marks for bold, size and a new line;
/// anything else in angle brackets is written as it stands.
/// </summary>
sealed class TextLayout
{
    /// <summary>Smaller than this nobody can read it, and it had better stick out.</summary>
    const int SmallestSize = 24;

    readonly List<Letter> letters = [];
    TextStyle asked, style;

    public record struct Letter(char Sign, int Size, bool Bold, float Advance, Vector2 At);

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(letters);

    public Vector2 Size { get; private set; }

    public TextLayout Set(Alphabet alphabet, TextStyle wanted)
    {
        if (asked == wanted) return this;
        asked = style = wanted;
        for (SetLines(alphabet); !Fits && style.Size > SmallestSize; SetLines(alphabet)) style = style with { Size = style.Size * 15 / 16 };
        return this;
    }

    bool Fits => style.Height <= 0 || (Size.Y <= style.Height && (style.Width <= 0 || Size.X <= style.Width));

    void SetLines(Alphabet alphabet)
    {
        Size = default;
        Read(alphabet);
        var all = CollectionsMarshal.AsSpan(letters);
        for (int first = 0, end; first < all.Length; first = end + 1)
            SetLine(alphabet, all[first..(end = first + LineLength(all[first..]))]);
        foreach (ref var letter in all) letter.At += new Vector2(0, Size.Y / 2);
    }

    void Read(Alphabet alphabet)
    {
        letters.Clear();
        var (size, bold) = (style.Size, style.Bold);
        for (var rest = style.Text.AsSpan(); !rest.IsEmpty;)
        {
            var mark = rest[0] == '<' && !style.Plain ? rest[..(rest.IndexOf('>') + 1)] : [];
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

    /// <summary>
    /// Up to the break or space at which the line ends. A word that is too long has a line to itself; a sign that French parts from its
    /// word has not.
    /// </summary>
    int LineLength(ReadOnlySpan<Letter> rest)
    {
        var (width, lastSpace) = (0f, 0);
        for (int i = 0; i < rest.Length; i++)
        {
            if (rest[i].Sign == '\n') return i;
            width += rest[i].Advance;
            if (rest[i].Sign == ' ' && (i + 1 == rest.Length || rest[i + 1].Sign is not ('?' or '!' or ':' or ';' or '»'))) lastSpace = i;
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
