using Wuvi.Characters;

namespace Wuvi.Kit.Shows;

/// <summary>At a tap, whoever is on the stand beside it and a partner do the same until that person leaves.</summary>
public sealed class OnTapCharacterAnimation : IOTapTarget
{
    /// <summary>The stand on which the person stands.</summary>
    public Link<CharacterStandingSurface> standingSurface;

    /// <summary>The clip that both play.</summary>
    public string animationNameToPlay = "";

    /// <summary>The partner, who does the same as the person on the stand.</summary>
    [Own] public Animator? skeletonAnimator;

    Link<CharacterBehaviour> character;

    public override void Init()
    {
        base.Init();
        if (standingSurface.Value is not { } stand) return;
        stand.OnCharacterPlaced += someone => character = someone;
        stand.OncharacterRemoved += _ =>
        {
            skeletonAnimator?.Play("Idle");
            character = null;
        };
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (character.Value is not { } dancer || skeletonAnimator == null) return false;
        dancer.Perform(animationNameToPlay, -1);
        skeletonAnimator.Play(animationNameToPlay);
        return true;
    }
}
