using Wuvi.Characters.Parts;
using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Magic;

namespace Wuvi.Worlds.Castle.Yard;

/// <summary>The king's staff. In a hand it flourishes, and waved over something that answers taps, it sets that going.</summary>
public sealed class IOKIngStaff : IOSimple
{
    /// <summary>Heard when somebody takes it into a hand.</summary>
    [SoundKey] public string? soundOnhandle;

    [Own] Animator? anim;

    public override void Init()
    {
        anim = Get<Animator>();
        base.Init();
        onReleaseFilter.AddInteractors(ID.SIMPLE);
    }

    protected override void OnTakenBy(IEntity holder)
    {
        if (holder is not CharacterHand || iSystem.IsRestoring) return;
        iSystem.Audio.PlayOneShot(soundOnhandle);
        anim?.Restart("anim1");
    }

    /// <summary>The other shows it at once: a door that is open but looks shut would be found open at the next visit.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        // Carried past the open visor, it must not shut that, nor a chest that has given its reward: that would give it again.
        // And a hidden door waits for its puzzle.
        if (interactor is IOSimpleTap tap
            and not (IOSlidingDoor { isdoorclosed: false } or IOSimpleTapLimited { IsFinished: true } or IOSewerDoor)) tap.ChangeTo(1);
        return base.OnHoverEnter(interactor);
    }
}
