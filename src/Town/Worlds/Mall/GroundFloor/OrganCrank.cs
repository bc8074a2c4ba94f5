namespace Wuvi.Worlds.Mall.GroundFloor;

/// <summary>
/// The crank of a barrel organ. It turns with a finger that goes round, or once after a tap, and the organ plays at each turn.
/// </summary>
public sealed class OrganCrank : IObject, IStartsAnew
{
    const float FullTurn = 360, TurnsATick = 0.02f;

    /// <summary>The organ, which each turn sets off as a tap would.</summary>
    [Own] public IOSimpleTap organ = null!;

    Vector2 from;
    float wound;
    TimedTask? turning;

    public override void Init() => isStatic = true;

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        turning?.Stop();
        (from, wound) = (point - Node.Position.AsVector2(), 0);
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (pointerId != draggingPointerId) return null;
        var to = point - Node.Position.AsVector2();
        float way = float.RadiansToDegrees(MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to)));
        from = to;
        if (wound == 0 && way != 0) Play();
        Node.LocalTurn += way;
        wound += Math.Abs(way);
        // The next turn begins with the next step.
        if (wound >= FullTurn) wound = 0;
        return base.OnPointerDrag(point, pointerId);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (wound > 0) return true;
        Play();
        float start = Node.LocalTurn;
        turning = Run(Tween(TurnsATick, part => Node.LocalTurn = start - FullTurn * part));
        return true;
    }

    void Play() => organ.OnTap(organ.Position.AsVector2(), EMPTY);
}
