using Wuvi.Characters.States;

namespace Wuvi.Characters.Parts;

// The arm: raised while the hand holds something, and lent to the clip that the thing asks for.
public sealed partial class CharacterHand
{
    const float Raising = 0.2f, Yielding = 0.1f, LongestHidden = 5, LongestAnswer = 3, LengthOfTap = 0.3f;
    const string LeftTwin = "-left";

    TimedTask? usingTask;
    double raisedUntil;

    int Layer => isLeftHand ? CharacterBehaviour.LEFT_HAND_ANIM_LAYER : CharacterBehaviour.RIGHT_HAND_ANIM_LAYER;

    float layerWeight
    {
        get => character.animator.GetLayerWeight(Layer);
        set => character.animator.SetLayerWeight(Layer, value);
    }

    public override void IEUpdate()
    {
        UpdateHug();
        if (Child == null || hugged.Value != null) layerWeight -= Stage.Time < raisedUntil ? 0 : Raising;
        else if (usingTask is not { IsRunning: true }) layerWeight += Raising;
    }

    void Hold(int layer) => character.animator.Play(isLeftHand ? "HoldLeft" : "HoldRight", layer);

    /// <summary>A clip for one arm has a twin for the other.</summary>
    bool IsForOneArm(IObject thing) => character.animator.Has(thing.characterAnimNameOnHandleByCharacter + LeftTwin);

    string ClipFor(IObject thing) => thing.characterAnimNameOnHandleByCharacter + (isLeftHand && IsForOneArm(thing) ? LeftTwin : "");

    void StartUsing(IObject held)
    {
        if (held.characterAnimNameOnHandleByCharacter == "") return;
        usingTask?.Stop();
        if (character.currentBed != null) return;
        bool usesBody = IsForOneArm(held) ? character.IsIdle : character.State.Name == CharacterState.STAND;
        usingTask = Run(WhenSilent(held, usesBody ? PlayCharacterAnimation(held) : PlayOnArms(held)));
    }

    /// <summary>An instrument that was tapped in the hand finishes its own notes first.</summary>
    Steps WhenSilent(IObject held, Steps use)
    {
        if (held.disableOnCharacterInteraction)
            yield return Wait.Until(() => held.Get<Animator>() is not { HasEnded: false }, LongestAnswer);
        yield return Wait.For(use);
    }

    void StopUsing(IObject held)
    {
        // The arm waits a moment, or what is only tapped would find no hand to return to.
        raisedUntil = Stage.Time + LengthOfTap;
        usingTask?.Stop();
        if (held.Node.ActiveSelf && character.animator.CurrentClip == ClipFor(held)) character.SetTriggerForRandomIdleAnim();
    }

    /// <summary>The clips are made for standing, so one who sits or dances lends only the arm; both, for a clip without a twin.</summary>
    Steps PlayOnArms(IObject held)
    {
        var (animator, layer) = (character.animator, IsForOneArm(held) ? Layer : Figure.ArmsLayer);
        if (layer != Layer) OtherHand.usingTask?.Stop();
        try
        {
            layerWeight = 0;
            animator.SetLayerWeight(layer, 1);
            animator.Play(ClipFor(held), layer);
            yield return Use(held, animator.CurrentClip);
        }
        finally
        {
            if (!held.IsDestroyed) held.Node.SetActive(true);
            animator.SetLayerWeight(layer, 0);
            layerWeight = 1;
            Hold(layer);
        }
    }

    /// <summary>The body's clip takes over the arm, and gives it back afterwards.</summary>
    Steps PlayCharacterAnimation(IObject held)
    {
        for (; layerWeight > 0; layerWeight -= Yielding) yield return Wait.Frame;
        try
        {
            if (character.State.Name == CharacterState.STAND) character.SetCharacterAnimation(ClipFor(held), SecondsOf(held));
            yield return Use(held, ClipFor(held));
            // In bed it stays down.
            for (; layerWeight < 1 && !character.IsTuckedIn; layerWeight += Yielding) yield return Wait.Frame;
        }
        finally
        {
            if (!held.IsDestroyed) held.Node.SetActive(true);
        }
    }

    /// <summary>Hides the thing if it asks for that, and waits until its time is up or the body has begun another clip.</summary>
    Wait Use(IObject held, string? bodyClip)
    {
        if (held.disableOnCharacterInteraction) held.Node.SetActive(false);
        bool IsOver() => character.animator.CurrentClip != bodyClip;
        return SecondsOf(held) is >= 0 and var seconds ? Wait.Until(IsOver, seconds) : Wait.Until(IsOver);
    }

    /// <summary>Below 0 there is no end, but what hides always comes back.</summary>
    static float SecondsOf(IObject held) => held is { disableOnCharacterInteraction: true, characterAnimDurationOnHandleByCharacter: < 0 }
        ? LongestHidden
        : held.characterAnimDurationOnHandleByCharacter;
}
