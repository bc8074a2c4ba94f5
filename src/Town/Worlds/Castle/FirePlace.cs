/*
 * Takes a wood log by destroying it and restarting the flare, and leaves anything else to the base
 * class.
 */
using Wuvi.Kit.Cooking;

namespace Wuvi.Worlds.Castle;

/// <summary>Burns wood. Its clip "anim1" flares up.</summary>
public sealed class FirePlace : IOTapTarget
{
    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.FIRE_PLACE;
    }

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is not IOWoodLog log) return base.OnHandleInteractee(interactee);
        log.DestroySceneObject();
        // Without an animator the log is still used up and counts as handled.
        Get<Animator>()?.RestartIfItHas("anim1");
        return true;
    }
}
