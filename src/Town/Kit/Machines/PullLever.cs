namespace Wuvi.Kit.Machines;

/// <summary>The lever of a <see cref="BottleGenerator"/>: pulled or only tapped, it does what a tap on the machine does.</summary>
public sealed class PullLever : IObject
{
    /// <summary>A finger that has come so far has pulled it.</summary>
    const float Way = 0.25f;

    Vector2 from;
    bool isPulled;

    public override void Init() => isStatic = true;

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        (from, isPulled) = (point, false);
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId && !isPulled && Vector2.Distance(point, from) > Way) Pull();
        return base.OnPointerDrag(point, pointerId);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!isPulled) Pull();
        return true;
    }

    void Pull()
    {
        isPulled = true;
        Node.GetAbove<BottleGenerator>()?.Dispense();
    }
}
