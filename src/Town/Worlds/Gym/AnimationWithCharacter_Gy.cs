using Wuvi.Characters;

namespace Wuvi.Worlds.Gym;

/// <summary>
/// People train on it, and it moves along: "anim1", and "anim0" at rest. "characterAnimNameOnHandlingCharacter" names their exercises and
/// "characterAnimDurationOnHandlingCharacter" the seconds. A tap has them train once more, and with nobody there it comes to rest anew.
/// </summary>
public sealed class AnimationWithCharacter_Gy : StationForPeople
{
    /// <summary>Heard when somebody begins.</summary>
    [SoundKey] public string audioText = "";

    [Own] Animator? ropeAnim;
    TimedTask? training;

    public override void Init()
    {
        base.Init();
        ropeAnim = Get<Animator>();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Exercise(except: null);
        if (Node.HeldObjects().Count > 0) Train();
        else ropeAnim?.Restart("anim0");
        iSystem.Audio.PlayOneShot(audioText);
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        (child as CharacterBehaviour)?.SetTriggerForRandomIdleAnim();
        if (Node.HeldObjects().Count > 0) return;
        training?.Stop();
        ropeAnim?.Play("anim0");
    }

    public Steps PlayAnimationTime(float time)
    {
        yield return Wait.Seconds(time);
        ropeAnim?.Play("anim0");
    }

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        iSystem.Audio.PlayOneShot(audioText);
    }

    protected override void Take(CharacterBehaviour someone)
    {
        // Whoever has finished would be in the way of the newcomer's arms and legs.
        Exercise(except: someone);
        Train();
    }

    protected override void Check(SettingsCheck check)
    {
        if (characterAnimNameOnHandlingCharacter.Count == 0)
            check.Mistake(nameof(characterAnimNameOnHandlingCharacter), "it needs at least one exercise");
        check.NeedsClip(nameof(ropeAnim), Get<Animator>(), "anim0", "anim1");
    }

    void Exercise(CharacterBehaviour? except)
    {
        foreach (var someone in Node.HeldObjects().OfType<CharacterBehaviour>().Where(other => other != except))
            someone.Perform(characterAnimNameOnHandlingCharacter.GetRandomElement(), characterAnimDurationOnHandlingCharacter);
    }

    /// <summary>It moves as long as they do.</summary>
    void Train()
    {
        training?.Stop();
        ropeAnim?.Play("anim1");
        training = Run(PlayAnimationTime(characterAnimDurationOnHandlingCharacter));
    }
}
