namespace Wuvi.Kit.Machines;

/// <summary>A dispenser that prints for a moment, and then lets the print drop into its tray.</summary>
public class IOPrint : BottleGenerator
{
    const float PrintingSeconds = 1.2f;

    /// <summary>Which one it prints where there is no chooser.</summary>
    public int i;

    /// <summary>The print's lower edge lands at this height; a third number is its depth.</summary>
    [Place] public Vector3 baseLine = new(0, 0, -1);

    public override void Init()
    {
        base.Init();
        bottleParent.BaseLine = baseLine;
    }

    public override Steps GenerateObject()
    {
        yield return Wait.Seconds(PrintingSeconds);
        yield return Wait.For(Give(simpleTap.Value?.CurrentState ?? i));
    }
}
