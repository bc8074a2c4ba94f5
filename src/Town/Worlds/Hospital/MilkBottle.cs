/*
 * Only a BabyMouth gets anything out of this glass: DrinkIt runs once as the mouth arrives, then
 * at each OnHover until the filler's tint is default.
 */
using Wuvi.Characters.Effects;
using Wuvi.Characters.Parts;
using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Hospital;

/// <summary>A glass from which only newborn babies drink.</summary>
public sealed class MilkBottle : IOGlass
{
    bool IsClear => fillerRenderer.tint == default;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.NEW_BORN_BABY_CHARACTER, ID.NEW_BORN_BABY_MOUTH);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not BabyMouth mouth) return false;
        // A clear glass earns no Yummy, yet the arrival still returns true.
        if (!IsClear) mouth.character.ShowEmotions(Emoji.Yummy);
        DrinkIt();
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not BabyMouth || IsClear) return false;
        DrinkIt();
        return true;
    }
}
