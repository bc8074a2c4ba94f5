using Wuvi.Core.Landings;

namespace Wuvi.Core.Grounds;

/// <summary>
/// The floor of a scene, or of one of its levels. It takes whatever nobody else wants there, and keeps it inside the picture.
/// </summary>
public sealed class IEMainGround : IEGround
{
    /// <summary>The square at the view's lower right that the drawer's handle covers, and a little more.</summary>
    public const float HandleCorner = 2;

    /// <summary>What the buttons cover of the view's upper edge: on the left the way back, on the right the floors and the sound.</summary>
    const float LeftButtons = 2, RightButtons = 5.2f, ButtonsHeight = 2;

    /// <summary>To be a unit nearer, it may hide so much more of others, or be hidden.</summary>
    const float WorthOfWay = 0.08f;

    /// <summary>How far before furniture a thing lands that would be hidden by it; and the longest step that one put down takes.</summary>
    const float StepIntoSight = 0.25f, LongestStep = 0.6f;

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

    /// <summary>The thing comes down onto the floor at that height, or as near to it as the floor and the picture reach.</summary>
    /// <remarks>Where furniture would hide it, it lands before that, and beside what it would hide.</remarks>
    public void LetFall(IObject thing, float height, float? x = null)
    {
        float foot = FootInSight(thing, x ?? thing.Position.X, Math.Min(height, Top));
        // The depth is that of the height asked for, so that it lies in front of somebody at the very edge too.
        thing.DropTo(Math.Max(foot, bottomLimit), GetZOrder(foot), thing.XBesideOthers(x ?? thing.Position.X, foot));
    }

    /// <summary>
    /// Lets it fall to that of those places for its foot where it covers the least of other things, not too far from the first.
    /// </summary>
    public void LetFallWhereFree(IObject thing, IEnumerable<Vector2> places)
    {
        var (others, size) = (iSystem.ThingsAndStrayParts.FindAll(other => other != thing), thing.FinalBox.Size);
        // Whom the child lets go stays near that place; what a machine gives lies free.
        float first = places.First().X, wayCosts = thing is IInhabitant && thing.IsCarried ? WorthOfWay : 0;
        var place = places.Select(foot => foot with { Y = FootInSight(thing, foot.X, foot.Y) })
            .MinBy(foot => Math.Abs(foot.X - first) * wayCosts + others.Sum(other => Hidden(other, BoxAt(foot))));
        LetFall(thing, place.Y, place.X);

        Bounds BoxAt(Vector2 foot) => Bounds.Around(new(foot.X, Math.Max(foot.Y, bottomLimit) + size.Y / 2), size);

        static float Hidden(IObject other, Bounds box) =>
            Shared(other, box) / Math.Min(box.Size.X * box.Size.Y, other.Width * other.Height);

        // What is still falling, perhaps sideways too, will be somewhere below.
        static float Shared(IObject other, Bounds box)
        {
            float way = other.MiddleAtRest.X - other.MainCollider.Bounds.Centre.X;
            return Math.Max(0, Math.Min(other.Right + way, box.Right) - Math.Max(other.Left + way, box.Left))
                * (other.IsMoving ? box.Size.Y : Math.Max(0, Math.Min(other.Top, box.Top) - Math.Max(other.Bottom, box.Bottom)));
        }
    }

    /// <summary>The wished height on the floor, or the next lower one at which no furniture is drawn over the thing's middle.</summary>
    public float FootInSight(IObject thing, float x, float foot)
    {
        if (thing is IOWrapper) return foot;
        var box = thing.FinalBox;
        foreach (var piece in iSystem.Node.GetImmediateIEntities<IOWrapper>().OrderByDescending(piece => piece.Bottom))
        {
            var middle = Bounds.Around(new(x + box.Centre.X, foot + box.Size.Y / 2), box.Size / 2);
            if (piece.FrontOver(middle) is not { } front || front >= GetZOrder(foot) || front <= startZ) continue;
            float level = Bottom + (front - startZ) * height / depth;
            foot = Math.Max(bottomLimit, Math.Min(level, piece.Bottom) - StepIntoSight);
        }
        if (iSystem.IsRestoring) return foot;
        foot = FootBeforeSitter(new(x + box.Centre.X, foot + box.Size.Y / 2), foot);
        return FootBeforeWhatHides(thing, x, foot);
    }

    /// <summary>What falls behind a cow, a boat or a pan on its fire would be lost to the child who has let it go.</summary>
    float FootBeforeWhatHides(IObject thing, float x, float foot)
    {
        while (foot > bottomLimit && thing.HiderAt(x, foot, GetZOrder(foot)) is { } hider)
        {
            var whole = hider.Node.SelfAndAncestors().Select(node => node.Get<IObject>()).OfType<IObject>().Last();
            foot = Math.Max(bottomLimit, Math.Min(foot, whole.Bottom) - StepIntoSight);
        }
        return foot;
    }

    /// <summary>What a child holds out to somebody on a chair or in a machine, who does not keep it, comes down before that.</summary>
    float FootBeforeSitter(Vector2 middle, float foot)
    {
        foreach (var someone in iSystem.Objects)
            if (someone is { IsCharacter: true, Parent: { } seat } && seat.Bottom < foot && someone.IsOverlapPoint(middle))
                return Math.Max(bottomLimit, seat.Bottom - StepIntoSight);
        return foot;
    }

    public override bool Suits(IObject thing) => true;

    /// <summary>It takes whatever nobody else wants, from anywhere.</summary>
    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    protected override void Receive(IObject thing) => Settle(thing, keepsDepth: false);

    /// <summary>What furniture has turned away lies nearer than its height says, and is found so at the next visit.</summary>
    public override void PutBack(IObject thing) => Settle(thing, keepsDepth: Bears(thing));

    void Settle(IObject interactee, bool keepsDepth)
    {
        // What is still growing or turning counts as it will be, or it would be moved at the next visit.
        var box = interactee.FinalBox;
        float foot = interactee.Position.Y + box.Bottom;
        if (Math.Min(interactee.Bottom, interactee.InteracteeCollider.Bounds.Bottom) <= Top + Collider.Slack && foot > Top + Collider.Slack)
        {
            // Only its lower corner was on the floor, or the rim by which it is touched.
            LetFall(interactee, Top);
            return;
        }
        bool isBelow = foot < bottomLimit - Collider.Slack, isBeside = IsBesideScene(interactee);
        bool mustFall = isBeside && interactee.Bottom > Top + Collider.Slack;
        if (!mustFall && !keepsDepth) GiveDepth(interactee);
        var target = isBelow ? interactee.PositionAfterSettingBottom(bottomLimit) : interactee.Position;
        float right = RightLimitFor(interactee, target);
        if (!isBelow && !isBeside && target.X + box.Right <= right + Collider.Slack)
        {
            if (interactee.IsCarried) ComeIntoSight(interactee);
            return;
        }

        // From the drawer's handle it goes beside that, where something may stand already.
        float x = interactee.XWithin(leftLimit, right);
        if (interactee.IsCarried && !isBelow && !mustFall && FootInSight(interactee, x, foot) < foot)
        {
            LetFall(interactee, foot, x);
            return;
        }
        var hop = new LerpFunction(Easing.EaseInBack, 0.1f);
        if (isBelow || mustFall) hop.OnFinish += OnReachingNewPosition;
        interactee.MoveTo(target.SetX(x), hop);
    }

    /// <summary>
    /// Moves a thing on the floor to where it is seen: nobody aims at the narrow strip behind a cupboard, nor at the wide one behind a van.
    /// And what was there is still seen.
    /// </summary>
    void ComeIntoSight(IObject thing)
    {
        // What no wall takes is let go above the floor, and falls.
        var (x, foot) = (thing.Position.X, thing.Bottom > Top + Collider.Slack ? Top : thing.Bottom);
        float before = FootInSight(thing, x, foot);
        bool isHidden = IsCutInHalf(thing) || thing.HiderAt(x, foot, thing.Position.Z) != null;
        if (isHidden || (!thing.IsCharacter && foot - before <= LongestStep)) foot = Math.Min(foot, before);
        float aside = thing.XBesideOthers(x, foot);
        if (foot < thing.Bottom || aside != x) thing.DropTo(foot, GetZOrder(foot), aside);
    }

    /// <summary>What lies on the floor behind furniture comes before it.</summary>
    public void StepOutOfHiding(IObject thing)
    {
        float foot = FootInSight(thing, thing.Position.X, thing.Bottom);
        if (foot < thing.Bottom) LetFall(thing, foot);
    }

    /// <summary>Moves a thing on the floor aside, so that it hides nothing that lay there, as when the wind has blown it there.</summary>
    public void StepAside(IObject thing)
    {
        float aside = thing.XBesideOthers(thing.Position.X, thing.Bottom);
        if (aside != thing.Position.X) thing.DropTo(thing.Bottom, thing.Position.Z, aside);
    }

    /// <summary>For a vehicle that is back in its place: whatever has come there meanwhile must not vanish behind it.</summary>
    public void StepOutFromBehind(IEntity vehicle)
    {
        foreach (var thing in iSystem.Things.Where(thing => thing is { Parent: null, IsSelected: false } && thing.IsOverlapAABB(vehicle)))
            StepOutOfHiding(thing);
    }

    /// <summary>Her feet are before a stand, and its front would be drawn over the rest of her.</summary>
    bool IsCutInHalf(IObject somebody) => somebody is IInhabitant && iSystem.Node.GetImmediateIEntities<IOWrapper>().Any(piece =>
        piece.Bottom > somebody.Bottom + Collider.Slack && piece.FrontOver(somebody.MainCollider.Bounds) < GetZOrder(somebody.Bottom));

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

    /// <summary>How high it may hang: where the view ends, no scrolling would bring a small thing out from behind the buttons.</summary>
    public float CeilingFor(IObject thing)
    {
        var (ceiling, view) = (iSystem.Get<Collider>()!.Bounds.Top, iSystem.scrollingListner);
        float start = thing.Right > view.Left ? view.Left : leftLimit, end = thing.Left < view.Right ? view.Right : rightLimit;
        bool isHidden = thing.Bottom > ceiling - ButtonsHeight && (thing.Right < start + LeftButtons || thing.Left > end - RightButtons);
        return isHidden ? ceiling - ButtonsHeight : ceiling;
    }
}
