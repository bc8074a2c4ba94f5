using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A jug that leans over the castle's cups, glasses and ladles, and fills them. Over a full one it rights itself.</summary>
public class IORotatingFiller_Derived : IORotatingFiller
{
    const float LeaningPerTick = 1.5f, RightingPerTick = 2.3f, PouringSeconds = 0.8f, StreamsFrom = 0.5f;

    /// <summary>It pours into nothing else.</summary>
    public override IOLiquidCarrier? GetLiquidCarrier() => null;

    /// <summary>What it would fill: the nearest that still has room, or else a full one.</summary>
    public virtual IORotatingObj_Princess? GetRotatingObj_Princess() =>
        this.EntitiesToFill(scanCollider).OfType<IORotatingObj_Princess>().FirstOrDefault(CanFill);

    protected virtual bool CanFill(IORotatingObj_Princess vessel) => vessel.filler != null;

    protected override void PourOrRight() => Fill(GetRotatingObj_Princess());

    void Fill(IORotatingObj_Princess? target)
    {
        bool pours = target?.isFilled() == false;
        renderer.Node.LeanTowards(pours ? rotation : 0, pours ? LeaningPerTick : RightingPerTick);
        bool streams = pours && renderer.Node.Flourish.Turn / rotation > StreamsFrom;
        renderer.Node.GuideNeck(stream, pours ? target!.filler!.PlaceAbove() : null);
        stream.RunInto(streams ? target!.filler : null, liquidColor);
        if (target == null) isPouringSoundPlayed = false;
        if (!streams) return;
        target!.FillLiquid(liquidColor, PouringSeconds);
        if (!isPouringSoundPlayed) PlaySound("juice pouring");
        isPouringSoundPlayed = true;
    }
}
