namespace Wuvi.Core.Landings;

// Where on a board, in a basket or on the floor a thing is seen, and hides nothing.
public static partial class Sight
{
    /// <summary>How many of the nine points across a thing must be free on a board: otherwise that takes nothing new.</summary>
    const int Least = 3;

    /// <summary>The steps in which a board is searched for a place.</summary>
    const float SearchStep = 0.25f;

    /// <summary>How far aside a thing goes to be seen at one more point.</summary>
    const float WorthOnePoint = 1.5f;

    /// <summary>How much of a thing may jut out over the end of a board.</summary>
    const float Overhang = 0.25f;

    /// <summary>How much of what stands there already may be hidden behind a new thing.</summary>
    const float MostHidden = 0.5f;

    /// <summary>How far aside, in its own widths, a thing may go to hide no other one on the floor.</summary>
    const float FarthestAside = 1.5f;

    /// <summary>
    /// Its own x, or the nearest along a board or in a basket at which nobody and nothing stands before it: behind them, no finger would
    /// find it again. On a board it does not hide another thing either, nor somebody a friend, as long as there is room.
    /// </summary>
    public static float NearestXInSight(this IObject thing, IEntity holder) =>
        thing is IInhabitant && holder is IEGroundSurface and not IEGround
        ? thing.XBesideOthers(thing.Position.X, holder.Top, holder) : thing.BestPlaceIn(holder, _ => true).X;

    /// <summary>
    /// The wished x, or the nearest aside at which a thing that comes to stand there hides no other one, and somebody nobody else. What
    /// stood there would seem to have vanished.
    /// </summary>
    /// <param name="area">The board on which they stand, or the wall before whose foot they do; left out, the whole floor.</param>
    public static float XBesideOthers(this IObject thing, float x, float foot, IEntity? area = null)
    {
        var room = thing.GetISystem()!;
        // Whom a barrier or a machine sends somewhere, it has sent to the right place.
        if (room.IsRestoring || (thing is IInhabitant && !thing.IsCarried)) return x;
        var (box, board) = (thing.FinalBox, area as IEGroundSurface);
        var others = room.Things
            .FindAll(other => other != thing && other.IsCharacter == thing.IsCharacter && !other.IsSelected && other.TouchCollider.IsLive
                && (other.Parent == board || (board == null && (other is IInhabitant || other.Parent is IOChair))))
            .ConvertAll(other => Bounds.Around(other.MiddleAtRest, other.MainCollider.Bounds.Size))
            .FindAll(other => other.Bottom > foot - Collider.Slack);
        // Nor does it go behind the drawer's handle.
        var floor = room.FloorAt(foot);
        float left = Math.Max(area?.Left ?? floor.leftLimit, floor.leftLimit) - box.Left,
            right = Math.Min(area?.Right ?? floor.rightLimit, floor.rightLimit - IEMainGround.HandleCorner) - box.Right;
        return Enumerable.Range(0, (int)(Math.Max(box.Size.X, 1) * FarthestAside / SearchStep))
            .SelectMany(step => (float[])[x - step * SearchStep, x + step * SearchStep])
            .Where(place => place == x || (place > left && place < right))
            .FirstOrDefault(place => !others.Exists(other => Hides(PlaceOf(box, place, foot), other))
                // Nor does it step behind anything.
                && (place == x || board != null || thing.HiderAt(place, foot, floor.GetZOrder(foot)) == null), x);

        // Somebody standing before a sleeper, though that is wider, hides the face.
        bool Hides(Bounds place, Bounds other) => Math.Min(place.Right, other.Right) - Math.Max(place.Left, other.Left)
            > (thing is IInhabitant ? Math.Min(place.Size.X, other.Size.X) : other.Size.X) * MostHidden
            && Math.Min(place.Top, other.Top) - Math.Max(place.Bottom, other.Bottom) > other.Size.Y * MostHidden;
    }

    /// <summary>
    /// Wherever the thing stood on that board, it would be hidden by something that a child can neither carry away nor shut.
    /// </summary>
    public static bool IsLostOn(this IObject thing, IEntity holder)
    {
        return holder is IEGroundSurface { Aim: not Aim.Into } and not IEGround
            && thing.BestPlaceIn(holder, AlwaysHides).PointsInSight < Least;

        bool AlwaysHides(IObject other) => other is { IsStatic: true } and not IOAnimatedDoor && !holder.Node.IsWithin(other.Node);
    }

    static (float X, int PointsInSight) BestPlaceIn(this IObject thing, IEntity holder, Func<IObject, bool> counts)
    {
        var here = (thing.Position.X, Enough);
        if (!thing.IsCarried || thing is IInhabitant || holder is not (IEGroundSurface or IOContainer) || holder is IEMainGround)
            return here;
        var board = holder is IEGround ? null : holder as IEGroundSurface;
        var box = thing.FinalBox;
        float foot = board == null ? Math.Clamp(thing.Bottom, holder.Bottom, holder.Top) : board.Top + board.localY;
        var area = new Bounds(new(holder.Left - box.Size.X, foot), new(holder.Right + box.Size.X, foot + box.Size.Y));
        var before = ScreensBefore(thing, holder.Node.Position.Z + (board?.localZ ?? 0), area, holder)
            // What is put into a basket is behind its front.
            .FindAll(screen => counts(screen.Owner) && (board != null || !IsPartOf(screen.Owner.Node, holder.Node)));
        List<IObject> beside = board == null ? [] : board.Node.HeldObjects().FindAll(other => other != thing && counts(other));
        // On a board small things stand before large ones.
        before.AddRange(beside.FindAll(other => other.Bulk() < thing.Bulk()).Select(other => new Screen(other, null)));
        if (InSight(thing.Position.X) >= Enough) return here;

        float own = thing.XWithin(holder.Left, holder.Right, Overhang), jutting = box.Size.X * Overhang + Collider.Slack;
        return Enumerable.Range(0, (int)(holder.Width / SearchStep) + 1)
            .SelectMany(step => (float[])[own - step * SearchStep, own + step * SearchStep])
            .Where(x => x + box.Left >= holder.Left - jutting && x + box.Right <= holder.Right + jutting)
            .Append(thing.Position.X).Select(x => (X: x, PointsInSight: InSight(x)))
            .MaxBy(place => place.PointsInSight - Math.Abs(place.X - own) / WorthOnePoint);

        int InSight(float x) => Math.Min(Across.Length * Across.Length - PointsBehind(before, PlaceOf(box, x, foot)), Enough)
            - (beside.Exists(other => IsHiddenBy(x, other)) ? 1 : 0);

        static bool IsPartOf(Node one, Node other) => one.IsWithin(other) || other.IsWithin(one);

        bool IsHiddenBy(float x, IObject other) => other.Bulk() >= thing.Bulk() && other.Height * MostHidden < box.Size.Y
            && Math.Min(other.Right, x + box.Right) - Math.Max(other.Left, x + box.Left) > other.Width * MostHidden;
    }
}
