using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Hotel.Corridor;

/// <summary>A bottle that spills five puddles when it is carried over a floor, and five more when it comes back there.</summary>
public sealed class IOBottleTapHC : IOSimple
{
    public const string defaultWaterDropSound = "water drop sound";

    const int Puddles = 5;
    const float SecondsBetween = 0.5f;

    /// <summary>The puddle that it spills.</summary>
    public Template puddle = null!;

    /// <summary>Pours in its clip "anim1"; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard while it pours.</summary>
    [SoundKey] public string? liquidDropSound;

    [Own] AudioSource audioS = null!;
    SoundClip? dropClip;
    TimedTask? cor;

    /// <summary>It is over a floor, and has spilled or spills.</summary>
    public bool isHovering { get; private set; }

    /// <summary>How many puddles it has made.</summary>
    public int timeCount { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.WATERBOTTLE;
        animator ??= Get<Animator>();
        dropClip = iSystem.Audio.GetAudioClip(liquidDropSound, defaultWaterDropSound);
        audioS = Node.Add<AudioSource>();
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor.id != ID.GROUNDSURFACE) return base.OnHoverEnter(interactor);
        cor ??= Run(Spill());
        return isHovering = true;
    }

    public override bool OnHover(IEntity interactor) => interactor.id == ID.GROUNDSURFACE || base.OnHover(interactor);

    public override void OnHoverExit(IEntity interactor)
    {
        Log.Info($"Exited {interactor.Name}");
        base.OnHoverExit(interactor);
        if (interactor.id != ID.GROUNDSURFACE || cor == null) return;
        cor.Stop();
        (cor, isHovering) = (null, false);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(animator), animator ?? Get<Animator>(), "anim0", "anim1");
    }

    Steps Spill()
    {
        try
        {
            animator?.Play("anim1");
            if (dropClip != null) audioS.Play(dropClip, 1, endlessly: true);
            for (int made = 0; made < Puddles; made++)
            {
                yield return Wait.Seconds(SecondsBetween);
                var spilled = this.Produce(puddle, new(Position.X, FloorBelow, IOSpilledWaterHC.Depth));
                // Nobody can take it: it does not count among the things.
                iSystem.Ledger.UsedUp(spilled);
                timeCount++;
            }
        }
        finally
        {
            animator?.Play("anim0");
            audioS.Stop();
        }
    }

    /// <summary>Water from a bottle that is held high comes down too, in front of what stands at the wall.</summary>
    float FloorBelow => Math.Clamp(Bottom, OwnFloor.bottomLimit, OwnFloor.Top - IOSpilledWaterHC.FromWall);
}
