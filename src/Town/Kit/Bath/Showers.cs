using Wuvi.Kit.Holders;

namespace Wuvi.Kit.Bath;

/// <summary>A cabin for one person, in which the water runs by itself.</summary>
public sealed class IOBathroom : IOTapTarget
{
    /// <summary>Where the feet go; a third number is the depth.</summary>
    [Place] public Vector3 restPoint;

    /// <summary>The water.</summary>
    [Own] public Particles? shower;

    /// <summary>Heard while the water runs.</summary>
    [Own] public AudioSource? audioSource;

    Link<IObject> child;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.BATHROOM;
        shower?.playing = false;
    }

    public override bool Suits(IObject thing) => thing.IsGrownCharacter;

    public override bool Accepts(IObject thing) => child.Value == null;

    /// <summary>It says no to a baby too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.IsCharacter;

    protected override void Receive(IObject interactee)
    {
        interactee.SetParent(this);
        child = interactee;
        var standing = Node.ToLocal(interactee.PositionAfterSettingBottom(Node.ToWorld(restPoint).Y));
        interactee.MoveTo(restPoint with { Y = standing.Y }, isLocal: true);
    }

    public override void OnChildAttached(IEntity child)
    {
        shower?.playing = true;
        audioSource?.Play();
        base.OnChildAttached(child);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (child.Value == leaver) child = null;
        shower?.playing = false;
        audioSource?.Stop();
        base.OnChildRemoved(leaver);
    }
}

/// <summary>The floor of a shower cabin: its door closes behind whoever steps in, and the water runs until that one has left.</summary>
public sealed class Shower_Apartment : SmokeChamber
{
    const float Pouring = 600, Dripping = 100, LongestTap = 0.25f;

    /// <summary>The cabin's door or curtain.</summary>
    [Own] public IOAnimatedDoor door = null!;

    /// <summary>The water.</summary>
    [Own] public Particles ps = null!;

    /// <summary>Heard while it runs.</summary>
    public AudioObject gamesound = new();

    [Own] AudioSource audioSc = null!;
    Link<IObject> child;
    TimedTask? cor;

    public override void Init()
    {
        base.Init();
        audioSc = Node.Add<AudioSource>();
        ps.ReserveFor(Pouring);
    }

    public override bool Accepts(IObject thing) => child.Value == null && base.Accepts(thing);

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        MoveDoor(0);
    }

    public override void OnChildAttached(IEntity arrival)
    {
        base.OnChildAttached(arrival);
        child = arrival as IObject;
        cor?.Stop();
        (ps.rate, ps.playing) = (Pouring, true);
        gamesound.PlayOn(audioSc, iSystem.Audio);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (child.Value != leaver) return;
        child = null;
        cor = Run(StopingPS());
    }

    /// <summary>It thins out, and stops. For one who was only tapped, and is back already, the door does not open.</summary>
    Steps StopingPS()
    {
        ps.rate = Dripping;
        yield return Wait.Seconds(LongestTap);
        if (!iSystem.IsRestoring) MoveDoor(1);
        yield return Wait.Seconds(1 - LongestTap);
        ps.playing = false;
        smoke?.Show(false);
        audioSc.Stop();
    }

    void MoveDoor(int state)
    {
        if (door.CurrentState == state) return;
        door.SwitchTo(state);
    }
}

/// <summary>A shower head that runs while somebody stands on the plate below it.</summary>
public sealed class IOCharacterShower : IOTapTarget
{
    /// <summary>The plate to stand on.</summary>
    [Own] public IECounterStandingSurface surface = null!;

    /// <summary>The water.</summary>
    [Own] public Particles particle = null!;

    /// <summary>Heard while it runs.</summary>
    public AudioObject showersound = new();

    [Own] AudioSource audiosc = null!;

    public override void Init()
    {
        base.Init();
        audiosc = Node.Add<AudioSource>();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        surface.OnCharacterAttached += OnChildAttached;
        surface.OnCharacterRemoved += OnChildRemoved;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        surface.OnCharacterAttached -= OnChildAttached;
        surface.OnCharacterRemoved -= OnChildRemoved;
    }

    /// <summary>The empty plate wiggles, to show where somebody is missing.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!particle.playing) surface.ShowRefusal();
        return true;
    }

    void OnChildAttached(IObject arrival)
    {
        Log.Info("Particles on");
        showersound.PlayOn(audiosc, iSystem.Audio);
        particle.playing = true;
    }

    /// <summary>With room for several, it is the last one's leaving that counts.</summary>
    void OnChildRemoved(IObject leaver)
    {
        if (surface.Node.HeldObjects().Count > 0) return;
        Log.Info("Particles off");
        particle.playing = false;
        audiosc.Stop();
    }
}
