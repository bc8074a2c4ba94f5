namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>For a small place that takes whatever a child loads onto it.</summary>
static class Overloading
{
    /// <summary>Through such a chink, in parts of a thing, no finger gets it.</summary>
    const float Chink = 0.12f;

    /// <summary>What is lost behind the rest of the load comes down before it.</summary>
    public static void LetDownTheLost(this IEntity holder)
    {
        foreach (var thing in holder.Node.HeldObjects().FindAll(IsLost)) holder.LetFallBefore(thing);

        bool IsLost(IObject thing) => thing.PointsBefore(IsLoad).Count <= thing.PointsAtRest().Count * Chink;

        bool IsLoad(IObject other) => other.Node.IsWithin(holder.Node);
    }
}
