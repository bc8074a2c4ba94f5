using Wuvi.Characters;

namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>
/// A dance floor. It lights up and plays for as long as anybody is on it: its clips are "anim0", dark, and "anim1", lit.
/// "characterAnimNameOnHandlingCharacter" names the dances. A tap on the dark floor plays "tapped".
/// </summary>
public sealed class Floor_MF : IOTapTarget
{
    /// <summary>The music that plays while anybody is on the floor.</summary>
    [SoundKey] public string? loopMusic;

    Link<IObject> newest;
    [Own] Animator thisAnim = null!;
    [Own] AudioSource voice = null!;

    /// <summary>Whoever of those on the floor came last.</summary>
    public IObject? Obj => newest;

    public override bool IsHolder => true;

    /// <summary>It is wide: whoever danced at its end is found there again.</summary>
    public override Aim Aim => Aim.Into;

    public override void Init() => (id, isStatic, thisAnim, voice) = (ID.STANDING, true, Get<Animator>()!, Node.Add<AudioSource>());

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Obj != null) return false;
        thisAnim.RestartIfItHas("tapped");
        return true;
    }

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => true;

    public override bool SeemsToTake(IObject thing) => false;

    /// <summary>The ground gives the dancer a depth, but she belongs here.</summary>
    protected override void Receive(IObject thing)
    {
        if (thing.Bottom > Top) OwnFloor.LetFall(thing, Top);
        else OwnFloor.OnHandleInteractee(thing);
        thing.SetParent(this);
        newest = thing;
        thisAnim.Play("anim1");
        if (!voice.IsPlaying) iSystem.Audio.PlayOn(voice, loopMusic, endlessly: true);
    }

    /// <summary>The last one out puts out the light, but not for a finger that only touches her.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        if (child == Obj) newest = Node.HeldObjects().LastOrDefault(other => other != child);
        this.OnceGone(child, ComeToRest);
        (child as CharacterBehaviour)?.SetTriggerForRandomIdleAnim();
        base.OnChildRemoved(child);
    }

    void ComeToRest()
    {
        if (Obj != null) return;
        thisAnim.Play("anim0");
        voice.Stop();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Get<Animator>() is not { } player) check.Mistake(nameof(loopMusic), "it needs the clips \"anim0\" and \"anim1\"");
        else check.NeedsClip(nameof(loopMusic), player, "anim1");
    }
}
