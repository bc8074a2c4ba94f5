using System.Globalization;
using Wuvi.Services.Dialogs;
using Journal = Wuvi.Engine.Tree.Log;

namespace Wuvi.Services;

/// <summary>
/// What is told of play. Each event is a line of the local log. Only where the settings name an address, and a grown-up has agreed, does it
/// leave the machine too, in batches. It names no player and no device, and what cannot be sent is lost.
/// </summary>
public sealed class AnalyticsManager : Module
{
    const int MostInBatch = 500;
    const float SecondsBetweenBatches = 10;

    readonly JsonObject userProperties = [];
    JsonArray batch = [];
    TimedTask? sending;

    static ServiceSettings Settings => Town.Current.Surroundings.Services;

    /// <summary>Only the town's own panel asks for it: who allows posters has said nothing about being watched.</summary>
    static bool HasConsent => ConsentDialog.IsPersonalized;

    public static void Log(string format, params object[] arguments) =>
        Journal.Info(string.Format(CultureInfo.InvariantCulture, format, arguments));

    public static void LogError(string format, params object[] arguments) =>
        Journal.Error(string.Format(CultureInfo.InvariantCulture, format, arguments));

    public override Steps Init()
    {
        if (!IsReady) InitAnalyticsService();
        yield break;
    }

    /// <summary>For a machine that was offline at the start.</summary>
    public Steps ReInit()
    {
        InitAnalyticsService();
        yield return Wait.Frame;
    }

    public void SetUserProperty(string name, string value)
    {
        Log("User Property : {0} Property :{1}", name, value);
        userProperties[name] = value;
    }

    void InitAnalyticsService()
    {
        var plugin = PluginManager.Instance;
        string[] named = [.. ((string[])[Settings.Analytics, Settings.RemoteConfig]).Where(address => address != "")];
        IsReady = named.Any(Town.Current.Web.CanAsk);
        if (IsReady) plugin.RemoteConfigManager.InitializeRemoteConfig();
        else plugin.RemoteConfigManager.GiveUp();
        if (named.Length > 0 && !IsReady) Journal.Warning("There is no way to the services of the web");
        if (Settings.Analytics != "" && sending == null) sending = plugin.Host.Run(SendBatches());
    }

    void Collect(string name, JsonObject parameters)
    {
        if (Settings.Analytics != "" && HasConsent && batch.Count < MostInBatch)
            batch.Add(new JsonObject { ["name"] = name, ["parameters"] = parameters });
    }

    Steps SendBatches()
    {
        bool wasLost = false;
        while (true)
        {
            yield return Wait.Seconds(SecondsBetweenBatches);
            // Whoever has just changed her mind is heard too.
            if (!HasConsent) batch.Clear();
            if (batch.Count == 0) continue;
            var answer = Town.Current.Web.Post(Settings.Analytics, new JsonObject
            {
                ["app"] = PluginManager.Instance.PlayerInfo.bundleIdentifier,
                ["version"] = PluginManager.Instance.PlayerInfo.currentLaunchVersion,
                ["user"] = userProperties.DeepClone(),
                ["events"] = batch,
            });
            batch = [];
            yield return Wait.Until(() => answer.IsDone);
            if (answer.Error != null && !wasLost) Journal.Warning($"What was told of play is lost: {answer.Error}");
            wasLost = answer.Error != null;
        }
    }

    /// <summary>One event, put together and then sent. Blanks in names become "_".</summary>
    public sealed class Builder(string name)
    {
        readonly string name = RemoveSpaces(name)!;
        JsonObject? parameters = [];

        public Builder Add(string parameter, string value) => Add(parameter, JsonValue.Create(value));

        public Builder Add(string parameter, long value) => Add(parameter, JsonValue.Create(value));

        public Builder Add(string parameter, double value) => Add(parameter, JsonValue.Create(value));

        public Builder About(Component thing) => Add("Name", thing.Name).Add("Hierarchy", thing.GetAnalyticsName());

        /// <summary>Once; the builder is used up by it.</summary>
        public void Send()
        {
            if (parameters == null) return;
            Journal.Info($"event {name} {string.Join(' ', parameters.Select(parameter => $"{parameter.Key}={parameter.Value}"))}".Trim());
            PluginManager.Instance.AnalyticsManager.Collect(name, parameters);
            parameters = null;
        }

        public static string? RemoveSpaces(string? text) => text?.Trim().Replace(' ', '_');

        Builder Add(string parameter, JsonNode? value)
        {
            parameters![RemoveSpaces(parameter)!] = value;
            return this;
        }
    }
}
