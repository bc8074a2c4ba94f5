namespace Wuvi.Worlds.Daycare;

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
