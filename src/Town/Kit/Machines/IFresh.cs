using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Machines;

/// <summary>Comes out of a machine at every tap, however many lie about already.</summary>
public interface IFresh
{
    /// <summary>The machine has made it, and no finger has had it yet. All everyday things know that.</summary>
    bool IsFresh { get; set; }
}

public static class Freshness
{
    const int MostWaiting = 8;

    /// <summary>However often a small hand taps, the room does not fill up: the oldest that nobody has touched makes room for the next.</summary>
    public static void MakeRoomFor<T>(this IEntity machine) where T : IOSimple, IFresh => machine.MakeRoomAmong(thing => thing is T);

    /// <summary>The same for a machine that makes this and that.</summary>
    public static void MakeRoomAmong(this IEntity machine, Func<IOSimple, bool> isIts)
    {
        // What has come down on a plate or in a hand has found its place.
        var waiting = machine.GetISystem()!.Things.FindAll(thing =>
            thing is IOSimple { IsFresh: true, Parent: not (IOSimple or CharacterHand) } simple && isIts(simple));
        if (waiting.Count < MostWaiting) return;
        waiting[0].SetParent(null);
        waiting[0].DestroySceneObject();
    }

    /// <summary>The same for a bowl: a finger has only tapped the thing out of it.</summary>
    internal static void CountAsFresh(this IObject thing)
    {
        if (thing is not IFresh fresh) return;
        thing.MakeRoomAmong(other => other.PrefabGuid == thing.PrefabGuid);
        fresh.IsFresh = true;
    }
}
