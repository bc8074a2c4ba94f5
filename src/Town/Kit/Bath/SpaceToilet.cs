namespace Wuvi.Kit.Bath;

/// <summary>The toilet of a spaceship: there is always room for one more, and it flushes for everything that is taken off it.</summary>
public sealed class SpaceToilet : IOChair
{
    /// <summary>Flushes in its clip "flush".</summary>
    [Own] public Animator _animator = null!;

    public override bool Suits(IObject thing) => true;

    public override bool Accepts(IObject thing) => !Node.IsWithin(thing.Node);

    /// <summary>Friends take turns.</summary>
    protected override void Receive(IObject thing)
    {
        var sitting = Node.HeldObjects().Where(other => other is IInhabitant && other != thing).ToList();
        if (thing is IInhabitant) sitting.ForEach(other => this.LetFallBefore(other));
        thing.SetParent(this);
        thing.MoveTo(SeatOf(thing), isLocal: true);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalPosition = SeatOf(thing);
    }

    public override void OnChildRemoved(IEntity leaver) => _animator.Restart("flush");

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node) ?? new JsonObject();
        node["children"] = Node.HeldObjects().ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children")) this.RestoreItem(item, Node, PutBack);
    }

    Vector3 SeatOf(IObject thing) =>
        restPoint - new Vector3(thing.Get<RestPoint>() is { isHandle: false } rest ? rest.restPoint : default, 0);
}
