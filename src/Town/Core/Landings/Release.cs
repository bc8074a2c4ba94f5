namespace Wuvi.Core.Landings;

/// <summary>
/// Where does it land? All rules stand here, in their order. To ask them changes nothing; <see cref="Land"/> then goes to the first place
/// that they find.
/// </summary>
/// <param name="hovered">What it has hovered over until now.</param>
public sealed class Release(IObject thing, IEntity? hovered)
{
    /// <summary>How far its middle may be beside or below a holder that it is meant for.</summary>
    const float AimingSlack = 0.25f;

    /// <summary>How far above or below a table a thing still seems to stand on it.</summary>
    const float JustAbove = 0.45f;

    /// <summary>How far below a board the foot of a thing may hang while the pointer is on the board.</summary>
    const float MostBelowBoard = 1;

    /// <summary>How far aside the next seat may be.</summary>
    const float ToNextSeat = 2.5f;

    /// <summary>The part of the way down to the next shelf on which a thing is still meant for the upper one.</summary>
    const float ToNextShelf = 0.25f;

    /// <summary>How far from somebody's picture, or from that of her hand or mouth, a thing is still on it.</summary>
    const float AroundBody = 0.08f, AroundHand = 0.16f;

    /// <summary>How far below a stage or a lift somebody's feet must be for her to stand before it.</summary>
    const float StepBefore = 0.45f;

    /// <summary>How far above a footstool somebody's feet may be for her to be put onto it.</summary>
    const float AboveStep = 0.25f;

    /// <summary>Where a holder's lower edge ends, and where somebody's knees are, in parts of the height.</summary>
    const float LowerEdge = 0.15f, AboveKnees = 0.4f;

    /// <summary>How far below a seat a table's top must be to be that of a low one before a sofa.</summary>
    const float MuchLower = 0.5f;

    readonly InteractiveSystem room = thing.GetISystem()!;
    readonly IEMainGround floor = thing.OwnFloor;
    readonly bool isSomebody = thing is IInhabitant;

    Vector2 Middle => thing.InteracteeCollider.Bounds.Centre;

    /// <summary>
    /// The first that the child seems to have aimed at, of all that were asked until a place was found. Unless somebody takes the thing, it
    /// says no.
    /// </summary>
    public IEntity? AimedAt { get; private set; }

    /// <summary>Goes to the first place that the rules find.</summary>
    public Landing Land()
    {
        var landing = Landings().First();
        landing.Go();
        return landing;
    }

    /// <summary>Whoever it was aimed at, and does not have it.</summary>
    public IEntity? Refuser(Landing landing)
    {
        bool hasIt = landing.Fate == Fate.Mixed || AimedAt == thing.Parent
            || (landing.Fate == Fate.Taken && (landing.Place == AimedAt || landing.Place is not (IEWall or IEGroundSurface)));
        // Held below the picture, it hops up first, and may come onto that yet.
        bool mayHaveIt = thing.Bottom < floor.bottomLimit - Collider.Slack && AimedAt != null && thing.CanBeGivenTo(AimedAt);
        return hasIt || mayHaveIt ? null : AimedAt;
    }

    /// <summary>The rules. What is kinder to small hands comes before a mere touch.</summary>
    IEnumerable<Landing> Landings()
    {
        if (thing.Parent is IWater water) return [new("floats in", Fate.Stays, thing.Parent, () => water.Release(thing))];
        Func<IEnumerable<Landing>>[] rules = room.IsRestoring
            ? [AsAPart, AsBeforeTheVisit]
            :
            [
                AsItFinds, AsItWas, AsItHoveredInSight, AsAPart, AsOnlyTouched, AsMeant, AsSeen, AsItHovered,
                AsIngredient, AsItStands, AsPointedAt, AsTouched, AsNobodyElseWants,
            ];
        return rules.SelectMany(rule => rule());
    }

    /// <summary>A place that a thing finds by itself, as some kinds do.</summary>
    IEnumerable<Landing> AsItFinds() => thing.OwnPlace is { } place ? [place] : [];

    /// <summary>A shelf that rests while its room is furnished takes nothing new, but it takes back what has not left it.</summary>
    IEnumerable<Landing> AsItWas() =>
    [
        .. Offer("has not left", thing.RestingShelfBelow),
        .. Offer("goes on in", thing.IsOnlyTouched && thing.TakenFrom is { KeepsTheTouched: true } mat ? mat : null),
    ];

    /// <summary>What a thing was held over, and has shown that it will go to.</summary>
    IEnumerable<Landing> AsItHoveredInSight() => hovered != null && IsInSight(hovered) ? AsItHovered() : [];

    /// <summary>
    /// Held near somebody's mouth, it is eaten, unless its middle is on the shelf behind her. What is only touched is not eaten at all.
    /// </summary>
    IEnumerable<Landing> AsItHovered() =>
        thing.StaysWhereItWas || hovered?.IsReachedBy(thing) != true ? [] : Offer("was held over", hovered);

    /// <summary>A part of a machine goes to whoever it belongs to, or home.</summary>
    IEnumerable<Landing> AsAPart()
    {
        if (thing.AsLoosePart is not { HomeParent: not null } part) yield break;
        // A scene that opens releases everything once.
        if (thing.HeldAt == null && (thing.Parent != null || part.IsInPlace)) yield return new("stays in", Fate.Stays, thing, () => { });
        // A neighbour's hand is not to have what was only touched.
        if (thing is { IsOnlyTouched: true, TakenFrom: null, IsWhereItWasTaken: true })
            yield return new("was only touched on", Fate.Stays, thing, part.GoHome);
        var pointedAt = part.TakenBy.Where(taker => taker.IsLive && thing.HeldAt is { } finger && taker.IsOverlapPoint(finger));
        foreach (var entity in thing.GetCastedInteractors().Union(pointedAt).Union(thing.UnderFinger()))
        {
            if (part.TakenBy.Contains(entity) || thing.onReleaseFilter.IsMatch(entity.id))
                foreach (var place in Offer("belongs to", entity)) yield return place;
            if (entity is not IInhabitant && entity.SeemsToTake(thing)) AimedAt ??= entity;
        }
        yield return new("goes home with", Fate.Stays, thing, part.GoHome);
    }

    /// <summary>A tap is a pick-up and a drop as well: neither the floor nor a neighbour's hand is to have what was only touched.</summary>
    IEnumerable<Landing> AsOnlyTouched()
    {
        if (thing.IsOnlyTouched && thing.StaysOnFloor)
            yield return new("was only touched on", Fate.Stays, floor, thing.StayWhereItWasTouched);
        else if (thing.LeftOnlyByTouch is { } holder && (Compartment.ShutsIn(holder.Node) || thing.CanGoBackTo(holder)))
            yield return new("was only touched in", Fate.Taken, holder, () => thing.GoBackTo(holder));
    }

    /// <summary>
    /// A scene that is being restored must come back as it was: what stood on the floor stays there, what has a holder stays with it,
    /// and the rest only comes down onto grounds and surfaces, never into a basket that happens to be behind it.
    /// </summary>
    IEnumerable<Landing> AsBeforeTheVisit()
    {
        if (thing.Parent is { } holder) yield return new("is still in", Fate.Stays, holder, () => { });
        if (!floor.Bears(thing))
            // A picture that hangs before a cupboard hangs there again, though that may be open now.
            foreach (var place in thing.GetCastedInteractors()
                .Where(entity => entity is IEWall || (entity is IEGroundSurface && !thing.isWallMount))
                .SelectMany(entity => Touch("is again on", entity))) yield return place;
        yield return Lie("lies again on");
    }

    /// <summary>What a thing is meant for, as some kinds know: people look for a seat, a hat for a head.</summary>
    IEnumerable<Landing> AsMeant() => thing.MeantFor.SelectMany(taker =>
    {
        Note(taker);
        return Offer("is meant for", taker);
    });

    /// <summary>The picture comes first: what its middle is on has it, whoever stands before that. With people, the feet count.</summary>
    IEnumerable<Landing> AsSeen()
    {
        if (!thing.IsCarried) return [];
        return (isSomebody ? UnderFeet() : UnderMiddle()).Where(IsInSight).SelectMany(entity =>
        {
            Note(entity);
            return StepOnto("is let go on", entity).Concat(Mix(entity)).Concat(Merge(entity))
                // What somebody was to try on is not meant for the bed that she lies in.
                .Concat(entity is IInhabitant && entity.SeemsToTake(thing) ? TurnAway(entity) : []);
        });
    }

    /// <summary>What it touches and makes a third with is meant more than the bowl in which that lies.</summary>
    IEnumerable<Landing> AsIngredient() =>
        !thing.IsCarried ? [] : thing.GetCastedInteractors().SelectMany(entity => Mix(entity).Concat(Merge(entity)));

    /// <summary>Its foot is in a holder, and its middle on nothing that takes it.</summary>
    IEnumerable<Landing> AsItStands() => !thing.IsCarried || isSomebody ? [] : AtFoot().Where(IsInSight)
        .SelectMany(entity =>
        {
            Note(entity);
            return StepOnto("stands in", entity);
        });

    /// <summary>
    /// What a thing's middle is on, front to back. At its foot, a mouth or a burner comes before the board that its middle is on.
    /// </summary>
    IEnumerable<IEntity> UnderMiddle()
    {
        var atFoot = AtFoot().ToList();
        return thing.EntitiesAt(Middle).Where(IsAimedAt).SelectMany(entity => Carts(entity).Concat(StandingOn(entity)).Append(entity));

        IEnumerable<IEntity> StandingOn(IEntity board) =>
            atFoot.Where(other => IsSurface(board) && other.Aim == Aim.At && IsOfSamePiece(other, board));

        // A trolley that has been pushed before the very shelf, with the finger on it.
        IEnumerable<IEntity> Carts(IEntity shelf) => shelf is not IEGroundSurface ? [] : thing.UnderFinger()
            .Where(cart => cart.Aim == Aim.Into && PieceOf(cart) is IWheeled && cart.Node.Position.Z < shelf.Node.Position.Z - 1);
    }

    IEnumerable<IEntity> AtFoot() => thing.EntitiesAt(new(Middle.X, thing.Bottom + Collider.Slack)).Where(IsAimedAt);

    /// <summary>
    /// Seats are large, and there for people. At a holder's very lower edge, what reaches lower stands before it; and nobody tries a hat on
    /// at her knees.
    /// </summary>
    bool IsAimedAt(IEntity entity) => entity is IInhabitant
        ? Middle.Y > entity.Bottom + entity.Height * AboveKnees
        : entity is { IsHolder: true } or { Aim: not Aim.None } && entity is not IOChair
            && (!thing.ReachesBelow(entity.Bottom) || Middle.Y > entity.Bottom + entity.Height * LowerEdge);

    static bool IsOfSamePiece(IEntity one, IEntity other) => PieceOf(one) is { } piece && piece == PieceOf(other);

    /// <summary>The furniture, or the thing, that it is part of. A plate on a table is no part of that.</summary>
    static IObject? PieceOf(IEntity part) =>
        part.Node.SelfAndAncestors().Select(node => node.Get<IObject>()).FirstOrDefault(whole => whole is { PrefabGuid: not "" });

    /// <summary>What somebody is put onto with the feet; or into, if that is about as high as she is.</summary>
    IEnumerable<IEntity> UnderFeet()
    {
        // A person is touched by her legs only, and seen as a whole.
        var (feet, body) = (new Vector2(thing.Position.X, thing.Bottom + Collider.Slack), thing.MainCollider.Bounds.Centre);
        return thing.EntitiesAt(feet).Union(thing.EntitiesAt(feet - Vector2.UnitY * AboveStep).OfType<IECounterStandingSurface>())
            .Union(thing.EntitiesAt(body).Union(thing.GetCastedInteractors().Where(entity => entity.MainCollider.Bounds.Contains(body)))
            .Where(entity => entity.Height > thing.Height / 2 && !thing.ReachesBelow((PieceOf(entity) ?? entity).Bottom - StepBefore)));
    }

    /// <summary>
    /// Whether it can be seen there: it is no mere wall, and of people the picture counts, for their boxes are much larger.
    /// </summary>
    bool IsInSight(IEntity entity) => entity is not (IEMainGround or IEWall)
        && (isSomebody || SomebodyWith(entity) is not { } somebody
            || somebody.IsSeenBehind(thing, Middle, entity is IInhabitant ? AroundBody : AroundHand)
            || thing.UnderFinger().Contains(entity));

    static Node? SomebodyWith(IEntity part) => part.Node.SelfAndAncestors().FirstOrDefault(node => node.Get<IInhabitant>() != null);

    /// <summary>What the finger is on, for the thing rides above that, and a small child aims with either.</summary>
    IEnumerable<Landing> AsPointedAt()
    {
        foreach (var entity in thing.UnderFinger()) Note(entity);
        return thing.UnderFinger().SelectMany(entity => AimAt(entity).Concat(Mix(entity)).Concat(Merge(entity)));

        IEnumerable<Landing> AimAt(IEntity entity) =>
            entity.Aim != Aim.None && !IsBehindOthers(entity) ? Touch("is pointed at", entity) : [];
    }

    /// <summary>Each entity that it touches has its turn, front to back.</summary>
    IEnumerable<Landing> AsTouched() => thing.GetCastedInteractors()
        // People and bins let pass what comes back by itself.
        .Where(entity => !thing.IsComingBack || entity.Node.GetAbove<IInhabitant>() == null)
        .SelectMany(entity => entity is IEWall or IEMainGround ? Below().Concat(Fall(entity)) : ByTouching(entity));

    IEnumerable<Landing> ByTouching(IEntity entity)
    {
        if (IsBehindOthers(entity)) return [];
        if (OntoTableBefore(entity).FirstOrDefault() is { } onTable) return [onTable];
        Note(entity);
        return Touch("touches", entity)
            .Concat(entity is IEGroundSurface table && HangsALittleBelow(table) ? FallOnto("hangs before", table) : [])
            .Concat(Mix(entity))
            .Concat(entity is IOWrapper or IOChair or IVehicle ? StandingBefore(entity) : [])
            // The next seat is free, though somebody has taken this one.
            .Concat(entity is IOChair taken && thing.IsCarried && !isSomebody
                ? SeatsBeside(taken).SelectMany(seat => StepOnto("is let go on", seat)) : [])
            .Concat(TurnAway(entity).SelectMany(away => OntoBoardBehind(entity).Append(away)))
            .Concat(Merge(entity));
    }

    /// <summary>Whether nobody would find a thing there: in the hand of a clerk behind a counter, or on a chair behind somebody.</summary>
    bool IsBehindOthers(IEntity entity) => thing.IsCarried && !isSomebody && entity is not (IInhabitant or IEGroundSurface or IOContainer)
        && (SomebodyWith(entity) ?? entity.Node).IsCoveredAt(entity.MiddleOf(thing), thing);

    /// <summary>
    /// What is let go above a table, and only touches a chair there or the hand of whoever sits behind, is meant for neither.
    /// </summary>
    IEnumerable<Landing> OntoTableBefore(IEntity entity)
    {
        var behind = entity is IOChair ? entity.Node : SomebodyWith(entity);
        if (entity is IInhabitant || behind == null || entity.MainCollider.Bounds.Contains(Middle)) return [];
        bool isBeside = entity is IOChair && (Middle.X < entity.Left || Middle.X > entity.Right);
        return BoardsBelow(isBeside ? IObject.LiftHeight : JustAbove).Where(board => board.Node.IsDrawnBefore(behind))
            .SelectMany(board => StepOnto("stands on", board));
    }

    /// <summary>The seats to try when one is taken: those at the thing's middle, then others of the same sofa, the nearest first.</summary>
    IEnumerable<IOChair> SeatsBeside(IOChair taken)
    {
        var atMiddle = thing.EntitiesAt(Middle).OfType<IOChair>();
        if (!taken.IsOverlapPoint(Middle) || taken.Node.GetAbove<IOWrapper>() is not { } sofa) return atMiddle;
        var ofSofa = sofa.Node.GetAllBelow<IOChair>().Where(seat => seat is { IsLive: true, IsResting: false });
        return atMiddle.Union(ofSofa.Where(seat => WayTo(seat) < ToNextSeat).OrderBy(WayTo));
    }

    float WayTo(IOChair seat) => Math.Abs(seat.MainCollider.Bounds.Centre.X - Middle.X);

    /// <summary>
    /// Whoever stands before a board sends nothing to her feet that is let go just above it, or is held across it; nor does a machine that
    /// stands on a table, or a piece of furniture what is above a board of its own.
    /// </summary>
    IEnumerable<Landing> OntoBoardBehind(IEntity entity) =>
        BoardsBelow(JustAbove)
            .Where(board => entity is IInhabitant || board.Node.IsWithin(entity.Node) || Math.Abs(entity.Bottom - board.Top) < AimingSlack)
            .SelectMany(board => StepOnto("falls onto", board));

    /// <summary>The boards that a thing is let go above, by no more than <paramref name="height"/>, or is held across.</summary>
    IEnumerable<IEGroundSurface> BoardsBelow(float height) => !thing.IsCarried || isSomebody ? []
        : thing.GetCastedInteractors().Union(thing.EntitiesBelow(Middle.X)).OfType<IEGroundSurface>()
            .Where(board => board is { IsHolder: true } and not IEGround && Middle.X > board.Left && Middle.X < board.Right
                && thing.Bottom <= board.Top + height && !thing.ReachesBelow(LowestMeantFor(board)));

    /// <summary>What it would come down on or into.</summary>
    IEnumerable<Landing> Below()
    {
        foreach (var place in thing.ComesDownOn.SelectMany(entity =>
        {
            Note(entity);
            return Offer("comes down on", entity);
        })) yield return place;
        if (!thing.IsCarried) yield break;
        foreach (var place in thing.EntitiesAt(thing.HeldAt!.Value).OfType<IEGroundSurface>()
            .SelectMany(table => FallOnto("is pointed at", table)))
            yield return place;
        // With its bowl a pan is over the burner, though its middle is nearer to the handle.
        foreach (var place in thing.EntitiesBelow(thing.Position.X).TakeWhile(entity => entity is not IEGroundSurface)
            .Where(entity => entity.Aim == Aim.At).SelectMany(entity => FallInto(entity, mustBeLow: false))) yield return place;
        foreach (var entity in thing.EntitiesBelow(Middle.X))
        {
            bool isSurface = entity is IEGroundSurface { IsHolder: true, Aim: not Aim.Into };
            // The burner on the hob comes before the hob.
            var standingThere = isSurface ? thing.EntitiesBelow(Middle.X).Union(thing.EntitiesBelow(thing.Position.X))
                .Where(other => !IsSurface(other) && IsOn(other, entity)).SelectMany(other => FallInto(other, mustBeLow: false)) : [];
            foreach (var place in isSurface ? standingThere.Concat(FallOnto("falls onto", (IEGroundSurface)entity))
                : Resting(entity).Concat(FallInto(entity, mustBeLow: false)).Concat(OntoSeat(entity))) yield return place;
            if (isSurface) yield break;
        }
    }

    /// <summary>What may catch a thing before furniture sends it to its foot: whatever stands there and is below it.</summary>
    IEnumerable<Landing> StandingBefore(IEntity furniture) => !thing.IsCarried ? [] : thing.EntitiesBelow(Middle.X)
        .Where(entity => entity.Node.Position.Z < furniture.Node.Position.Z - 1)
        .SelectMany(entity => FallInto(entity, mustBeLow: true)
            .Concat(entity is IEGroundSurface table ? FallOnto("falls onto", table) : []));

    /// <summary>The way to the front of furniture that rests while its room is furnished, for it would hide what falls behind it.</summary>
    IEnumerable<Landing> Resting(IEntity entity)
    {
        if (entity is not IOWrapper piece) yield break;
        Note(piece);
        if (piece.IsBelow(thing)) yield return new("is before", Fate.TurnedAway, piece, () => piece.SendInFront(thing));
    }

    /// <summary>
    /// What is let go over a bowl or a burner is meant for that, though it is higher by as much as a finger lifts a thing. A hand or a
    /// mouth must be nearer.
    /// </summary>
    /// <param name="mustBeLow">Only what is let go hardly above its edge falls into it.</param>
    IEnumerable<Landing> FallInto(IEntity entity, bool mustBeLow)
    {
        mustBeLow |= isSomebody || entity.Node.GetAbove<IInhabitant>() != null;
        if (IsUnderBoard(entity)) return [];
        if (mustBeLow ? entity.Aim != Aim.Into : entity.Aim == Aim.None || entity is IOChair or IEBed) return [];
        if (thing.Bottom >= entity.Top + Math.Max(entity.CatchHeight, mustBeLow ? 0 : IObject.LiftHeight)) return [];
        Note(entity);
        return Touch("falls into", entity);
    }

    /// <summary>What stands on the next lower board of the same cupboard catches nothing.</summary>
    bool IsUnderBoard(IEntity entity) => thing.EntitiesBelow(Middle.X).Any(board =>
        IsSurface(board) && board.Bottom > entity.Top - AimingSlack
        && board.Node.GetAbove<IOWrapper>() is { } cupboard && entity.Node.IsWithin(cupboard.Node));

    static bool IsSurface(IEntity entity) => entity is IEGroundSurface { Aim: not Aim.Into };

    static bool IsOn(IEntity holder, IEntity table) => holder.Top > table.Top - JustAbove && holder.Bottom < table.Top + JustAbove;

    /// <summary>
    /// What is let go above a seat lies down on it, or else before it: behind its back nobody would find it. A table that stands before
    /// it comes first, unless it is much lower, and takes what has no room on the seat. What is let go at a sitter's head is let go above
    /// it.
    /// </summary>
    IEnumerable<Landing> OntoSeat(IEntity entity)
    {
        if (entity is not IOChair seat || isSomebody || thing.Bottom >= Math.Max(seat.Top, seat.SitterTop) + seat.CatchHeight) return [];
        var table = thing.EntitiesBelow(Middle.X)
            .FirstOrDefault(other => other is IEGroundSurface and not IEMainGround && other.Node.Position.Z < seat.Node.Position.Z);
        bool isMeant = !IsBehindOthers(seat) && (table == null || table.Top < seat.Top - MuchLower);
        return (isMeant ? Touch("falls onto", seat) : []).Concat(table == null ? TurnAway(seat) : []);
    }

    /// <summary>
    /// What is let go just above a table, or with the pointer on that or on a cart, or inside a piece of furniture, is meant for that, not
    /// for the floor. So is what would else fall off the wall.
    /// </summary>
    IEnumerable<Landing> FallOnto(string rule, IEGroundSurface table)
    {
        if (isSomebody || table is IEGround { isTable: false } or { IsHolder: false } || (table.Top > floor.Top && !HangsBefore(table)))
            return [];
        bool isPointedAt = IsSeenInside(table) || (thing.HeldAt is { } pointer
            && (table.IsOverlapPoint(pointer) || (table.isTable && pointer.Y < table.Top)));
        bool isMeant = table.isTable || isPointedAt || !thing.ReachesBelow(floor.Top);
        // Past a low table it would fall behind that.
        float reach = isPointedAt || table.Top < floor.Top ? IObject.LiftHeight : JustAbove;
        return isMeant && thing.Bottom <= table.Top + reach ? StepOnto(rule, table) : [];
    }

    /// <summary>It is over that shelf and under the top of the same furniture, and no trolley or basket stands before that.</summary>
    bool IsSeenInside(IEGroundSurface shelf) =>
        Middle.X > shelf.Left && Middle.X < shelf.Right && shelf.Node.GetAbove<IOWrapper>()?.Top > Middle.Y
            && !IsOverWhatStandsBefore(shelf);

    bool IsOverWhatStandsBefore(IEGroundSurface shelf) =>
        thing.EntitiesBelow(Middle.X).Any(other => other.Aim == Aim.Into && other.Node.Position.Z < shelf.Node.Position.Z);

    /// <summary>Let go a little too low for a table or a shelf, it is meant for that, and not for what is behind or below it.</summary>
    bool HangsALittleBelow(IEGroundSurface table) =>
        thing.IsCarried && thing.ReachesBelow(table.Bottom) && !thing.ReachesBelow(LowestMeantFor(table))
        && Middle.X > table.Left - AimingSlack && Middle.X < table.Right + AimingSlack && (table.isTable || !IsOverWhatStandsBefore(table));

    /// <summary>
    /// Half the way down to the foot of the furniture, or somewhat below a board on the wall; less where it may fall onto another shelf.
    /// </summary>
    float LowestMeantFor(IEGroundSurface table)
    {
        if (table.Node.GetAbove<IOWrapper>() is not { } piece) return table.Bottom - JustAbove;
        var next = thing.EntitiesBelow(Middle.X).FirstOrDefault(other => other is IEGroundSurface && other.Node.IsWithin(piece.Node));
        if (next != null) return float.Lerp(table.Bottom, next.Top, ToNextShelf);
        // Held by its top, it hangs farther below the board that the finger is on.
        bool isPointedAt = thing.HeldAt is { } finger && Math.Abs(finger.Y - table.Top) < AimingSlack;
        float lowest = Math.Min((table.Bottom + piece.Bottom) / 2, table.Bottom - (isPointedAt ? MostBelowBoard : JustAbove));
        // Below the foot of a low table or a mat it lies before that.
        return piece.Bottom < floor.Top ? Math.Max(lowest, piece.Bottom) : lowest;
    }

    /// <summary>Only its foot is below the board: a little, or more with the mouse on the very board.</summary>
    bool HangsBefore(IEGroundSurface board) => thing.HeldAt is { } pointer && thing.ReachesBelow(board.Bottom)
        && !thing.ReachesBelow(board.Bottom - (board.IsOverlapPoint(pointer) ? MostBelowBoard : JustAbove));

    /// <summary>Remembers the first entity that the child has meant a thing for: unless it finds a holder, that one says no.</summary>
    void Note(IEntity entity)
    {
        if (thing.HeldAt == null || AimedAt != null) return;
        var box = entity.MainCollider.Bounds;
        bool isAimedAt = (Middle.X > box.Left - AimingSlack && Middle.X < box.Right + AimingSlack && Middle.Y > box.Bottom - AimingSlack)
            || thing.UnderFinger().Contains(entity);
        if (isAimedAt && entity.SeemsToTake(thing)) AimedAt = entity;
    }

    // The places themselves: one, or none where nothing would come of it.

    IEnumerable<Landing> Offer(string rule, IEntity? entity) => entity != null && thing.CanBeGivenTo(entity) && !thing.IsLostOn(entity)
        ? [new(rule, Fate.Taken, entity, () => OrLie(thing.StepsOnto(entity)))] : [];

    /// <summary>
    /// A landing with one of the kinds that may have the thing, if it is on or in that, and does not only stand before it.
    /// </summary>
    IEnumerable<Landing> Touch(string rule, IEntity entity) =>
        thing.onReleaseFilter.IsMatch(entity.id) && entity.IsReachedBy(thing) ? Offer(rule, entity) : [];

    /// <summary>
    /// A landing with one of the kinds that may have the thing, with its foot lifted onto that if it is a little too low.
    /// </summary>
    IEnumerable<Landing> StepOnto(string rule, IEntity entity) =>
        thing.onReleaseFilter.IsMatch(entity.id) && entity.LowestFootOf(thing) < float.PositiveInfinity ? Offer(rule, entity) : [];

    /// <summary>Lets a thing fall after all when its holder has promised too much.</summary>
    void OrLie(bool isTaken)
    {
        if (isTaken) return;
        Log.Info($"{thing.Name} was not taken after all");
        floor.OnHandleInteractee(thing);
    }

    IEnumerable<Landing> TurnAway(IEntity entity) => !thing.Passes(entity) && entity.Obstructs(thing)
        ? [new("is before", Fate.TurnedAway, entity, () => SendAway(entity))] : [];

    /// <summary>
    /// What is lower already than whoever is in the way would put it has not been sent anywhere, and comes down where it is.
    /// </summary>
    void SendAway(IEntity obstructor)
    {
        obstructor.OnObstructInteractee(thing);
        if (thing is { Parent: null, IsMoving: false, Position.Z: InteractiveSystem.DRAG_Z_ORDER }) floor.OnHandleInteractee(thing);
    }

    IEnumerable<Landing> Mix(IEntity entity) => room.ComboSystem.Combines(thing, entity)
        ? [new("is mixed with", Fate.Mixed, entity, () => room.ComboSystem.HandleCombination(thing, entity))] : [];

    IEnumerable<Landing> Merge(IEntity entity) => room.mergerSystem.ResultOf(thing, entity) != null
        ? [new("is merged with", Fate.Taken, entity, () => room.mergerSystem.OnMergerSystem(thing, entity))] : [];

    /// <summary>What happens before a wall: a thing comes down onto what is below, or to the foot of the wall.</summary>
    IEnumerable<Landing> Fall(IEntity entity)
    {
        Note(entity);
        return BesideSomebody().Concat(Touch("falls before", entity).Select(foot => OntoSurfaceBefore(entity) ?? foot))
            .Concat(TurnAway(entity));
    }

    /// <summary>The wall knows the surface that catches it on its way down.</summary>
    Landing? OntoSurfaceBefore(IEntity wall)
    {
        bool comesDown = thing is not (IHangsAnywhere or IBounces { IsThrown: true }) && !floor.IsBesideScene(thing);
        return comesDown && (wall as IEWall)?.SurfaceBelow(thing) is var (surface, _)
            ? new("falls onto", Fate.Taken, surface, () => OrLie(thing.OnHandleInteractor(wall))) : null;
    }

    /// <summary>A second friend who is let go on a taken place stands before the first, and not behind.</summary>
    IEnumerable<Landing> BesideSomebody()
    {
        if (!thing.IsCarried || !isSomebody) return [];
        float foot = Math.Clamp(thing.Bottom, floor.bottomLimit, floor.Top);
        return thing.HiderOf(foot, floor.GetZOrder(foot)) is { } first
            ? [new("is before", Fate.TurnedAway, first, () => first.LetFallBefore(thing))] : [];
    }

    IEnumerable<Landing> AsNobodyElseWants() => [Lie("lies on")];

    Landing Lie(string rule) => new(rule, Fate.Stays, floor, () => floor.OnHandleInteractee(thing));
}
