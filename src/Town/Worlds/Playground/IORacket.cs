namespace Wuvi.Worlds.Playground;

/// <summary>A tennis racket.</summary>
public sealed class IORacket : IOSimple
{
    const float Swing = 42, PerTick = 0.86f;

    /// <summary>Where the ball meets it.</summary>
    [Own] public Node hitPoint = null!;

    float turn;

    /// <summary>It strikes towards that side: picture only, or the ball would have to follow it.</summary>
    public void Strike(bool toTheLeft) => turn = toTheLeft == Node.World.GetDeterminant() > 0 ? Swing : -Swing;

    /// <summary>Let go anywhere on a player who has none, it finds a hand, and what is in the way falls.</summary>
    protected internal override Landing? OwnPlace => TennisCourt.HandFor(this, canMakeRoom: true);

    public override void IUpdate()
    {
        base.IUpdate();
        if (turn == 0) return;
        turn = Math.Abs(turn) < 0.5f ? 0 : turn * PerTick;
        Node.Flourish.Turn = turn;
    }
}
