namespace Wuvi.Worlds.Snow;

/// <summary>Snow that settles on a street and grows deeper, until the collector takes it away. No finger touches it.</summary>
public sealed class SnowFall : IOTapTarget, IRunsUntilStopped
{
    const float Dusting = 0.1f, Layer = 0.1f, SecondsUntilThinner = 2;

    /// <summary>How long each tenth of its depth takes to settle, and how long the collector needs for it.</summary>
    public float secondsToSettle = 5, secondsToThin = 3;

    [Own] SpriteRenderer snow = null!;
    TimedTask? cor;

    /// <summary>From a dusting to 1.</summary>
    [Saved("depth", AsText = true)]
    public float alpha
    {
        get => snow.tint.A;
        private set => snow.tint = snow.tint with { A = Math.Clamp(value, Dusting, 1) };
    }

    public override void Init()
    {
        (id, isStatic) = (ID.SNOW, true);
        snow = Node.GetBelow<SpriteRenderer>()!;
        alpha = Dusting;
        IncreasingSnow();
    }

    void IRunsUntilStopped.Stop() => cor?.Stop();

    /// <summary>From now on it settles.</summary>
    public void IncreasingSnow() => Begin(Change(Layer / secondsToSettle, secondsToSettle));

    /// <summary>From now on it grows thinner.</summary>
    public void DecreaseSnow() => Begin(Change(-Layer / secondsToThin, SecondsUntilThinner));

    void Begin(Steps steps) => RunAnew(ref cor, steps);

    Steps Change(float perSecond, float secondsBefore)
    {
        yield return Wait.Seconds(secondsBefore);
        for (float before = -1; before != alpha;)
        {
            before = alpha;
            alpha += perSecond * Stage.TickSeconds;
            yield return Wait.Frame;
        }
    }
}

/// <summary>The snow's collector. Carried over the street's snow it takes that up, and shakes it out when it is let go.</summary>
public sealed class IceCollector : IOSimple
{
    const float SecondsToFill = 2, SecondsToEmpty = 0.8f, SecondsBetween = 0.05f;

    /// <summary>Where the snow lies in it, and the pieces, each a part of that.</summary>
    [Own] public Node slot = null!;

    /// <summary>Heard while it scrapes.</summary>
    public AudioObject scrapeSound = new();

    [Own] AudioSource voice = null!;
    [Own] Particles? flakes;
    TimedTask? cor1;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.SNOW);
        (voice, flakes) = (Node.Add<AudioSource>(), Node.GetBelow<Particles>());
        flakes?.playing = false;
        foreach (var piece in slot.Children) piece.Show(false);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not SnowFall snow) return base.OnHoverEnter(interactor);
        snow.DecreaseSnow();
        RunAnew(ref cor1, SnowCollection());
        scrapeSound.PlayOn(voice, iSystem.Audio);
        flakes?.playing = true;
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor is SnowFall || base.OnHover(interactor);

    /// <summary>Beside the street nothing more comes in, and it snows on.</summary>
    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        if (interactor is not SnowFall snow) return;
        snow.IncreasingSnow();
        cor1?.Stop();
        voice.Stop();
        flakes?.playing = false;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        bool isLetGo = pointerId == draggingPointerId;
        var keeper = base.OnPointerUp(point, pointerId);
        if (isLetGo) cor1 = Run(RemoveSnow());
        return keeper;
    }

    Steps SnowCollection()
    {
        yield return Wait.Seconds(SecondsToFill);
        foreach (var piece in slot.Children)
        {
            piece.Show(true);
            yield return Wait.Seconds(SecondsBetween);
        }
    }

    Steps RemoveSnow()
    {
        yield return Wait.Seconds(SecondsToEmpty);
        foreach (var piece in slot.Children) piece.Show(false);
    }
}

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

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (fade is not { IsRunning: true }) fade = Run(SnowFadeOut());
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
