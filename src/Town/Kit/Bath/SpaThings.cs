namespace Wuvi.Kit.Bath;

/// <summary>Something that smokes or steams until water puts it out.</summary>
public interface IEmits
{
    void StopEmission();
}

/// <summary>A bucket that carries things, and puts out the burner that it is held over.</summary>
public sealed class IOBucket_Spa : IOBasket
{
    public override void Init()
    {
        base.Init();
        id = ID.BUCKET_SPA;
        onReleaseFilter.AddInteractors(ID.CHARCOAL, ID.SIMPLE);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IEmits burner) return base.OnHoverEnter(interactor);
        burner.StopEmission();
        return true;
    }
}

/// <summary>Soap that recipes know as soap.</summary>
public sealed class IOSoapBottle : IOSimpleTap
{
    public override void Init()
    {
        base.Init();
        MergeId = MergeID.SOAP;
    }
}

/// <summary>The toilet of a spaceship: there is always room for one more, and it flushes for everything that is taken off it.</summary>
public sealed class SpaceToilet : IOChair
{
    /// <summary>Flushes in its clip "flush".</summary>
    [Own] public Animator _animator = null!;

    public override bool Suits(IObject thing) => true;

    public override bool Accepts(IObject thing) => !Node.IsWithin(thing.Node);

    protected override void Receive(IObject thing)
    {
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
        foreach (var item in node.Items("children"))
            this.RestoreItem(item, Node, PutBack);
    }

    Vector3 SeatOf(IObject thing) =>
        restPoint - new Vector3(thing.Get<RestPoint>() is { isHandle: false } rest ? rest.restPoint : default, 0);
}
