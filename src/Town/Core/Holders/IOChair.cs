namespace Wuvi.Core.Holders;

/// <summary>Has somebody behind it, whose hands take nothing then: nobody would find it.</summary>
public interface IHidesHands
{
    bool HidesHand(bool isLeft);
}

/// <summary>Carries somebody whose legs are behind it, or so near that a finger there means the carrier.</summary>
public interface IHidesSitter
{
    bool HidesSitterAt(Vector2 point);
}

/// <summary>
/// Seats one thing at its rest point. Whatever else is dropped on it lands in front of it, but a mere thing makes room for whoever is
/// to sit there.
/// </summary>
public class IOChair : IObject, IHidesSitter, IHidesHands
{
    /// <summary>How much of its width, to either side, is its middle.</summary>
    const float MiddlePart = 0.4f;

    /// <summary>It takes characters only.</summary>
    public bool characterOnly;

    /// <summary>With "characterOnly": babies may sit there too.</summary>
    public bool babiesToo;

    /// <summary>Where the sitter's pivot goes; a third number is its depth.</summary>
    [Place] public Vector3 restPoint = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>The height at which refused things land: its feet.</summary>
    [Place] public float chairBaseLine;

    /// <summary>Whether refused things are sent there at all.</summary>
    public bool obstructHandle = true;

    /// <summary>Its sitter looks to the left.</summary>
    public bool facesLeft;

    /// <summary>The sitter's legs are behind a hull, and a finger there means the vehicle.</summary>
    public bool hidesLegs;

    /// <summary>The sitter's legs are not drawn, for they would come out below the hull.</summary>
    public bool disableLegs;

    /// <summary>Whoever sits there is seen only inside this, with hat and hair.</summary>
    [Own] public SpriteMask? roof;

    /// <summary>The sitter's left or right hand is behind the hull, and takes nothing.</summary>
    public bool hidesLeftHand, hidesRightHand;

    protected Link<IObject> child;
    [Own] protected Animator? animator;
    Link<IObject> seatedBefore;

    public event Action<IObject>? OnObjectAdded;

    /// <summary>Somebody has sat down there. Who sat there at the last visit already is no news, and starts nothing.</summary>
    public event Action<IObject>? OnNewcomer;

    /// <summary>It is free again. Whoever is only touched has not left it.</summary>
    public event Action? OnObjectRemoved;

    /// <summary>The scale of a sitter who looks the way that the seat does.</summary>
    public Vector2 Facing => new(facesLeft ? -1 : 1, 1);

    /// <summary>Asked anew each time, for a chair can be carried about. One that hops has it where it comes down.</summary>
    protected float newBottom => Node.ToWorld(new(0, chairBaseLine, 0)).Y + (Node.GetAbove<IComesHome>()?.WayHome.Y ?? 0);

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    /// <summary>A child aims at its back, which is higher than the seat.</summary>
    public override float CatchHeight => 1;

    /// <summary>What is let go at a sitter's head is let go above the seat. People are put onto it.</summary>
    public override float CatchesUpTo(IObject thing) =>
        thing is IInhabitant ? float.NegativeInfinity : Math.Max(Top, SitterTop) + CatchHeight;

    public override void Init()
    {
        id = ID.CHAIR;
        onReleaseFilter.AddInteractors(ID.GROUND, ID.WALL, ID.BOUNDARIES, ID.GAP);
        animator = Get<Animator>();
    }

    /// <summary>How high somebody reaches who sits there.</summary>
    public float SitterTop => child.Value is IInhabitant and IObject sitter ? sitter.Top : Top;

    public bool IsOccupied() => Node.Children.Any(node => node.Get<IObject>() != null);

    public bool ISChild() => child.Value != null;

    public bool HidesSitterAt(Vector2 point) => hidesLegs && point.Y < Node.ToWorld(restPoint).Y;

    public bool HidesHand(bool isLeft) => isLeft ? hidesLeftHand : hidesRightHand;

    public void OnObjectPlaced(IObject sitter)
    {
        OnObjectAdded?.Invoke(sitter);
        if (iSystem.IsReady && sitter != seatedBefore.Value) OnNewcomer?.Invoke(sitter);
        HideLegs(sitter);
    }

    /// <summary>A finger on the seat of a wheelchair moves the whole.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) =>
        Parent is IWheeled ? null : base.OnPointerDown(point, pointerId);

    public override bool Suits(IObject thing) => !characterOnly || (babiesToo ? thing.IsCharacter : thing.IsGrownCharacter);

    public override bool Accepts(IObject thing) => IsFreeFor(thing) && !Node.IsWithin(thing.Node);

    /// <summary>
    /// Whoever stands on the floor before it is meant for it while a finger holds her over its middle. A shovel there only touches it.
    /// </summary>
    public override bool IsReachedBy(IObject thing)
    {
        if (thing is not IInhabitant) return !thing.ReachesBelow(FootOfFront - Boards.JustAbove);
        if (thing.HeldAt != null && Math.Abs(thing.Position.X - MainCollider.Bounds.Centre.X) < Width * MiddlePart) return true;
        return thing.Bottom > OwnFloor.Top || !thing.StandsBefore(this);
    }

    /// <summary>A grown-up's seat says no to a baby too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.onReleaseFilter.IsMatch(id) && (!characterOnly || thing.IsCharacter);

    protected override void Receive(IObject interactee)
    {
        if (child.Value is { } before) this.LetFallBefore(before);
        Log.Info($"OnHandleInteractee of IOChair :: {Name}");
        interactee.SetParent(this);
        child = interactee;
        seatedBefore = iSystem.IsReady ? null : interactee;
        interactee.MoveTo(PlaceFor(interactee), new LerpFunction(Easing.Linear, 0.1f) { OnFinish = OnObjectPlaced }, isLocal: true);
        animator?.RestartIfItHas("chair occupied");
    }

    /// <summary>A chair in the air or in the water has no foot for anything to land at.</summary>
    public override bool Obstructs(IObject thing) =>
        obstructHandle && !IsSelected && !IsMoving && Parent == null && !thing.ReachesBelow(FootOfFront);

    /// <summary>One at the wall has its feet beyond the floor's far edge, where there is nothing to lie on.</summary>
    protected override float FootOfFront => Math.Min(newBottom, OwnFloor.Top);

    /// <summary>Where its place is when it sits there.</summary>
    public Vector3 PlaceFor(IObject sitter) => restPoint - new Vector3(FootOf(sitter), 0);

    /// <summary>
    /// The point of a sitter that goes to the seat: people have their pivot where they sit, but that of a ladle is its middle.
    /// </summary>
    static Vector2 FootOf(IObject sitter) => sitter.Get<RestPoint>() is { isHandle: false } rest ? rest.restPoint
        : sitter is IInhabitant ? default : new(0, sitter.MainCollider.shape.Bounds.Bottom);

    /// <summary>
    /// Whether it has room for a newcomer. Only somebody put there by hand makes a thing hop off: at the next visit all is as it was.
    /// </summary>
    bool IsFreeFor(IObject newcomer) => child.Value is not { } seated
        || (seated is { IsLoose: true } and not IInhabitant && newcomer is { HeldAt: not null } and IInhabitant);

    /// <summary>A sitter is upright, and faces the way that its seat does.</summary>
    public override void OnChildAttached(IEntity sitter)
    {
        sitter.Node.LocalScale = Vector2.Abs(sitter.Node.LocalScale) * (sitter is IInhabitant ? Facing : Vector2.One);
        (sitter as IObject)?.LocalRotationLerped = 0;
        sitter.Node.Mask = roof;
        // In the air above it one would see that they are gone.
        if (sitter.Bottom < Bottom) HideLegs(sitter);
        // The seat may be shrunk in a basket just now, and will grow again.
        if (sitter is IObject thing and not IInhabitant) thing.LocalScaleLerped = Vector2.One;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        leaver.Node.Mask = null;
        if (disableLegs) (leaver as IInhabitant)?.ToggleLegs(true, true);
        if (child.Value is { } sitter && sitter == leaver)
        {
            child = null;
            (sitter.LocalRotation, sitter.LocalScale) = (0, sitter.OwnSize);
            this.LetOutOfVehicle(sitter);
            this.OnceGone(leaver, () =>
            {
                if (!ISChild()) OnObjectRemoved?.Invoke();
            });
        }
        animator?.RestartIfItHas("idle");
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(child);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);

    void HideLegs(IEntity sitter)
    {
        if (disableLegs && sitter.Node.IsWithin(Node)) (sitter as IInhabitant)?.ToggleLegs(false, false);
    }
}
