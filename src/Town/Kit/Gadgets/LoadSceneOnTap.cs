using Wuvi.Shell.Travel;

namespace Wuvi.Kit.Gadgets;

/// <summary>A tap on it plays its "anim1" and, when that has been seen, leads into another scene.</summary>
public class LoadSceneOnTap : IOTapTarget
{
    const float SecondsOfShow = 2;

    /// <summary>The scene into which it leads.</summary>
    public string sceneName = "";

    /// <summary>The name of its saved state; left out, the scene's own.</summary>
    public string sceneId = "";

    /// <summary>Whether back leads from that scene to <see cref="levelSelectScene"/>.</summary>
    public bool isPreviousScene;

    /// <summary>The board to which back leads from there, with "isPreviousScene".</summary>
    public string levelSelectScene = SceneNames.LevelSelectionScene;

    /// <summary>Plays its clips; left out, the one on its own node. Without any it leads on at once.</summary>
    [Own] public Animator? animator;

    /// <summary>The world that the scene belongs to.</summary>
    public IslandNames _islandName = IslandNames.None;

    /// <summary>Raised just before it leads on, for those who come along.</summary>
    public event Action? Leaving;

    TimedTask? pendingLoad;

    public IslandNames islandName
    {
        get => _islandName;
        set => _islandName = value;
    }

    public override bool IsWayOut => true;

    public override void Init()
    {
        isStatic = true;
        if (!SceneLayout.Exists(Stage.Content, sceneName))
            Complain($"it leads to \"{sceneName}\", and there is no such scene", nameof(sceneName));
        if (sceneId == "") sceneId = GameSceneDataScriptable.SceneIdOf(sceneName);
        animator ??= Get<Animator>();
        animator?.Play("anim0");
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (animator == null) Load();
        else
        {
            animator.Restart("anim1");
            if (pendingLoad is not { IsRunning: true }) pendingLoad = Run(LoadingScene());
        }
        return true;
    }

    public Steps LoadingScene()
    {
        yield return Wait.Seconds(SecondsOfShow);
        Load();
    }

    void Load()
    {
        Leaving?.Invoke();
        var config = new JsonObject { ["playMode"] = true };
        config.SetSceneIDName(sceneId);
        config.SetWorldName(islandName);
        config.SetNextSceneType(SceneType.GAME_SCENE);
        if (isPreviousScene) GameManager_2.Instance.ChangeStack(levelSelectScene);
        GameManager_2.LoadScene(sceneName, config);
    }
}
