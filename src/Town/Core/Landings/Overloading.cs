namespace Wuvi.Core.Landings;

/// <summary>For a small place that takes whatever a child loads onto it.</summary>
public static class Overloading
{
    /// <summary>All that is gone behind the rest of the load, but for a rim.</summary>
    public static List<IObject> Lost(this IEntity holder) =>
        holder.Node.HeldObjects().FindAll(thing => Row.IsGone(thing, holder.LossOf(thing)));

    /// <summary>What is gone behind the rest of the load comes down before it.</summary>
    public static void LetDownTheLost(this IEntity holder) => holder.Lost().ForEach(thing => holder.LetFallBefore(thing));

    /// <summary>What is lost of a thing behind the rest of the load.</summary>
    public static float LossOf(this IEntity holder, IObject thing) => thing.Loss(
        thing.PointsBefore(other => other.Node.IsWithin(holder.Node)).Count / (float)Math.Max(1, thing.PointsAtRest().Count));
}
