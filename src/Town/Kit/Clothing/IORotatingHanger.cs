/*
 * Turns a wheel by three means that all go through Turn, which also sets the hooks upright again.
 * A drag turns it by the angle between two finger places seen from its centre, and remembers the
 * direction. Lifting the finger makes a force from the last step, which IUpdate wears down while a
 * constant drift is added. Nothing turns by itself while a finger holds it.
 */
using System.Globalization;

namespace Wuvi.Kit.Clothing;

/// <summary>
/// A wheel of clothes. It turns with the finger, spins on when it is flung, and then drifts slowly the way it was last turned.
/// </summary>
public class IORotatingHanger : IObject, IRunsUntilStopped
{
    const float MostSpeed = 800, LeastSpeed = 5, DriftSpeed = 5, SlowingDown = 0.02f;

    [Own] readonly List<IOHangerAdvanced> hangers = [];

    Vector2 startPosition, direction;
    /// <summary>
    /// dir is 1 or -1 and steers the fling; f steers the drift and may also be 0, which means none.
    /// </summary>
    float force, dir = 1, f = 1;

    bool isDragging => IsSelected;

    public override void Init()
    {
        isStatic = true;
        hangers.AddRange(Node.GetAllBelow<IOHangerAdvanced>());
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        (startPosition, direction, force) = (FromCentre(point), default, 0);
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (base.OnPointerDrag(point, pointerId) == null) return null;
        var endPosition = FromCentre(point);
        float angle = TurnBetween(startPosition, endPosition);
        Turn(angle);
        // A step without an angle keeps the earlier direction.
        if (angle != 0) (dir, f) = (Math.Sign(angle), Math.Sign(angle));
        direction = endPosition - startPosition;
        startPosition = endPosition;
        return this;
    }

    /// <summary>Flung on by its last step.</summary>
    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (base.OnPointerUp(point, pointerId) == null) return null;
        // Grows with the square of the last step: 0.5 long gives 800 * 0.25 = 200, and 1 or longer
        // gives the full 800.
        force = Math.Min(force + MostSpeed * direction.LengthSquared(), MostSpeed);
        return this;
    }

    public override void IUpdate()
    {
        if (isDragging)
        {
            // A finger that rests before it lifts has flung nothing.
            direction *= 0.8f;
            return;
        }
        AddForceRotation();
        IdleRotation();
    }

    public void AddForceRotation()
    {
        if (force <= LeastSpeed) return;
        Turn(force * Stage.TickSeconds * dir);
        // Loses 2% at each update, so a full fling fades out after about 250 of them.
        force -= force * SlowingDown;
    }

    public void IdleRotation()
    {
        if (f != 0) Turn(DriftSpeed * Stage.TickSeconds * f);
    }

    public void UpdateHangersRotation()
    {
        foreach (var hanger in hangers) hanger.UpdateRotation();
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = node.WithName(this);
        node["turn"] = Node.LocalTurn.ToString("F3", CultureInfo.InvariantCulture);
        node["drift"] = f.ToString(CultureInfo.InvariantCulture);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        Node.LocalTurn = node.Number("turn") ?? 0;
        // Without a saved drift it turns the positive way; a saved 0 stays 0.
        f = Math.Sign(node.Number("drift") ?? 1);
        UpdateHangersRotation();
    }

    /// <summary>
    /// With f at 0 it stands still until a drag turns it again.
    /// </summary>
    void IRunsUntilStopped.Stop() => force = f = 0;

    static float TurnBetween(Vector2 from, Vector2 to)
    {
        // A place right at the centre has no direction, and normalizing it would give NaN.
        if (from == default || to == default) return 0;
        // Rounding can push the product just past 1, where Acos gives NaN.
        float cosine = Math.Clamp(Vector2.Dot(Vector2.Normalize(from), Vector2.Normalize(to)), -1, 1);
        // The cross product gives the sign: from (1, 0) to (0, 1) is +90, and back is -90.
        return float.RadiansToDegrees(MathF.Acos(cosine)) * Math.Sign(from.X * to.Y - from.Y * to.X);
    }

    Vector2 FromCentre(Vector2 point) => point - Position.AsVector2();

    void Turn(float degrees)
    {
        Node.LocalTurn = (Node.LocalTurn + degrees) % 360;
        UpdateHangersRotation();
    }
}
