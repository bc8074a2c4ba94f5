namespace Wuvi.Core.Landings;

/// <summary>
/// Where a thing that comes down on the floor is seen, and what stood there is still seen: before whatever would hide it, and a little
/// aside from what it would hide. Places are those of its foot. To ask changes nothing.
/// </summary>
/// <param name="nearest">It is no farther away than that, for it comes down before some furniture.</param>
public sealed class FreeFloor(IObject thing, IEMainGround floor, float nearest = float.PositiveInfinity)
{
    /// <summary>How far aside, in its own widths, a thing may go to hide no other one.</summary>
    const float FarthestAside = 1.5f;

    /// <summary>How much more of others somebody may hide to be put down a unit nearer to where the finger has let go.</summary>
    const float WorthOfWay = 0.08f;

    /// <summary>Of two places that are as free, a thing comes to the one that the child sees just now.</summary>
    const float OutOfView = 0.02f;

    /// <summary>How far before what would hide it a thing lands.</summary>
    const float StepIntoSight = 0.25f;

    readonly InteractiveSystem room = floor.GetISystem()!;
    readonly Bounds box = thing.FinalBox;

    public float DepthAt(float foot) => Math.Min(floor.GetZOrder(foot), nearest);

    /// <summary>
    /// The first of those places where it hides nothing, or the one where it hides the least. It may end before that, and a little aside.
    /// </summary>
    public Vector2 Nearest(IEnumerable<Vector2> wished)
    {
        var places = wished.ToList();
        // Without a choice nobody need be asked, and in a crowd that would take long.
        var others = places.Count == 1 ? [] : room.ThingsAndStrayParts.FindAll(other => other != thing).ConvertAll(FreePlace.AtRest);
        // Whom the child lets go stays near the first of them; what a machine gives lies free.
        float wayCosts = thing is IInhabitant && thing.IsCarried ? WorthOfWay : 0, least = float.PositiveInfinity;
        Vector2 first = places[0], best = first;
        foreach (var place in places)
        {
            var foot = place with { Y = FootAt(place.X, Math.Min(place.Y, floor.Top)) };
            var area = Sight.PlaceOf(thing, foot.X, Math.Max(foot.Y, floor.bottomLimit));
            float costs = Math.Abs(foot.X - first.X) * wayCosts + (IsSeenAt(foot.X) || !IsSeenAt(first.X) ? 0 : OutOfView)
                + others.Sum(other => area.Shared(other) / Math.Min(Area(area), Area(other)));
            if (costs < least) (best, least) = (foot, costs);
            if (least == 0) break;
        }
        return best with { X = XAside(best.X, best.Y) };

        static float Area(Bounds box) => box.Size.X * box.Size.Y;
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

    /// <summary>
    /// That x, or the nearest at which a thing hides no other thing, and somebody nobody else: they would seem to have vanished.
    /// </summary>
    public float XAside(float x, float foot)
    {
        // Whom a barrier or a machine sends somewhere, it has sent to the right place. Furniture stays where it is put.
        if (room.IsRestoring || thing is IOWrapper || (thing is IInhabitant && !thing.IsCarried)) return x;
        var others = room.Things.FindAll(IsBeside).ConvertAll(FreePlace.AtRest).FindAll(other => other.Bottom > foot - Collider.Slack);
        // Nor does it go out of sight.
        var (left, right) = IsSeenAt(x) ? InView : Everywhere;
        return Enumerable.Range(0, (int)(Math.Max(box.Size.X, 1) * FarthestAside / FreePlace.Step) + 1)
            .SelectMany(step => (float[])[x - step * FreePlace.Step, x + step * FreePlace.Step])
            .Where(place => place == x || (place > left && place < right && thing.HiderAt(place, foot, DepthAt(foot)) == null))
            .FirstOrDefault(place => !others.Exists(other => thing.Hides(Sight.PlaceOf(thing, place, foot), other)), x);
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
    bool IsBeside(IObject other) => other != thing && other is { IsSelected: false, TouchCollider.IsLive: true }
        && other.IsCharacter == thing.IsCharacter
        && (other.Parent is null or IOChair || other is IInhabitant
            || (other.Parent is not (IEGroundSurface or IOContainer) && other.Bottom < floor.Top));
}
