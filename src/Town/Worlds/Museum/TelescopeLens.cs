namespace Wuvi.Worlds.Museum;

/// <summary>The sky in the telescope. A finger anywhere on it pulls the stars along, and they glide on.</summary>
public sealed class TelescopeLens : IObject, IStartsAnew
{
    const float WayPerWayOfTheFinger = 2, Fling = 5, SmoothSeconds = 0.5f, FarStars = 0.4f;
    static readonly Vector2 Limit = new(30, 20);

    /// <summary>What there is to find. It moves.</summary>
    [Own] public Node lens = null!;

    /// <summary>The far stars behind it, which move less and begin again after <see cref="tile"/>.</summary>
    [Own] public Node stars = null!;

    /// <summary>The way after which the far stars look the same again.</summary>
    [Span] public Vector2 tile;

    /// <summary>The depth of what there is to find.</summary>
    public float localZ = -0.5f;

    Vector2 lastTouch, currentTouch, lastStep, targetPosition, currentVel;

    public override void Init() => isStatic = true;

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (draggingPointerId != EMPTY) return this;
        draggingPointerId = pointerId;
        (currentTouch, lastTouch, lastStep, targetPosition) = (point, point, default, lens.LocalPosition.AsVector2());
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (pointerId != draggingPointerId) return this;
        currentTouch = point;
        lastStep = currentTouch - lastTouch;
        targetPosition = Vector2.Clamp(targetPosition + lastStep * WayPerWayOfTheFinger, -Limit, Limit);
        lastTouch = currentTouch;
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId != draggingPointerId) return this;
        draggingPointerId = EMPTY;
        targetPosition = Vector2.Clamp(targetPosition + lastStep * Fling, -Limit, Limit);
        return this;
    }

    /// <summary>Whoever is out there answers.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        foreach (var found in lens.Children)
            if (found.Get<SpriteRenderer>()?.Bounds.Contains(point) == true && found.Get<Animator>() is { } animator)
                animator.Restart("anim1");
        return true;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        var at = Approach(lens.LocalPosition.AsVector2());
        lens.LocalPosition = new(at, localZ);
        stars.LocalPosition = new(Wrapped(at.X * FarStars, tile.X), Wrapped(at.Y * FarStars, tile.Y), stars.LocalPosition.Z);
    }

    static float Wrapped(float way, float length) => length <= 0 ? way : float.Ieee754Remainder(way, length);

    /// <summary>A critically damped spring: it starts softly and never swings past its goal.</summary>
    Vector2 Approach(Vector2 from)
    {
        float pull = 2 / SmoothSeconds, step = pull * Stage.TickSeconds, decay = MathF.Exp(-step);
        var gap = from - targetPosition;
        var push = (currentVel + gap * pull) * Stage.TickSeconds;
        currentVel = (currentVel - push * pull) * decay;
        return Vector2.Clamp(targetPosition + (gap + push) * decay, -Limit, Limit);
    }
}
