namespace Wuvi.Core.Holders;

/// <summary>Tells seats and hands by which point a thing wants to be held.</summary>
public sealed class RestPoint : Component
{
    /// <summary>The point by which seats and hands hold it.</summary>
    [Place] public Vector2 restPoint;

    /// <summary>How it is turned in a hand.</summary>
    public float rotationInDegrees;

    /// <summary>The point is a handle: seats ignore it, and a hand mirrors the thing where it would point at the body.</summary>
    public bool isHandle;
}
