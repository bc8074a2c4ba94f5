namespace Wuvi.Kit.Toys;

/// <summary>A pale outline that waits for its toy.</summary>
public sealed class AnimatedToy : IOTapTarget
{
    const string GuestsPlace = "cameFrom";

    /// <summary>The outline. It is away while the toy is there.</summary>
    [Own] public SpriteRenderer silvet = null!;

    /// <summary>The number of the toy that fits the outline.</summary>
    public int silvet_number;

    Link<IOSpecialToy> toy;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => (id, isStatic) = (ID.TOY_ANIM, true);

    public override bool Suits(IObject thing) => thing is IOSpecialToy special && special.toy_number == silvet_number;

    public override bool SeemsToTake(IObject thing) => thing is IOSpecialToy;

    public override bool Accepts(IObject thing) => toy.Value == null;

    /// <summary>The toy stays there, and comes alive.</summary>
    protected override void Receive(IObject fitting)
    {
        toy = (IOSpecialToy)fitting;
        fitting.SetParent(this);
        fitting.MoveTask?.Stop();
        (fitting.LocalPosition, fitting.LocalScale, fitting.LocalRotation) = (new(0, 0, -Units.LayerDepth / 2), Vector2.One, 0);
        fitting.IsStatic = true;
        silvet.Node.Show(false);
        fitting.Get<Animator>()?.PlayIfItHas("anim1");
    }

    /// <summary>Gives the toy away, and waits for it again. None when it is not there.</summary>
    public IOSpecialToy? Release()
    {
        var leaver = toy.Value;
        toy = null;
        silvet.Node.Show(true);
        leaver?.IsStatic = false;
        leaver?.Get<Animator>()?.PlayIfItHas("anim0");
        return leaver;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChild(toy.Value);
        if (toy.Value is { } guest) node?[GuestsPlace] = Json.Vector(guest.StartPosition);
        return node;
    }

    /// <summary>The toy's own place is still where the child once took it from, and not here.</summary>
    public override void FromJSON(JsonNode? node)
    {
        this.RestoreChild(node);
        if (node.Vector(GuestsPlace) is { } place) toy.Value?.StartPosition = place;
    }
}
