namespace Wuvi.Kit.Machines;

/// <summary>A button in the room that tells its listeners where it was tapped.</summary>
public sealed class OnTapEvent : IOTapTarget
{
    const int NoPointer = -1;

    /// <summary>It also tells them once as the scene begins.</summary>
    public bool triggerEventOnStart;

    public event Action<Vector2, int>? OnButtonTap;

    public override void Init()
    {
        base.Init();
        if (triggerEventOnStart) LateExec(() => OnButtonTap?.Invoke(Position.AsVector2(), NoPointer));
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        OnButtonTap?.Invoke(point, pointerId);
        return true;
    }
}
