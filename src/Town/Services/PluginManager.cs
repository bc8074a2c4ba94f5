namespace Wuvi.Services;

/// <summary>The versions that were started the last time and now.</summary>
public sealed record PlayerInfo(string lastLaunchVersion, string currentLaunchVersion);

/// <summary>The town's way to everything around it: texts, questions, advertising. None of it leaves the machine by itself.</summary>
public sealed class PluginManager
{
    const string VersionKey = "lastLaunchVersion";

    public PluginManager(Town town)
    {
        Localization = new(town.Stage.Content, town.Surroundings.Language);
        string version = typeof(Town).Assembly.GetName().Version!.ToString(3);
        PlayerInfo = new(town.Preferences[VersionKey]?.ToString() ?? version, version);
        if (town.Preferences[VersionKey]?.ToString() != version) town.Preferences.Set(VersionKey, version);
    }

    public static PluginManager Instance => Town.Current.Plugin;

    public LocalizationManager Localization { get; }

    public UIManager UI { get; } = new();

    public AdsHandler Ads { get; } = new();

    public PlayerInfo PlayerInfo { get; }
}
