using Wuvi.Palette;

namespace Wuvi.Worlds.Airport.Heliport;

/// <summary>
/// Sends the hangar's helicopter off to the right, and a fresh one comes back. Whoever flew away in the old one floats down on a parachute.
/// </summary>
public sealed class IOHangerButton : IOTapTarget, IRunsUntilStopped
{
    const float RisePerSecond = 1.5f, BesideEachOther = 1.7f;

    /// <summary>From the pad to where the first passenger comes down.</summary>
    static readonly Vector2 FirstLanding = new(-3.9f, -1);

    /// <summary>The helicopter's pad, and where it is out of sight and exchanged. It flies at the height of the second.</summary>
    [Own] public Node startPos = null!, endPos = null!;

    /// <summary>The helicopter that comes: its root has an <see cref="IOHelicopter"/>.</summary>
    public Template helicopter = null!;

    /// <summary>Its root has a <see cref="Parachute"/>.</summary>
    public Template parachute = null!;

    /// <summary>Whatever else plays "anim1" while the helicopter is away and "anim0" when it is back, such as signal lamps.</summary>
    public Links<Animator> anotherAnimToPlay = new();

    /// <summary>Heard as long as a trip takes.</summary>
    public AudioObject goHeliSound = new();

    /// <summary>The share of the way that it covers in each second, on its way out and on its way back.</summary>
    public float outPerSecond = 0.5f, backPerSecond = 3;

    Link<IOHelicopter> current;
    TimedTask? trip;
    [Own] Animator? animator;
    [Own] AudioSource audioS = null!;
    bool isOwn, hasJustParked;

    public IOHelicopter? instance => current;

    /// <summary>1 while the helicopter is away.</summary>
    public int state { get; private set; }

    /// <summary>A trip is under way.</summary>
    public bool isGoing => trip is { IsRunning: true };

    public override void Init()
    {
        (id, isStatic) = (ID.HANGERBUTTON, true);
        (animator, audioS) = (Get<Animator>(), Node.Add<AudioSource>());
        Run(InstantiateHeli());
    }

    /// <summary>A tap that sends the helicopter off also reaches what is behind the button.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        bool wasGoing = isGoing;
        Squash();
        if (!wasGoing && instance != null)
        {
            PlayOtherAnimation(state = 1);
            PlayGoHeliSound();
            trip = Run(GoHeli());
        }
        return wasGoing;
    }

    /// <summary>One that stands in the room, or comes back with it, is the hangar's. There is a new one only when there is none.</summary>
    public Steps InstantiateHeli()
    {
        while (!iSystem.IsReady)
        {
            Park();
            yield return Wait.Frame;
        }
        if (Park())
        {
            if (hasJustParked) MakeWay();
            yield break;
        }
        Renew(startPos);
        isOwn = true;
    }

    public Steps GoHeli()
    {
        Vector2 pad = startPos.Position.AsVector2(), exit = endPos.Position.AsVector2();
        PlayHelicopter("anim1");
        yield return Wait.For(instance!.Flight.FlyTo(pad.SetY(exit.Y), RisePerSecond));
        yield return Wait.For(instance!.Flight.FlyTo(exit, outPerSecond));
        LetPassengersDown();
        Renew(endPos);
        PlayHelicopter("homewards");
        yield return Wait.For(instance!.Flight.FlyTo(pad.SetY(exit.Y), backPerSecond));
        yield return Wait.For(instance!.Flight.FlyTo(pad, RisePerSecond));
        Arrive();
    }

    public void PlayGoHeliSound() => goHeliSound.PlayOn(audioS, iSystem.Audio);

    public void PlayOtherAnimation(int state)
    {
        animator?.Play($"anim{state}");
        foreach (var part in anotherAnimToPlay) part.Play($"anim{state}");
    }

    [Saved("away", OnlyIfSet = true)]
    bool WasAway
    {
        get => isGoing;
        set => hasJustParked = value;
    }

    /// <summary>The helicopter that it has brought into the room itself goes with it.</summary>
    public override void OnUnRegistered()
    {
        base.OnUnRegistered();
        if (isOwn) Scrap(instance);
    }

    void IRunsUntilStopped.Stop()
    {
        if (!isGoing) return;
        trip!.Stop();
        Arrive();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (parachute.Get<Parachute>() == null)
            check.Mistake(nameof(parachute), $"\"{parachute.Guid}\" is none: its root needs a {nameof(Parachute)}");
        if (helicopter.Get<IOHelicopter>() == null)
            check.Mistake(nameof(helicopter), $"\"{helicopter.Guid}\" is no helicopter: its root needs an {nameof(IOHelicopter)}");
    }

    bool Park()
    {
        current = iSystem.Node.First<IOHelicopter>();
        instance?.Flight.ParkAt(startPos.Position.AsVector2());
        return instance != null;
    }

    /// <summary>The old one is gone, and a fresh one is there.</summary>
    void Renew(Node place)
    {
        var old = instance?.Node.GetAbove<IOWrapper>();
        var pad = startPos.Position.SetZ(old?.Node.Position.Z ?? OwnFloor.GetZOrder(startPos.Position.Y));
        var next = IOWrapper.Around(helicopter, old?.placementId ?? helicopter.Name);
        next.Node.Tag = InteractiveSystem.SortOnInitialize;
        Scrap(instance);
        current = iSystem.Spawn(next, pad).Node.First<IOHelicopter>();
        instance!.Flight.ParkAt(startPos.Position.AsVector2());
        instance.Node.Position = endPos.Position.SetZ(instance.Node.Position.Z);
        if (place == startPos) instance.Flight.GoHome();
    }

    /// <summary>Side by side, and not before the windows of the next one.</summary>
    void LetPassengersDown()
    {
        var place = startPos.Position.AsVector2() + FirstLanding;
        foreach (var rider in Riders(instance).Where(rider => rider.IsCharacter))
        {
            rider.SetParent(null);
            Parachute.LetDown(parachute, rider, place);
            place.X += BesideEachOther;
        }
    }

    static List<IObject> Riders(IOHelicopter? helicopter) =>
        helicopter?.Node.GetAllBelow<IOChair>().SelectMany(seat => seat.Node.HeldObjects()).ToList() ?? [];

    /// <summary>Whoever sits in it is at home in the drawer from now on, and a toy falls onto the pad.</summary>
    void Scrap(IOHelicopter? old)
    {
        foreach (var rider in Riders(old))
        {
            rider.SetParent(null);
            if (rider is PaletteObject someone && iSystem.gameplay.palette is { } drawer)
            {
                iSystem.Ledger.WentHome(someone);
                drawer.content.OnCharacterDropped(someone);
            }
            else OwnFloor.LetFall(rider, startPos.Position.Y, startPos.Position.X);
        }
        old?.Node.GetAbove<IOWrapper>()?.Node.Destroy();
    }

    void Arrive()
    {
        instance?.Flight.GoHome();
        MakeWay();
        PlayHelicopter("anim0");
        PlayOtherAnimation(state = 0);
        audioS.Stop();
    }

    void MakeWay()
    {
        if (instance?.Node.GetAbove<IOWrapper>() is { } all) OwnFloor.BringOutFromBehind(all);
    }

    void PlayHelicopter(string clip) => instance?.Get<Animator>()?.PlayIfItHas(clip);
}
