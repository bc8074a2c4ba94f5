using Wuvi.Kit.Machines.Vending;

namespace Wuvi.Kit.Machines.Printing;

/// <summary>A dispenser that prints for a moment. The print stays in the slot until it is taken.</summary>
public class IOPrinter : BottleGenerator
{
    const float PrintingSeconds = 1.2f;

    /// <summary>The number of what it prints where there is no chooser.</summary>
    public int i;

    public override Steps GenerateObject()
    {
        yield return Wait.Seconds(PrintingSeconds);
        yield return Wait.For(Give(simpleTap.Value?.CurrentState ?? i));
    }
}
