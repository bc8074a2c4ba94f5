namespace Wuvi.Core.Landings;

/// <summary>Whether somebody is meant for a seat, a bed or a stage or only stands before it, and which seat is the next one.</summary>
public static class Seats
{
    /// <summary>
    /// How far before the foot of the furniture people only stand there. Held by the head, they hang farther below what the finger is on.
    /// </summary>
    const float StepBefore = 0.45f, HangsBelowFinger = 1.75f;

    public static bool StandsBefore(this IObject somebody, IEntity place, bool isPointedAt = false)
    {
        var furniture = isPointedAt ? place.PieceOf() : place.Node.GetAbove<IOWrapper>();
        return !place.IsInBoat() && somebody.ReachesBelow((furniture ?? place).Bottom - (isPointedAt ? HangsBelowFinger : StepBefore));
    }

    public static bool IsInBoat(this IEntity seat) => seat.Node.SelfAndAncestors().Any(node => node.Get<IObject>()?.IsBoat == true);

    /// <summary>The other seats of the same sofa, bench or boat, the nearest first.</summary>
    public static IEnumerable<IOChair> NextTo(this IObject thing, IOChair taken)
    {
        var seats = taken.Node.Parent?.GetAbove<IObject>()?.Node.GetAllBelow<IOChair>() ?? [];
        return seats.Where(seat => seat != taken && seat is { IsLive: true, IsResting: false }).OrderBy(thing.WayTo);
    }

    public static float WayTo(this IObject thing, IOChair seat) =>
        Math.Abs(seat.MainCollider.Bounds.Centre.X - thing.InteracteeCollider.Bounds.Centre.X);

    /// <summary>The furniture, or the thing, that it is part of. A plate on a table is no part of that.</summary>
    public static IObject? PieceOf(this IEntity part) =>
        part.Node.SelfAndAncestors().Select(node => node.Get<IObject>()).FirstOrDefault(whole => whole is { PrefabGuid: not "" });
}
