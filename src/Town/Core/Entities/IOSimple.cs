namespace Wuvi.Core.Entities;

/// <summary>The everyday thing: it goes almost anywhere, has its own sounds, and comes back when it was used up.</summary>
public class IOSimple : IObject
{
    public const string DefaultPickSound = "book impact";
    public const string DefaultDropSound = "light object drop impact";
    public const string DefaultHeavySound = "heavy object impact sound";

    const float SecondsToAppear = 0.25f;

    internal const string FreshKey = "fresh", AwayKey = "away";

    static readonly int[] Takers =
    [
        .. IFilter.Everyday, ID.LUGGAGECARRIER, ID.SWIMMINGPOOL, ID.CHARCOAL, ID.SPATUB, ID.BATHROOM, ID.BUCKET_SPA,
        ID.CONVEYOR_BELT_MACHINE, ID.ESCALATOR, ID.BALL_STAND, ID.PATH_FOLLOWER, ID.WEIGHING_MACHINE, ID.PATH_FOLLOW_ROBOT, ID.TROLLEY,
        ID.TABLE_SHELF, ID.BASKET_CONTAINER,
    ];

    /// <summary>It waits this far below the scene until it comes back.</summary>
    public Vector3 changePosition = new(0, 100, 0);

    /// <summary>Heard when it is picked up.</summary>
    [SoundKey] public string? pickSound = DefaultPickSound;

    /// <summary>Heard when it lands.</summary>
    [SoundKey] public string? dropSound = DefaultDropSound;

    /// <summary>What merge recipes know it as, already as a template: so a scene knows beforehand what can be made in it.</summary>
    public MergeID mergerID;

    /// <summary>Whether it comes back after it was used up.</summary>
    public bool respawnable = true;

    /// <summary>Without a drop sound of its own it lands heavily.</summary>
    public bool isHeavySound;

    bool isMade;

    /// <summary>Used up, and not back yet.</summary>
    public bool IsAway { get; protected set; }

    /// <summary>A machine has made it, and no finger has had it yet. That is saved.</summary>
    public bool IsFresh { get; set; }

    /// <summary>Where it shrinks to the next time it is used up, in place of its dive.</summary>
    public Vector2? DumpGoal { get; set; }

    [field: Own]
    protected SpriteRenderer? _renderer => field ??= Node.GetBelow<SpriteRenderer>(includeInactive: true);

    protected override Vector3 SavedPosition => IsAway ? StartPosition : base.SavedPosition;

    public override void Init()
    {
        id = ID.SIMPLE;
        MergeId = mergerID;
        onReleaseFilter.AddInteractors(Takers);
        if (isHeavySound && dropSound == DefaultDropSound) dropSound = DefaultHeavySound;
    }

    /// <summary>It came from a machine or a bowl, so once used up it is gone for good. Runs again whenever it is restored.</summary>
    public virtual void MarkAsMade() => (isMade, respawnable) = (true, false);

    internal override JsonNode? ToBaseJSON(JsonNode? node = null)
    {
        node = base.ToBaseJSON(node);
        if (isMade) node?["made"] = true;
        if (IsFresh) node?[FreshKey] = true;
        if (IsAway) node?[AwayKey] = true;
        return node;
    }

    /// <summary>Those of <see cref="IFilter.Everyday"/>, and where any small thing goes besides.</summary>
    public static bool IsEverydayTaker(int kind) => Takers.Contains(kind);

    public Sprite? GetSprite() => _renderer?.sprite;

    public override void OnSelected()
    {
        IsFresh = false;
        base.OnSelected();
    }

    public override void PlayPickSound() => iSystem.Audio.PlayOneShot(pickSound);

    public override void PlayGroundHitSound() => iSystem.Audio.PlayOneShot(dropSound);

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => IsAway ? null : base.OnPointerDown(point, pointerId);

    public override bool OnDump()
    {
        if (ID.IsCharacterAsset(id)) return false;
        if (IsAway) return true;
        // Out of its holder, which may be shut or used up next and would end the way back.
        SetParent(null);
        if (!respawnable) LetGoOfAll();
        Run(DumpAnimation());
        return true;
    }

    /// <summary>A hop and a dive, shrinking to nothing.</summary>
    public Steps DumpAnimation()
    {
        IsAway = true;
        moveTask?.Stop();
        var size = localScaleTask is { IsRunning: true } ? Vector2.One : LocalScale;
        for (int step = 1; step <= 20; step++)
        {
            if (DumpGoal is { } goal) Position += new Vector3((goal - MainCollider.Bounds.Centre) * 0.3f, 0);
            else Position += Vector3.UnitY * (step <= 10 ? 0.1f : -0.2f);
            LocalScale = size * (1 - step / 20f);
            yield return Wait.Seconds(0.01f);
        }
        DumpGoal = null;
        UseUp();
        LocalScale = size;
    }

    /// <summary>
    /// It is gone for good, and takes nothing of the room's along: that comes back by itself. Clothes, people and pets fall out, with all
    /// that they hold.
    /// </summary>
    void LetGoOfAll()
    {
        foreach (var thing in Node.GetAllBelow<IObject>(includeInactive: true))
            if (thing is { PrefabGuid: not "", IsLoose: true, Parent: not null } && thing.Node.IsWithin(Node) && !thing.OnDump())
                this.LetFallBefore(thing);
    }

    /// <summary>Takes it away once it is used up: it comes back later, or is gone for good.</summary>
    protected virtual void UseUp()
    {
        if (respawnable) Run(Regenerate());
        else DestroySceneObject();
    }

    public Steps Regenerate()
    {
        IsAway = true;
        Position -= changePosition;
        Log.Info($"Object Position{Position}");
        // A siren in the bin is not heard from nowhere, and goes on when it is back.
        foreach (var voice in Node.All<AudioSource>()) voice.Enabled = false;
        yield return Wait.Seconds(5);
        foreach (var voice in Node.All<AudioSource>()) voice.Enabled = true;
        Log.Info($"Object Start Position{StartPosition}");
        Position = StartPosition;
        IsAway = false;
        Run(Appear());
        yield return Wait.Seconds(2);
        ComeDown();
    }

    /// <summary>What has come back can be taken at once, but fades in.</summary>
    protected Steps Appear()
    {
        try
        {
            yield return Wait.For(Tween(Stage.TickSeconds / SecondsToAppear, progress => Node.Flourish.Alpha = progress));
        }
        finally
        {
            Node.Flourish.Alpha = 1;
        }
    }

    /// <summary>Lets it fall from where it has come back to, unless a child was quicker.</summary>
    protected void ComeDown()
    {
        if (IsSelected || IsAway || Vector3.Distance(Position, StartPosition) > Collider.Slack) return;
        IsComingBack = true;
        OnReleased();
    }
}
