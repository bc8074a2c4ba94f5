namespace Wuvi.Worlds.Airport;

/// <summary>A bin over the plane's seats. Hand bags and what is meant for it can be stowed there.</summary>
public sealed class IEAirplaneShelf : IOContainer
{
    const int Places = 5;

    /// <summary>In front of it. A tap into the open bin shuts it.</summary>
    [Own] public IOAnimatedDoor? flap;

    public override void Init() => (id, isStatic) = (ID.AirplaneShelf, true);

    /// <summary>A child would stow anything there, so it says no to the rest.</summary>
    public override bool SeemsToTake(IObject thing) => !thing.IsCharacter;

    /// <summary>Beside what is there already, so that nothing is hidden.</summary>
    protected override void Receive(IObject thing)
    {
        if (Child.Count > 0) thing.Position = thing.Position.SetX(thing.FreeX(this, thing.XWithin(Left, Right), Child, Places));
        base.Receive(thing);
    }

    public override bool OnTap(Vector2 point, int pointerId) => !Node.HasThingAt(point) && flap?.OnTap(point, pointerId) == true;
}

/// <summary>The flap of a bin over a plane's seats. It goes up for what is let go on it, if that belongs there.</summary>
public sealed class BinFlap : IOAnimatedDoor
{
    /// <summary>The bin behind it.</summary>
    [Own] public IEAirplaneShelf bin = null!;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.AirplaneShelf;
    }

    public override bool Accepts(IObject thing) => CurrentState == 0 && thing.HeldAt is { } finger
        && (IsOverlapPoint(finger) || IsOverlapPoint(thing.InteracteeCollider.Bounds.Centre));

    protected override void Receive(IObject thing)
    {
        ChangeTo(1);
        Run(Stow(thing));
    }

    /// <summary>Puts a thing into the bin, once that is open.</summary>
    Steps Stow(Link<IObject> thing)
    {
        yield return Wait.Seconds(0.1f);
        if (thing.Value is { IsSelected: false, Parent: null } waiting && !waiting.OnHandleInteractor(bin)) this.LetFallBefore(waiting);
    }
}

/// <summary>A small thing that may go into the bins.</summary>
public class AP2_IOSimple : IOSimple
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.AirplaneShelf);
    }
}

/// <summary>A side table for one thing. It can be carried about with it, and stood on other furniture.</summary>
public sealed class IOSmallTable : IOChair
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.GROUNDSURFACE, ID.GAP);
    }

    public override void OnSelected()
    {
        base.OnSelected();
        MainCollider.Enabled = true;
    }
}

/// <summary>Holds one <see cref="IOTool"/>.</summary>
public sealed class IEToolStand : IEntity
{
    /// <summary>Where the tool's hold point goes; left out, the stand's pivot.</summary>
    [Place] public Vector3 place;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => id = ID.TOOLSTAND;

    /// <summary>Whether it is free.</summary>
    public bool IsSlotAvailable() => Node.GetBelow<IOTool>(includeInactive: true) == null;

    public override bool Suits(IObject thing) => thing is IOTool;

    public override bool Accepts(IObject thing) => IsSlotAvailable();

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalRotationLerped = 0;
        thing.MoveTo(SeatOf(thing), new LerpFunction(Easing.Linear, 5 * Stage.TickSeconds), isLocal: true);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        (thing.LocalPosition, thing.LocalRotation) = (SeatOf(thing), 0);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => IsSlotAvailable() ? node ?? new JsonObject() : node.WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    Vector3 SeatOf(IObject tool) => place - new Vector3(tool.Get<HoldPoint>()?.holdPoint ?? default, 0);
}
