using Wuvi.Kit.Shows;
using Wuvi.Kit.Toys;

namespace Wuvi.Playing;

// Finding things and laying hands on them.
public sealed partial class Playtime
{
    const int TouchGrid = 9;
    const string NewestOf = "newest ";

    int handId;

    /// <summary>What plays unless a step names a finger: the first finger, or the mouse.</summary>
    public Finger Hand => Finger(handId);

    /// <summary>The x in the middle of the view.</summary>
    public float LookingAt => SceneLayout.ToDrawing(Scene.CameraPosition).X;

    public Finger Finger(int id) => new(this, id);

    /// <summary>From now on the mouse plays, or a finger again.</summary>
    public Playtime UseMouse(bool mouse = true)
    {
        handId = mouse ? Pointer.Mouse : 0;
        return this;
    }

    public List<IObject> Things => Scene.Things;

    /// <summary>A fixed object's id or a thing's name, perhaps followed by "/" and the name of one of its nodes.</summary>
    public Node Node(string name)
    {
        string[] steps = name.Split('/', 2);
        var whole = steps[0].StartsWith(NewestOf, StringComparison.Ordinal)
            ? Newest(steps[0][NewestOf.Length..]).Node
            : Scene.Objects.FirstOrDefault(thing => thing.Name == steps[0] && thing.AsLoosePart is { HomeParent: null })?.Node
                ?? Fixed(steps[0]) ?? Things.Find(thing => thing.Name == steps[0])?.Node
                ?? Scene.Node.Find(steps[0]);
        return (steps is [_, var part] ? whole?.FindDeepChild(part) : whole)
            ?? throw new PlayException($"there is no \"{name}\" in {SceneName}");
    }

    /// <summary>What the scene has placed under that id, also while somebody carries it about.</summary>
    Node? Fixed(string id) => Scene.FindFixed(id)?.Node is { } place
        ? Scene.Objects.FirstOrDefault(thing => thing.AsLoosePart?.Origin == place)?.Node ?? place.Children[0]
        : null;

    /// <summary>The component of that name's node, or else of its first part that has one.</summary>
    public T Find<T>(string name) where T : class =>
        Node(name).GetBelow<T>(includeInactive: true) ?? throw new PlayException($"\"{name}\" is no {typeof(T).Name}");

    /// <summary>Of several things of one name, the one that was made last. Wherever a name is asked for, "newest apple" means it.</summary>
    public IObject Newest(string name) =>
        Named(name).MaxBy(thing => thing.GetInstanceID()) ?? throw new PlayException($"there is no \"{name}\" in {SceneName}");

    /// <summary>How many things of that name are in play.</summary>
    public int HowMany(string name) => Named(name).Count;

    public Expectation Expect(string name) => new(this, name);

    /// <summary>Expects that the sound of that file has begun since it was last asked for; so many times, if that is said.</summary>
    public Playtime Heard(string sound, int? times = null)
    {
        int count = Ear.Heard.RemoveAll(heard => heard == sound);
        return (times == null ? count > 0 : count == times)
            ? this
            : throw new PlayException($"\"{sound}\" was heard {count} times; besides it: {string.Join(", ", Ear.Heard.Distinct())}");
    }

    /// <summary>Moves the view to that x, as far as the room allows; in a room that goes up, to its lowest level.</summary>
    public Playtime Look(float x) => Look(x, Units.View.Y / 2);

    /// <summary>Moves the view to that x, as far as the room allows, and to the level of that height.</summary>
    public Playtime Look(float x, float y)
    {
        var (view, place) = (Scene.scrollingListner, SceneLayout.ToWorld(new(x, y)));
        view.ChangeCameraPosition(place);
        if (!view.lockY) view.SetMultilevelIndex(view.LevelAt(place.Y), snap: true);
        return Tick();
    }

    public Playtime Tap(string name) => Tap(Find<IObject>(name)).Settle();

    /// <summary>Does not wait for what the tap sets off.</summary>
    public Playtime Tap(IObject thing)
    {
        Say($"Tap {thing.Name}");
        Hand.Press(Reach(thing, toCarry: false)).Lift();
        return this;
    }

    public Playtime Click(Button button)
    {
        Say($"Click {button.Name}");
        Hand.Press(button.CentreInView).Lift();
        return Settle();
    }

    public Playtime GoBack() => Click(Town.GameManager.backButton);

    /// <summary>While a room is furnished, a piece of furniture comes along as a whole.</summary>
    public Carrying Drag(string name, int? finger = null) =>
        Drag((Scene.IsCreateMode ? Scene.FindFixed(name) : null) ?? Find<IObject>(name), finger);

    /// <summary>Presses on the thing. What the answer is told next says where it goes.</summary>
    public Carrying Drag(IObject thing, int? finger = null) => Drag(thing, Reach(thing, toCarry: true), finger);

    /// <summary>Presses where it has just been found: what drifts by may be out of reach a tick later.</summary>
    public Carrying Drag(IObject thing, Vector2 spot, int? finger = null)
    {
        Say($"Drag {thing.Name}");
        var hand = Finger(finger ?? handId).Press(spot);
        // A rack lets go of what hangs on it only when the finger moves.
        if (!thing.IsSelected && thing.Parent is IHandsOver) hand.Slide(0, 12, ticks: 2);
        return thing.IsSelected ? new Carrying(this, hand, thing) : throw new PlayException($"{thing.Name} did not come along");
    }

    /// <summary>
    /// Brings the thing into view and finds a point where it is what a finger meets first; none when it is covered or shut away.
    /// </summary>
    public Vector2? TryReach(IObject thing, bool toCarry)
    {
        if (!thing.TouchCollider.IsLive || thing is IOSimple { IsAway: true }) return null;
        var middle = thing.TouchCollider.Bounds.Centre;
        var way = Vector2.Abs(middle - Scene.CameraPosition) / Scene.cameraSize;
        if (way.X > 0.38f || (way.Y > 0.5f && !Scene.scrollingListner.lockY))
            Look(SceneLayout.ToDrawing(middle).X, SceneLayout.ToDrawing(middle).Y);
        // It may have moved a little meanwhile.
        var area = thing.TouchCollider.Bounds;
        return Enumerable.Range(0, TouchGrid * TouchGrid)
            .Select(i => area.Min + area.Size * new Vector2(i % TouchGrid + 0.5f, i / TouchGrid + 0.5f) / TouchGrid)
            .OrderBy(point => Vector2.DistanceSquared(point, area.Centre))
            // Asked as the press will be, for on a neighbour's very edge the rounding there and back decides.
            .Select(point => Scene.Camera.ToView(point)).Where(inView => IsMetFirst(Scene.Camera.ViewToWorld(inView)) && IsFree(inView))
            .Cast<Vector2?>().FirstOrDefault();

        bool IsMetFirst(Vector2 point) =>
            Scene.iInputSystem?.OverlappingListeners(point).FirstOrDefault(met => !toCarry || TakesPress(met, point)) is { } first
            && ((first as IHandsOver)?.GetDragObject(point) ?? first) == thing;

        bool IsFree(Vector2 inView) => new Bounds(default, Units.View).Contains(inView) && Stage.Pointers.WidgetAt(inView) == null;

        static bool TakesPress(IObject met, Vector2 point) => met switch
        {
            // It sounds as soon as a finger is on it.
            IOPianoKey => true,
            IOSimpleTap { IsStatic: true } or IOTapTarget or IOBounceArea => false,
            IOContainer box => !box.IsStatic && !box.HasThingAt(point),
            _ => true,
        };
    }

    List<IObject> Named(string name) => Things.FindAll(thing => thing.Name == name && thing is not IOSimple { IsAway: true });

    Vector2 Reach(IObject thing, bool toCarry) => TryReach(thing, toCarry) ?? throw new PlayException($"no finger can reach {thing.Name}");
}
