namespace Wuvi.Core.Entities;

/// <summary>
/// Everything in a scene that takes part in play: it has a kind, a box, perhaps a parent entity, and is offered what is dropped on it.
/// The base refuses every offer, and saves only the members marked <see cref="SavedAttribute"/>.
/// </summary>
[NeedsCollider]
public abstract class IEntity : Component, IKnowsItsTemplate
{
    /// <summary>How much of a thing may jut out over its end.</summary>
    const float Overhang = 0.25f;

    /// <summary>The id of no pointer.</summary>
    public const int EMPTY = -999;

    /// <summary>The template it was made from; empty for a part of something else.</summary>
    public string prefabGuid = "";

    /// <summary>The file of the template it was made from.</summary>
    public string path = "";

    /// <summary>Its kind, from <see cref="ID"/>; most classes set their own in <see cref="Init"/>.</summary>
    public int id;

    /// <summary>What merge recipes know it as.</summary>
    public MergeID MergeId;

    /// <summary>Clips, one of which a character plays when this entity takes it.</summary>
    public List<string> characterAnimNameOnHandlingCharacter = [];

    /// <summary>For how many seconds.</summary>
    public float characterAnimDurationOnHandlingCharacter = 4;

    /// <summary>It and its parts still take things while a room is furnished, when all other furniture rests.</summary>
    public bool isTable;

    /// <summary>
    /// The kinds that may have it when it is let go, or that it works on when it is held over them. What it takes itself is said by
    /// <see cref="Suits"/>.
    /// </summary>
    public readonly IFilter onReleaseFilter = new();

    /// <summary>Set before <see cref="Init"/> runs.</summary>
    [Own] protected InteractiveSystem iSystem = null!;

    Link<IEntity> parent;
    bool knowsReadyRoom;

    public string PrefabGuid => prefabGuid;

    public string AssetPath => path;

    /// <summary>The entity that holds it, which need not own the parent node.</summary>
    public IEntity? Parent => parent;

    [field: Own]
    public virtual Collider MainCollider => field ??= Node.GetOrAddComponent<Collider>();

    /// <summary>The floor of the level that it is on, or over which a finger holds it.</summary>
    public IEMainGround OwnFloor => iSystem.FloorAt(HeightInRoom);

    protected virtual float HeightInRoom => MainCollider.Bounds.Centre.Y;

    public float Left => MainCollider.Bounds.Left;

    public float Right => MainCollider.Bounds.Right;

    public float Bottom => MainCollider.Bounds.Bottom;

    public float Top => MainCollider.Bounds.Top;

    public float Width => MainCollider.Bounds.Size.X;

    public float Height => MainCollider.Bounds.Size.Y;

    /// <summary>A part of furniture that is being moved about: it lives on, but no finger and no drop finds it.</summary>
    public bool IsResting { get; set; }

    /// <summary>It writes the entities among its own parts itself, so a wrapper leaves those out.</summary>
    public virtual bool SavesItsParts => false;

    /// <summary>Things are put into it to stay. The tests that play every scene see that each holder takes something.</summary>
    public virtual bool IsHolder => false;

    /// <summary>It can end the visit. The tests that play every scene keep away from it.</summary>
    public virtual bool IsWayOut => false;

    /// <summary>A holder that a child aims at says so here.</summary>
    public virtual Aim Aim => Aim.None;

    /// <summary>
    /// From how far above its rim it catches people, what is for a hand or a mouth, and things before other furniture. All other things it
    /// catches from <see cref="Boards.CatchHeight"/> at least.
    /// </summary>
    public virtual float CatchHeight => 0.6f;

    /// <summary>
    /// Up to which height a thing falls onto it or into it that is let go above it: as high as a finger lifts that. People must be nearer,
    /// and so must what is for somebody's hand or mouth.
    /// </summary>
    public virtual float CatchesUpTo(IObject thing)
    {
        bool mustBeNear = thing is IInhabitant || Node.GetAbove<IInhabitant>() != null;
        return Aim == Aim.None || (mustBeNear && Aim != Aim.Into) ? float.NegativeInfinity
            : Top + (mustBeNear ? CatchHeight : Math.Max(CatchHeight, Boards.CatchHeight));
    }

    /// <summary>
    /// A mere touch takes nobody off it, though they may be high in the air, and nothing out, though it may be cold and shut.
    /// </summary>
    public virtual bool KeepsTheTouched => false;

    /// <summary>What it hangs under while nobody holds it.</summary>
    protected virtual Node UnheldParent => iSystem.Node;

    /// <summary>Sets the kind and the drop filter. Runs once, when the entity first meets its system.</summary>
    public abstract void Init();

    public virtual void InitInCreateMode() { }

    public virtual void InitInPlayMode() { }

    public virtual void OnRegistered() { }

    /// <summary>
    /// Called once, when all in the room is as the child has left it: here begins what an entity does by itself. One that comes later, or
    /// is hidden until then, hears it when it is first there.
    /// </summary>
    public virtual void OnRoomReady() { }

    public virtual void OnUnRegistered() { }

    /// <summary>
    /// Whether it is there for this kind of thing, whatever is going on just now. What it takes, when it says no and what the tests try on
    /// it all follow from this.
    /// </summary>
    public virtual bool Suits(IObject thing) => true;

    /// <summary>
    /// Whether it could have a thing that suits it, as all is now: it has room, is open, is not at work. To ask changes nothing.
    /// </summary>
    public virtual bool Accepts(IObject thing) => false;

    /// <summary>A thing whose foot is lower than that stands before it, and does not touch it. Left out, any foot will do.</summary>
    public virtual float LowestFootOf(IObject thing) => float.NegativeInfinity;

    /// <summary>
    /// Whether a thing that touches its box is on it or in it, and not only before it. What is let go with its middle on it always is.
    /// </summary>
    public virtual bool IsReachedBy(IObject thing) => !thing.ReachesBelow(LowestFootOf(thing));

    /// <summary>Where the middle of that thing will be, about: as soon as it has been taken, and at last.</summary>
    public virtual (Vector2 Now, Vector2 AtLast) MiddleOf(IObject thing) => (MainCollider.Bounds.Centre, MainCollider.Bounds.Centre);

    /// <summary>
    /// Where a thing would stand beside others that it has; none where it has one place, as in a hand.
    /// </summary>
    public virtual Line? LineFor(IObject thing) => null;

    /// <summary>Whoever stands there makes room for the next one.</summary>
    public virtual bool MakesRoom => false;

    /// <summary>
    /// The place on it that is nearest to the wished x, but never so far out that a thing would stand on air. Kinds with places of their
    /// own say so here, and all that ask for a free one know it.
    /// </summary>
    public virtual float NearestX(IObject thing, float wished) => thing.XWithin(Left, Right, Overhang, wished);

    /// <summary>Takes what it has accepted, in play: with sounds, and with whatever that starts.</summary>
    protected virtual void Receive(IObject thing) { }

    /// <summary>Has a thing again after a visit, or at the first one: at once, in silence, and nothing starts by itself.</summary>
    /// <remarks>Left out, it is received as in play. That will do where nothing but a glide and a sound comes of it.</remarks>
    public virtual void PutBack(IObject thing) => Receive(thing);

    /// <summary>Takes it as <see cref="Receive"/> does, at a place where a finger finds it again.</summary>
    /// <param name="place">The one that has been found already; left out, it is sought now.</param>
    protected virtual void ReceiveAt(IObject thing, Spot? place)
    {
        thing.StepAsideOn(this, place);
        Receive(thing);
    }

    /// <summary>An object was let go over it, or a machine hands it over: true takes the object.</summary>
    /// <param name="place">Where on it, if that has been found already.</param>
    public bool OnHandleInteractee(IObject interactee, Spot? place = null)
    {
        if (!Suits(interactee) || !Accepts(interactee)) return false;
        if (iSystem?.IsRestoring == true) PutBack(interactee);
        else
        {
            ReceiveAt(interactee, place);
            if (interactee.Parent == this && interactee is IInhabitant && id != ID.CHARACTER_HAND && LineFor(interactee) == null)
                interactee.SpareThoseBehind();
        }
        return true;
    }

    /// <summary>Whether it is in the way of a thing that it does not take. To ask changes nothing.</summary>
    public virtual bool Obstructs(IObject thing) => false;

    /// <summary>The height at which what it does not take comes down before it.</summary>
    protected virtual float FootOfFront => Math.Min(Bottom, OwnFloor.Top) - ComingDown.BeforeFurniture;

    /// <summary>Sends a thing that it obstructs to where it does not lie behind it.</summary>
    protected virtual void SendAway(IObject thing) => this.TurnAway(thing, FootOfFront);

    /// <summary>An object that it did not take was let go over it: true means it has sent the object elsewhere.</summary>
    public bool OnObstructInteractee(IObject interactee)
    {
        if (!Obstructs(interactee)) return false;
        SendAway(interactee);
        return true;
    }

    /// <summary>
    /// Whether a child would expect it to take the thing. If it then does not, it shows so. Only a few are expected to take more than suits
    /// them.
    /// </summary>
    public virtual bool SeemsToTake(IObject thing) => Aim != Aim.None && thing.onReleaseFilter.IsMatch(id) && Suits(thing);

    /// <summary>Says no. A mere box, such as a sofa's seat or a hand, shakes what it holds, or else what it is part of.</summary>
    public virtual void ShowRefusal() => Node.SelfAndAncestors().First(node => node.GetBelow<SpriteRenderer>() != null).SayNo();

    public virtual void OnChildAttached(IEntity child) { }

    public virtual void OnChildRemoved(IEntity child) => Log.Info($"OnChildRemoved({child.Name})");

    /// <summary>
    /// Adds what must be remembered besides the members marked <see cref="SavedAttribute"/>, such as what it holds. It changes nothing, for
    /// it also runs in the middle of play. None leaves it out of the file.
    /// </summary>
    public virtual JsonNode? ToJSON(JsonNode? node = null) => node.WithSavedMembers(this);

    /// <summary>For whoever saves another: one that fails is told, and costs no more than its own state.</summary>
    public JsonNode? ToJSONSafely() => iSystem == null ? ToJSON() : iSystem.Write(this);

    /// <summary>Has again what <see cref="ToJSON"/> has written.</summary>
    public virtual void FromJSON(JsonNode? node) => this.RestoreSavedMembers(node);

    /// <summary>
    /// The name of a seat or bed in saved files, by which whoever sits or lies there finds it again: that of the furniture that it is part
    /// of or stands on, if any. So a bed that rides in an ambulance answers with the ambulance.
    /// </summary>
    public virtual string GetPrefabGuidForStaticObject() =>
        // What somebody holds is no part of the bench that she sits on.
        ((Node.GetAbove<IInhabitant>() == null ? Node.GetAbove<IOWrapper>() : null) ?? (Parent is IWheeled ? Parent : this)).prefabGuid;

    public virtual bool IsReadyToUnload()
    {
        Log.Info($"Unloading IEntity {prefabGuid}\n{prefabGuid}");
        return true;
    }

    public void SetGUID(string guid) => prefabGuid = guid;

    public int GetInstanceID() => MainCollider.InstanceId;

    public InteractiveSystem? GetISystem() => iSystem;

    public void SetISystem() => SetISystem(Node.GetAbove<InteractiveSystem>());

    /// <summary>A hidden entity is only initialised; it registers when it is shown.</summary>
    public virtual void SetISystem(InteractiveSystem? system)
    {
        if (system == iSystem) return;
        iSystem?.UnRegisterIEntity(this);
        iSystem = system!;
        if (Enabled && Node.ActiveInTree) system?.RegisterIEntity(this);
        else system?.InitIEntity(this);
    }

    /// <summary>Goes to another holder, or without one to the scene's root, and keeps its place in the world.</summary>
    public virtual void SetParent(IEntity? newParent, Node? parentTransform = null)
    {
        if (newParent == null && iSystem == null) SetISystem();
        bool wasShutIn = Compartment.ShutsIn(Node);
        HangUnder(newParent == null ? UnheldParent : parentTransform ?? newParent.Node);
        Parent?.OnChildRemoved(this);
        parent = newParent;
        newParent?.OnChildAttached(this);
        Compartment.Admit(Node, wasShutIn);
    }

    /// <summary>It keeps its place, turn and size in the world.</summary>
    protected virtual void HangUnder(Node holder) => Node.SetParent(holder);

    public virtual bool IsOverlapAABB(IEntity other) => MainCollider.Bounds.Overlaps(other.MainCollider.Bounds);

    public bool IsOverlapPoint(Vector2 point) => MainCollider.Contains(point);

    /// <summary>Whether its lower edge is below that height by more than rounding explains.</summary>
    public bool ReachesBelow(float height) => Bottom < height - Collider.Slack;

    /// <summary>Where it would be with its lower edge at that height.</summary>
    public virtual Vector3 PositionAfterSettingBottom(float bottomInWorld) => Node.Position.SetY(bottomInWorld + Node.Position.Y - Bottom);

    /// <summary>Where it would be with its upper edge at that height.</summary>
    public Vector3 PositionAfterSettingTop(float topInWorld) => Node.Position.SetY(topInWorld + Node.Position.Y - Top);

    public TimedTask LateExec(Action action, Wait wait = default) => this.After(wait, action);

    /// <summary>For code and for clips' events. A world's class means its own world's sound first, wherever the thing is.</summary>
    public void PlaySound(string key) => iSystem?.Audio.PlayOneShot(OwnSound(key));

    /// <summary>The key that <see cref="PlaySound"/> would play, for the other ways of playing, which know only shared sounds.</summary>
    public string OwnSound(string key) => iSystem.Stage.Content.Sounds.KeyFor(this, key);

    public static float RemapValue(float a, float b, float c, float d, float value) => c + (d - c) * (value - a) / (b - a);

    public static float RemapValueClamped(float a, float b, float c, float d, float value) =>
        RemapValue(a, b, c, d, value < a ? a : value > b ? b : value);

    /// <summary>Runs <see cref="Init"/>, and complains when the class replaces a kind that content has given.</summary>
    internal void InitAndCheckKind()
    {
        var given = (id, MergeId);
        Init();
        if (id != given.id && Origin?.Written(nameof(id)) != null)
            Complain($"Init replaces \"id\" with {id}: leave it out, or take a class that keeps the kind it is given", nameof(id));
        if (MergeId != given.MergeId && Origin?.Written(nameof(MergeId)) != null)
            Complain($"Init replaces \"MergeId\" with {MergeId}: write \"mergerID\" in its place", nameof(MergeId));
    }

    internal void TellOfReadyRoom()
    {
        if (knowsReadyRoom) return;
        knowsReadyRoom = true;
        Log.Guard(this, static entity => entity.OnRoomReady());
    }

    void IKnowsItsTemplate.SetTemplate(string guid, string file) => (prefabGuid, path) = (guid, file);

    protected override void Awake() => MainCollider.layer = Layers.Layer_Interactable;

    protected override void OnEnable() => iSystem?.RegisterIEntity(this);

    protected override void OnDisable() => iSystem?.UnRegisterIEntity(this);
}
