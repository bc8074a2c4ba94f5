namespace Wuvi.Core.Holders;

/// <summary>Keeps any number of things in a slot, shrinks what is too large, and carries and saves them with itself.</summary>
public abstract class IOContainer : IObject
{
    /// <summary>Refuses what is wider than itself.</summary>
    public bool MatchWidth = true;

    /// <summary>Refuses what is taller than itself.</summary>
    public bool MatchHeight = true;

    /// <summary>Refuses what covers more than itself.</summary>
    public bool MatchArea = true;

    /// <summary>Takes whatever touches it, of any size.</summary>
    public bool handleAnySize;

    /// <summary>Shrinks what does not fit into its box.</summary>
    public bool scaleAfterHandle = true;

    /// <summary>Heard when it is picked up.</summary>
    [SoundKey] public string? pickSound = IOSimple.DefaultPickSound;

    /// <summary>Heard when it lands.</summary>
    [SoundKey] public string? dropSound = IOSimple.DefaultDropSound;

    /// <summary>Things stand at this node's height and depth; left out, at its own.</summary>
    [Own] public Node? slot;

    /// <summary>How much larger than itself it counts in all tests: 1.4 forgives a small hand a good deal.</summary>
    public float matchPercentage = 1;

    /// <summary>From how far above its rim things fall into it.</summary>
    [Span] public float catchHeight = 0.6f;

    public readonly Links<IObject> Child = new();

    Node Slot => slot ?? Node;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override float CatchHeight => catchHeight;

    public override void Init() { }

    public override bool Accepts(IObject thing) => handleAnySize || Fits(thing);

    /// <summary>What juts out beside it is not in it.</summary>
    public override bool IsReachedBy(IObject thing)
    {
        float tolerance = (matchPercentage - 1) * Width + Collider.Slack;
        return handleAnySize || (thing.Left >= Left - tolerance && thing.Right <= Right + tolerance);
    }

    /// <summary>Behind a front a thing stands so high that it looks out over that.</summary>
    public override Line? LineFor(IObject thing) => thing is IInhabitant ? null
        : Line.BySize(thing, Slot.Position.Y, Slot.Position.Z, Slot) with
        {
            Size = ScaleToFit(thing),
            Places = x => Slot.ToWorld(SeatOf(thing, x)).AsVector2(),
        };

    public override float NearestX(IObject thing, float wished) => thing.XWithin(Left, Right, wished: wished);

    protected override void Receive(IObject interactee)
    {
        var landing = interactee.Bottom < Top ? LerpFunction.GetSlideFunction() : new LerpFunction(Easing.EaseOutBounce, Stage.TickSeconds);
        interactee.SetParent(this, Slot);
        HandleScaling(interactee);
        interactee.LocalRotationLerped = 0;
        // In the slot's own space, so that it arrives even when the container is carried off meanwhile.
        interactee.MoveTo(SeatOf(interactee, interactee.Position.X), landing, isLocal: true);
        Keep(interactee);
    }

    public void HandleScaling(IObject interactee) => interactee.LocalScaleLerped = ScaleToFit(interactee);

    public override void OnChildRemoved(IEntity child)
    {
        if (child is not IObject thing) return;
        Child.Remove(thing);
        // Whoever held the basket may have held it aslant.
        (thing.LocalScaleLerped, thing.LocalRotationLerped) = (Vector2.One, 0);
    }

    /// <summary>A press on something inside belongs to that thing.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (isStatic || IsSelected || HasThingAt(point)) return null;
        iSystem.Audio.PlayOneShot(pickSound);
        return base.OnPointerDown(point, pointerId);
    }

    /// <summary>Whether a finger there finds something in it.</summary>
    public bool HasThingAt(Vector2 point) =>
        Child.Any(held => held.IsOverlapPoint(point) && Get<IConceals>()?.Conceals(held, point) != true);

    public override void PlayGroundHitSound() => iSystem.Audio.PlayOneShot(dropSound);

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = Child.Where(held => held.Node.Parent == Slot && held.Node.ActiveSelf).ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children")) this.RestoreItem(item, Slot, PutBack);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this, Slot);
        (thing.LocalScale, thing.LocalRotation) = (ScaleToFit(thing), 0);
        thing.LocalPosition = SeatOf(thing, thing.Position.X);
        Keep(thing);
    }

    void Keep(IObject thing)
    {
        Child.Add(thing);
        Slot.SpreadSmallestFirst(0);
    }

    bool Fits(IObject thing)
    {
        var size = thing.InteracteeCollider.Bounds.Size;
        return !(MatchHeight && Height * matchPercentage < size.Y)
            && !(MatchWidth && Width * matchPercentage < size.X)
            && !(MatchArea && Width * Height * matchPercentage < size.X * size.Y);
    }

    Vector2 ScaleToFit(IObject thing) => scaleAfterHandle ? thing.ScaleToFit(this) : Vector2.One;

    /// <summary>
    /// Where a thing goes in the slot, measured in its own space, for the holder may be tilted in somebody's hand just now.
    /// </summary>
    protected Vector3 SeatOf(IObject thing, float wished)
    {
        var size = Matrix3x2.CreateScale(ScaleToFit(thing));
        var box = thing.MainCollider.shape.Bounds.Transformed(size);
        var inside = MainCollider.shape.Bounds;
        float x = Within(Node.ToLocal(thing.Position.SetX(wished)).X);
        float y = Node.ToLocal(Slot.Position).Y - box.Bottom;
        if (Get<OpaqueFront>() is { } front) y = Math.Max(y, front.LowestPlace(x, thing, size));
        return Slot.ToLocal(Node.ToWorld(new(x, y, 0))).SetZ(0);

        float Within(float place) => Holding.Between(place, inside.Left - box.Left, inside.Right - box.Right);
    }
}
