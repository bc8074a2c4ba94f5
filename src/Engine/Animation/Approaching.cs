namespace Wuvi.Engine.Animation;

/// <summary>Coming closer ever more slowly: each tick covers the same share of the way that is left.</summary>
public static class Approaching
{
    public const float NearEnough = 0.1f;

    /// <summary>Steps that bring the node within <see cref="NearEnough"/> of a place in the world. Its depth stays.</summary>
    /// <param name="perSecond">The speed for each unit that is left: at 1, a way of 20 takes about 5 s.</param>
    public static Steps Approach(this Node node, Vector2 goal, float perSecond)
    {
        while (Vector2.Distance(node.Position.AsVector2(), goal) > NearEnough)
        {
            node.StepTowards(goal, perSecond);
            yield return Wait.Frame;
        }
    }

    /// <summary>One tick of coming closer, for a goal that moves.</summary>
    public static void StepTowards(this Node node, Vector2 goal, float perSecond) =>
        node.Position = Vector3.Lerp(node.Position, new(goal, node.Position.Z), Math.Clamp(perSecond * Stage.TickSeconds, 0, 1));
}
