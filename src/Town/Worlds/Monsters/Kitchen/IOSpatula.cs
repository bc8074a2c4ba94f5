using Wuvi.Kit.Holders;

namespace Wuvi.Worlds.Monsters.Kitchen;

/// <summary>A spatula, which hangs beside the ladle.</summary>
public sealed class IOSpatula : IOSimple, HoldableLadle
{
    public override void Init()
    {
        base.Init();
        id = ID.SPATULA;
        onReleaseFilter.AddInteractors(ID.LADLE_STAND);
    }

    public override void OnSelected()
    {
        base.OnSelected();
        this.HoldLevel();
    }

    /// <summary>Let go in mid-turn, it lies down at once: it would come to rest too high.</summary>
    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) LocalRotation = ToolHandling.Level;
        return base.OnPointerUp(point, pointerId);
    }

    /// <summary>The rack turns it.</summary>
    public void SetStartRotation() { }
}
