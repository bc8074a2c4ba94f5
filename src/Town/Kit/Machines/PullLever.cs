using Wuvi.Kit.Machines.Vending;

namespace Wuvi.Kit.Machines;

/// <summary>
/// A lever, cord or wheel, to be pulled or only tapped; its clip "pulled", if it has one, shows that. On a <see cref="BottleGenerator"/> it
/// does what a tap on the machine does.
/// </summary>
public sealed class PullLever : IObject
{
    /// <summary>A finger that has come so far has pulled it.</summary>
    const float Way = 0.25f;

    /// <summary>What a pull sets off; left out, the machine that it is on.</summary>
    public Call? calls;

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
        Get<Animator>()?.RestartIfItHas("pulled");
        if (calls == null) Node.GetAbove<BottleGenerator>()?.Dispense();
        else
        {
            Squash(-2.5f);
            calls.Invoke();
        }
    }
}
