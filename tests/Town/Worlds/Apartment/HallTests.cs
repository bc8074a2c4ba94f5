/*
 * Plays through the hall's tray lift, letter board, cardboard ship and watchful portrait. Each
 * test opens the hall anew and checks where things end up or how they react, in the case of the
 * letters also by sound. Two of them restart the town to see that the letter and the captain keep
 * their places.
 */
namespace Wuvi.Tests.Play.Worlds.Apartment;

public class HallTests
{
    const string Hall = "apartment/hall";

    [Fact]
    public void The_tray_lift_leads_to_the_roof_a_moment_after_the_tap_and_back_leads_home_again()
    {
        using var town = Town.Open(Hall);
        town.Tap("tray-lift").Wait(1);
        // A second after the tap the hall must still be showing, as the lift does not change the
        // scene at once.
        Assert.Equal(Hall, town.SceneName);
        town.Tap("tray-lift").WaitUntil(() => town.SceneName == Fixtures.Roof, "the roof");
    }

    [Fact]
    public void A_letter_says_itself_where_it_sticks_stays_inside_the_board_and_sticks_to_no_other()
    {
        using var town = Town.Open(Hall);
        var board = town.Find<IEntity>("letter-board");
        town.Wait(3).Drag("z").To(5082, 400).Heard("z-letter").Expect("z").In("letter-board");
        // Let go near the edge, the letter is moved until its right side meets that of the board,
        // within 0.02.
        Assert.Equal(board.Right, town.Find<IEntity>("z").Right, 0.02f);
        town.Drag("b").Onto("z").Expect("b").OnTheFloor();
        // CalmDown comes first, so that the story is taken when things have come to rest. Loading
        // it must not make the letter speak again.
        var story = town.CalmDown().Story();
        town.Restart().Heard("z-letter", times: 0).AssertStoryIs(story);
        town.Drag("z").ToAFreeSpot().Expect("z").OnTheFloor();
    }

    [Fact]
    public void One_captain_at_a_time_stands_in_the_ship()
    {
        using var town = Town.Open(Hall);
        town.Drag("vera").Onto("cardboard-ship/deck").Expect("vera").In("cardboard-ship/deck");
        town.Drag("luca").Onto("cardboard-ship/deck").Expect("luca").OnTheFloor();
        town.Restart().Expect("vera").In("cardboard-ship/deck");
    }

    [Fact]
    public void The_portrait_looks_where_the_finger_is()
    {
        using var town = Town.Open(Hall);
        float LooksTo(float x)
        {
            // The pointer is moved without being pressed, and two seconds give the pupils time to
            // follow.
            town.Stage.Pointers.Move(5, new(x, 500));
            return town.Wait(2).Node("watchful-portrait/pupils").LocalPosition.X;
        }
        // The errors at both ends are added up and must stay below 0.01 together.
        Assert.Equal((-0.07f, 0, 0.07f), (LooksTo(0), MathF.Round(LooksTo(1024), 2), LooksTo(2048)),
            (a, b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item3 - b.Item3) < 0.01f);
    }
}
