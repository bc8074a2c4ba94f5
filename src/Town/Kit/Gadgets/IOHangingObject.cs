namespace Wuvi.Kit.Gadgets;

/// <summary>Hangs from its pivot, can be pushed aside with a finger, and swings when it is let go.</summary>
public sealed class IOHangingObject : IObject
{
    /// <summary>What a second takes from its speed, and how hard it is drawn back to where it hangs straight.</summary>
    const float Drag = 0.9f, Pull = 22;

    const float AlmostStill = 0.05f;

    /// <summary>The degrees between its farthest left and its farthest right.</summary>
    public float restrictionAngle = 30;

    Vector2 startPt, endPt;
    float radius, swing;

    public Vector2 Diffrence => endPt - startPt;

    float Limit => restrictionAngle / 2;

    /// <summary>Only its picture swings: it can always be caught where it hangs.</summary>
    float Angle
    {
        get => Node.Flourish.Turn;
        set => Node.Flourish.Turn = Math.Clamp(value, -Limit, Limit);
    }

    public override void Init()
    {
        isStatic = true;
        radius = Position.Y - Bottom;
        Angle = Stage.RandomBetween(-Limit, Limit);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        // From how it hangs just now, or it would jump.
        startPt = point - radius * MathF.Sin(float.DegreesToRadians(Angle)) * Vector2.UnitX;
        (endPt, swing) = (point, 0);
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (base.OnPointerDrag(point, pointerId) == null) return null;
        endPt = point;
        float angle = float.RadiansToDegrees(MathF.Asin(Diffrence.X / radius));
        if (float.IsFinite(angle)) Angle = angle;
        return this;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (IsSelected || (Angle == 0 && swing == 0)) return;
        swing -= (Pull * Angle + Drag * swing) * Stage.TickSeconds;
        Angle += swing * Stage.TickSeconds;
        if (Math.Abs(Angle) < AlmostStill && Math.Abs(swing) < 10 * AlmostStill) (Angle, swing) = (0, 0);
        else if (Math.Abs(Angle) > Limit - AlmostStill) swing = 0;
    }
}
