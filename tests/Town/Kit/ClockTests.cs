/*
 * Sets the town to a chosen time and reads its clocks, its calendar and the score boards of the
 * playground. OpenAt is the way to a known time: it opens the room, sets Morning and restarts, so
 * that everything in the room starts from that hour. Hands are checked as clockwise degrees worked
 * out from the turn of their nodes, which runs the other way. The score board tests open the real
 * playground instead and need no set time.
 */
using Wuvi.Kit.Clocks;

namespace Wuvi.Tests.Play.Kit;

public class ClockTests
{
    /// <summary>
    /// The restart is what brings the new Morning into effect. The day counts within May 2026; the
    /// calendar test picks the 7th, a Thursday.
    /// </summary>
    static Playtime OpenAt(int hour, int minute, string entries, int day = 4)
    {
        var town = Fixtures.OpenRoom(entries);
        town.Morning = new DateTime(2026, 5, day, hour, minute, 0);
        return town.Restart();
    }

    /// <summary>
    /// The rows cover the edges of the twelve-hour dial: hour 0 reads 12 am, hour 12 reads 12 pm
    /// and hour 21 reads 09 pm. The counter clock uses 24 hours and has no leading zero, as in
    /// 0:05.
    /// </summary>
    [Theory]
    [InlineData(0, 5, "12 : 05 am", "12 : 05", "0:05")]
    [InlineData(9, 5, "09 : 05 am", "09 : 05", "9:05")]
    [InlineData(12, 5, "12 : 05 pm", "12 : 05", "12:05")]
    [InlineData(21, 41, "09 : 41 pm", "09 : 41", "21:41")]
    public void Digital_clocks_show_the_time_that_it_is(int hour, int minute, string atBed, string atGym, string atCounter)
    {
        using var town = OpenAt(hour, minute, """
            "fixed": [{ "is": "bedroom/rocket-clock", "at": [400, 400] }, { "is": "kit/gym-clock", "at": [800, 400] },
                      { "is": "kit/counter-clock", "at": [1200, 400] }, { "is": "gym/wall-clock", "at": [1600, 400] }]
            """);
        town.Expect("rocket-clock/label").Reads(atBed);
        town.Expect("wall-clock/label").Reads(atBed);
        town.Expect("counter-clock/timer").Reads(atCounter);
        var gym = town.Find<TimeClock>("gym-clock").label;
        // The colon blinks, so a single look could meet either state. The test waits for the text
        // with the colon and then for the same text with a blank in its place, which keeps the
        // length.
        town.WaitUntil(() => gym.text == atGym, "its colon is there")
            .WaitUntil(() => gym.text == atGym.Replace(" : ", "   "), "it has blinked");
    }

    [Fact]
    public void The_owls_hands_sweep_to_the_time_and_go_on_past_the_full_minute_the_short_way()
    {
        using var town = OpenAt(15, 59, """ "fixed": [{ "is": "living/owl-clock", "at": [800, 500] }] """);
        // Turns the node's anticlockwise angle into clockwise degrees from twelve. Adding 720
        // first keeps the remainder positive for up to two full turns.
        float Turn(string hand) => (720 - town.Node($"owl-clock/{hand}").LocalTurn) % 360;
        town.Wait(20);
        // At 15:59 the minute hand is at 59 × 6 = 354 degrees, and the hour hand at 3 × 30 + 59 ×
        // 0.5 = 119.5.
        Assert.Equal((354, 119.5f), (MathF.Round(Turn("minute")), MathF.Round(Turn("hour"), 1)));
        town.Wait(59.5f - town.Town.Now.Second);
        float before = town.Node("owl-clock/second").LocalTurn;
        // Over the full minute the second hand moves on by one mark of 6 degrees. A hand that went
        // back to zero the long way would be 354 degrees off here.
        Assert.Equal(before - 6, town.Wait(1).Node("owl-clock/second").LocalTurn, 0.1f);
        // At 16:00 the hour hand is at 4 × 30 = 120. The minute hand may round to 360, which the
        // second remainder turns into 0.
        Assert.Equal((0, 120), (MathF.Round(Turn("minute")) % 360, MathF.Round(Turn("hour"))));
        town.Tap("owl-clock").Wait(0.2f).Heard("owl-hoot");
    }

    [Fact]
    public void The_airports_clocks_tell_what_time_it_is_in_three_countries()
    {
        using var town = OpenAt(15, 0, """ "fixed": [{ "is": "airport/far-clocks", "at": [800, 500] }] """);
        town.Wait(20);
        float Hour(int clock) => (720 - town.Node($"far-clocks/hour{clock}").LocalTurn) % 360 / 30;
        // At 15:00 the first dial shows the town's own hour, 3 on a twelve-hour face, and the
        // others are at 10 and 11.
        Assert.Equal((3, 10, 11), (MathF.Round(Hour(1)), MathF.Round(Hour(2)), MathF.Round(Hour(3))));
        town.Tap("far-clocks/penguin").Heard("penguin");
    }

    [Fact]
    public void The_calendar_shows_today_and_tomorrow_the_next_day()
    {
        using var town = OpenAt(9, 0, """ "fixed": [{ "is": "living/calendar", "at": [800, 300] }] """, day: 7);
        town.Expect("calendar/dateText").Reads("7");
        town.Expect("calendar/dayText").Reads("THURS");
        town.Morning = town.Morning.AddDays(1);
        town.Restart().Expect("calendar/dateText").Reads("8");
        town.Expect("calendar/dayText").Reads("FRI");
    }

    [Fact]
    public void The_board_that_takes_the_lead_cheers_after_fifteen_comes_nought_and_the_score_is_kept()
    {
        using var town = Town.Open("playground/pitch").Wait(3);
        town.Tap("red-board").Heard("ding").Heard("sulk").Expect("sky-board").Shows("frown");
        town.Expect("red-board/scoreText").Reads("1");
        // The first tap makes it one all, which is no lead and brings no ding. The second makes it
        // two to one, and now the other board frowns.
        town.Tap("sky-board").Heard("ding", times: 0).Tap("sky-board").Wait(0.5f).Heard("ding");
        town.Expect("red-board").Shows("frown");
        town.Expect("sky-board").Hides("frown");
        town.Expect("score-lights").InState(0);
        // Two points and thirteen more make fifteen, the highest score a board shows.
        for (int tap = 0; tap < 13; tap++) town.Tap("sky-board");
        town.Restart().Wait(3).Expect("sky-board/scoreText").Reads("15");
        town.Expect("red-board/scoreText").Reads("1");
        // The sixteenth point starts again at nought. That puts the board behind the other's 1, so
        // it sulks although it was the one tapped.
        town.Tap("sky-board").Heard("sulk").Expect("sky-board/scoreText").Reads("0");
    }

    [Theory]
    [InlineData("red-board", "score-lights")]
    [InlineData("plum-board", "basket-lights")]
    public void The_boards_lights_go_out_after_each_point_also_when_the_child_leaves_at_once(string board, string lights)
    {
        using var town = Town.Open("playground/pitch").Wait(3);
        town.Tap(town.Find<IObject>(board)).Expect(lights).InState(1);
        // The lights are on when the town closes, and the moment at which they would have gone out
        // is missed. They must not come back lit.
        town.Restart().Expect(lights).InState(0);
    }
}
