namespace Wuvi.Core.Landings;

/// <summary>How things come down on the floor: each where a finger finds it, and where it hides nothing.</summary>
public static class ComingDown
{
    /// <summary>How far before a machine its things come down; and how far before other furniture what that does not take.</summary>
    public const float BeforeMachine = 0.9f, BeforeFurniture = 0.4f;

    /// <summary>How much nearer than furniture a thing lies at its foot: some have a front that is 1 nearer than their middle.</summary>
    const float BeforeHull = 1.01f;

    /// <summary>A seat at the floor's far edge may have its feet drawn so far beyond that.</summary>
    const float NearlyOnTheFloor = 0.15f;

    /// <summary>The longest step out of half sight.</summary>
    const float LongestStep = 0.6f;

    /// <summary>Places before a machine, in widths of the thing to the left and right, and how far before the first row.</summary>
    static readonly float[] Columns = [0, 1.15f, -1.15f, 2.3f, -2.3f, 3.45f, -3.45f, 4.6f, -4.6f, 5.75f, -5.75f], Rows = [0, 1.1f];

    /// <summary>It comes down there, or at the best of several places. They are those of its foot.</summary>
    public static void LetFall(this IEMainGround floor, IObject thing, params IEnumerable<Vector2> places)
    {
        floor.GetISystem()!.SaveSoon();
        thing.ComeDownAt(() => new FreeFloor(thing, floor).Best(places));
    }

    /// <summary>It comes down at that height, straight below it or at that x.</summary>
    public static void LetFall(this IEMainGround floor, IObject thing, float foot, float? x = null) =>
        floor.LetFall(thing, new Vector2(x ?? thing.Position.X, foot));

    /// <summary>Where it would come down there, for who takes it to the floor in a way of its own, such as by parachute.</summary>
    public static Vector3 PlaceOn(this IEMainGround floor, IObject thing, Vector2 wished)
    {
        var place = Scenery.Still(thing, () => new FreeFloor(thing, floor).Best([wished]));
        return thing.PositionAfterSettingBottom(place.Foot).SetX(place.X).SetZ(place.Depth);
    }

    /// <summary>A machine gives a thing: it comes down on a free place before that.</summary>
    /// <param name="foot">The height of the first row; left out, well before the machine's foot.</param>
    public static void LetFallBefore(this IEntity machine, IObject thing, float? foot = null)
    {
        float first = foot ?? Math.Min(machine.Bottom, machine.OwnFloor.Top) - BeforeMachine;
        thing.SetParent(null);
        machine.OwnFloor.LetFall(thing,
            Rows.SelectMany(row => Columns.Select(column => new Vector2(thing.Position.X + column * thing.Width, first - row))));
    }

    /// <summary>Furniture does not take a thing: it comes straight down before that, or stays lower if it is.</summary>
    public static void TurnAway(this IEntity furniture, IObject thing, float foot)
    {
        var (floor, x) = (furniture.OwnFloor, thing.Position.X);
        var free = new FreeFloor(thing, floor, furniture.Node.Position.Z - BeforeHull);
        foot = Math.Min(foot, thing.Bottom);
        // On a stage there is no floor to lie on, but the chair that stands there has a foot.
        thing.ComeDownAt(() => foot < floor.Top + NearlyOnTheFloor ? free.Best([new(x, foot)])
            : new(foot, free.DepthAt(foot), free.XAside(x, foot)));
    }

    /// <summary>It comes down on a line that is neither floor nor board, such as a tightrope, at the nearest free place.</summary>
    public static void LetFallTo(this IEntity place, IObject thing, Line line) => thing.ComeDownAt(() =>
    {
        var at = line.PlaceAt(thing.Along(place, line, thing.Position.X));
        return new(at.Y + thing.FinalBox.Bottom, line.Depth, at.X);
    });

    /// <summary>What lies on the floor comes before whatever hides it, and beside what it hides itself.</summary>
    public static void BringIntoSight(this IEMainGround floor, IObject thing) =>
        floor.LieAt(thing, Scenery.Still(thing, () => floor.WhereInSight(thing)));

    /// <summary>Where on the floor a thing is seen, as near as can be to where it is.</summary>
    public static Spot WhereInSight(this IEMainGround floor, IObject thing)
    {
        var free = new FreeFloor(thing, floor);
        // A jug that was tilted is still to stand up.
        float x = thing.Position.X, foot = Math.Clamp(thing.FinalFoot, floor.bottomLimit, floor.Top), inSight = free.FootAt(x, foot);
        bool isHidden = IsCutInHalf(floor, thing)
            || thing.HiderAt(x, foot, floor.GetZOrder(foot), FreeFloor.CannotBePassed) != null;
        // Somebody is seen well enough behind a table. Nobody aims at the narrow strip behind a cupboard.
        if (isHidden || (thing is not IInhabitant && foot - inSight <= LongestStep)) foot = inSight;
        var (place, _) = free.Past(x, foot);
        return new(place.Y, floor.GetZOrder(place.Y), place.X);
    }

    /// <summary>It comes to that place on the floor, unless it is there.</summary>
    public static void LieAt(this IEMainGround floor, IObject thing, Spot place)
    {
        if (place.Foot < thing.FinalFoot || place.X != thing.Position.X) thing.ComeDownAt(() => place);
    }

    /// <summary>For a vehicle back in its place, or furniture that is put down: nothing on the floor may vanish behind it.</summary>
    public static void BringOutFromBehind(this IEMainGround floor, IEntity vehicle)
    {
        foreach (var thing in vehicle.GetISystem()!.Things.Where(thing => thing != vehicle && floor.Bears(thing)
            && thing is { Parent: null, IsSelected: false } and not IOWrapper && thing.IsOverlapAABB(vehicle)))
            floor.BringIntoSight(thing);
    }

    /// <summary>Somebody has sat down, or stands on a place for one: whom she hides there steps out from behind her.</summary>
    /// <param name="spared">Those who have stepped out already.</param>
    public static void SpareThoseBehind(this IObject somebody, params IObject[] spared) =>
        somebody.After(Wait.Until(() => !somebody.IsMoving), () => somebody.SpareNextBehind(spared));

    static void SpareNextBehind(this IObject somebody, IObject[] spared)
    {
        // A finger may have taken her again.
        if (somebody is { IsSelected: true } or { Parent: null }) return;
        var floor = somebody.OwnFloor;
        var behind = somebody.GetISystem()!.Things.FindAll(other => other is { IsSelected: false, IsMoving: false }
            && !spared.Contains(other) && !somebody.Node.IsWithin(other.Node) && other.IsOverlapAABB(somebody)
            // On a blanket, too; but whoever came to the same place before her stays there.
            && (other.Parent == null ? floor.Bears(other)
                : other.Parent is IEGround and not (IWater or IETableTop) && other.Parent != somebody.Parent));
        var next = Scenery.Still(somebody, () => behind.Find(other => new Neighbour(other, somebody).IsLostBehindIt()));
        if (next == null) return;
        next.SetParent(null);
        // To her left or right, and not before her.
        float half = next.FinalBox.Size.X / 2;
        floor.LetFall(next, new[] { somebody.Left - half, somebody.Right + half }
            .OrderBy(x => Math.Abs(x - next.Position.X)).Select(x => new Vector2(x, next.Bottom)));
        // One after the other, so that the second does not end behind the first.
        next.After(Wait.Until(() => !next.IsMoving), () => somebody.SpareThoseBehind([.. spared, next]));
    }

    /// <summary>Every way down ends here: first the place is found, then the thing goes there. With none it stays where it is.</summary>
    static void ComeDownAt(this IObject thing, Func<Spot?> find)
    {
#pragma warning disable RS0030
        if (Scenery.Still(thing, find) is { } place) thing.DropTo(place.Foot, place.Depth, place.X);
#pragma warning restore RS0030
    }

    /// <summary>Her feet are before a stand, and its front would be drawn over the rest of her.</summary>
    static bool IsCutInHalf(IEMainGround floor, IObject somebody) => somebody is IInhabitant
        && floor.GetISystem()!.Node.GetImmediateIEntities<IOWrapper>().Any(piece => piece.Bottom > somebody.Bottom + Collider.Slack
            && piece.FrontOver(somebody.MainCollider.Bounds) < floor.GetZOrder(somebody.Bottom));
}
