/*
 * Plays the bakery's shop: a cake eaten in four bites, a cake that makes music, a claw machine
 * that works for coins, and a chest behind a picture puzzle. Every test has its own room, opened
 * in the field and closed in Dispose. The claw tests pay with PayWithCoin, steer by Hold or by
 * separate fingers, and count the result through Prizes or Won. The chest tests go through
 * SolvePicture, which opens the panel and lets Order swap pieces until the picture is whole.
 */
using Wuvi.Characters;
using Wuvi.Kit.Media;
using Wuvi.Kit.Puzzles;
using Wuvi.Tests.Play.Kit;
using Wuvi.Worlds.Bakery;

namespace Wuvi.Tests.Play.Worlds.Bakery;

public sealed class ShopTests : IDisposable
{
    const string Slot = "claw-machine/slot", Left = "claw-machine/left", Right = "claw-machine/right", Down = "claw-machine/down";

    readonly Playtime town = Town.Open("bakery/shop").Wait(2.5f);

    /// <summary>
    /// Looked up on every read, so it also gives the present machine after a restart.
    /// </summary>
    IOClawMachine Machine => town.Find<IOClawMachine>("claw-machine");

    /// <summary>
    /// Counts what the ledger lists as made, leaving out the coins, which would otherwise pass for
    /// prizes.
    /// </summary>
    int Prizes => town.Scene.Ledger.Entries.Made.Count(guid => guid != "machines/game-coin");

    public void Dispose() => town.Dispose();

    [Fact]
    public void A_birthday_cake_is_enough_for_four_and_a_tap_blows_out_its_candles()
    {
        var whole = town.Drag("cake-vanilla").ToAFreeSpot().Find<DecoratedCake>("cake-vanilla");
        // Right onto the flames.
        town.Hand.Press(town.Scene.Camera.ToView(new(whole.Position.X, whole.upperTopping.Bounds.Top - 0.1f))).Lift().Heard("puff");
        string cake = "cake-vanilla";
        // Three bites leave three smaller cakes in turn and the fourth, after the loop, leaves
        // nothing. The restart after each checks that the new size and the blown-out candles are
        // kept.
        foreach (string left in (string[])["cake-vanilla-begun", "cake-vanilla-cut", "cake-vanilla-slice"])
        {
            town.Drag(cake).Onto("cosmo/Mouth_Script").Wait(2).Restart();
            var rest = town.Find<DecoratedCake>(left);
            Assert.Contains("top-candles-out", rest.upperTopping.sprite!.Name);
            town.Expect(left).IsWithinReach();
            cake = left;
        }
        town.Drag("cake-vanilla-slice").Onto("cosmo/Mouth_Script").Wait(2);
        Assert.Equal(0, town.HowMany("cake-vanilla-slice"));
    }

    [Fact]
    public void The_musical_cake_plays_in_place_of_the_rooms_tune_as_long_as_somebody_dances_on_it()
    {
        town.Drag("cosmo").Onto("music-cake").Wait(20).Heard("cake-dance", times: 1).Restart().Wait(2);
        var tune = BackGroundSoundPlayer.Instance.Get<AudioSource>()!;
        Assert.Equal(("cake-dance", 0), (town.Ear.LoopsOfThings.Single(), tune.Loudness));
        town.Drag("cosmo").ToAFreeSpot().WaitUntil(() => Assert.Equal(0.7f, tune.Loudness));
        Assert.Empty(town.Ear.LoopsOfThings);
        Assert.True(town.Find<CharacterBehaviour>("cosmo").IsIdle);
    }

    [Fact]
    public void The_claw_goes_where_it_is_steered_and_brings_up_one_prize_for_each_coin()
    {
        float home = Machine.claw.Position.X;
        town.Tap(Down).Heard("wrong").Wait(3);
        Assert.Equal(0, Prizes);

        PayWithCoin();
        Hold(Right, 1);
        float there = Machine.claw.Position.X;
        Assert.True(there > home + 0.5f);
        town.Wait(1);
        Assert.Equal(there, Machine.claw.Position.X);
        Hold(Left, 0.5f);
        Assert.True(Machine.claw.Position.X < there);

        // The second tap comes while it works.
        town.Tap(Down).Wait(0.5f).Tap(Down).Wait(8);
        // Both taps together bring up one prize, and the claw is back at exactly the place where
        // it started.
        Assert.Equal((1, home), (Prizes, Machine.claw.Position.X));
        town.Tap(Down).Heard("wrong").Wait(5);
        Assert.Equal(1, Prizes);
    }

    [Fact]
    public void A_second_finger_on_the_other_arrow_makes_the_claw_jump_nowhere()
    {
        PayWithCoin();
        Finger Press(int id, string button) =>
            town.Finger(id).Press(town.Scene.Camera.ToView(town.Find<IObject>(button).TouchCollider.Bounds.Centre));
        var left = Press(1, Left);
        town.Wait(0.5f);
        var right = Press(2, Right);
        town.Wait(1);
        float before = Machine.claw.Position.X;
        // One frame after the left arrow is let go the claw may be no more than 0.1 away; from
        // then on the finger still on the right arrow moves it.
        left.Lift().Tick();
        Assert.Equal(before, Machine.claw.Position.X, 0.1f);
        float there = Machine.claw.Position.X;
        right.Rest(0.5f).Lift();
        Assert.True(Machine.claw.Position.X > there);
    }

    [Fact]
    public void However_often_the_coin_dish_is_tapped_the_floor_does_not_fill_up()
    {
        int before = town.HowMany("game-coin");
        for (int tap = 0; tap < 20; tap++) town.Tap("coin-dish");
        town.Wait(1);
        Assert.Equal(before + 8, town.HowMany("game-coin"));
    }

    [Fact]
    public void A_prize_waits_in_the_tray_makes_room_for_the_next_and_is_found_again()
    {
        PayWithCoin();
        // A second coin finds no room.
        town.PullFrom("coin-dish").Onto(Slot).Heard("wrong").Tap(Down).Wait(7);
        var first = Won().Single();
        Assert.Equal("claw-machine", first.Parent!.Name);
        PayWithCoin();
        // Whoever leaves while the claw carries something has won it.
        town.Tap(Down).Wait(4.8f);
        // At this moment the claw is carrying a prize, which is already counted among the things.
        // The restart must keep it, and the coin stays spent.
        int things = town.Things.Count;
        town.Restart().Wait(1);
        Assert.Equal(things, town.Things.Count);
        town.Tap(Down).Heard("wrong");

        PayWithCoin();
        town.Tap(Down).Wait(8);
        // The tray holds the new prize alone, but the total has grown by one: the earlier prizes
        // were moved out, not destroyed.
        Assert.Single(Won());
        Assert.Equal(things + 1, town.Things.Count);
        town.Drag(Won().Single()).ToAFreeSpot().Wait(1);
        Assert.Empty(Won());
    }

    [Fact]
    public void The_whole_picture_opens_the_chest_until_that_is_shut()
    {
        town.Tap("picture-chest").Wait(1).Expect("golden-cupcake").IsShutAway();
        var (opener, panel) = (town.Find<PuzzleGameStart>("picture-chest"), town.Find<IObject>("cake-picture/puzzle"));
        Assert.Equal(1, opener.currentState);
        town.Tap("cake-picture/close").Wait(1);
        Assert.Equal((0, false), (opener.currentState, panel.Node.ActiveInTree));

        SolvePicture();
        Assert.Equal((0, true), (opener.currentState, opener.isOpen));
        town.Restart().Wait(1).Drag("golden-cupcake").To(3700, 1080).Tap("picture-chest/door").Wait(1).Expect("hat-candles").IsShutAway();
        SolvePicture();
        town.Drag("hat-candles").Onto("cosmo").Wait(1);
    }

    [Fact]
    public void A_panel_that_is_put_away_or_left_as_the_last_piece_arrives_jams_nothing()
    {
        town.Tap("picture-chest").Wait(1);
        // The wait is shorter than in SolvePicture, so the panel is closed about as the last piece
        // arrives. The chest must open all the same.
        Order(wait: 0.2f);
        town.Tap("cake-picture/close").WaitUntil(() => town.Expect("golden-cupcake").IsWithinReach());
        town.Tap("picture-chest/door").Wait(1).Tap("picture-chest").Wait(1).GoTo("bakery/bakehouse").GoTo("bakery/shop").Wait(2.5f);
        Assert.Equal(0, town.Find<PuzzleGameStart>("picture-chest").currentState);
        SolvePicture();
        town.Expect("golden-cupcake").IsWithinReach();
    }

    List<IObject> Won() => town.Things.FindAll(thing => thing.Parent is IOClawMachine);

    void SolvePicture()
    {
        town.Tap("picture-chest").Wait(1);
        Order(wait: 0.4f);
        town.Wait(2.5f);
    }

    void Order(float wait)
    {
        var pieces = town.Find<PuzzleFrameManager>("cake-picture/puzzle").Node.GetAllBelow<PuzzleFrame>();
        // Each round swaps a misplaced piece with the one lying within 0.01 of its true place, so
        // at least one more piece comes right and the loop ends. Three pieces that are shifted
        // round in a ring need two rounds.
        while (pieces.Find(piece => !piece.CheckPlacedOnRightPlace) is { } wrong)
        {
            var there = pieces.Find(piece => System.Numerics.Vector3.Distance(piece.LocalPosition, wrong.truePosition) < 0.01f)!;
            town.Tap(wrong).Tap(there).Wait(wait);
        }
    }

    void PayWithCoin() => town.PullFrom("coin-dish").Onto(Slot).Wait(0.5f);

    /// <summary>
    /// Dragging a button onto itself keeps the finger down on it for the given time.
    /// </summary>
    void Hold(string button, float seconds) => town.Drag(button).HoldOver(button, seconds).LetGo();
}
