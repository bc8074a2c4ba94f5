using Wuvi.Kit.Plants;

namespace Wuvi.Worlds.Jungle;

/// <summary>Drums by itself while it is held over a drum, and cuts grass as well as any shears.</summary>
public sealed class IODrumstick : IOGrassCutter
{
    public override void Init()
    {
        base.Init();
        id = ID.DRUMSTICK;
        onReleaseFilter.AddInteractors(ID.DRUM);
    }

    /// <summary>The drum's own rhythm takes the place of the stick's sound.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IODhol drum) return base.OnHoverEnter(interactor);
        iSystem.Audio.PlayInLoop(cutSound);
        drum.PlayAnim();
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not IODhol drum) return base.OnHover(interactor);
        animator.Play("anim1");
        drum.KeepRolling();
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        (interactor as IODhol)?.StopAnim();
        base.OnHoverExit(interactor);
    }
}
