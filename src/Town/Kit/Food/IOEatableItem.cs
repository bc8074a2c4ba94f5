namespace Wuvi.Kit.Food;

/// <summary>Most food of the town: it can be cut as it lies, and goes into every pot and machine.</summary>
public class IOEatableItem : IOEatableAdvanced
{
    static readonly int[] Machines =
        [ID.COOKING_POT, ID.CHARACTER_MOUTH, ID.CHAMELEON, ID.MAT_GARDEN, ID.JUICE_MACHINE, ID.UTENSILS, ID.COLDRON];

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(Machines);
        cutable = true;
        respawnable = false;
    }
}
