namespace Wuvi.Kit.Liquids;

/// <summary>A tumbler: bottles fill it, and people drink from it.</summary>
public class IOGlassAdvanced : IOFiller, IVessel
{
    public bool IsFull => IsCarrierFull;

    public override void Init()
    {
        base.Init();
        id = ID.NEWGLASS;
        SetFillerPropertyBlock(0, Tint.White);
        onReleaseFilter.AddInteractors(ID.MUG_HOLDER);
    }
}
