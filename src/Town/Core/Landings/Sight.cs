namespace Wuvi.Core.Landings;

/// <summary>Whether a child sees a thing where it stands, and gets hold of it.</summary>
public static class Sight
{
    static readonly Vector2[] Around = [default, Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    /// <summary>
    /// With half of a thing in sight nobody misses anything: children put things before each other on purpose. Of a face every part counts,
    /// and of all that lies where no child has put it, so that scale goes on beyond the whole.
    /// </summary>
    const float Half = 0.5f, MoreThanAll = 1.33f;

    /// <summary>The loss of what has only half as much in sight: a quarter of a thing, two thirds of a face. A child thinks it gone.</summary>
    public const float Lost = 0.125f;

    /// <summary>
    /// What it is to a child that only such a part is in sight: nothing while that is enough, hardly more with a little less, and 1 when it
    /// has vanished.
    /// </summary>
    /// <param name="isChosen">A child has put it there, or before it.</param>
    public static float Loss(this IObject thing, float inSight, bool isChosen = true) =>
        MathF.Pow(Math.Max(0, 1 - inSight / (isChosen && thing is not IInhabitant ? Half : MoreThanAll)), 3);

    /// <summary>Whoever stands or sits on something, and would hide a person who is put down on the floor there.</summary>
    public static IObject? HiderOf(this IObject person, float foot, float depth) =>
        person.HiderAt(person.Position.X, foot, depth, other => other is IInhabitant && other.Parent != null);

    /// <summary>What stands before a thing that comes down on the floor there, and hides more than half of it.</summary>
    /// <param name="counts">Whether that one counts; left out, all do that do not move.</param>
    public static IObject? HiderAt(this IObject thing, float x, float foot, float depth, Func<IObject, bool>? counts = null)
    {
        var before = Scenery.Around(thing).Before(thing, depth, PlaceOf(thing, x, foot))
            .FindAll(screen => counts?.Invoke(screen.Owner) ?? !screen.Owner.IsMoving);
        if (before.Count == 0) return null;
        var points = Scenery.Around(thing).AppearanceOf(thing).PointsAt(new(x, thing.PositionAfterSettingBottom(foot).Y));
        float share = ShareInSight(before, points);
        return share >= Half && thing.Loss(share) < Lost ? null
            : before.GroupBy(screen => screen.Owner).MinBy(hider => ShareInSight([.. hider], points))!.Key;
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

    /// <summary>How many of those points, out of all, are before all screens.</summary>
    public static float ShareInSight(List<Scenery.Screen> before, List<Vector2> points) =>
        points.Count(point => !before.Exists(screen => screen.IsAt(point))) / (float)Math.Max(1, points.Count);

    /// <summary>Where a thing would be found if nothing stood before it, or will be if it is on its way.</summary>
    public static List<Vector2> PointsAtRest(this IObject thing) => Scenery.Around(thing).AppearanceOf(thing)
        .PointsAt(thing.Position.AsVector2() + thing.MiddleAtRest - thing.MainCollider.Bounds.Centre);

    /// <summary>Those of them at which it is found when of all that is before it only some counts.</summary>
    public static List<Vector2> PointsBefore(this IObject thing, Func<IObject, bool> counts)
    {
        var points = thing.PointsAtRest();
        if (points.Count == 0) return points;
        var before = Scenery.Around(thing).BeforeAtRest(thing, Bounds.Of([.. points]));
        // A friend in a glass dome is seen, though a finger there gets the dome.
        before.RemoveAll(screen => !counts(screen.Owner) || (screen.Ink == null && thing is IInhabitant));
        return points.FindAll(point => !before.Exists(screen => screen.IsAt(point)));
    }

    /// <summary>Whether the picture of somebody is there, and nothing before it but that thing.</summary>
    /// <param name="slack">How far beside it the point may be.</param>
    public static bool IsSeenBehind(this Node somebody, IObject thing, Vector2 point, float slack) =>
        somebody.IsDrawnAt(point, slack) && !somebody.IsCoveredAt(point, thing);

    /// <summary>Whether its picture is there, or that far beside it.</summary>
    public static bool IsDrawnAt(this Node node, Vector2 point, float slack)
    {
        var picture = SpriteRenderer.ShownBelow(node).ToList();
        return Around.Any(way => picture.Exists(layer => layer.HasInkAt(point + way * slack)));
    }

    /// <summary>Whether a thing that somebody holds there would hardly be seen, or no finger could take it from her.</summary>
    public static bool IsLostAt(this Node somebody, Vector2 middle, IObject thing) => somebody.LossAt(middle, thing) >= Lost;

    /// <summary>What would be lost of a thing that somebody holds there.</summary>
    /// <param name="depth">That of the thing; left out, it is as far away as whoever holds it.</param>
    public static float LossAt(this Node somebody, Vector2 middle, IObject thing, float? depth = null)
    {
        var points = Scenery.Around(thing).AppearanceOf(thing).PointsAt(middle - thing.FinalBox.Centre);
        if (points.Count == 0) return 0;
        var furniture = FurnitureOf(somebody);
        // She herself does not count, nor for a baby or a pet the hull that she sits behind.
        var whole = somebody.DrawnWith;
        var before = Scenery.Around(thing).Before(thing, depth ?? whole.Position.Z, Bounds.Of([.. points]), bearer: whole).FindAll(screen =>
            !screen.Node.IsWithin(somebody) && (thing is not IInhabitant
                || (!somebody.IsWithin(screen.Owner.Node) && (screen.Owner.IsLoose || !screen.Owner.Node.IsWithin(furniture)))));
        return thing.Loss(ShareInSight(before, points));
    }

    static Node FurnitureOf(Node node) => node.SelfAndAncestors().LastOrDefault(part => part.Get<IObject>() != null) ?? node;

    /// <summary>Whether something stands before it there, other than that thing. The hull that she sits behind does not count.</summary>
    public static bool IsCoveredAt(this Node node, Vector2 point, IObject thing)
    {
        var furniture = FurnitureOf(node);
        return Scenery.Around(thing).DrawnAt(point).Any(layer => layer.Owner is var owner
            && !layer.Node.IsWithin(node) && !owner.Node.IsWithin(thing.Node) && !node.IsWithin(owner.Node)
            && (owner.IsLoose || !owner.Node.IsWithin(furniture)) && layer.Node.IsDrawnBefore(node));
    }
}
