namespace Wuvi.Worlds.Snow;

/// <summary>A cable car. With both seats taken, a tap sends it up the mountain ("anim1") and down again ("anim2").</summary>
public sealed class RopeWay_SSA : IObject, IRunsUntilStopped
{
    const float SecondsOfALeg = 10;

    /// <summary>Its seats. The first two must be taken.</summary>
    [Own] public List<IOChair> chairs = [];

    /// <summary>What stands still at "anim0"; left out, its own.</summary>
    [Own] public Animator? thisAnim;

    /// <summary>Heard on the way.</summary>
    public AudioObject rideSound = new();

    [Own] AudioSource voice = null!;
    TimedTask? ride;

    /// <summary>0 at rest, 1 on the way up, 2 on the way down.</summary>
    public int tap { get; private set; }

    public override void Init()
    {
        isStatic = true;
        thisAnim ??= Get<Animator>();
        voice = Node.Add<AudioSource>();
    }

    /// <summary>An empty seat wiggles, to show what is missing.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (tap != 0) return true;
        if (chairs.Take(2).FirstOrDefault(chair => !chair.ISChild()) is { } free) free.ShowRefusal();
        else ride = Run(Animate());
        return true;
    }

    /// <summary>Who finds no free seat in it waits beside the others, and not before their faces.</summary>
    public override bool Obstructs(IObject thing) => tap == 0 && thing is IInhabitant && IsOverlapPoint(thing.MainCollider.Bounds.Centre);

    protected override void SendAway(IObject thing) => this.LetFallBefore(thing);

    void IRunsUntilStopped.Stop()
    {
        ride?.Stop();
        ComeToRest();
        thisAnim?.SkipToEnd();
    }

    Steps Animate()
    {
        rideSound.PlayOn(voice, iSystem.Audio);
        for (tap = 1; tap <= 2; tap++)
        {
            thisAnim?.Play($"anim{tap}");
            yield return Wait.Seconds(SecondsOfALeg);
        }
        ComeToRest();
    }

    void ComeToRest()
    {
        tap = 0;
        thisAnim?.Play("anim0");
        voice.Stop();
    }
}
