namespace Wuvi.Worlds.Jungle;

/// <summary>A drum: one beat at a tap, and a whole rhythm for as long as somebody holds a drumstick over it.</summary>
public sealed class IODhol : IObject
{
    const string Resting = "anim0", Beating = "anim1", Rolling = "anim2";

    /// <summary>Heard at a tap, and for as long as it is drummed upon.</summary>
    [SoundKey] public string? sound, loopSound;

    bool isRolling;

    [field: Own]
    Animator animator => field ??= Get<Animator>()!;

    public override void Init()
    {
        id = ID.DRUM;
        onReleaseFilter.AddInteractors(ID.DRUMSTICK);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        animator.Restart(Beating);
        iSystem.Audio.PlayOneShot(sound);
        return true;
    }

    public void PlayAnim()
    {
        isRolling = true;
        animator.Play(Rolling);
        iSystem.Audio.PlayInLoop(loopSound);
    }

    /// <summary>After a beat in between it takes the rhythm up again, and also when only one of two sticks has left.</summary>
    public void KeepRolling()
    {
        if (!isRolling) PlayAnim();
        else if (animator.CurrentClip == Resting) animator.Play(Rolling);
    }

    /// <summary>A roll drowns everything else, and so does the silence after it.</summary>
    public void StopAnim()
    {
        isRolling = false;
        animator.Play(Resting);
        iSystem.Audio.Stop();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Get<Animator>() is not { } player) check.Mistake("clips", "it needs its clips \"anim0\" to \"anim2\"");
        else check.NeedsClip("clips", player, Resting, Beating, Rolling);
    }
}
