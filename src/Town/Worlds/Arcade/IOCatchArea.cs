namespace Wuvi.Worlds.Arcade;

/// <summary>The box in which the crackers fall: a press anywhere in it takes the basket.</summary>
public sealed class IOCatchArea : IOTapTarget
{
    /// <summary>The basket.</summary>
    [Own] public Collector collector = null!;

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => collector.ComeTo(point, pointerId);
}
