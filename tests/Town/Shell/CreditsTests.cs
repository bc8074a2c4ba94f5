/*
 * Opens the credits from the home screen and works their parts with fingers: the rolling text, the
 * pages beside it and the links. Part fetches a component from below the stage's overlay, and the
 * tests read its state directly. Acts build on one another within a test, so a finger left down or
 * a page left open counts for the next line.
 */
using Wuvi.Services.Dialogs;
using Wuvi.Shell.Credits;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Shell;

/// <summary>The credits, and the information pages beside them.</summary>
public class CreditsTests
{
    static Playtime Open() => Town.Open(SceneNames.HomeScreen).Click("open").Click("credits");

    static T Part<T>(Playtime town) where T : class => town.Stage.Overlay.GetBelow<T>()!;

    [Fact]
    public void The_credits_roll_stop_under_a_finger_follow_only_the_first_one_and_come_round_again()
    {
        using var town = Open();
        var (credits, window) = (Part<Credits>(town), Part<CreditsScroller>(town).CentreInView);
        // Gives only the change in height during the act, so it does not matter where the roll
        // stood before.
        float Moved(Action act)
        {
            float before = credits.Node.Position.Y;
            act();
            return credits.Node.Position.Y - before;
        }
        Assert.Equal(0.6, Moved(() => town.Wait(1)), 0.01);
        Assert.Equal(0, Moved(() => town.Finger(0).Press(window).Rest(1)));
        // Finger 0 is still down and holds the roll, so a slide of 300 by finger 1 moves nothing.
        Assert.Equal(0, Moved(() => town.Finger(1).Press(window).Slide(0, 300).Lift()));
        Assert.Equal(2, Moved(() => town.Finger(0).Slide(0, -200)), 0.01);
        town.Finger(0).Lift();

        // A round is the height of the text plus that of its window. At 0.6 a second, or 0.01 a
        // tick, round times 100 ticks end where they began.
        float round = credits.roll.Size.Y + credits.roll.mask!.Get<Collider>()!.Bounds.Size.Y;
        Assert.Equal(0, Moved(() => town.Tick((int)(round * 100))), 0.05);
        Assert.Contains("Disclaimer", credits.roll.text);
        // The folder's path may be broken over several lines, so the breaks are taken out before
        // the search.
        Assert.Contains(town.Folder, credits.roll.text.Replace("<br>", ""));
    }

    [Fact]
    public void The_pages_go_round_both_ways_and_one_change_at_a_time()
    {
        using var town = Open();
        var pages = Part<FadeInOutScroll>(town);
        int PageAfter(float swipe, float rest = 0.5f)
        {
            town.Hand.Press(pages.CentreInView).Slide(swipe, 0, 3).Rest(0.05f).Lift().Wait(rest);
            return pages.CurrentIndex;
        }
        // From page 0 a swipe to the right wraps to 3 and one to the left returns to 0. A touch
        // without movement goes on to 1. The next swipe reaches 2, and the last comes while that
        // change still runs, so it is dropped.
        Assert.Equal([3, 0, 1, 2, 2], [PageAfter(200), PageAfter(-200), PageAfter(0), PageAfter(-200, rest: 0), PageAfter(-200)]);
        Assert.Equal(pages.bgColors[2], pages.scrollBg.tint);
        // The dot's place is in overlay units and has to be turned into view coordinates for the
        // finger.
        var dot = Vector2.Transform(pages.unselectedPageTransforms[1].Position.AsVector2(), Camera.OverlayToView);
        town.Hand.Press(dot).Lift().Wait(0.5f);
        Assert.Equal(1, pages.CurrentIndex);
        town.Hand.Press(pages.CentreInView).Lift().Wait(0.5f);
        Assert.Matches("^<b>A gift each day</b><br> The .*\\. $", pages.displayText.text);
    }

    [Fact]
    public void A_link_is_answered_and_back_closes_first_the_answer_and_then_the_credits()
    {
        using var town = Open();
        Assert.Equal("Terms Of Service", Part<QuestionDialog>(town.Click("terms")).title.text);
        town.Town.OnBack();
        Assert.Equal("Privacy Policy", Part<QuestionDialog>(town.Click("privacy")).title.text);
        // OK closes the answer, so the one step back that follows is left for the credits.
        town.Click("OK").Town.OnBack();
        Assert.True(town.Town.Screens.CurrentScreen == null && town.Town.Plugin.UI.Open == null);
    }
}
