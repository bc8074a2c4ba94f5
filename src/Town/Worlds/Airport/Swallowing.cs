using Wuvi.Palette;

namespace Wuvi.Worlds.Airport;

/// <summary>What machines do alike with what disappears in them.</summary>
static class Swallowing
{
    /// <summary>People and animals in the thing, or the thing itself if it is one.</summary>
    public static List<PaletteObject> Passengers(this IObject thing) => thing.Node.GetAllBelow<PaletteObject>();

    /// <summary>It shrinks to that place, and later comes back to where it began. What cannot do that comes down before the machine.</summary>
    public static void Swallow(this IEntity machine, IObject thing, Vector2 mouth)
    {
        if (thing is IOSimple simple) simple.DumpGoal = mouth;
        if (!thing.OnDump()) machine.LetFallBefore(thing);
    }
}
