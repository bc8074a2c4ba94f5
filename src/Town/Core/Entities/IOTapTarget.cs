namespace Wuvi.Core.Entities;

/// <summary>Stands fixed and answers only taps: a press on it goes on to the room, which scrolls.</summary>
public abstract class IOTapTarget : IObject
{
    public override void Init() => isStatic = true;

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;
}
