using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Aliens;

/// <summary>An arrow of an <see cref="IOPillSelector"/>.</summary>
public sealed class IOPillSelectorButton : MachineButton<IOPillSelector>
{
    /// <summary>1 shows the next pill, -1 the one before.</summary>
    public int states = 1;

    protected override void Press(IOPillSelector machine) => machine.OnTap(states);
}
