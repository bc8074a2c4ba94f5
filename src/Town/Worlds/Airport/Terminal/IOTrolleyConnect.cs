using Wuvi.Core.Barriers;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>A trolley that hooks behind another one. Whoever pulls the first takes the whole train along.</summary>
public sealed class IOTrolleyConnect : IObject, IPassesRestrictions, IWheeled
{
    const float BehindIt = 0.005f, HookingStep = 0.1f;

    /// <summary>It is a train's head, and never hangs behind another.</summary>
    public bool isParentCar;

    Link<IOTrolleyConnect> childTrolley;
    Stretch? limits;
    Shape alone = null!;

    public override Aim Aim => Aim.At;

    /// <summary>How far the last trolley's pivot is from its own.</summary>
    float Tail => childTrolley.Value is { } next ? PlaceOf(next).X + next.Tail : 0;

    public override void Init()
    {
        id = ID.LUGGAGETROLLEY;
        onReleaseFilter.AddInteractors(ID.LUGGAGETROLLEY, ID.DELETE, ID.GROUND, ID.WALL, ID.GROUNDSURFACE);
        (limits, alone) = (Stretch.Of(iSystem), TouchCollider.shape);
        foreach (var part in Node.EntityParts()) part.SetISystem(iSystem);
    }

    /// <summary>It stands on floors and on the runway, but on no table or seat.</summary>
    public override bool CanMeet(IEntity entity) =>
        base.CanMeet(entity) && entity is not IEGroundSurface or IEMainGround or IERestrictedArea { places: 0 };

    public override bool Suits(IObject thing) => thing is IOTrolleyConnect { isParentCar: false };

    /// <summary>It says no to a train's head too.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IOTrolleyConnect;

    public override bool Accepts(IObject thing) => childTrolley.Value == null && !Node.IsWithin(thing.Node);

    protected override void Receive(IObject thing) => thing.MoveTo(Hook(thing), new(Easing.Linear, HookingStep), isLocal: true);

    public override void PutBack(IObject thing) => thing.LocalPosition = Hook(thing);

    public override void OnChildAttached(IEntity child)
    {
        base.OnChildAttached(child);
        if (child is IOTrolleyConnect next) childTrolley = next;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != childTrolley.Value) return;
        childTrolley = null;
        SetCollider();
    }

    /// <summary>A finger on any part of the train that has no trolley of its own there means this one.</summary>
    public void SetCollider()
    {
        var box = alone.Bounds;
        if (childTrolley.Value is { } next)
            box = new(box.Min with { X = Math.Min(box.Left, PlaceOf(next).X + next.TouchCollider.shape.Bounds.Left) }, box.Max);
        TouchCollider.shape = InteracteeCollider.shape = Shape.Box(box);
        (Parent as IOTrolleyConnect)?.SetCollider();
    }

    /// <summary>Its last trolley stays within the limits, too.</summary>
    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        if (limits is { } stretch && Parent == null) position.X = Holding.Between(position.X, stretch.LeftLimit - Tail, stretch.RightLimit);
        return base.OnPositionUpdate(position);
    }

    public override void PlayGroundHitSound() => iSystem.Audio.PlayOneShot(IOSimple.DefaultHeavySound);

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?["children"] = new JsonArray([.. Node.Children.Select(child => child.Get<IEntity>()?.ToJSONSafely()).OfType<JsonNode>()]);
        return node;
    }

    /// <summary>Its own parts are found by name; all else is the trolley behind it.</summary>
    public override void FromJSON(JsonNode? node)
    {
        var parts = Node.EntityParts().ToList();
        foreach (var item in node.Items("children"))
            if (parts.Find(part => part.Name == item.Text("name")) is { } own) own.FromJSON(item);
            else iSystem.RestoreHeld(item, PutBack);
    }

    /// <summary>Behind this one. Answers its place there.</summary>
    Vector3 Hook(IObject thing)
    {
        var next = (IOTrolleyConnect)thing;
        next.SetParent(this);
        SetCollider();
        return PlaceOf(next);
    }

    /// <summary>Close behind, on the same floor.</summary>
    Vector3 PlaceOf(IOTrolleyConnect next)
    {
        var (mine, its) = (MainCollider.shape.Bounds, next.MainCollider.shape.Bounds);
        return new(mine.Left - its.Right, mine.Bottom - its.Bottom, -BehindIt);
    }
}
