namespace Wuvi.Core.Entities;

/// <summary>How far the release looks beyond what a thing touches, to find an entity that the child has meant.</summary>
public enum Aim
{
    /// <summary>It is offered only what touches it.</summary>
    None,

    /// <summary>Also what is let go with the finger on it; and it says no to what it does not take.</summary>
    At,

    /// <summary>Also what is let go a little above it, as over a bowl.</summary>
    Into,
}

// The steps of the release that guess what a small child has meant, and the no when that comes to nothing.
public abstract partial class IObject
{
    /// <summary>How far its middle may be beside or below a holder that it is meant for.</summary>
    const float AimingSlack = 0.25f;

    /// <summary>Less than that above or below a table, a thing seems to stand on it.</summary>
    const float JustAbove = 0.45f;

    /// <summary>Held by its middle, a toy hangs no farther below a board that the pointer is on.</summary>
    const float MostBelowBoard = 1;

    /// <summary>So much of the way down to the next shelf, a thing is meant for the upper one.</summary>
    const float ToNextShelf = 0.25f;

    /// <summary>A table's top this far below a seat is that of a low one before a sofa.</summary>
    const float MuchLower = 0.5f;

    /// <summary>While it is let go: the first that it was meant for, until somebody has taken it.</summary>
    Link<IEntity> refuser;

    /// <summary>Asked when it would merely fall, or stay on the floor: true when it has found a better place.</summary>
    protected virtual bool OfferBelow()
    {
        if (!IsCarried) return false;
        if (EntitiesAt(HeldAt!.Value).Any(entity => entity is IEGroundSurface table && FallOntoTable(table))) return true;
        foreach (var entity in EntitiesBelow(InteracteeCollider.Bounds.Centre.X))
        {
            if (entity is IEGroundSurface { IsHolder: true, Aim: not Aim.Into } surface) return FallOntoTable(surface);
            if (LandBeforeRestingFurniture(entity) || FallInto(entity) || FallOntoSeat(entity)) return true;
        }
        return false;
    }

    /// <summary>Unless it finds a holder, the first that the child meant it for says no.</summary>
    protected void NoteAimAt(IEntity entity)
    {
        var (box, middle) = (entity.MainCollider.Bounds, InteracteeCollider.Bounds.Centre);
        bool isAimedAt = (middle.X > box.Left - AimingSlack && middle.X < box.Right + AimingSlack && middle.Y > box.Bottom - AimingSlack)
            || (pointedAt is { } finger && entity.IsOverlapPoint(finger));
        if (HeldAt != null && refuser.Value == null && isAimedAt && entity.SeemsToTake(this)) refuser = entity;
    }

    /// <summary>
    /// What is let go just above a table, or with the pointer on that or on a cart, or inside a piece of furniture, is meant for that, not for
    /// the floor. So is what would else fall off the wall.
    /// </summary>
    bool FallOntoTable(IEGroundSurface table)
    {
        if (this is IInhabitant || table is IEGround { isTable: false } or { IsHolder: false }
            || (table.Top > iSystem.mainGround.Top && !HangsBefore(table))) return false;
        bool isPointedAt = HeldAt is { } pointer && (table.IsOverlapPoint(pointer) || (table.isTable && pointer.Y < table.Top))
            && !IsBeforeHolderOtherThan(table);
        isPointedAt |= IsSeenInside(table);
        bool isMeant = table.isTable || isPointedAt || !ReachesBelow(iSystem.mainGround.Top);
        if (!isMeant || Bottom > table.Top + (isPointedAt ? LiftHeight : JustAbove)) return false;
        return onReleaseFilter.IsMatch(table.id) && StepsOnto(table) && ReportTaker(table);
    }

    /// <summary>It is over that shelf and under the top of the same furniture, and no trolley or basket stands before that.</summary>
    bool IsSeenInside(IEGroundSurface shelf)
    {
        var middle = InteracteeCollider.Bounds.Centre;
        return middle.X > shelf.Left && middle.X < shelf.Right && shelf.Node.GetAbove<IOWrapper>()?.Top > middle.Y && !IsOverWhatStandsBefore(shelf);
    }

    bool IsOverWhatStandsBefore(IEGroundSurface shelf) => EntitiesBelow(InteracteeCollider.Bounds.Centre.X)
        .Any(other => other.Aim == Aim.Into && other.Node.Position.Z < shelf.Node.Position.Z);

    /// <summary>What is a little too low for a board is offered to it with its foot on that, and stays where it is unless it is taken.</summary>
    public bool StepsOnto(IEntity board)
    {
        var place = Position;
        // As it is now, and not as it is turning: a jug leans over while it is held.
        if (ReachesBelow(board.Bottom)) Node.Position = place.SetY(place.Y + board.Bottom - Bottom);
        if (OnHandleInteractor(board)) return true;
        Node.Position = place;
        return false;
    }

    /// <summary>Let go a little too low for a table or a shelf, it is meant for that, and not for what is behind or below it.</summary>
    bool RiseOntoTable(IEGroundSurface table)
    {
        float middle = InteracteeCollider.Bounds.Centre.X;
        return IsCarried && ReachesBelow(table.Bottom) && middle > table.Left && middle < table.Right
            && !ReachesBelow(LowestMeantFor(table)) && !IsBeforeHolderOtherThan(table) && (table.isTable || !IsOverWhatStandsBefore(table))
            && FallOntoTable(table);
    }

    /// <summary>Half the way down to the foot of the furniture, or somewhat below a board on the wall; less where it may fall onto another shelf.</summary>
    float LowestMeantFor(IEGroundSurface table)
    {
        if (table.Node.GetAbove<IOWrapper>() is not { } piece) return table.Bottom - JustAbove;
        var next = EntitiesBelow(InteracteeCollider.Bounds.Centre.X).FirstOrDefault(other => other is IEGroundSurface && other.Node.IsWithin(piece.Node));
        if (next != null) return float.Lerp(table.Bottom, next.Top, ToNextShelf);
        float lowest = Math.Min((table.Bottom + piece.Bottom) / 2, table.Bottom - JustAbove);
        // Below the foot of a low table or a mat it lies before that.
        return piece.Bottom < iSystem.mainGround.Top ? Math.Max(lowest, piece.Bottom) : lowest;
    }

    /// <summary>Only its foot is below the board: a little, or more with the mouse on the very board.</summary>
    bool HangsBefore(IEGroundSurface board) => HeldAt is { } pointer && ReachesBelow(board.Bottom)
        && !ReachesBelow(board.Bottom - (board.IsOverlapPoint(pointer) ? MostBelowBoard : JustAbove));

    /// <summary>Seen on a shelf or in a basket, it is meant for that, whatever stands before it.</summary>
    bool IsBeforeHolderOtherThan(IEGroundSurface table) => GetCastedInteractors().Any(entity => entity != table
        && entity is { IsHolder: true } and not (IEGround or IOChair) && IsSuitedBy(entity) && !ReachesBelow(entity.Bottom));

    /// <summary>It rides above the finger, so before it merely falls, whatever the finger is on may have it.</summary>
    bool OfferUnderFinger()
    {
        foreach (var entity in UnderFinger()) NoteAimAt(entity);
        var taker = UnderFinger().FirstOrDefault(entity => (entity.Aim != Aim.None && IsTakenBy(entity))
            || iSystem.ComboSystem.HandleCombination(this, entity) || iSystem.mergerSystem.OnMergerSystem(this, entity) != null);
        pointedAt = null;
        return taker != null && ReportTaker(taker);
    }

    /// <summary>Before furniture sends it to its foot, what stands there and is below it may catch it.</summary>
    bool FallIntoWhatStandsBefore(IEntity furniture) => IsCarried && EntitiesBelow(InteracteeCollider.Bounds.Centre.X)
        .Any(entity => entity.Node.Position.Z < furniture.Node.Position.Z - 1
            && (FallInto(entity) || (entity is IEGroundSurface table && FallOntoTable(table))));

    bool LandBeforeRestingFurniture(IEntity entity)
    {
        if (entity is not IOWrapper piece) return false;
        NoteAimAt(piece);
        return piece.TurnAway(this);
    }

    bool FallInto(IEntity entity)
    {
        if (entity.Aim != Aim.Into || Bottom >= entity.Top + entity.CatchHeight) return false;
        NoteAimAt(entity);
        return IsTakenBy(entity) && ReportTaker(entity);
    }

    /// <summary>
    /// What is let go above a seat lies down on it, or else before it: behind its back nobody would find it. A table that stands before
    /// it comes first, unless it is much lower, and takes what has no room on the seat. What is let go at a sitter's head is let go above it.
    /// </summary>
    bool FallOntoSeat(IEntity entity)
    {
        if (entity is not IOChair seat || this is IInhabitant || Bottom >= Math.Max(seat.Top, seat.SitterTop) + seat.CatchHeight) return false;
        // It is seen before the front of that table, and not above the stool behind.
        if (GetCastedInteractors().Any(other => other is IEWall { isTable: true } && other.Node.Position.Z < seat.Node.Position.Z)) return false;
        var table = EntitiesBelow(InteracteeCollider.Bounds.Centre.X)
            .FirstOrDefault(other => other is IEGroundSurface and not IEMainGround && other.Node.Position.Z < seat.Node.Position.Z);
        if ((table == null || table.Top < seat.Top - MuchLower) && IsTakenBy(seat)) return ReportTaker(seat);
        return table == null && IsTurnedAwayBy(seat);
    }

    /// <summary>A shelf that rests while its room is furnished takes nothing new, but it takes back what has not left it.</summary>
    bool GoBackOntoRestingShelf() => takenFrom.Value is { IsResting: true } shelf
        && Position.X >= shelf.Left && Position.X <= shelf.Right && Bottom < shelf.Top + LiftHeight + shelf.CatchHeight && OnHandleInteractor(shelf);

    /// <summary>It was only touched, and neither the floor nor a neighbour's hand is to have it for that.</summary>
    bool GoOnJumping() =>
        !IsCarried && takenFrom.Value is { KeepsTheTouched: true } mat && OnHandleInteractor(mat) && ReportTaker(mat);

    void ShowWhoRefused()
    {
        // Fallen off the wall behind it, the thing may be there all the same.
        if (IsCarried && refuser.Value is { } meant && meant != Parent && !StandsOnTableBefore(meant)) meant.ShowRefusal();
    }

    /// <summary>Then it was meant for that table, and not for the cupboard far behind it.</summary>
    bool StandsOnTableBefore(IEntity other) => Parent is IEGroundSurface table && table.Node.Position.Z < other.Node.Position.Z - 1;
}
