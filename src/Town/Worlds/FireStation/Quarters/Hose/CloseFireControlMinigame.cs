using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.FireStation.Quarters.Hose;

/// <summary>Puts the picture away.</summary>
public sealed class CloseFireControlMinigame : IPanelCloser
{
    /// <summary>Whose picture; left out, the one that it is on.</summary>
    public Link<FireControlMinigameManager> minigame;

    protected override void TellOwner() => (minigame.Value ?? Node.GetAbove<FireControlMinigameManager>())?.CloseMiniGame();
}
