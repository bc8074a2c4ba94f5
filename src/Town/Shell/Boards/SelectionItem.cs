using Wuvi.Services;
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

/// <summary>A house in the street: it opens its world's own board.</summary>
public sealed class WorldSelectionItem : SelectionItem
{
    protected override void Open(JsonObject play)
    {
        new AnalyticsManager.Builder("World_Open").Add("world_id", _islandName.ToString()).Send();
        if (_islandName == IslandNames.CharacterCreator) GameManager_2.LoadScene(sceneName, play);
        else GameManager_2.LoadScene(SceneNames.SceneSelection, QX_JSONHelper.SceneBoard(_islandName, play.GetBundleName()!));
    }
}

/// <summary>The picture of a scene: it opens that scene.</summary>
public class SceneSelectionItem : SelectionItem
{
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Log.Info($"pointerid :: {pointerId}");
        return base.OnTap(point, pointerId);
    }

    protected override void Open(JsonObject play)
    {
        new AnalyticsManager.Builder("Scene_Opened").Add("scene_id", $"{_islandName}_{play.GetSceneIDName()}").Send();
        GameManager_2.LoadScene(sceneName, play);
    }
}
