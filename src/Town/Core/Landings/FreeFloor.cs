using Wuvi.Core.Barriers;

namespace Wuvi.Core.Landings;

/// <summary>
/// Where a thing that comes down on the floor is seen, and what stood there is still seen: before whatever would hide it, and a little
/// aside from what it would hide. Places are those of its foot.
/// </summary>
/// <param name="nearest">It is no farther away than that, for it comes down before some furniture.</param>
public sealed class FreeFloor(IObject thing, IEMainGround floor, float nearest = float.PositiveInfinity)
{
    /// <summary>How far aside, in its own widths, a thing or a friend may go to hide nobody.</summary>
    const float FarthestAside = 1.5f, FarthestOfFriend = 5;

    /// <summary>How much more of others somebody may hide to be put down a unit nearer to where the finger has let go.</summary>
    const float WorthOfWay = 0.15f, WorthOfOwnWay = 0.05f;

    /// <summary>To come down before a part of somebody is as bad as before so many things; friends stand closer together.</summary>
    const float WorthOfFriend = 10, AmongFriends = 1;

    /// <summary>Of two places that are as free, a thing comes to the one that the child sees just now.</summary>
    const float OutOfView = 0.02f;

    /// <summary>A place at which it is not seen, or hides somebody, is taken only where there is no other.</summary>
    const float NotFree = 1;

    /// <summary>How far before what would hide it a thing lands.</summary>
    const float StepIntoSight = 0.25f;

    /// <summary>With so much in sight a thing is found on the floor.</summary>
    const float Enough = 0.44f;

    /// <summary>At the picture's edge a thing may be nearer, as if it stood so far below that, to be before whoever is there.</summary>
    const float BelowEdge = 0.2f;

    readonly InteractiveSystem room = floor.GetISystem()!;
    readonly Bounds box = thing.FinalBox;
    readonly Dictionary<float, Row> rows = [];

    public float DepthAt(float foot) => Math.Min(floor.GetZOrder(foot), nearest);

    /// <summary>
    /// The first of those places where it hides nothing, or the one where it hides the least. It may end before that, and a little aside.
    /// </summary>
    public Spot Best(IEnumerable<Vector2> wished)
    {
        List<Vector2> places = [.. wished.Select(place => place with { X = InRoom(place.X, place.Y) })];
        float worthOfFriend = thing is IInhabitant ? AmongFriends : WorthOfFriend;
        // Without a choice nobody need be asked, and in a crowd that would take long.
        var others = places.Count == 1 ? [] : room.ThingsAndStrayParts.FindAll(other => other != thing)
            .ConvertAll(other => (Box: Neighbour.AtRest(other), Worth: other is IInhabitant ? worthOfFriend : 1));
        // What the child lets go stays near the first of them, and so does who steps down; what a machine gives lies free.
        float wayCosts = thing.IsCarried ? WorthOfWay : thing is IInhabitant ? WorthOfOwnWay : 0, least = float.PositiveInfinity;
        Vector2 first = places[0], best = first;
        foreach (var place in places)
        {
            var foot = InSight(place with { Y = Math.Clamp(place.Y, floor.bottomLimit - BelowEdge, floor.Top) });
            var area = Sight.PlaceOf(thing, foot.X, Math.Max(foot.Y, floor.bottomLimit));
            float way = Math.Abs(foot.X - first.X) * wayCosts, costs = way + (IsSeenAt(foot.X) || !IsSeenAt(first.X) ? 0 : OutOfView)
                + others.Sum(other => area.Shared(other.Box) / Math.Min(Area(area), Area(other.Box)) * other.Worth)
                + (places.Count == 1 || RowAt(foot.Y).IsFree(foot.X) ? 0 : NotFree);
            if (costs < least) (best, least) = (foot, costs);
            if (costs == way) break;
        }
        // The depth is that of the height asked for, so that it lies in front of somebody at the very edge too.
        return new(Math.Max(best.Y, floor.bottomLimit), DepthAt(best.Y), best.X);

        static float Area(Bounds box) => box.Size.X * box.Size.Y;
    }

    /// <summary>Before what would hide it there, and aside from what it would hide. Aside it must be in sight, too.</summary>
    Vector2 InSight(Vector2 wished)
    {
        float foot = FootAt(wished.X, wished.Y), x = XAside(wished.X, foot);
        float lower = x == wished.X ? foot : FootAt(x, foot);
        return lower == foot ? new(x, foot) : new(XAside(wished.X, lower), lower);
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
        while (foot > floor.bottomLimit && thing.HiderAt(x, foot, DepthAt(foot)) is { } hider)
        {
            var whole = hider.Node.SelfAndAncestors().Select(node => node.Get<IObject>()).OfType<IObject>().Last();
            foot = Before(Math.Min(foot, whole.Bottom));
        }
        return foot;

        float Before(float other) => Math.Max(floor.bottomLimit, other - StepIntoSight);
    }

    /// <summary>That x, or the nearest at which it is seen and hides nobody who was.</summary>
    public float XAside(float x, float foot) =>
        // Furniture stays where it is put.
        room.IsRestoring || thing is IOWrapper ? x : RowAt(foot).Best(InRoom(x, foot));

    /// <summary>In somebody's hand there it would be before her neighbour, or before what stands on the floor or in a seat.</summary>
    public bool IsLostBehind(Node somebody, Vector2 middle)
    {
        var held = new Line(thing, float.NegativeInfinity, somebody.Position.Z, room.ThingsAndStrayParts.FindAll(IsBeside),
            other => Line.IsFarther(other, somebody.Position.Z));
        var (appearance, place) = (Scenery.Around(thing).AppearanceOf(thing), middle - box.Centre);
        return Neighbour.Behind(held).Exists(other => !other.Who.Node.IsWithin(somebody) && other.IsLostTo(appearance, place));
    }

    float InRoom(float x, float foot) => floor.InRoom(thing, thing.PositionAfterSettingBottom(foot).SetX(x)).X;

    /// <summary>The floor at that height.</summary>
    Row RowAt(float foot)
    {
        if (rows.TryGetValue(foot, out var known)) return known;
        float depth = DepthAt(foot), height = Math.Max(foot, floor.bottomLimit);
        var line = Line.ByDepth(thing, height, depth, room.ThingsAndStrayParts.FindAll(IsBeside));
        var area = new Bounds(new(floor.leftLimit, height), new(floor.rightLimit, height + box.Size.Y));
        var before = Scenery.Around(thing).Before(thing, depth, area);
        before.RemoveAll(screen => screen.Owner.IsMoving);
        return rows[foot] = new(line, before, PlacesAside, Enough);

        IEnumerable<float> PlacesAside(float x)
        {
            // It does not go out of sight, nor onto a strip from which it would be sent away.
            var (left, right) = IsSeenAt(x) ? InView : Everywhere;
            var barriers = room.Node.GetAllBelow<IEntity>().FindAll(entity => entity is IEBoundaries or IOGap);
            return Row.Aside(x, Math.Max(box.Size.X, 1) * (thing is IInhabitant ? FarthestOfFriend : FarthestAside))
                .Where(place => place > left && place < right && !barriers.Exists(barrier => IsOn(barrier, place)));
        }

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

    /// <summary>On the floor, also in a seat or a pit there; but not on a board or in a basket behind it.</summary>
    bool IsBeside(IObject other) => other is not IInhabitant && (other.Parent is null or IOChair
        || (other.Parent is not (IEGroundSurface or IOContainer) && other.Bottom < floor.Top));
}
