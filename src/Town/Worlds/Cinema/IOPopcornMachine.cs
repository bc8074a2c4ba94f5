namespace Wuvi.Worlds.Cinema;

/// <summary>
/// The popcorn machine. Its handle sets it popping until it is full, and every cup that is held under it takes one layer.
/// </summary>
public sealed class IOPopcornMachine : IObject
{
    const float fillingDelay = 1, FadeSpeed = 2.5f;

    /// <summary>The layers of popcorn, the lowest first.</summary>
    [Own] public List<SpriteRenderer> allStatesRenderers = [];

    /// <summary>How many layers of popcorn there are now.</summary>
    public int currentState = 1;

    /// <summary>Popcorn that flies about while it works.</summary>
    public Template popcornParticle = null!;

    /// <summary>Where the popcorn flies about.</summary>
    [Own] public Node particleLocation = null!;

    /// <summary>Plays "tap" when the handle is pulled.</summary>
    [Own] public Animator handleAnimator = null!;

    /// <summary>Heard with every new layer.</summary>
    [SoundKey] public string? machineSound;

    /// <summary>Heard when the handle is pulled.</summary>
    [SoundKey] public string? handleSound;

    TimedTask? filling;
    TimedTask?[] fades = [];

    /// <summary>The scene waits for it before it is written.</summary>
    public override bool IsAtRest => base.IsAtRest && filling is not { IsRunning: true };

    public override void Init()
    {
        (id, isStatic) = (ID.POPCORN_MACHINE, true);
        fades = new TimedTask?[allStatesRenderers.Count];
        DrawLevels();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (filling is not { IsRunning: true }) filling = Run(Fill());
        return true;
    }

    /// <summary>A cup asks for popcorn. False when there is none.</summary>
    public bool onPopCornCupHover()
    {
        if (currentState <= 0) return false;
        int taken = --currentState;
        DrawLevels();
        Fade(taken, from: 1, to: 0);
        return true;
    }

    [Saved("currentState")]
    int Level
    {
        get => currentState;
        set
        {
            currentState = Math.Clamp(value, 0, allStatesRenderers.Count);
            DrawLevels();
        }
    }

    Steps Fill()
    {
        handleAnimator.Restart("tap");
        iSystem.Audio.PlayOneShot(handleSound);
        // A full one only shows that its handle moves.
        if (currentState >= allStatesRenderers.Count) yield break;
        var particle = popcornParticle.Instantiate(particleLocation, particleLocation.Position);
        try
        {
            while (currentState < allStatesRenderers.Count)
            {
                yield return Wait.Seconds(fillingDelay);
                currentState++;
                DrawLevels();
                Fade(currentState - 1, from: 0, to: 1);
                iSystem.Audio.PlayOneShot(machineSound);
            }
            iSystem.Audio.Stop();
        }
        finally
        {
            particle.Destroy();
        }
    }

    void DrawLevels()
    {
        foreach (var (level, renderer) in allStatesRenderers.Index()) SetAlpha(renderer, level < currentState ? 1 : 0);
    }

    /// <summary>What was still coming or going there has ended.</summary>
    void Fade(int level, float from, float to)
    {
        if (level >= allStatesRenderers.Count)
        {
            Log.Error($"allStatesRenderers[currentState - 1] where current state = {currentState}");
            return;
        }
        fades[level]?.Stop();
        fades[level] = Run(Fading(allStatesRenderers[level], from, to));
    }

    static Steps Fading(SpriteRenderer renderer, float from, float to)
    {
        const float Step = FadeSpeed * Stage.TickSeconds;
        for (float alpha = from; alpha != to; alpha = to > from ? Math.Min(to, alpha + Step) : Math.Max(to, alpha - Step))
        {
            SetAlpha(renderer, alpha);
            yield return Wait.Frame;
        }
        SetAlpha(renderer, to);
    }

    static void SetAlpha(SpriteRenderer renderer, float alpha) => renderer.tint = renderer.tint with { A = alpha };
}
