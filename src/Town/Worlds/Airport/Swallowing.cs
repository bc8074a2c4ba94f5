using Wuvi.Characters;
using Wuvi.Palette;

namespace Wuvi.Worlds.Airport;

/// <summary>What machines do alike with what disappears in them.</summary>
static class Swallowing
{
    const float FarBelow = 100;

    /// <summary>People and animals in the thing, or the thing itself if it is one.</summary>
    public static List<PaletteObject> Passengers(this IObject thing) => thing.Node.GetAllBelow<PaletteObject>();

    /// <summary>They are in the drawer, with all that they hold. Only what is tied to the room stays there.</summary>
    public static void SendHome(this List<PaletteObject> passengers)
    {
        foreach (var passenger in passengers)
        {
            var system = passenger.GetISystem()!;
            foreach (var borrowed in passenger.Node.GetAllBelow<ITiedToRoom>(includeInactive: true)) borrowed.GoHome();
            system.Ledger.UsedUp(passenger);
            system.gameplay.palette?.content.OnCharacterDropped(passenger);
        }
    }

    /// <summary>
    /// It shrinks to that place, or without one is out of sight already, and later comes back to where it began. What cannot do that comes
    /// down before the machine.
    /// </summary>
    public static void Swallow(this IEntity machine, IObject thing, Vector2? mouth = null)
    {
        var place = thing.Position;
        if (thing is IOSimple simple) simple.DumpGoal = mouth;
        if (mouth == null) thing.Node.Position -= FarBelow * Vector3.UnitY;
        if (thing.OnDump()) return;
        thing.Node.Position = place;
        machine.LetFallBefore(thing);
    }
}
