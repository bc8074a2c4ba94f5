using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>Fills a plane's fuel box while it is held there.</summary>
public abstract class FuelTool(int kind, params int[] takers) : HoverTool(kind, [.. takers, ID.FUELBOX])
{
    /// <summary>Heard while the fuel runs.</summary>
    [SoundKey] public string? fuelingSound;

    protected override string? WorkSound => fuelingSound;

    protected override bool WorksOn(IObject thing) => thing is IOFuelBox;

    protected override Steps WorkOn(IObject thing)
    {
        var box = (IOFuelBox)thing;
        box.StateChange(1);
        try
        {
            while (true)
            {
                box.Fill();
                yield return Wait.Frame;
            }
        }
        finally
        {
            box.StateChange(0);
        }
    }
}
