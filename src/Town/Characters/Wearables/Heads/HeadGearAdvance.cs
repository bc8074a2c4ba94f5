namespace Wuvi.Characters.Wearables.Heads;

/// <summary>A hat that moves: it plays "anim1" on a head, and "anim0" elsewhere.</summary>
public class HeadGearAdvance : HeadWear
{
    protected override void ShowWorn(bool isWorn) => PlayWorn(isWorn);
}
