using Wuvi.Worlds.FireStation.Quarters.Hose;

namespace Wuvi.Worlds.FireStation.Quarters.Truck;

/// <summary>
/// A toy town that a tap makes large. One house after the other burns there, and a tap on it sends the toy engine to put the fire out.
/// When all are out the town goes away.
/// </summary>
/// <remarks>Not to be confused with <see cref="FireControlMinigameManager"/>, the picture with its hose.</remarks>
public sealed class FireControlMiniGameManager : FireGame
{
    /// <summary>The towns, each with a <see cref="FireControlMiniGame_Frame"/>.</summary>
    [OnDemand] public List<Template> frames = [];

    public FireControlMiniGame_Frame? selectedFrame => loadedLevel?.GetBelow<FireControlMiniGame_Frame>(includeInactive: true);

    protected override List<Template> Levels => frames;

    /// <summary>While a town is still leaving it comes back, and otherwise another one.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isOpen && canvas.IsMoving) return false;
        if (isOpen || !canvas.IsMoving || selectedFrame?.IsSaved != false) SelectFrame();
        Lerpdown();
        return true;
    }

    public void SelectFrame()
    {
        BringAnother();
        selectedFrame?.StartNextFire();
    }
}
