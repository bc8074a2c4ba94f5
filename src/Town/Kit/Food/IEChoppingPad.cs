namespace Wuvi.Kit.Food;

/// <summary>A board that holds one food ready for the knife. A fresh cut rests there for a moment, so that one sweep cuts once.</summary>
public sealed class IEChoppingPad : IEntity
{
    /// <summary>Where the food's lower edge rests; a third number is its depth.</summary>
    [Place] public Vector3 baseline = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>Seconds for which a fresh cut can be neither found nor cut.</summary>
    public float delay = 1.5f;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public bool IsOccupied => Node.HeldObjects().Count > 0;

    public override void Init() => id = ID.CHOPPING_PAD;

    public override bool Suits(IObject thing) => thing is IOEatableAdvanced;

    public override bool Accepts(IObject thing) => !IsOccupied;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalRotation = 0;
        thing.MoveTo(SeatOf(thing), isLocal: true);
    }

    public override void OnChildAttached(IEntity child)
    {
        if (child is not IOEatableAdvanced food) return;
        if (food.Cutted) Run(food.ActiveEatable(delay));
        else food.Cutable = true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        (child as IOEatableAdvanced)?.Cutable = false;
    }

    public override JsonNode ToJSON(JsonNode? node = null) => node.WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalPosition = SeatOf(thing);
    }

    Vector3 SeatOf(IObject thing) =>
        Node.ToLocal(Node.ToWorld(baseline) - new Vector3(thing.FinalBox.Centre.X, thing.FinalBox.Bottom, 0));
}
