using Wuvi.Services;
using Wuvi.Shell.Credits;
using Wuvi.Shell.Gifts;
using Wuvi.Shell.Screens;
using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Home;

/// <summary>The home screen: a tap anywhere starts the game, and a column of settings slides in from the side.</summary>
public sealed class HomeScreenPlayBtn : Component, IUpdates
{
    const float LeaveSeconds = 1.5f;

    /// <summary>The scene that a tap leads to.</summary>
    public string sceneName = SceneNames.LevelSelectionScene;

    /// <summary>Plays the leave animation.</summary>
    [Own] public Animator Homescreen_animator = null!;

    /// <summary>The big round button, and all the rest of the picture.</summary>
    [Own] public List<Button> touchAreas = [];

    /// <summary>All that belongs to the settings; it slides the column in and out.</summary>
    [Own] public Animator settingsButtons = null!;

    /// <summary>What is there only while the settings are open.</summary>
    [Own] public Node column = null!;

    /// <summary>The switch for all sound.</summary>
    [Own] public Toggle soundButton = null!;

    /// <summary>The words beside the sound's switch.</summary>
    [Own] public Label soundText = null!;

    /// <summary>The words beside the button that resets the game.</summary>
    [Own] public Label resetWuviText = null!;

    /// <summary>What the column lies on; it ends where the last button does.</summary>
    [Own] public PanelRenderer board = null!;

    /// <summary>Updates the consent. It is the last of the column, and only there where there is anything to consent to.</summary>
    [Own] public Button consent = null!;

    /// <summary>The words beside the button that updates the consent.</summary>
    [Own] public Label privacyPolicy = null!;

    bool areSettingsOpen, isLeaving;

    static UIManager UI => PluginManager.Instance.UI;

    public void OnButtonClick(string command)
    {
        switch (command)
        {
            case "open settings": OpenSettings(); break;
            case "close settings": CloseSettings(); break;
            case "update consent":
                GameManager_2.Instance.UpdateConsent();
                CloseSettings();
                break;
            case "reset wuvi":
                ScreenManager.Open<GameUpdateScreen>("GameUpdate");
                CloseSettings();
                break;
            case "credits":
                ScreenManager.Open<CreditsScreen>("Credits");
                CloseSettings();
                break;
            case "exit":
                GameManager_2.Instance.AskToLeave();
                CloseSettings();
                break;
            case ['h', 't', 't', 'p', ..]: UI.OpenBehindGate(command); break;
        }
    }

    public void Update()
    {
        // Back may have asked something.
        if (areSettingsOpen && UI.Open != null) CloseSettings();
        // A clip moves only the picture, so the column's buttons are switched off once they have slid away.
        column.SetActive(areSettingsOpen || !settingsButtons.HasEnded);
        settingsButtons.Node.Visible = ScreenManager.instance.CurrentScreen is not DailyRewardScreen;
    }

    protected override void Awake()
    {
        soundText.text = LocalizationManager.Instance.GetText("sound", "Sound");
        resetWuviText.text = LocalizationManager.Instance.GetText("reset_game", "Reset Game");
        privacyPolicy.text = LocalizationManager.Instance.GetText("update_consent", "Update Consent");
        if (!ConsentDialogScreen.HasAnythingToAsk) HideConsent();
        AdsHandler.Instance.HideBannerAd();
        soundButton.Set(GameManager_2.Instance.GlobalVolume != 0);
        soundButton.Clicked += GameManager_2.Instance.ToggleGlobalVolume;
        touchAreas.ForEach(area => area.Clicked += StartGame);
    }

    void HideConsent()
    {
        consent.Node.SetActive(false);
        float row = consent.Get<Collider>()!.shape.Size.Y;
        board.size.Y -= row;
        board.Node.LocalPosition += Vector3.UnitY * row / 2;
    }

    void OpenSettings()
    {
        areSettingsOpen = true;
        settingsButtons.Play("SettingButtonOnAnim");
    }

    void CloseSettings()
    {
        areSettingsOpen = false;
        settingsButtons.Play("SettingButtonOffAnim");
    }

    void StartGame()
    {
        if (isLeaving) return;
        isLeaving = true;
        settingsButtons.Node.SetActive(false);
        Homescreen_animator.Play("Wuvi2 Home screen_Transction02");
        Run(Leave());
    }

    Steps Leave()
    {
        yield return Wait.Seconds(LeaveSeconds);
        // A question asked meanwhile belongs to this screen.
        while (UI.Open != null) yield return Wait.Frame;
        GameManager_2.LoadScene(sceneName, null);
    }
}
