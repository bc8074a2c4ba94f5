using Wuvi.Kit.Machines;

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
        if (flower != null) this.LetFallBefore(this.ProduceFresh(flower, plantRefObject.Node.Position + FlowerAbove * Vector3.UnitY));
    }

    void Show(int picture)
    {
        bool changes = picture != plantSpriteSeq || plantRefObject.sprite == null;
        plantSpriteSeq = Math.Clamp(picture, 0, Math.Max(0, _plantSprites.Count - 1));
        plantRefObject.sprite = hasPlant ? _plantSprites[plantSpriteSeq] : null;
        if (changes) Squash(-2);
    }
}
