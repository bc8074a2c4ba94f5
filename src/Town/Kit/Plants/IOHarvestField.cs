namespace Wuvi.Kit.Plants;

/// <summary>
/// A bed for one seed. A shovel digs it, water lets the seed grow, and when that is picked bare the bed can be dug again.
/// </summary>
public sealed class IOHarvestField : IObject
{
    const float SecondsToDig = 0.5f, SecondsOfTurning = 0.25f, SecondsUntilPlantIsGone = 1, SecondsUntilDry = 0.5f;
    const float SeedZ = -1, PlantZ = 0.5f;

    /// <summary>The bed undug, and dug.</summary>
    public List<Sprite> harvestState = [];

    /// <summary>What a plant dreams of that is still growing and gets no water.</summary>
    [Own] public Node? wish;

    [Own] SpriteRenderer renderer = null!;
    Link<IObject> seed;
    int currentState;
    float harvestingTime;
    int wetUntil;

    /// <summary>What grows in it.</summary>
    public IOSeed? Seed => seed.Value as IOSeed;

    /// <summary>Only a dug bed takes a seed.</summary>
    public override bool IsHolder => currentState != 0;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.HARVESTFIELD;
        renderer = Node.GetBelow<SpriteRenderer>()!;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        wish?.Show(Seed is { } growing && growing.CurrentState < growing.growthStates.Count && Stage.Frame >= wetUntil);
    }

    public override bool Suits(IObject thing) => thing is IOSeed;

    public override bool Accepts(IObject thing) => Seed == null && currentState != 0;

    protected override void Receive(IObject thing)
    {
        // From now on it is a part of the bed and no longer one of the things that lie about.
        if (thing.IsLoose) iSystem.Ledger.UsedUp(thing);
        PutBack(thing);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalRotation = 0;
        thing.MoveTo(new(0, 0, SeedZ), isLocal: true);
        thing.IsStatic = true;
        seed = thing;
    }

    /// <summary>Undug, it shows what must come first: the clip "wants".</summary>
    public override void ShowRefusal()
    {
        base.ShowRefusal();
        if (Seed == null && currentState == 0) Get<Animator>()?.RestartIfItHas("wants");
    }

    /// <summary>One tick of digging.</summary>
    /// <param name="onDug">Called when that has been enough.</param>
    public void HarvestField(Action onDug)
    {
        if (Seed != null || currentState != 0) return;
        harvestingTime += Stage.TickSeconds;
        if (harvestingTime < SecondsToDig) return;
        onDug();
        currentState = 1;
        Run(Turn());
    }

    /// <summary>The shovel has left: it must be held as long again.</summary>
    public void ResetHarvestField() => harvestingTime = 0;

    public void UpdateState() => renderer.sprite = harvestState[currentState];

    /// <summary>One tick of water. The first leaves hide that it has been dug.</summary>
    public void StartGrowing()
    {
        if (Seed is not { } growing) return;
        wetUntil = Stage.Frame + Stage.TicksIn(SecondsUntilDry);
        if (growing.CurrentState == 1 && currentState != 0) Cover(growing);
        growing.WateringSeed();
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != seed.Value) return;
        seed = null;
        child.Node.Run(Vanish(child.Node));
    }

    [Saved("state")]
    int SavedState
    {
        get => currentState;
        set => currentState = value == 1 ? 1 : 0;
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(seed.Value);

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is { } item) iSystem.RestoreHeld(item, PutBack);
        base.FromJSON(node);
        UpdateState();
        if (currentState == 0 && Seed is { } growing) Cover(growing);
    }

    protected override void Check(SettingsCheck check)
    {
        if (harvestState.Count != 2) check.Mistake(nameof(harvestState), "it needs two pictures: undug and dug");
    }

    static Steps Vanish(Node plant)
    {
        yield return Wait.Seconds(SecondsUntilPlantIsGone);
        plant.Destroy();
    }

    void Cover(IOSeed growing)
    {
        currentState = 0;
        UpdateState();
        growing.LocalPosition = growing.LocalPosition.SetZ(PlantZ);
    }

    Steps Turn()
    {
        LocalScaleLerped = new(0.5f);
        yield return Wait.Seconds(SecondsOfTurning);
        UpdateState();
        LocalScaleLerped = Vector2.One;
    }
}
