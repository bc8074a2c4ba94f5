namespace Wuvi.Core.Landings;

/// <summary>Whether a child sees a thing where it stands, and gets hold of it.</summary>
public static class Sight
{
    static readonly Vector2[] Around = [default, Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    /// <summary>Points across a thing, from its middle, as parts of its size.</summary>
    static readonly float[] Across = [-0.3f, 0, 0.3f];

    /// <summary>How many of the nine points across a thing must be free for a finger to find it.</summary>
    const int Enough = 5;

    /// <summary>How many of the nine points across a thing must be free on a board: otherwise that takes nothing new.</summary>
    const int Least = 3;

    /// <summary>With how many of the nine points hidden little more is seen of a thing than a tail, or of somebody than the hair.</summary>
    const int NearlyAll = 6, NearlyAllOfSomebody = 7;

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

    /// <summary>How opaque a layer must be to hide others: anything fainter is glass, or a glow.</summary>
    const float Faintest = 0.3f;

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

    /// <summary>Whoever stands or sits on something, and would hide a person who is put down on the floor there.</summary>
    public static IObject? HiderOf(this IObject person, float foot, float depth) => person.HiderAt(person.Position.X, foot, depth, Enough,
        other => other is IInhabitant && other.Parent != null);

    /// <summary>What stands before a thing that comes down on the floor there, and leaves hardly anything of it to a finger.</summary>
    public static IObject? HiderAt(this IObject thing, float x, float foot, float depth) =>
        thing.HiderAt(x, foot, depth, thing is IInhabitant ? NearlyAllOfSomebody : NearlyAll, other => !other.IsMoving);

    static IObject? HiderAt(this IObject thing, float x, float foot, float depth, int leastHidden, Func<IObject, bool> counts)
    {
        var place = PlaceOf(thing.FinalBox, x, foot);
        var before = ScreensBefore(thing, depth, place).FindAll(screen => counts(screen.Owner));
        return PointsBehind(before, place) < leastHidden ? null
            : before.MaxBy(screen => PointsBehind([screen], place))!.Owner;
    }

    /// <summary>The area that a thing covers when its foot stands there.</summary>
    static Bounds PlaceOf(Bounds box, float x, float foot) => Bounds.Around(new(x + box.Centre.X, foot + box.Size.Y / 2), box.Size);

    /// <summary>How many of the nine points across a place are behind one of the screens.</summary>
    static int PointsBehind(List<Screen> screens, Bounds place) =>
        Across.Sum(aside => Across.Count(up => screens.Exists(screen => screen.IsAt(place.Centre + place.Size * new Vector2(aside, up)))));

    /// <summary>Something before others: to the eye where it is drawn, to a finger where it can be touched.</summary>
    /// <param name="Picture">Left out where it is touched.</param>
    sealed record Screen(IObject Owner, List<SpriteRenderer>? Picture)
    {
        public bool IsAt(Vector2 point) => Picture?.Exists(layer => layer.SeenBounds.Contains(point) && layer.HasInkAt(point))
            ?? Owner.TouchCollider.Contains(point);
    }

    /// <summary>
    /// All that is nearer than that depth, and reaches into that area. The drawer belongs to the view, and goes on with it.
    /// </summary>
    /// <param name="holder">Furniture on which the thing is to stand. It takes no press meant for that, but may be drawn before it.</param>
    static List<Screen> ScreensBefore(IObject thing, float depth, Bounds area, IEntity? holder = null)
    {
        var room = thing.GetISystem()!;
        bool CanHide(IObject other) => !other.IsSelected && !other.Node.IsWithin(thing.Node) && !thing.Node.IsWithin(other.Node)
            && other.Node.GetAbove<Camera>() == null;
        var touched = room.Objects
            .Where(other => other.Position.Z < depth && TakesPress(other) && holder?.Node.IsWithin(other.Node) != true
                && other.TouchCollider.Bounds.Overlaps(area) && CanHide(other))
            .Select(other => new Screen(other, null));
        var drawn = SpriteRenderer.ShownBelow(room.Node)
            .Where(layer => layer.Node.Position.Z is var z && z < depth && z > InteractiveSystem.DRAG_Z_ORDER && layer.tint.A > Faintest
                && layer.SeenBounds.Overlaps(area))
            .GroupBy(layer => layer.Node.GetAbove<IObject>())
            .Where(picture => picture.Key is { } owner && CanHide(owner))
            .Select(picture => new Screen(picture.Key!, [.. picture]));
        return [.. touched, .. drawn];
    }

    /// <summary>A finger there gets hold of it, and not of what is behind.</summary>
    static bool TakesPress(IObject other) => other.TouchCollider.IsLive
        && other is not (IOWrapper or IOTapTarget or IOSimpleTap { IsStatic: true } or IOContainer { IsStatic: true });

    /// <summary>Whether the picture of somebody is there, and nothing before it but that thing.</summary>
    /// <param name="slack">How far beside it the point may be.</param>
    public static bool IsSeenBehind(this Node somebody, IObject thing, Vector2 point, float slack)
    {
        var picture = SpriteRenderer.ShownBelow(somebody).ToList();
        if (!Around.Any(way => picture.Exists(layer => layer.HasInkAt(point + way * slack)))) return false;
        return !somebody.IsCoveredAt(point, thing);
    }

    /// <summary>Whether something stands before it there, other than that thing. The hull that she sits behind does not count.</summary>
    public static bool IsCoveredAt(this Node node, Vector2 point, IObject thing)
    {
        var furniture = node.SelfAndAncestors().LastOrDefault(part => part.Get<IObject>() != null) ?? node;
        return SpriteRenderer.ShownBelow(thing.GetISystem()!.Node).Any(layer => layer.tint.A > Faintest && layer.SeenBounds.Contains(point)
            && !layer.Node.IsWithin(node)
            && layer.Node.SelfAndAncestors().Select(part => part.Get<IObject>()).OfType<IObject>()
            .FirstOrDefault() is { IsSelected: false } owner
            && !owner.Node.IsWithin(thing.Node) && !node.IsWithin(owner.Node) && (owner.IsLoose || !owner.Node.IsWithin(furniture))
            // The red light of an alarm is before all that can be carried, and hides nothing.
            && layer.Node.Position.Z > InteractiveSystem.DRAG_Z_ORDER && layer.Node.IsDrawnBefore(node) && layer.HasInkAt(point));
    }
}
