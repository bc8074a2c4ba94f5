namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>The start button of the game: it needs a coin in the slot.</summary>
public sealed class CandyMinigameSelect_MTF : IOTapTarget
{
    /// <summary>The game that the button starts.</summary>
    [Own] public CandyCollectionMinigam_MTF manager = null!;

    /// <summary>Where its coin goes in.</summary>
    [Own] public CoinSlotMinigame_MTF coinslot = null!;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-2.5f);
        if (coinslot.coinattached)
        {
            iSystem.Audio.PlayOneShot("button");
            manager.GameStart();
            coinslot.Spend();
        }
        else if (!manager.gameStart) coinslot.ShowRefusal();
        return base.OnTap(point, pointerId);
    }
}
