/*
 * Gives a newborn's suit its hanging size and id, and adds babies and newborns to its release
 * filter.
 */
namespace Wuvi.Characters.Wearables.Babies;

/// <summary>A newborn's suit.</summary>
public sealed class NewBornBabyWear : Outfit
{
    public override Vector2 HangingSize => new(0.7f, 0.5f);

    public override void Init()
    {
        base.Init();
        id = ID.NEW_BORN_BABY_WEAR;
        onReleaseFilter.AddInteractors(ID.BABY_CHARACTER, ID.NEW_BORN_BABY_CHARACTER);
    }
}
