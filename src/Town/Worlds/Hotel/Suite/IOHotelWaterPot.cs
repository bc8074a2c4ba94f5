namespace Wuvi.Worlds.Hotel.Suite;

/// <summary>A little watering pot: held over a hotel's plant that is still growing, it tilts and pours.</summary>
public sealed class IOHotelWaterPot : IOSimple
{
    const float Tilt = 90;

    /// <summary>Where it pours while it is tilted; left out, where it can be touched.</summary>
    public Shape? newInteracteeCollider;

    /// <summary>Heard while it pours.</summary>
    [SoundKey] public string? waterSound;

    /// <summary>Plays "anim0", and "anim1" while it pours; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    TimedTask? growth;
    Link<IOHotelPlant> field;

    /// <summary>It pours onto a plant.</summary>
    public bool isHovering { get; private set; }

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.DUSTBIN);
        onReleaseFilter.AddInteractors(ID.GROWABLE);
        animator ??= Get<Animator>();
        animator?.Play("anim0");
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IOHotelPlant { IsGrowthDone: false } plant) return base.OnHoverEnter(interactor);
        animator?.Play("anim1");
        InteracteeCollider.shape = newInteracteeCollider ?? TouchCollider.shape;
        LocalRotationLerped = Tilt;
        iSystem.Audio.PlayInLoop(waterSound);
        (isHovering, field) = (true, plant);
        return true;
    }

    public override bool OnHover(IEntity interactor) =>
        interactor is IOHotelPlant plant ? isHovering = !plant.IsGrowthDone : base.OnHover(interactor);

    public override void OnHoverExit(IEntity interactor)
    {
        if (interactor is IOHotelPlant)
        {
            animator?.Play("anim0");
            InteracteeCollider.shape = TouchCollider.shape;
            LocalRotationLerped = 0;
            iSystem.Audio.StopInLoopSound();
        }
        isHovering = false;
        base.OnHoverExit(interactor);
    }

    /// <summary>What it has begun to water goes on growing when it is put down, but not when it is held elsewhere.</summary>
    public override void IUpdate()
    {
        if (IsSelected && !isHovering) growth?.Stop();
        else if (IsSelected && growth is not { IsRunning: true } && field.Value is { } plant) growth = plant.Run(plant.GrowthToNextStage());
        base.IUpdate();
    }

    /// <summary>Let go over a plant it comes down before that: its leaves would hide it.</summary>
    public override void OnReleased()
    {
        bool isLetGo = HeldAt != null;
        base.OnReleased();
        if (isLetGo && Parent == null && iSystem.Things.Find(IsBehind) is { } plant) plant.LetFallBefore(this);
    }

    public override bool IsOverlapAABB(IEntity other) => InteracteeCollider.Bounds.Overlaps(other.MainCollider.Bounds);

    bool IsBehind(IObject thing) => thing is IOHotelPlant { Parent: null } plant && Bottom > plant.Bottom
        && Math.Abs(MainCollider.Bounds.Centre.X - plant.MainCollider.Bounds.Centre.X) < plant.Width;
}
