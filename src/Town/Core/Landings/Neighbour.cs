namespace Wuvi.Core.Landings;

/// <summary>Somebody or something in a row, before which a newcomer is about to stand.</summary>
/// <param name="foot">What of it is below that height is behind the board's own front.</param>
/// <param name="mayBeHalfBehind">It is no matter that only a part of it is still seen.</param>
public sealed class Neighbour(IObject other, IObject newcomer, float foot = float.NegativeInfinity, bool mayBeHalfBehind = false)
{
    /// <summary>So much of its whole picture, or of a friend's face, stays in sight, whoever else stands before it.</summary>
    const float Enough = 0.6f;

    /// <summary>Whoever has room steps aside from a friend until so much of that face is seen.</summary>
    const float NearlyAllOfFace = 0.85f;

    /// <summary>With less of what was seen of it before, it is lost to a child.</summary>
    const float LeastLeft = 0.25f;

    /// <summary>To cover so little of it is no matter.</summary>
    const float HardlyAny = 0.15f;

    /// <summary>Whoever is seen by less than that part of her height, such as by her hair behind a table, is hidden already.</summary>
    const float LeastSeen = 0.25f;

    readonly Bounds box = Above(AtRest(other), foot);

    public IObject Who => other;

    /// <summary>Where it is found while the newcomer is away. That is asked only for those who are about to be covered.</summary>
    List<Vector2> Points => field ??= Scenery.Around(newcomer).PointsWithout(other, newcomer);

    /// <summary>Where it would be found if nobody stood before it.</summary>
    List<Vector2> Whole => field ??= other.PointsAtRest();

    /// <summary>A chair counts as whoever sits on it.</summary>
    readonly bool isFriend = other is IInhabitant, isBehindFriend = newcomer.Node.GetBelow<IInhabitant>() != null;

    bool AreFriends => isFriend && isBehindFriend;

    /// <summary>Friends may stand before a part of a toy, and toys before a part of a friend.</summary>
    bool MayBeHalfBehind => mayBeHalfBehind || isFriend != isBehindFriend;

    bool Counts => other != newcomer && other.GetISystem() != null && !other.IsSelected && (isFriend || other.TouchCollider.IsLive)
        && !other.Node.IsWithin(newcomer.Node) && !newcomer.Node.IsWithin(other.Node) && box.Size.Y > other.Height * LeastSeen;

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
            .Select(other => new Neighbour(other, newcomer, line.Foot, line.StaysWhereItIsPut))
            .Where(neighbour => neighbour.Counts)];
    }

    /// <summary>Its box, or while it falls or glides through the room, where that will be.</summary>
    public static Bounds AtRest(IObject thing) => Bounds.Around(thing.MiddleAtRest, thing.MainCollider.Bounds.Size);

    /// <summary>How much is wrong with a newcomer there: nothing while enough of this one is seen, 2 when it has vanished.</summary>
    public float Harm(Appearance appearance, Vector2 place)
    {
        var (left, share) = LeftBehind(appearance, place);
        bool isWellSeen = left > 1 - HardlyAny || share >= (AreFriends ? NearlyAllOfFace : Enough);
        return left < LeastLeft ? 2 : MayBeHalfBehind || isWellSeen ? 0 : 1 - share;
    }

    /// <summary>Hardly anything would be left of it, or too little of a friend's face.</summary>
    public bool IsLostTo(Appearance appearance, Vector2 place)
    {
        var (left, share) = LeftBehind(appearance, place);
        return left < LeastLeft || (AreFriends && left <= 1 - HardlyAny && share < Enough);
    }

    /// <summary>The same, where the newcomer is already.</summary>
    public bool IsLostBehindIt() => newcomer.Node.IsDrawnBefore(other.Node)
        && IsLostTo(Scenery.Around(newcomer).AppearanceOf(newcomer), newcomer.Position.AsVector2());

    /// <summary>What stays in sight of all that was seen of it, and of the whole.</summary>
    (float OfSeen, float OfWhole) LeftBehind(Appearance appearance, Vector2 place)
    {
        bool isCovered = appearance.WholeAt(place).Overlaps(box) && Whole.Exists(point => appearance.Covers(point, place));
        if (!isCovered || Points.Count == 0) return (1, 1);
        float left = Points.Count(point => !appearance.Covers(point, place));
        return (left / Points.Count, left / Whole.Count);
    }

    static Bounds Above(Bounds box, float foot) => box with { Min = new(box.Left, Math.Max(box.Bottom, foot)) };
}
