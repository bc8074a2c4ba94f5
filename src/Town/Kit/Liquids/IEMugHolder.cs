namespace Wuvi.Kit.Liquids;

/// <summary>A machine's place for one glass.</summary>
public class IEMugHolder : IEntity
{
    /// <summary>Where the glass stands; a third number is its depth.</summary>
    [Place] public Vector3 holdPoint;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    protected IObject? Held => Node.HeldObjects().FirstOrDefault();

    public override void Init() => id = ID.MUG_HOLDER;

    public virtual bool IsOccupied() => Held != null;

    public override bool Suits(IObject thing) => thing is IOGlass { id: ID.GLASS or ID.CUP };

    public override bool Accepts(IObject thing) => Held == null;

    /// <summary>A tumbler or a bottle looks as if it belonged here, unless it has only been held over the glass.</summary>
    public override bool SeemsToTake(IObject thing) =>
        base.SeemsToTake(thing) || (Held == null && thing is IOLiquidCarrier or IOFiller or IOSimpleBottle or IORotatingFiller);

    protected override void Receive(IObject thing) => Hold(thing, atOnce: false);

    public override void PutBack(IObject thing) => Hold(thing, atOnce: true);

    public override void OnChildRemoved(IEntity child)
    {
        // Whoever gets it out while the machine pours can touch it again.
        if (!MainCollider.Enabled) (child as IObject)?.TouchCollider.Enabled = true;
        // What the machine pours next is none of its business.
        (child as IOGlass)?.FinishColouring();
    }

    /// <summary>While they are off, no finger gets the glass and none can be put in.</summary>
    public void EnableColliders(bool status)
    {
        MainCollider.Enabled = status;
        foreach (var glass in Node.HeldObjects().OfType<IOGlass>()) glass.TouchCollider.Enabled = status;
    }

    /// <summary>What machines do while they work: nobody gets at the glass for so long, and then it fills.</summary>
    public Steps PourAfter(float seconds, Node? stream = null)
    {
        EnableColliders(false);
        try
        {
            yield return Wait.Seconds(seconds);
        }
        finally
        {
            EnableColliders(true);
        }
        FillGlass(stream);
    }

    /// <summary>
    /// Fills the glass from whoever that stream belongs to, or else from the machine that this is a part of. One that has no drink
    /// yet fills nothing.
    /// </summary>
    public void FillGlass(Node? stream)
    {
        var source = stream != null ? stream.GetAbove<ILiquidFiller>() : Node.GetAbove<IObject>()?.Node.GetBelow<ILiquidFiller>();
        if (source?.GetLiquidColor() is { A: 0 }) return;
        foreach (var glass in Node.HeldObjects().Select(thing => thing.Node.GetBelow<IOGlass>()).OfType<IOGlass>()) glass.FillFrom(source);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = node.WithName(this);
        return node.WithChild(Held);
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is { } item) iSystem.RestoreHeld(item, PutBack);
    }

    void Hold(IObject thing, bool atOnce)
    {
        thing.SetParent(this);
        thing.GlideOnto(SeatOf(thing), atOnce);
    }

    Vector3 SeatOf(IObject thing) =>
        thing.Get<RestPoint>() is { isHandle: false } point ? holdPoint - new Vector3(point.restPoint, 0) : holdPoint;
}
