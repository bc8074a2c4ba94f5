using Wuvi.Services;
using Wuvi.Shell.Travel;

namespace Wuvi.Core.Hidden;

public static class HiddenJourneys
{
    /// <summary>Leaves for a scene that no board shows, through that thing.</summary>
    public static void TriggerHiddenScene(this IObject way, IslandNames islandName, string sceneName, string sceneID, string bundleName)
    {
        new AnalyticsManager.Builder("Scene_Opened").Add("scene_id", $"{islandName}_{sceneName}").Send();
        GameManager_2.LoadScene(sceneName, QX_JSONHelper.PlayScene(islandName, sceneID, bundleName));
    }
}
