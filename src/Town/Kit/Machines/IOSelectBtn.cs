namespace Wuvi.Kit.Machines;

/// <summary>The button of an <see cref="IOSelector"/> that makes the shape.</summary>
public sealed class IOSelectBtn : MachineButton<IOSelector>
{
    protected override void Press(IOSelector machine) => Run(machine.InstantiateItem());
}
