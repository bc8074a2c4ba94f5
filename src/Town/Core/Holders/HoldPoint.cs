namespace Wuvi.Core.Holders;

/// <summary>Tells racks, and the hands of creators, by which point a tool hangs.</summary>
public sealed class HoldPoint : Component
{
    /// <summary>The point by which the tool hangs.</summary>
    [Place] public Vector2 holdPoint;
}
