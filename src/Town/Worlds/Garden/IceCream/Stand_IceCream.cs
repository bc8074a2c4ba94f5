namespace Wuvi.Worlds.Garden.IceCream;

/// <summary>Keeps ice creams upright.</summary>
public sealed class Stand_IceCream : IOTapTarget
{
    /// <summary>The places in the stand, one for each ice cream.</summary>
    [Own] public List<Node> contents = [];

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    IEnumerable<Node> FreePlaces => contents.Where(place => place.HeldObjects().Count == 0);

    public override void Init() => (id, isStatic) = (ID.MUG_HOLDER, true);

    /// <summary>Glasses and their machines' places have its kind too.</summary>
    public override bool Suits(IObject thing) => thing.id == ID.ICECREAM;

    public override bool Accepts(IObject thing) => FreePlaces.Any();

    /// <summary>It says no to a glass.</summary>
    public override bool SeemsToTake(IObject thing) => thing.onReleaseFilter.IsMatch(id);

    /// <summary>A child chooses a place; the cart takes the first.</summary>
    protected override void Receive(IObject thing) =>
        Hold(thing, thing.HeldAt != null ? NearestPlace(thing) : FreePlaces.First(), atOnce: false);

    public override void PutBack(IObject thing) => Hold(thing, NearestPlace(thing), atOnce: true);

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = node.WithName(this);
        node["children"] = contents.SelectMany(place => place.HeldObjects()).ToItems();
        return node;
    }

    /// <summary>One for which it has no place any more comes back loose.</summary>
    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, thing => OnHandleInteractee(thing));

    Node NearestPlace(IObject thing) => FreePlaces.MinBy(place => Math.Abs(place.Position.X - thing.Position.X))!;

    void Hold(IObject thing, Node place, bool atOnce)
    {
        thing.SetParent(this, place);
        thing.GlideOnto(new(-(thing.Get<RestPoint>()?.restPoint ?? default), 0), atOnce);
    }
}
