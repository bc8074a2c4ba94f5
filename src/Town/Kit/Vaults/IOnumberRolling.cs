using System.Globalization;

namespace Wuvi.Kit.Vaults;

/// <summary>
/// A dial that a finger turns about its middle. It points to one of eight numbers, which follow each other with the clock.
/// </summary>
public sealed class IOnumberRolling : IObject
{
    const int Numbers = 8;
    const float Sector = 360f / Numbers, HalfWidth = 10, DegreesATick = 4, Near = 2, ShortestWay = 0.00001f;

    /// <summary>Shows the number to which the dial points, and between two of them the last one.</summary>
    [Own] public Label selectNumber = null!;

    /// <summary>Where it can be touched; left out, its box.</summary>
    public Shape? collid;

    Vector2 startPosition;
    TimedTask? turning;

    /// <summary>Its middle. The panel comes to wherever the view is.</summary>
    Vector2 refPosition => Node.Position.AsVector2();

    public override void Init()
    {
        isStatic = true;
        selectNumber.text = "1";
        if (collid != null) TouchCollider.shape = collid;
    }

    /// <summary>A second finger leaves it to the first.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        turning?.Stop();
        startPosition = point - refPosition;
        return this;
    }

    /// <summary>It turns by as much as the finger has gone round the middle.</summary>
    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (pointerId != draggingPointerId) return null;
        var (from, to) = (startPosition, point - refPosition);
        if (from.Length() > ShortestWay && to.Length() > ShortestWay)
            Node.LocalTurn += float.RadiansToDegrees(MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to)));
        startPosition = to;
        return base.OnPointerDrag(point, pointerId);
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        bool wasTurned = pointerId == draggingPointerId;
        var taker = base.OnPointerUp(point, pointerId);
        SetNumber();
        if (wasTurned) Node.GetAbove<IORollingGame>()?.AskToEnter();
        return taker;
    }

    public override void IUpdate()
    {
        if (IsSelected) SetNumber();
        base.IUpdate();
    }

    public void SetNumber()
    {
        float place = Angle / Sector;
        int nearest = (int)MathF.Round(place);
        if (Math.Abs(place - nearest) * Sector < HalfWidth)
            selectNumber.text = (1 + (Numbers - nearest) % Numbers).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Turns by itself, the short way.</summary>
    public void TurnTo(float degrees) => RunAnew(ref turning, Turn(degrees));

    public void ResetRoller()
    {
        TurnTo(360);
        selectNumber.text = "1";
    }

    /// <summary>From 0 to 360, against the clock.</summary>
    float Angle => Wrapped(Node.LocalTurn);

    static float Wrapped(float degrees) => (degrees % 360 + 360) % 360;

    Steps Turn(float target)
    {
        while (true)
        {
            float way = Wrapped(target - Node.LocalTurn + 180) - 180;
            if (Math.Abs(way) <= Near) break;
            Node.LocalTurn += Math.Clamp(way, -DegreesATick, DegreesATick);
            SetNumber();
            yield return Wait.Frame;
        }
    }
}
