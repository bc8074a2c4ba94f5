using Wuvi.Services;
using Wuvi.Shell.Travel;

namespace Wuvi.Core.Hidden;

/// <summary>Journeys to scenes that no board shows, for any object that leads there.</summary>
public static class HiddenJourneys
{
    /// <summary>Leaves at once. It makes no difference which object asks.</summary>
    public static void TriggerHiddenScene(this IObject _, IslandNames islandName, string sceneName, string sceneID, string bundleName)
    {
        new AnalyticsManager.Builder("Scene_Opened").Add("scene_id", $"{islandName}_{sceneName}").Send();
        GameManager_2.LoadScene(sceneName, QX_JSONHelper.PlayScene(islandName, sceneID, bundleName));
    }
}
