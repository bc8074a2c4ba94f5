namespace Wuvi.Core.Scenes;

/// <summary>
/// Knows which things were made and used up on purpose during a visit, so that before + made - used = after. Whatever else comes or
/// goes was doubled or lost, and the tests that play every scene say so. A thing is booked with all that it holds or wears, and once.
/// </summary>
public sealed class Ledger
{
    readonly OrderedDictionary<int, string> made = [], usedUp = [];
    (int Made, int UsedUp) saved;

    /// <summary>The GUIDs, in the order in which they came and went.</summary>
    public (List<string> Made, List<string> UsedUp) Entries => ([.. made.Values], [.. usedUp.Values]);

    /// <summary>Those that the scene's file knows of: what a power cut would leave.</summary>
    public (List<string> Made, List<string> UsedUp) SavedEntries =>
        ([.. made.Values.Take(saved.Made)], [.. usedUp.Values.Take(saved.UsedUp)]);

    public void Made(IEntity thing) => Book(thing, made);

    public void UsedUp(IEntity thing) => Book(thing, usedUp);

    internal void NoteSaved() => saved = (made.Count, usedUp.Count);

    static void Book(IEntity whole, OrderedDictionary<int, string> page)
    {
        foreach (var thing in whole.Node.GetAllBelow<IObject>(includeInactive: true).Where(thing => thing.PrefabGuid != ""))
            page.TryAdd(thing.GetInstanceID(), thing.PrefabGuid);
    }
}
