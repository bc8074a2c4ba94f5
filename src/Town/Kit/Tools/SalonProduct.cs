using Wuvi.Characters.Effects;

namespace Wuvi.Kit.Tools;

/// <summary>Tilts, puffs and hums over the kinds that it is for, and changes nothing.</summary>
public abstract class SalonProduct(params int[] targets) : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.SALON_OBJECTS_HOVER;
        onReleaseFilter.AddInteractors(targets);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (!IsFor(interactor)) return base.OnHoverEnter(interactor);
        Get<ToolAtWork>()?.Start();
        interactor.Node.GetAbove<Emoticons>()?.ShowEmotions(Emoji.Love);
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        Get<ToolAtWork>()?.Stop();
    }

    /// <summary>Whether it is for a thing: by class, for other things share the kinds.</summary>
    protected abstract bool IsFor(IEntity entity);
}
