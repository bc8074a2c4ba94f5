namespace Wuvi.Core.Landings;

/// <summary>
/// A row in which things stand side by side: a board, a basket, the foot of a wall, the floor at one height. Whatever comes to rest, by
/// whichever way, asks its row for the place: there it stays where it is let go, or takes the smallest step by which nothing is lost. To
/// ask changes nothing.
/// </summary>
/// <param name="line">Where the thing would stand.</param>
/// <param name="screens">What is before it there, besides those in the same row.</param>
/// <param name="nearest">The place in the row that is nearest to a wished one; none where it must not go.</param>
public sealed class Row(Line line, List<Scenery.Screen> screens, Func<float, float?> nearest)
{
    /// <summary>Places to the left and right are tried in such steps: through a narrower gap nothing is seen.</summary>
    const float Step = 0.1f;

    /// <summary>A thing goes so far aside before it, or another, vanishes altogether.</summary>
    const float WorthOfThing = 4.2f;

    /// <summary>A full board takes one more unless that is lost, for whoever is sent away lies far from where the finger has let go.</summary>
    const float NearlyAll = 0.4f, HalfAFace = 0.29f;

    readonly Appearance appearance = line.Size == Vector2.One
        ? Scenery.Around(line.Thing).AppearanceOf(line.Thing) : new(line.Thing, line.Size);
    readonly List<Neighbour> behind = Neighbour.Behind(line);
    readonly List<Scenery.Screen> before = [.. screens, .. line.Others
        .Where(other => other != line.Thing && !line.IsBehind(other)).SelectMany(Scenery.Around(line.Thing).Of)];

    /// <summary>That place, or the nearest at which nothing is lost, or else the one at which the least is.</summary>
    /// <param name="most">With a longer way than that, another place is not worth a look.</param>
    /// <returns>The place, and the way there with what is lost, as if that were a way too: nothing, if it is free.</returns>
    public (float X, float Costs) Best(float x, float most = float.PositiveInfinity)
    {
        if (Losses(x).All(loss => loss < Sight.Lost)) return (x, 0);
        var (best, least) = (x, CostsAt(x));
        for (float way = Step; way < Math.Min(least, most); way += Step)
            foreach (float wished in (float[])[x - way, x + way])
            {
                // Beyond the row's end there is only that end again, which has had its turn.
                if (nearest(wished) is not { } place || Math.Abs(place - x) is var aside && aside <= way - Step) continue;
                // Who has to go anyway goes on until hardly anything is hidden.
                float costs = CostsAt(place, aside, Math.Min(least, most));
                if (costs < least) (best, least) = (place, costs);
            }
        return (best, least);
    }

    /// <summary>The way there with all that is lost. In a crowd most places cost too much long before all have been asked.</summary>
    float CostsAt(float x, float aside = 0, float most = float.PositiveInfinity)
    {
        float costs = aside;
        foreach (float loss in Losses(x))
        {
            costs += loss * WorthOfThing;
            if (costs >= most) break;
        }
        return costs;
    }

    /// <summary>Something would be gone there but for a rim, or half of a face.</summary>
    /// <param name="counts">Whether that one counts.</param>
    public bool IsFullAt(float x, Func<IObject, bool> counts) => IsGone(line.Thing, OwnLossAt(x, counts))
        || behind.Exists(other => counts(other.Who) && IsGone(other.Who, other.Loss(appearance, line.PlaceAt(x))));

    public Spot SpotAt(float x) => new(line.Foot, line.Depth, x);

    /// <summary>It is gone but for a rim, or half of a face.</summary>
    public static bool IsGone(IObject thing, float loss) => loss > (thing is IInhabitant ? HalfAFace : NearlyAll);

    /// <summary>What is lost if it stands there, of itself and of each behind it.</summary>
    IEnumerable<float> Losses(float x)
    {
        yield return OwnLossAt(x, _ => true);
        // Of the toys behind somebody only one counts, or she would leap over her neighbours to spare a heap of them.
        float ofToys = 0;
        foreach (var other in behind)
            if (other.Loss(appearance, line.PlaceAt(x)) is var loss && other.IsMinor) ofToys = Math.Max(ofToys, loss);
            else yield return loss;
        yield return ofToys;
    }

    float OwnLossAt(float x, Func<IObject, bool> counts)
    {
        var place = line.PlaceAt(x);
        var there = appearance.WholeAt(place);
        var screens = before.FindAll(screen => screen.Area.Overlaps(there) && counts(screen.Owner));
        return line.Thing.Loss(Sight.ShareInSight(screens, appearance.PointsAt(place)), line.IsChosen);
    }
}
