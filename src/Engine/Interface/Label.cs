namespace Wuvi.Engine.Interface;

/// <summary>Words in the town's own letters, centred on the node. Each letter is a sprite, so the text may change every tick.</summary>
public sealed class Label : Renderer
{
    /// <summary>What it says; "\n" or &lt;br&gt; begins a new line, &lt;b&gt; and &lt;size=80%&gt; hold until they are closed.</summary>
    public string text = "";

    /// <summary>The letters' size, in drawing units.</summary>
    public int size = 48;

    /// <summary>Whether the stroke is thick.</summary>
    public bool bold;

    /// <summary>Whether the lines begin at the node instead of being centred on it.</summary>
    public bool flushLeft;

    /// <summary>Lines are broken between words to stay within it; 0 never breaks them.</summary>
    [Span] public float width;

    readonly TextLayout layout = new();

    public Label() => tint = Tint.Parse("#5B3A2C")!.Value;

    /// <summary>The width of its longest line and the height of all.</summary>
    public Vector2 Size => Layout.Size;

    public override IEnumerable<Sprite> Sprites => Node.Stage == null ? [] : Layout.Letters.ToArray().Select(SpriteOf).OfType<Sprite>();

    TextLayout Layout => layout.Set(Stage.Content.Alphabet, new(text, size, bold, width, flushLeft));

    protected internal override void Draw(Picture picture, in Matrix3x2 world, float alpha)
    {
        int firstCut = BeginCuts(picture);
        foreach (var letter in Layout.Letters)
            if (SpriteOf(letter) is { } sprite)
                picture.Stamp(sprite, Matrix3x2.CreateTranslation(letter.At) * world, tint.Faded(alpha), firstCut);
    }

    Sprite? SpriteOf(TextLayout.Letter letter) => Stage.Content.Alphabet.SpriteOf(letter.Sign, letter.Size, letter.Bold);
}
