/*
 * A tap that the base class accepts ends in Open, which reports the scene's id to analytics, then
 * loads sceneName with the configuration that the base looked up.
 */
using Wuvi.Services;
using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Boards;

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
