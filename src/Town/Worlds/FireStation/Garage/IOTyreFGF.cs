namespace Wuvi.Worlds.FireStation.Garage;

/// <summary>The part of a tyre that knows its two looks: lying in a pile, and on a wheel.</summary>
public sealed class IOTyreFGF : IOSimple
{
    /// <summary>Its look while it lies in a pile.</summary>
    public Sprite sprite1 = null!;

    /// <summary>Its look on a wheel.</summary>
    public Sprite sprite2 = null!;

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.TYRE, true);
        onReleaseFilter.AddInteractors(ID.OVEN, ID.EATABLE, ID.WHEEL_INTERACTOR);
    }

    /// <summary>A finger means the whole tyre.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public void ChangeSprite(bool isFitted)
    {
        if (Node.GetAbove<SpriteRenderer>() is { } shown) shown.sprite = isFitted ? sprite2 : sprite1;
        else Complain("nothing shows the tyre: its node or one above it needs a picture");
    }
}
