namespace Wuvi.Core.Landings;

/// <summary>All that is seen and touched in a room, as it is just now: gathered once, for whoever asks at many places.</summary>
public sealed class Scenery
{
    /// <summary>How opaque a layer must be to hide others: anything fainter is glass, or a glow.</summary>
    public const float Faintest = 0.3f;

    readonly List<Screen> screens;
    readonly Dictionary<IObject, Appearance> appearances = [];
    readonly Dictionary<(IObject, IObject), List<Vector2>> found = [];

    public Scenery(InteractiveSystem room)
    {
        Dictionary<IObject, bool> there = [];
        var objects = room.Objects.FindAll(IsThere);
        Friends = objects.FindAll(thing => thing is IInhabitant);
        var touched = objects.Where(TakesPress)
            .Select(thing => new Screen(thing, thing.Node, thing.Node.DrawnWith, thing.TouchCollider.Bounds, null));
        var drawn = from layer in SpriteRenderer.DrawnBelow(room.Node)
                    where layer.tint.A > Faintest && layer.Node.Position.Z > InteractiveSystem.DRAG_Z_ORDER
                    let owner = layer.Node.GetAbove<IObject>()
                    where owner != null && IsThere(owner)
                    let imprint = layer.Imprint
                    select new Screen(owner, layer.Node, layer.Node.DrawnWith, imprint.Area, imprint);
        screens = [.. touched, .. drawn];

        // What a finger holds is on its way, and the drawer belongs to the view and goes on with it.
        bool IsThere(IObject thing) => there.TryGetValue(thing, out bool known) ? known
            : there[thing] = !thing.IsSelected && thing.Node.GetAbove<Camera>() == null;
    }

    /// <summary>All people and animals, but for those in the drawer.</summary>
    public List<IObject> Friends { get; }

    public Appearance AppearanceOf(IObject thing) =>
        appearances.TryGetValue(thing, out var known) ? known : appearances[thing] = new(thing);

    /// <summary>Where a thing is found, or will be if it is on its way, while that other one is away.</summary>
    public List<Vector2> PointsWithout(IObject thing, IObject away)
    {
        if (found.TryGetValue((thing, away), out var known)) return known;
        return found[(thing, away)] = thing.PointsBefore(screen => !screen.Node.IsWithin(away.Node));
    }

    /// <summary>That of the room in which a thing is.</summary>
    public static Scenery Around(IObject thing) => thing.GetISystem()!.KeptScenery?.Value ?? new(thing.GetISystem()!);

    /// <summary>Asks something that moves nothing: so all that is seen in the room is gathered once at most.</summary>
    public static T Still<T>(IObject thing, Func<T> ask)
    {
        if (thing.GetISystem() is not { KeptScenery: null } room) return ask();
        try
        {
            room.KeptScenery = new(() => new(room));
            return ask();
        }
        finally
        {
            room.KeptScenery = null;
        }
    }

    /// <summary>All that would be before a thing which comes down at that depth, and reaches into that area.</summary>
    /// <param name="holder">Furniture on which the thing is to stand. It takes no press meant for that, but may be drawn before it.</param>
    public List<Screen> Before(IObject thing, float depth, Bounds area, IEntity? holder = null) =>
        Among(thing, area, screen => screen.StepBeside(holder) < DepthStep.Of(depth), holder);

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
        screens.FindAll(screen => screen.Area.Overlaps(area) && isNearer(screen)
            && !(screen.Ink == null && holder?.Node.IsWithin(screen.Owner.Node) == true)
            && !screen.Owner.Node.IsWithin(thing.Node) && !thing.Node.IsWithin(screen.Owner.Node));

    /// <summary>What is drawn at that point. The red light of an alarm is before all that can be carried, and hides nothing.</summary>
    public IEnumerable<Screen> DrawnAt(Vector2 point) => screens.Where(screen => screen.Ink != null && screen.IsAt(point));

    /// <summary>Both of a thing that stands before another.</summary>
    public IEnumerable<Screen> Of(IObject thing) => screens.Where(screen => screen.Owner == thing);

    /// <summary>A finger there gets hold of it, and not of what is behind.</summary>
    static bool TakesPress(IObject other) => other.TouchCollider.IsLive
        && (other is not IOWrapper || other.GetISystem()!.IsCreateMode)
        && other is not (IOTapTarget or IOSimpleTap { IsStatic: true } or IOContainer { IsStatic: true });

    /// <summary>Something before others: to the eye where it is drawn, to a finger where it can be touched.</summary>
    /// <param name="Whole">What it is drawn with.</param>
    /// <param name="Ink">Left out where it is touched.</param>
    public sealed record Screen(IObject Owner, Node Node, Node Whole, Bounds Area, Imprint? Ink)
    {
        /// <summary>How far away it is.</summary>
        public int Step { get; } = DepthStep.Of(Whole.Position.Z);

        /// <summary>The same beside what is on that holder, which may be drawn with it.</summary>
        public int StepBeside(IEntity? holder) => holder?.Node.IsWithin(Whole) == true ? DepthStep.Of(Node.Position.Z) : Step;

        public bool IsAt(Vector2 point) => Area.Contains(point) && (Ink?.HasInkAt(point) ?? Owner.TouchCollider.Contains(point));
    }
}
