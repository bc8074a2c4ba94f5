namespace Wuvi.Kit.Magic;

/// <summary>A small bottle of colour for magic water. Poured in, it hops back to where it began, full again.</summary>
public sealed class FairyColorBottle : IOSimple
{
    /// <summary>The colour that it gives.</summary>
    public Tint BottleColor = Tint.White;

    public override void Init()
    {
        base.Init();
        id = ID.FAIRY_BOTTLE;
        onReleaseFilter.AddInteractors(ID.FAIRY_RIVER);
    }
}
