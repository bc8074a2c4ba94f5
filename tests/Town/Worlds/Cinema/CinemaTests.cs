/*
 * Plays through the cinema world as a visitor would, with drags, taps, waits and restarts, and
 * checks what the popcorn machine, the seats, the hidden door and the screen then look like. Each
 * test opens its own world through Open and disposes of it at the end, so nothing carries over
 * between tests. After a restart the things have to be looked up again before they are asserted
 * on, which is why local variables are reassigned and the local checks read those variables.
 */
using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Kit.HidingPlaces;
using Wuvi.Worlds.Cinema;

namespace Wuvi.Tests.Play.Worlds.Cinema;

public class CinemaTests
{
    static Playtime Open() => Town.Open("cinema/cinema").Wait(2.5f);

    [Fact]
    public void The_machine_pops_until_it_is_full_and_a_cup_of_it_is_eaten_empty()
    {
        using var town = Open();
        var machine = town.Find<IOPopcornMachine>("popcorn-machine");
        var cup = Cup(870);
        Assert.Equal(1, machine.currentState);
        // Ten taps are one pull of the handle.
        for (int tap = 0; tap < 10; tap++) town.Tap("popcorn-machine");
        // The state counts the stock: it begins at 1 and four corns land, which makes the 5 below.
        town.Wait(5).Heard("corn-lands", times: 4);
        Assert.Equal(5, machine.currentState);

        town.Drag(cup).HoldOver("popcorn-machine", 1).ToAFreeSpot();
        // One filled cup costs one unit, 5 - 1 = 4.
        Assert.Equal(4, machine.currentState);
        Assert.True(IsHeaped());
        // Stock and filling must both outlast the restart. The cup is then looked for near 1300,
        // because the drag has moved it away from 870.
        town.Restart();
        (machine, cup) = (town.Find<IOPopcornMachine>("popcorn-machine"), Cup(1300));
        Assert.Equal(4, machine.currentState);
        Assert.True(cup.isFilled && IsHeaped());

        // Whoever it is only carried past leaves it alone.
        town.Drag(cup).SweepAcross("nilo/Mouth_Script").ToAFreeSpot();
        Assert.True(cup.isFilled);
        town.Drag(cup).HoldOver("nilo/Mouth_Script", 1.5f).ToAFreeSpot();
        town.Heard("corn-munch", times: 1);
        Assert.False(cup.isFilled || IsHeaped());

        // An empty machine fills nobody's cup.
        machine.currentState = 0;
        town.Drag(cup).HoldOver("popcorn-machine", 1).ToAFreeSpot();
        Assert.False(cup.isFilled);

        // Picks the cup whose x is nearest to the given view coordinate. Height is ignored, so the
        // cups must stand apart sideways for this to find the right one.
        IOPopcornCup Cup(float x) =>
            town.Things.OfType<IOPopcornCup>().MinBy(cup => Math.Abs(cup.Position.X - Units.ToWorld(new Vector2(x, 0)).X))!;
        // Reads the outer cup variable when called, so after the reassignment it looks at the new
        // cup.
        bool IsHeaped() => cup.Node.Find("heap")!.Visible;
    }

    [Fact]
    public void Whoever_sits_before_the_screen_is_a_dark_figure_with_her_own_hair()
    {
        using var town = Open().Drag("jolanda").Onto("theatre-seat-3").Wait(1);
        var seat = town.Find<IOMovieTheatreChair>("theatre-seat-3");
        var guest = town.Find<CharacterBehaviour>("jolanda");
        // The dark figure wears the guest's own front hair sprite, not one that belongs to the
        // seat.
        Assert.Equal(guest.skinData.hairHandler.FrontHair, seat.frontHair.sprite);
        AssertUnseen(true);
        town.Restart().Look(3905);
        (seat, guest) = (town.Find<IOMovieTheatreChair>("theatre-seat-3"), town.Find<CharacterBehaviour>("jolanda"));
        AssertUnseen(true);
        // A tap is no way out, and a finger on the seat has the sitter.
        town.Tap(seat).Wait(1);
        AssertUnseen(true);
        // Presses 0.3 world units above the lower edge of the seat and drags without lifting, so
        // the sitter is checked while still in the hand.
        var finger =
            town.Hand.Press(town.Scene.Camera.ToView(new(seat.Position.X, seat.Bottom + 0.3f))).MoveTo(new(1000, 700), 20).Rest(0.5f);
        AssertUnseen(false);
        finger.MoveTo(new(250, 750), 20).Rest(0.3f).Lift().Wait(1);
        AssertUnseen(false);
        Assert.Null(guest.Parent);

        // Silhouette and guest must swap together: with the silhouette visible the guest's alpha
        // is 0, otherwise it is 1. Checking both catches a guest who is shown twice or not at all.
        void AssertUnseen(bool isUnseen)
        {
            Assert.Equal(isUnseen, seat.silhouette.Visible);
            Assert.Equal(isUnseen ? 0 : 1, guest.Rig.Node.Pose.Alpha);
        }
    }

    [Fact]
    public void Whoever_watches_the_film_eats_what_is_held_to_the_back_of_the_head()
    {
        using var town = Open();
        town.Drag("hot-dog").ToAFreeSpot().UseMouse().Drag("hot-dog").To(3655, 690).Expect("hot-dog").IsGone();
        var guest = town.Find<CharacterBehaviour>("koa");
        town.Drag(guest).ToAFreeSpot();
        // Once the guest has left the seat, the mouth's height has to be back between 0 and 1.
        Assert.InRange(guest.Node.First<CharacterMouth>()!.Height, 0, 1);
    }

    [Fact]
    public void Only_a_sitter_on_the_odd_seat_opens_the_hidden_door()
    {
        using var town = Open().Tap("hidden-door/panel");
        // With nobody on the odd seat, the tap has left the panel shut.
        town.Expect("hidden-door/panel").InState(0);
        town.Drag("valentin").Onto("odd-seat").Wait(1).Expect("hidden-door/panel").InState(1);
        // Somebody else who is offered the taken seat changes nothing.
        town.Drag("jolanda").Onto("odd-seat").Wait(1).Expect("hidden-door/panel").InState(1);
        town.Restart().Wait(1).Expect("hidden-door/panel").InState(1);
        // She stands right before him.
        town.Drag("jolanda").To(4000, 1100).Drag("valentin").To(4600, 1000).Wait(1).Expect("hidden-door/panel").InState(0);
        // Even after the door has opened and shut again the panel takes no taps, so only the seat
        // moves it.
        Assert.False(town.Find<IOSewerDoor>("hidden-door/panel").cantap);
    }

    [Fact]
    public void Three_films_follow_each_other_and_a_tap_goes_on_to_the_next()
    {
        using var town = Open().Look(4030);
        var player = town.Find<VideoPlayer>("screen/player");
        var seen = new HashSet<string>();
        // The first film is left to run out and the other two are cut short by a tap, so both ways
        // to the next film are covered.
        for (int film = 0; film < 3; film++)
        {
            town.WaitUntil(() => player.isPlaying, "the film begins").Expect("screen").Hides("leader");
            var shown = player.clip!;
            seen.Add(shown.Name);
            // Skips to five seconds before the end and then waits for the clip to change, so the
            // test needs no exact moment for the end.
            if (film == 0) town.Wait(shown.animator.Length - 5).WaitUntil(() => player.clip != shown, "the film ends");
            else town.Tap("screen");
            town.Expect("screen").Shows("leader");
        }
        // The set drops repeated names, so a film shown twice would leave fewer than 3.
        Assert.Equal(3, seen.Count);
    }
}
