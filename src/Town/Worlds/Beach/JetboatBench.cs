namespace Wuvi.Worlds.Beach;

/// <summary>The bench of a boat that turns round: what lies on it turns with it, as whoever sits there does.</summary>
public sealed class JetboatBench : IEGroundSurface
{
    public override void OnChildAttached(IEntity child)
    {
        base.OnChildAttached(child);
        if (child is not IObject thing) return;
        var size = Vector2.Abs(thing.FinalScale);
        thing.Node.LocalScale = Vector2.Abs(thing.LocalScale);
        thing.LocalScaleLerped = size;
    }
}
