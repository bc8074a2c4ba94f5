/*
 * Hovering starts the animation of an IOPlayanimOnHover and leaving stops it, while the base class
 * still decides about everything else.
 */
using Wuvi.Kit.Shows;

namespace Wuvi.Worlds.Workshop;

/// <summary>The simplest tool: it tickles whatever answers to hovering.</summary>
public sealed class Feather : IOSimple
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.PLAYANIMATION);
    }

    /// <summary>
    /// An IOPlayanimOnHover is accepted at once, without asking the base; only other interactors
    /// depend on its answer.
    /// </summary>
    public override bool OnHoverEnter(IEntity interactor) => interactor is IOPlayanimOnHover || base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor)
    {
        (interactor as IOPlayanimOnHover)?.PlayAnimation();
        return base.OnHover(interactor);
    }

    public override void OnHoverExit(IEntity interactor)
    {
        (interactor as IOPlayanimOnHover)?.StopAnimation();
        base.OnHoverExit(interactor);
    }
}
