using Wuvi.Characters;

namespace Wuvi.Kit.Puzzles;

/// <summary>
/// Beside any kind of object: it belongs to a puzzle of its room, but lies wherever the child leaves it. It is never saved, and nobody
/// takes it along: each visit finds it where it began, once.
/// </summary>
public sealed class StrayPart : Component, ILoosePart, ITiedToRoom, IStartsAnew, IUpdates
{
    /// <summary>Where it lies at the beginning of a visit, if a puzzle scatters it, and how it is turned there.</summary>
    [Place] public Vector2 lies;

    /// <summary>How it is turned where it lies, in degrees clockwise.</summary>
    public float turn;

    Link<Node> origin;

    /// <summary>Where it lies in the room: by the time it is scattered, it may have begun to fall.</summary>
    Vector3 lyingPlace;

    bool hasComeOut;

    Node? ILoosePart.HomeParent => null;

    Node? ILoosePart.Origin => origin;

    public bool IsHome => Node.GetAbove<IInhabitant>() == null;

    IObject Thing => Get<IObject>()!;

    IObject? HiddenBy => Thing.GetISystem()?.Things.Find(other => other is { Parent: null, AsLoosePart: null }
        && other.Position.Z < Thing.Position.Z && other.IsOverlapPoint(Thing.MainCollider.Bounds.Centre));

    bool ILoosePart.CanMeet(IEntity entity) => true;

    /// <summary>
    /// For a puzzle, when the room is ready: it leaves the place where it is drawn. Thrown away, it comes back to the one where it lies.
    /// </summary>
    public void Scatter()
    {
        // A scene that opens has let everything fall once.
        Node.StopTasks();
        Thing.SetParent(null);
        (Thing.StartPosition, Thing.LocalRotation) = (lyingPlace.SetZ(Node.Position.Z), -turn);
        Node.Position = Thing.StartPosition;
        // Its shadow is that of one which stands upright.
        if (turn != 0) Node.Find("shadow")?.Show(false);
        Thing.OnReleased();
    }

    public void GoHome()
    {
        // Let go where it is, the same hand would have it again.
        if (Node.GetAbove<CharacterBehaviour>() is { } holder)
        {
            holder.Shed(Thing);
            return;
        }
        Thing.SetParent(null);
        (Thing.LocalScale, Thing.LocalRotation) = (Vector2.One, 0);
        Thing.OnReleased();
    }

    /// <summary>It goes with what it belongs to. What the child has left on its place must not hide it at the next visit.</summary>
    void IUpdates.Update()
    {
        if (origin.Value == null) Node.Destroy();
        else if (!hasComeOut && Thing.GetISystem() is { IsReady: true } && !Thing.IsMoving)
        {
            hasComeOut = true;
            if (Thing is { Parent: null, IsSelected: false } && HiddenBy is { } hider) hider.LetFallBefore(Thing);
        }
    }

    protected override void Awake()
    {
        origin = Node.Parent;
        lyingPlace = Node.ToWorld(new(lies, 0));
        Thing.SetGUID("");
    }
}
