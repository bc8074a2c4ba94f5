namespace Wuvi.Worlds.Snow;

/// <summary>A patch of snow that melts at a tap, shows what is under it, and is back a while later.</summary>
public sealed class Snow_SSA : IObject, IStartsAnew
{
    const float Gone = 0.1f, SecondsAway = 15;

    /// <summary>What melts; left out, its own picture.</summary>
    [Own] public SpriteRenderer? snowRenderer;

    /// <summary>Heard when it melts.</summary>
    [SoundKey] public string? meltSound;

    TimedTask? fade;

    public override void Init()
    {
        isStatic = true;
        snowRenderer ??= Node.GetBelow<SpriteRenderer>();
    }

    /// <summary>Once it has melted, a finger there means what was under it.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (fade is { IsRunning: true }) return false;
        fade = Run(SnowFadeOut());
        return true;
    }

    Steps SnowFadeOut()
    {
        iSystem.Audio.PlayOneShot(meltSound);
        while (snowRenderer!.tint.A > Gone) yield return Fade(-Stage.TickSeconds);
        snowRenderer.tint = snowRenderer.tint with { A = 0 };
        yield return Wait.Seconds(SecondsAway);
        while (snowRenderer.tint.A < 1) yield return Fade(Stage.TickSeconds);
    }

    Wait Fade(float change)
    {
        snowRenderer!.tint = snowRenderer.tint with { A = Math.Clamp(snowRenderer.tint.A + change, 0, 1) };
        return Wait.Frame;
    }
}
