namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>Paints in one colour, without a sound.</summary>
public sealed class IOSetColour() : PaintTool(ID.APPLYCOLOR)
{
    protected override string? WorkSound => null;
}
