namespace Wuvi.Worlds.Airport.Heliport;

/// <summary>
/// The rotor of a helicopter. A tap starts or stops it. While it turns and somebody sits at the controls, the helicopter rises, hovers
/// and comes down again, and nobody gets in or out.
/// </summary>
public sealed class IOFlyHeli : IOTapTarget, IShuts, IRunsUntilStopped
{
    const float SecondsToTakeOff = 1, SecondsUntilSwitch = 1, UpPerSecond = 0.3f, DownPerSecond = 1;

    /// <summary>What flies; left out, whatever the rotor is on.</summary>
    [Own, SetByCode] public Airborne heli = null!;

    /// <summary>On the ground, and as high as it gets. Only their heights count.</summary>
    [Own] public Node starts = null!, ends = null!;

    /// <summary>The pilot's seat.</summary>
    [Own] public IOChair iOChair = null!;

    /// <summary>All seats that are out of reach during a flight.</summary>
    [Own] public List<Node> Slots = [];

    /// <summary>Whatever else plays "anim0" while the rotor rests and "anim1" while it turns.</summary>
    public Links<Animator> anotherAnimToPlay = new();

    /// <summary>Heard while the rotor turns.</summary>
    public AudioObject flyingSound = new();

    /// <summary>Shown in the pilot's seat while the rotor turns for nobody.</summary>
    [Own] public Node? wantsPilot;

    [Own] Animator? animator;
    [Own] AudioSource? audioS;
    TimedTask? flight, switching;
    float ground, top;
    bool areSeatsShut, isShut;

    /// <summary>1 while the rotor turns.</summary>
    public int state { get; private set; }

    public bool isFlying => flight is { IsRunning: true };

    bool IShuts.IsShut => isShut;

    public override void Init()
    {
        (id, isStatic) = (ID.BLADE, true);
        heli ??= Node.GetAbove<Airborne>()!;
        (ground, top) = (starts.Position.Y, ends.Position.Y);
        heli.ParkAt(heli.Node.Position.AsVector2().SetY(ground));
        (animator, audioS) = (Get<Animator>(), Node.Add<AudioSource>());
        foreach (var seat in Slots) seat.GetOrAddComponent<Compartment>().Door = new(this);
        wantsPilot?.Show(false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Switch();
        return true;
    }

    /// <summary>What a tap does, for the button on the hull.</summary>
    public void Switch()
    {
        if (isFlying) return;
        if (state == 1)
        {
            state = 0;
            audioS?.Stop();
        }
        else
        {
            state++;
            PlayFlyingSound();
        }
        PlayOtherAnimation();
        TakeOffIfReady();
    }

    public override void IUpdate()
    {
        TakeOffIfReady();
        wantsPilot?.Show(state == 1 && !isFlying && !iOChair.ISChild());
        if (areSeatsShut != isFlying)
        {
            areSeatsShut = isFlying;
            switching?.Stop();
            switching = LateExec(() => ShutSeats(areSeatsShut), Wait.Seconds(SecondsUntilSwitch));
        }
        base.IUpdate();
    }

    public Steps FlyHeliCopter()
    {
        yield return Wait.Seconds(SecondsToTakeOff);
        float x = heli.Node.Position.X;
        yield return Wait.For(heli.FlyTo(new(x, top), UpPerSecond));
        yield return Wait.For(heli.FlyTo(new(x, ground), DownPerSecond));
        Land();
    }

    public void PlayFlyingSound() => flyingSound.PlayOn(audioS!, iSystem.Audio);

    public void PlayOtherAnimation()
    {
        animator?.Play($"anim{state}");
        foreach (var part in anotherAnimToPlay) part.Play($"anim{state}");
    }

    [Saved("state", AsText = true)]
    int State
    {
        get => state;
        set
        {
            state = value == 1 ? 1 : 0;
            PlayOtherAnimation();
        }
    }

    void IRunsUntilStopped.Stop()
    {
        flight?.Stop();
        Land();
        switching?.Stop();
        ShutSeats(areSeatsShut = false);
    }

    void TakeOffIfReady()
    {
        if (state == 1 && !isFlying && iOChair.ISChild() && !iSystem.IsRestoring) flight = Run(FlyHeliCopter());
    }

    void Land()
    {
        heli.GoHome();
        if (heli.Node.GetAbove<IOWrapper>() is { } all) OwnFloor.BringOutFromBehind(all);
        state = 0;
        PlayOtherAnimation();
        audioS?.Stop();
    }

    void ShutSeats(bool shut)
    {
        isShut = shut;
        foreach (var seat in Slots) seat.Get<Compartment>()!.SetOpen(!shut);
    }
}
