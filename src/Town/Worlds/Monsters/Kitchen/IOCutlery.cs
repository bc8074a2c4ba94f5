namespace Wuvi.Worlds.Monsters.Kitchen;

/// <summary>A fork or spoon: ready to eat with while it is carried, upright otherwise.</summary>
public sealed class IOCutlery : IOSimple
{
    const float Carried = 60;

    public IOCutlery() => pickSound = "cutlery pick up";

    public override void OnSelected()
    {
        base.OnSelected();
        LocalRotationLerped = Carried;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) LocalRotation = 0;
        return base.OnPointerUp(point, pointerId);
    }
}
