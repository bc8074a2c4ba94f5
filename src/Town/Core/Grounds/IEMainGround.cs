namespace Wuvi.Core.Grounds;

/// <summary>
/// The floor of a scene, or of one of its levels. It takes whatever nobody else wants there, and keeps it inside the picture.
/// </summary>
public sealed class IEMainGround : IEGround
{
    /// <summary>How much nearer than the floor's own edge that may be which furniture there has turned away.</summary>
    const float NearestFurniture = 5;

    /// <summary>The square at the view's lower right that the drawer's handle covers, and a little more.</summary>
    public const float HandleCorner = 2;

    /// <summary>
    /// What the buttons cover of the view's upper edge: on the left the way back and, in winter, the snow; on the right the floors and the
    /// sound.
    /// </summary>
    const float LeftButtons = 3.8f, RightButtons = 5.2f, ButtonsHeight = 2.15f;

    public float leftLimit { get; private set; }

    public float rightLimit { get; private set; }

    public float bottomLimit { get; private set; }

    public override bool IsHolder => false;

    public override void Init()
    {
        base.Init();
        var scene = iSystem.Get<Collider>()!.Bounds;
        (leftLimit, rightLimit) = (scene.Left, scene.Right);
        bottomLimit = iSystem.multilevelCameraTracks.MinBy(level => Math.Abs(level - Node.Position.Y)) - iSystem.Camera.orthographicSize;
    }

    /// <summary>
    /// Whether a thing stands on this floor, as its depth tells: on a table in front it would be nearer. What a chair has turned away is 1
    /// nearer, and what that has turned away in its turn 2.
    /// </summary>
    public bool Bears(IObject thing) => thing.Bottom <= Top + Collider.Slack && Math.Abs(thing.Position.Z - GetZOrder(thing.Bottom)) < 2.5f
        && !IsBesideScene(thing);

    public bool IsBesideScene(IObject thing) => thing.Position.X + thing.FinalBox.Left < leftLimit - Collider.Slack
        || thing.Position.X + thing.FinalBox.Right > rightLimit + Collider.Slack;

    public override bool Suits(IObject thing) => true;

    /// <summary>It takes whatever nobody else wants, from anywhere.</summary>
    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    /// <summary>It has many, which <see cref="FreeFloor"/> knows.</summary>
    public override Line? LineFor(IObject thing) => null;

    protected override void Receive(IObject thing) => Settle(thing, keepsDepth: false);

    protected override void ReceiveAt(IObject thing, Spot? place)
    {
        if (place is not { } found)
        {
            Receive(thing);
            return;
        }
        GiveDepth(thing);
        this.LieAt(thing, found);
    }

    /// <summary>Where it will lie that is let go on the floor; none if it must first fall, or come back into the picture.</summary>
    public Spot? PlaceFor(IObject thing) =>
        !iSystem.IsRestoring && !IsAtCorner(thing) && IsInPicture(thing) ? this.WhereInSight(thing) : null;

    /// <summary>Only its lower corner is on the floor, or the rim by which it is touched.</summary>
    bool IsAtCorner(IObject thing) => thing.FinalFoot > Top + Collider.Slack
        && Math.Min(thing.Bottom, thing.InteracteeCollider.Bounds.Bottom) <= Top + Collider.Slack;

    /// <summary>And not behind the drawer's handle.</summary>
    bool IsInPicture(IObject thing) => thing.FinalFoot >= bottomLimit - Collider.Slack && !IsBesideScene(thing)
        && thing.Position.X + thing.FinalBox.Right <= RightLimitFor(thing, thing.Position) + Collider.Slack;

    /// <summary>
    /// What furniture has turned away lies nearer than its height says, and is found so at the next visit. What flies, or was in a finger's
    /// hold, is nearer than all of the floor.
    /// </summary>
    public override void PutBack(IObject thing) => Settle(thing, keepsDepth: thing.Bottom <= Top + Collider.Slack
        && thing.Position.Z < GetZOrder(thing.Bottom) && thing.Position.Z > startZ - NearestFurniture);

    void Settle(IObject interactee, bool keepsDepth)
    {
        if (IsAtCorner(interactee))
        {
            this.LetFall(interactee, Top);
            return;
        }
        float foot = interactee.FinalFoot;
        bool isBelow = foot < bottomLimit - Collider.Slack, isBeside = IsBesideScene(interactee);
        bool mustFall = isBeside && interactee.Bottom > Top + Collider.Slack;
        if (!mustFall && !keepsDepth) GiveDepth(interactee);
        if (IsInPicture(interactee))
        {
            if (!iSystem.IsRestoring) this.BringIntoSight(interactee);
            return;
        }
        var target = isBelow ? interactee.PositionAfterSettingBottom(bottomLimit) : interactee.Position;

        // From the drawer's handle it goes beside that, where something may stand already.
        float x = interactee.XWithin(leftLimit, RightLimitFor(interactee, target));
        if (interactee.IsCarried && !isBelow && !mustFall && new FreeFloor(interactee, this).FootAt(x, foot) < foot)
        {
            this.LetFall(interactee, foot, x);
            return;
        }
        var hop = new LerpFunction(Easing.EaseInBack, 0.1f);
        if (isBelow || mustFall) hop.OnFinish += OnReachingNewPosition;
        // It must not hide what lies at the picture's edge.
        if (!iSystem.IsRestoring) hop.OnFinish += ComeIntoSight;
        interactee.MoveTo(target.SetX(x), hop);
    }

    void ComeIntoSight(IObject thing)
    {
        if (thing is { Parent: null, IsMoving: false }) this.BringIntoSight(thing);
    }

    /// <summary>Back inside the picture, it settles where it is now.</summary>
    public void OnReachingNewPosition(IObject interactee) => interactee.OnReleased();

    /// <summary>Where the view ends, no scrolling would bring a small thing out from behind the handle.</summary>
    public float RightLimitFor(IObject thing, Vector3 place)
    {
        // A scene in two parts has an end in its middle.
        float end = thing.Left < iSystem.scrollingListner.Right ? iSystem.scrollingListner.Right : rightLimit;
        var box = thing.FinalBox;
        bool isHidden = Math.Min(place.X + box.Left, end - box.Size.X) > end - HandleCorner
            && place.Y + box.Top < bottomLimit + HandleCorner;
        return isHidden ? end - HandleCorner : rightLimit;
    }

    /// <summary>The nearest place to that one at which it is in the room, and not behind the handle.</summary>
    public Vector3 InRoom(IObject thing, Vector3 place) =>
        place.SetX(Holding.Between(place.X, leftLimit - thing.FinalBox.Left, RightLimitFor(thing, place) - thing.FinalBox.Right));

    /// <summary>How high it may hang: where the view ends, no scrolling would bring a small thing out from behind the buttons.</summary>
    public float CeilingFor(IObject thing)
    {
        var (ceiling, view) = (iSystem.Get<Collider>()!.Bounds.Top, iSystem.scrollingListner);
        float start = thing.Right > view.Left ? view.Left : leftLimit, end = thing.Left < view.Right ? view.Right : rightLimit;
        float middle = thing.MainCollider.Bounds.Centre.X;
        bool isHidden = thing.FinalFoot > ceiling - ButtonsHeight && (middle < start + LeftButtons || middle > end - RightButtons);
        return isHidden ? ceiling - ButtonsHeight : ceiling;
    }
}
