/*
 * Plays the second floor of the mall: the hat game, the trampoline, the owl's lenses, the picture
 * puzzle, the laptop, the T-shirts and the changing tent. All tests act on the town field, opened
 * before each case and closed by Dispose. The Game property and Hat look up the hat table's state
 * at the moment of the call, so a hat must be asked for after the shuffling has ended. Many tests
 * end with Restart or LeaveAndReturn to tell what lasts from what goes home.
 */
using Wuvi.Characters;
using Wuvi.Kit.Holders;
using Wuvi.Kit.Toys;
using Wuvi.Worlds.Mall.SecondFloor;

namespace Wuvi.Tests.Play.Worlds.Mall;

public sealed class SecondFloorTests : IDisposable
{
    readonly Playtime town = Town.Open("mall/second-floor").Wait(2.5f);

    MemoryGame_MSF Game => town.Find<MemoryGame_MSF>("hat-table");

    public void Dispose() => town.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_ball_is_found_under_its_hat_by_finger_and_by_mouse(bool mouse)
    {
        // Tapping a hat means a guess only while IsGuessing holds, so each guess in these tests
        // waits for it first.
        town.UseMouse(mouse).Tap("hat-table").WaitUntil(() => Game.IsGuessing, "the hats are at rest").Heard("hat-swish", times: 3);
        Assert.Equal((1, 1.1f), (Game.round, Game.shuffleSpeed));
        // A wrong hat: the right one shows the ball, and they change places again, faster.
        town.Tap(Hat(isRight: false)).Wait(0.2f).Heard("hat-wrong");
        Assert.True(Game.hats.Exists(hat => hat.IsUp));
        town.WaitUntil(() => Game.IsGuessing, "they have changed places again");
        // The wrong guess moved the game from round 1 at speed 1.1 to round 2 at speed 1.8.
        Assert.Equal((2, 1.8f), (Game.round, Game.shuffleSpeed));
        // By drag as well as by tap, and once however often it is pressed.
        var right = Hat(isRight: true);
        // The right hat is dragged, then tapped as well. The second touch must not bring another
        // prize, hence the count of one box, and the round is back at 0.
        town.Drag(right).Over(3080, 500).LetGo().Wait(0.1f).Heard("ta-da");
        town.Tap(right).Wait(2).Expect("newest prize-box").OnTheFloor();
        Assert.Equal(1, town.HowMany("prize-box"));
        Assert.Equal(0, Game.round);
    }

    [Fact]
    public void A_hat_that_somebody_wears_sits_out_and_is_on_the_table_again_tomorrow()
    {
        var worn = Game.hats[1];
        town.Drag(worn).Onto("mirembe").Wait(0.5f);
        Assert.True(worn.IsWorn);
        town.Tap("hat-table").Tap("hat-table").WaitUntil(() => Game.IsGuessing, "the others are at rest");
        // The double tap started a game without the worn hat, and the shuffling must not have
        // pulled it off the head. Hat leaves it out as well, because it looks only at hats in the
        // row.
        Assert.True(worn.IsWorn);
        town.Tap(Hat(isRight: true)).Wait(0.1f).Heard("ta-da");
        // Let go anywhere else, it goes home.
        town.Drag(worn).To(2500, 1080).Wait(0.6f);
        Assert.True(worn.IsInRow);
        town.Drag(worn).Onto("mirembe").Wait(0.5f).Restart();
        Assert.All(Game.hats, hat => Assert.True(hat.IsInRow));
    }

    [Fact]
    public void A_hat_can_be_taken_off_by_day_and_comes_back_from_the_changing_room()
    {
        // A second finger begins the game while the hat is on its way to a head.
        var hat = Game.hats[1];
        // The hat stays in the first finger's hold while finger 1 presses the middle of the table.
        // The game thus begins with one hat neither in the row nor on a head.
        var carried = town.Drag(hat).Over(3300, 500);
        town.Finger(1).Press(town.Scene.Camera.ToView(Game.MainCollider.Bounds.Centre)).Lift();
        Assert.True(Game.IsShuffling);
        carried.Onto("zelmira").WaitUntil(() => Game.IsGuessing, "the others are at rest");
        town.Drag(hat).To(2500, 1080).Wait(0.6f);
        Assert.True(hat.IsInRow);

        // Finding the ball ends the game first. Only then does Zelmira go into the tent and get
        // the hat on, so that it is worn when she changes.
        town.Tap(Hat(isRight: true)).Wait(2).Drag("zelmira").Onto("changing-tent/floor").Wait(3).Drag(hat).Onto("zelmira").Wait(0.5f);
        Assert.True(hat.IsWorn);
        // However often the button is pressed, she changes twice at most.
        for (int i = 0; i < 8; i++) town.Tap(town.Find<IObject>("changing-tent/button")).Wait(0.15f);
        // She may still be changing after the last press, so the test waits until she can be
        // reached. The hat she wore must then be in the row and not lost with her old clothes.
        town.WaitUntil(() => town.Expect("zelmira").IsWithinReach()).Drag("zelmira").ToAFreeSpot().Expect("zelmira").OnTheFloor();
        Assert.All(Game.hats, one => Assert.True(one.IsInRow));
    }

    [Fact]
    public void Three_bounce_until_they_fly_up_to_the_ceiling_and_come_down_on_the_floor()
    {
        town.Drag("fox-toy").Onto("giraffe-mat").Drag("mirembe").Onto("giraffe-mat").Drag("anatole").Onto("giraffe-mat").Wait(1);
        town.Drag("zelmira").Onto("giraffe-mat").Wait(1);
        // Three are on the mat already, so the fourth gets no place there and is left without a
        // parent.
        Assert.Null(town.Find<CharacterBehaviour>("zelmira").Parent);
        town.Drag("zelmira").To(3490, 1000).Restart().Wait(1);
        Assert.Contains(town.Find<Trampolline_MSF>("giraffe-mat").Jumpers, jumper => jumper.Name == "fox-toy");
        town.Drag("fox-toy").ToAFreeSpot();

        // Her top edge is watched because the flight takes a varying number of bounces. Above 3.2
        // she is near the ceiling, and a second later she must hang there before coming down by
        // herself.
        town.Drag("mirembe").Onto("giraffe-mat")
            .WaitUntil(() => town.Find<CharacterBehaviour>("mirembe").Top > 3.2f, "she is under the ceiling");
        town.Wait(1).Expect("mirembe").Plays("mall/hanging");
        town.WaitUntil(() => town.Expect("mirembe").OnTheFloor());
        Assert.True(town.Find<CharacterBehaviour>("mirembe").IsIdle);
    }

    [Fact]
    public void The_owl_sees_through_lenses_and_glasses_and_gives_them_back()
    {
        var lens = town.Find<Lens_MSF>("owl-eyes/lens-star");
        // A person is not taken for a lens and ends up on the floor.
        town.Drag("anatole").Onto("owl-eyes").Expect("anatole").OnTheFloor();
        town.Drag("anatole").ToAFreeSpot().Drag(lens).Onto("owl-eyes").Wait(2.5f).Heard("owl-sees").Expect("owl-eyes").Shows("chart");
        town.Drag("glasses-owl").Onto("owl-eyes").Wait(0.8f);
        // The glasses take the place of the star lens, which must have returned to its own place
        // without being dragged there.
        Assert.True(lens.Get<Wuvi.Kit.Panels.LoosePart>()!.IsHome);
        town.Restart().Expect("glasses-owl").In("owl-eyes");
        town.Expect("owl-eyes").Shows("chart");
        town.Drag("glasses-owl").ToAFreeSpot().Wait(1).Expect("glasses-owl").OnTheFloor();
        town.Expect("owl-eyes").Hides("chart");
    }

    [Fact]
    public void The_foxs_picture_gives_a_present_once()
    {
        int before = town.Scene.Things.Count;
        var tiles = town.Find<PuzzleGame_MSF>("fox-picture/puzzle").Node.GetAllBelow<PuzzleGamePiece_MSF>();
        // Takes a tile that is not in place and drops it on the one now lying within 0.1 of where
        // it belongs. The loop relies on the two changing places: each drop then puts at least one
        // tile right, and it ends when none is wrong.
        while (tiles.Find(tile => !tile.CheckPlacedOnRightPlace) is { } wrong)
            town.Drag(wrong).Onto(tiles.Find(tile => Vector3.Distance(tile.LocalPosition, wrong.truePosition) < 0.1f)!).Wait(0.4f);
        town.Wait(2).Heard("ta-da");
        // Touching the finished picture must not bring a second present, so the scene may hold
        // just one thing more than before.
        town.Tap(tiles[0]).Tap(tiles[1]).Wait(1);
        Assert.Equal(before + 1, town.Scene.Things.Count);
    }

    [Fact]
    public void The_laptop_shows_the_next_picture_only_while_it_is_on()
    {
        var laptop = town.Find<Laptop_MSF>("laptop-desk/screen");
        town.Tap("laptop-desk/switch").Wait(0.5f).Heard("laptop-on");
        Assert.Equal(0, laptop.counter);
        // Two taps from counter 0 lead to the third page. Switching off afterwards must leave that
        // page where it is.
        town.Tap(laptop).Wait(0.2f).Tap(laptop).Wait(0.2f).Expect("laptop-desk").Shows("page3");
        town.Tap("laptop-desk/switch").Wait(0.5f).Heard("laptop-off").Expect("laptop-desk").Shows("page3");
    }

    [Fact]
    public void Two_T_shirts_mix_a_third_colour_which_its_wearer_keeps()
    {
        var (shirt, other) = (town.Scene.Node.GetAllBelow<Tshirt_MSF>()[0], town.Scene.Node.GetAllBelow<Tshirt_MSF>()[1]);
        town.Drag(shirt).ToAFreeSpot().Wait(1);
        var before = shirt.NewColor;
        town.Drag(other).Onto(shirt).Wait(1).Heard("shirts-mix");
        Assert.NotEqual(before, shirt.NewColor);
        // The colour is kept as text here because the shirt itself goes onto Mirembe next, and
        // after Restart it is looked for on her rig and later on a shirt lying loose.
        string colour = shirt.NewColor.ToHex();
        // The other one comes back after a while.
        town.WaitUntil(() => Assert.Equal(3, town.HowMany("t-shirt")));
        town.Drag(shirt).Onto("mirembe").Wait(2).Restart();
        Assert.Equal(colour, town.Find<CharacterBehaviour>("mirembe").Rig["shirt"].Cloth.sprite!.Dye.ToHex());
        // Taken off, it has it still.
        town.Drag(town.Things.OfType<Tshirt_MSF>().First(hanging => hanging.Parent is IOHanger)).Onto("mirembe").Wait(2).Restart();
        Assert.Contains(town.Things.OfType<Tshirt_MSF>(), left => left.Parent == null && left.NewColor.ToHex() == colour);
    }

    [Fact]
    public void A_mixed_in_T_shirt_hangs_on_its_hook_again_though_the_child_has_left_meanwhile()
    {
        var (shirt, other) = (town.Scene.Node.GetAllBelow<Tshirt_MSF>()[0], town.Scene.Node.GetAllBelow<Tshirt_MSF>()[1]);
        // Leaving one second after the mix comes before the used shirt has had time to return. Two
        // on hangers and the mixed one on the floor make the three expected.
        town.Drag(shirt).ToAFreeSpot().Wait(1).Drag(other).Onto(shirt).Wait(1).LeaveAndReturn();
        Assert.Equal(2, town.Things.OfType<Tshirt_MSF>().Count(hanging => hanging.Parent is IOHanger));
        Assert.Equal(3, town.HowMany("t-shirt"));
    }

    [Fact]
    public void The_button_has_whoever_stands_in_the_changing_room_change_once_more()
    {
        town.Tap("changing-tent/button").Wait(1).Heard("magic", times: 0);
        town.Drag("zelmira").Onto("changing-tent/floor").Wait(4).Heard("magic");
        town.Tap("changing-tent/button").Wait(4).Heard("magic");
        town.Expect("zelmira").On("changing-tent/floor");
        // Absolute values are compared, since a person who faces the other way may have a negative
        // X scale.
        Assert.Equal(Vector2.One, Vector2.Abs(town.Find<CharacterBehaviour>("zelmira").LocalScale));
    }

    /// <summary>
    /// Finds the first hat in the row that has the ball below it, or with false the first that has
    /// none. It returns null if no such hat is in the row, so callers wait for the guessing first.
    /// </summary>
    MemoryGamesHat_MSF Hat(bool isRight) => Game.hats.Find(hat => hat.IsInRow && hat.Node.First<IOBall>() != null == isRight)!;
}
