namespace Wuvi.Kit.Gadgets;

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

    protected override void ShowState()
    {
        base.ShowState();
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
