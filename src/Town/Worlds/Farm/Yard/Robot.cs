using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.Farm.Yard;

/// <summary>An arm that takes what arrives at the end of a belt, swings round and drops it into one of its baskets.</summary>
public sealed class Robot : IOTapTarget, ILateUpdates
{
    const float Scatter = 0.35f;

    /// <summary>The hand that holds a box; a clip moves it, and the box with it.</summary>
    [Own] public Node robotTransform = null!;

    /// <summary>The arm is drawn from the one over an elbow to the other.</summary>
    [Own] public Node? shoulder, wrist;

    /// <summary>The line that draws the arm.</summary>
    [Own] public LineRenderer? arm;

    /// <summary>The length of its upper part, and of its lower.</summary>
    [Span] public float reach = 2;

    /// <summary>The baskets that it fills.</summary>
    public Links<IObject> baskets = new();

    /// <summary>Plays "anim1", which ends by calling "HandleWithBasketWhenAnimStop".</summary>
    [Own] public Animator RobotAnimation = null!;

    public override void Init() => id = ID.JUICE_MACHINE;

    /// <summary>While it swings, what arrives goes straight to a basket.</summary>
    public void StartRobot(IObject box)
    {
        if (robotTransform.HeldObjects().Count > 0)
        {
            HandleWithBasket(box);
            return;
        }
        box.SetParent(this, robotTransform);
        box.MoveTo(default, isLocal: true);
        RobotAnimation.Restart("anim1");
    }

    /// <summary>The box in its hand is still there at the next visit, and goes on into a basket.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(robotTransform.HeldObjects().FirstOrDefault());

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is { } box) this.RestoreItem(box, robotTransform, StartRobot);
    }

    public void HandleWithBasket(IObject box)
    {
        if (baskets.Count == 0)
        {
            box.SetParent(null);
            box.OnReleased();
        }
        else box.HopInto(baskets[Stage.Random.Next(baskets.Count)], Scatter);
    }

    public void HandleWithBasketWhenAnimStop()
    {
        if (robotTransform.HeldObjects() is [var held, ..]) HandleWithBasket(held);
    }

    /// <summary>The elbow stays above the hand, wherever that is.</summary>
    public void LateUpdate()
    {
        if (arm == null || shoulder == null || wrist == null) return;
        var (from, to) = (shoulder.Position.AsVector2(), wrist.Position.AsVector2());
        var way = to - from;
        float half = way.Length() / 2, rise = MathF.Sqrt(Math.Max(0, reach * reach - half * half));
        var across = half > 0 ? new Vector2(-way.Y, way.X) / (2 * half) : Vector2.UnitY;
        if (across.Y < 0) across = -across;
        arm.points.Clear();
        arm.points.Add(from);
        arm.points.Add(from + way / 2 + across * rise);
        arm.points.Add(to);
    }

    protected override void Awake()
    {
        base.Awake();
        arm?.isInWorld = true;
    }
}
