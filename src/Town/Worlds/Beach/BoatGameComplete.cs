using Wuvi.Kit.Painting;

namespace Wuvi.Worlds.Beach;

/// <summary>The panel's "done": the boat outside looks like the one in the panel, and word of its colour spreads to other worlds.</summary>
public sealed class BoatGameComplete : IOTapTarget
{
    /// <summary>The boat outside, and the one in the panel.</summary>
    public Link<IOBoatGame> mainBoat;

    /// <summary>The boat in the panel.</summary>
    [Own] public IORepairBoat gameBoat = null!;

    /// <summary>What carries the colour.</summary>
    public SceneObjectConnection? SceneObjectConnect => SceneObjectConnection.Current;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        PlaySound("correct");
        mainBoat.Value?.SetBoat(gameBoat);
        mainBoat.Value?.CloseGame();
        SceneObjectConnection.Tell(gameBoat.coloringSprite.tint);
        return true;
    }
}
