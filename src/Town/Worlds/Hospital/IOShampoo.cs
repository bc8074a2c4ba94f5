namespace Wuvi.Worlds.Hospital;

/// <summary>A bottle that tilts over the bath, drips once and makes bubbles.</summary>
public sealed class IOShampoo : IOSimple
{
    const float Tilt = 40, SecondsToDrop = 0.2f, DropSeconds = 0.5f, SecondsOfBubbles = 1;

    /// <summary>Where the drops come out.</summary>
    [Own] public Node droparea = null!;

    /// <summary>The bubbles that the bottle makes.</summary>
    [Own] public Particles particle = null!;

    /// <summary>A drop, which falls by its own clip.</summary>
    public Template liquiddrop = null!;

    /// <summary>Heard with the drop.</summary>
    [SoundKey] public string? squirtSound;

    TimedTask? stopping;

    public override void Init()
    {
        base.Init();
        id = ID.SHAMPOO;
        onReleaseFilter.AddInteractors(ID.BABY_BATHTUBE);
        particle.playing = false;
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not ShampooEffect) return base.OnHoverEnter(interactor);
        stopping?.Stop();
        particle.playing = true;
        LocalRotationLerped = Tilt;
        Run(Liquid());
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor is ShampooEffect || base.OnHover(interactor);

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        if (interactor is not ShampooEffect) return;
        LocalRotationLerped = 0;
        stopping = Run(StopBubbles());
    }

    public Steps Liquid()
    {
        yield return Wait.Seconds(SecondsToDrop);
        var drop = Copier.Instantiate(liquiddrop.Root, iSystem.Node, droparea.Position);
        iSystem.Audio.PlayOneShot(squirtSound);
        try
        {
            yield return Wait.Seconds(DropSeconds);
        }
        finally
        {
            drop.Destroy();
        }
    }

    /// <summary>At once if it is shut away before that.</summary>
    Steps StopBubbles()
    {
        try
        {
            yield return Wait.Seconds(SecondsOfBubbles);
        }
        finally
        {
            particle.playing = false;
        }
    }
}
