/*
 * Follows a sticky box from the tap that turns it into a plaster to the day after, when the
 * plaster has been stuck on somebody.
 */
namespace Wuvi.Tests.Play.Kit;

public class StickyBandageBoxTests
{
    [Fact]
    public void A_tap_turns_the_box_into_a_plaster_that_sticks_and_is_there_tomorrow()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "clinic/sticky-box", "at": [500, 1050] }], "people": [{ "is": "people/ana", "at": [1200, 1050] }]
            """);
        int plasters = town.HowMany("sticky-smile");
        town.Tap("sticky-box").Expect("sticky-box").IsGone();
        Assert.Equal(plasters + 1, town.HowMany("sticky-smile"));
        town.Restart().Expect("sticky-smile").OnTheFloor();
        town.Drag("sticky-smile").Onto("ana").Restart();
        // Still one more than at the start: sticking and restarting neither lose nor double it.
        Assert.Equal((0, plasters + 1), (town.HowMany("sticky-box"), town.HowMany("sticky-smile")));
    }
}
