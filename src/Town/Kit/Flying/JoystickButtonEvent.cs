namespace Wuvi.Kit.Flying;

/// <summary>A button that tells whether it is held: from a press until that finger is lifted or slides off.</summary>
public sealed class JoystickButtonEvent : Button
{
    Pointer? holder;

    public bool Ispressed => holder != null;

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        holder ??= pointer;
    }

    public override void OnDrag(Pointer pointer)
    {
        if (!Get<Collider>()!.Contains(ToOwnWorld(pointer.Position))) OnPointerUp(pointer);
    }

    public override void OnPointerUp(Pointer pointer)
    {
        base.OnPointerUp(pointer);
        if (holder == pointer) holder = null;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        holder = null;
    }
}
