namespace Wuvi.Worlds.School;

/// <summary>A rack, in which each test tube takes the first free place.</summary>
public sealed class IOTestTubeHolder : IOSimple
{
    /// <summary>The places, in their order. A tube stands on each with its foot.</summary>
    [Own] public List<Node> slots = [];

    Node? FreeSlot => slots.Find(slot => slot.HeldObjects().Count == 0);

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.TESTTUBEHOLDER;
    }

    public override bool Accepts(IObject thing) => FreeSlot != null;

    protected override void Receive(IObject thing) => Hold(thing, FreeSlot!, atOnce: false);

    public override void PutBack(IObject thing) => Hold(thing, FreeSlot!, atOnce: true);

    /// <summary>The rack may have been in the hand of somebody who looks to the left.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        (child as IObject)?.LocalScaleLerped = Vector2.One;
    }

    /// <summary>Each tube with its place, so that a gap between two of them is still there tomorrow.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node) ?? new JsonObject();
        var tubes = new JsonArray();
        foreach (var (place, slot) in slots.Index())
            foreach (var item in slot.HeldObjects().Take(1).ToItems().ToList())
            {
                item!["slot"] = place;
                tubes.Add(item.DeepClone());
            }
        (node["name"], node["children"]) = (Name, tubes);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children"))
            this.RestoreItem(item, Node, tube =>
            {
                var place = slots.ElementAtOrDefault((int)(item.Number("slot") ?? -1));
                if (place is { } free && free.HeldObjects().Count == 0) Hold(tube, place, atOnce: true);
                else OnHandleInteractee(tube);
            });
    }

    void Hold(IObject tube, Node place, bool atOnce)
    {
        tube.SetParent(this, place);
        tube.GlideOnto(-tube.MainCollider.shape.Bounds.Bottom * Vector3.UnitY, atOnce);
    }
}
