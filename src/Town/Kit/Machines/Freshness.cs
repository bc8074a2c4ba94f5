using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Machines;

/// <summary>
/// For what comes out of a machine at every tap. However often a small hand taps, the room does not fill up: the oldest that nobody has
/// touched makes room for the next.
/// </summary>
public static class Freshness
{
    const int MostWaiting = 8;

    /// <summary>A new thing at that place in the world, which waits for somebody to take it.</summary>
    /// <param name="isIts">What it may have to make room for this one; left out, others of the same template.</param>
    public static IObject ProduceFresh(this IEntity machine, Template template, Vector3 position, Func<IOSimple, bool>? isIts = null)
    {
        machine.MakeRoomAmong(isIts ?? (thing => thing.PrefabGuid == template.Guid));
        return machine.ProduceAsFresh(template, position);
    }

    /// <summary>
    /// The room's own food comes back whenever a fire or a knife has made something of it. So of what they make, the oldest that
    /// nobody has touched, or that lies about on the floor, makes room too.
    /// </summary>
    internal static IObject ProduceFreshFood(this IEntity maker, Template food, Vector3 position, int most = MostWaiting)
    {
        maker.MakeRoomForFood(food, most);
        return maker.ProduceAsFresh(food, position);
    }

    /// <summary>Makes room for the next thing that a machine makes by itself: the oldest that nobody has touched goes.</summary>
    public static void MakeRoomAmong(this IEntity machine, Func<IOSimple, bool> isIts) =>
        machine.ClearOldest<IOSimple>(thing => IsWaiting(thing) && isIts(thing));

    /// <inheritdoc cref="ProduceFreshFood"/>
    internal static void MakeRoomForFood(this IEntity maker, Template food, int most = MostWaiting) => maker.ClearOldest<IOSimple>(thing =>
        thing.PrefabGuid == food.Guid && thing is { IsSelected: false, IsAway: false } && (thing.Parent == null || IsWaiting(thing)), most);

    /// <summary>When so many of these are there, the oldest makes room for the next.</summary>
    internal static void ClearOldest<T>(this IEntity machine, Func<T, bool> mayGo, int most = MostWaiting) where T : IObject
    {
        var waiting = machine.GetISystem()!.Things.OfType<T>().Where(mayGo).ToList();
        if (waiting.Count < most) return;
        waiting[0].SetParent(null);
        waiting[0].DestroySceneObject();
    }

    /// <summary>Counts a thing that is there already as fresh, such as one that a finger has only tapped out of a bowl.</summary>
    internal static void CountAsFresh(this IObject thing)
    {
        if (thing is not IOSimple fresh) return;
        thing.MakeRoomAmong(other => other.PrefabGuid == thing.PrefabGuid);
        fresh.IsFresh = true;
    }

    static IObject ProduceAsFresh(this IEntity machine, Template template, Vector3 position)
    {
        var thing = machine.Produce(template, position);
        (thing as IOSimple)?.IsFresh = true;
        return thing;
    }

    /// <summary>What has come down on a plate or in a hand has found its place.</summary>
    static bool IsWaiting(IOSimple thing) => thing is { IsFresh: true, Parent: not (IOSimple or CharacterHand) };
}
