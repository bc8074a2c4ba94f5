namespace Wuvi.Kit.Light;

/// <summary>Lets particles burst out again and again, for as long as it is there.</summary>
public sealed class LoopParticleEffect : Component
{
    const float ShortestPause = 1, LongestPause = 5;

    /// <summary>The particles that burst out; left out, those on its own node.</summary>
    [Own, SetByCode] public Particles particle = null!;

    /// <summary>Whether each pause is another one, of 1 to 5 seconds.</summary>
    public bool random;

    /// <summary>The seconds between two bursts.</summary>
    public float interval = 2;

    protected override void OnEnable()
    {
        particle ??= Get<Particles>()!;
        particle.ReserveFor(2 / Math.Clamp(interval, Stage.TickSeconds, ShortestPause));
        Run(Replay());
    }

    Steps Replay()
    {
        while (true)
        {
            if (random) interval = Stage.RandomBetween(ShortestPause, LongestPause);
            yield return Wait.Seconds(interval);
            particle.Burst(1);
        }
    }
}
