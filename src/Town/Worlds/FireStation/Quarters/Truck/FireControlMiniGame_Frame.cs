namespace Wuvi.Worlds.FireStation.Quarters.Truck;

/// <summary>One toy town, in which one house after the other burns.</summary>
public sealed class FireControlMiniGame_Frame : IOTapTarget
{
    /// <summary>The houses, which burn one after the other, beginning with the second.</summary>
    [Own] public List<FirePosition_MiniGame> fires = [];

    int i;

    public bool IsSaved => fires.TrueForAll(fire => fire.isFireextinguished);

    /// <summary>The house that burns now.</summary>
    public FirePosition_MiniGame? Burning => IsSaved ? null : fires[i];

    public void StartNextFire()
    {
        if (AreAllFiresExtinguished()) return;
        i = (i + 1) % fires.Count;
        Log.Info($"{i}");
        foreach (var fire in fires) fire.Burn(fire == fires[i]);
    }

    /// <summary>Whether all fires of this town are out. If they are, the game is won.</summary>
    public bool AreAllFiresExtinguished()
    {
        if (fires.Count == 0 || !IsSaved) return false;
        Node.GetAbove<FireControlMiniGameManager>()?.Win();
        return true;
    }
}
