namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>For a small place that takes whatever a child loads onto it.</summary>
static class Overloading
{
    /// <summary>What is lost behind the rest of the load comes down before it.</summary>
    public static void LetDownTheLost(this IEntity holder)
    {
        foreach (var thing in holder.Node.HeldObjects().FindAll(IsLost)) holder.LetFallBefore(thing);

        bool IsLost(IObject thing)
        {
            var place = Sight.PlaceOf(thing, thing.Position.X, thing.Bottom);
            var load = Sight.ScreensBefore(thing, thing.Position.Z, place).FindAll(screen => screen.Owner.Node.IsWithin(holder.Node));
            return Sight.PointsInSight(load, place) == 0;
        }
    }
}
