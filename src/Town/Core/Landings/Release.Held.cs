namespace Wuvi.Core.Landings;

// Whom the rules ask that come first: what a thing knows by itself, and what its middle, its foot and the finger are on.
public sealed partial class Release
{
    /// <summary>How far from somebody's picture, or from that of her hand or mouth, a thing is still on it.</summary>
    const float AroundBody = 0.08f, AroundHand = 0.16f;

    /// <summary>How far above a footstool somebody's feet may be for her to be put onto it.</summary>
    const float AboveStep = 0.25f;

    /// <summary>Where a holder's lower edge ends, and where somebody's knees are, in parts of the height.</summary>
    const float LowerEdge = 0.15f, AboveKnees = 0.4f;

    readonly InteractiveSystem room = thing.GetISystem()!;
    readonly IEMainGround floor = thing.OwnFloor;
    readonly bool isSomebody = thing is IInhabitant;

    Vector2 Middle => thing.InteracteeCollider.Bounds.Centre;

    /// <summary>A mat or a pan keeps what is only touched there.</summary>
    IEntity? MatOfTheTouched => thing.IsOnlyTouched && thing.TakenFrom is { KeepsTheTouched: true } mat ? mat : null;

    /// <summary>What is only touched is not eaten, though it may be near a mouth.</summary>
    IEnumerable<IEntity> Hovered => !thing.StaysWhereItWas && hovered?.IsReachedBy(thing) == true ? [hovered] : [];

    /// <summary>People and bins let pass what comes back by itself.</summary>
    IEnumerable<IEntity> Touched => thing.GetCastedInteractors()
        .Where(entity => !(thing.IsComingBack && entity.Node.GetAbove<IInhabitant>() != null)
            && (entity is IEWall or IEMainGround || !IsBehindOthers(entity)));

    /// <summary>What it makes a third with is meant more than the bowl in which that lies.</summary>
    IEnumerable<IEntity> Ingredients => !thing.IsCarried ? [] : thing.GetCastedInteractors()
        .Where(met => room.ComboSystem.Combines(thing, met) || room.mergerSystem.ResultOf(thing, met) != null);

    /// <summary>A finger carries a thing above itself, and a small child aims with either.</summary>
    IEnumerable<IEntity> UnderFinger => thing.UnderFinger().Where(entity => entity.Aim != Aim.None && !IsBehindOthers(entity));

    /// <summary>A neighbour's hand is not to have a part of a machine that was only touched.</summary>
    bool IsTouchedAtHome => thing is { IsOnlyTouched: true, TakenFrom: null, IsWhereItWasTaken: true };

    /// <summary>Another slot than its own says no.</summary>
    IEnumerable<IEntity> SlotsFor(ILoosePart part)
    {
        var pointedAt = part.TakenBy.Where(taker => taker.IsLive && thing.HeldAt is { } finger && taker.IsOverlapPoint(finger));
        return thing.GetCastedInteractors().Union(pointedAt).Union(thing.UnderFinger());
    }

    /// <summary>A picture that hangs before a cupboard hangs there again, though that may be open now.</summary>
    IEnumerable<IEntity> BearersAgain =>
        thing.GetCastedInteractors().Where(entity => entity is IEWall || (entity is IEGroundSurface && !thing.isWallMount));

    /// <summary>
    /// What a thing's middle is on, front to back. At its foot, a mouth or a burner comes before the board that its middle is on.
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

    IEnumerable<IEntity> AtFoot =>
        thing.IsCarried ? thing.EntitiesAt(new(Middle.X, thing.Bottom + Collider.Slack)).Where(IsAimedAt) : [];

    /// <summary>
    /// Seats are large, and there for people. At a holder's very lower edge, what reaches lower stands before it; and nobody tries a hat on
    /// at her knees.
    /// </summary>
    bool IsAimedAt(IEntity entity) => entity is IInhabitant
        ? Middle.Y > entity.Bottom + entity.Height * AboveKnees
        : entity is { IsHolder: true } or { Aim: not Aim.None } && entity is not IOChair
            && (!thing.ReachesBelow(entity.Bottom) || Middle.Y > entity.Bottom + entity.Height * LowerEdge);

    /// <summary>What somebody is put onto with the feet; or into, if that is about as high as she is.</summary>
    IEnumerable<IEntity> UnderFeet
    {
        get
        {
            if (!thing.IsCarried) return [];
            // A person is touched by her legs only, and seen as a whole.
            var (feet, body) = (new Vector2(thing.Position.X, thing.Bottom + Collider.Slack), thing.MainCollider.Bounds.Centre);
            return thing.EntitiesAt(feet).Union(thing.EntitiesAt(feet - Vector2.UnitY * AboveStep).OfType<IECounterStandingSurface>())
                .Union(thing.GetCastedInteractors().Where(entity => entity.MainCollider.Bounds.Contains(body))
                .Where(entity => entity.Height > thing.Height / 2 && !thing.StandsBefore(entity)));
        }
    }

    /// <summary>
    /// Whether it can be seen there: it is no mere wall, and of people the picture counts, for their boxes are much larger.
    /// </summary>
    bool IsInSight(IEntity entity) => entity is not (IEMainGround or IEWall)
        && (isSomebody || SomebodyWith(entity) is not { } somebody
            || somebody.IsSeenBehind(thing, Middle, entity is IInhabitant ? AroundBody : AroundHand)
            || thing.UnderFinger().Contains(entity));

    static Node? SomebodyWith(IEntity part) => part.Node.SelfAndAncestors().FirstOrDefault(node => node.Get<IInhabitant>() != null);

    /// <summary>Whether nobody would find a thing there: in the hand of a clerk behind a counter, or on a chair behind somebody.</summary>
    bool IsBehindOthers(IEntity entity) => thing.IsCarried && !isSomebody && entity is not (IInhabitant or IEGroundSurface or IOContainer)
        && (SomebodyWith(entity) ?? entity.Node).IsCoveredAt(entity.MiddleOf(thing), thing);
}
