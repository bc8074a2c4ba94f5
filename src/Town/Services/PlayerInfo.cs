using System.Runtime.InteropServices;

namespace Wuvi.Services;

/// <summary>Which game this is, and which version of it ran the last time and now. Nothing in it tells one player from another.</summary>
public sealed class PlayerInfo
{
    const string LastVersionKey = "lastLaunchVersion";

    PlayerInfo(Preferences preferences)
    {
        currentLaunchVersion = typeof(Town).Assembly.GetName().Version!.ToString(3);
        lastLaunchVersion = preferences[LastVersionKey]?.ToString() ?? currentLaunchVersion;
        if (preferences[LastVersionKey]?.ToString() != currentLaunchVersion) preferences.Set(LastVersionKey, currentLaunchVersion);
    }

    public string bundleIdentifier { get; } = typeof(Town).Assembly.GetName().Name!;

    public string lastLaunchVersion { get; }

    public string currentLaunchVersion { get; }

    /// <summary>The game and the machine in a few words, as a web form.</summary>
    public (string Name, string Value)[] GetPlayerData =>
    [
        ("bundleIdentifier", bundleIdentifier),
        ("appVersion", currentLaunchVersion),
        ("localization", Town.Current.Surroundings.Language),
        ("deviceModel", $"{RuntimeInformation.OSArchitecture}"),
        ("operatingSystem", RuntimeInformation.OSDescription),
    ];

    /// <summary>Which game and which version are running now.</summary>
    public static PlayerInfo GetPlayerInfo() => Town.Current.PlayerInfo ??= new(Town.Current.Preferences);
}
