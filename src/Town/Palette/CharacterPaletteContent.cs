namespace Wuvi.Palette;

/// <summary>
/// Another content for a drawer: one strip without pages, which holds only those who were dropped on it. The town's own is
/// <see cref="BatchPaletteContent"/>.
/// </summary>
public sealed class CharacterPaletteContent : PaletteContent
{
    const float Softness = 0.1f, Margin = 1, Size = 0.7f;

    public CharacterPaletteContent() => gap = 2;

    public override PaletteRow Row => field ??= new PaletteRow(palette, Node) { gap = gap, scaleFactor = Size };

    public override void SetObjects(PaletteTab? tab)
    {
        foreach (var someone in Row.paletteObjects) palette.database.PutInBuffer(someone, destroy: true);
        Row.paletteObjects.Clear();
    }

    /// <summary>A strip that is narrower than the view rests in its middle.</summary>
    public override void UpdatePositions()
    {
        float limit = (gap * Row.paletteObjects.Count + Margin) / 2, softLimit = Math.Max(0, limit - ViewWidth / 2);
        if (!IsHeld) targetPosition = Math.Clamp(targetPosition, -softLimit, softLimit);
        Slide(Softness, -limit, limit);
        Row.UpdatePositions(lerp: true);
    }

    public override void RemoveObjectFromPalette(PaletteObject someone)
    {
        Log.Info($"removing {someone.Name}");
        base.RemoveObjectFromPalette(someone);
    }

    protected override void Add(PaletteObject someone) => Row.Insert(someone);
}
