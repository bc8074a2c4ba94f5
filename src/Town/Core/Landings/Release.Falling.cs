namespace Wuvi.Core.Landings;

// Whom the rules ask that come last: what a thing touches, and what is below it.
public sealed partial class Release
{
    /// <summary>How far aside the next seat may be.</summary>
    const float ToNextSeat = 2.5f;

    /// <summary>How far below a seat a table's top must be to be that of a low one before a sofa.</summary>
    const float MuchLower = 0.5f;

    /// <summary>
    /// What is let go above a table, and only touches a chair there or the hand of whoever sits behind, is meant for neither.
    /// </summary>
    IEnumerable<IEntity> TablesBefore(IEntity entity)
    {
        var behind = entity is IOChair ? entity.Node : SomebodyWith(entity);
        if (entity is IInhabitant || behind == null || entity.MainCollider.Bounds.Contains(Middle)) return [];
        bool isBeside = entity is IOChair && (Middle.X < entity.Left || Middle.X > entity.Right);
        return BoardsNear(isBeside ? IObject.LiftHeight : Boards.JustAbove).Where(board => board.Node.IsDrawnBefore(behind));
    }

    /// <summary>When it touches a taken seat first, that at its middle may be free, or the next one of the same sofa.</summary>
    IEnumerable<IEntity> SeatsBeside(IEntity met)
    {
        if (met is not IOChair || !thing.IsCarried || isSomebody) return [];
        var atMiddle = thing.EntitiesAt(Middle).OfType<IOChair>().ToList();
        return atMiddle.Concat(atMiddle.SelectMany(thing.NextTo).Where(seat => thing.WayTo(seat) < ToNextSeat));
    }

    /// <summary>Its foot is a little below the board that it touches.</summary>
    IEnumerable<IEntity> BoardAbove(IEntity met) =>
        met is IEGroundSurface board && thing.ReachesBelow(board.Bottom) && thing.IsMeantFor(board) ? [board] : [];

    /// <summary>The boards that it touches or is above, and is meant for.</summary>
    IEnumerable<IEGroundSurface> BoardsNear(float slack) => thing.GetCastedInteractors().Union(thing.EntitiesBelow(Middle.X))
        .OfType<IEGroundSurface>().Where(board => board is not IEGround && thing.IsMeantFor(board, slack));

    /// <summary>
    /// Whoever stands before a board sends nothing to her feet that is let go just above it, or is held across it; nor does a machine that
    /// stands on a table, or a piece of furniture what is above a board of its own.
    /// </summary>
    IEnumerable<IEntity> BoardsBehind(IEntity entity) => thing.Passes(entity) || !entity.Obstructs(thing) ? []
        : BoardsNear(Boards.MostBelowBoard).Where(board => entity is IInhabitant || board.Node.IsWithin(entity.Node)
            || Math.Abs(entity.Bottom - board.Top) < Boards.AimingSlack);

    /// <summary>What may catch a thing before furniture sends it to its foot: whatever stands there and is below it.</summary>
    IEnumerable<IEntity> StandingBefore(IEntity furniture) => !thing.IsCarried || furniture is not (IOWrapper or IOChair) ? []
        : thing.EntitiesBelow(Middle.X).Where(entity => entity.Node.Position.Z < furniture.Node.Position.Z - 1
            && (Boards.IsSurface(entity) ? IsLowEnoughFor(entity) : IsJustBelow(entity)));

    /// <summary>A board that the finger is on takes what hangs across its edge; what is above it may be meant for a pan there.</summary>
    IEnumerable<IEntity> BoardsUnderPointer =>
        thing.HeldAt is not { } pointer ? [] : thing.EntitiesAt(pointer).OfType<IEGroundSurface>()
            .Where(board => thing.IsPointedAt(board) && thing.ReachesBelow(board.Bottom));

    /// <summary>
    /// All that is below it, down to the first board; what stands there comes before the board. With its bowl a pan is over the burner,
    /// though its middle is nearer to the handle.
    /// </summary>
    IEnumerable<IEntity> Below
    {
        get
        {
            if (!thing.IsCarried) return [];
            var (below, belowBowl) = (thing.EntitiesBelow(Middle.X).ToList(), thing.EntitiesBelow(thing.Position.X).ToList());
            var board = below.Find(entity => entity is { IsHolder: true } && Boards.IsSurface(entity));
            var standingThere = board == null ? [] : below.Union(belowBowl)
                .Where(entity => entity is not IOChair && !Boards.IsSurface(entity) && Boards.IsOn(entity, board)).Append(board);
            return belowBowl.TakeWhile(entity => entity is not IEGroundSurface).Where(entity => entity.Aim == Aim.At)
                .Concat(below.TakeWhile(entity => entity != board)).Concat(standingThere);
        }
    }

    /// <summary>
    /// What is let go over a bowl or a burner is meant for that, though it is higher by as much as a finger lifts a thing. A hand or a
    /// mouth must be nearer, and so must a pool for people.
    /// </summary>
    bool IsLowEnoughFor(IEntity below)
    {
        if (below is IOWrapper piece) return piece.IsBelow(thing);
        // Past a low table it would fall behind that. Onto a board on the wall it falls by itself, unless it hangs across the edge.
        if (Boards.IsSurface(below))
            return (below.Top < floor.Top || thing.ReachesBelow(below.Bottom))
                && thing.IsMeantFor((IEGroundSurface)below, IObject.LiftHeight);
        // What is let go at a sitter's head is let go above the seat.
        if (below is IOChair seat)
            return !isSomebody && thing.Bottom < Math.Max(seat.Top, seat.SitterTop) + seat.CatchHeight
                && !(TableBefore(seat)?.Top > seat.Top - MuchLower) && !IsBehindOthers(seat);
        if (isSomebody || below.Node.GetAbove<IInhabitant>() != null) return IsJustBelow(below);
        return below.Aim != Aim.None && below is not IEBed && thing.Bottom < below.Top + Math.Max(below.CatchHeight, IObject.LiftHeight)
            && !IsUnderBoard(below);
    }

    bool IsJustBelow(IEntity bowl) => bowl.Aim == Aim.Into && thing.Bottom < bowl.Top + bowl.CatchHeight && !IsUnderBoard(bowl);

    /// <summary>A table that stands before a seat comes first, unless it is much lower, and takes what has no room on the seat.</summary>
    IEntity? TableBefore(IOChair seat) => thing.EntitiesBelow(Middle.X)
        .FirstOrDefault(other => other is IEGroundSurface and not IEMainGround && other.Node.Position.Z < seat.Node.Position.Z);

    /// <summary>What stands on the next lower board of the same cupboard catches nothing.</summary>
    bool IsUnderBoard(IEntity entity) => thing.EntitiesBelow(Middle.X).Any(board =>
        Boards.IsSurface(board) && board.Bottom > entity.Top - Boards.AimingSlack
        && board.Node.GetAbove<IOWrapper>() is { } cupboard && entity.Node.IsWithin(cupboard.Node));

    /// <summary>Who stands or sits where somebody is put down, and would hide her.</summary>
    IObject? FriendBefore
    {
        get
        {
            float foot = Math.Clamp(thing.Bottom, floor.bottomLimit, floor.Top);
            return thing.IsCarried && isSomebody ? thing.HiderOf(foot, floor.GetZOrder(foot)) : null;
        }
    }
}
