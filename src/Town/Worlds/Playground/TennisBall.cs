using Wuvi.Kit.Toys;

namespace Wuvi.Worlds.Playground;

/// <summary>A tennis ball. Let go on a player it finds the free hand, and does not bounce off behind the racket.</summary>
public sealed class TennisBall : IOBall
{
    protected internal override Landing? OwnPlace => IsThrown ? null : TennisCourt.HandFor(this, canMakeRoom: false);
}
