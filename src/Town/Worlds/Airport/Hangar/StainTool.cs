using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>Rubs stains away, until there is none left where it is held.</summary>
public abstract class StainTool(int kind, params int[] takers) : HoverTool(kind, [.. takers, ID.STAIN])
{
    const float SecondsInVain = 1.2f;

    float rubbedInVain;

    /// <summary>Dust takes water: over that it says no, once each time that it is carried, and the spray shows itself.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (!IsSelected || isHovering) rubbedInVain = 0;
        else if (rubbedInVain < SecondsInVain && iSystem.Node.First<IOAirplane>() is { } plane
            && plane.IsDustyAt(MainCollider.Bounds.Centre))
        {
            rubbedInVain += Stage.TickSeconds;
            if (rubbedInVain < SecondsInVain) return;
            Node.SayNo();
            iSystem.Node.First<IOWaterSpray>()?.Beckon();
        }
    }

    protected override bool WorksOn(IObject thing) => thing is DirtySpot { dirtAlpha: > 0 };

    protected override Steps WorkOn(IObject thing) => ((DirtySpot)thing).FadeOut();
}
