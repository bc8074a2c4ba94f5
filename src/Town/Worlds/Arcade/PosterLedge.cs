namespace Wuvi.Worlds.Arcade;

/// <summary>
/// The ledge below a row of frames, with a board under it. A poster that is let go anywhere before that slides up into the nearest frame;
/// all else stands on the ledge only.
/// </summary>
public sealed class PosterLedge : IEGroundSurface
{
    /// <summary>The middle of each frame.</summary>
    [Own] public List<Node> frames = [];

    public override bool Accepts(IObject thing) =>
        base.Accepts(thing) && (thing.isWallMount || !thing.ReachesBelow(Top - Boards.JustAbove));

    /// <summary>On the tent above the wagon a poster hangs where it is let go.</summary>
    public override bool CatchesFromTop(IObject thing) => base.CatchesFromTop(thing) && thing.Bottom < Top + Boards.CatchHeight;

    public override float NearestX(IObject thing, float wished) => thing.isWallMount && frames.Count > 0
        ? frames.Select(frame => frame.Position.X).MinBy(x => Math.Abs(x - wished)) : base.NearestX(thing, wished);
}
