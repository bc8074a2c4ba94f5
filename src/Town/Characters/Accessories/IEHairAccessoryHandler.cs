namespace Wuvi.Characters.Accessories;

/// <summary>The hair, which takes clips: they stay where they are let go, or at the nearest spot that is neither air nor face.</summary>
public sealed class IEHairAccessoryHandler : IEBodyAccessoryHandler
{
    const float Hairline = -0.06f;

    static readonly Vector2 Reach = new(0.7f, 0.3f);

    public override void Init() => id = ID.HAIR_ACCESSORY_HANDLER;

    protected override Vector2 PlaceFor(Vector2 dropped)
    {
        var onHair = dropped.SetY(Math.Max(dropped.Y, Hairline));
        return onHair / Math.Max(1, (onHair / Reach).Length());
    }
}
