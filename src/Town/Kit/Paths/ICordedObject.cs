using Wuvi.Characters;
using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Paths;

/// <summary>
/// Something on a cord, a part of its desk. A finger or a hand may have it within its area; otherwise it flies back. It is in no file.
/// </summary>
public abstract class ICordedObject : IObject, ITiedToRoom, IStartsAnew, ILateUpdates
{
    protected const float HomeStep = 3 * Stage.TickSeconds;

    /// <summary>Its cord, which is kept just behind it.</summary>
    [Own] public Rope? cord;

    protected Vector3 initPos;

    Link<Node> desk;

    public bool IsHome => Node.Parent == desk.Value;

    public bool IsOnCord => true;

    /// <summary>The box that it never leaves; none leaves it free.</summary>
    protected abstract Collider? Area { get; }

    protected override bool Stands => false;

    public override void Init()
    {
        (isStatic, desk, initPos) = (false, Node.Parent, LocalPosition);
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.CHARACTER_HAND);
    }

    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(WithinArea(position));

    public override void OnReleased()
    {
        if (HeldAt != null) base.OnReleased();
        if (Parent is not CharacterHand) GoHome();
    }

    /// <summary>A hand that puts it away, to play an instrument, lets go of it.</summary>
    public override void OnUnRegistered()
    {
        base.OnUnRegistered();
        if (Parent is CharacterHand) iSystem.After(Wait.Frame, GoHome);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => null;

    public void GoHome()
    {
        if (IsHome || IsDestroyed || desk.Value is not { } home) return;
        SetParent(null);
        Node.SetParent(home);
        Node.Position = WithinArea(Position);
        (LocalScaleLerped, LocalRotationLerped, IsResting) = (Vector2.One, 0, false);
        FlyHome();
    }

    public void LateUpdate()
    {
        if (desk.Value == null) Node.Destroy();
        // A hand moves it without asking, so whoever is carried too far loses it; and it goes along into any box.
        else if (!IsSelected && (Parent is not CharacterHand || WithinArea(Position) != Position || !desk.Value.ActiveInTree)) GoHome();
        cord?.LocalZ = IsHome ? 0 : Position.Z - cord.Node.Position.Z + Units.LayerDepth / 2;
    }

    /// <summary>The rest of the way, in the desk's own space.</summary>
    protected virtual void FlyHome() =>
        MoveTo(initPos, new(Easing.Linear, HomeStep) { OnFinish = thing => thing.PlayGroundHitSound() }, isLocal: true);

    Vector3 WithinArea(Vector3 place) =>
        Area?.Bounds is { } area ? area.Nearest(place) : place;
}
