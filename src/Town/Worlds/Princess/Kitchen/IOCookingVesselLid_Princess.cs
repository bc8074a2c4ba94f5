namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>The lid of a pot.</summary>
public class IOCookingVesselLid_Princess : IOSObject_Princess
{
    public override void Init()
    {
        base.Init();
        id = ID.COOKING_VESSEL_LID;
        onReleaseFilter.AddInteractors(ID.COOKING_POT);
    }

    /// <summary>On its pot it casts no shadow on the wall.</summary>
    protected override bool Stands => base.Stands && Parent is not IECookingVessel_Princess;
}
