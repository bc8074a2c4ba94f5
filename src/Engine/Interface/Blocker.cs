namespace Wuvi.Engine.Interface;

/// <summary>Swallows every press inside its collider, so that nothing behind a panel can be touched.</summary>
public sealed class Blocker : Widget
{
    /// <summary>A finger that holds something behind it lets go.</summary>
    protected override void OnEnable() => Stage.Pointers.CancelAll();
}
