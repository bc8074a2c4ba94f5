namespace Wuvi.Core.Touch;

/// <summary>The room of a scene that does not scroll: touches on empty space go nowhere.</summary>
public sealed class IONoScrollingObject : IOScrollingObject
{
    public override void Init()
    {
        base.Init();
        lockX = lockY = true;
    }

    public override void IUpdate() { }

    public override IObject? OnPointerDown(Vector2 point, int id) => null;

    public override IObject? OnPointerDrag(Vector2 point, int id) => null;

    public override IObject? OnPointerUp(Vector2 point, int id) => null;

    public override bool OnTap(Vector2 point, int id) => false;
}
