namespace Wuvi.Kit.Plants;

/// <summary>It pours for as long as it is carried, and waters the patch that it is held over. Grass is too low for it.</summary>
public sealed class WateringCan : ReachingTool
{
    const float Tilt = 40;

    /// <summary>The water.</summary>
    [Own] public Particles sprinkleEffect = null!;

    /// <summary>Heard while it pours.</summary>
    [SoundKey] public string? waterSound;

    readonly Sprinkler sprinkler = new();

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.DUSTBIN);
        onReleaseFilter.AddInteractors(ID.GROWABLEFIELD);
        sprinkleEffect.playing = false;
        waterSound = iSystem.Audio.GetAudioKey(waterSound);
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

    public override bool OnHoverEnter(IEntity interactor) => sprinkler.ComeOver(interactor) || base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor)
    {
        sprinkler.Watering();
        return base.OnHover(interactor);
    }

    public override void OnHoverExit(IEntity interactor)
    {
        sprinkler.Leave(interactor);
        base.OnHoverExit(interactor);
    }
}
