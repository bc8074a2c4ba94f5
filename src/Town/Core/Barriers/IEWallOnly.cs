namespace Wuvi.Core.Barriers;

/// <summary>A stretch of wall that takes only what hangs on walls, and lifts it onto its upper edge.</summary>
public sealed class IEWallOnly : IEWall
{
    public override bool Suits(IObject thing) => thing.isWallMount;

    public override bool Accepts(IObject thing) => thing.Bottom <= Top + Collider.Slack;

    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    protected override void Receive(IObject thing) => HangAt(thing, Top, FootZ);
}
