using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Aliens;

/// <summary>
/// Presses the pill that its window shows, which then lies in its tray until somebody takes it. What counts is the pill that is shown
/// when the work is done.
/// </summary>
public sealed class IOPillSelector : IOSelector
{
    const float MakingSeconds = 2, LyingDown = 90;

    public override Steps InstantiateItem()
    {
        if (isintantiating) yield break;
        if (items is { } waiting)
        {
            waiting.ShowRefusal();
            yield break;
        }
        isintantiating = true;
        try
        {
            anotherAnim?.Restart("anim1");
            yield return Wait.Seconds(MakingSeconds);
        }
        finally
        {
            isintantiating = false;
        }
        Hold(this.Produce(shapesObject[states], slot.Position));
        items!.Squash(-3);
        anotherAnim?.Play("anim0");
        animator?.Restart("anim1");
        PlayDingSound();
    }

    public override void Hold(IObject shape)
    {
        base.Hold(shape);
        shape.LocalRotation = LyingDown;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is not IObject pill) return;
        pill.LocalRotationLerped = 0;
        this.HopOutIfOnlyTapped(pill);
    }

    /// <summary>A pill that was not finished when the child left is made now.</summary>
    protected override Steps Finish() => InstantiateItem();
}
