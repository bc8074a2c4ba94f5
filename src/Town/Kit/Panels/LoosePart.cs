using Wuvi.Characters;

namespace Wuvi.Kit.Panels;

/// <summary>
/// Beside any kind of object: it is part of a fixed thing, yet can be carried, and goes home when nobody takes it. It is never saved
/// and is none of the scene's things. It meets what its own class asks for, but everyday takers (floor, shelf, seat, hand, basket,
/// bin) only if "extraDropKinds" or <see cref="takenBy"/> names them.
/// </summary>
public sealed class LoosePart : Component, ILoosePart, IStartsAnew, ITiedToRoom
{
    const float WayHomeSeconds = 0.35f;

    /// <summary>Holders that may take it, whatever their kind, besides those of the object's "extraDropKinds".</summary>
    public Links<IEntity> takenBy = new();

    Link<Node> homeParent;
    float homeTurn;

    public Node? HomeParent => homeParent;

    public bool IsHome => Node.Parent == HomeParent;

    /// <summary>Its place under <see cref="HomeParent"/>: where it was drawn, until a game deals it another.</summary>
    public Vector3 Home { get; set; }

    IObject Thing => Get<IObject>()!;

    public bool CanMeet(IEntity entity) =>
        !IsEveryday(entity) || takenBy.Contains(entity) || Thing.onReleaseFilter.Extras.Contains(entity.id);

    IEnumerable<IEntity> ILoosePart.TakenBy => takenBy;

    bool ILoosePart.IsInPlace => Node.LocalPosition == Home;

    /// <summary>Leaves whoever holds it. On its way it stays in front of its neighbours; hidden, it is home at once.</summary>
    public void GoHome()
    {
        Thing.SetParent(null);
        (Thing.LocalScaleLerped, Thing.LocalRotationLerped) = (Vector2.One, homeTurn);
        if (Node.ActiveInTree) Thing.MoveAlong(Glide(Node.LocalPosition));
        else Node.LocalPosition = Home;
    }

    protected override void Awake()
    {
        (homeParent, Home, homeTurn) = (Node.Parent, Node.LocalPosition, Node.LocalTurn);
        Thing.SetGUID("");
        // It stands on nothing, and so casts no shadow.
        Thing.isWallMount = true;
    }

    /// <summary>A tool that is put away in the middle of its work does not come back where the finger was.</summary>
    protected override void OnDisable()
    {
        if (Thing.Parent == null && Node.Parent == HomeParent) Node.LocalPosition = Home;
    }

    static bool IsEveryday(IEntity entity) =>
        entity is not IObject { IsCharacter: true } && (IOSimple.IsEverydayTaker(entity.id) || entity.Aim != Aim.None);

    Steps Glide(Vector3 from)
    {
        bool hasArrived = false;
        try
        {
            yield return Wait.For(IObject.Tween(Stage.TickSeconds / WayHomeSeconds, progress =>
                Node.LocalPosition = Vector3.Lerp(from, Home, Easing.EaseOutCubic(0, 1, progress)).SetZ(from.Z)));
            hasArrived = true;
        }
        finally
        {
            if (hasArrived || !Node.ActiveInTree) Node.LocalPosition = Home;
        }
        Thing.Squash();
    }
}
