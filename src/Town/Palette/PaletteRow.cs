namespace Wuvi.Palette;

/// <summary>People side by side in the drawer, about the middle of a node and with their feet at its height.</summary>
public class PaletteRow(CharacterPalette palette, Node node)
{
    const float Softness = 0.2f;

    public Links<PaletteObject> paletteObjects { get; } = new();

    public Node Node => Place.Value!;

    /// <summary>How far it is from one thing in the row to the next.</summary>
    public float gap { get; set; }

    /// <summary>One size for everybody; left out, each has its own.</summary>
    public float? scaleFactor { get; init; }

    protected CharacterPalette Palette => Owner.Value!;

    Link<Node> Place { get; } = node;

    Link<CharacterPalette> Owner { get; } = palette;

    public void UpdatePositions(bool lerp)
    {
        for (int i = 0, count = paletteObjects.Count; i < count; i++)
        {
            var someone = paletteObjects[i];
            var box = someone.MainCollider.shape.Bounds;
            var aim = new Vector2(gap * (i - (count - 1) / 2f), 0) - new Vector2(box.Centre.X, box.Bottom) * ScaleOf(someone);
            someone.LocalPosition = new(Vector2.Lerp(someone.LocalPosition.AsVector2(), aim, lerp ? Softness : 1), 0);
        }
    }

    /// <summary>The whole width of a place counts, for a baby is small and so are the fingers.</summary>
    public PaletteObject? GetDragCharacter(Vector2 point) => paletteObjects
        .Where(someone => Math.Abs(someone.Position.X - point.X) <= gap / 2).MinBy(someone => Math.Abs(someone.Position.X - point.X));

    /// <summary>Takes somebody in between those on its left and right.</summary>
    public void Insert(PaletteObject someone)
    {
        Admit(someone, paletteObjects.Count(other => other.Position.X <= someone.Position.X));
        someone.LocalScaleLerped = new(ScaleOf(someone));
    }

    protected void Admit(PaletteObject someone, int index)
    {
        someone.MoveTask?.Stop();
        someone.SetParent(Palette, Node);
        someone.EnableTouchCollider(false);
        (someone.LocalRotation, someone.LocalScale) = (0, Vector2.Abs(someone.LocalScale));
        paletteObjects.Insert(index, someone);
    }

    float ScaleOf(PaletteObject someone) => scaleFactor ?? someone.InPalleteScaleFactor;
}
