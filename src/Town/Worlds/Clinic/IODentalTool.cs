using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Characters.Parts;
using Wuvi.Characters.States;

namespace Wuvi.Worlds.Clinic;

/// <summary>
/// A dentist's tool. It works for as long as it is held over a mouth: the patient's eyes grow large, and afterwards there is a smile.
/// With a <see cref="Kit.Panels.LoosePart"/> beside it, it hangs on a wire, is there for mouths only and always goes back to its stand.
/// </summary>
public sealed class IODentalTool : IOSimple
{
    const string AtRest = "anim0", AtWork = "anim1";

    /// <summary>Heard while it works.</summary>
    [SoundKey] public string? toolSound;

    Link<CharacterBehaviour> instance;

    /// <summary>It is at work on somebody.</summary>
    public bool isFilling { get; private set; }

    /// <summary>The stand on whose wire it hangs, if it does.</summary>
    public Node? toolParent => AsLoosePart?.HomeParent;

    bool isWired => toolParent != null;

    public override void Init()
    {
        base.Init();
        id = ID.DENTALTOOL;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
        if (!isWired)
            onReleaseFilter.AddInteractors([.. IFilter.Everyday, ID.LUGGAGECARRIER, ID.CHARACTER]);
    }

    /// <summary>Whoever is asleep sleeps on.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not CharacterMouth mouth) return base.OnHoverEnter(interactor);
        if (mouth.character.currentBed != null)
        {
            mouth.character.ShowEmotions(Emoji.Sleeping);
            return false;
        }
        Work(mouth.character);
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor is CharacterMouth || base.OnHover(interactor);

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        Stop();
    }

    void Work(CharacterBehaviour patient)
    {
        (instance, isFilling) = (patient, true);
        Get<Animator>()?.Play(AtWork);
        iSystem.Audio.PlayOn(Node.GetOrAddComponent<AudioSource>(), toolSound, endlessly: true);
        patient.SetCharacterAnimation(patient.State.Name == CharacterState.SIT ? "Sitting_Lady_shock" : "shock_pose", -1);
    }

    void Stop()
    {
        if (!isFilling) return;
        isFilling = false;
        Get<Animator>()?.Play(AtRest);
        Get<AudioSource>()?.Stop();
        instance.Value?.SetTriggerForRandomIdleAnim();
        instance.Value?.ShowEmotions(Emoji.Happy);
    }
}
