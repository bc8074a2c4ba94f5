using Wuvi.Kit.Machines;
using Wuvi.Kit.Stacks;

namespace Wuvi.Worlds.FireStation;

/// <summary>A wheel's rim: it turns as the engine drives, and gives its wheel to the spanner.</summary>
public sealed class IOWheelDropFGF : IOSimple
{
    const float SecondsOfWork = 2;

    /// <summary>The wheel that it belongs to.</summary>
    [Own] public IOWheelChange WheelChage = null!;

    /// <summary>What is seen to turn.</summary>
    [Own] public Node childObject = null!;

    /// <summary>Degrees a second.</summary>
    public float turnspeed = 200;

    int isMoving;

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.WHEEL_RIM, true);
        onReleaseFilter.AddInteractors(ID.TYRE, ID.STACKOBJECT);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override void IUpdate()
    {
        if (isMoving != 0) childObject.LocalTurn += isMoving * turnspeed * Stage.TickSeconds;
        base.IUpdate();
    }

    /// <summary>1 forwards, which is to the left; -1 backwards; 0 stands still.</summary>
    public void RotateRims(int direction) => isMoving = direction;

    /// <summary>For the spanner. A bare rim has nothing to give, and ends this at once.</summary>
    public Steps RemoveWheel()
    {
        if (!WheelChage.IsThere) yield break;
        yield return Wait.Seconds(SecondsOfWork);
        WheelChage.RemoveTyreOnSpanner();
    }
}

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

    /// <summary>A bare wheel has its tyre somewhere in the room. If that has been carried off, the first wheel is back.</summary>
    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") != null) stockWheel.Visible = false;
        this.RestoreChild(node);
        if (node.Flag(BareKey))
        {
            stockWheel.Visible = false;
            this.WaitUntilAndInvoke(() => !iSystem.IsRestoring,
                () => stockWheel.Visible = CurrentTyre == null && !iSystem.Things.Exists(Suits));
        }
        else if (CurrentTyre == null) stockWheel.Visible = true;
    }

    static IOTyreFGF? LookOf(IObject thing) =>
        thing.Node.Children.Select(part => part.Get<IOTyreFGF>()).FirstOrDefault(look => look != null);

    void LetFall(IObject thing)
    {
        thing.SetParent(null);
        this.LetFallBefore(thing);
    }
}

/// <summary>The part of a tyre that knows its two looks: lying in a pile, and on a wheel.</summary>
public sealed class IOTyreFGF : IOSimple
{
    /// <summary>Its look while it lies in a pile.</summary>
    public Sprite sprite1 = null!;

    /// <summary>Its look on a wheel.</summary>
    public Sprite sprite2 = null!;

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.TYRE, true);
        onReleaseFilter.AddInteractors(ID.OVEN, ID.EATABLE, ID.WHEEL_INTERACTOR);
    }

    /// <summary>A finger means the whole tyre.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public void ChangeSprite(bool isFitted)
    {
        if (Node.GetAbove<SpriteRenderer>() is { } shown) shown.sprite = isFitted ? sprite2 : sprite1;
        else Complain("nothing shows the tyre: its node or one above it needs a picture");
    }
}
