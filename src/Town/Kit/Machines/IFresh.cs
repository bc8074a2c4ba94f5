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
    public static void MakeRoomAmong(this IEntity machine, Func<IOSimple, bool> isIts, int most = MostWaiting) =>
        machine.ClearOldest(thing => IsWaiting(thing) && isIts(thing), most);

    /// <summary>
    /// The room's own food comes back whenever a fire or a knife has made something of it. So of what they make, the oldest that
    /// nobody has touched, or that lies about on the floor, makes room too.
    /// </summary>
    internal static void MakeRoomForFood(this IEntity maker, Template food, int most = MostWaiting) => maker.ClearOldest(thing =>
        thing.PrefabGuid == food.Guid && thing is { IsSelected: false, IsAway: false } && (thing.Parent == null || IsWaiting(thing)), most);

    /// <summary>The same for a bowl: a finger has only tapped the thing out of it.</summary>
    internal static void CountAsFresh(this IObject thing)
    {
        if (thing is not IOSimple fresh) return;
        thing.MakeRoomAmong(other => other.PrefabGuid == thing.PrefabGuid);
        fresh.IsFresh = true;
    }

    /// <summary>What has come down on a plate or in a hand has found its place.</summary>
    static bool IsWaiting(IOSimple thing) => thing is { IsFresh: true, Parent: not (IOSimple or CharacterHand) };

    static void ClearOldest(this IEntity machine, Func<IOSimple, bool> mayGo, int most = MostWaiting)
    {
        var waiting = machine.GetISystem()!.Things.FindAll(thing => thing is IOSimple simple && mayGo(simple));
        if (waiting.Count < most) return;
        waiting[0].SetParent(null);
        waiting[0].DestroySceneObject();
    }
}
