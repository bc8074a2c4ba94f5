using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Plants;

/// <summary>A packet of seeds that never runs out. Held over a dug patch, it plants a seedling there.</summary>
public sealed class IOSeedPacket : ReachingTool
{
    const string Default_SeedPuttingSound = "seed putting single";
    const float Tilt = 60, SecondsToTilt = 0.2f, FlightStep = 0.05f;

    /// <summary>From the packet to where the seedling comes out.</summary>
    static readonly Vector3 Opening = new(-0.3f, 0.5f, 1);

    /// <summary>The seedling that it plants.</summary>
    public Template seed = null!;

    /// <summary>Heard when it plants a seedling.</summary>
    [SoundKey] public string? SeedPuttingSound = Default_SeedPuttingSound;

    public override void Init()
    {
        base.Init();
        id = ID.SEEDPACKET;
        onReleaseFilter.AddInteractors(ID.GROWABLEFIELD, ID.FOOD_BOWL);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IEGrowableField patch) return interactor.id == ID.FOOD_BOWL || base.OnHoverEnter(interactor);
        if (!patch.IsFieldReady || patch.Growable != null) return base.OnHoverEnter(patch);
        Run(Plant(patch));
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        LocalRotationLerped = 0;
        base.OnHoverExit(interactor);
    }

    Steps Plant(Link<IEntity> aimedAt)
    {
        LocalRotationLerped = Tilt;
        yield return Wait.Seconds(SecondsToTilt);
        if (aimedAt.Value is not { } patch) yield break;
        var seedling = this.Produce(seed, Position + Opening);
        iSystem.Audio.PlayOneShot(SeedPuttingSound);
        seedling.MoveTo(patch.Node.Position - Vector3.UnitZ, new(Easing.Linear, FlightStep) { OnFinish = Arrive });

        // A second one finds the patch taken, and lies there for the next.
        void Arrive(IObject seedling)
        {
            if (aimedAt.Value?.OnHandleInteractee(seedling) != true) seedling.OnReleased();
        }
    }
}
