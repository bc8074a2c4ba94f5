namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>For a small place that takes whatever a child loads onto it.</summary>
static class Overloading
{
    /// <summary>What is lost behind the rest of the load comes down before it.</summary>
    public static void LetDownTheLost(this IEntity holder)
    {
        foreach (var thing in holder.Node.HeldObjects().FindAll(IsLost)) holder.LetFallBefore(thing);

        bool IsLost(IObject thing) =>
            Row.IsGone(thing, thing.Loss(thing.PointsBefore(IsLoad).Count / (float)Math.Max(1, thing.PointsAtRest().Count)));

        bool IsLoad(IObject other) => other.Node.IsWithin(holder.Node);
    }
}
