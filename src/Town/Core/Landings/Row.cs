namespace Wuvi.Core.Landings;

/// <summary>
/// A row in which things stand side by side: a board, a basket, the foot of a wall, the floor at one height. Whatever comes to rest, by
/// whichever way, asks its row for the place: there it is seen and can be had, and hides nobody who was seen. To ask changes nothing.
/// </summary>
/// <param name="line">Where the thing would stand.</param>
/// <param name="screens">What is before it there, besides those in the same row.</param>
/// <param name="others">Other places in the row than that one.</param>
/// <param name="enough">With so much of it in sight it need not look for a better place.</param>
public sealed class Row(Line line, List<Scenery.Screen> screens, Func<float, IEnumerable<float>> others, float enough = Sight.Enough)
{
    /// <summary>Places to the left and right are tried in steps of that, or of so small a part of the way.</summary>
    const float Step = 0.25f, PartOfWay = 0.125f;

    /// <summary>How much more of it must be seen for a thing to go a unit farther.</summary>
    const float WorthOfWay = 0.07f;

    /// <summary>How much another's picture is worth beside its own: a newcomer does not hide itself to spare others.</summary>
    const float WorthOfItself = 2.5f, WorthOfAnother = 0.6f;

    readonly Appearance appearance = line.Size == Vector2.One
        ? Scenery.Around(line.Thing).AppearanceOf(line.Thing) : new(line.Thing, line.Size);
    readonly List<Neighbour> behind = Neighbour.Behind(line);
    readonly List<Scenery.Screen> before = [.. screens, .. line.Others
        .Where(other => other != line.Thing && !line.IsBehind(other)).SelectMany(Scenery.Around(line.Thing).Of)];

    /// <summary>It is seen there, and hides nobody.</summary>
    /// <param name="counts">Here and below: whether that counts which is before it; left out, all does.</param>
    public bool IsFree(float x, Func<IObject, bool>? counts = null) => ShareInSight(x, counts) >= enough && Hidden(x) == 0;

    /// <summary>How much of it is seen there. More than enough is no better.</summary>
    public float ShareInSight(float x, Func<IObject, bool>? counts = null) => Math.Min(Sight.Enough, Sight.ShareInSight(
        counts == null ? before : before.FindAll(screen => counts(screen.Owner)), appearance.PointsAt(line.PlaceAt(x))));

    /// <summary>One of those would vanish behind it.</summary>
    public bool Loses(float x, Func<IObject, bool> counts) =>
        behind.Exists(other => counts(other.Who) && other.IsLostTo(appearance, line.PlaceAt(x)));

    /// <summary>That place if it is free, or else the best one: the nearest, unless another is seen better or hides fewer.</summary>
    public float Best(float x, Func<IObject, bool>? counts = null)
    {
        if (IsFree(x, counts)) return x;
        float best = x, most = float.NegativeInfinity;
        foreach (float place in others(x).Prepend(x).Distinct())
        {
            float way = Math.Abs(place - x) * WorthOfWay;
            // Nothing can be better there, and to look costs time.
            if (WorthOfItself * Sight.Enough - way <= most) continue;
            float worth = WorthOfItself * ShareInSight(place, counts) - way;
            if (worth > most && worth - Hidden(place) is var left && left > most) (best, most) = (place, left);
        }
        return best;
    }

    /// <summary>Places to the left and right of that one, the nearest first.</summary>
    public static IEnumerable<float> Aside(float x, float farthest)
    {
        float step = Math.Min(Step, farthest * PartOfWay);
        for (float way = step; way <= farthest; way += Math.Max(step, way * PartOfWay))
        {
            yield return x - way;
            yield return x + way;
        }
    }

    /// <summary>What it hides there, in parts of its own picture.</summary>
    float Hidden(float x) => behind.Sum(other => WorthOfAnother * other.Harm(appearance, line.PlaceAt(x)));
}
