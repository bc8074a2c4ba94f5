using Wuvi.Services;
using Wuvi.Shell.Travel;

namespace Wuvi.Core.Hidden;

/// <summary>The way into a scene that no board shows; or, standing in that scene, the way back.</summary>
public class HiddenScene : IOTapTarget
{
    /// <summary>The scene that it leads to. Its world and its saved file are those that the scene itself names.</summary>
    public string sceneName = "";

    /// <summary>A door or cover that takes one step as the child goes through, and so is shut again on return.</summary>
    [Own] public IOSimpleTap? parentObj;

    /// <summary>It stands in the hidden scene, and leads back.</summary>
    public bool isHiddenScene;

    protected JsonObject Destination => GameManager_2.Instance.GameSceneData.ConfigurationOf(sceneName);

    public override bool IsWayOut => true;

    public override void Init()
    {
        base.Init();
        if (!isHiddenScene && !SceneLayout.Exists(Stage.Content, sceneName))
            Complain($"it leads to \"{sceneName}\", and there is no such scene", nameof(sceneName));
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (pointerId > 0) return false;
        Squash();
        PlaySound("magical");
        if (isHiddenScene)
        {
            GameManager_2.Instance.OnBack();
            return false;
        }
        var config = Destination;
        new AnalyticsManager.Builder($"{config.GetWorldName()}Scenes Opened").Add("Scene Name", sceneName).Send();
        parentObj?.ChangeTo(parentObj.CurrentState + 1);
        GameManager_2.LoadScene(sceneName, config);
        return true;
    }
}
