namespace Wuvi.Engine.Interface;

/// <summary>Words in the town's own letters, centred on the node. Each letter is a sprite, so the text may change every tick.</summary>
public sealed class Label : Renderer
{
    /// <summary>What it says; "\n" begins a new line.</summary>
    public string text = "";

    /// <summary>The letters' size, in drawing units.</summary>
    public int size = 48;

    /// <summary>Whether the stroke is thick.</summary>
    public bool bold;

    /// <summary>Whether the lines begin at the node instead of being centred on it.</summary>
    public bool flushLeft;

    public Label() => tint = Tint.Parse("#5B3A2C")!.Value;

    public override IEnumerable<Sprite> Sprites =>
        Node.Stage == null ? [] : text.Select(letter => Letters.SpriteOf(letter, size, bold)).OfType<Sprite>();

    Alphabet Letters => Stage.Content.Alphabet;

    protected internal override void Draw(Picture picture, in Matrix3x2 world, float alpha)
    {
        int firstCut = BeginCuts(picture);
        float em = size / Units.PerWorldUnit;
        float y = (text.AsSpan().Count('\n') * Letters.LineHeight - Letters.CapHeight) * em / 2;
        foreach (var range in text.AsSpan().Split('\n'))
        {
            var line = text.AsSpan(range);
            float x = flushLeft ? 0 : -Letters.Width(line, bold) * em / 2;
            for (int i = 0; i < line.Length; i++)
            {
                if (Letters.SpriteOf(line[i], size, bold) is { } sprite)
                    picture.Stamp(sprite, Matrix3x2.CreateTranslation(x, y) * world, tint.Faded(alpha), firstCut);
                x += Letters.Advance(line, i, bold) * em;
            }
            y -= Letters.LineHeight * em;
        }
    }
}
