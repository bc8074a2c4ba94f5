namespace Wuvi.Core.Entities;

// The release. Where it lands is told in Core/Landings/Release.cs.
public abstract partial class IObject
{
    /// <summary>How far a finger goes in a tap. What it pushes a little farther on the floor stays there.</summary>
    const float MostOfATap = 0.1f;

    /// <summary>It has returned after it was used up, and no finger has had it since: people and bins let it pass.</summary>
    public bool IsComingBack { get; protected internal set; }

    /// <summary>Kinds that know whom they are let go for say so here. Those are asked before all that they are on or touch.</summary>
    protected internal virtual IEnumerable<IEntity> MeantFor => [];

    /// <summary>
    /// A place that it finds by itself and goes to before anybody is asked, as a tennis ball finds a player's hand.
    /// </summary>
    protected internal virtual Landing? OwnPlace => null;

    /// <summary>Whom a falling thing is offered to before it merely falls.</summary>
    protected internal virtual IEnumerable<IEntity> ComesDownOn => [];

    /// <summary>
    /// By which rule it has come to be where it is, such as "is let go on shelf". In words, for the holder may be gone by now.
    /// </summary>
    public string? LastLanding { get; private set; }

    /// <summary>The tick in which it landed there.</summary>
    public int LandedAtFrame { get; private set; }

    /// <summary>
    /// Where it would go if the finger that has it were lifted now, unless its kind folds up or flies on when it is let go. To ask changes
    /// nothing.
    /// </summary>
    public Landing NextLanding
    {
        get
        {
            SetDefaultInteracteeCollider();
            try
            {
                return new Release(this, hoverInteractor.Value).Find();
            }
            finally
            {
                SetNewInteracteeCollider();
            }
        }
    }

    /// <summary>For authors: why it is where it is, or where it would go from the finger that has it.</summary>
    public string? Explanation => IsSelected && !IsStatic ? $"if let go now {NextLanding}" : LastLanding;

    /// <summary>Only touched, it is offered to nobody but whoever had it.</summary>
    protected internal bool StaysWhereItWas => (IsOnlyTouched && stoodOnFloor) || LeftOnlyByTouch != null;

    /// <summary>Its last holder, unless another finger has pulled that away, or it has driven off.</summary>
    internal IEntity? LeftOnlyByTouch => IsOnlyTouched && takenFrom.Value is { } holder
        && Vector2.Distance(holder.Node.Position.AsVector2(), holderAt) < MostThatHolderMoves ? holder : null;

    /// <summary>The finger is lifted.</summary>
    void LetGo()
    {
        OnReleased();
        if (!IsMoving) Squash();
    }

    /// <summary>It looks for its place in the next tick, unless a finger has it by then.</summary>
    public void ReleaseSoon() => this.After(Wait.Frame, () =>
    {
        if (!IsSelected) OnReleased();
    });

    /// <summary>It looks for its place: when the finger is lifted, but also after a hop, a return or the loading of its scene.</summary>
    public virtual void OnReleased()
    {
        SetDefaultInteracteeCollider();
        if (!IsLoose) return;
        var hovered = hoverInteractor.Value;
        if (hovered != null) OnHoverExit(hovered);
        var release = new Release(this, hovered);
        var landing = release.Find();
        landing.Go();
        hoverInteractor = null;
        if (landing.Fate == Fate.Taken) ReportTaker(landing.Place);
        if (landing.Fate == Fate.TurnedAway)
        {
            iSystem.Tell(Happening.TurnedAway, this, landing.Place);
            Log.Info($"{Name} obstructed By {landing.Place}");
        }
        (LastLanding, LandedAtFrame) = ($"{landing}", Stage.Frame);
        Log.Info($"{Name}: {LastLanding}");
        if (IsCarried) release.Refuser(landing)?.ShowRefusal();
    }

    /// <summary>Whether that holder is there for it.</summary>
    public bool IsSuitedBy(IEntity holder) => onReleaseFilter.IsMatch(holder.id) && holder.Suits(this);

    /// <summary>Whether it lets that holder have it, as all is now. To ask changes nothing.</summary>
    public virtual bool GoesTo(IEntity holder) => FitsOnPile(holder);

    /// <summary>Whether it would be taken by that holder, or act there. To ask changes nothing.</summary>
    public bool CanBeGivenTo(IEntity entity) => ActsOn(entity) || (GoesTo(entity) && entity.Suits(this) && entity.Accepts(this));

    /// <summary>Tells the holder by which point it wants to be held, before that has it.</summary>
    protected virtual void GetReadyFor(IEntity holder) { }

    /// <summary>A holder has it: in play, or again after a visit.</summary>
    protected virtual void OnTakenBy(IEntity holder) { }

    /// <summary>Whether it acts there in place of being taken, as a coin does in its slot. To ask changes nothing.</summary>
    public virtual bool ActsOn(IEntity target) => false;

    /// <summary>Acts on the entity in place of being taken, which also settles where the thing is.</summary>
    protected virtual void ActOn(IEntity target) { }

    /// <summary>It is given to that entity: true when it has been taken there, or has acted there.</summary>
    /// <param name="place">Where on it, if that has been found already.</param>
    public bool OnHandleInteractor(IEntity interactor, Spot? place = null)
    {
        if (ActsOn(interactor))
        {
            ActOn(interactor);
            return true;
        }
        if (!GoesTo(interactor)) return false;
        GetReadyFor(interactor);
        if (!interactor.OnHandleInteractee(this, place)) return false;
        OnTakenBy(interactor);
        return true;
    }

    /// <summary>True when that seat, person or other obstacle lets it by, and does not send it to its foot as it does all else.</summary>
    public virtual bool Passes(IEntity obstructor) => false;

    /// <summary>A finger has only touched it on the floor, where it stays: it must not go into the open chest behind it.</summary>
    internal bool StaysOnFloor => stoodOnFloor && takenAt != null;

    /// <summary>Some come to the finger at a press.</summary>
    internal bool IsWhereItWasTaken => takenAt is { } place && Vector2.Distance(place.AsVector2(), Position.AsVector2()) < MostOfATap;

    /// <summary>Where it stood, or a little farther on if it was pushed.</summary>
    internal void StayWhereItWasTouched()
    {
        // Its pivot and not its foot: a pen that tilts when it is touched would climb a little with each tap. And at once, for the next may
        // follow.
        bool isPushed = Vector2.Distance(touchPoint, pressPoint) > MostOfATap && Bottom <= OwnFloor.Top + Collider.Slack;
        if (!isPushed) Node.Position = takenAt!.Value;
        else OwnFloor.OnHandleInteractee(this);
    }

    /// <summary>A hand may have begun to play the flute meanwhile.</summary>
    internal bool CanGoBackTo(IEntity holder) =>
        holder.MainCollider.IsLive && !holder.Node.IsWithin(Node) && CanMeet(holder) && CanBeGivenTo(holder);

    /// <summary>Whoever or whatever had it has it back, before a neighbour's hand or the floor behind the table gets it.</summary>
    internal void GoBackTo(IEntity holder)
    {
        if (Compartment.ShutsIn(holder.Node))
        {
            // Another finger has shut the suitcase, behind which nobody would find it.
            holder.LetFallBefore(this);
            return;
        }
        // A finger that strays must not push the toothbrush out of its mug.
        Node.Position = takenAt!.Value.SetZ(Position.Z);
        StepsOnto(holder, new Spot(Bottom, Position.Z, Position.X));
        if (holder is IEGround) MoveTo(takenAt.Value);
    }

    /// <summary>It is given to a holder with its foot as high as that needs it; where it is not taken, it stays where it was.</summary>
    /// <param name="found">Where on it, if that has been found already.</param>
    public bool StepsOnto(IEntity holder, Spot? found = null)
    {
        var place = Position;
        // As it is now, and not as it is turning: a jug leans over while it is held.
        float lowest = holder.LowestFootOf(this);
        if (float.IsFinite(lowest) && ReachesBelow(lowest)) Node.Position = place.SetY(place.Y + lowest - Bottom);
        float way = place.Y - Position.Y;
        if (OnHandleInteractor(holder, found))
        {
            ShowComing(new(0, way));
            return true;
        }
        Node.Position = place;
        return false;
    }

    /// <summary>Goes along a board or a basket that is about to take it, if something would be lost where it is.</summary>
    /// <param name="place">The place that has been found for it already.</param>
    internal void StepAsideOn(IEntity holder, Spot? place = null)
    {
        float aside = (place?.X ?? this.Along(holder)) - Position.X;
        if (aside == 0) return;
        Node.Position = Position.SetX(Position.X + aside);
        ShowComing(new(-aside, 0));
    }

    /// <summary>The shelf that it came from, if that rests now and the thing has not left it.</summary>
    internal IEntity? RestingShelfBelow => takenFrom.Value is { IsResting: true } shelf
        && Position.X >= shelf.Left && Position.X <= shelf.Right && Bottom < shelf.Top + LiftHeight + shelf.CatchHeight ? shelf : null;

    /// <summary>The scene hears who has it.</summary>
    void ReportTaker(IEntity taker)
    {
        iSystem.Tell(Happening.Taken, this, taker);
        Log.Info($"{Name} handled By {taker}");
        iSystem.Audio.PlayOneShot(SoundManager.Release);
    }

    /// <summary>A node takes at most two levels of a saved file. That allows some 400 plates, one on the other.</summary>
    bool FitsOnPile(IEntity holder)
    {
        return holder.Node.SelfAndAncestors().Count() + HeightOf(Node) < Json.Deepest * 0.45f;

        static int HeightOf(Node node) => 1 + node.Children.Select(HeightOf).DefaultIfEmpty().Max();
    }
}
