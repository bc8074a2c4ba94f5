namespace Wuvi.Worlds.Snow;

/// <summary>
/// Snow that settles on a street and grows deeper, until the collector takes it away. No finger touches it. The flakes that fall in every
/// scene in winter are the other SnowFall, in Shell/Travel.
/// </summary>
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
