using Wuvi.Palette;

namespace Wuvi.Kit.Machines;

/// <summary>What machines do alike with what disappears in them.</summary>
static class Swallowing
{
    const float FarBelow = 100, SecondsOfHops = 0.9f, HopHeight = 0.45f;

    /// <summary>People and animals in the thing, or the thing itself if it is one.</summary>
    public static List<PaletteObject> Passengers(this IObject thing) => thing.Node.GetAllBelow<PaletteObject>();

    /// <summary>
    /// They are in the drawer, with all that they hold. Only what is tied to the room stays there. The drawer's button hops, so that a
    /// child sees where they are.
    /// </summary>
    public static void SendHome(this List<PaletteObject> passengers)
    {
        if (passengers.FirstOrDefault()?.GetISystem()?.gameplay.palette is { } drawer)
        {
            drawer.PlaySound("giggle");
            if (drawer.toggleButton.Node is { ActiveInTree: true } button) button.Run(Hop(button));
        }
        foreach (var passenger in passengers)
        {
            var system = passenger.GetISystem()!;
            passenger.ReturnBorrowed();
            system.Ledger.WentHome(passenger);
            system.gameplay.palette?.content.OnCharacterDropped(passenger);
        }
    }

    /// <summary>From now on it is only a picture, which no file has and nobody misses.</summary>
    public static void BecomePicture(this IObject thing)
    {
        thing.GetISystem()!.Ledger.UsedUp(thing);
        thing.SetGUID("");
    }

    static Steps Hop(Node button)
    {
        try
        {
            yield return Wait.For(IObject.Tween(Stage.TickSeconds / SecondsOfHops, progress =>
                button.Flourish.Move.Y = Math.Abs(MathF.Sin(progress * 2 * MathF.PI)) * HopHeight * (1 - progress / 2)));
        }
        finally
        {
            button.Flourish.Move.Y = 0;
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
