using Wuvi.Shell.Screens;

namespace Wuvi.Shell.Travel;

// The buttons along the upper edge of the view, and the one switch for all sound.
public sealed partial class GameManager_2
{
    public const string GLOBAL_VOLUME_KEY = "Global_volume";

    /// <summary>Shown while there is somewhere to go back to, or a panel to close.</summary>
    [Own] public Button backButton = null!;

    /// <summary>Switches all sound; the home screen has a switch of its own.</summary>
    [Own] public Toggle SoundPack = null!;

    /// <summary>The arrows that lead through the floors of a place.</summary>
    [Own] public LoadScene floors = null!;

    bool isSoundPackWanted = true;
    Sprite? defaultBackSprite;

    /// <summary>0 is silence, 1 is full. It is heard at once, and remembered.</summary>
    public int GlobalVolume
    {
        get => Town.Current.Preferences.GetInt(GLOBAL_VOLUME_KEY, 1);
        set
        {
            Town.Current.Preferences.Set(GLOBAL_VOLUME_KEY, value);
            ApplyGlobalVolume();
        }
    }

    /// <summary>Like <see cref="ShowGlobalVolumeButton"/>, it holds until the next scene is opened.</summary>
    public static void ShowUpDownButtons(bool show) => Instance.floors.ShowButton(show);

    /// <summary>Until the next tick, which knows whether there is a way back.</summary>
    public static void ShowBackButton(bool show) => Instance.backButton.Node.SetActive(show);

    public static void ShowGlobalVolumeButton(bool show) => Instance.isSoundPackWanted = show;

    public void ToggleGlobalVolume() => GlobalVolume = GlobalVolume == 0 ? 1 : 0;

    public void ChangeBackButtonVisual(Sprite? sprite) => backButton.Get<SpriteRenderer>()!.sprite = sprite;

    public void ResetBackButtonVisual() => ChangeBackButtonVisual(defaultBackSprite);

    public void Update()
    {
        bool isAway = historyS.Count > 1, hasPanel = ScreenManager.instance.CurrentScreen != null;
        floors.Cover(hasPanel);
        ShowBackButton(!IsSceneLoading && (isAway || hasPanel));
        SoundPack.Node.SetActive(!IsSceneLoading && isAway && isSoundPackWanted);
        SceneBuilder.Instance.snow.ShowButton(!IsSceneLoading && isAway && !hasPanel);
    }

    void WireButtons()
    {
        defaultBackSprite = backButton.Get<SpriteRenderer>()!.sprite;
        backButton.Clicked += OnBack;
        SoundPack.Clicked += ToggleGlobalVolume;
        ApplyGlobalVolume();
    }

    void ApplyGlobalVolume()
    {
        Stage.IsSilenced = GlobalVolume == 0;
        SoundPack.Set(!Stage.IsSilenced);
    }
}
