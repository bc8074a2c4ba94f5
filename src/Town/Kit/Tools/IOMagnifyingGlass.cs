/*
 * Swaps a grow and a shrink clip as the glass is pressed and let go, and holds it at a nearer
 * depth meanwhile. A press cancels any pending fall back and sets the depth; letting go starts a
 * timed task that returns it to 0 half a second later.
 */
namespace Wuvi.Kit.Tools;

/// <summary>A magnifying glass. It grows when it is picked up, and stays in front of everything until it has come to rest.</summary>
public sealed class IOMagnifyingGlass : IOSimple
{
    const float InFront = -45, SecondsInFront = 0.5f;

    /// <summary>The clips of being put down and picked up.</summary>
    public string bigToSmallName = "BigToSmall", smallToBigName = "SmallToBig";

    TimedTask? sorting;

    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        if (IsSelected) position = new(Vector2.Clamp(position.AsVector2(), new(Left, Bottom), new(Right, Top)), position.Z);
        return base.OnPositionUpdate(position);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        Log.Info("MAG DOWN");
        Get<Animator>()?.Play(smallToBigName);
        // The old task must stop before the depth is set: its finally block writes 0, which would
        // drop a glass picked up again within half a second.
        sorting?.Stop();
        Node.Flourish.Depth = InFront;
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        // Another finger lifting neither shrinks the glass nor starts its fall back.
        if (pointerId != draggingPointerId) return null;
        Log.Info("MAG UP");
        Get<Animator>()?.Play(bigToSmallName);
        sorting = Run(FallBack());
        return base.OnPointerUp(point, pointerId);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Get<Animator>() is not { } player) check.Mistake(nameof(bigToSmallName), "nothing shows it grow: give it \"clips\"");
        else check.NeedsClip(nameof(bigToSmallName), player, bigToSmallName, smallToBigName);
    }

    Steps FallBack()
    {
        try
        {
            yield return Wait.Seconds(SecondsInFront);
        }
        finally
        {
            Node.Flourish.Depth = 0;
        }
    }
}
