/*
 * Checks the traffic that a running town has with other machines: settings fetched at the start
 * and reports of play sent later. An example server answers over HTTP and keeps the requests it
 * received. The tests read the settings that took effect, or the one POST that was sent. When a
 * fetch fails, the built-in values hold and play continues.
 */
using System.Text;
using Wuvi.Desktop;
using Wuvi.Services;
using Wuvi.Services.Dialogs;

namespace Wuvi.Tests.Play.Services;

/// <summary>What is asked of other machines while the child plays, over real HTTP.</summary>
public sealed class RemoteServiceTests : IDisposable
{
    readonly ExampleServer server = Fixtures.OpenServer();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Settings_from_afar_hold_as_soon_as_they_have_arrived()
    {
        using var town = Town.Open(Fixtures.Balcony, surroundings: server.Around());
        var (plugin, remote) = (town.Town.Plugin, town.Town.Plugin.RemoteConfigManager);
        Assert.Equal((true, true, false), (remote.FetchDone, plugin.IsRemoteConfigInitialised, plugin.UsesSecondNetwork));
        // The server's value is 45; without it the interval is 60, as the failing cases below
        // show.
        Assert.Equal(45, town.Town.GameManager.interstitialInterval);
        Assert.Equal(180, remote.GetIntValue("Wuvi2_InterstitialIntervalOther"));
        Assert.Equal(1, remote.GetDoubleValue("sample_float"));
        Assert.Equal("default local string", remote.GetStringValue("sample_string"));
        Assert.False(remote.GetBoolValue("no such key"));
    }

    [Theory, MemberData(nameof(Fixtures.RudeManners), MemberType = typeof(Fixtures))]
    public void A_rude_server_costs_one_line_of_the_log_and_the_child_plays_on(Manners manners)
    {
        server["remote.json"] = manners;
        // The town first starts without the server and is restarted with it once waiting is off.
        // The fetch therefore meets the rude answer while the apple is being carried.
        using var town = Town.Open(Fixtures.Kitchen);
        (town.Surroundings, town.WaitsForTheWeb) = (server.Around(patience: 2.5), false);
        town.Restart().Drag("apple").Onto("fridge/shelf");
        town.WaitsForTheWeb = true;
        var plugin = town.Wait(1).Town.Plugin;
        // FetchDone says that the attempt is over, not that it succeeded;
        // IsRemoteConfigInitialised tells the difference.
        Assert.Equal((true, false), (plugin.RemoteConfigManager.FetchDone, plugin.IsRemoteConfigInitialised));
        Assert.Equal(60, town.Town.GameManager.interstitialInterval);
        Assert.Single(town.LogLines, line => line.StartsWith("Fetch encountered an error"));
    }

    [Fact]
    public void Settings_as_long_as_a_book_are_refused_for_reading_them_would_hold_up_the_picture()
    {
        // The text is valid JSON of just over 100,000 characters. Its 45 would be taken if the
        // length were allowed, so an interval of 60 shows that the whole text was refused.
        string settings = $$"""{ "Wuvi2_InterstitialInterval": 45, "more": "{{new string('.', 99_999)}}" }""";
        server.Publish("remote.json", Encoding.UTF8.GetBytes(settings));
        using var town = Town.Open(Fixtures.Balcony, surroundings: server.Around());
        Assert.Equal((true, 60), (town.Town.Plugin.RemoteConfigManager.FetchDone, town.Town.GameManager.interstitialInterval));
    }

    [Fact]
    public void Play_is_told_only_after_a_grown_up_has_agreed_and_names_nobody()
    {
        using var town = Town.Open(Fixtures.Kitchen, surroundings: server.Around());
        town.Tap("apple").Wait(11);
        Assert.DoesNotContain(server.Requests, request => request.Method == "POST");

        PluginManager.Instance.UI.showConsentDialog();
        // Two years are asked for after confirming. With 2020 and then 1985 consent is not given;
        // with 1985 twice it is.
        town.Click("personalized").Click("privacyPolicy").Click("confirmButton").TypeYear(2020).TypeYear(1985).Click("close");
        Assert.False(ConsentDialog.IsConsentAgreed);
        town.Click("confirmButton").TypeYear(1985).TypeYear(1985);
        // Names are trimmed and their spaces become underscores, so " Rate Us " is sent as
        // "Rate_Us" and "the choice" as "the_choice". The value "Rate Now" keeps its space.
        new AnalyticsManager.Builder(" Rate Us ").Add("the choice", "Rate Now").Add("stars", 5L).Send();
        town.Wait(11);
        var told = JsonNode.Parse(Assert.Single(server.Requests, request => request.Method == "POST").Body)!.AsObject();
        // The list of keys is compared whole, so a new field in the report fails here until
        // somebody has allowed it.
        Assert.Equal(["app", "version", "user", "events"], told.Select(entry => entry.Key));
        Assert.Equal("""{"name":"Rate_Us","parameters":{"the_choice":"Rate Now","stars":5}}""", told["events"]![1]!.ToJsonString());
    }
}
