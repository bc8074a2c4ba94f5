/*
 * Mends cracks by running the steps of IOCrack.Repair, which end at the last look; the cast in
 * WorkOn relies on WorksOn admitting only an IOCrack.
 */
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>The tool that mends cracks.</summary>
public sealed class IOTool() : HoverTool(ID.TOOL, [.. IFilter.Everyday, ID.TOOLSTAND, ID.CRACK])
{
    /// <summary>Heard while it mends.</summary>
    [SoundKey] public string? repairSound;

    protected override string? WorkSound => repairSound;

    protected override bool WorksOn(IObject thing) => thing is IOCrack;

    protected override Steps WorkOn(IObject thing) => ((IOCrack)thing).Repair();
}
