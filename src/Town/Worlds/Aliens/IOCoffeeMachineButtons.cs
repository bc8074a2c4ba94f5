using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Aliens;

/// <summary>A button of the machine for hot drinks.</summary>
public sealed class IOCoffeeMachineButtons : MachineButton<IOCoffeMachine>
{
    /// <summary>The colour of the drink that the button chooses.</summary>
    public Tint colour = Tint.White;

    protected override void Press(IOCoffeMachine machine) => machine.SelectColor(colour);
}
