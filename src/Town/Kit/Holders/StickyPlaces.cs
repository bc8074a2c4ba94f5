namespace Wuvi.Kit.Holders;

/// <summary>Something with places to which things stick. They are saved with it, each in its place.</summary>
public abstract class StickyPlaces : IOTapTarget
{
    protected const float InFront = 0.02f;

    public readonly Links<IObject> Child = new();

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    /// <summary>In the order in which they fill.</summary>
    protected abstract List<Node> Places { get; }

    protected Node? FreePlace => Places.Find(IsFree);

    public override void OnChildRemoved(IEntity child)
    {
        if (child is not IObject thing) return;
        Child.Remove(thing);
        thing.LocalScaleLerped = Vector2.One;
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = Child.OrderBy(thing => Places.IndexOf(thing.Node.Parent!)).ToItems();
        return node;
    }

    /// <summary>Each to the place where it stuck, for one before it may have been taken.</summary>
    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children"))
            this.RestoreItem(item, Node, thing => Stick(thing, Places.Find(place => IsFree(place) && IsAt(place, thing)), atOnce: true));
    }

    /// <summary>Without a place it sticks where it was let go.</summary>
    protected void Stick(IObject thing, Node? place, bool atOnce = false)
    {
        thing.SetParent(this, place ?? Node);
        Child.Add(thing);
        if (place != null) thing.GlideOnto(new(0, 0, -InFront), atOnce);
        // Before those in the places, and no longer in front of the whole room.
        else thing.Node.Position = thing.Position.SetZ(Position.Z - 1 - InFront * Child.Count);
    }

    static bool IsFree(Node place) => place.HeldObjects().Count == 0;

    static bool IsAt(Node place, IObject thing) => Vector2.Distance(place.Position.AsVector2(), thing.Position.AsVector2()) < 0.1f;
}
