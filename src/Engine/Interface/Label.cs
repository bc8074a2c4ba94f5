using System.Globalization;

namespace Wuvi.Engine.Interface;

/// <summary>Words in the town's own letters, centred on the node. Each letter is a sprite, so the text may change every tick.</summary>
public sealed class Label : Renderer
{
    const string Digits = "0123456789";

    /// <summary>What it says; "\n" or &lt;br&gt; begins a new line, &lt;b&gt; and &lt;size=80%&gt; hold until they are closed.</summary>
    public string text = "";

    /// <summary>The letters' size, in drawing units.</summary>
    public int size = 48;

    /// <summary>Whether the stroke is thick.</summary>
    public bool bold;

    /// <summary>Whether the lines begin at the node instead of being centred on it.</summary>
    public bool flushLeft;

    /// <summary>For what people write: everything but "\n" is shown as it stands.</summary>
    public bool plain;

    /// <summary>Lines are broken between words to stay within it; 0 never breaks them.</summary>
    [Span] public float width;

    /// <summary>For texts in a place that cannot grow: the letters become smaller until all lines stay within it and the width.</summary>
    [Span] public float height;

    /// <summary>How a number is written: "000" gives 007, "$0.00" gives $2.50.</summary>
    public string format = "0";

    /// <summary>Signs that code writes later, to be ready beforehand. So are all digits, if it begins empty or with one.</summary>
    public string signs = "";

    readonly TextLayout layout = new();

    public Label() => tint = Tint.Parse("#5B3A2C")!.Value;

    /// <summary>The width of its longest line and the height of all.</summary>
    public Vector2 Size => Layout.Size;

    /// <summary>The number that it shows, without the signs around it; 0 if none. Writing the same one again allocates nothing.</summary>
    public double Number
    {
        get
        {
            var (first, last) = (text.AsSpan().IndexOfAny("-" + Digits), text.AsSpan().LastIndexOfAny(Digits));
            return last >= 0 && double.TryParse(text.AsSpan(first..(last + 1)), CultureInfo.InvariantCulture, out double shown) ? shown : 0;
        }
        set
        {
            Span<char> written = stackalloc char[64];
            value.TryFormat(written, out int length, format, CultureInfo.InvariantCulture);
            if (!written[..length].SequenceEqual(text)) text = new(written[..length]);
        }
    }

    /// <summary>The letters that it may show. Templates are asked as well, which stand on no stage.</summary>
    public override IEnumerable<Sprite> Sprites
    {
        get
        {
            if ((Node.Stage ?? Stage.CurrentOrNone)?.Content.Alphabet is not { } alphabet) return [];
            string later = text == "" || (text + signs).AsSpan().ContainsAny(Digits) ? signs + Digits + format : signs;
            var letters = new TextLayout().Set(alphabet, new(later + text, size, bold, 0, 0, flushLeft, plain)).Letters.ToArray();
            return letters.Select(letter => alphabet.SpriteOf(letter.Sign, letter.Size, letter.Bold)).OfType<Sprite>();
        }
    }

    TextLayout Layout => layout.Set(Stage.Content.Alphabet, new(text, size, bold, width, height, flushLeft, plain));

    protected internal override void Draw(Picture picture, in Matrix3x2 world, float alpha)
    {
        int firstCut = BeginCuts(picture);
        foreach (var letter in Layout.Letters)
            if (SpriteOf(letter) is { } sprite)
                picture.Stamp(sprite, Matrix3x2.CreateTranslation(letter.At) * world, tint.Faded(alpha), firstCut);
    }

    Sprite? SpriteOf(TextLayout.Letter letter) => Stage.Content.Alphabet.SpriteOf(letter.Sign, letter.Size, letter.Bold);
}
