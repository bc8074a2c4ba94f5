namespace Wuvi.Shell.Travel;

/// <summary>The two arrows that step through the floors of a place, and the panel behind them, which is its node.</summary>
public sealed class LoadScene : Component
{
    /// <summary>Each is shown only where there is a floor that way.</summary>
    [Own] public Button upButton = null!, downButton = null!;

    IReadOnlyList<SceneNameEntry> location = [];
    int floor;

    bool isMultipleScenes => location.Count > 1;

    /// <summary>
    /// A scene that the catalogue does not list, such as a balcony or a hidden place, is no floor. Nor is a room of the child's own, which
    /// is left by going back, so that its picture is taken.
    /// </summary>
    public void OnSceneLoad(string sceneName)
    {
        var here = new SceneNameEntry(sceneName);
        location = GameManager_2.Instance.GameSceneData.scenesData.LastOrDefault(
            place => place.islandName != IslandNames.SceneCreator && place.sceneName.Contains(here))?.sceneName ?? [];
        floor = location.ToList().IndexOf(here);
    }

    public void ShowButton(bool show)
    {
        Node.SetActive(show && isMultipleScenes);
        upButton.Node.SetActive(floor < location.Count - 1);
        downButton.Node.SetActive(floor > 0);
    }

    /// <summary>Nobody walks away from under a panel.</summary>
    public void Cover(bool isCovered) => Node.Visible = upButton.Enabled = downButton.Enabled = !isCovered;

    /// <summary>Back never walks through the floors again: it leads to the board of worlds.</summary>
    public void OnButtonTap(int step)
    {
        if (location.ElementAtOrDefault(floor + step) is not { } target) return;
        GameManager_2.Instance.ChangeStack(SceneNames.LevelSelectionScene);
        GameManager_2.Instance.WalkTo(target.sceneName);
    }

    protected override void Awake()
    {
        upButton.Clicked += () => OnButtonTap(+1);
        downButton.Clicked += () => OnButtonTap(-1);
        ShowButton(false);
    }
}
