using Wuvi.Kit.Machines;
using Wuvi.Kit.Stacks;

namespace Wuvi.Worlds.FireStation.Garage;

/// <summary>
/// Carries one wheel: the one that the engine came with, or a tyre that the child has put on. What comes off falls to the floor before it.
/// </summary>
public sealed class IOWheelChange : IOSimple
{
    const string BareKey = "bare";

    /// <summary>What the wheel that the engine came with becomes when it is off.</summary>
    public Template looseTyre = null!;

    /// <summary>The wheel that the engine came with, while it is on.</summary>
    [Own] public Node stockWheel = null!;

    Link<IObject> tyre;

    public IObject? CurrentTyre => tyre;

    public bool IsThere => stockWheel.Visible || CurrentTyre != null;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.WHEEL_INTERACTOR, true);
        onReleaseFilter.AddInteractors(ID.TYRE, ID.STACKOBJECT);
    }

    /// <summary>A bare wheel has its tyre somewhere in the room. If that has been carried off, the first wheel is back.</summary>
    public override void OnRoomReady()
    {
        if (!IsThere) stockWheel.Visible = !iSystem.Things.Exists(Suits);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool Suits(IObject thing) => thing is IOStack && LookOf(thing) != null;

    public override bool Accepts(IObject thing) => true;

    /// <summary>A tyre takes the place of whatever is on.</summary>
    protected override void Receive(IObject thing)
    {
        var next = (IOStack)thing;
        RemoveTyreOnSpanner();
        // What lay on it in its pile stays behind.
        if (next.childObj is { } pile) LetFall(pile);
        next.SetParent(this);
        next.MoveTask?.Stop();
        (next.LocalPosition, next.LocalScale, next.LocalRotation) = (new(0, 0, -Units.LayerDepth / 4), Vector2.One, 0);
        next.ToggleAllColliders(false);
        LookOf(next)!.ChangeSprite(isFitted: true);
        tyre = next;
        stockWheel.Visible = false;
        Squash();
    }

    /// <summary>Whatever is on comes off.</summary>
    public void RemoveTyreOnSpanner()
    {
        if (CurrentTyre is { } old) LetFall(old);
        else if (stockWheel.Visible) LetFall(this.Produce(looseTyre, Position));
        stockWheel.Visible = false;
    }

    /// <summary>As the engine came: the child's tyre is used up, and the first wheel is on.</summary>
    public void ResetTyre()
    {
        CurrentTyre?.DestroySceneObject();
        tyre = null;
        stockWheel.Visible = true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != CurrentTyre) return;
        CurrentTyre!.ToggleAllColliders(true);
        LookOf(CurrentTyre)?.ChangeSprite(isFitted: false);
        tyre = null;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChild(CurrentTyre);
        if (!IsThere) node?[BareKey] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") != null) stockWheel.Visible = false;
        this.RestoreChild(node);
        if (CurrentTyre == null) stockWheel.Visible = !node.Flag(BareKey);
    }

    static IOTyreFGF? LookOf(IObject thing) =>
        thing.Node.Children.Select(part => part.Get<IOTyreFGF>()).FirstOrDefault(look => look != null);

    void LetFall(IObject thing)
    {
        thing.SetParent(null);
        this.LetFallBefore(thing);
    }
}
