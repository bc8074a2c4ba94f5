namespace Wuvi.Worlds.Hospital;

/// <summary>
/// A cloud in somebody's inside. It fades while a finger rests on it, and keeps what it has faded when the finger leaves.
/// </summary>
public class MRISectionTumor : IObject
{
    const float Gone = 0.1f, Step = 0.05f, StepSeconds = 0.1f;

    /// <summary>Heard when a finger comes, and when it has gone.</summary>
    [SoundKey] public string? tapSound = "mri scan mini game tap sound", successSound = "mri scan mini game success sound";

    [Own] SpriteRenderer spriteRenderer = null!;
    [Own] MiniGame_MRI? mRI;
    TimedTask? fading;

    /// <summary>How much of it is left, from 1 to 0.</summary>
    public float value { get; private set; } = 1;

    /// <summary>Whether it goes away under a finger.</summary>
    protected virtual bool Fades => true;

    public override void Init()
    {
        isStatic = true;
        (spriteRenderer, mRI) = (Node.GetBelow<SpriteRenderer>(includeInactive: true)!, Node.GetAbove<MiniGame_MRI>());
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (value > 0 && fading is not { IsRunning: true })
        {
            iSystem.Audio.PlayOneShot(tapSound);
            Squash(1);
            mRI?.ShowHow(false);
            if (Fades) fading = Run(Fade());
        }
        base.OnPointerDown(point, pointerId);
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) fading?.Stop();
        mRI?.ShowHow(true);
        base.OnPointerUp(point, pointerId);
        return this;
    }

    /// <summary>The first step comes at once, so that a child who only taps gets there too.</summary>
    public Steps Fade()
    {
        while (true)
        {
            Show(value - Step);
            if (value < Gone) break;
            yield return Wait.Seconds(StepSeconds);
        }
        Show(0);
        iSystem.Audio.PlayOneShot(successSound);
        mRI?.Sparkle(Position);
        mRI?.IncrementCount();
    }

    public void ResetGame()
    {
        fading?.Stop();
        Show(1);
    }

    void Show(float part)
    {
        value = part;
        spriteRenderer.tint = Tint.White.Faded(part);
    }
}
