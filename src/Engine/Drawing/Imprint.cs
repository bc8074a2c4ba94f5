namespace Wuvi.Engine.Drawing;

/// <summary>Where a sprite is in the world, as it was when it was asked.</summary>
public sealed class Imprint
{
    readonly Sprite? sprite;
    readonly Matrix3x2 toSprite;
    readonly Collider? mask;

    internal Imprint(Sprite? sprite, in Matrix3x2 place, Collider? mask)
    {
        this.mask = mask;
        Area = (sprite?.Bounds ?? default).Transformed(place);
        if (Matrix3x2.Invert(place, out toSprite)) this.sprite = sprite;
    }

    public Bounds Area { get; }

    public bool HasInkAt(Vector2 point) => Area.Contains(point) && mask?.Contains(point) != false
        && sprite?.HasInkAt(Vector2.Transform(point, toSprite)) == true;
}
