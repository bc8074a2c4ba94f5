namespace Wuvi.Worlds.Daycare;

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
