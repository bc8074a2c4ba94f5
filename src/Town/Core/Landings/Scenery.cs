using Wuvi.Core.Barriers;

namespace Wuvi.Core.Landings;

/// <summary>All that is seen and touched in a room at one moment: gathered once, for whoever asks at many places.</summary>
public sealed class Scenery
{
    /// <summary>How opaque a layer must be to hide others: anything fainter is glass, or a glow.</summary>
    public const float Faintest = 0.3f;

    readonly InteractiveSystem room;
    readonly bool looksAhead;
    readonly List<Screen> screens = [];
    readonly Dictionary<IObject, Appearance> appearances = [];
    readonly Dictionary<(IObject, IObject), List<Vector2>> found = [];

    /// <param name="looksAhead">
    /// Whatever still falls or glides counts where that ends. In a crowd hundreds do: only who is let go by a finger looks at each.
    /// </param>
    public Scenery(InteractiveSystem room, bool looksAhead)
    {
        (this.room, this.looksAhead) = (room, looksAhead);
        var objects = room.Objects.FindAll(thing => !thing.IsSelected && !thing.Node.IsWithin(room.Camera.Node));
        Friends = objects.FindAll(thing => thing is IInhabitant);
        Things = objects.FindAll(thing => thing is { PrefabGuid: not "", IsLoose: true } || thing.AsLoosePart is { HomeParent: null });
        foreach (var thing in objects.Where(TakesPress))
            screens.Add(new(thing, thing.Node, thing.Node.DrawnWith, thing.TouchCollider.Bounds, null, WayOf(thing)));
        AddDrawn(room.Node, null, null, default);
    }

    /// <summary>What is drawn in each column, a unit wide: points are asked for far more often than areas.</summary>
    ILookup<int, Screen> Columns => field ??= screens.Where(screen => screen.Ink != null)
        .SelectMany(screen => Enumerable.Range(Column(screen.Area.Left), Column(screen.Area.Right) - Column(screen.Area.Left) + 1)
            .Select(column => (column, screen))).ToLookup(place => place.column, place => place.screen);

    ILookup<IObject, Screen> Parts => field ??= screens.ToLookup(screen => screen.Owner);

    /// <summary>All people and animals, but for those in the drawer.</summary>
    public List<IObject> Friends { get; }

    /// <summary>All that can be carried, also parts that a child has taken off their places, but not what is behind shut doors.</summary>
    public List<IObject> Things { get; }

    /// <summary>Strips of the floor on which nothing may lie.</summary>
    public List<IEntity> Barriers { get; } = [];

    public Appearance AppearanceOf(IObject thing) =>
        appearances.TryGetValue(thing, out var known) ? known : appearances[thing] = new(thing);

    /// <summary>Where a thing is found, or will be if it is on its way, while that other one is away.</summary>
    public List<Vector2> PointsWithout(IObject thing, IObject away)
    {
        if (found.TryGetValue((thing, away), out var known)) return known;
        return found[(thing, away)] = thing.PointsBefore(screen => !screen.Node.IsWithin(away.Node));
    }

    /// <summary>That of the room in which a thing is.</summary>
    public static Scenery Around(IObject thing) => thing.GetISystem()!.KeptScenery?.Value ?? new(thing.GetISystem()!, thing.IsCarried);

    /// <summary>Asks something that moves nothing: so all that is seen in the room is gathered once at most.</summary>
    public static T Still<T>(IObject thing, Func<T> ask)
    {
        if (thing.GetISystem() is not { KeptScenery: null } room) return ask();
        try
        {
            room.KeptScenery = new(() => new(room, thing.IsCarried));
            return ask();
        }
        finally
        {
            room.KeptScenery = null;
        }
    }

    /// <summary>All that would be before a thing which comes down at that depth, and reaches into that area.</summary>
    /// <param name="holder">Furniture on which the thing is to stand. It takes no press meant for that, but may be drawn before it.</param>
    /// <param name="bearer">What the thing is to be drawn with; left out, the holder.</param>
    public List<Screen> Before(IObject thing, float depth, Bounds area, IEntity? holder = null, Node? bearer = null) =>
        Among(thing, area, screen => screen.StepBeside(holder).CompareTo(DepthStep.Of(depth)) switch
        {
            < 0 => true,
            // Just as near. On the floor who comes last is before the others, but what is on a holder is drawn with that.
            0 => (bearer ?? holder?.Node) is { } whole && !screen.Whole.IsWithin(whole) && screen.Whole.IsDrawnBefore(whole),
            _ => false,
        }, holder);

    /// <summary>All that is before a thing where it stands.</summary>
    public List<Screen> BeforeAtRest(IObject thing, Bounds area)
    {
        var whole = thing.Node.DrawnWith;
        int step = DepthStep.Of(whole.Position.Z);
        // To compare all that is drawn together takes longer, and is seldom needed.
        return Among(thing, area,
            screen => screen.Whole == whole || screen.Step == step ? screen.Node.IsDrawnBefore(thing.Node) : screen.Step < step);
    }

    List<Screen> Among(IObject thing, Bounds area, Func<Screen, bool> isNearer, IEntity? holder = null) =>
        // A panel that is open before the room is soon away.
        screens.FindAll(screen => screen.Area.Overlaps(area) && isNearer(screen) && room.Foreground.Value?.Separates(screen.Node, thing.Node) != true
            && !(screen.Ink == null && holder?.Node.IsWithin(screen.Owner.Node) == true)
            && !screen.Owner.Node.IsWithin(thing.Node) && !thing.Node.IsWithin(screen.Owner.Node));

    /// <summary>What is drawn at that point.</summary>
    public IEnumerable<Screen> DrawnAt(Vector2 point) => Columns[Column(point.X)].Where(screen => screen.IsAt(point));

    static int Column(float x) => (int)MathF.Floor(x);

    /// <summary>All of a thing that stands before another, with what it holds or bears.</summary>
    public IEnumerable<Screen> Of(IObject thing) => thing.Node.GetAllBelow<IObject>().SelectMany(part => Parts[part]);

    /// <param name="owner">The innermost thing that the node is part of.</param>
    /// <param name="group">The outermost group around it, which is drawn as a whole.</param>
    /// <param name="way">How far the owner still goes.</param>
    void AddDrawn(Node node, IObject? owner, Node? group, Vector2 way)
    {
        // The drawer belongs to the view and goes on with it.
        if (!node.Visible || !node.ActiveSelf || node == room.Camera.Node) return;
        if (node.Get<IObject>() is { } thing) (owner, way) = (thing, WayOf(thing));
        // What a finger holds is on its way.
        if (owner?.IsSelected == true) return;
        group ??= node.IsGroup ? node : null;
        foreach (var component in node.Components)
            if (component is IEBoundaries or IOGap) Barriers.Add((IEntity)component);
            // The red light of an alarm is before all that can be carried, and hides nothing.
            else if (owner != null && component is SpriteRenderer { sprite: not null } layer && layer.tint.A > Faintest
                && node.Position.Z > InteractiveSystem.DRAG_Z_ORDER && layer.Imprint is var imprint)
                screens.Add(new(owner, node, group ?? node, imprint.Area, imprint, way));
        foreach (var child in node.Children) AddDrawn(child, owner, group, way);
    }

    Vector2 WayOf(IObject thing) => looksAhead ? thing.WayToGo : default;

    /// <summary>It is only passing by, and nobody knows where that ends.</summary>
    public bool IsPassing(IObject thing) => thing.IsMoving && !(looksAhead && thing.KnowsItsWay);

    /// <summary>A finger there gets hold of it, and not of what is behind.</summary>
    static bool TakesPress(IObject other) => other.TouchCollider.IsLive
        && (other is not IOWrapper || other.GetISystem()!.IsCreateMode)
        && other is not (IOTapTarget or IOSimpleTap { IsStatic: true } or IOContainer { IsStatic: true });

    /// <summary>Something before others: to the eye where it is drawn, to a finger where it can be touched.</summary>
    /// <param name="Whole">What it is drawn with.</param>
    /// <param name="Now">Where it is.</param>
    /// <param name="Ink">Left out where it is touched.</param>
    /// <param name="Way">How far it still goes.</param>
    public sealed record Screen(IObject Owner, Node Node, Node Whole, Bounds Now, Imprint? Ink, Vector2 Way)
    {
        public Bounds Area { get; } = new(Now.Min + Way, Now.Max + Way);

        /// <summary>How far away it is.</summary>
        public int Step { get; } = DepthStep.Of(Whole.Position.Z);

        /// <summary>The same beside what is on that holder, which may be drawn with it.</summary>
        public int StepBeside(IEntity? holder) => holder?.Node.IsWithin(Whole) == true ? DepthStep.Of(Node.Position.Z) : Step;

        public bool IsAt(Vector2 point) => Area.Contains(point) && (Ink?.HasInkAt(point - Way) ?? Owner.TouchCollider.Contains(point - Way));
    }
}
