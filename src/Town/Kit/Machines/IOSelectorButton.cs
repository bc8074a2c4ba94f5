namespace Wuvi.Kit.Machines;

/// <summary>An arrow of an <see cref="IOSelector"/>.</summary>
public sealed class IOSelectorButton : MachineButton<IOSelector>
{
    /// <summary>1 shows the next shape, -1 the one before.</summary>
    public int states = 1;

    protected override void Press(IOSelector machine) => machine.OnTap(states);
}
