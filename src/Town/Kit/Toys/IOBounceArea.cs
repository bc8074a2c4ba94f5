namespace Wuvi.Kit.Toys;

/// <summary>A pit for balls: what is thrown into it bounces between its sides, and stays.</summary>
public sealed class IOBounceArea : IOTapTarget
{
    /// <summary>How much nearer than the area the balls are.</summary>
    public float zValue;

    /// <summary>The inner side of its edges, to the left and right of the node.</summary>
    [Span] public float leftBoundary = -1, rightBoundary = 1;

    /// <summary>Whether all else is sent in front of it. In a pool it floats among the balls.</summary>
    public bool obstructHandle = true;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override void Init() => (id, isStatic) = (ID.BOUNCEAREA, true);

    public override bool Suits(IObject thing) => thing is IOBall;

    public override bool Accepts(IObject thing) => true;

    public override float LowestFootOf(IObject thing) => Bottom;

    protected override void Receive(IObject thing)
    {
        var at = Node.Position;
        thing.SetParent(this);
        ((IOBall)thing).SetUpSimulation(Bottom, at.Z - zValue, at.X + leftBoundary, at.X + rightBoundary);
    }

    /// <summary>A ball has come to rest. It rolls aside from one that it would hide.</summary>
    public void LetRest(IOBall ball)
    {
        Node.SpreadSmallestFirst(-zValue);
        var line = Line.BySize(ball, Bottom, ball.Position.Z, Node);
        if (ball.Along(this, line, ball.Position.X) != ball.Position.X) this.LetFallTo(ball, line);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        thing.Position = thing.PositionAfterSettingBottom(Bottom);
        Node.SpreadSmallestFirst(-zValue);
    }

    /// <summary>All else would come to lie behind it, where nobody sees it.</summary>
    public override bool Obstructs(IObject thing) => obstructHandle && !thing.ReachesBelow(Bottom);

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        (node = base.ToJSON(node) ?? new JsonObject())["children"] = Node.HeldObjects().ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children")) this.RestoreItem(item, Node, PutBack);
    }
}
