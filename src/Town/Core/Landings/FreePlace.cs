namespace Wuvi.Core.Landings;

/// <summary>
/// Where on a board, or in a basket, a thing can stand so that a finger finds it again, and what stood there too: where it is let go, or
/// the nearest place at which less is hidden. <see cref="FreeFloor"/> finds such places on the floor. To ask changes nothing.
/// </summary>
public static class FreePlace
{
    /// <summary>The steps in which places to the left and right are tried.</summary>
    public const float Step = 0.25f;

    /// <summary>How much of the width and of the height of what stands there a new thing may hide.</summary>
    const float MostHidden = 0.5f;

    /// <summary>How far a thing goes to be seen at one more of its nine points.</summary>
    const float WorthOnePoint = 1.5f;

    /// <summary>Not to hide another is worth so many points.</summary>
    const int WorthOfAnother = 3;

    /// <summary>How many of the nine points must be free of what a child cannot carry away; of all else one will do.</summary>
    const int Least = 3;

    /// <summary>How much of a thing may jut out over the end of a board.</summary>
    const float Overhang = 0.25f;

    /// <summary>How far one goes in a row to cover a unit less of the others.</summary>
    const float WorthOfWidth = 10;

    /// <summary>Its own x, or the nearest at which it is seen, and hides no other.</summary>
    public static float Along(this IObject thing, IEntity holder) => thing.BestAlong(holder, _ => true).X;

    /// <summary>Wherever it stood on that board, it would be behind something. People and doors are soon out of the way.</summary>
    public static bool IsLostOn(this IObject thing, IEntity holder)
    {
        return holder is IEGroundSurface { Aim: not Aim.Into } and not IEGround
            && (thing.BestAlong(holder, other => other.IsStatic && Stays(other)).PointsInSight < Least
                || thing.BestAlong(holder, Stays).PointsInSight == 0);

        bool Stays(IObject other) =>
            other is not IOAnimatedDoor && other.Node.GetAbove<IInhabitant>() == null && !holder.Node.IsWithin(other.Node);
    }

    /// <summary>
    /// Side by side with others, as in a rack or a machine's tray: the x nearest to the wished one at which it covers hardly anything of
    /// them, or as little as there is room for.
    /// </summary>
    /// <param name="wished">Left out, where it is.</param>
    /// <param name="others">Left out, all that the holder has.</param>
    /// <param name="places">How many there are; left out, as many as there is room for.</param>
    public static float Beside(
        this IObject thing, IEntity holder, float? wished = null, IEnumerable<IObject>? others = null, int? places = null)
    {
        var box = thing.FinalBox;
        float start = wished ?? thing.XWithin(holder.Left, holder.Right), first = holder.Left - box.Left, last = holder.Right - box.Right;
        var there = (others ?? holder.Node.HeldObjects()).Where(other => other != thing).Select(AtRest)
            .OrderBy(other => other.Left).ToList();
        int count = Math.Max(2, places ?? (int)(holder.Width / box.Size.X));
        // The places from end to end, and the middle of each gap that is too narrow.
        var gaps = there.Select(other => other.Right).Prepend(holder.Left).Zip(there.Select(other => other.Left).Append(holder.Right))
            .Where(gap => gap.Second - gap.First < box.Size.X).Select(gap => (gap.First + gap.Second) / 2 - box.Centre.X);
        return Enumerable.Range(0, count).Select(place => float.Lerp(first, last, place / (count - 1f))).Concat(gaps)
            .Select(x => Holding.Between(x, first, last)).Prepend(start)
            .MinBy(x => WorthOfWidth * there.Sum(other => Covered(other, x)) + Math.Abs(x - start));

        float Covered(Bounds other, float x) => Math.Max(0, Math.Min(other.Right, x + box.Right) - Math.Max(other.Left, x + box.Left));
    }

    /// <summary>Its box, or while it falls or glides through the room, where that will be.</summary>
    internal static Bounds AtRest(IObject thing) => Bounds.Around(thing.MiddleAtRest, thing.MainCollider.Bounds.Size);

    /// <summary>Whether so much of another would be hidden behind the thing that it would seem to have vanished.</summary>
    internal static bool Hides(this IObject thing, Bounds place, Bounds other)
    {
        // Somebody standing before a sleeper, though that is wider, hides the face.
        float width = thing is IInhabitant ? Math.Min(place.Size.X, other.Size.X) : other.Size.X;
        return Math.Min(place.Right, other.Right) - Math.Max(place.Left, other.Left) > width * MostHidden
            && Math.Min(place.Top, other.Top) - Math.Max(place.Bottom, other.Bottom) > other.Size.Y * MostHidden;
    }

    static (float X, int PointsInSight) BestAlong(this IObject thing, IEntity holder, Func<IObject, bool> counts)
    {
        var here = (thing.Position.X, Sight.Enough);
        var board = holder is IEGround ? null : holder as IEGroundSurface;
        bool hasPlaces = holder is IEGroundSurface and not IEMainGround or IOContainer && (thing is not IInhabitant || board != null);
        if (!thing.IsCarried || !hasPlaces) return here;

        var box = thing.FinalBox;
        float foot = board == null ? Math.Clamp(thing.Bottom, holder.Bottom, holder.Top) : board.Top + board.localY,
            depth = holder.Node.Position.Z + (board?.DepthFor(thing) ?? 0);
        var area = new Bounds(new(holder.Left - box.Size.X, foot), new(holder.Right + box.Size.X, foot + box.Size.Y));
        // What is put into a basket is behind its front. On a board small things stand before large ones.
        var before = Sight.ScreensBefore(thing, depth, area, holder).FindAll(screen => counts(screen.Owner)
            && (board == null ? !IsPartOf(screen.Owner.Node, holder.Node) : screen.Owner.Parent != board));
        var others = board == null ? [] : board.Node.HeldObjects().FindAll(other => other != thing && counts(other));
        before.AddRange(others.FindAll(IsSmaller).Select(other => new Sight.Screen(other, null)));
        var behind = others.FindAll(other => !IsSmaller(other)).ConvertAll(AtRest);
        if (PointsInSight(thing.Position.X) >= Sight.Enough && Hidden(thing.Position.X) == 0) return here;

        float own = thing.XWithin(holder.Left, holder.Right, Overhang), jutting = box.Size.X * Overhang + Collider.Slack;
        return Enumerable.Range(0, (int)(holder.Width / Step) + 1).SelectMany(step => (float[])[own - step * Step, own + step * Step])
            .Where(x => x + box.Left >= holder.Left - jutting && x + box.Right <= holder.Right + jutting)
            .Append(thing.Position.X).Select(x => (X: x, PointsInSight: PointsInSight(x)))
            .MaxBy(place => place.PointsInSight - WorthOfAnother * Hidden(place.X) - Math.Abs(place.X - own) / WorthOnePoint);

        int PointsInSight(float x) => Sight.PointsInSight(before, Sight.PlaceOf(thing, x, foot));

        int Hidden(float x) => behind.Count(other => thing.Hides(Sight.PlaceOf(thing, x, foot), other));

        static bool IsPartOf(Node one, Node other) => one.IsWithin(other) || other.IsWithin(one);

        bool IsSmaller(IObject other) => other.Bulk() < thing.Bulk();
    }
}
