using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Clinic;

/// <summary>
/// A thermometer that need not touch: held towards somebody, or towards a dinosaur's bone, it beeps and shows how they are.
/// </summary>
public sealed class IOContactlessThermometer : IOSimple
{
    /// <summary>How it looks at rest, and with a reading.</summary>
    public Sprite firstSprite = null!, secondSprite = null!;

    /// <summary>Heard at each reading.</summary>
    [SoundKey] public string? beepSound;

    public override void Init()
    {
        base.Init();
        id = ID.IR_THERMOMETER;
        onReleaseFilter.AddInteractors(ID.CHARACTER, ID.PUZZLEPIECE);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not (IObject { IsCharacter: true } or DinoPuzzlePiece)) return base.OnHoverEnter(interactor);
        _renderer?.sprite = secondSprite;
        iSystem.Audio.PlayOneShot(beepSound);
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        _renderer?.sprite = firstSprite;
        base.OnHoverExit(interactor);
    }
}
