namespace Wuvi.Core.Landings;

/// <summary>Somebody or something in a row, before which a newcomer is about to stand.</summary>
/// <param name="foot">What of it is below that height is behind the board's own front.</param>
/// <param name="isChosen">A child puts the newcomer there.</param>
public sealed class Neighbour(IObject other, IObject newcomer, float foot = float.NegativeInfinity, bool isChosen = true)
{
    /// <summary>A toy that somebody stands before is found as soon as she goes on.</summary>
    const float WorthOfToy = 0.2f;

    readonly Bounds box = Above(AtRest(other), foot);

    public IObject Who => other;

    /// <summary>A toy, and somebody comes to stand before it.</summary>
    public bool IsMinor { get; } = other is not IInhabitant && newcomer.Node.GetBelow<IInhabitant>() != null;

    /// <summary>Where it is found while the newcomer is away. That takes long, and is asked only for those who are about to be covered.</summary>
    List<Vector2>? points;

    /// <summary>Where it would be found if nobody stood before it.</summary>
    List<Vector2> Whole => field ??= other.PointsAtRest();

    bool Counts => other != newcomer && other.GetISystem() != null && !other.IsSelected
        && (other is IInhabitant || other.TouchCollider.IsLive)
        && !other.Node.IsWithin(newcomer.Node) && !newcomer.Node.IsWithin(other.Node) && box.Size.Y > 0;

    /// <summary>
    /// Whom a newcomer must not hide in a row: those who stand there, and all friends behind it, wherever they are. What else it
    /// stands before, a child has put it there, and finds that by taking it away.
    /// </summary>
    public static List<Neighbour> Behind(Line line)
    {
        var newcomer = line.Thing;
        var friends = Scenery.Around(newcomer).Friends
            .Where(friend => Line.IsFarther(friend, line.Depth) && !line.Others.Contains(friend));
        return [.. line.Others.Where(line.IsBehind).Concat(friends)
            .Select(other => new Neighbour(other, newcomer, line.Foot, line.IsChosen)).Where(neighbour => neighbour.Counts)];
    }

    /// <summary>Its box, or while it falls or glides through the room, where that will be.</summary>
    public static Bounds AtRest(IObject thing) => Bounds.Around(thing.MiddleAtRest, thing.MainCollider.Bounds.Size);

    /// <summary>What is lost of it behind a newcomer there, besides what was hidden already.</summary>
    public float Loss(Appearance appearance, Vector2 place)
    {
        if (!appearance.WholeAt(place).Overlaps(box) || !(points ?? Whole).Exists(IsCovered)) return 0;
        points ??= Scenery.Around(newcomer).PointsWithout(other, newcomer);
        float before = LossWith(points.Count), after = LossWith(points.Count(point => !IsCovered(point)));
        // Many who each take a little must not take it all. What was gone before the newcomer came is not his doing.
        return before >= Sight.Lost ? after - before : after == before ? 0 : after;

        bool IsCovered(Vector2 point) => appearance.Covers(point, place);

        float LossWith(int inSight) => (IsMinor ? WorthOfToy : 1) * other.Loss(inSight / (float)Whole.Count, isChosen);
    }

    /// <summary>The same, where the newcomer is already.</summary>
    public bool IsLostBehindIt() => newcomer.Node.IsDrawnBefore(other.Node)
        && Loss(Scenery.Around(newcomer).AppearanceOf(newcomer), newcomer.Position.AsVector2()) >= Sight.Lost;

    static Bounds Above(Bounds box, float foot) => box with { Min = new(box.Left, Math.Max(box.Bottom, foot)) };
}
