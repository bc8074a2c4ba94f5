/*
 * Waters through the hover calls: entering claims a harvest bed or a field whose plant is not
 * ready, and each later hover starts the bed or cultivates the patch, while the inherited reach
 * check passes over a bed when a nearer one is within reach.
 */
namespace Wuvi.Kit.Plants;

/// <summary>A hand sprinkler for beds of seeds; patches drink from it as well.</summary>
public sealed class IOSprinkler : PouringTool
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.HARVESTFIELD);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IOHarvestField) return interactor is IGrowingField { IsPlantReady: false } || base.OnHoverEnter(interactor);
        Log.Info("sprinkler on hover enter");
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        // The answer is turned round: false from CultivateGrowable makes this hover return true,
        // and once it gives true the hover returns false, without asking the base.
        if (interactor is IEGrowableField patch) return !patch.CultivateGrowable();
        if (interactor is not IOHarvestField bed) return base.OnHover(interactor);
        Log.Info("sprinkler on hover");
        bed.StartGrowing();
        return true;
    }
}
