namespace Wuvi.Core.Landings;

/// <summary>Whether a child sees a thing where it stands, and gets hold of it.</summary>
public static class Sight
{
    static readonly Vector2[] Around = [default, Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    /// <summary>Points across a thing, from its middle, as parts of its size.</summary>
    static readonly float[] Across = [-0.3f, 0, 0.3f];

    /// <summary>How many of the nine points across a thing must be free for a finger to find it.</summary>
    public const int Enough = 5;

    /// <summary>With how many of the nine points hidden little more is seen of a thing than a tail, or of somebody than the hair.</summary>
    const int NearlyAll = 6, NearlyAllOfSomebody = 7;

    /// <summary>How opaque a layer must be to hide others: anything fainter is glass, or a glow.</summary>
    const float Faintest = 0.3f;

    /// <summary>Whoever stands or sits on something, and would hide a person who is put down on the floor there.</summary>
    public static IObject? HiderOf(this IObject person, float foot, float depth) => person.HiderAt(person.Position.X, foot, depth, Enough,
        other => other is IInhabitant && other.Parent != null);

    /// <summary>What stands before a thing that comes down on the floor there, and leaves hardly anything of it to a finger.</summary>
    public static IObject? HiderAt(this IObject thing, float x, float foot, float depth) =>
        thing.HiderAt(x, foot, depth, thing is IInhabitant ? NearlyAllOfSomebody : NearlyAll, other => !other.IsMoving);

    static IObject? HiderAt(this IObject thing, float x, float foot, float depth, int leastHidden, Func<IObject, bool> counts)
    {
        var place = PlaceOf(thing, x, foot);
        var before = ScreensBefore(thing, depth, place).FindAll(screen => counts(screen.Owner));
        return PointsBehind(before, place) < leastHidden ? null
            : before.MaxBy(screen => PointsBehind([screen], place))!.Owner;
    }

    /// <summary>How high it is to the eye and to a finger: the box of a plate reaches farther up, to catch food.</summary>
    public static float SeenHeight(this IObject thing)
    {
        float height = thing.FinalBox.Size.Y, air = thing.Top - thing.TouchCollider.Bounds.Top;
        return air > 0 && air < height ? height - air : height;
    }

    /// <summary>The area in which a thing is seen when its foot stands there.</summary>
    public static Bounds PlaceOf(IObject thing, float x, float foot)
    {
        var box = thing.FinalBox;
        return new(new(x + box.Left, foot), new(x + box.Right, foot + thing.SeenHeight()));
    }

    /// <summary>How many of the nine points across a place are before all screens, up to <see cref="Enough"/>.</summary>
    public static int PointsInSight(List<Screen> before, Bounds place) =>
        Math.Min(Across.Length * Across.Length - PointsBehind(before, place), Enough);

    /// <summary>How many of the nine points across a place are behind one of the screens.</summary>
    static int PointsBehind(List<Screen> screens, Bounds place) =>
        Across.Sum(aside => Across.Count(up => screens.Exists(screen => screen.IsAt(place.Centre + place.Size * new Vector2(aside, up)))));

    /// <summary>Something before others: to the eye where it is drawn, to a finger where it can be touched.</summary>
    /// <param name="Picture">Left out where it is touched.</param>
    public sealed record Screen(IObject Owner, List<SpriteRenderer>? Picture)
    {
        public bool IsAt(Vector2 point) => Picture?.Exists(layer => layer.SeenBounds.Contains(point) && layer.HasInkAt(point))
            ?? Owner.TouchCollider.Contains(point);
    }

    /// <summary>
    /// All that is nearer than that depth, and reaches into that area. The drawer belongs to the view, and goes on with it.
    /// </summary>
    /// <param name="holder">Furniture on which the thing is to stand. It takes no press meant for that, but may be drawn before it.</param>
    public static List<Screen> ScreensBefore(IObject thing, float depth, Bounds area, IEntity? holder = null)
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
        && (other is not IOWrapper || other.GetISystem()!.IsCreateMode)
        && other is not (IOTapTarget or IOSimpleTap { IsStatic: true } or IOContainer { IsStatic: true });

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
