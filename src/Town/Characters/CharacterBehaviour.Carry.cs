using Wuvi.Characters.Animals;
using Wuvi.Characters.States;
using Wuvi.Core.Barriers;
using Wuvi.Shell.Travel;

namespace Wuvi.Characters;

// Picked up, carried about and put down: on the floor, on a seat, into a bed.
public partial class CharacterBehaviour
{
    /// <summary>Between two seats of a bench, and of feet that are still on a tightrope.</summary>
    const float HalfAGap = 0.45f, BelowRope = 0.2f;

    const string Lifted = "lifted", Landed = "landed";
    const float LeastCarrying = 0.02f, LeastSwimming = 0.05f, MostTilt = 60;

    /// <summary>How far beside a seat the feet may be; and how far above one without a back, where there is floor to stand on.</summary>
    const float BesideSeat = 0.3f, AboveSeat = 0.5f;

    /// <summary>A seat's back is so much higher; what is lower than a stool is a blanket.</summary>
    const float BackOfSeat = 0.6f, HeightOfStool = 0.8f;

    /// <summary>From the middle of a body to what its hand holds out, in widths of the body.</summary>
    const float ArmsLength = 1.2f;

    /// <summary>From the middle of a bed to the middle of its pillow.</summary>
    const float PillowOfBed = 1.1f, PillowOfCot = 0.88f, ChinAboveMiddle = 0.5f;

    /// <summary>Small bodies have large heads, which must not sink into the mattress.</summary>
    const float LeastAboveMattress = 0.34f;

    /// <summary>The point of the drawings by which people sit down: on the hips.</summary>
    internal static readonly Vector2 SeatOfTrousers = new(200, 344);

    static readonly Vector2 MiddleOfHead = new(200, 162), Chin = new(200, 226);

    Link<IEBed> bed;
    float tiltRotation;

    public IEBed? currentBed => bed;

    /// <summary>Only the head looks out of a blanket. What is let go over the rest lies on it: below it, it would be lost.</summary>
    public bool IsTuckedIn => Parent is ITucksIn { TucksIn: true };

    /// <summary>It stands, and does nothing that the child has asked for.</summary>
    public bool IsIdle => State.Name == CharacterState.STAND && animator.CurrentClip is CharacterState.Rest or Lifted or Landed or "NoAnim";

    public override void PlayPickSound() => PlaySound("character pick up");

    public override void PlayGroundHitSound() => PlaySound("character drop");

    public override void OnSelected()
    {
        bool stood = Parent == null && State.Name == CharacterState.STAND;
        base.OnSelected();
        SetRestricted(false);
        ChangeStateTo(CharacterState.STAND);
        if (!stood) HangFromFinger();
        InteractiveSystem.RecentCharacters.Remove(PreferredGuid);
        InteractiveSystem.RecentCharacters.Insert(0, PreferredGuid);
    }

    /// <summary>Who lay in a bed is upright at once. If the finger is beside or below them then, they hang by the middle.</summary>
    void HangFromFinger()
    {
        var body = FinalBox;
        if (HeldAt != null && !body.Contains(-offset)) offset = -body.Centre;
    }

    /// <summary>Who is taken off a seat or out of a bed, by whatever means, stands.</summary>
    public override void SetParent(IEntity? newParent, Node? parentTransform = null)
    {
        base.SetParent(newParent, parentTransform);
        if (newParent == null && stateManager.currentState != null) ChangeStateTo(CharacterState.STAND);
    }

    public override void OnReleased()
    {
        LeaveSensor();
        base.OnReleased();
    }

    /// <summary>A free seat is asked before the floor in front of it, which the feet of whoever is held over it touch as well.</summary>
    protected internal override IEnumerable<IEntity> MeantFor
    {
        get
        {
            List<IEntity> pointedAt = [.. SeatsUnderFinger()], held = [.. SeatsBehindBody()];
            List<IEntity> seats =
                [.. held, .. GetCastedInteractors().Where(seat => IsSeatOrBed(seat) && seat.IsReachedBy(this)).OrderBy(DistanceTo)];
            // A stool right under the feet comes before the bed behind it; the lower bunk does not come before the upper one.
            if (seats.Count > 0 && HeldAt != null && SeatBelow(0) is { } below && Bottom < below.Top + AboveSeat
                && !(below is IEBed && seats[0] is IEBed)) seats.Insert(0, below);
            seats = [.. held.Where(IsSeat), .. pointedAt, .. seats];
            // Behind the bed that the legs are on, the back of a chair may look out.
            if (IsCarried && seats.Count > 0 && IsSeat(seats[0])
                && EntitiesAt(InteracteeCollider.Bounds.Centre).FirstOrDefault(IsSeatOrBed) is IEBed nearer) seats.Insert(0, nearer);
            // Where nobody can sit, the next seat of the same boat or bench may be free. Who only grazes a seat stays beside it.
            if (IsCarried && !seats.Exists(CanBeGivenTo))
                seats.AddRange(seats.OfType<IOChair>().Where(IsOver).SelectMany(this.NextTo).Where(IsSeatOrBed).ToList());
            // Not right before the face of whoever sits on it, though, if there is another one.
            if (IsCarried && seats is [IOChair taken, ..] && !CanBeGivenTo(taken) && seats.Find(CanBeGivenTo) is IOChair next
                && HidesSomebody(next) && this.NextTo(taken).ToList() is var beside && beside.Contains(next))
                seats = [.. beside.Where(seat => IsSeatOrBed(seat) && CanBeGivenTo(seat) && !HidesSomebody(seat)), .. seats];
            // Where all are taken, the things on the nearest make room.
            return seats.OrderByDescending(IsFree).ThenByDescending(seat => !IsFree(seat) && HasOnlyThings(seat));
        }
    }

    /// <summary>There she would be right before somebody's face, such as on the lower of two bales.</summary>
    bool HidesSomebody(IOChair seat) => Scenery.Still(this, () => new FreeFloor(this, OwnFloor)
        .IsLostBehind(seat.Node, seat.Node.ToWorld(seat.PlaceFor(this)).AsVector2() + FinalBox.Centre, isGone: true));

    /// <summary>Her middle is over it, or over half of the gap between it and the seat beside it. Beside the last one there is none.</summary>
    bool IsOver(IOChair seat)
    {
        return IsWithin(0, seat) || (IsWithin(HalfAGap, seat) && this.NextTo(seat).Any(other => IsWithin(2 * HalfAGap, other)));

        bool IsWithin(float way, IOChair place) => this.WayTo(place) < place.Width / 2 + way;
    }

    /// <summary>Held before its picture, her middle is on the very seat. Well before its feet she stands there.</summary>
    IEnumerable<IEntity> SeatsBehindBody() => !IsCarried ? [] : EntitiesAt(MainCollider.Bounds.Centre)
        .Where(seat => IsSeatOrBed(seat) && !this.StandsBefore(seat))
        .OrderBy(seat => Vector2.Distance(seat.MainCollider.Bounds.Centre, MainCollider.Bounds.Centre));

    /// <summary>
    /// Held by the head, somebody hangs well before the very chair or pillow that the finger is on. Still farther, or with the feet on a
    /// stage or a stool, she is put down there.
    /// </summary>
    IEnumerable<IEntity> SeatsUnderFinger()
    {
        if (!IsCarried) return [];
        bool isOnStage = EntitiesAt(new(Position.X, Bottom + Collider.Slack)).Any(IsStage);
        // Or on its back, which is higher than the seat.
        return EntitiesAt(HeldAt!.Value).Union(EntitiesAt(HeldAt.Value - Vector2.UnitY * BackOfSeat).OfType<IOChair>())
            .Where(seat => IsSeatOrBed(seat) && !this.StandsBefore(seat, isPointedAt: true)
                // Before a boat there is only water.
                && (!isOnStage || seat.IsInBoat()));

        // Not a picnic blanket, nor that of the lower bunk, over which the feet hang.
        bool IsStage(IEntity entity) =>
            entity is { IsHolder: true } and not (IEMainGround or IOChair { Height: < HeightOfStool }) && IsSuitedBy(entity)
            && entity.Node.GetAbove<IOWrapper>()?.Node.GetBelow<IEBed>() == null;
    }

    protected override void GetReadyFor(IEntity holder)
    {
        if (holder is IEBed offered) AimAtPillow(offered);
    }

    protected override void OnTakenBy(IEntity interactor)
    {
        if (interactor is IEBed taken) StateForBed(taken);
        else if (IsSeat(interactor) || interactor is { id: ID.SLIDE } and not ISlide { sitOnHandle: false })
            ChangeStateTo(CharacterState.SIT);
        else if (interactor.id == ID.TRAMPOLINE) ChangeStateTo(CharacterState.TRAMPOLINE);

        if (interactor.characterAnimNameOnHandlingCharacter is { Count: > 0 } clips)
            Perform(clips.GetRandomElement(), interactor.characterAnimDurationOnHandlingCharacter);
    }

    /// <summary>
    /// Does what a place is for. If she is given a violin there, she lets go of what she holds; but who is found there again keeps it.
    /// </summary>
    public void Perform(string clip, float seconds)
    {
        if (!SceneBuilder.Instance.IsTravelling && animator.Has(clip) && Rig.skeleton[clip].BringsThings)
            foreach (var hand in Hands) hand.RemoveItemFromHand();
        SetCharacterAnimation(clip, seconds);
    }

    /// <summary>She leaves that place, and what it had her do ends with it.</summary>
    public void StopPerformingAt(IEntity place)
    {
        if (place.characterAnimNameOnHandlingCharacter.Contains(animator.CurrentClip ?? "")) SetTriggerForRandomIdleAnim();
    }

    /// <summary>Gives it to something as if the child had picked it up and dropped it there.</summary>
    public bool SimulateInteractionWith(IEntity entity)
    {
        OnSelected();
        return OnHandleInteractor(entity);
    }

    public void StateForBed(IEBed taken)
    {
        bed = taken;
        ChangeStateTo(CharacterState.SLEEP);
    }

    internal static bool IsSeat(IEntity entity) => entity is { id: ID.CHAIR or ID.TOILET } or FourLeggedBackSeat;

    internal void LeaveBed() => bed = null;

    /// <summary>Whom the child lets go with the feet over a seat, a bed or a pool comes down there.</summary>
    protected internal override IEnumerable<IEntity> ComesDownOn
    {
        get
        {
            if (HeldAt is not { } finger) return [];
            // Held by the head, somebody hangs far below the boat that the finger is on; or has just been taken out of it.
            var boat = IsCarried ? EntitiesAt(finger).FirstOrDefault(entity => entity is { Aim: Aim.Into, IsWayOut: true }
                && TakenFrom?.Node.IsWithin(entity.Node) != true) : null;
            return ((float[])[0, -BesideSeat, BesideSeat]).Select(SeatBelow).Prepend(boat).OfType<IEntity>();
        }
    }

    static bool IsFree(IEntity seat) => !seat.Node.Children.Any(child => child.Get<IObject>()?.Parent == seat);

    static bool HasOnlyThings(IEntity seat) => seat is IOChair && !seat.Node.Children.Any(child => child.Get<IObject>() is IInhabitant);

    bool IsSeatOrBed(IEntity entity) => onReleaseFilter.IsMatch(entity.id) && (IsSeat(entity) || entity is IEBed);

    /// <summary>None when a table or water comes first, or when the feet are on the floor well behind it.</summary>
    IEntity? SeatBelow(float aside)
    {
        var first = EntitiesBelow(Position.X + aside).FirstOrDefault(entity => IsSeatOrBed(entity) || Catches(entity));
        if (first == null || !IsSeatOrBed(first)) return null;
        // Who is on a tightrope comes down on that.
        if (GetCastedInteractors().OfType<IEWallForCharacter>()
            .Any(rope => first.Top < rope.Bottom && Bottom > rope.Bottom - BelowRope)) return null;
        float reach = Math.Max(first.Top + AboveSeat, (first as IObject)?.TouchCollider.Bounds.Top ?? first.Top);
        return Bottom <= reach || Bottom > OwnFloor.Top + Collider.Slack ? first : null;

        // A toilet's cistern is a shelf too, but nobody is meant to stand on it; and a platform only knows who is there.
        bool Catches(IEntity entity) => entity is IEGroundSurface { IsHolder: true } surface and (IWater or not IEGround)
            && onReleaseFilter.IsMatch(entity.id) && surface.HasHeadroomFor(this) && entity.Node.GetAbove<IOChair>() == null;
    }

    /// <summary>Seats take it by the seat of its trousers, and only what its legs touch can take it at all.</summary>
    void MeasureBody()
    {
        Node.GetOrAddComponent<RestPoint>().restPoint = Rig.PlaceIn("sit", "hips", SeatOfTrousers);
        var box = MainCollider.shape.Bounds;
        InteracteeCollider.shape = Shape.Box(new Bounds(new(box.Left * 0.7f, box.Bottom), new(box.Right * 0.7f, box.Bottom + 1.4f)));
    }

    /// <summary>Whatever its size, its head comes to lie on the pillow and not under the quilt.</summary>
    void AimAtPillow(IEBed offered)
    {
        var head = Rig.PlaceIn("sleep-right", "head", MiddleOfHead);
        Node.GetOrAddComponent<SleepPoint>().sleepPoint = offered.isVertical
            ? new(0, (Rig.PlaceIn("sleep-vertical", "head", Chin).Y - ChinAboveMiddle) * offered.vertcalScale)
            : new(head.X - (offered.isBabyOnly ? PillowOfCot : PillowOfBed), -Math.Max(0.45f * Rig.Height, LeastAboveMattress));
    }

    void UpdateCarrying()
    {
        bool isCarried = IsSelected && !isInsideWater;
        if (isCarried && dragVector.Length() > LeastCarrying && IsIdle) animator.Play(Lifted);
        else if (!isCarried && !IsMoving && animator.CurrentClip == Lifted)
        {
            animator.Play(Landed);
            StepAwayFromEnd();
        }
        if (iSystem.IsUnderwaterScene) LeanIntoSwimming();
    }

    /// <summary>What a hand holds out beyond the room's end, no finger would reach.</summary>
    void StepAwayFromEnd()
    {
        var (ground, arm) = (OwnFloor, Width * ArmsLength);
        float x = Holding.Between(Position.X, ground.leftLimit + arm, ground.rightLimit - arm);
        if (Parent != null || x == Position.X) return;
        if (OwnFloor.Bears(this)) OwnFloor.LetFall(this, Bottom, x);
        else MoveTo(Position.SetX(x));
    }

    void LeanIntoSwimming()
    {
        if (IsSelected && dragVector.Length() > LeastSwimming)
            tiltRotation = Math.Clamp(float.RadiansToDegrees(MathF.Atan2(-dragVector.X, Math.Abs(dragVector.Y))), -MostTilt, MostTilt);
        tiltRotation *= 0.9f;
        Rig.Node.Flourish.Turn = float.Lerp(Rig.Node.Flourish.Turn, tiltRotation, 0.2f);
    }
}

/// <summary>A slide that may let its riders stand.</summary>
public interface ISlide
{
    bool sitOnHandle { get; }
}
