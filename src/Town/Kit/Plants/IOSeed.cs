namespace Wuvi.Kit.Plants;

/// <summary>A seed that is put into a bed, grows picture by picture, and blooms. What it bears is picked piece by piece.</summary>
public sealed class IOSeed : IOSimple
{
    const float ShrinkRate = 2.5f, GrowRate = 2, SmallestBlossom = 0.2f;

    /// <summary>How it looks from stage to stage.</summary>
    public List<Sprite> growthStates = [];

    /// <summary>The places at which flowers or fruit come, one at each.</summary>
    [Own] public List<Node> bloomPos = [];

    /// <summary>Each point has a template of its own in <see cref="flowers"/>; else all bear <see cref="flower"/>.</summary>
    public bool haveMultiFruits;

    /// <summary>What it bears at all its points.</summary>
    public Template? flower;

    /// <summary>What it bears at each point.</summary>
    public List<Template> flowers = [];

    [Own] SpriteRenderer spriteRenderer = null!;
    readonly Crop fruitsSpawned;
    TimedTask? growing;
    float wateringTime, nextGrowthTime = 1.5f;
    bool isLeaving;

    public IOSeed() => fruitsSpawned = new(this);

    /// <summary>How many of its pictures have been shown.</summary>
    public int CurrentState { get; private set; }

    /// <summary>All that it bears is full-grown.</summary>
    public bool flowerBloomed { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.SEED;
        onReleaseFilter.AddInteractors(ID.HARVESTFIELD);
        spriteRenderer = _renderer!;
        nextGrowthTime = Stage.RandomBetween(1.3f, 2);
    }

    /// <summary>In its bed it answers taps, and the room scrolls under a finger on it.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    /// <summary>One tick of water. Each stage takes longer than the one before.</summary>
    public void WateringSeed()
    {
        if (growing is { IsRunning: true }) return;
        wateringTime += Stage.TickSeconds;
        if (wateringTime <= nextGrowthTime || CurrentState >= growthStates.Count) return;
        growing = Run(Grow());
        nextGrowthTime += wateringTime;
    }

    /// <summary>A blossom was picked. After the last it shrinks away.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (!fruitsSpawned.Release(child) || fruitsSpawned.Count > 0 || isLeaving) return;
        isLeaving = true;
        LocalScaleLerped = default;
        SetParent(null);
    }

    [Saved("CurrentState")]
    int SavedState
    {
        get => CurrentState;
        set
        {
            CurrentState = Math.Clamp(value, 0, growthStates.Count);
            if (CurrentState > 0) spriteRenderer.sprite = growthStates[CurrentState - 1];
            if (CurrentState == growthStates.Count) Run(Bloom());
        }
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => isLeaving ? null : base.ToJSON(node);

    protected override void Check(SettingsCheck check)
    {
        if (growthStates.Count == 0) check.Mistake(nameof(growthStates), "it needs at least one picture to grow into");
        if (bloomPos.Count == 0) check.Mistake(nameof(bloomPos), "say where it blooms");
        if (haveMultiFruits ? flowers.Count < bloomPos.Count : flower == null)
            check.Mistake(haveMultiFruits ? nameof(flowers) : nameof(flower), "say what it bears");
    }

    Steps Grow()
    {
        yield return Wait.For(Tween(ShrinkRate * Stage.TickSeconds, progress => Node.LocalScale = new(1 - progress / 2)));
        spriteRenderer.sprite = growthStates[CurrentState++];
        yield return Wait.For(Tween(GrowRate * Stage.TickSeconds,
            progress => Node.LocalScale = new(0.5f + Math.Clamp(Easing.EaseOutElastic(0, 1, progress), 0, 1) / 2)));
        Log.Info($"{Name} has grown to stage {CurrentState}");
        if (CurrentState == growthStates.Count) yield return Wait.For(Bloom());
    }

    Steps Bloom()
    {
        foreach (var (place, point) in bloomPos.Index())
            fruitsSpawned.Hang(haveMultiFruits ? flowers[place] : flower!, point, depth: -0.05f);
        yield return Wait.For(Tween(Stage.TickSeconds, progress =>
        {
            foreach (var blossom in fruitsSpawned.Pieces) blossom.LocalScale = new(SmallestBlossom + (1 - SmallestBlossom) * progress);
        }));
        flowerBloomed = true;
    }
}
