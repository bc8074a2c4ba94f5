using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.School;

/// <summary>A fixed vessel of the cascade, from which liquid runs on into a beaker.</summary>
public abstract class CascadeVessel : IOLiquidFiller
{
    /// <summary>The one that it runs into; the last has none.</summary>
    [Own] public IOBeaker? beaker;

    /// <summary>The liquid that runs through its pipe.</summary>
    [Own] public SpriteRenderer? pipe;

    /// <summary>Something is running into it.</summary>
    public bool isLiquidAdding { get; set; }

    [field: Own]
    protected IOApparatusExperiment apparatus => field ??= Node.GetAbove<IOApparatusExperiment>()!;

    public override void Init()
    {
        base.Init();
        SetFillerPropertyBlock(0, Tint.White);
    }

    /// <summary>One tick in which it runs on or does not.</summary>
    protected void RunOn(bool runs)
    {
        if (beaker == null) return;
        if (runs)
        {
            // Each beaker gets a colour of its own, and keeps it until it is empty.
            liquidColor = beaker.IsCarrierEmpty ? apparatus.SelectColorOtherThan(GetLiquidColor) : beaker.GetLiquidColor;
            beaker.FillCarrier(liquidColor);
        }
        beaker.isLiquidAdding = runs;
        ShowRunning(runs ? beaker.fillerRenderer : null, liquidColor);
    }

    /// <summary>What is seen of it between here and that liquid.</summary>
    internal void ShowRunning(SpriteRenderer? drink, Tint colour)
    {
        stream.RunInto(drink, colour);
        pipe?.Node.Show(drink != null);
        pipe?.tint = colour;
    }
}
