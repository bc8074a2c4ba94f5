/*
 * Draws one sprite at a chosen size by stamping it nine times, once for each cell of a three by
 * three grid. Draw finds the place of each piece, while KeepBand and KeepTowards cut away what
 * belongs to the other cells.
 */
namespace Wuvi.Engine.Drawing;

/// <summary>Shows a sprite at any size, centred on the node: its corners stay as drawn and its "data-slice" middle stretches.</summary>
public sealed class PanelRenderer : Renderer
{
    /// <summary>The sprite that is stretched.</summary>
    public Sprite? sprite;

    /// <summary>Width and height of the ink.</summary>
    [Size] public Vector2 size = Vector2.One;

    public override IEnumerable<Sprite> Sprites => sprite == null ? [] : [sprite];

    protected internal override void Draw(Picture picture, in Matrix3x2 world, float alpha)
    {
        if (sprite == null) return;
        Bounds ink = sprite.Bounds, middle = sprite.Middle ?? ink;
        // The margins keep their width. Along one axis, ink from -1 to 1 with a middle from -0.5
        // to 0.5 and a size of 4 give a stretched middle from -1.5 to 1.5, a scale of 3 and moves
        // of -1, 0 and 1.
        var stretched = new Bounds(-size / 2 + middle.Min - ink.Min, size / 2 + middle.Max - ink.Max);
        var (toMin, toMax, scale) = (stretched.Min - middle.Min, stretched.Max - middle.Max, stretched.Size / middle.Size);
        var toMiddle = stretched.Min - middle.Min * scale;
        for (int piece = 0; piece < 9; piece++)
        {
            var (row, column) = Math.DivRem(piece, 3);
            // A new mark for each piece, since Stamp applies all cuts made after it; with a shared
            // one, later pieces would be cut away by earlier bands.
            int firstCut = BeginCuts(picture);
            KeepBand(picture, world, Vector2.UnitX, column, stretched);
            KeepBand(picture, world, Vector2.UnitY, row, stretched);
            var place = Matrix3x2.CreateScale(Of(column, 1, scale.X, 1), Of(row, 1, scale.Y, 1))
                * Matrix3x2.CreateTranslation(Of(column, toMin.X, toMiddle.X, toMax.X), Of(row, toMin.Y, toMiddle.Y, toMax.Y));
            picture.Stamp(sprite, place * world, tint.Faded(alpha), firstCut);
        }
    }

    static float Of(int band, float low, float middle, float high) => band switch { 0 => low, 1 => middle, _ => high };

    /// <summary>Keeps what lies before, inside or behind the middle along one axis.</summary>
    static void KeepBand(Picture picture, in Matrix3x2 world, Vector2 axis, int band, Bounds middle)
    {
        if (band > 0) KeepTowards(picture, world, band == 1 ? middle.Min : middle.Max, axis);
        if (band < 2) KeepTowards(picture, world, band == 1 ? middle.Max : middle.Min, -axis);
    }

    static void KeepTowards(Picture picture, in Matrix3x2 world, Vector2 from, Vector2 direction)
    {
        // A mirrored node has a negative determinant and swaps left and right, so the way is
        // turned round to keep the same side.
        var along = new Vector2(direction.Y, -direction.X) * Math.Sign(world.GetDeterminant());
        picture.KeepLeftOf(Vector2.Transform(from, world), Vector2.Transform(from + along, world));
    }
}
