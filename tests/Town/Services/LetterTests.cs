/*
 * Writes letters to the makers as a grown-up would, and compares what the example server receives
 * with what the sheet showed. The sheet lies behind a question for the year of birth, so the
 * helper Ask goes through that before anything can be typed. Each test has its own server, whose
 * manners decide whether a letter gets through.
 */
using System.Net;
using Wuvi.Desktop;
using Wuvi.Services.Dialogs;
using Wuvi.Shell.Screens;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Services;

/// <summary>Letters to the makers.</summary>
public sealed class LetterTests : IDisposable
{
    readonly ExampleServer server = Fixtures.OpenServer();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// The requests are gone through afresh at each use, so letters sent later are included.
    /// </summary>
    IEnumerable<string> Letters => server.Requests.Where(request => request.Path == "qx_feedback.php")
        .Select(request => WebUtility.UrlDecode(request.Body));

    static FeedbackLetter Sheet(Playtime town) => town.Stage.Overlay.GetBelow<FeedbackLetter>()!;

    /// <summary>Only a grown-up gets to the sheet.</summary>
    static void Ask(Playtime town)
    {
        town.Town.Plugin.UI.ShowFeedbackDialog();
        Assert.Null(town.Stage.Overlay.GetBelow<FeedbackLetter>());
        town.TypeYear(1985);
    }

    static void Type(Playtime town, string text)
    {
        town.Stage.Keyboard.Type(text);
        // The typed words reach the sheet with the next tick.
        town.Tick();
    }

    [Fact]
    public void A_letter_arrives_with_exactly_what_was_shown_below_it()
    {
        using var town = Town.Open(SceneNames.SceneSelection, surroundings: server.Around());
        // A year as late as 2020 does not open the sheet; the question stays and has to be closed.
        town.Click("letter-box").TypeYear(2020).Click("close");
        Assert.Null(town.Town.Screens.CurrentScreen);
        town.Click("letter-box").TypeYear(1985).Click("send");
        // Pressing send on an empty sheet sends nothing and leaves the sheet open for the words
        // that follow.
        Assert.Empty(Letters);
        // These characters have a meaning in a form. An unescaped "&" would cut the message short,
        // and a bare "+" would be decoded as a space.
        Type(town, "Süß & schön = <b>100%</b>\n+1");
        string shown = Sheet(town).details.text;
        town.Click("send").WaitUntil(() => Assert.Null(town.Town.Screens.CurrentScreen));
        Assert.Equal($"message=Süß & schön = <b>100%</b>\n+1\n\n\n{shown}", Assert.Single(Letters));
        Assert.Matches(@"^App Name - Wuvi\nApp version - \d+\.\d+\.\d+\nDevice Model - [^\n]+\n", shown);
    }

    [Fact]
    public void A_letter_that_does_not_go_out_says_so_and_is_found_again_with_its_words()
    {
        server["qx_feedback.php"] = Manners.Error;
        using var town = Town.Open(Fixtures.Kitchen, surroundings: server.Around());
        var ui = town.Town.Plugin.UI;
        Ask(town);
        Type(town, "Hello");
        town.Click("send");
        Assert.StartsWith("It could not be sent.", Sheet(town).notice.text);
        ScreenManager.OnBack();
        Assert.Null(ui.Open);

        server["qx_feedback.php"] = Manners.Polite;
        Ask(town);
        // The words outlast the closed sheet until they have been sent; after that the sheet
        // begins empty.
        Assert.Equal("Hello", Sheet(town.Tick()).feedback.Text);
        town.Click("send").Wait(2);
        Assert.StartsWith("message=Hello\n\n\nApp Name", Letters.Last());
        Assert.EndsWith("&mail=grown-ups@example.com", Letters.Last());
        Ask(town);
        Assert.Equal("", Sheet(town.Tick()).feedback.Text);
    }

    [Fact]
    public void The_mail_program_opens_for_a_grown_up_and_nothing_in_a_letter_can_change_where_it_goes()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        List<string> opened = [];
        town.Town.Plugin.UI.Browser = page => opened.Add(page.OriginalString);
        town.Town.Plugin.UI.SendEmail("Hi & bye?\n", "A&cc=b@example.com", "us@example.com");
        town.TypeYear(1985);
        // The "&" and "=" in the subject arrive as %26 and %3D, so "cc" remains part of the
        // subject and adds no recipient.
        Assert.Equal(["mailto:us@example.com?subject=A%26cc%3Db%40example.com&body=Hi%20%26%20bye%3F%0A"], opened);
    }
}
