namespace Wuvi.Core.Holders;

/// <summary>Tells beds by which point a character lies down.</summary>
public sealed class SleepPoint : Component
{
    /// <summary>The point by which the character lies on a bed.</summary>
    [Place] public Vector2 sleepPoint;
}
