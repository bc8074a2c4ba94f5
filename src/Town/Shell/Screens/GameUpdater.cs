namespace Wuvi.Shell.Screens;

/// <summary>Offers to clear files that an older version has saved in another form, at every start until the answer is yes.</summary>
public sealed class GameUpdater : ResetQuestion
{
    const string resetKey = "reset_key", resetValue = "v17", versionKey = "Version";

    /// <summary>Stored when the files are cleared.</summary>
    public float newAvailableVersion;

    public static bool HasOldFiles => !StorageManager.IsStorageEmpty() && !IsTagged;

    static bool IsTagged => Town.Current.Preferences[resetKey]?.ToString() == resetValue;

    /// <summary>Whatever is saved from now on has this version's form.</summary>
    public static void TagFreshStorage()
    {
        if (!IsTagged && StorageManager.IsStorageEmpty()) Town.Current.Preferences.Set(resetKey, resetValue);
    }

    /// <summary>For files that were just found readable: they have only lost their preferences, or never had any.</summary>
    public static void TagUntaggedStorage()
    {
        if (Town.Current.Preferences[resetKey] == null) Town.Current.Preferences.Set(resetKey, resetValue);
    }

    public override void Init()
    {
        base.Init();
        resetDescText.text = GetText("old_data", "The saved scenes are from an older version. Delete them?");
    }

    protected override Wait OnErased()
    {
        Town.Current.Preferences.Set(resetKey, resetValue);
        Town.Current.Preferences.Set(versionKey, newAvailableVersion);
        return Wait.Seconds(LongestAnimation);
    }
}
