namespace Wuvi.Core.Landings;

/// <summary>Whether what is let go near a shelf or a table's top is meant for that.</summary>
public static class Boards
{
    /// <summary>How far its middle may be beside or below a holder that it is meant for.</summary>
    public const float AimingSlack = 0.25f;

    /// <summary>From how far above it a board or a bowl catches a thing: as high as a finger lifts that.</summary>
    public const float CatchHeight = IObject.LiftHeight;

    /// <summary>How far above or below a table a thing still seems to stand on it.</summary>
    public const float JustAbove = 0.45f;

    /// <summary>How far below a board the foot of a thing may hang while the pointer is on the board.</summary>
    public const float MostBelowBoard = 1;

    /// <summary>The part of the way down to the next shelf on which a thing is still meant for the upper one.</summary>
    const float ToNextShelf = 0.25f;

    public static bool IsSurface(IEntity entity) => entity is IEGroundSurface { Aim: not Aim.Into };

    public static bool IsOn(IEntity holder, IEntity table) => holder.Top > table.Top - JustAbove && holder.Bottom < table.Top + JustAbove;

    static Vector2 Middle(IObject thing) => thing.InteracteeCollider.Bounds.Centre;

    public static bool IsBoard(IEntity entity) => entity is IEGroundSurface { IsHolder: true } and not IEGround { isTable: false };

    /// <summary>
    /// It is held across the board's edge, or above or below that by no more than <paramref name="slack"/>, and no trolley or basket of its
    /// own stands before a mere shelf there.
    /// </summary>
    public static bool IsMeantFor(this IObject thing, IEGroundSurface board, float slack = JustAbove) =>
        IsBoard(board) && thing is { IsCarried: true } and not IInhabitant
        && Middle(thing).X > board.Left - AimingSlack && Middle(thing).X < board.Right + AimingSlack
        && thing.Bottom <= board.Top + slack && !thing.ReachesBelow(thing.LowestMeantFor(board, slack))
        && (board.isTable || !thing.EntitiesBelow(Middle(thing).X)
            .Any(cart => cart.Aim == Aim.Into && cart.Node.Position.Z < board.Node.Position.Z && cart.PieceOf() != board.PieceOf()));

    /// <summary>With the pointer on the very board, a thing that is held by its top hangs farther below it.</summary>
    public static bool IsPointedAt(this IObject thing, IEGroundSurface board) =>
        IsBoard(board) && thing is { IsCarried: true } and not IInhabitant
        && board.IsOverlapPoint(thing.HeldAt!.Value) && !thing.ReachesBelow(board.Bottom - MostBelowBoard);

    static float LowestMeantFor(this IObject thing, IEGroundSurface board, float slack)
    {
        float lowest = board.Bottom - (thing.IsPointedAt(board) ? MostBelowBoard : Math.Min(slack, MostBelowBoard));
        if (board.Node.GetAbove<IOWrapper>() is not { } furniture) return lowest;
        var next = thing.EntitiesBelow(Middle(thing).X)
            .FirstOrDefault(other => other is IEGroundSurface && other.Node.IsWithin(furniture.Node));
        return next == null ? lowest : Math.Max(lowest, float.Lerp(board.Bottom, next.Top, ToNextShelf));
    }
}
