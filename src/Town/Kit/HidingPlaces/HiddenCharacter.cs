using Wuvi.Characters.Parts;

namespace Wuvi.Kit.HidingPlaces;

/// <summary>A tiny toy person. It greets with a puff when it is found, and sits and performs wherever people do.</summary>
public class HiddenCharacter : IOSimple, IActsInHand
{
    /// <summary>The puff with which it greets.</summary>
    [Own] public Particles? poof;

    [Own] Animator? anim;

    public override void Init()
    {
        base.Init();
        anim = Get<Animator>();
        anim?.Play("anim0");
        // The scene waits for it: its own tasks end when its hiding place is hidden.
        iSystem.Run(WaitUntilFound());
    }

    /// <summary>It dances in a hand.</summary>
    void IActsInHand.OnTaken(CharacterHand hand) => anim?.Play("anim1");

    void IActsInHand.OnLeft(CharacterHand hand) => anim?.Play("anim0");

    Steps WaitUntilFound()
    {
        yield return Wait.Seconds(1);
        yield return Wait.Until(() => IsDestroyed || TouchCollider.IsLive);
        if (!IsDestroyed) poof?.Burst(8);
    }
}
