namespace Wuvi.Kit.Plants;

/// <summary>A garden tool that tilts and pours for as long as it is carried.</summary>
public abstract class PouringTool : ReachingTool
{
    const float Tilt = 40;

    /// <summary>The water that it pours.</summary>
    [Own] public Particles sprinkleEffect = null!;

    /// <summary>Heard while it pours.</summary>
    [SoundKey] public string? waterSound;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.DUSTBIN);
        onReleaseFilter.AddInteractors(ID.GROWABLEFIELD);
        sprinkleEffect.playing = false;
    }

    public override void OnSelected()
    {
        LocalRotationLerped = Tilt;
        sprinkleEffect.playing = true;
        iSystem.Audio.PlayInLoop(waterSound);
        base.OnSelected();
    }

    public override void OnReleased()
    {
        LocalRotationLerped = 0;
        if (sprinkleEffect.playing) iSystem.Audio.StopInLoopSound();
        sprinkleEffect.playing = false;
        base.OnReleased();
    }
}
