namespace Wuvi.Kit.Cooking;

/// <summary>An open dish that is carried and thrown away like any thing: what lies in it comes along, and is saved with it.</summary>
public abstract class IODish : IOSimple
{
    /// <summary>What lies in it may cover each other by this part of their width, so that each can still be seen and taken.</summary>
    const float Overlap = 0.4f;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    /// <summary>What lies in it, the newest last.</summary>
    protected List<IObject> Held => Node.HeldObjects();

    /// <summary>Where the lower edge of a lone thing rests; the third number is its depth.</summary>
    protected abstract Vector3 Line { get; }

    /// <summary>The dish may have been in the hand of somebody who looks to the left, or shrunk in a basket.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        (child as IObject)?.LocalScaleLerped = Vector2.One;
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = Held.ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children")) this.RestoreItem(item, Node, PutBack);
    }

    protected void Hold(IObject thing)
    {
        thing.SetParent(this);
        (thing.LocalRotationLerped, thing.LocalScaleLerped) = (0, Vector2.One);
        var side = Held.OrderBy(held => held.LocalPosition.X).ToList();
        float step = side.Count < 2 ? 0 : Math.Min(side.Max(held => held.Width) * (1 - Overlap), Room / (side.Count - 1));
        foreach (var (place, held) in side.Index())
            held.MoveTo(SeatOf(held, Line.X + (place - (side.Count - 1) / 2f) * step), isLocal: true);
        Node.SpreadHeldObjects(Line.Z);
    }

    /// <summary>From the middle of the first thing to that of the last.</summary>
    protected float Room => MainCollider.shape.Size.X * 0.7f;

    /// <summary>It stays where it lay, unless the dish has been redrawn since.</summary>
    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        (thing.LocalRotation, thing.LocalScale) = (0, Vector2.One);
        float x = Math.Clamp(thing.LocalPosition.X, Line.X - Room / 2, Line.X + Room / 2);
        thing.LocalPosition = SeatOf(thing, x);
        // Several that come in with the room are all put into its middle.
        if (Held.Exists(other => other != thing && Math.Abs(other.LocalPosition.X - x) < Collider.Slack)) Hold(thing);
        else Node.SpreadHeldObjects(Line.Z);
    }

    /// <summary>In its own space, for it may be tilted in somebody's hand just now.</summary>
    protected Vector3 SeatOf(IObject thing, float x) => new(x, Line.Y - thing.MainCollider.shape.Bounds.Bottom, Line.Z);
}
