namespace Wuvi.Shell.Travel;

// The one switch for all sound.
public sealed partial class GameManager_2
{
    public const string GLOBAL_VOLUME_KEY = "Global_volume";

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

    public void ToggleGlobalVolume() => GlobalVolume = GlobalVolume == 0 ? 1 : 0;

    void ApplyGlobalVolume() => Stage.IsSilenced = GlobalVolume == 0;
}
