namespace Wuvi.Kit.Machines.Printing;

/// <summary>A printer that lets the print drop into its tray.</summary>
public class IOPrint : IOPrinter
{
    /// <summary>The print's lower edge lands at this height; a third number is its depth.</summary>
    [Place] public Vector3 baseLine = new(0, 0, -1);

    public override void Init()
    {
        base.Init();
        bottleParent.BaseLine = baseLine;
    }
}
