using Wuvi.Worlds.FireStation.Quarters.Truck;

namespace Wuvi.Worlds.FireStation.Quarters.Hose;

/// <summary>A picture of a fire that a tap makes large. The hose on it puts the flames out.</summary>
/// <remarks>Not to be confused with <see cref="FireControlMiniGameManager"/>, the toy town with its engine.</remarks>
public sealed class FireControlMinigameManager : FireGame
{
    /// <summary>The pictures, each with a <see cref="FireControlScene"/>.</summary>
    [OnDemand] public List<Template> scenesList = [];

    public FireControlScene? scene => loadedLevel?.GetBelow<FireControlScene>(includeInactive: true);

    protected override List<Template> Levels => scenesList;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (canvas.IsMoving) return false;
        SelectFrame();
        Lerpdown();
        return true;
    }

    public void SelectFrame() => BringAnother();
}
