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

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    public override void OnChildAttached(IEntity child)
    {
        base.OnChildAttached(child);
        character = child as CharacterBehaviour;
        skeletonAnimator?.Node.LocalScale = new(child.Height / HeightOfSkeleton);
        skeletonAnimator?.Play("anim1");
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        skeletonAnimator?.Play("Idle");
        character.Value?.SetTriggerForRandomIdleAnim();
        character = null;
    }
}
