namespace Wuvi.Kit.Plants;

/// <summary>A patch of soil: a spade prepares it, it takes one plant, and once that has been picked bare it is soil again.</summary>
public class IEGrowableField : IEntity, IGrowingField
{
    const float SecondsToDig = 0.4f, DigGrowth = 1.25f, SecondsUntilPlantIsGone = 1.2f, SecondsUntilBare = 0.5f;
    const string DugKey = "dug", CoveredKey = "covered";

    /// <summary>How it looks undug, and dug.</summary>
    public Sprite nonCultivated = null!, cultivated = null!;

    /// <summary>What grows here when a child comes for the first time.</summary>
    public Template? firstPlant;

    /// <summary>How far that has grown, as the plant counts.</summary>
    public int firstState;

    [Own] SpriteRenderer fieldRenderer = null!;
    Link<IObject> plant;
    float fieldReadyTime;
    bool isFieldReady;

    /// <summary>The plant that stands in it.</summary>
    public IGrowable? Growable => plant.Value as IGrowable;

    public bool IsFieldReady => isFieldReady;

    public bool IsPlantReady => Growable is { GrowthCompleted: true };

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.GROWABLEFIELD;
        fieldRenderer = Node.GetBelow<SpriteRenderer>()!;
    }

    /// <summary>A tick later, for a scene begins by letting everything fall that it has.</summary>
    public override void OnRegistered()
    {
        if (firstPlant != null) LateExec(PlantFirst);
    }

    /// <summary>Toddlers and logs have the kind of a plant.</summary>
    public override bool Suits(IObject thing) => thing.id == ID.GROWABLE && thing is IGrowable;

    public override bool Accepts(IObject thing) => Growable == null && isFieldReady;

    protected override void Receive(IObject thing)
    {
        // From now on it is a part of the patch and no longer one of the things that lie about.
        if (thing.IsLoose) iSystem.Ledger.UsedUp(thing);
        PutBack(thing);
    }

    public override void PutBack(IObject thing)
    {
        isFieldReady = true;
        thing.SetParent(this);
        thing.LocalRotation = 0;
        thing.MoveTo(new(0, 0, -1), isLocal: true);
        thing.IsStatic = true;
        plant = thing;
    }

    /// <summary>Seeds do not go into hard soil.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IGrowable || (thing is IOSeedPacket && !isFieldReady);

    /// <summary>Undug, it shows what must come first: the clip "wants".</summary>
    public override void ShowRefusal()
    {
        base.ShowRefusal();
        if (!isFieldReady) Get<Animator>()?.RestartIfItHas("wants");
    }

    public bool PrepareField()
    {
        if (Growable != null || isFieldReady) return false;
        fieldReadyTime += Stage.TickSeconds;
        if (fieldReadyTime < SecondsToDig) return false;
        isFieldReady = true;
        Show(cultivated);
        Run(IObject.Tween(DigGrowth * Stage.TickSeconds, progress => fieldRenderer.Node.LocalScale = new(0.5f + progress / 2)));
        return true;
    }

    public bool CultivateGrowable()
    {
        if (Growable is not { } growing) return false;
        if (growing.GrowthCompleted) return true;
        if (growing.GrowthStarted) fieldRenderer.Enabled = false;
        growing.Grow();
        return false;
    }

    public void ResetField()
    {
        isFieldReady = false;
        Show(nonCultivated);
    }

    /// <summary>
    /// It must be dug for as long as the first time. Without this it remembers the spade, and is ready at its first touch.
    /// </summary>
    public void ResetCultivatingTime() => fieldReadyTime = 0;

    /// <summary>The plant has been picked bare, and shrinks away.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != plant.Value) return;
        plant = null;
        Show(cultivated);
        // It left the ledger when it was planted.
        child.Node.Run(Vanish(child.Node));
        LateExec(ResetField, Wait.Seconds(SecondsUntilBare));
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = (node ?? new JsonObject()).WithChild(plant.Value)!;
        node["name"] = Name;
        if (isFieldReady) node[DugKey] = true;
        if (!fieldRenderer.Enabled) node[CoveredKey] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        firstPlant = null;
        if (plant.Value is { } first)
        {
            plant = null;
            first.Node.Destroy();
            ResetField();
        }
        if (node.Entry("child") is { } item) iSystem.RestoreHeld(item, PutBack);
        if (Growable == null && !node.Flag(DugKey)) return;
        isFieldReady = true;
        Show(cultivated, Growable != null && node.Flag(CoveredKey));
    }

    void PlantFirst()
    {
        if (firstPlant?.Get<IOPlant>() is not { } first) return;
        firstPlant = null;
        var growing = iSystem.Spawn(first, Node.Position);
        PutBack(growing);
        growing.RestoreState(firstState);
        Show(cultivated, isCovered: firstState > 0);
    }

    static Steps Vanish(Node plant)
    {
        yield return Wait.Seconds(SecondsUntilPlantIsGone);
        plant.Destroy();
    }

    void Show(Sprite soil, bool isCovered = false) => (fieldRenderer.sprite, fieldRenderer.Enabled) = (soil, !isCovered);
}
