using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Boards;

/// <summary>The board of worlds: a house for every world of the catalogue, and something to tap between each two.</summary>
public sealed class WorldSelectionScreen : Street, IHasNeeds
{
    /// <summary>Two houses fill the view, and a third looks in at its edge, so that a child knows that the street goes on.</summary>
    const float Plot = 790;

    /// <summary>What stands at the street's left end and at its right.</summary>
    public Template firstSign = null!, lastSign = null!;

    public void AddTo(Needs needs)
    {
        foreach (var house in needs.Content.Files.All(AssetKind.Template).Where(IsHouse)) needs.AddByGuid(house.Guid);
    }

    /// <summary>Goes on by a number of houses to the right, as far as the street reaches.</summary>
    public void GoOn(int houses) => scrollingListner.GlideTo(scrollingListner.camPosition.X + houses * Plot / Units.PerWorldUnit);

    protected override float Build(JsonNode configData)
    {
        // The last sign would else stand before the last thing at the roadside.
        const float SignInset = 110, LastPlot = 130;
        List<IslandNames> worlds = [.. Catalogue.scenesData.Select(place => place.islandName).Where(world => world != IslandNames.None)];
        float margin = (Units.View.X - Math.Min(worlds.Count, 2) * Plot) / 2, length = worlds.Count * Plot + 2 * margin + LastPlot;
        foreach (var (index, world) in worlds.Index())
            MakeTile(Put(HouseOf(world), new(margin + (index + 0.5f) * Plot, Kerb), HouseDepth), world.ToString(),
                new WorldSelectionItem { _islandName = world, sceneName = Catalogue.ScenesOf(world)[0] });
        // Who has begun in a room comes out of that world's house.
        if (worlds.IndexOf(GameManager_2.Instance.currentSceneData.islandName) is >= 0 and var last)
            beginsAt = margin + (last + 0.5f) * Plot;
        for (int gap = 0; gap <= worlds.Count; gap++) PutRoadside(gap, margin + gap * Plot);
        Put(firstSign, new(SignInset, Kerb + 60), 0);
        Put(lastSign, new(length - SignInset, Kerb + 60), 0);
        return length;
    }
}
