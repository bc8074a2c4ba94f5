namespace Wuvi.Engine.Shapes;

/// <summary>Reports, once a tick, which colliders have begun to touch its node's collider.</summary>
[NeedsCollider]
public sealed class TouchSensor : Component, ILateUpdates
{
    [Own] List<Collider> before = [];
    [Own] List<Collider> now = [];

    public event Action<Collider>? BeganToTouch;

    public void LateUpdate()
    {
        (before, now) = (now, before);
        Stage.Colliders.Touching(Get<Collider>()!, now);
        foreach (var other in now)
            if (!before.Contains(other)) BeganToTouch?.Invoke(other);
    }

    protected override void OnDisable() => now = [];
}
