/*
 * Plays through the attic behind the balcony's hatch: the ladder, the block puzzle that opens the
 * den, and the lanterns, butterfly and star in there. The test framework builds a new instance for
 * each test, so each begins in the attic with a fresh town, which is closed afterwards. Calls
 * chain on that one town and change it, so their order matters.
 */
namespace Wuvi.Tests.Play.Core;

public sealed class HiddenPlaceTests : IDisposable
{
    const string Attic = "secrets/attic";

    readonly Playtime town = Town.Open(Fixtures.Balcony).Tap("hatch/door").Tap("hatch/hole");

    public void Dispose() => town.Dispose();

    Playtime MakeTheWhale() => town.Tap("whale-puzzle/block2").Tap("whale-puzzle/block3").Tap("whale-puzzle/block3");

    /// <summary>
    /// Works only from the blocks' first state, as the whale is made by a fixed number of taps.
    /// After a restart the tests tap the passage alone, because the solved puzzle is kept.
    /// </summary>
    Playtime EnterTheDen() => MakeTheWhale().Tap("whale-puzzle/passage");

    [Fact]
    public void The_hatch_leads_to_the_attic_and_is_shut_again_when_the_ladder_has_led_back()
    {
        Assert.Equal(Attic, town.SceneName);
        Assert.Equal(Fixtures.Balcony, town.Tap("way-down").SceneName);
        town.Expect("hatch/door").IsShut();
        town.Expect("hatch/hole").IsShutAway();
    }

    [Fact]
    public void The_door_is_open_exactly_while_the_blocks_show_the_whale_also_after_a_restart()
    {
        town.Tap("whale-puzzle/door").Expect("whale-puzzle/passage").IsShutAway();
        MakeTheWhale().Expect("whale-puzzle/door").IsOpen();
        town.Restart().Tap("whale-puzzle/passage").Tap("way-back").Expect("whale-puzzle/door").IsOpen();
        // One tap on a block that was right breaks the picture and shuts the door. The second tap
        // below does not bring the whale back, so the door must stay shut.
        town.Tap("whale-puzzle/block1").Expect("whale-puzzle/door").IsShut();
        town.Tap("whale-puzzle/block1").Restart().Expect("whale-puzzle/door").IsShut();
    }

    [Fact]
    public void Only_the_passages_take_the_view_into_the_den_and_out_of_it()
    {
        // Looking towards 4000 is held back at 1024, and from inside the den looking towards 0 is
        // held back at 3072. The den thus lies 2048 further on, and coming back to the room starts
        // at 1024 even if it was left from the den.
        Assert.Equal(1024, town.Look(4000).LookingAt, 1f);
        town.Drag("train").To(2300, 1100).Expect("train").IsWithinReach();
        Assert.Equal(3072, EnterTheDen().Look(0).LookingAt, 1f);
        Assert.Equal(1024, town.Tap("way-back").LookingAt, 1f);
        Assert.Equal(1024, town.Tap("whale-puzzle/passage").LeaveAndReturn().LookingAt, 1f);
    }

    [Fact]
    public void The_owl_shows_itself_only_when_both_lanterns_are_out()
    {
        EnterTheDen().Tap("owl-window/lamp1").Expect("owl-window").Hides("owl");
        town.Tap("owl-window/lamp2").Restart().Tap("whale-puzzle/passage").Tap("owl-window/owl").Expect("owl-window").Shows("owl");
        town.Tap("owl-window/lamp1").Expect("owl-window").Hides("owl");
        town.Expect("owl-window/blind").IsShut();
    }

    [Fact]
    public void The_butterfly_is_out_while_its_box_is_open()
    {
        town.Tap("butterfly-box/lid").Restart().Expect("butterfly-box").Shows("butterfly");
        town.Tap("butterfly-box/lid").Expect("butterfly-box").Hides("butterfly");
    }

    [Fact]
    public void The_outline_refuses_the_moon_and_takes_the_star_which_is_there_again_next_time()
    {
        EnterTheDen().Drag("moon-cushion").Onto("star-frame").Wait(2).Expect("moon-cushion").OnTheFloor();
        // The filled outline is checked straight after the finger lifts, since a second later the
        // star has carried the view off to the clouds.
        town.Drag("lost-star").Over(town.Find<IEntity>("star-frame")).Finger.Lift().Expect("star-frame").Shows("filledSilhouette");
        Assert.Equal("secrets/clouds", town.Wait(1).Settle().SceneName);
        Assert.Equal(Attic, town.Tap("way-down").SceneName);
        town.Tap("whale-puzzle/passage").Expect("lost-star").OnTheFloor().IsWithinReach();
    }

    [Fact]
    public void Nobody_takes_the_attics_star_away_and_any_other_star_fits_too()
    {
        // Ana is put away with the attic's star in her hand, yet the star must lie there at the
        // next visit. Mia then brings another star from the clouds to try in the frame.
        EnterTheDen().Take("ana").ToAFreeSpot().Drag("lost-star").Onto("ana/RHand_Script").PutBack("ana").GoTo("secrets/clouds");
        town.Take("mia").ToAFreeSpot().Drag("star").Onto("mia/RHand_Script").PutBack("mia").GoTo(Attic).Tap("whale-puzzle/passage");
        town.Expect("lost-star").OnTheFloor().IsWithinReach();
        town.Take("mia").ToAFreeSpot().Drag("star").Onto("star-frame").Expect("star-frame").Shows("filledSilhouette");
    }
}
