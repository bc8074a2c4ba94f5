namespace Wuvi.Core.Landings;

/// <summary>Somebody or something in a row, before which a newcomer is about to stand.</summary>
/// <param name="foot">What of it is below that height is behind the board's own front.</param>
/// <param name="mayBeHalfBehind">It is no matter that only a part of it is still seen: before people things may stand.</param>
public sealed class Neighbour(IObject other, IObject newcomer, float foot, bool mayBeHalfBehind = false)
{
    /// <summary>How much of the width and of the height of what is behind it a thing may hide.</summary>
    const float MostHidden = 0.5f;

    /// <summary>Friends want to see each other's faces.</summary>
    const float MostOfFriend = 0.35f;

    /// <summary>With less of what was seen of it before, it is lost to a child.</summary>
    const float LeastLeft = 0.25f;

    /// <summary>Whoever is seen by less than that part of her height, such as by her hair behind a table, is hidden already.</summary>
    const float LeastSeen = 0.25f;

    /// <summary>Of whose box less is covered, nothing much can be lost; so few need be looked at closely.</summary>
    const float LeastCovered = 0.2f;

    readonly Bounds box = Above(AtRest(other), foot);

    public IObject Who => other;

    /// <summary>Where it is found while the newcomer is away. That is asked only for those who are about to be hidden.</summary>
    List<Vector2> Points => field ??= Scenery.Around(newcomer).PointsWithout(other, newcomer);

    bool AreFriends => newcomer is IInhabitant && other is IInhabitant;

    bool Counts => other != newcomer && other.GetISystem() != null && other is { IsSelected: false, TouchCollider.IsLive: true }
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
        bool staysPut = line.StaysWhereItIsPut;
        return [.. line.Others.Where(line.IsBehind).Select(other => new Neighbour(other, newcomer, line.Foot, staysPut))
            .Concat(friends.Select(friend => new Neighbour(friend, newcomer, line.Foot, staysPut || !newcomer.IsCharacter)))
            .Where(neighbour => neighbour.Counts)];
    }

    /// <summary>Its box, or while it falls or glides through the room, where that will be.</summary>
    public static Bounds AtRest(IObject thing) => Bounds.Around(thing.MiddleAtRest, thing.MainCollider.Bounds.Size);

    /// <summary>How much of its width would be behind the newcomer there; none where enough of it, or of a face, stays in sight.</summary>
    public float ShareBehind(Appearance appearance, Vector2 at)
    {
        if (mayBeHalfBehind) return 0;
        var place = appearance.BoxAt(at);
        // Somebody standing before a sleeper, though that is wider, hides the face.
        float width = newcomer is IInhabitant ? Math.Min(place.Size.X, box.Size.X) : box.Size.X;
        float share = (Math.Min(place.Right, box.Right) - Math.Max(place.Left, box.Left)) / width;
        bool isHigh = Math.Min(place.Top, box.Top) - Math.Max(place.Bottom, box.Bottom) > box.Size.Y * MostHidden;
        return share > (AreFriends ? MostOfFriend : MostHidden) && isHigh ? share : 0;
    }

    /// <summary>Hardly anything would be left of it, or too little of a friend's face.</summary>
    public bool IsLostTo(Appearance appearance, Vector2 place) => IsLostBehind(appearance, place)
        || (AreFriends && ShareBehind(appearance, place) > 0);

    /// <summary>Hardly anything would be left of it.</summary>
    public bool IsLostBehind(Appearance appearance, Vector2 place) =>
        appearance.WholeAt(place).Shared(box) > box.Size.X * box.Size.Y * LeastCovered
        && Points.Count(point => !appearance.Covers(point, place)) < Points.Count * LeastLeft;

    static Bounds Above(Bounds box, float foot) => box with { Min = new(box.Left, Math.Max(box.Bottom, foot)) };
}
