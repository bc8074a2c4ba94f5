namespace Wuvi.Core.Landings;

// Whom the rules ask that come last: what a thing touches, and what is below it.
public sealed partial class Release
{
    /// <summary>How far aside the next seat may be.</summary>
    const float ToNextSeat = 2.5f;

    /// <summary>From a lower stage somebody may well step down.</summary>
    const float HeightOfGallery = 2;

    /// <summary>How far below a seat a table's top must be to be that of a low one before a sofa.</summary>
    const float MuchLower = 0.5f;

    /// <summary>
    /// The boards before a chair or somebody's hand that the thing is above, or beside a board that it only grazes. Touched from there, none
    /// of them is meant.
    /// </summary>
    IEnumerable<IEntity> TablesBefore(IEntity met)
    {
        if (met is IEGroundSurface && (Middle.X < met.Left || Middle.X > met.Right)) return BoardsUnderFoot;
        var behind = met is IOChair ? met.Node : SomebodyWith(met);
        if (met is IInhabitant || behind == null) return [];
        bool isOn = met.MainCollider.Bounds.Contains(Middle), isBeside = met is IOChair && (Middle.X < met.Left || Middle.X > met.Right);
        var near = !isOn ? BoardsNear(isBeside ? Boards.CatchHeight : Boards.JustAbove) : met is IOChair ? BoardsUnderFoot : [];
        return near.Where(board => board.Node.IsDrawnBefore(behind));
    }

    /// <summary>The board itself, if the thing's foot hangs below it.</summary>
    IEnumerable<IEntity> BoardAbove(IEntity met) =>
        met is IEGroundSurface board && thing.ReachesBelow(board.Bottom) && thing.IsMeantFor(board) ? [board] : [];

    /// <summary>The boards and, right below it, the bowls that stand at least a unit before that furniture.</summary>
    IEnumerable<IEntity> StandingBefore(IEntity furniture) => !thing.IsCarried || furniture is not (IOWrapper or IOChair) ? []
        : thing.EntitiesBelow(Middle.X).Where(entity => entity.Node.Position.Z < furniture.Node.Position.Z - 1 && IsCaughtBy(entity)
            && (Boards.IsSurface(entity) || (entity.Aim == Aim.Into && thing.Bottom < entity.Top + entity.CatchHeight)));

    /// <summary>
    /// The seat at the thing's middle, and those of the same sofa, when it touches another one first. But none on which it would vanish
    /// behind whoever sits before that.
    /// </summary>
    IEnumerable<IEntity> SeatsBeside(IEntity met)
    {
        if (met is not IOChair || !thing.IsCarried || isSomebody) return [];
        var atMiddle = thing.EntitiesAt(Middle).OfType<IOChair>().Where(seat => seat.IsReachedBy(thing)).ToList();
        return atMiddle.Concat(atMiddle.SelectMany(thing.NextTo).Where(seat => thing.WayTo(seat) < ToNextSeat && !IsLostOn(seat)));

        bool IsLostOn(IOChair seat)
        {
            var place = seat.Node.ToWorld(seat.PlaceFor(thing));
            return seat.Node.LossAt(place.AsVector2() + thing.FinalBox.Centre, thing, place.Z) >= Sight.Lost;
        }
    }

    /// <summary>
    /// The boards behind whoever would send the thing to her feet, or in the very furniture that would: it is let go just above them, or
    /// held across them. Whom a chair on a gallery turns away stays up there.
    /// </summary>
    IEnumerable<IEntity> BoardsBehind(IEntity met) => thing.Passes(met) || !met.Obstructs(thing) ? []
        : isSomebody ? TouchedOrBelow.Where(gallery => gallery.Top > floor.Top + HeightOfGallery && StandsOn(met.PieceOf() ?? met, gallery))
        : BoardsNear(Boards.MostBelowBoard).Where(board => met is IInhabitant || board.Node.IsWithin(met.Node) || StandsOn(met, board));

    static bool StandsOn(IEntity furniture, IEntity board) => Math.Abs(furniture.Bottom - board.Top) < Boards.AimingSlack;

    /// <summary>The boards that it touches or is above. In a crowd hundreds of entities ask for them, so they are sought once.</summary>
    List<IEGroundSurface> TouchedOrBelow => field ??= !thing.IsCarried ? [] : [.. thing.GetCastedInteractors()
        .Union(thing.EntitiesBelow(Middle.X)).OfType<IEGroundSurface>().Where(board => board is not IEGround)];

    /// <summary>Those of them that it is meant for.</summary>
    IEnumerable<IEGroundSurface> BoardsNear(float slack) => TouchedOrBelow.Where(board => thing.IsMeantFor(board, slack));

    /// <summary>The boards that the pointer is on, while the thing hangs across their edge.</summary>
    IEnumerable<IEntity> BoardsUnderPointer => thing.HeldAt is not { } pointer ? [] : thing.EntitiesAt(pointer).OfType<IEGroundSurface>()
        .Where(board => thing.IsPointedAt(board) && thing.ReachesBelow(board.Bottom));

    /// <summary>
    /// What the pointer is on, such as a low stage or a trolley, while somebody's feet are below the picture, where nobody can stand. Held
    /// by the head, she is before whatever is behind that.
    /// </summary>
    IEnumerable<IEntity> StagesUnderPointer => !isSomebody || !IsBelowPicture || thing.HeldAt is not { } pointer
        || pointer.Y > thing.MainCollider.Bounds.Centre.Y + Boards.AimingSlack ? []
        : thing.EntitiesAt(pointer).Where(entity => entity.Aim != Aim.None && !Boards.IsBoard(entity) && IsInSight(entity));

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

    /// <summary>It is low enough for that, and nothing comes between.</summary>
    bool IsCaughtBy(IEntity below) => thing.Bottom < below.CatchesUpTo(thing) && below switch
    {
        IOWrapper => true,
        IOChair seat => !(TableBefore(seat)?.Top > seat.Top - MuchLower) && !IsBehindOthers(seat),
        IEGroundSurface board when Boards.IsSurface(board) => thing.IsMeantFor(board, Boards.CatchHeight),
        _ => !IsUnderBoard(below),
    };

    IEntity? TableBefore(IOChair seat) => thing.EntitiesBelow(Middle.X)
        .FirstOrDefault(other => other is IEGroundSurface and not IEMainGround && other.Node.Position.Z < seat.Node.Position.Z);

    /// <summary>It stands on the next lower board of the same cupboard.</summary>
    bool IsUnderBoard(IEntity entity) => thing.EntitiesBelow(Middle.X).Any(board =>
        Boards.IsSurface(board) && board.Bottom > entity.Top - Boards.AimingSlack
        && board.Node.GetAbove<IOWrapper>() is { } cupboard && entity.Node.IsWithin(cupboard.Node));

    /// <summary>
    /// Who sits, or stands on something, where somebody is put down, and would hide her. From a friend on the floor she steps aside
    /// (<see cref="FreeFloor.XAside"/>).
    /// </summary>
    IObject? FriendBefore
    {
        get
        {
            float foot = Math.Clamp(thing.Bottom, floor.bottomLimit, floor.Top);
            return thing.IsCarried && isSomebody ? thing.HiderOf(foot, floor.GetZOrder(foot)) : null;
        }
    }
}
