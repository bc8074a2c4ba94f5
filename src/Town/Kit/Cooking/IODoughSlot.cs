namespace Wuvi.Kit.Cooking;

/// <summary>The place for one ball of dough in a machine.</summary>
public sealed class IODoughSlot : IOTapTarget
{
    /// <summary>Where the foot of the dough rests; a third number is its depth.</summary>
    [Place] public Vector3 slotPosition = new(0, 0, -Units.LayerDepth / 2);

    Link<IODough> held;

    /// <summary>What lies in it.</summary>
    public IODough? dough => held;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.DOUGHSLOT;
    }

    public override bool Suits(IObject thing) => thing is IODough;

    public override bool Accepts(IObject thing) => dough == null;

    protected override void Receive(IObject thing) => Lay(thing, atOnce: false);

    public override void PutBack(IObject thing) => Lay(thing, atOnce: true);

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child == dough) held = null;
    }

    /// <summary>A machine has made something of the dough. One that was taken out meanwhile stays as it is.</summary>
    public void UseUp()
    {
        var used = dough;
        held = null;
        used?.DestroySceneObject();
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = node.WithName(this);
        return node.WithChild(dough);
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is { } item) this.RestoreItem(item, Node, PutBack);
    }

    void Lay(IObject thing, bool atOnce)
    {
        held = (IODough)thing;
        thing.SetParent(this);
        thing.GlideOnto(slotPosition, atOnce);
    }
}
