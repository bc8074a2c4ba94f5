using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Kit.Gadgets;
using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Holders;

namespace Wuvi.Kit.Shows;

/// <summary>
/// A stage: whoever is put on it drops everything, performs with music and lights, and steps off when its clip ends. A small one, such as a
/// microphone, can be carried: it takes people while it stands on the floor, and the scene's prop also goes on while a hand holds it.
/// </summary>
public sealed class OnHandlePlayAnimation : IObject, IActsInHand
{
    /// <summary>The moving part of the stage itself.</summary>
    [Own] public Animator? objAnimator;

    /// <summary>The clip that its own moving part plays for the show. It ends with the event "AE_AnimationEndEvent".</summary>
    public string objAnimationString = "anim1";

    /// <summary>Its clip when the performer has left; may be empty.</summary>
    public string objResetAnimationString = "";

    /// <summary>The performer's clip; may be empty.</summary>
    public string characterAnimationString = "";

    /// <summary>Where the performer stands; a third number is its depth.</summary>
    [Place] public Vector3 restPoint;

    /// <summary>The music to which somebody performs.</summary>
    public AudioObject sound = new();

    Link<IObject> child;
    [Own] AudioSource audioS = null!;
    bool isSteppingOff;

    bool HasShow => child.Value != null || Parent is CharacterHand { character.inPalette: false };

    ExternalAnimatorObject? externalAnimatorObject => iSystem.Node.GetBelow<ExternalAnimatorObject>();

    /// <summary>Who performs there is found there again.</summary>
    public override bool IsHolder => isStatic;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.ONHANDLEPLAYANIMATION;
        onReleaseFilter.AddInteractors(ID.CHARACTER_HAND);
        audioS = Node.GetOrAddComponent<AudioSource>();
        audioS.clip = iSystem.Audio.GetAudioClip(sound.Key);
    }

    public override bool Suits(IObject thing) =>
        thing is CharacterBehaviour or HiddenCharacter && (isStatic || (Parent == null && OwnFloor.Bears(this)));

    /// <summary>Nobody is carried away with it.</summary>
    public override void OnSelected()
    {
        AE_AnimationEndEvent();
        base.OnSelected();
    }

    public override bool Accepts(IObject thing) => child.Value == null && !isSteppingOff && !Node.IsWithin(thing.Node);

    /// <summary>Whoever holds it may go into the drawer with it, and the mirror ball stays.</summary>
    public override void OnUnRegistered()
    {
        base.OnUnRegistered();
        if (Parent is CharacterHand) StopAnim();
    }

    /// <summary>Who stands on the floor in front of it stays there.</summary>
    public override float LowestFootOf(IObject thing) => Bottom;

    /// <summary>A stage or a dance floor says no to animals.</summary>
    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) || (isStatic && thing.WantsToJoinIn(this));

    /// <summary>A tap on the performer begins the show again, with all that was given to her.</summary>
    protected override void Receive(IObject thing) => BeginShow(thing, emptyHanded: !thing.IsOnlyTouched);

    /// <summary>Who is found here again was given things on the stage, and keeps them.</summary>
    public override void PutBack(IObject thing) => BeginShow(thing, emptyHanded: false);

    public override bool Obstructs(IObject thing) => isStatic && (HandFor(thing) != null || !thing.ReachesBelow(Bottom));

    protected override void SendAway(IObject thing)
    {
        if (HandFor(thing) is { } hand) thing.OnHandleInteractor(hand);
        else base.SendAway(thing);
    }

    void BeginShow(IObject thing, bool emptyHanded)
    {
        var performer = thing as CharacterBehaviour;
        performer?.State.OnReset();
        thing.SetParent(this);
        // Only now, so that the things land in front of the stage.
        if (emptyHanded)
            foreach (var hand in performer?.Hands ?? []) hand.RemoveItemFromHand();
        child = thing;
        thing.MoveTo(restPoint, new LerpFunction(Easing.Linear, 0.1f), isLocal: true);
        performer?.SetCharacterAnimation(characterAnimationString, -1);

        if (audioS.clip is { } music) audioS.Play(music, sound.volume, sound.loop);
        externalAnimatorObject?.PlayAnim();
        objAnimator?.Restart(objAnimationString);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (child.Value is not { } performer || performer != leaver) return;
        child = null;
        (performer as CharacterBehaviour)?.State.OnReset();
        (performer.LocalRotation, performer.LocalScale) = (0, performer.OwnSize);
        if (objResetAnimationString != "") objAnimator?.Play(objResetAnimationString);
        StopAnim();
        audioS.Stop();
    }

    /// <summary>People remember by themselves where they stood.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(child.Value);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);

    public void AE_AnimationEndEvent()
    {
        if (child.Value is not { } performer) return;
        // Beside what lies there, such as the hat that was taken off meanwhile.
        isSteppingOff = true;
        this.LetFallBefore(performer);
        isSteppingOff = false;
    }

    /// <summary>The prop goes on for another show, and as long as a jukebox plays that moves it.</summary>
    public void StopAnim()
    {
        if (externalAnimatorObject is not { } prop) return;
        bool goesOn = iSystem.Node.All<OnHandlePlayAnimation>().Any(other => other != this && other.HasShow)
            || iSystem.Node.All<IOTapToTaps>().Any(jukebox => jukebox.CurrentState == 1 && jukebox.objects.Contains(prop.animator.Value));
        if (!goesOn) prop.StopAnim();
    }

    /// <summary>An instrument that is let go over the stage is meant for whoever stands there.</summary>
    CharacterHand? HandFor(IObject thing) => thing.HeldAt != null && child.Value is CharacterBehaviour performer
        ? performer.Hands.FirstOrDefault(hand => thing.IsSuitedBy(hand) && thing.GoesTo(hand) && hand.Accepts(thing)) : null;

    void IActsInHand.OnTaken(CharacterHand hand) => externalAnimatorObject?.PlayAnim();

    void IActsInHand.OnLeft(CharacterHand hand) => StopAnim();
}
