using Wuvi.Characters.Parts;

namespace Wuvi.Kit.HidingPlaces;

/// <summary>A tiny toy person. It greets with a puff when it is found, and sits and performs wherever people do.</summary>
public class HiddenCharacter : IOSimple
{
    /// <summary>The puff.</summary>
    [Own] public Particles? poof;

    [Own] Animator? anim;

    public override void Init()
    {
        base.Init();
        anim = Get<Animator>();
        // The scene waits for it: its own tasks end when its hiding place is hidden.
        iSystem.Run(WaitUntilFound());
    }

    /// <summary>In a hand it dances.</summary>
    public override bool OnHandleInteractor(IEntity interactor)
    {
        anim?.Play(interactor is CharacterHand ? "anim1" : "anim0");
        return base.OnHandleInteractor(interactor);
    }

    Steps WaitUntilFound()
    {
        yield return Wait.Seconds(1);
        yield return Wait.Until(() => IsDestroyed || TouchCollider.IsLive);
        if (!IsDestroyed) poof?.Burst(8);
    }
}
