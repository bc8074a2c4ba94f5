using Wuvi.Characters;
using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Paths;

/// <summary>
/// A pen on a cord, a part of its desk. A finger or a hand may have it within its area; otherwise it flies back. It is in no file.
/// </summary>
public sealed class ioRopePen : IObject, ITiedToRoom, IStartsAnew, ILateUpdates
{
    const float HomeStep = 3 * Stage.TickSeconds;

    /// <summary>The box that it never leaves: a node of the desk.</summary>
    [Own] public Collider penArea = null!;

    /// <summary>Its cord, which is kept just behind it.</summary>
    [Own] public Rope? cord;

    Link<Node> desk;
    Vector3 initPos;

    public bool IsHome => Node.Parent == desk.Value;

    protected override bool Stands => false;

    public override void Init()
    {
        (id, isStatic, desk, initPos) = (ID.ROPEPEN, false, Node.Parent, LocalPosition);
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.CHARACTER_HAND);
    }

    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(WithinArea(position));

    /// <summary>Plays its clip "tapped", if it has one.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Get<Animator>() is not { } animator || !animator.Has("tapped")) return false;
        animator.Restart("tapped");
        return true;
    }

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
        MoveTo(initPos, new(Easing.Linear, HomeStep) { OnFinish = pen => pen.PlayGroundHitSound() }, isLocal: true);
    }

    public void LateUpdate()
    {
        if (desk.Value == null) Node.Destroy();
        // A hand moves it without asking, so whoever is carried too far loses it.
        else if (!IsSelected && (Parent is not CharacterHand || WithinArea(Position) != Position)) GoHome();
        cord?.LocalZ = IsHome ? 0 : Position.Z - cord.Node.Position.Z + Units.LayerDepth / 2;
    }

    Vector3 WithinArea(Vector3 place) => new(Vector2.Clamp(place.AsVector2(), penArea.Bounds.Min, penArea.Bounds.Max), place.Z);
}
