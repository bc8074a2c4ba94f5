/*
 * Listens to the runtime's own network events while a town with the shipped settings is played
 * through, and expects to hear none. The tour visits scenes, panels and questions, restarts and
 * closes. Afterwards a town with a server is opened under the same listener, to show that it does
 * hear connections. Wire collects the events of the whole process, so this class belongs to a
 * collection that does not run in parallel with others.
 */
using System.Diagnostics.Tracing;
using Wuvi.Services;
using Wuvi.Shell.Screens;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Services;

/// <summary>The whole process is listened to, so nothing else may run meanwhile.</summary>
[CollectionDefinition(nameof(SilenceTests), DisableParallelization = true)]
public class Alone;

[Collection(nameof(SilenceTests))]
public class SilenceTests
{
    [Fact]
    public void As_shipped_the_town_connects_to_nothing_and_looks_up_no_name()
    {
        // The listener has to exist before the town opens, or connections made during the start
        // would be missed.
        using var wire = new Wire();
        var asShipped = ServiceSettings.Read(Playtime.SharedContent.Files);
        using (var town = Town.Open(SceneNames.Intro, surroundings: new() { Services = asShipped }))
        {
            town.WaitUntil(() => town.SceneName == SceneNames.HomeScreen, "home is open");
            // Consent is stored as given, so silence cannot be put down to a grown-up not having
            // agreed yet.
            town.Town.Preferences.SetAll(("CONSENT_AGREEMENT", "agreed"), ("CONSENT_PERSONALIZED", 1));
            foreach (string scene in (string[])[Fixtures.Kitchen, SceneNames.LevelSelectionScene]) town.GoTo(scene).Wait(20);
            foreach (var panel in town.Town.Screens.screens.ToList())
            {
                ScreenManager.Open<UIScreen>(panel.name);
                town.Wait(1);
            }
            var ui = town.Town.Plugin.UI;
            ui.Browser = page => Assert.Fail($"{page} was opened");
            Action[] questions = [() => ui.ShowRateUsWithFeedback(_ => { }), () => ui.ShowRateUsDialog(_ => { }), ui.ShowFeedbackDialog];
            foreach (var show in questions)
            {
                show();
                town.Wait(1);
            }
            town.Restart().Wait(1).Town.OnClosing();
        }
        // Checked after the town has been disposed, so that whatever closing it sends is heard
        // too.
        Assert.Empty(wire.Heard);

        using var server = Fixtures.OpenServer();
        // Without this counter-check, a listener that hears nothing at all would pass the test.
        using (Town.Open(Fixtures.Balcony, surroundings: server.Around())) Assert.NotEmpty(wire.Heard);
    }

    /// <summary>Hears of every connection and every name that anybody in this process asks for.</summary>
    sealed class Wire : EventListener
    {
        /// <summary>
        /// The base constructor may already report event sources, and field initializers run before
        /// it, so the list exists by then. Events can arrive on other threads, so readers and
        /// writers lock the list, and Heard gives out a copy.
        /// </summary>
        readonly List<string> heard = [];

        public IReadOnlyList<string> Heard
        {
            get
            {
                lock (heard) return [.. heard];
            }
        }

        protected override void OnEventSourceCreated(EventSource source)
        {
            if (source.Name is "System.Net.Sockets" or "System.Net.NameResolution") EnableEvents(source, EventLevel.LogAlways);
        }

        protected override void OnEventWritten(EventWrittenEventArgs written)
        {
            // Counting attempts rather than successes means that a refused connection or an
            // unknown name is heard as well.
            if (written.EventName is not ("ConnectStart" or "ResolutionStart")) return;
            lock (heard) heard.Add($"{written.EventName} {string.Join(' ', written.Payload ?? new([]))}");
        }
    }
}
