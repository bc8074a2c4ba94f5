namespace Wuvi.Core.Landings;

/// <summary>
/// Where a thing that comes down on the floor is seen, and what stood there is still seen: before whatever would hide it, and a little
/// aside from what it would hide. Places are those of its foot.
/// </summary>
/// <param name="nearest">It is no farther away than that, for it comes down before some furniture.</param>
public sealed class FreeFloor(IObject thing, IEMainGround floor, float nearest = float.PositiveInfinity)
{
    /// <summary>Of several places a thing comes to one that is a unit farther from the first only to cover so much less of the others.</summary>
    const float WorthOfWay = 0.2f;

    /// <summary>For a thing to come down before a part of somebody is as bad as before so many things; friends stand closer together.</summary>
    const float WorthOfFriend = 40, AmongFriends = 2;

    /// <summary>Of several places so many are asked in full.</summary>
    const int PlacesToAsk = 4;

    /// <summary>Of two places that are as free, a thing comes to the one that the child sees just now.</summary>
    const float OutOfView = 0.02f;

    /// <summary>How far before what would hide it a thing lands.</summary>
    const float StepIntoSight = 0.25f;

    /// <summary>At the picture's edge a thing may be nearer, as if it stood so far below that, to be before whoever is there.</summary>
    const float BelowEdge = 0.2f;

    /// <summary>A step forward is seen less than one aside of the same length, for the floor is seen aslant.</summary>
    const float WorthOfForward = 0.3f;

    /// <summary>How far before whoever stands there is just before her.</summary>
    const float JustBefore = 0.05f;

    /// <summary>In parts of a face.</summary>
    const float ChinToMouth = 0.3f;

    readonly InteractiveSystem room = floor.GetISystem()!;
    readonly Bounds box = thing.FinalBox;
    readonly Dictionary<float, Row> rows = [];

    List<IObject> Things => field ??= Scenery.Around(thing).Things.FindAll(other => !other.Node.IsWithin(thing.Node));

    public float DepthAt(float foot) => Math.Min(floor.GetZOrder(foot), nearest);

    /// <summary>That place, or of several the emptiest near the first. It may end before that, and a little aside.</summary>
    public Spot Best(IEnumerable<Vector2> wished)
    {
        List<Vector2> places = [.. wished.Select(place => new Vector2(InRoom(place.X, place.Y), place.Y))];
        // To ask whom it would hide takes long, and the emptiest place is nearly always free.
        var (place, least) = (places[0], float.PositiveInfinity);
        foreach (var other in places.Count > 1 ? Emptiest(places) : places)
        {
            var (found, costs) = InSight(other);
            float all = costs + Vector2.Distance(found, places[0]) * WorthOfWay;
            if (all < least) (place, least) = (found, all);
            if (costs == 0) break;
        }
        // The depth is that of the height asked for, so that it lies in front of somebody at the very edge too.
        return new(Math.Max(place.Y, floor.bottomLimit), DepthAt(place.Y), place.X);
    }

    /// <summary>The few that are covered least, and near the first.</summary>
    List<Vector2> Emptiest(List<Vector2> places)
    {
        var first = places[0];
        float worthOfFriend = thing is IInhabitant ? AmongFriends : WorthOfFriend;
        var others = Things.ConvertAll(other => (Box: Neighbour.AtRest(other), Worth: other is IInhabitant ? worthOfFriend : 1));
        return [.. places.OrderBy(place =>
        {
            var area = Sight.PlaceOf(thing, place.X, Math.Clamp(place.Y, floor.bottomLimit, floor.Top));
            return Vector2.Distance(place, first) * WorthOfWay + (IsSeenAt(place.X) || !IsSeenAt(first.X) ? 0 : OutOfView)
                + others.Sum(other => area.Shared(other.Box) / Math.Min(Area(area), Area(other.Box)) * other.Worth);
        }).Take(PlacesToAsk)];

        static float Area(Bounds box) => box.Size.X * box.Size.Y;
    }

    /// <summary>Before furniture that would hide it there, and then past whoever stands on the floor.</summary>
    (Vector2 Place, float Costs) InSight(Vector2 wished) =>
        Past(wished.X, FootAt(wished.X, Math.Clamp(wished.Y, floor.bottomLimit - BelowEdge, floor.Top)));

    /// <summary>That place, or the smallest step from there, aside or forward, by which nothing is lost.</summary>
    /// <returns>The place, and the way there with what is lost, as if that were a way too: nothing, if the first one is free.</returns>
    public (Vector2 Place, float Costs) Past(float x, float foot)
    {
        // Furniture stays where it is put.
        if (room.IsRestoring || thing is IOWrapper) return (new(x, foot), 0);
        x = InRoom(x, foot);
        var (best, least) = RowAt(foot).Best(x);
        var place = new Vector2(best, foot);
        if (least == 0) return (place, 0);
        var before = Scenery.Around(thing).Before(thing, DepthAt(foot), Sight.PlaceOf(thing, x, foot))
            .Select(screen => WholeOf(screen.Owner)).Where(IsLooseOnFloor).Select(other => other.Bottom)
            .Concat(BelowFaces(x, foot)).Distinct().OrderDescending();
        foreach (float other in before)
        {
            float lower = FootAt(x, Math.Max(floor.bottomLimit, Math.Min(foot, other - JustBefore)));
            // Where the floor ends before that, she still covers a chin or a mouth. What is missing counts like a way aside.
            float forward = (foot - lower) * WorthOfForward + Math.Max(0, floor.bottomLimit - other);
            if (forward >= least) break;
            var (aside, costs) = RowAt(lower).Best(x, least - forward);
            if (forward + costs < least) (place, least) = (new(aside, lower), forward + costs);
        }
        return (place, least);
    }

    /// <summary>
    /// A full sofa turns her away right before the faces of those who sit there: the heights at which her hair or hat is below the mouth of
    /// one of them.
    /// </summary>
    IEnumerable<float> BelowFaces(float x, float foot)
    {
        if (!float.IsFinite(nearest)) return [];
        var place = Sight.PlaceOf(thing, x, foot);
        float height = Scenery.Around(thing).AppearanceOf(thing).WholeAt(default).Top - box.Bottom;
        return Scenery.Around(thing).Friends.Where(friend => friend.Parent != null).Select(friend => ((IInhabitant)friend).Face)
            .Where(place.Overlaps).Select(face => face.Bottom + ChinToMouth * face.Size.Y - height);
    }

    /// <summary>The wished height, or the next lower one at which hardly anything of it is hidden.</summary>
    public float FootAt(float x, float foot)
    {
        // A chair may well stand behind a table, but not be lost there.
        List<IOWrapper> furniture = thing is IOWrapper ? [] : [.. room.Node.GetImmediateIEntities<IOWrapper>()];
        foreach (var piece in furniture.OrderByDescending(piece => piece.Bottom))
        {
            var place = Sight.PlaceOf(thing, x, foot);
            if (piece.FrontOver(Bounds.Around(place.Centre, place.Size / 2)) is { } front && front < DepthAt(foot) && front > floor.startZ)
                foot = Before(Math.Min(floor.HeightAt(front), piece.Bottom));
        }
        if (room.IsRestoring) return foot;
        // What is held out to somebody in a seat or a machine, who does not keep it, comes down before that.
        var middle = Sight.PlaceOf(thing, x, foot).Centre;
        var sitter = room.Objects.Find(other =>
            other is { IsCharacter: true, Parent: { } seat } && seat.Bottom < foot && other.IsOverlapPoint(middle));
        if (sitter != null) foot = Before(sitter.Parent!.Bottom);
        // What falls behind a cow, a boat or a pan on its fire would be lost to the child who has let it go.
        while (foot > floor.bottomLimit && thing.HiderAt(x, foot, DepthAt(foot), CannotBePassed) is { } hider)
            foot = Before(Math.Min(foot, WholeOf(hider).Bottom));
        return foot;
    }

    static IObject WholeOf(IObject part) => part.Node.SelfAndAncestors().Select(node => node.Get<IObject>()).OfType<IObject>().Last();

    static bool IsLooseOnFloor(IObject other) => WholeOf(other) is { Parent: null, IsLoose: true } and not IOWrapper;

    /// <summary>Before furniture a thing comes first of all, and then past whoever stands on the floor.</summary>
    public static bool CannotBePassed(IObject other) => !other.IsMoving && !IsLooseOnFloor(other);

    float Before(float other) => Math.Max(floor.bottomLimit, other - StepIntoSight);

    /// <summary>That x, or the nearest at which it is seen and hides nobody who was.</summary>
    public float XAside(float x, float foot) =>
        // Furniture stays where it is put.
        room.IsRestoring || thing is IOWrapper ? x : RowAt(foot).Best(InRoom(x, foot)).X;

    /// <summary>In somebody's hand there it would be before her neighbour, or before what stands on the floor or in a seat.</summary>
    /// <param name="isGone">Only whoever would be gone counts.</param>
    public bool IsLostBehind(Node somebody, Vector2 middle, bool isGone = false)
    {
        var held = new Line(thing, float.NegativeInfinity, somebody.Position.Z, Things.FindAll(IsBeside),
            other => Line.IsFarther(other, somebody.Position.Z));
        var (appearance, place) = (Scenery.Around(thing).AppearanceOf(thing), middle - box.Centre);
        return Neighbour.Behind(held).Exists(other => !other.Who.Node.IsWithin(somebody)
            && other.Loss(appearance, place) is var loss && (isGone ? Row.IsGone(other.Who, loss) : loss >= Sight.Lost));
    }

    float InRoom(float x, float foot) => floor.InRoom(thing, thing.PositionAfterSettingBottom(foot).SetX(x)).X;

    /// <summary>The floor at that height.</summary>
    Row RowAt(float foot)
    {
        if (rows.TryGetValue(foot, out var known)) return known;
        float depth = DepthAt(foot), height = Math.Max(foot, floor.bottomLimit);
        var line = Line.ByDepth(thing, height, depth, Things.FindAll(IsBeside));
        // The finger has not let it go there, but over the furniture.
        if (float.IsFinite(nearest)) line = line with { IsChosen = false };
        var area = new Bounds(new(floor.leftLimit, height), new(floor.rightLimit, height + box.Size.Y));
        var scenery = Scenery.Around(thing);
        var before = scenery.Before(thing, depth, area);
        before.RemoveAll(screen => scenery.IsPassing(screen.Owner));
        // It does not go out of sight, nor onto a strip from which it would be sent away.
        return rows[foot] = new(line, before, wished =>
            wished > Everywhere.Left && wished < Everywhere.Right && (IsSeenAt(wished) || !IsSeenAt(thing.Position.X))
                && !Scenery.Around(thing).Barriers.Exists(barrier => IsOn(barrier, wished)) ? wished : null);

        // They feel how far it can be touched.
        bool IsOn(IEntity barrier, float place)
        {
            var reach = thing.InteracteeCollider.Bounds;
            float way = place - thing.Position.X;
            return barrier.Top > foot && barrier.Left < reach.Right + way && barrier.Right > reach.Left + way;
        }
    }

    /// <summary>Between which x it stands wholly in the room, and not behind the drawer's handle.</summary>
    (float Left, float Right) Everywhere => (floor.leftLimit - box.Left, floor.rightLimit - IEMainGround.HandleCorner - box.Right);

    /// <summary>The same for what the child sees just now.</summary>
    (float Left, float Right) InView
    {
        get
        {
            float eye = room.CameraPosition.X, half = room.cameraSize.X / 2;
            return (Math.Max(Everywhere.Left, eye - half - box.Left),
                Math.Min(Everywhere.Right, eye + half - IEMainGround.HandleCorner - box.Right));
        }
    }

    bool IsSeenAt(float x) => x >= InView.Left && x <= InView.Right;

    /// <summary>
    /// On the floor, also in a seat or a pit there; but not on a board or in a basket behind it, nor on a plate or on somebody there.
    /// </summary>
    bool IsBeside(IObject other)
    {
        var holder = other.Parent;
        while (holder?.Parent is { } below) holder = below;
        return other.Node.GetAbove<IInhabitant>() == null
            && (holder is null or IOChair || (holder is not (IEGroundSurface or IOContainer) && other.Bottom < floor.Top));
    }
}
