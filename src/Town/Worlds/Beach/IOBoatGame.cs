namespace Wuvi.Worlds.Beach;

/// <summary>
/// A boat that wants to be mended. A tap on it opens the panel in which that is done; then it looks as it was made there.
/// </summary>
public sealed class IOBoatGame : IOTapTarget
{
    /// <summary>The panel in which the boat is mended.</summary>
    public Link<IOBoatMinigame> minigame;

    /// <summary>What shows its cracks, and what shows its colour.</summary>
    [Own] public SpriteRenderer boatSprite = null!, colorSprite = null!;

    int stage;

    /// <summary>The panel is in the view, or on its way there.</summary>
    public bool isGameOn => minigame.Value?.Panel.IsOpen == true;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (minigame.Value is not { } game) return true;
        Squash();
        if (isGameOn) game.Panel.Close();
        else
        {
            game.StartGame();
            game.Panel.Open();
        }
        return true;
    }

    /// <summary>Makes the boat look like another one.</summary>
    public void SetBoat(IORepairBoat boat) => Show(boat.states, boat.coloringSprite.tint);

    public void CloseGame() => minigame.Value?.Panel.Close();

    [Saved("stage", AsText = true)]
    int SavedStage
    {
        get => stage;
        set => Show(value, colorSprite.tint);
    }

    /// <summary>The boat in the panel has the paint of yesterday as well, or the next "done" would wash it off.</summary>
    [Saved("colour")]
    Tint Colour
    {
        get => colorSprite.tint;
        set
        {
            colorSprite.tint = value;
            minigame.Value?.boat.coloringSprite.tint = value;
        }
    }

    void Show(int looks, Tint colour)
    {
        var stages = minigame.Value?.boat.sprites ?? [];
        stage = Math.Clamp(looks, 0, Math.Max(0, stages.Count - 1));
        if (stages.Count > 0) boatSprite.sprite = stages[stage];
        colorSprite.tint = colour;
    }
}
