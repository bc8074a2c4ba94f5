namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>A wiper. It works in silence.</summary>
public sealed class IOCleaner() : StainTool(ID.WIPE)
{
    protected override string? WorkSound => null;
}
