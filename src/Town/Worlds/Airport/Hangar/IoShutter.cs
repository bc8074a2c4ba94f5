using Wuvi.Kit.Ways;

namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>
/// The hangar's shutter. A tap opens it: the plane that is here takes off, a new one rolls in from the other side, and the shutter closes.
/// </summary>
public sealed class IoShutter : IOTapTarget
{
    const string PlaneId = "plane";
    const float SecondsToGetGoing = 1.5f, Eagerness = 0.7f, Slowest = 0.5f, Fastest = 9, Thrust = 3;

    /// <summary>The plane that comes: its root has an <see cref="IOAirplane"/>.</summary>
    public Template airport = null!;

    /// <summary>Where a new plane begins, where it parks, and where the old one is out of sight.</summary>
    [Own] public Node starts = null!, ends = null!, mainExit = null!;

    /// <summary>Where it can be touched while it is out of the view; left out, as ever.</summary>
    public Shape? secondCollid;

    /// <summary>Seconds from the opening until a plane moves, and from its arrival until the next tap counts.</summary>
    public float secondsBefore = 5, secondsAfter = 4;

    /// <summary>Heard as it moves.</summary>
    [SoundKey] public string? openSound, closeSound;

    /// <summary>Heard while a plane rolls in, and as one starts.</summary>
    [SoundKey] public string? rollingSound, startSound;

    [Own] Animator animator = null!;
    [Own] AudioSource voice = null!;
    Shape firstCollid = null!;
    TimedTask? instantiating;
    bool hasJustParked;

    /// <summary>0 closed, 1 open.</summary>
    public int state { get; private set; }

    /// <summary>The plane that is here, also one that was here before this visit.</summary>
    public IOAirplane? instance => iSystem.Node.First<IOAirplane>();

    /// <summary>The plane as a whole.</summary>
    public IOWrapper? planeParent => instance?.planeParent;

    /// <summary>A plane is coming or going. Then no tap counts.</summary>
    public bool IsBusy => instantiating is { IsRunning: true };

    public override bool IsAtRest => base.IsAtRest && !IsBusy;

    public override void Init()
    {
        (id, isStatic) = (ID.SHUTTER, true);
        initMainTouchCollider();
        (animator, voice) = (Get<Animator>()!, Node.GetOrAddComponent<AudioSource>());
    }

    public void initMainTouchCollider() => firstCollid = TouchCollider.shape;

    public override void IUpdate()
    {
        var shape = secondCollid == null || iSystem.IsInsideCamera(Position.AsVector2()) ? firstCollid : secondCollid;
        if (TouchCollider.shape != shape) TouchCollider.shape = shape;
        if (hasJustParked && !iSystem.IsRestoring)
        {
            hasJustParked = false;
            if (planeParent is { } holder) OwnFloor.BringOutFromBehind(holder);
        }
        base.IUpdate();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsBusy) return true;
        Turn(1 - state);
        if (state == 1) instantiating = Run(instance == null ? Airport() : FlyAirplane());
        return true;
    }

    /// <summary>By the next visit every plane has arrived, and the shutter is closed behind it.</summary>
    [Saved("state", AsText = true)]
    int SavedState
    {
        get => IsBusy ? 0 : state;
        set
        {
            state = value == 1 ? 1 : 0;
            animator.PlayToEnd($"anim{state}");
        }
    }

    [Saved("away", OnlyIfSet = true)]
    bool WasBusy
    {
        get => IsBusy;
        set => hasJustParked = value;
    }

    /// <summary>How many have come.</summary>
    [Saved("planes", OnlyIfSet = true)]
    int Planes { get; set; }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (airport.Get<IOAirplane>() == null)
            check.Mistake(nameof(airport), $"\"{airport.Guid}\" is no plane: its root needs an {nameof(IOAirplane)}");
    }

    /// <summary>The old plane leaves for good. Whoever sits in it arrives with the next one.</summary>
    Steps FlyAirplane()
    {
        instance?.Get<Animator>()?.Play("anim1");
        yield return Wait.Seconds(secondsBefore);
        if (instance is { planeParent: { } holder })
        {
            StayAt(holder, holder.Node.Position);
            iSystem.Audio.PlayOneShot(startSound);
            float speed = 0;
            while (holder.IsLive && holder.Node.Position.X < mainExit.Position.X)
            {
                speed += Thrust * Stage.TickSeconds;
                holder.Node.Position += new Vector3(speed * Stage.TickSeconds, 0, 0);
                yield return Wait.Frame;
            }
        }
        yield return Wait.For(Airport());
    }

    Steps Airport()
    {
        var before = instance;
        var holder = MakePlane();
        if (before != null) ChangePlanes(before, holder);
        var plane = holder.Node.GetBelow<IOAirplane>()!;
        plane.Get<Animator>()?.Play("anim1");
        try
        {
            if (before == null) yield return Wait.Seconds(secondsBefore);
            iSystem.Audio.PlayOn(voice, rollingSound, endlessly: true);
            yield return Wait.For(RollIn(holder));
        }
        finally
        {
            voice.Stop();
            // Without its shutter it never gets in.
            if (!Node.ActiveInTree) holder.Node.Destroy();
        }
        plane.Get<Animator>()?.Play("anim0");
        OwnFloor.BringOutFromBehind(holder);
        Turn(0);
        yield return Wait.Seconds(secondsAfter);
    }

    IOWrapper MakePlane()
    {
        var original = IOWrapper.Around(airport, PlaneId);
        original.Node.Tag = InteractiveSystem.SortOnInitialize;
        float depth = planeParent?.Node.Position.Z ?? OwnFloor.GetZOrder(ends.Position.Y);
        var holder = iSystem.Spawn(original, starts.Position.SetZ(depth));
        StayAt(holder, ends.Position.SetZ(depth));
        Planes++;
        foreach (var part in holder.Node.GetAllBelow<IOColourChange>()) part.Paint(Planes);
        return holder;
    }

    /// <summary>Seat by seat, where nobody sees it.</summary>
    static void ChangePlanes(IOAirplane from, IOWrapper to)
    {
        from.planeParent!.Node.Position = to.Node.Position;
        foreach (var seat in from.Node.GetAllBelow<IOChair>())
            foreach (var sitter in seat.Node.HeldObjects())
                if (to.Node.FindDeepChild(seat.Name)?.Get<IOChair>() is { } next) sitter.OnHandleInteractor(next);
        from.planeParent!.Node.Destroy();
    }

    /// <summary>It gets going gently, and slows down the nearer it comes, but never creeps.</summary>
    Steps RollIn(IOWrapper holder)
    {
        for (float seconds = 0; holder.IsLive && ends.Position.X - holder.Node.Position.X is > 0 and var way; seconds += Stage.TickSeconds)
        {
            float speed = Math.Clamp(way * Eagerness, Slowest, Fastest) * Math.Min(1, seconds / SecondsToGetGoing);
            holder.Node.Position += new Vector3(Math.Min(way, speed * Stage.TickSeconds), 0, 0);
            yield return Wait.Frame;
        }
    }

    /// <summary>Whenever the room is left, that is where it will be found.</summary>
    static void StayAt(IOWrapper holder, Vector3 place) => holder.Node.GetOrAddComponent<Garaged>().Place = place;

    void Turn(int next)
    {
        state = next;
        animator.Play($"anim{state}");
        iSystem.Audio.PlayOneShot(state == 1 ? openSound : closeSound);
    }
}
