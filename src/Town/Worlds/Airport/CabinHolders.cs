namespace Wuvi.Worlds.Airport;

/// <summary>A bin over the plane's seats. Hand bags and what is meant for it can be stowed there.</summary>
public sealed class IEAirplaneShelf : IOContainer
{
    public override void Init() => (id, isStatic) = (ID.AirplaneShelf, true);

    /// <summary>A child would stow anything there, so it says no to the rest.</summary>
    public override bool SeemsToTake(IObject thing) => !thing.IsCharacter;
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

    public override bool SeemsToTake(IObject thing) => Suits(thing);

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (!Suits(interactee) || !IsSlotAvailable()) return false;
        interactee.SetParent(this);
        interactee.LocalRotationLerped = 0;
        interactee.MoveTo(SeatOf(interactee), new LerpFunction(Easing.Linear, 5 * Stage.TickSeconds), isLocal: true);
        return true;
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => IsSlotAvailable() ? node ?? new JsonObject() : node.WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, tool =>
    {
        tool.SetParent(this);
        (tool.LocalPosition, tool.LocalRotation) = (SeatOf(tool), 0);
    });

    Vector3 SeatOf(IObject tool) => place - new Vector3(tool.Get<HoldPoint>()?.holdPoint ?? default, 0);
}
