namespace Wuvi.Characters.Wearables.Babies;

/// <summary>Small clothes for a shop's holders and hangers, which nobody wears.</summary>
public sealed class BabyBodyWear : BodyWear
{
    public override void Init()
    {
        base.Init();
        id = ID.BABY_BODY_WEAR;
        onReleaseFilter.AddInteractors(ID.BABY_CHARACTER);
    }
}
