using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Bakery;

/// <summary>An arrow of a cream station.</summary>
public sealed class IOCreamSlectBtn : MachineButton<IOCreamSelector>
{
    /// <summary>1 shows the next choice, -1 the one before.</summary>
    public int states = 1;

    protected override void Press(IOCreamSelector machine) => machine.BtnTap(states);
}
