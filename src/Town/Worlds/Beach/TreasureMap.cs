namespace Wuvi.Worlds.Beach;

/// <summary>A map. Whoever touches it makes the cross appear in the sand.</summary>
public sealed class TreasureMap : IOSimple
{
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        iSystem.Node.GetBelow<IOCross>()?.Show();
        return base.OnPointerDown(point, pointerId);
    }
}
