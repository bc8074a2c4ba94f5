using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;

namespace Wuvi.Kit.Cooking;

/// <summary>Food that only looks different once it is baked, and is the same thing still.</summary>
public interface IBakesAsItIs
{
    bool IsRaw { get; }

    void Bake();
}

/// <summary>The castle's oven: it takes one food, lets its grill down before it, and raises it again with a puff and a ding.</summary>
public class IEOven_Princess : IEGroundSurface
{
    const int GrillSteps = 23;
    const float Depth = -0.1f, HeatingSeconds = 1;

    /// <summary>What comes down while it bakes.</summary>
    [Own] public Node grill = null!;

    /// <summary>How far the grill comes down.</summary>
    [Span] public float grillWay = 2.3f;

    /// <summary>The puff: the first particles among its parts.</summary>
    [Own] protected Particles? psPoof;

    Link<IObject> iObject;
    TimedTask? moving;
    float grillHeight;

    /// <summary>What bakes. It is forgotten when it leaves, however that happens.</summary>
    public IObject? objectPresent => iObject;

    public override void Init()
    {
        base.Init();
        psPoof = Node.GetBelow<Particles>();
        grillHeight = grill.LocalPosition.Y;
    }

    public override bool Suits(IObject thing) => (thing.id == ID.EATABLE || thing is IBakesAsItIs) && IsRaw(thing);

    public override bool Accepts(IObject thing) => objectPresent == null && !thing.ComesBackRaw();

    /// <summary>Whoever puts a ball of dough in has forgotten to roll it.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IFood || thing.id == ID.DOUGH;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        Land(thing, SeatOf(thing).SetZ(Depth));
        Bake((IOEatable)thing);
    }

    public override void OnChildRemoved(IEntity child) => iObject = null;

    /// <summary>Bakes. A food that is taken out meanwhile stays as it is.</summary>
    public Steps FadeOut(float duration, Link<IOEatable> food)
    {
        bool IsIn() => food.Value is { } baked && baked.Parent == this;
        try
        {
            yield return Wait.Seconds(HeatingSeconds);
            if (IsIn())
            {
                psPoof?.Burst(7);
                PlaySound("microwave ding sound");
                yield return Wait.Seconds(duration);
            }
        }
        finally
        {
            if (food.Value is { } done) done.TouchCollider.Enabled = !Compartment.ShutsIn(done.Node);
        }
        SetGrillPosition(down: false);
        if (!IsIn()) yield break;
        (food.Value as IOEatableItem)?.PrepareEatable(0);
        if (food.Value is not IBakesAsItIs same) yield break;
        same.Bake();
        iObject = null;
    }

    /// <summary>What was baking when the room was left goes on.</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        foreach (var thing in Node.HeldObjects())
            if (IsRaw(thing)) Bake((IOEatable)thing);
    }

    /// <summary>It has a baked form.</summary>
    protected static bool IsRaw(IObject thing) =>
        thing is IOEatableItem { preparedEatablePrefab: not null } or IBakesAsItIs { IsRaw: true };

    protected virtual void Bake(IOEatable food)
    {
        iObject = food;
        food.TouchCollider.Enabled = false;
        SetGrillPosition(down: true);
        Run(FadeOut(1, food));
    }

    protected void SetGrillPosition(bool down) => RunAnew(ref moving, Move(grillHeight - (down ? grillWay : 0)));

    Steps Move(float goal)
    {
        float step = grillWay / GrillSteps;
        while (grill.LocalPosition is var at && at.Y != goal)
        {
            grill.LocalPosition = new(at.X, at.Y + Math.Clamp(goal - at.Y, -step, step), at.Z);
            yield return Wait.Seconds(0.01f);
        }
    }
}
