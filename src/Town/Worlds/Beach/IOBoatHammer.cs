using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Beach;

/// <summary>The hammer of the boat's panel.</summary>
public sealed class IOBoatHammer() : HoverTool(ID.HAMMERS, ID.BOAT)
{
    /// <summary>Heard while it mends.</summary>
    [SoundKey] public string? repairingSound;

    protected override string? WorkSound => repairingSound;

    protected override bool WorksOn(IObject thing) => thing is IORepairBoat;

    protected override Steps WorkOn(IObject thing) => ((IORepairBoat)thing).RepairBoat();
}
