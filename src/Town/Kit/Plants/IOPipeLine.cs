namespace Wuvi.Kit.Plants;

/// <summary>
/// A leaking water pipe. A wrench mends it step by step, and then all sprinklers that it feeds come on. It leaks again at the next visit.
/// </summary>
public sealed class IOPipeLine : IObject, IStartsAnew
{
    const float SecondsPerStep = 1, Loudness = 0.6f, HeardFrom = 20;

    /// <summary>How it looks after each step, the last one mended.</summary>
    public List<Sprite> pipeSprites = [];

    /// <summary>Shows the pipe as it is after each step.</summary>
    [Own] public SpriteRenderer pipe = null!;

    /// <summary>The sprinklers that get their water from the pipe.</summary>
    public Links<GroundSprinkler> waterSprinkler = new();

    /// <summary>The water that leaks out, less with each step of the repair.</summary>
    [Own] public Particles waterParticles = null!;

    /// <summary>Heard once water runs through it.</summary>
    [Own] public AudioSource? AudioSource3d;

    [Own] Animator? pipeFixAnimator;
    TimedTask? repair;
    float initialEmittedParticles;
    int index;

    public override void Init()
    {
        id = ID.WATER_PIPE;
        pipeFixAnimator = Get<Animator>();
        pipeFixAnimator?.Play("anim0");
        initialEmittedParticles = waterParticles.rate;
        AudioSource3d?.Stop();
    }

    /// <summary>The farther away it is, the softer the water runs.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        AudioSource3d?.volume = Loudness * Math.Clamp(1 - Math.Abs(Position.X - iSystem.CameraPosition.X) / HeardFrom, 0, 1);
    }

    /// <summary>One step, unless one is still being made.</summary>
    public void FixPipeLine()
    {
        if (index < pipeSprites.Count && repair is not { IsRunning: true }) repair = Run(Repair());
    }

    Steps Repair()
    {
        pipe.sprite = pipeSprites[index++];
        waterParticles.rate -= initialEmittedParticles / pipeSprites.Count;
        yield return Wait.Seconds(SecondsPerStep);
        if (index < pipeSprites.Count) yield break;
        waterParticles.rate = 0;
        pipeFixAnimator?.Play("anim1");
        AudioSource3d?.Play();
        foreach (var fed in waterSprinkler) fed.Startsprinkler(isPipeFixed: true);
    }
}
