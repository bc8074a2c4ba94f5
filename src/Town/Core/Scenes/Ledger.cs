namespace Wuvi.Core.Scenes;

/// <summary>
/// Counts, by template, the things that were made and used up on purpose during a visit. Whatever else comes or goes was doubled or
/// lost, and the tests that play every scene at random say so.
/// </summary>
public sealed class Ledger
{
    readonly Dictionary<string, int> balance = [];

    /// <summary>Made less used up.</summary>
    public IReadOnlyDictionary<string, int> Balance => balance;

    /// <summary>It counts with all that it holds or wears at this moment.</summary>
    public void Made(IEntity thing) => Book(thing, 1);

    /// <inheritdoc cref="Made"/>
    public void UsedUp(IEntity thing) => Book(thing, -1);

    void Book(IEntity whole, int change)
    {
        foreach (var thing in whole.Node.GetAllBelow<IObject>(includeInactive: true).Where(thing => thing.PrefabGuid != ""))
            balance[thing.PrefabGuid] = balance.GetValueOrDefault(thing.PrefabGuid) + change;
    }
}
