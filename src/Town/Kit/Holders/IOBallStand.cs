namespace Wuvi.Kit.Holders;

/// <summary>Holds one thing on its base line.</summary>
public class IOBallStand : IObject
{
    /// <summary>Where the thing's lower edge rests; a third number is its depth.</summary>
    [Place] public Vector3 baseLine = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>As a part of gym equipment it holds only a pipe; all else falls to the equipment's foot.</summary>
    public bool isGymEquipment;

    Link<IObject> child;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override void Init() => id = ID.BALL_STAND;

    public override bool Suits(IObject thing) => !isGymEquipment || thing.id == ID.PIPE;

    public override bool Accepts(IObject thing) => child.Value == null;

    public override bool Obstructs(IObject thing) => !Suits(thing) && child.Value == null && thing.onReleaseFilter.IsMatch(id);

    protected override void SendAway(IObject thing)
    {
        float foot = Math.Min((Node.Parent?.Parent?.GetAbove<IEntity>() ?? this).Bottom, OwnFloor.Top);
        OwnFloor.LetFall(thing, foot);
        if (thing.HeldAt != null) ShowRefusal();
    }

    protected override void Receive(IObject interactee)
    {
        interactee.LocalRotation = 0;
        interactee.SetParent(this);
        child = interactee;
        interactee.MoveTo(SeatOf(interactee), isLocal: true);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver == child.Value) child = null;
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(child);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);

    protected virtual Vector3 SeatOf(IObject thing) =>
        Node.ToLocal(Node.ToWorld(baseLine) - new Vector3(thing.FinalBox.Centre.X, thing.FinalBox.Bottom, 0));
}
