namespace Wuvi.Core.Landings;

// Whom the rules ask that come first: what a thing knows by itself, and what its middle, its foot and the finger are on.
public sealed partial class Release
{
    /// <summary>How far from somebody's picture, or from that of her hand or mouth, a thing is still on it.</summary>
    const float AroundBody = 0.08f, AroundHand = 0.16f;

    /// <summary>So much of a pet may be in the wall of a lift.</summary>
    const float TailInWall = 0.15f;

    /// <summary>How far above a footstool somebody's feet may be for her to be put onto it.</summary>
    const float AboveStep = 0.25f;

    /// <summary>Where a holder's lower edge ends, and where somebody's knees are, in parts of the height.</summary>
    const float LowerEdge = 0.15f, AboveKnees = 0.4f, AboveKneesOfSitter = 0.25f;

    readonly InteractiveSystem room = thing.GetISystem()!;
    readonly IEMainGround floor = thing.OwnFloor;
    readonly bool isSomebody = thing is IInhabitant;

    Vector2 Middle => thing.InteracteeCollider.Bounds.Centre;

    /// <summary>Let go there, it hops up first.</summary>
    bool IsBelowPicture => thing.Bottom < floor.bottomLimit - Collider.Slack;

    /// <summary>Who had it, if it is only touched and that keeps such things, as a pan does.</summary>
    IEntity? MatOfTheTouched => thing.IsOnlyTouched && thing.TakenFrom is { KeepsTheTouched: true } mat ? mat : null;

    /// <summary>What it has hovered over, unless it was only touched.</summary>
    IEnumerable<IEntity> Hovered => !thing.StaysWhereItWas && hovered?.IsReachedBy(thing) == true ? [hovered] : [];

    /// <summary>
    /// All that it touches and would be seen at. Of walls and floors only those of its own storey count, and people let pass what comes
    /// back by itself.
    /// </summary>
    IEnumerable<IEntity> Touched => thing.GetCastedInteractors().Select(entity => IsInWall(entity) ? HandsOf(entity).Last() : entity)
        .Where(entity => !(thing.IsComingBack && entity.Node.GetAbove<IInhabitant>() != null)
            && (entity is IEWall or IEMainGround ? entity.OwnFloor == floor : !IsBehindOthers(entity) && !IsOutOfPlaceIn(entity)));

    /// <summary>What its foot is on, and what it makes a third with: a patty under its bun, before the pan in which that lies.</summary>
    IEnumerable<IEntity> IngredientsUnderFoot => Ingredients.Where(met => met.MainCollider.Contains(new(Middle.X, thing.Bottom)));

    /// <summary>What it touches, and makes a third with.</summary>
    IEnumerable<IEntity> Ingredients => !thing.IsCarried ? [] : thing.GetCastedInteractors()
        .Where(met => room.ComboSystem.Combines(thing, met) || room.mergerSystem.ResultOf(thing, met) != null);

    /// <summary>Holders under the finger, which carries the thing above itself: a small child aims with either.</summary>
    IEnumerable<IEntity> UnderFinger => thing.UnderFinger().Where(entity => entity.Aim != Aim.None && !IsBehindOthers(entity));

    /// <summary>The boards right below its foot: a child looks at that, and not at the finger that covers what is lower.</summary>
    IEnumerable<IEntity> BoardsUnderFoot => BoardsNear(Boards.JustAbove).Where(board => !thing.ReachesBelow(board.Top));

    /// <summary>A part of a machine that was only touched, in its place: no neighbour's hand is to have it.</summary>
    bool IsTouchedAtHome => thing is { IsOnlyTouched: true, TakenFrom: null, IsWhereItWasTaken: true };

    /// <summary>All that the part or the finger touches: another slot than its own must be asked, too, and says no.</summary>
    IEnumerable<IEntity> SlotsFor(ILoosePart part)
    {
        var pointedAt = part.TakenBy.Where(taker => taker.IsLive && thing.HeldAt is { } finger && taker.IsOverlapPoint(finger));
        return thing.GetCastedInteractors().Union(pointedAt).Union(thing.UnderFinger());
    }

    /// <summary>Walls; and surfaces, but not for what hangs before an open cupboard.</summary>
    IEnumerable<IEntity> BearersAgain =>
        thing.GetCastedInteractors().Where(entity => entity is IEWall || (entity is IEGroundSurface && !thing.isWallMount));

    /// <summary>
    /// What a thing's middle is on, front to back. A holder at its foot that belongs to the same furniture, such as a burner, comes before
    /// the board.
    /// </summary>
    IEnumerable<IEntity> UnderMiddle
    {
        get
        {
            if (!thing.IsCarried) return [];
            var atFoot = AtFoot.ToList();
            return thing.EntitiesAt(Middle).Where(IsAimedAt).SelectMany(entity => Carts(entity).Concat(StandingOn(entity)).Append(entity));

            IEnumerable<IEntity> StandingOn(IEntity board) =>
                atFoot.Where(other => Boards.IsSurface(board) && other.Aim == Aim.At
                    && other.PieceOf() is { } piece && piece == board.PieceOf());

            // A trolley that has been pushed before the very shelf, with the finger on it.
            IEnumerable<IEntity> Carts(IEntity shelf) => shelf is not IEGroundSurface ? [] : thing.UnderFinger()
                .Where(cart => cart.Aim == Aim.Into && cart.PieceOf() is IWheeled && cart.Node.Position.Z < shelf.Node.Position.Z - 1);
        }
    }

    /// <summary>What a thing's foot is on.</summary>
    IEnumerable<IEntity> AtFoot =>
        thing.IsCarried ? thing.EntitiesAt(new(Middle.X, thing.Bottom + Collider.Slack)).Where(IsAimedAt) : [];

    /// <summary>
    /// With people, it is above the knees. Of holders all count but seats, which are large and there for people; and what reaches below a
    /// holder's lower edge must not be at that edge only, or it stands before it.
    /// </summary>
    bool IsAimedAt(IEntity entity) => entity is IInhabitant
        ? Middle.Y > entity.Bottom + entity.Height * (entity.Parent is IOChair ? AboveKneesOfSitter : AboveKnees)
        : entity is { IsHolder: true } or { Aim: not Aim.None } && entity is not IOChair
            && (!thing.ReachesBelow(entity.Bottom) || Middle.Y > entity.Bottom + entity.Height * LowerEdge);

    /// <summary>What somebody is put onto with the feet; or into, with her body or the pointer, if that is about as high as she.</summary>
    IEnumerable<IEntity> UnderFeet
    {
        get
        {
            if (!thing.IsCarried) return [];
            // A person is touched by her legs only, and seen as a whole. She is on an escalator, too, when her body is above its slope.
            var (feet, body) = (new Vector2(thing.Position.X, thing.Bottom + Collider.Slack), thing.MainCollider.Bounds.Centre);
            var above = thing.GetCastedInteractors().Where(entity => entity.MainCollider.Bounds.Contains(body));
            var around = thing.EntitiesAt(body).Union(above).Where(entity => !thing.StandsBefore(entity));
            var pointedAt = thing.EntitiesAt(thing.HeldAt!.Value).Where(entity => entity.Aim != Aim.None);
            return thing.EntitiesAt(feet).Union(thing.EntitiesAt(feet - Vector2.UnitY * AboveStep).OfType<IECounterStandingSurface>())
                .Union(around.Concat(pointedAt).Where(entity => entity.Height > thing.Height / 2));
        }
    }

    /// <summary>
    /// It is no mere wall, and somebody only where her picture is, for her box is much larger.
    /// </summary>
    bool IsInSight(IEntity entity) => entity is not (IEMainGround or IEWall)
        && (isSomebody || SomebodyWith(entity) is not { } somebody
            || somebody.IsSeenBehind(thing, Middle, entity is IInhabitant ? AroundBody : AroundHand)
            || thing.UnderFinger().Contains(entity))
        && (SomebodyWith(entity) == null || !IsLostIn(entity));

    static Node? SomebodyWith(IEntity part) => part.Node.SelfAndAncestors().FirstOrDefault(node => node.Get<IInhabitant>() != null);

    /// <summary>Something stands before it, as a counter does before a clerk's hand, so that nobody can have meant it.</summary>
    bool IsBehindOthers(IEntity entity) => CanBeBehindOthers(entity)
        && (WholeOf(entity).IsCoveredAt(entity.MiddleOf(thing).Now, thing) || IsLostIn(entity));

    /// <summary>With the arm raised the thing would be behind something, where nobody finds it, or a pet in the wall of a lift.</summary>
    bool IsLostIn(IEntity hand) => CanBeBehindOthers(hand)
        && (WholeOf(hand).IsLostAt(hand.MiddleOf(thing).AtLast, thing) || IsInWall(hand));

    bool IsInWall(IEntity hand) => isSomebody && hand.id == ID.CHARACTER_HAND && hand.Node.GetAbove<IVehicle>() is IEntity cabin
        && Math.Abs(hand.MiddleOf(thing).AtLast.X - cabin.MainCollider.Bounds.Centre.X) > (cabin.Width - thing.Width) / 2 + TailInWall;

    /// <summary>
    /// A hand that it merely touches does not get it if more than half of it would be hidden there, or if it would be before a toy or
    /// somebody beside her. But a pet comes along in the fullest lift.
    /// </summary>
    bool IsOutOfPlaceIn(IEntity hand) => CanBeBehindOthers(hand) && thing.CanBeGivenTo(hand) && !hand.MainCollider.Contains(Middle)
        && ((!isSomebody && WholeOf(hand).LossAt(hand.MiddleOf(thing).AtLast, thing) > 0)
            || (hand.Node.GetAbove<IVehicle>() == null && WouldHideOthersIn(hand)));

    bool WouldHideOthersIn(IEntity hand) =>
        SomebodyWith(hand) is { } somebody && new FreeFloor(thing, floor).IsLostBehind(somebody, hand.MiddleOf(thing).AtLast);

    /// <summary>A pet that is let go on somebody goes into either of her hands, and last of all into one in which it hides others.</summary>
    IEnumerable<IEntity> UnderFeetOrBeside => UnderFeet.SelectMany(HandsOf).Distinct()
        .OrderBy(entity => entity.id == ID.CHARACTER_HAND && thing.CanBeGivenTo(entity) && WouldHideOthersIn(entity));

    static IEnumerable<IEntity> HandsOf(IEntity entity) => entity.id != ID.CHARACTER_HAND || SomebodyWith(entity) is not { } somebody ? [entity]
        : somebody.GetAllBelow<IEntity>().Where(other => other.id == ID.CHARACTER_HAND && SomebodyWith(other) == somebody)
            .OrderBy(hand => hand != entity);

    /// <summary>
    /// Seats and beds have people whatever stands before them; only a hand must show whom it holds. What falls without a finger asks the
    /// hands that could have it, and no others: in a crowd hundreds are near.
    /// </summary>
    bool CanBeBehindOthers(IEntity entity) => entity is not (IInhabitant or IEGroundSurface or IOContainer)
        && (thing.IsCarried ? !isSomebody || SomebodyWith(entity) != null
            : thing.HeldAt == null && thing.IsSuitedBy(entity) && SomebodyWith(entity) != null);

    static Node WholeOf(IEntity entity) => SomebodyWith(entity) ?? entity.Node;
}
