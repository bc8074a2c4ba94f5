using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Boards;

/// <summary>
/// A tile of a board. It leaves presses to the street, which scrolls, and acts on a tap of the first finger on a street at rest.
/// </summary>
public abstract class SelectionItem : IOTapTarget
{
    /// <summary>A house is large, and would hardly be seen to give.</summary>
    const float SquashStrength = 3;

    /// <summary>The scene that it stands for; for a world, its lowest.</summary>
    public string sceneName = "";

    /// <summary>The world of the scene that it stands for.</summary>
    public IslandNames _islandName;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (pointerId > 0 || iSystem.scrollingListner.WasCaught) return false;
        Squash(SquashStrength);
        PlaySound("button");
        Open(GameManager_2.Instance.GameSceneData.ConfigurationOf(sceneName));
        return true;
    }

    /// <param name="play">The configuration with which <see cref="sceneName"/> is opened.</param>
    protected abstract void Open(JsonObject play);
}
