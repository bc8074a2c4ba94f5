namespace Wuvi.Characters.Wearables.Babies;

/// <summary>A baby's outfit, from the collar to the booties.</summary>
public sealed class BabyWear : Outfit
{
    public override Vector2 HangingSize => new(0.76f, 0.54f);

    public override void Init()
    {
        base.Init();
        id = ID.BABY_WEAR;
        onReleaseFilter.AddInteractors(ID.BABY_CHARACTER);
    }
}
