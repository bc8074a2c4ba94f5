namespace Wuvi.Kit.Ways;

/// <summary>A chair that is pushed about, with whoever sits in it.</summary>
public sealed class IOWheelChair : IObject, IWheeled
{
    const string SeatKey = "seat";

    /// <summary>The part of it on which somebody sits.</summary>
    [Own] public IOChair chair = null!;

    public override void Init()
    {
        id = ID.WHEELCHAIR;
        onReleaseFilter.AddInteractors(
            ID.GROUND, ID.WALL, ID.GROUNDSURFACE, ID.BOUNDARIES, ID.CONVEYOR_BELT, ID.GIFTPAPER, ID.DELETE, ID.GAP, ID.TRASH,
            ID.LUGGAGECARRIER, ID.PORTAL);
        chair.isStatic = true;
        chair.SetParent(this, chair.Node.Parent);
    }

    public override void PlayGroundHitSound() => iSystem.Audio.PlayOneShot(IOSimple.DefaultHeavySound);

    /// <summary>With the toy that sits in it; people find their seat by themselves.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?[SeatKey] = chair.ToJSONSafely();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        chair.SetISystem(iSystem);
        chair.FromJSON(node.Entry(SeatKey));
    }
}
