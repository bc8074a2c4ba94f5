using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Puzzles.Planets;

/// <summary>The close button of a puzzle's board.</summary>
public sealed class CloseSolarSystemMiniGame : IPanelCloser
{
    /// <summary>The puzzle to close; left out, whichever has brought the board.</summary>
    public Link<SolarSystem_minigame> minigame;

    protected override void TellOwner() =>
        (minigame.Value ?? Node.GetAbove<Planet_Placement>()?.Game.Value)?.CloseSolarSystemMiniGame();
}
