using Wuvi.Kit.Machines;
using Wuvi.Shell.Travel;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>A taxi. It drives off with whoever gets in, brings them home to the drawer, and comes back.</summary>
public sealed class IOCab : IOTapTarget, IComesHome, IRunsUntilStopped
{
    const float SecondsOut = 5, SecondsBack = 5, SecondsOfAMoment = 0.05f;

    /// <summary>The first of its seats.</summary>
    [Own] public IOChair chair = null!;

    /// <summary>Further seats. Whoever gets in makes it wait for the next one.</summary>
    [Own] public List<IOChair> otherSeats = [];

    /// <summary>From the last who gets in to the start.</summary>
    public float secondsToStart = 2;

    /// <summary>Its door: state 0 is shut, 1 open.</summary>
    [Own] public IOAnimatedDoor door = null!;

    /// <summary>Plays "anim1" on the way, and "anim0" when it is back. Left out, its own.</summary>
    [Own] public Animator? carAnim;

    /// <summary>Heard as it drives off.</summary>
    [SoundKey] public string? carStartSound;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? hornSound;

    /// <summary>Its place, and where it is out of sight.</summary>
    [Own] public Node starts = null!, ends = null!;

    /// <summary>The part of the way that it drives in a tick; at the beginning less, for it is heavy.</summary>
    public float step = 0.025f;

    TimedTask? drive;
    bool hasToOpen, hasLeft;

    IEnumerable<IOChair> Seats => otherSeats.Prepend(chair);

    bool IsDriving => drive is { IsRunning: true };

    Vector3 IComesHome.WayHome => IsDriving ? (starts.Position - Position).SetZ(0) : default;

    public override void Init()
    {
        base.Init();
        id = ID.CAR;
        carAnim ??= Get<Animator>();
        foreach (var seat in Seats) seat.OnObjectAdded += StartCar;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!hasToOpen || iSystem.IsRestoring) return;
        hasToOpen = false;
        door.ChangeTo(1);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(hornSound);
        Squash();
        return true;
    }

    [Saved("away", OnlyIfSet = true)]
    bool WasAway
    {
        get => IsDriving;
        set => hasToOpen = value;
    }

    /// <summary>Who merely sat there at the last visit waits for a tap.</summary>
    public void StartCar(IObject passenger)
    {
        if (iSystem.IsRestoring || SceneBuilder.Instance.IsTravelling || (IsDriving && hasLeft)) return;
        RunAnew(ref drive, MoveCar());
    }

    void IRunsUntilStopped.Stop()
    {
        if (!IsDriving) return;
        drive!.Stop();
        Arrive();
    }

    /// <summary>Only who still sits there goes home. A toy comes back.</summary>
    Steps MoveCar()
    {
        hasLeft = false;
        door.ChangeTo(0);
        carAnim?.Play("anim1");
        yield return Wait.Seconds(secondsToStart);
        hasLeft = true;
        GroundShadow.TakeAlong(Node);
        iSystem.Audio.PlayOneShot(carStartSound);
        MoveTo(ends.Position.SetZ(Position.Z), new(Easing.EaseInQuart, step));
        yield return Wait.Seconds(SecondsOut);
        var family = new Links<IObject>(Seats.SelectMany(seat => seat.Node.HeldObjects()).Where(sitter => sitter.IsCharacter));
        if (family.Count > 0)
        {
            door.ChangeTo(1);
            yield return Wait.Seconds(SecondsOfAMoment);
            family.SelectMany(sitter => sitter.Passengers()).ToList().SendHome();
            yield return Wait.Seconds(SecondsOfAMoment);
            door.ChangeTo(0);
        }
        yield return Wait.Seconds(SecondsBack);
        MoveTo(starts.Position.SetZ(Position.Z), new(Easing.EaseOutCubic, step));
        while (IsMoving) yield return Wait.Frame;
        Arrive();
    }

    void Arrive()
    {
        moveTask?.Stop();
        Position = starts.Position.SetZ(Position.Z);
        carAnim?.Play("anim0");
        door.ChangeTo(1);
    }
}
