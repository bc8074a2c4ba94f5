namespace Wuvi.Core.Scenes;

/// <summary>
/// Knows which things were made and used up on purpose during a visit, so that before + made - used = after. Whatever else comes or
/// goes was doubled or lost, and the tests that play every scene say so. A thing is booked with all that it holds or wears, and once.
/// </summary>
public sealed class Ledger
{
    readonly OrderedDictionary<int, string> made = [], usedUp = [];
    readonly HashSet<int> fromTown = [], backToTown = [];
    (int Made, int UsedUp) saved;

    /// <summary>The GUIDs, in the order in which they came and went.</summary>
    public (List<string> Made, List<string> UsedUp) Entries => ([.. made.Values], [.. usedUp.Values]);

    /// <summary>
    /// Those that the scene's file knows of: what a power cut would leave. It is the town's view, to which nobody is new who came out of
    /// the drawer, and nobody gone who went home.
    /// </summary>
    public (List<string> Made, List<string> UsedUp) SavedEntries =>
        (Saved(made, saved.Made, except: fromTown), Saved(usedUp, saved.UsedUp, except: backToTown));

    public void Made(IEntity thing) => Book(thing, made);

    public void UsedUp(IEntity thing) => Book(thing, usedUp);

    /// <summary>A machine has fetched somebody who lives in the town.</summary>
    public void CameFromTown(IEntity someone) => fromTown.UnionWith(Book(someone, made));

    /// <summary>A machine has sent somebody home into the drawer.</summary>
    public void WentHome(IEntity someone) => backToTown.UnionWith(Book(someone, usedUp));

    internal void NoteSaved() => saved = (made.Count, usedUp.Count);

    static List<string> Saved(OrderedDictionary<int, string> page, int count, HashSet<int> except) =>
        [.. page.Take(count).Where(entry => !except.Contains(entry.Key)).Select(entry => entry.Value)];

    /// <returns>What was not booked before.</returns>
    static List<int> Book(IEntity whole, OrderedDictionary<int, string> page) =>
        [.. whole.Node.GetAllBelow<IObject>(includeInactive: true)
            .Where(thing => thing.PrefabGuid != "" && page.TryAdd(thing.GetInstanceID(), thing.PrefabGuid))
            .Select(thing => thing.GetInstanceID())];
}
