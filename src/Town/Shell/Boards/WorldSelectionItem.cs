using Wuvi.Services;
using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Boards;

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
