namespace Wuvi.Kit.Media;

/// <summary>Sparks that come while the music is loud.</summary>
public sealed class AudioSyncParticle : AudioSyncer
{
    /// <summary>The sparks; left out, those on its own node.</summary>
    [Own, SetByCode] public Particles particle = null!;

    /// <summary>How many come in a second.</summary>
    public int noOfParticlesToSpawn = 40;

    protected override void Awake()
    {
        base.Awake();
        particle ??= Get<Particles>()!;
        (particle.rate, particle.playing) = (noOfParticlesToSpawn, false);
        particle.ReserveFor(noOfParticlesToSpawn);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        particle.playing = IsLoud;
    }
}
