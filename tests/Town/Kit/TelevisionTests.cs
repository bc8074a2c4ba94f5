/*
 * Switches a television by its remote and by a tap on the set, and checks picture, looping sound
 * and what a restart keeps. It also tries a remote without a set and a ball dropped before the
 * screen.
 */
namespace Wuvi.Tests.Play.Kit;

public class TelevisionTests
{
    [Fact]
    public void Each_tap_on_the_remote_shows_the_next_channel_with_its_own_sound_until_the_set_is_off()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        town.Expect("tv").Shows("whale");
        town.Tap("remote").Expect("tv").Shows("train").Hides("whale");
        Assert.Contains("tv-train", town.Ear.Loops);
        Assert.DoesNotContain("sea", town.Ear.Loops);
        town.Tap("remote").Expect("tv").InState(0).Hides("train");
        Assert.DoesNotContain("tv-train", town.Ear.Loops);
        // From off the remote brings the ducks, as the next test shows, and the tap on the set
        // itself goes one further, to the rocket.
        town.Tap("remote").Tap("tv").Expect("tv").Shows("rocket");
    }

    [Fact]
    public void Tomorrow_the_channel_is_still_on_and_the_remote_still_works()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        town.Tap("remote").Drag("remote").Onto("sofa/middle").Restart().Expect("tv").Shows("train");
        town.Tap("remote").Tap("remote").Expect("tv").Shows("ducks");
    }

    [Fact]
    public void A_remote_is_carried_in_silence_and_clicks_at_a_tap_even_where_there_is_no_set()
    {
        using var town = Fixtures.OpenRoom(""" "things": [{ "is": "kit/remote", "at": [500, 1050] }] """);
        town.Wait(2).Drag("remote").ToAFreeSpot();
        // The whole list is compared, so picking up and carrying may add no sound to the one of
        // letting go.
        Assert.Equal(["release"], town.Ear.Heard);
        Assert.Contains("button", town.Tap("remote").Ear.Heard);
    }

    [Fact]
    public void What_is_let_go_before_the_screen_lands_at_the_sets_feet_and_stays_there()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        town.Drag("paper-ball").To(1640, 600).LeaveAndReturn().Expect("paper-ball").At(1640, 924);
    }
}
