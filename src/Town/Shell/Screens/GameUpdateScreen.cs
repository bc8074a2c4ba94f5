using Wuvi.Services;

namespace Wuvi.Shell.Screens;

/// <summary>"Reset Game", from the home screen's settings.</summary>
public sealed class GameUpdateScreen : ResetQuestion
{
    public const string LAST_ERASED_TIME = "LAST_ERASED_TIME";

    const string LocalizationKey = "isLocalizationIssueFixed", AsideFolder = "set aside";
    const int daysToResetGame = 60;

    bool animationFinished;

    /// <summary>After an update, when nothing has been erased for a long time. Nobody asks: no update offers to erase the town.</summary>
    public static bool IsReadyToReset =>
        PluginManager.Instance.PlayerInfo is var info && info.lastLaunchVersion != info.currentLaunchVersion
        && (Town.Current.Now - LastErased).TotalDays > daysToResetGame;

    static DateTime LastErased => DateTimeExtension.FromUnixTime(Town.Current.Preferences[LAST_ERASED_TIME]?.ToString(), DateTime.MinValue);

    /// <summary>
    /// Clears the storage at the first start of an installation. Lost preferences make any start look like the first, so nothing is
    /// destroyed: what this game can read stays, and the rest goes into a folder aside.
    /// </summary>
    public static void ResetDataForLocalization()
    {
        var preferences = Town.Current.Preferences;
        if (preferences.GetInt(LocalizationKey, 0) == 1) return;
        StorageManager.SetAsideUnless(CanBeRead, AsideFolder);
        GameUpdater.TagUntaggedStorage();
        preferences.Set(LocalizationKey, 1);
    }

    public void AE_AnimationEnd()
    {
        Log.Info(nameof(AE_AnimationEnd));
        animationFinished = true;
    }

    protected override Wait OnErased()
    {
        Town.Current.Preferences.Set(LAST_ERASED_TIME, $"{Town.Current.Now.ToUnixTime()}");
        return Wait.Until(() => animationFinished, LongestAnimation);
    }

    static bool CanBeRead(string file, byte[] bytes) => Path.GetExtension(file) switch
    {
        ".png" => StoredPictures.IsPicture(bytes),
        ".json" => SavedFile.CanBe(file, Disk.TextOf(bytes)),
        _ => false,
    };
}
