using System.Globalization;
using Wuvi.Services.Web;

namespace Wuvi.Services;

/// <summary>
/// Some settings that the makers can change for every town at once. They are asked for once a run; until then, defaults hold.
/// </summary>
public sealed class RemoteConfigManager : Module
{
    /// <summary>They are read between two pictures: millions of them would hold up the game.</summary>
    const int MostBytes = 64 << 10;

    static readonly Dictionary<string, string> usual = new()
    {
        ["sample_string"] = "default local string",
        ["sample_int"] = "1",
        ["sample_float"] = "1.0",
        ["sample_bool"] = "false",
        ["ShowAds"] = "false",
        ["Wuvi2_InterstitialIntervalOther"] = "180",
        ["Wuvi2_InterstitialInterval"] = "90",
        ["Wuvi2_CanShowRewardADOther"] = "false",
        ["Wuvi2_CanShowRewardAD"] = "false",
    };

    Dictionary<string, string> defaults = [], activated = [];

    /// <summary>The settings have arrived and hold from now on.</summary>
    public event Action? Activated;

    /// <summary>There is nothing more to wait for: the settings have arrived, or they will not in this run.</summary>
    public bool FetchDone { get; private set; }

    static string Address => Town.Current.Surroundings.Services.RemoteConfig;

    public override Steps Init()
    {
        Log.Info("RemoteConfig Init");
        if (Town.Current.Web.CanAsk(Address)) InitializeRemoteConfig();
        else GiveUp();
        yield break;
    }

    public void InitializeRemoteConfig()
    {
        defaults = usual;
        Log.Info("RemoteConfig configured and ready!");
        IsReady = true;
        if (Address != "") FetchDataAsync();
        else GiveUp();
    }

    public void GiveUp() => FetchDone = true;

    public WebAnswer FetchDataAsync()
    {
        Log.Info("Fetching data...");
        FetchDone = false;
        var answer = Town.Current.Web.Get(Address, MostBytes);
        PluginManager.Instance.Host.WaitUntilAndInvoke(() => answer.IsDone, () => FetchComplete(answer));
        return answer;
    }

    public bool GetBoolValue(string key) => Get(key, false);

    public long GetIntValue(string key) => Get(key, 0L);

    public double GetDoubleValue(string key) => Get(key, 0.0);

    public string GetStringValue(string key) => Get(key, "");

    void FetchComplete(WebAnswer answer)
    {
        if ((answer.Error == null ? Json.ParseObject(answer.Text) : null) is { } values)
        {
            Log.Info("Fetch completed successfully!");
            activated = values.Where(entry => entry.Value is JsonValue).ToDictionary(entry => entry.Key, entry => entry.Value!.ToString());
            Activated?.Invoke();
            PluginManager.Instance.OnRemoteConfigActivated();
        }
        else Log.Warning($"Fetch encountered an error. {answer.Error ?? "The answer is no JSON object"}");
        GiveUp();
    }

    /// <summary>A value that is not of the kind that is asked for counts as if it were not there.</summary>
    T Get<T>(string key, T empty) where T : IParsable<T>
    {
        var (value, source) =
            Find(activated, out var remote) ? (remote, "remote")
            : Find(defaults, out var local) ? (local, "default")
            : (empty, "static");
        Log.Info($"The Source of value is {source}");
        return value;

        bool Find(Dictionary<string, string> values, out T found) =>
            T.TryParse(values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out found!);
    }
}
