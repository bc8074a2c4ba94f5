namespace Wuvi.Kit.Plants;

/// <summary>
/// A plant that grows picture by picture while it is watered, and then bears fruit or flowers that are picked one by one.
/// </summary>
public class IOPlant : IOSimple, IGrowable
{
    const string Default_PlantGrowSound = "plant grow magical chime", StateKey = "CurrentState", UnripeKey = "unripe";
    const float StageRate = 1, PieceRate = 2, SecondsBetweenPieces = 0.425f, ShrinkRate = 1, PieceZ = -0.05f;

    /// <summary>The fruit or flowers that it bears.</summary>
    public List<Template> flowers = [];

    /// <summary>Where its fruit or flowers grow, one piece at each place.</summary>
    [Own] public List<Node> outputPos = [];

    /// <summary>How it looks from stage to stage.</summary>
    public List<Sprite> growthStateSprites = [];

    /// <summary>Each piece is any of the flowers; else they take turns.</summary>
    public bool isGrowthRandom;

    /// <summary>Heard at each stage.</summary>
    [SoundKey] public string? PlantGrowSound = Default_PlantGrowSound;

    [Own] protected SpriteRenderer plantRenderer = null!;

    /// <summary>How many stage pictures have been shown.</summary>
    protected int currentState;

    readonly Crop fruits;
    float growthTime, nextGrowthTime = 2;
    bool isLeaving;

    public IOPlant() => fruits = new(this);

    public bool GrowthStarted { get; private set; }

    public bool GrowthCompleted { get; protected set; }

    public override void Init()
    {
        base.Init();
        id = ID.GROWABLE;
        onReleaseFilter.AddInteractors(ID.GROWABLEFIELD);
        plantRenderer = _renderer!;
        nextGrowthTime = Stage.RandomBetween(1.6f, 2);
    }

    /// <summary>It gives a little when it is touched.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!isStatic || isLeaving) return false;
        Squash(1.5f);
        PlayPickSound();
        return true;
    }

    /// <summary>In its patch it answers taps, and the room scrolls under a finger on it.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public void Grow()
    {
        growthTime += Stage.TickSeconds;
        if (growthTime <= nextGrowthTime || localScaleTask is { IsRunning: true }) return;
        GrowToNextStage();
        GrowthStarted = true;
        nextGrowthTime = growthTime + Stage.RandomBetween(1.5f, 2.2f);
        iSystem.Audio.PlayOneShot(PlantGrowSound);
    }

    public virtual void GrowToNextStage()
    {
        if (currentState < growthStateSprites.Count)
        {
            plantRenderer.sprite = growthStateSprites[currentState++];
            Bounce();
        }
        else if (!GrowthCompleted) SpawnEatablesOnGrow();
    }

    /// <summary>Makes what it bears, and lets that grow piece by piece.</summary>
    public virtual List<IObject> SpawnEatablesOnGrow()
    {
        fruits.Clear();
        foreach (var (place, point) in outputPos.Index())
        {
            var template = flowers[isGrowthRandom ? Stage.Random.Next(flowers.Count) : place % flowers.Count];
            fruits.Hang(template, point, PieceZ);
        }
        GrowthCompleted = true;
        Run(GrowPieces());
        return GetEatableOutput();
    }

    public virtual List<IObject> GetEatableOutput() => GrowthCompleted ? fruits.Pieces : [];

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (fruits.Release(child) && fruits.Count == 0) Leave();
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        if (isLeaving) return null;
        node = base.ToJSON(node).WithName(this);
        node[StateKey] = currentState;
        if (currentState == growthStateSprites.Count && !GrowthCompleted) node[UnripeKey] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Number(StateKey) is { } state) RestoreState((int)state, bears: !node.Flag(UnripeKey));
    }

    /// <summary>Shows it as if it had grown so far already.</summary>
    /// <param name="bears">False when it shows its last picture, but has no fruit yet.</param>
    public virtual void RestoreState(int state, bool bears = true)
    {
        currentState = Math.Clamp(state, 0, growthStateSprites.Count);
        if (currentState > 0) plantRenderer.sprite = growthStateSprites[currentState - 1];
        if (bears && currentState == growthStateSprites.Count && !GrowthCompleted) SpawnEatablesOnGrow();
    }

    protected override void Check(SettingsCheck check)
    {
        if (growthStateSprites.Count == 0) check.Mistake(nameof(growthStateSprites), "it needs at least one picture to grow into");
        if (flowers.Count == 0) check.Mistake(nameof(flowers), "say what it bears");
    }

    protected void Bounce() => Scale(0.5f, 1, StageRate, Easing.EaseOutBounce);

    /// <summary>Nothing is left on it: it shrinks away, and its patch is free.</summary>
    protected void Leave()
    {
        if (isLeaving) return;
        isLeaving = true;
        GrowthCompleted = false;
        Scale(1, 0, ShrinkRate, Easing.EaseInBack);
        SetParent(null);
    }

    Steps GrowPieces()
    {
        foreach (var piece in GetEatableOutput())
        {
            Run(GrowPiece(piece));
            yield return Wait.Seconds(SecondsBetweenPieces);
        }
    }

    Steps GrowPiece(Link<IObject> grown)
    {
        var steps = Tween(PieceRate * Stage.TickSeconds, progress =>
        {
            if (grown.Value is { } piece && piece.Parent == this) piece.LocalScale = new(Easing.EaseOutBack(0, 1, progress));
        });
        while (steps.MoveNext()) yield return steps.Current;
    }

    void Scale(float from, float to, float rate, Curve how) =>
        RunAnew(ref localScaleTask, Tween(rate * Stage.TickSeconds, progress => Node.LocalScale = new(how(from, to, progress))));
}
