using Wuvi.Core.Landings;

namespace Wuvi.Worlds.Daycare;

/// <summary>
/// A flowerpot. Seeds that are held over it are sown, water lets the plant grow picture by picture, and shears trim it.
/// </summary>
public sealed class IOPot : IOSimple
{
    const float SecondsToGrow = 1.5f, SecondsToCut = 1.8f, FlowerAbove = 1.2f;

    /// <summary>Shows the plant.</summary>
    [Own] public SpriteRenderer plantRefObject = null!;

    /// <summary>A puff when a young plant is pulled out, and leaves that fall from a grown one.</summary>
    [Own] public Particles? poofEffect, cuttingParticle;

    /// <summary>Heard when it is sown, and when the plant is fully grown.</summary>
    [SoundKey] public string? seedPlantedSound, plantGrowthCompleteSound;

    List<Sprite> _plantSprites = [];
    int plantSpriteSeq;
    Template? flower;
    TimedTask? growth, cutting;

    public bool hasPlant => _plantSprites.Count > 0;

    /// <summary>A growth step may start.</summary>
    public bool isWatering => hasPlant && growth is not { IsRunning: true };

    public bool isCutting => cutting is { IsRunning: true };

    public bool IsGrown => plantSpriteSeq >= _plantSprites.Count - 1;

    public override void Init()
    {
        base.Init();
        id = ID.PLANTS_POT;
        onReleaseFilter.AddInteractors(ID.PLANTS_POT, ID.PLANT_SEED, ID.WATER_SPRINKLER);
    }

    /// <summary>The seedling first; and what the shears cut off when it is grown.</summary>
    public void startPlanting(List<Sprite> sprites, Template? flower = null)
    {
        (_plantSprites, this.flower) = ([.. sprites], flower);
        iSystem.Audio.PlayOneShot(seedPlantedSound);
        Show(0);
    }

    /// <summary>Nothing, while it is growing already.</summary>
    public void startGrowing()
    {
        if (isWatering) growth = Run(Grow());
    }

    /// <summary>
    /// A grown plant becomes one picture smaller, and there is a flower to take. A young one comes out, and the pot is empty.
    /// </summary>
    public void startCutting()
    {
        if (!hasPlant || isCutting) return;
        growth?.Stop();
        if (IsGrown) cutting = Run(Cut());
        else
        {
            _plantSprites = [];
            poofEffect?.Burst(8);
            Show(0);
        }
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (node != null && hasPlant)
            (node["plant"], node["size"], node["flower"]) =
                (new JsonArray([.. _plantSprites.Select(sprite => (JsonNode)sprite.Name)]), plantSpriteSeq,
                    flower?.Get<IObject>()?.PrefabGuid);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("plant") is not JsonArray names) return;
        _plantSprites = [.. names.Select(name => AssetLoader.instance.LoadAssetByGUID<Sprite>($"{name}")).OfType<Sprite>()];
        flower = AssetLoader.instance.LoadAssetByGUID<Template>(node.Text("flower"));
        Show((int)(node.Number("size") ?? 0));
    }

    Steps Grow()
    {
        yield return Wait.Seconds(SecondsToGrow);
        Show(plantSpriteSeq + 1);
        if (IsGrown) iSystem.Audio.PlayOneShot(plantGrowthCompleteSound);
    }

    Steps Cut()
    {
        cuttingParticle?.Burst(14);
        yield return Wait.Seconds(SecondsToCut);
        Show(plantSpriteSeq - 1);
        if (flower?.Get<IObject>() is { } cut)
            this.LetFallBefore(iSystem.Spawn(cut, plantRefObject.Node.Position + FlowerAbove * Vector3.UnitY));
    }

    void Show(int picture)
    {
        bool changes = picture != plantSpriteSeq || plantRefObject.sprite == null;
        plantSpriteSeq = Math.Clamp(picture, 0, Math.Max(0, _plantSprites.Count - 1));
        plantRefObject.sprite = hasPlant ? _plantSprites[plantSpriteSeq] : null;
        if (changes) Squash(-2);
    }
}

/// <summary>
/// What is held over a flowerpot, and works there for as long as it is. Its clips are "anim1" at work and "anim0" at rest.
/// </summary>
public abstract class PotTool : IOSimple
{
    /// <summary>On its way to one pot it passes over others.</summary>
    const float SecondsOfPassing = 0.25f;

    /// <summary>With so much of a pot behind it, it still stands beside that.</summary>
    const float MostHidden = 0.4f;

    /// <summary>
    /// How far it reaches while it is carried: down past a tall plant, also when the finger is on its flower. Left out, as far as it can be
    /// touched.
    /// </summary>
    public Shape? reach;

    double overPotSince;
    bool isWorking, hasWorked;

    protected override Shape? CarriedReach => reach;

    protected abstract int Kind { get; }

    public override void Init()
    {
        base.Init();
        id = Kind;
        onReleaseFilter.AddInteractors(ID.PLANTS_POT, ID.PLANT_SEED, ID.WATER_SPRINKLER);
    }

    public override void OnSelected()
    {
        hasWorked = false;
        base.OnSelected();
    }

    /// <summary>Let go over a pot it comes down before that, and hides none.</summary>
    protected internal override Landing? OwnPlace
    {
        get
        {
            if (!IsCarried) return null;
            // A hand or a basket before the pots may have it.
            var before = GetCastedInteractors().FirstOrDefault(entity => entity is IOPot pot ? Hides(pot) : entity.SeemsToTake(this));
            var met = before ?? hoverInteractor.Value;
            return met is IOPot pot ? new("comes down before", Fate.TurnedAway, pot, () => ComeDownBefore(pot)) : null;
        }
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IOPot pot) return base.OnHoverEnter(interactor);
        overPotSince = Stage.Time;
        return IsOverlapAABB(pot) && WorksOn(pot);
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not IOPot pot) return base.OnHover(interactor);
        if (isWorking) GoOn(pot);
        else if (Stage.Time > overPotSince + SecondsOfPassing)
        {
            isWorking = hasWorked = true;
            Get<Animator>()!.Restart("anim1");
            Begin(pot);
        }
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        if (!isWorking) return;
        isWorking = false;
        Get<Animator>()!.Play("anim0");
        End();
    }

    void ComeDownBefore(IOPot pot)
    {
        if (!hasWorked && !WorksOn(pot)) pot.ShowRefusal();
        pot.LetFallBefore(this);
    }

    bool Hides(IOPot pot) => Math.Min(Right, pot.Right) - Math.Max(Left, pot.Left) > MostHidden * pot.Width;

    protected abstract bool WorksOn(IOPot pot);

    protected abstract void Begin(IOPot pot);

    protected virtual void GoOn(IOPot pot) { }

    protected virtual void End() { }
}

/// <summary>A packet of seeds, which never runs out.</summary>
public sealed class IOPlantSeed : PotTool
{
    /// <summary>What grows of the seeds, the seedling first.</summary>
    public List<Sprite> plantSpritess = [];

    /// <summary>What the shears cut off the grown plant, to be given away.</summary>
    public Template? flower;

    protected override int Kind => ID.PLANT_SEED;

    protected override bool WorksOn(IOPot pot) => !pot.hasPlant;

    protected override void Begin(IOPot pot) => pot.startPlanting(plantSpritess, flower);
}

/// <summary>A watering can. A plant grows by a picture about every two seconds under it.</summary>
public sealed class IOWaterSprinkler : PotTool
{
    const float Rhythm = 2;

    /// <summary>The water.</summary>
    [Own] public Particles WateringEffect = null!;

    /// <summary>Heard while it runs.</summary>
    [SoundKey] public string? wateringSound;

    float timer;

    protected override int Kind => ID.WATER_SPRINKLER;

    protected override bool WorksOn(IOPot pot) => pot.hasPlant;

    protected override void Begin(IOPot pot)
    {
        timer = 0;
        pot.startGrowing();
        WateringEffect.playing = true;
        iSystem.Audio.PlayOn(Node.GetOrAddComponent<AudioSource>(), wateringSound, endlessly: true);
    }

    protected override void GoOn(IOPot pot)
    {
        timer += Stage.TickSeconds;
        if (MathF.Round(timer % Rhythm) == 0) pot.startGrowing();
    }

    protected override void End()
    {
        WateringEffect.playing = false;
        Get<AudioSource>()?.Stop();
    }
}

/// <summary>Shears that trim what grows in a flowerpot. What is left of a plant they pull out only when they are taken up anew.</summary>
public sealed class PlantShears : PotTool
{
    Link<IOPot> trimmed;

    protected override int Kind => ID.SIMPLE;

    public override void OnSelected()
    {
        trimmed = null;
        base.OnSelected();
    }

    protected override bool WorksOn(IOPot pot) => pot.hasPlant && (pot.IsGrown || pot != trimmed.Value);

    protected override void Begin(IOPot pot)
    {
        trimmed = pot;
        pot.startCutting();
    }
}
