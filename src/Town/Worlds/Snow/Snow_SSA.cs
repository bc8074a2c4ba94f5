namespace Wuvi.Worlds.Snow;

/// <summary>A patch of snow that melts at a tap, shows what is under it, and is back a while later.</summary>
public sealed class Snow_SSA : IObject, IStartsAnew
{
    const float Gone = 0.1f, SecondsAway = 15;

    /// <summary>What melts; left out, its own picture.</summary>
    [Own] public SpriteRenderer? snowRenderer;

    /// <summary>Heard when it melts.</summary>
    [SoundKey] public string? meltSound;

    public override void Init()
    {
        isStatic = true;
        snowRenderer ??= Node.GetBelow<SpriteRenderer>();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Run(SnowFadeOut());
        return true;
    }

    /// <summary>Meanwhile a finger there means what was under it, or behind it.</summary>
    Steps SnowFadeOut()
    {
        TouchCollider.Enabled = false;
        iSystem.Audio.PlayOneShot(meltSound);
        while (snowRenderer!.tint.A > Gone) yield return Fade(-Stage.TickSeconds);
        snowRenderer.tint = snowRenderer.tint with { A = 0 };
        yield return Wait.Seconds(SecondsAway);
        while (snowRenderer.tint.A < 1) yield return Fade(Stage.TickSeconds);
        TouchCollider.Enabled = true;
    }

    Wait Fade(float change)
    {
        snowRenderer!.tint = snowRenderer.tint with { A = Math.Clamp(snowRenderer.tint.A + change, 0, 1) };
        return Wait.Frame;
    }
}
