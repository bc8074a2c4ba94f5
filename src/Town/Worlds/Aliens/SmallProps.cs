using Wuvi.Characters;
using Wuvi.Kit.Bath;
using Wuvi.Kit.Liquids;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Aliens;

/// <summary>A toilet that also flushes toys away, several at once and whoever sits on it. They come back later.</summary>
public sealed class IOToiletAdvance : IOToilet
{
    const float UntilSinking = 0.5f, SinkingSeconds = 2.5f;

    /// <summary>Where toys go down.</summary>
    [Place] public Vector3 flushPoint;

    int sinking;

    public override bool IsAtRest => base.IsAtRest && sinking == 0;

    public override void Init()
    {
        base.Init();
        id = ID.TOILET;
    }

    public override bool Suits(IObject thing) => thing is IOFlushable || base.Suits(thing);

    public override bool Accepts(IObject thing) =>
        thing is IOFlushable ? !thing.IsComingBack && (!ISChild() || IsInBowl(thing)) : base.Accepts(thing);

    /// <summary>A toy that is let go over the bowl is for that, and one before the chest of whoever sits there is for her hands.</summary>
    internal IEnumerable<IEntity> WhoGets(IObject toy) =>
        IsInBowl(toy) ? [this] : (child.Value as CharacterBehaviour)?.Hands ?? Enumerable.Empty<IEntity>();

    /// <summary>It reaches down to the water.</summary>
    bool IsInBowl(IObject toy) => IsOverlapPoint(toy.InteracteeCollider.Bounds.Centre) && toy.ReachesBelow(Node.ToWorld(flushPoint).Y);

    protected override void Receive(IObject thing)
    {
        if (thing is IOFlushable)
        {
            Flush("PlayFlush");
            Run(ResetObject(thing));
        }
        else base.Receive(thing);
    }

    /// <summary>It belongs to nobody meanwhile, so that it is saved whatever happens. Who fishes it out in time keeps it.</summary>
    Steps ResetObject(Link<IObject> flushed)
    {
        sinking++;
        try
        {
            yield return Wait.Seconds(UntilSinking);
            if (flushed.Value is not { IsSelected: false, Parent: null } thing) yield break;
            thing.MoveTo(Node.ToWorld(flushPoint));
            yield return Wait.Seconds(SinkingSeconds);
            if (flushed.Value is not { IsSelected: false, Parent: null } gone) yield break;
            this.Swallow(gone, gone.MainCollider.Bounds.Centre);
            yield return Wait.Seconds(UntilSinking);
        }
        finally
        {
            sinking--;
        }
    }
}

/// <summary>A toy that can be flushed away.</summary>
public sealed class IOFlushable : IOSimple
{
    protected internal override IEnumerable<IEntity> MeantFor => !IsCarried ? []
        : this.EntitiesAt(InteracteeCollider.Bounds.Centre).OfType<IOToiletAdvance>().SelectMany(toilet => toilet.WhoGets(this));

    public override void Init()
    {
        base.Init();
        id = ID.FLUSHABLE;
        onReleaseFilter.AddInteractors(ID.TOILET);
    }
}

/// <summary>A capsule to sleep in. Its lamp tells whether somebody is in it, and its door shuts behind whoever comes or goes.</summary>
public sealed class IELockedBed : IEBed
{
    /// <summary>The lamp, a white layer.</summary>
    [Own] public SpriteRenderer? lightSprite;

    /// <summary>The colours of its lamp: while the capsule is empty, and while somebody is in it.</summary>
    public List<Tint> lightSpriteColor = [];

    /// <summary>The door, which leaves the sleeper's face free.</summary>
    [Own] public IOAnimatedDoor? animDoor;

    public override void Init()
    {
        base.Init();
        ShowLamp();
    }

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        animDoor?.ChangeTo(0);
    }

    /// <summary>Who comes back to a capsule that was left open finds it open.</summary>
    public override void PutBack(IObject thing)
    {
        base.Receive(thing);
        ShowLamp();
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        ShowLamp();
        animDoor?.ChangeTo(0);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (lightSprite != null && lightSpriteColor.Count != 2)
            check.Mistake(nameof(lightSpriteColor), "it needs two colours: empty, and occupied");
    }

    void ShowLamp() => lightSprite?.tint = lightSpriteColor[IsCharacterPresent() ? 1 : 0];
}

/// <summary>A machine for hot drinks, each of which has a button of its own. A tap on the machine gives the last one again.</summary>
public sealed class IOCoffeMachine : IOIceCreamMachine
{
    public override void Init()
    {
        base.Init();
        Show(liquidColor);
    }

    /// <summary>Serves that drink.</summary>
    public void SelectColor(Tint colour)
    {
        Show(colour);
        OnTap(Vector2.One, 0);
    }

    [Saved("liquidColor")]
    Tint Coffee
    {
        get => liquidColor;
        set => Show(value);
    }

    void Show(Tint colour)
    {
        liquidColor = colour;
        foreach (var layer in liquids) layer.tint = colour;
    }
}

/// <summary>A button of the machine for hot drinks.</summary>
public sealed class IOCoffeeMachineButtons : MachineButton<IOCoffeMachine>
{
    /// <summary>The drink.</summary>
    public Tint colour = Tint.White;

    protected override void Press(IOCoffeMachine machine) => machine.SelectColor(colour);
}
