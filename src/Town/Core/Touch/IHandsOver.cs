namespace Wuvi.Core.Touch;

/// <summary>Has the first say about fingers on what it holds: a thing leaves it only with a finger that moves.</summary>
public interface IHandsOver
{
    /// <summary>What a finger there would take along.</summary>
    IObject? GetDragObject(Vector2 point);
}
