namespace Wuvi.Tests;

/// <summary>The things that there should be, by their GUIDs: those of the beginning, and what the ledgers say came and went.</summary>
sealed class Stock(IEnumerable<string> atFirst)
{
    readonly List<string> had = [.. atFirst], usedUp = [];

    /// <summary>Counts back to the start of the visit, where the ledger begins.</summary>
    public Stock(Playtime town) : this(GuidsIn(town)) => Book((town.Scene.Ledger.Entries.UsedUp, town.Scene.Ledger.Entries.Made));

    public Stock Book((List<string> Made, List<string> UsedUp) entries)
    {
        had.AddRange(entries.Made);
        usedUp.AddRange(entries.UsedUp);
        return this;
    }

    public void AssertIs(Playtime town) => AssertIs(GuidsIn(town));

    public void AssertIs(IEnumerable<string> found)
    {
        List<string> doubled = [.. found, .. usedUp];
        var lost = had.Where(guid => !doubled.Remove(guid)).ToList();
        Assert.True(lost.Count + doubled.Count == 0, $"lost: {string.Join(' ', lost)}\ndoubled: {string.Join(' ', doubled)}\n"
            + "What is made or used up on purpose goes through iSystem.Make, DestroySceneObject or the Ledger.");
    }

    static IEnumerable<string> GuidsIn(Playtime town) => town.Inventory().Select(thing => thing.PrefabGuid);
}
