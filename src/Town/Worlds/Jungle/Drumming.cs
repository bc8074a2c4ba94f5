using Wuvi.Kit.Plants;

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

/// <summary>Drums by itself while it is held over a drum, and cuts grass as well as any shears.</summary>
public sealed class IODrumstick : IOGrassCutter
{
    public override void Init()
    {
        base.Init();
        id = ID.DRUMSTICK;
        onReleaseFilter.AddInteractors(ID.DRUM);
    }

    /// <summary>The drum's own rhythm takes the place of the stick's sound.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IODhol drum) return base.OnHoverEnter(interactor);
        iSystem.Audio.PlayInLoop(cutSound);
        drum.PlayAnim();
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not IODhol drum) return base.OnHover(interactor);
        animator.Play("anim1");
        drum.KeepRolling();
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        (interactor as IODhol)?.StopAnim();
        base.OnHoverExit(interactor);
    }
}

/// <summary>A small figure that does something else at every tap, and a second one that is astonished each time.</summary>
public sealed class IOMiniCharFun : IOSimpleTap
{
    /// <summary>The other figure: it plays "anim2" at every step of the first.</summary>
    [Own] public Animator? miniChar2;

    /// <summary>Heard when its clip calls for it.</summary>
    [SoundKey] public string? reactionSound;

    /// <summary>It has neither triggers nor a sound of its own, and tells nobody.</summary>
    public override void UpdateState()
    {
        if (totalStates > 0) currentState = (currentState % totalStates + totalStates) % totalStates;
        if (currentState < States.Count) States.ShowOnly(currentState);
        else if (animator != null)
        {
            miniChar2?.Restart("anim2");
            animator.Play($"anim{currentState}");
        }
    }

    /// <summary>For its clips.</summary>
    public void PlayReactionSound() => iSystem.Audio.PlayOneShot(reactionSound);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(miniChar2), miniChar2, "anim2");
    }
}
