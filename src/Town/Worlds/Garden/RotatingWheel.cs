namespace Wuvi.Worlds.Garden;

/// <summary>
/// A big wheel. It follows the finger round its hub and spins on when it is flung. With somebody aboard it turns by itself.
/// </summary>
public sealed class RotatingWheel : IObject
{
    const float ForcePerStep = 800, MostForce = 800, LeastForce = 5, LossPerTick = 0.02f, Push = 60, OwnSpeed = -80;
    const float HubRadius = 0.55f, LeastLength = 0.00001f;

    /// <summary>Between a cabin and the rim, at the height of the hub; and how much nearer each unit below that is.</summary>
    const float BeforeRim = 0.7f, NearerPerUnit = 0.2f;

    /// <summary>Its cabins, which hang upright.</summary>
    [Own] public List<Ferrychair> chair = [];

    Vector2 startPosition, endPosition, direction;
    double stepTime;
    float angle, force, dir = 1;
    bool isDragging;

    Vector2 refPosition => Position.AsVector2();

    public override void Init()
    {
        isStatic = true;
        Turn(0);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) is not { } taker) return null;
        isDragging = true;
        (startPosition, direction) = (point - refPosition, default);
        foreach (var cabin in chair) cabin.changeControl = false;
        return taker;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (base.OnPointerDrag(point, pointerId) is not { } taker) return null;
        endPosition = point - refPosition;
        if (endPosition != startPosition) (direction, stepTime) = (endPosition - startPosition, Stage.Time);
        var (from, to) = (Unit(startPosition), Unit(endPosition));
        float cross = from.X * to.Y - from.Y * to.X;
        angle = MathF.Acos(Math.Clamp(Vector2.Dot(from, to), -1, 1));
        if (Math.Abs(cross) >= LeastLength) Turn(Math.Sign(cross) * float.RadiansToDegrees(angle));
        startPosition = endPosition;
        return taker;
    }

    /// <summary>The finger is lifted where its last step has brought it; one that has come to rest has stopped the wheel.</summary>
    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (base.OnPointerUp(point, pointerId) is not { } taker) return null;
        endPosition = point - refPosition;
        if (endPosition != startPosition) direction = endPosition - startPosition;
        else if (Stage.Time - stepTime > 2.5f * Stage.TickSeconds) (direction, force) = (default, 0);
        var before = endPosition - direction;
        dir = endPosition.Y * before.X - endPosition.X * before.Y > 0 ? 1 : -1;
        force = Math.Min(force + direction.LengthSquared() * ForcePerStep, MostForce);
        isDragging = false;
        return taker;
    }

    /// <summary>A tap on its hub pushes it on a little.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Vector2.Distance(point, refPosition) > HubRadius) return false;
        force = Push;
        PlaySound("wheel-bells");
        return true;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (chair.Any(cabin => cabin is { changeControl: true, characterPlacedOnChair: true }))
        {
            if (!IsBeingBoarded()) Turn(OwnSpeed * Stage.TickSeconds);
        }
        else if (!isDragging && force > LeastForce)
        {
            Turn(force * Stage.TickSeconds * dir);
            force -= force * LossPerTick;
        }
    }

    [Saved("turn")]
    float Turned
    {
        get => LocalRotation;
        set => Turn(value - LocalRotation);
    }

    /// <summary>It needs no place: it is always where the scene has it.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => node.WithName(this).WithSavedMembers(this);

    /// <summary>It waits for somebody who is being lifted into it.</summary>
    bool IsBeingBoarded()
    {
        foreach (var someone in iSystem.Objects)
            if (someone is { IsCharacter: true, IsSelected: true } && someone.IsOverlapAABB(this)) return true;
        return false;
    }

    static Vector2 Unit(Vector2 way) => way.Length() < LeastLength ? default : Vector2.Normalize(way);

    /// <summary>A lower cabin is nearer, or the one above would cover the head of whoever rides in it.</summary>
    void Turn(float degrees)
    {
        LocalRotation += degrees;
        foreach (var cabin in chair)
        {
            cabin.LocalRotation = -LocalRotation;
            var place = cabin.Node.Position;
            cabin.Node.Position = place.SetZ(Position.Z - BeforeRim + (place.Y - Position.Y) * NearerPerUnit);
        }
    }
}
