namespace Wuvi.Core.Entities;

/// <summary>
/// An entity that the child can touch. The files beside this one hold a subject each: how it is dragged, hovers and is dropped;
/// how it moves, falls and grows; how it swims, gives under a finger and is saved.
/// </summary>
public abstract partial class IObject : IEntity, IComparable<IObject>
{
    /// <summary>Small fingers get at least this much to hit, in both directions.</summary>
    const float LeastTouchArea = 0.8f;

    /// <summary>The palette's category, for objects that live in a palette.</summary>
    public string Category = "";

    /// <summary>It stays on a wall instead of falling.</summary>
    public bool isWallMount;

    /// <summary>It cannot be dragged. Everything that a scene lists as "fixed" is.</summary>
    public bool isStatic;

    /// <summary>Kinds that may take it besides those that its class names, such as ["TROLLEY", "SLIDE"].</summary>
    [ConstantOf(typeof(ID))] public string[] extraDropKinds = [];

    /// <summary>Where it can be touched; left out, its box.</summary>
    public Shape? touchArea;

    /// <summary>The clip that a character plays while holding it.</summary>
    public string characterAnimNameOnHandleByCharacter = "";

    /// <summary>For how many seconds.</summary>
    public float characterAnimDurationOnHandleByCharacter = 4;

    /// <summary>It hides while a character uses it.</summary>
    public bool disableOnCharacterInteraction;

    public bool IsStatic
    {
        get => isStatic;
        set => isStatic = value;
    }

    /// <summary>It has no fixed place: it falls, casts a shadow and is among the scene's things, even if no finger can drag it.</summary>
    public virtual bool IsLoose => !isStatic;

    /// <summary>It stays in the air with nothing to hold it.</summary>
    public virtual bool IsAloft => isWallMount;

    /// <summary>It floats, so that there is no floor before it to stand on.</summary>
    public virtual bool IsBoat => false;

    public Vector3 StartPosition { get; set; }

    /// <summary>A person of any age, whom steps take and ramps refuse. The class says so: a water pipe has the same kind.</summary>
    public virtual bool IsCharacter => false;

    /// <summary>A person who is no baby.</summary>
    public bool IsGrownCharacter => IsCharacter && id == ID.CHARACTER;

    /// <summary>The collider that a finger must hit to touch it.</summary>
    [field: Own]
    public Collider TouchCollider
    {
        get => field ??= FetchCollider(nameof(TouchCollider), UsualTouchArea, Layers.Layer_Touchable, LeastTouchArea);
        set;
    }

    Shape UsualTouchArea => touchArea ?? MainCollider.shape;

    /// <summary>What must touch an entity for that entity to be offered the object.</summary>
    [field: Own]
    public Collider InteracteeCollider =>
        field ??= FetchCollider(nameof(InteracteeCollider), TouchCollider.shape, Layers.Layer_Interactable, reach: 0);

    /// <summary>The step of every tick, while it is registered.</summary>
    public virtual void IUpdate()
    {
        if (IsSelected && !isStatic) FollowPointer();
        if (Parent is IWater water) UpdateInWater(water);
        UpdateLook();
    }

    /// <summary>True uses the tap up; otherwise it goes on to what lies behind.</summary>
    public virtual bool OnTap(Vector2 point, int pointerId) => false;

    /// <summary>True when it disposes of itself; otherwise the trash parks it.</summary>
    public virtual bool OnDump() => false;

    /// <summary>True uses the back button up.</summary>
    public virtual bool OnBackButton() => false;

    public virtual void PlayPickSound() => iSystem.Audio.PlayOneShot(SoundManager.PickUp);

    public virtual void PlayGroundHitSound() => iSystem.Audio.PlayOneShot(SoundManager.GroundHit);

    /// <summary>Uses it up for good, with all that it holds, and tells the ledger.</summary>
    public virtual void DestroySceneObject()
    {
        // What is replaced while the scene comes back, such as a model's first clothes, was never part of it.
        if (GetISystem() is { IsRestoring: false } system) system.Ledger.UsedUp(this);
        Node.Destroy();
    }

    public virtual int GetTouchableInstanceID() => TouchCollider.InstanceId;

    /// <summary>Sorts the farthest first.</summary>
    public virtual int CompareTo(IObject? other) => other!.Position.Z.CompareTo(Position.Z);

    public override void OnRegistered()
    {
        iSystem.RegisterIObject(this);
        iSystem.RegisterTouchCollider(TouchCollider, this);
        PrepareLook();
        Compartment.Admit(Node);
    }

    public override void OnUnRegistered()
    {
        iSystem.UnRegisterIObject(this);
        iSystem.UnRegisterTouchCollider(TouchCollider);
        if (IsSelected) ForgetPointer();
    }

    /// <summary>Behind a shut door they stay off.</summary>
    public void ToggleAllColliders(bool value) =>
        MainCollider.Enabled = TouchCollider.Enabled = InteracteeCollider.Enabled = value && !Compartment.ShutsIn(Node);

    /// <summary>From now on fingers hit it there, such as an open door at its edge; without an area, where they usually do.</summary>
    protected void MoveTouchArea(Shape? area) => TouchCollider.shape = area ?? UsualTouchArea;

    public void StopAllCorotineOnObject() => Node.StopTasks();

    protected override void Awake()
    {
        base.Awake();
        _ = InteracteeCollider;
        StartPosition = Node.Position;
        SetExtraDropKinds(extraDropKinds);
    }

    void SetExtraDropKinds(string[] names) => (extraDropKinds, onReleaseFilter.Extras) = (names, [.. names.Select(ID.Named).OfType<int>()]);

    /// <summary>A collider that the template brings is used as it is.</summary>
    Collider FetchCollider(string child, Shape shape, int layer, float reach)
    {
        if (Node.FetchComponentInChild(child, out Collider collider)) collider.shape = shape;
        (collider.layer, collider.reach) = (layer, reach);
        return collider;
    }
}
