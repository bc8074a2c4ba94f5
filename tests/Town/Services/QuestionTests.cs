/*
 * Tries the dialogs that lie over a room: questions with buttons, gates for grown-ups, and panels
 * such as consent. They are opened through the shared plugin manager or the screen manager and
 * answered with clicks, several fingers or the back button. The tests then check which callback
 * ran, what is still open and whether the room can be reached. A town must be opened before the
 * static UI property is used, since that leads to the services of the running town.
 */
using Wuvi.Services;
using Wuvi.Services.Dialogs;
using Wuvi.Shell.Screens;

namespace Wuvi.Tests.Play.Services;

/// <summary>Questions, the parental gate and panels, over a room.</summary>
public class QuestionTests
{
    static UIManager UI => PluginManager.Instance.UI;

    [Fact]
    public void A_question_keeps_fingers_from_the_room_and_is_answered_once_even_by_two_fingers()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        List<int> answers = [];
        town.Drag("apple").Over(900, 1000);
        // The apple is still being dragged when the question opens. Opening must end that drag, or
        // the apple would stay selected beneath the dialog.
        UI.showDialog("Wuvi", "Which?", ["One", "Two", "Three"], answers.Add);
        Assert.False(town.Find<IObject>("apple").IsSelected);
        Assert.Null(town.Settle().TryReach(town.Find<IObject>("fridge/door"), toCarry: false));

        // Both places are taken before the first touch, since the question may close while the
        // fingers are still on it.
        Vector2 two = town.Button("Two").CentreInView, three = town.Button("Three").CentreInView;
        town.Finger(0).Press(three);
        town.Finger(1).Press(two);
        town.Stage.Pointers.Release(0, three);
        town.Finger(1).Lift();
        // Answers count from 1, so "Two" is 2. Finger 0 pressed first and let go first, yet its
        // button must not answer as well.
        Assert.Equal([2], answers);
        Assert.NotNull(town.TryReach(town.Find<IObject>("fridge/door"), toCarry: false));
    }

    [Fact]
    public void Going_back_leaves_the_question_unanswered_and_then_the_panel_behind_it()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        UI.showConsentDialog();
        UI.showDialog("Wuvi", "Really?", ["Yes", "No"], _ => Assert.Fail("nobody has answered"));
        // Back takes away one layer at a time: first the question, without calling its callback,
        // then the panel. The third call returns false because nothing is left to close.
        Assert.True(ScreenManager.OnBack() && UI.Open == null && town.Town.Screens.CurrentScreen != null);
        Assert.True(ScreenManager.OnBack() && town.Town.Screens.CurrentScreen == null);
        Assert.False(ScreenManager.OnBack());
    }

    /// <summary>
    /// The years mark both edges: 2008 passes and 2009 does not, 1926 passes and 1925 does not. The
    /// key « deletes a digit, so "19«926" becomes 1926. With empty keys the address itself is
    /// refused and no gate appears.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/a", "2008", true)]
    [InlineData("https://example.org/a", "19«926", true)]
    [InlineData("https://example.org/a", "2009", false)]
    [InlineData("https://example.org/a", "1925", false)]
    [InlineData("http://example.org/a", "", false)]
    [InlineData("httpd.exe", "", false)]
    public void Only_a_grown_up_opens_a_web_page_and_only_a_safe_one(string address, string keys, bool opens)
    {
        using var town = Town.Open(Fixtures.Kitchen);
        List<string> opened = [];
        UI.Browser = page => opened.Add(page.AbsoluteUri);
        UI.OpenBehindGate(address);
        foreach (char key in keys) town.Click($"{key}");
        // The gate remains open just where a year was typed and refused. It closes after a good
        // year, and for a bad address it was not opened.
        Assert.Equal(keys != "" && !opens, town.Wait(2).Town.Plugin.UI.Open != null);
        ScreenManager.OnBack();
        Assert.Equal(opens ? [address] : [], opened);
    }

    [Fact]
    public void A_gate_with_a_question_of_its_own_lets_only_the_right_answer_through_and_no_key_counts_while_it_judges()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        List<bool> answers = [];
        var gate = PluginManager.Instance.Resources.ParentalGate.Instantiate(town.Stage.Overlay, new(0, 0, -20)).Get<ParentalGate>()!;
        gate.Init(answers.Add);
        void Type(string keys)
        {
            foreach (char key in keys) town.Hand.Press(town.Button($"{key}").CentreInView).Lift();
        }
        Type("6556");
        // Two digits complete an answer, so of "6556" only "65" is taken. The "56" typed while the
        // gate is judging is lost and has to be typed again after the wait.
        Assert.Equal("65", gate.answerText.text);
        town.Wait(2);
        Type("56");
        // Even the right answer is not reported at once; the callback comes later, together with
        // the end of the gate.
        Assert.Empty(answers);
        town.WaitUntil(() => gate.IsDestroyed && answers is [true], "the right answer has come");
    }

    [Fact]
    public void A_second_panel_ends_the_first_and_an_unknown_name_closes_what_is_open()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        UI.showConsentDialog();
        var first = town.Town.Screens.CurrentScreen!;
        ScreenManager.SetScreen(first);
        // Setting the screen that is already current must not destroy it, although another panel
        // in its place does.
        Assert.False(town.Tick().Town.Screens.CurrentScreen!.IsDestroyed);
        ScreenManager.Open<GameUpdateScreen>("GameUpdate");
        Assert.True(town.Tick().Town.Screens.CurrentScreen is GameUpdateScreen && first.IsDestroyed);
        // Names are compared by case, so this one is unknown. The open panel is closed and none
        // takes its place.
        ScreenManager.Open<GameUpdateScreen>("gameupdate");
        Assert.Empty(town.Tick().Town.Screens.Node.Children);
    }

    [Fact]
    public void Where_consent_is_ours_to_ask_back_only_shows_a_hint_until_it_is_given_for_good()
    {
        using var town = Town.Open(Fixtures.Kitchen, surroundings: Fixtures.WithPosters());
        var hint = ((ConsentDialogScreen)town.Town.Screens.CurrentScreen!).errorText;
        Assert.True(ScreenManager.OnBack() && hint.IsLive);
        town.Wait(2);
        Assert.True(ScreenManager.OnBack());
        town.Wait(1.1f);
        // The hint is hidden 1.1 seconds after the second press, but it still exists, because the
        // confirm button needs it again below.
        Assert.False(hint.IsLive || hint.IsDestroyed);

        town.Click("privacy").Click("OK").Click("confirmButton");
        Assert.True(hint.IsLive);
        town.Click("privacyPolicy").Click("confirmButton");
        Assert.Null(town.Town.Screens.CurrentScreen);
        // A restart reads consent back from what was stored, so it is no longer required and no
        // panel opens.
        Assert.Equal((ConsentStatus.NotRequired, null), (town.Restart().Town.Plugin.Ads.ConsentStatus, town.Town.Screens.CurrentScreen));
    }
}
