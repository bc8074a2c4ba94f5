namespace Wuvi.Shell.Travel;

/// <summary>
/// The two arrows that step through the floors of a place, and the panel behind them, which is its node. A room that goes up has them lead
/// through its own levels first.
/// </summary>
public sealed class LoadScene : Component
{
    /// <summary>Each is shown only where there is a floor that way.</summary>
    [Own] public Button upButton = null!, downButton = null!;

    IReadOnlyList<SceneNameEntry> location = [];
    int floor;

    bool isMultipleScenes => location.Count > 1;

    /// <summary>None in a room of one level.</summary>
    static IOScrollingObject? View => Town.Current.Scene?.scrollingListner is { lockY: false } view ? view : null;

    /// <summary>
    /// A scene that the catalogue does not list, such as a balcony or a hidden place, is no floor. Nor is a room of the child's own, which
    /// is left by going back, so that its picture is taken.
    /// </summary>
    public void OnSceneLoad(string sceneName)
    {
        var here = new SceneNameEntry(sceneName);
        var house = GameManager_2.Instance.GameSceneData.scenesData
            .LastOrDefault(place => place.islandName != IslandNames.SceneCreator && place.sceneName.Contains(here));
        location = house?.sceneName ?? [];
        floor = location.ToList().IndexOf(here);
    }

    public void ShowButton(bool show)
    {
        Node.SetActive(show && isMultipleScenes);
        ShowWays();
    }

    /// <summary>Nobody walks away from under a panel.</summary>
    public void Cover(bool isCovered)
    {
        Node.Visible = upButton.Enabled = downButton.Enabled = !isCovered;
        ShowWays();
    }

    /// <summary>Back never walks through the floors again: it leads to the board of worlds.</summary>
    public void OnButtonTap(int step)
    {
        if (View is { } view && view.HasLevel(view.MultiTrackIndex + step))
        {
            view.MultiTrackIndex += step;
            return;
        }
        if (location.ElementAtOrDefault(floor + step) is not { } target) return;
        GameManager_2.Instance.ChangeStack(SceneNames.LevelSelectionScene);
        GameManager_2.Instance.WalkTo(target.sceneName);
    }

    void ShowWays()
    {
        upButton.Node.SetActive(LeadsOn(+1));
        downButton.Node.SetActive(LeadsOn(-1));
    }

    bool LeadsOn(int step) =>
        location.ElementAtOrDefault(floor + step) != null || View is { } view && view.HasLevel(view.MultiTrackIndex + step);

    protected override void Awake()
    {
        upButton.Clicked += () => OnButtonTap(+1);
        downButton.Clicked += () => OnButtonTap(-1);
        Node.SetActive(false);
    }
}
