using Wuvi.Kit.Panels;
using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>
/// The nozzle of the fuel post. Let go at a fuel box it stays there until that is full. It hangs on its hose: it needs a
/// <see cref="LoosePart"/>.
/// </summary>
public sealed class IOGasHandle() : FuelTool(ID.GASHANDLE, ID.CHARACTER_HAND)
{
    const float LongestPush = 0.3f;

    /// <summary>The hose on which the nozzle hangs.</summary>
    [Own] public Rope? cord;

    TimedTask? plugged;

    public override void IUpdate()
    {
        base.IUpdate();
        cord.KeepBehind(this);
    }

    public override void OnSelected()
    {
        plugged?.Stop();
        base.OnSelected();
    }

    public override void OnReleased()
    {
        var box = isHovering ? Target as IOFuelBox : null;
        base.OnReleased();
        if (box is not { Level: < 1 } || Parent != null) return;
        moveTask?.Stop();
        plugged = Run(StayIn(box));
    }

    /// <summary>As if it were still held there. When the plane leaves, it lets go.</summary>
    Steps StayIn(IOFuelBox box)
    {
        var socket = box.Position.AsVector2();
        OnHoverEnter(box);
        try
        {
            while (box is { IsLive: true, Level: < 1 } && Vector2.Distance(box.Position.AsVector2(), socket) < LongestPush)
                yield return Wait.Frame;
        }
        finally
        {
            OnHoverExit(box);
        }
        Get<LoosePart>()!.GoHome();
    }
}
