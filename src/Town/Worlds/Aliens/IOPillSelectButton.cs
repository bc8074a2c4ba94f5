using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Aliens;

/// <summary>The button of an <see cref="IOPillSelector"/> that makes the pill.</summary>
public sealed class IOPillSelectButton : MachineButton<IOPillSelector>
{
    protected override void Press(IOPillSelector machine) => machine.Run(machine.InstantiateItem());
}
