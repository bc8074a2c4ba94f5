using Wuvi.Characters;
using Wuvi.Kit.Holders;

namespace Wuvi.Worlds.Clinic;

/// <summary>Whoever stands on it is seen through: the screen before them shows a skeleton of their size.</summary>
public sealed class IEStandingSurface : SmokeChamber
{
    /// <summary>For whom the skeleton is drawn.</summary>
    const float HeightOfSkeleton = 3.85f;

    /// <summary>The skeleton: "anim1" while it is seen, "Idle" at rest.</summary>
    [Own] public Animator? skeletonAnimator;

    Link<CharacterBehaviour> character;

    public override Aim Aim => Aim.At;

    public override bool Suits(IObject thing) => thing is CharacterBehaviour && base.Suits(thing);

    /// <summary>Toys are refused before they have been taken, or they would stand here and fall as well.</summary>
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is not CharacterBehaviour someone || !base.OnHandleInteractee(interactee)) return false;
        character = someone;
        skeletonAnimator?.Node.LocalScale = new(someone.Height / HeightOfSkeleton);
        skeletonAnimator?.Play("anim1");
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        skeletonAnimator?.Play("Idle");
        character.Value?.SetTriggerForRandomIdleAnim();
        character = null;
    }
}
