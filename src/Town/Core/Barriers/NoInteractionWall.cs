namespace Wuvi.Core.Barriers;

/// <summary>A screen that keeps taps from what is behind it.</summary>
public sealed class NoInteractionWall : IObject
{
    public override void Init() => id = ID.SIMPLE;

    public override bool OnTap(Vector2 point, int pointerId) => true;

    public override bool OnHover(IEntity interactor) => false;
}
