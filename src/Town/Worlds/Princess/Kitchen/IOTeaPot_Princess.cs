namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>The tea pot. Cups and ladles that hang in their racks are left alone.</summary>
public class IOTeaPot_Princess : IORotatingFiller_Derived
{
    public override void Init()
    {
        base.Init();
        id = ID.TEAPOT;
        onReleaseFilter.AddInteractors(ID.PLATE_CONTAINER, ID.CUP, ID.TABLE_SHELF);
    }

    protected override bool CanFill(IORotatingObj_Princess vessel) =>
        base.CanFill(vessel) && vessel.Parent is not (IECupStand_Princess or IECutleryStand_Princess);
}
