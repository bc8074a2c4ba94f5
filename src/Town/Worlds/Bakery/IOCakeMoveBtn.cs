using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Bakery;

/// <summary>An arrow of the cake's belt.</summary>
public sealed class IOCakeMoveBtn : MachineButton<IOCakeMakerController>
{
    /// <summary>1 to the right, -1 to the left.</summary>
    public int states = 1;

    /// <summary>Nothing moves while a station is at work.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (selector?.IsDecorating != true) return base.OnTap(point, pointerId);
        Node.SayNo();
        return false;
    }

    protected override void Press(IOCakeMakerController machine) => machine.BtnTap(states);
}
