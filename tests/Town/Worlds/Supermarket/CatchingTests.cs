/*
 * Plays the supermarket's catching game: a tap on the machine opens a panel, goods and bombs fall,
 * and the cart follows the finger. Most tests enter through AtThePanel and then let Steer move the
 * cart until the game has reached a wanted count or a blast. The result is read from the score,
 * the cart or the shelf, where the catch has to arrive and survive a restart. Game fetches the
 * running minigame from the town, and its count and falling item are what Steer goes by.
 */
using Wuvi.Worlds.Supermarket;

namespace Wuvi.Tests.Play.Worlds.Supermarket;

public class CatchingTests
{
    const string Cart = "catch-panel/cart", Score = "catch-panel/score";

    static Playtime AtThePanel(bool mouse = false) => Town.Open("supermarket/shop").UseMouse(mouse).Wait(2).Tap("catch-machine");

    static Shopping_Minigame Game(Playtime town) => town.Find<Shopping_Minigame>("catch-panel/till");

    /// <summary>Keeps the cart under goods and away from bombs, or the other way round, until that is so.</summary>
    static Playtime Steer(Playtime town, Func<bool> done, bool intoBombs = false)
    {
        // The finger goes down once and stays down for the whole run; the polling below just moves
        // it, and Lift ends the drag. The game is also fetched once, so a restart must not happen
        // inside done.
        var (game, finger) = (Game(town), town.Hand.Press(600, 400));
        return town.WaitUntil(() =>
        {
            if (game.FallingItem is { } item)
            {
                float x = town.Scene.Camera.ToView(item.Position.AsVector2()).X;
                // Reads as (has a bomb) == intoBombs. By default a tomato gives false == false and
                // is wanted, while a bomb gives true == false and is not; with intoBombs both
                // answers turn round.
                bool isWanted = item.Get<IOBomb>() != null == intoBombs;
                // An unwanted item sends the cart to the other side of the middle: a bomb at 1200
                // moves the finger to 500, one at 700 moves it to 1400.
                town.Stage.Pointers.Move(finger.Id, finger.Position.SetX(isWanted ? x : x > 960 ? 500 : 1400));
            }
            return done();
        }, "it is so").Hand.Lift();
    }

    /// <summary>
    /// Goes by being somewhere below the shelf's node, so a good counts however deep it hangs
    /// there.
    /// </summary>
    static List<IObject> OnShelf(Playtime town) => town.Things.FindAll(thing => thing.Node.IsWithin(town.Node("catch-shelf")));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_caught_lies_in_the_cart_and_stands_on_the_shelf_when_the_till_is_tapped_also_tomorrow(bool mouse)
    {
        using var town = AtThePanel(mouse);
        Steer(town, () => Game(town).count == 3).Expect(Score).Reads(" 3");
        Assert.Equal(3, town.Find<Shopping_Cart>(Cart).cartslot.Children.Count);
        town.Tap("catch-panel/till").WaitUntil(() => Assert.Equal(3, OnShelf(town).Count));
        Assert.All(OnShelf(town), good => Assert.NotNull(town.TryReach(good, toCarry: true)));
        Assert.Equal(3, OnShelf(town.Restart()).Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_finger_that_was_quicker_than_the_panel_has_the_cart_when_that_is_there(bool mouse)
    {
        using var town = Town.Open("supermarket/shop").UseMouse(mouse).Wait(2);
        // The finger goes down half a second after the tap, before the panel is there, and is not
        // lifted again. The cart has to accept this old press.
        var finger = town.Tap(town.Find<IObject>("catch-machine")).Wait(0.5f).Hand.Press(900, 800);
        town.Wait(3);
        // Read after the panel has had its time to arrive, so that the difference below comes from
        // the slide alone.
        float before = town.Find<IObject>(Cart).Position.X;
        finger.Slide(-300, 0, 20);
        Assert.True(town.Find<IObject>(Cart).Position.X < before - 1);
    }

    [Fact]
    public void A_bomb_throws_the_cart_up_the_catch_is_kept_and_the_next_game_begins_afresh()
    {
        using var town = AtThePanel();
        Steer(town, () => Game(town).count == 2);
        Steer(town, () => Game(town).blast, intoBombs: true);
        // More goods may drop into the cart while it waits for a bomb, so the catch is read after
        // the blast and not assumed to be 2.
        int caught = Game(town).count;
        town.Wait(4.5f).Heard("flour-burst", times: 1).Expect(Score).Reads($" {caught}");
        Assert.Equal(caught, OnShelf(town).Count);
        town.Tap("catch-machine").Expect(Score).Reads(" 0");
        Steer(town, () => Game(town).count == 1);
    }

    [Fact]
    public void Nothing_falls_for_whoever_taps_the_till_before_the_game_has_begun()
    {
        using var town = Town.Open("supermarket/shop").Wait(2).Look(3740);
        town.Hand.Press(town.TryReach(town.Find<IObject>("catch-machine"), toCarry: false)!.Value).Lift().Wait(2.3f);
        town.Hand.Press(town.TryReach(Game(town), toCarry: false)!.Value).Lift();
        // Checked tick by tick, so that even an item that falls for a moment would be noticed.
        for (int tick = 0; tick < 240; tick++) Assert.Null(Game(town.Tick()).FallingItem);
        Assert.False(Game(town).Panel.IsOpen);
    }

    [Fact]
    public void Many_taps_on_the_machine_bring_one_panel_and_one_stream_of_goods_and_the_cart_goes_back()
    {
        using var town = Town.Open("supermarket/shop").Wait(2).Look(3800);
        // Without bombs in the list no blast can throw the cart up while its position is being
        // measured.
        Game(town).objects.RemoveAll(good => good.Get<IOBomb>() != null);
        // Once the machine is out of reach, TryReach gives null and the tap lands at (1024, 600)
        // instead.
        for (int tap = 0; tap < 8; tap++)
            town.Hand.Press(town.TryReach(town.Find<IObject>("catch-machine"), toCarry: false) ?? new(1024, 600)).Lift().Tick(5);
        // Repeated now that the panel has been opened, so that the list is free of bombs even if
        // opening has added to it.
        Game(town).objects.RemoveAll(good => good.Get<IOBomb>() != null);
        town.Wait(4);
        var cart = town.Find<Shopping_Cart>(Cart);
        var home = cart.Position;
        town.Hand.Press(600, 300).MoveTo(new(100, 100), 20).Rest(0.5f);
        // The finger is far out at 100, but the cart stops 5 units left of its home and ignores
        // the height of the finger.
        Assert.Equal((home.X - 5, home.Y), (cart.Position.X, cart.Position.Y));
        town.Hand.Lift().WaitUntil(() => Assert.Equal(home, cart.Position));
        // One stream has at most one good in the air, so a second one here would betray that
        // several taps had each started a game.
        Assert.InRange(Game(town).Panel.Content.Children.Count(item => Game(town).objects.Exists(good => good.Name == item.Name)), 0, 1);
        town.GoBack().Wait(1);
        Assert.Empty(town.Node("catch-panel").GetAllBelow<IOBomb>(includeInactive: true));
    }

    [Fact]
    public void The_catch_of_a_game_in_whose_middle_the_window_is_closed_is_there_tomorrow_once()
    {
        using var town = AtThePanel();
        // Nobody taps the till here. The two goods must reach the shelf because of the restart
        // itself, and the second restart below shows that they are not handed over twice.
        Steer(town, () => Game(town).count == 2).Restart().Wait(1);
        Assert.Equal(2, OnShelf(town).Count);
        Assert.Equal(2, OnShelf(town.Restart().Wait(1)).Count);
    }

    [Fact]
    public void A_full_cart_ends_the_game_and_the_shelf_never_holds_more_than_it_has_places()
    {
        using var town = AtThePanel();
        // The second round catches another twelve for a shelf that already holds twelve, and it
        // must still hold twelve afterwards.
        for (int game = 0; game < 2; game++)
        {
            Steer(town, () => Game(town).count == 6);
            Steer(town, () => Game(town).count == 12).Wait(5);
            Assert.Equal(12, OnShelf(town).Count);
            town.Tap("catch-machine");
        }
    }
}
