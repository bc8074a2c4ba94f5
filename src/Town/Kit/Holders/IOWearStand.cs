using Wuvi.Characters.Wearables;

namespace Wuvi.Kit.Holders;

/// <summary>A dummy head or a bust: it wears a hat or a necklace as a person would. Anything else stands on top of it.</summary>
public sealed class IOWearStand : IOBallStand
{
    /// <summary>Where the pivot of what it wears goes.</summary>
    [Place] public Vector2 wearPoint;

    protected override Vector3 SeatOf(IObject thing) => thing is Wearable ? new(wearPoint, baseLine.Z) : base.SeatOf(thing);
}
