namespace Wuvi.Kit.Gadgets;

/// <summary>Lamps that blink in state 1.</summary>
public class IOBlinking_Lights : IOSimpleTap
{
    /// <summary>What shows their states.</summary>
    public Animator? anim => animator;
}

/// <summary>A light that others make blink, such as the glow of a warning lamp. No finger and no drop finds it.</summary>
public sealed class IOSprite : IObject, IStartsAnew
{
    const float FirstAlpha = 0.6f, AlphaStep = 0.1f, StepSeconds = 0.2f;

    [field: Own]
    public SpriteRenderer sprite => field ??= Node.GetBelow<SpriteRenderer>()!;

    public override void Init()
    {
        (id, isStatic) = (ID.SPRITE, true);
        ToggleAllColliders(false);
    }

    /// <summary>Takes that colour, and dims and brightens until whoever has started this task stops it.</summary>
    public Steps Light_Blinking(Tint colour)
    {
        var modifiedcolor = colour with { A = FirstAlpha };
        while (true)
        {
            while (modifiedcolor.A >= 0.4f) yield return Show(-AlphaStep);
            while (modifiedcolor.A <= 0.9f) yield return Show(AlphaStep);
            yield return Wait.Frame;
        }

        Wait Show(float step)
        {
            sprite.tint = modifiedcolor = modifiedcolor with { A = modifiedcolor.A + step };
            return Wait.Seconds(StepSeconds);
        }
    }
}

/// <summary>A bell: in state 1 it rings, the scene's light blinks, and other things play along.</summary>
public sealed class IOTapToTaps : IOSimpleTap
{
    /// <summary>What plays along: "anim" and the number of its state. A scene names it as "/id".</summary>
    public Links<Animator> objects = new();

    /// <summary>The colour in which the light blinks.</summary>
    public Tint alphacolor = Tint.White;

    /// <summary>Heard as long as it rings.</summary>
    [Own] public AudioSource? bellRingingSound;

    TimedTask? blinking;

    IOSprite? alphaSprite => iSystem.Node.GetBelow<IOSprite>();

    public override void UpdateState()
    {
        base.UpdateState();
        blinking?.Stop();
        if (currentState == 1 && alphaSprite is { } light)
        {
            blinking = Run(light.Light_Blinking(alphacolor));
            if (bellRingingSound is { IsPlaying: false }) bellRingingSound.Play();
        }
        else
        {
            alphaSprite?.sprite.tint = default;
            bellRingingSound?.Stop();
        }
        foreach (var animator in objects) animator.Play($"anim{currentState}");
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        foreach (var animator in objects)
            for (int state = 0; state < totalStates; state++) check.NeedsClip(nameof(objects), animator, $"anim{state}");
    }
}
