namespace Wuvi.Kit.Machines;

/// <summary>Comes out of a machine at every tap, however many lie about already.</summary>
public interface IFresh
{
    /// <summary>The machine has made it, and no finger has had it yet.</summary>
    bool IsFresh { get; set; }
}

public static class Freshness
{
    const int MostWaiting = 8;

    /// <summary>However often a small hand taps, the room does not fill up: the oldest that nobody has touched makes room for the next.</summary>
    public static void MakeRoomFor<T>(this IEntity machine) where T : IObject, IFresh
    {
        MakeRoom(machine.GetISystem()!.Things.FindAll(thing => thing is T { IsFresh: true }));
    }

    /// <summary>The same for a bowl: a finger has only tapped the thing out of it.</summary>
    internal static void CountAsFresh(this IObject thing)
    {
        if (thing is not IFresh fresh) return;
        MakeRoom(thing.GetISystem()!.Things.FindAll(other => other is IFresh { IsFresh: true } && other.PrefabGuid == thing.PrefabGuid));
        fresh.IsFresh = true;
    }

    static void MakeRoom(List<IObject> waiting)
    {
        if (waiting.Count < MostWaiting) return;
        waiting[0].SetParent(null);
        waiting[0].DestroySceneObject();
    }
}
