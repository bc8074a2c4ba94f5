using Wuvi.Services;

namespace Wuvi.Core.Entities;

// The release, as three lists of steps: LetGo, OnReleased and OfferTo. A step answers true when the thing has found its place,
// and that ends its list. The steps that guess what the child has aimed at are in IObject.Aim.cs.
public abstract partial class IObject
{
    /// <summary>How far a finger goes in a tap. What it pushes a little farther on the floor stays there.</summary>
    const float MostOfATap = 0.1f;

    /// <summary>It has returned after it was used up, and no finger has had it since: people and bins let it pass.</summary>
    public bool IsComingBack { get; protected internal set; }

    /// <summary>Kinds that know whom they are let go for say so here. That one is asked before all that they touch.</summary>
    protected virtual IEntity? MeantFor => null;

    /// <summary>Only touched, it is offered to nobody but whoever had it.</summary>
    protected bool StaysWhereItWas => (IsOnlyTouched && stoodOnFloor) || LeftOnlyByTouch != null;

    /// <summary>Its last holder, unless another finger has pulled that away, or it has driven off.</summary>
    IEntity? LeftOnlyByTouch => IsOnlyTouched && takenFrom.Value is { } holder
        && Vector2.Distance(holder.Node.Position.AsVector2(), holderAt) < MostThatHolderMoves ? holder : null;

    /// <summary>The finger is lifted.</summary>
    void LetGo()
    {
        if (!GoBackOntoRestingShelf() && !GoOnJumping()) OnReleased();
        ShowWhoRefused();
        if (!IsMoving) Squash();
    }

    /// <summary>It looks for its place: when the finger is lifted, but also after a hop, a return or the loading of its scene.</summary>
    public virtual void OnReleased()
    {
        if (!IsLoose || StayInWater()) return;
        _ = OfferToHovered()
            || ReleaseAsLoosePart()
            || StayWhereItWasTouched()
            || GoBackIfOnlyTouched()
            || SettleWhileRestoring()
            || (MeantFor is { } taker && IsTakenBy(taker) && ReportTaker(taker))
            || GetCastedInteractors().Any(OfferTo)
            || LeaveToMainGround();
        hoverInteractor = null;
    }

    /// <summary>Each entity that it touches has its turn, front to back.</summary>
    bool OfferTo(IEntity entity)
    {
        if (ComesBackPastSomebody(entity)) return false;
        if (WouldMerelyFall(entity) && (OfferUnderFinger() || OfferBelow())) return true;
        NoteAimAt(entity);
        if (IsTakenBy(entity)) return !HasSwappedRolesWith(entity) && ReportTaker(entity);
        if (entity is IEGroundSurface table && RiseOntoTable(table)) return true;
        return (IsPersonInTheWay(entity) && OfferUnderFinger())
            || CombineWith(entity)
            || (entity is IOWrapper or IOChair or IVehicle && FallIntoWhatStandsBefore(entity))
            || IsTurnedAwayBy(entity)
            || MergeWith(entity);
    }

    /// <summary>Whether that holder is there for it.</summary>
    public bool IsSuitedBy(IEntity holder) => onReleaseFilter.IsMatch(holder.id) && holder.Suits(this);

    /// <summary>Whether it lets that holder have it, as all is now. To ask changes nothing.</summary>
    public virtual bool GoesTo(IEntity holder) => FitsOnPile(holder);

    /// <summary>A holder has it: in play, or again after a visit.</summary>
    protected virtual void OnTakenBy(IEntity holder) { }

    /// <summary>Whether it acts there in place of being taken, as a coin does in its slot. To ask changes nothing.</summary>
    public virtual bool ActsOn(IEntity target) => false;

    /// <summary>Does that, which also settles where it is.</summary>
    protected virtual void ActOn(IEntity target) { }

    /// <summary>It is given to that entity: true when it has been taken there, or has acted there.</summary>
    public virtual bool OnHandleInteractor(IEntity interactor)
    {
        if (ActsOn(interactor))
        {
            ActOn(interactor);
            return true;
        }
        if (!GoesTo(interactor) || !interactor.OnHandleInteractee(this)) return false;
        OnTakenBy(interactor);
        return true;
    }

    /// <summary>True when that seat, person or other obstacle lets it by, and does not send it to its foot as it does all else.</summary>
    public virtual bool Passes(IEntity obstructor) => false;

    /// <summary>The last of every step in which somebody takes it, and so always true.</summary>
    protected bool ReportTaker(IEntity taker)
    {
        if (taker is not (IEWall or IEGroundSurface) || taker == refuser.Value) refuser = null;
        new AnalyticsManager.Builder("Interaction").Add("Interactee", Name).Add("Interactor", taker.Name).Send();
        Log.Info($"{Name} handled By {taker}");
        iSystem.Audio.PlayOneShot(SoundManager.Release);
        return true;
    }

    static bool WouldMerelyFall(IEntity entity) => entity is IEWall or IEMainGround;

    static bool IsPersonInTheWay(IEntity entity) => entity is IObject { IsCharacter: true };

    bool StayInWater()
    {
        if (Parent is not IWater water) return false;
        water.Release(this);
        return true;
    }

    bool OfferToHovered()
    {
        if (hoverInteractor.Value is not { } hovered) return false;
        OnHoverExit(hovered);
        // An apple that is only touched, on the table at which somebody small sits, is not eaten for that.
        return !StaysWhereItWas && OnHandleInteractor(hovered) && ReportTaker(hovered);
    }

    /// <summary>A tap is a pick-up and a drop as well, and must not put what stands before an open chest into it.</summary>
    bool StayWhereItWasTouched()
    {
        if (!IsOnlyTouched || !stoodOnFloor || takenAt is not { } place) return false;
        // Its pivot and not its foot: a pen that tilts when it is touched would climb a little with each tap. And at once, for the next may follow.
        bool isPushed = Vector2.Distance(touchPoint, pressPoint) > MostOfATap && Bottom <= iSystem.mainGround.Top + Collider.Slack;
        if (!isPushed) Node.Position = place;
        else LeaveToMainGround();
        return true;
    }

    /// <summary>Whoever or whatever had it has it back, before a neighbour's hand or the floor behind the table gets it.</summary>
    bool GoBackIfOnlyTouched()
    {
        if (LeftOnlyByTouch is { } shut && Compartment.ShutsIn(shut.Node))
        {
            // Another finger has shut the suitcase, behind which nobody would find it.
            shut.LetFallBefore(this);
            return true;
        }
        // A hand may have begun to play the flute meanwhile.
        if (LeftOnlyByTouch is not { MainCollider.IsLive: true } holder || holder.Node.IsWithin(Node) || !CanMeet(holder)) return false;
        // A finger that strays must not push the toothbrush out of its mug.
        Node.Position = takenAt!.Value.SetZ(Position.Z);
        // What hangs from a hand is below it, and must not hop for that.
        if (!(holder.id == ID.CHARACTER_HAND ? OnHandleInteractor(holder) : StepsOnto(holder))) return false;
        if (holder is IEGround) MoveTo(takenAt.Value);
        return ReportTaker(holder);
    }

    /// <summary>
    /// A scene that is being restored must come back as it was: what stood on the floor stays there, what has a holder stays with it,
    /// and the rest only comes down onto grounds and surfaces, never into a basket that happens to be behind it.
    /// </summary>
    bool SettleWhileRestoring()
    {
        if (!iSystem.IsRestoring) return false;
        if (Parent != null) return true;
        var resting = iSystem.mainGround.Bears(this) ? [] : GetCastedInteractors().Where(entity => entity is IEGroundSurface or IEWall);
        return resting.Any(IsTakenBy) || LeaveToMainGround();
    }

    bool LeaveToMainGround() => iSystem.mainGround.OnHandleInteractee(this);

    bool ComesBackPastSomebody(IEntity entity) => IsComingBack && entity.Node.GetAbove<IInhabitant>() != null;

    bool IsTakenBy(IEntity entity) =>
        onReleaseFilter.IsMatch(entity.id) && (MeasuresItself(entity) || !ReachesBelow(entity.LowestFootOf(this))) && OnHandleInteractor(entity);

    /// <summary>For those holders that have not yet told their lowest foot.</summary>
    static bool MeasuresItself(IEntity entity) => entity.GetType().GetMethod(nameof(OnHandleInteractee))!.DeclaringType != typeof(IEntity);

    /// <summary>It has taken the other one instead, and still needs a place for both.</summary>
    bool HasSwappedRolesWith(IEntity entity) => entity.Node.Parent == Node;

    bool CombineWith(IEntity entity)
    {
        if (!iSystem.ComboSystem.HandleCombination(this, entity)) return false;
        refuser = null;
        return true;
    }

    bool IsTurnedAwayBy(IEntity obstructor)
    {
        if (Passes(obstructor) || !obstructor.OnObstructInteractee(this)) return false;
        new AnalyticsManager.Builder("Obstruction").Add("Interactee", Name).Add("Obstructor", obstructor.Name).Send();
        Log.Info($"{Name} obstructed By {obstructor}");
        return true;
    }

    bool MergeWith(IEntity entity) => iSystem.mergerSystem.OnMergerSystem(this, entity) != null && ReportTaker(entity);

    /// <summary>A node takes at most two levels of a saved file. That allows some 400 plates, one on the other.</summary>
    bool FitsOnPile(IEntity holder)
    {
        return holder.Node.SelfAndAncestors().Count() + HeightOf(Node) < Json.Deepest * 0.45f;

        static int HeightOf(Node node) => 1 + node.Children.Select(HeightOf).DefaultIfEmpty().Max();
    }
}
