/*
 * Plays the bakehouse through simulated gestures, from mixing dough and baking it to decorating,
 * boxing and slicing cakes. xUnit builds the class anew for every test, so each test starts in a
 * newly opened room and disposes of it at the end. A test chains gestures and waits on the shared
 * Playtime, then checks counts, places, sprites or sounds. The waits matter: they give a machine
 * time to finish, or catch it while it still works. Restart in the middle of a chain checks that a
 * state outlives the session.
 */
using Wuvi.Kit.Food;
using Wuvi.Tests.Play.Kit;
using Wuvi.Worlds.Bakery;

namespace Wuvi.Tests.Play.Worlds.Bakery;

public sealed class BakehouseTests : IDisposable
{
    const string Bowl = "dough-table/mixer", Dispenser = "dough-table/mixer/dispenser";
    /// <summary>
    /// The room has one ball of dough before anything is mixed, so totals are written as this plus
    /// what was made: three balls from the bowl give 1 + 3 = 4.
    /// </summary>
    const int RoomsOwnDough = 1;

    readonly Playtime town = Town.Open("bakery/bakehouse").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Oil_water_flour_and_an_egg_make_three_balls_of_dough_and_then_the_bowl_is_empty()
    {
        // Oil goes in twice and water is still missing. The dispenser must stay hidden after seven
        // seconds, so four pours do not suffice when one ingredient is repeated.
        Pour("oil", "oil", "egg", "flour");
        town.Wait(7).Expect(Bowl).Hides("dispenser");
        // What is in the bowl is found again.
        town.Restart();
        Pour("water");
        town.WaitUntil(() => town.Expect(Bowl).Shows("dispenser").Hides("bowl"));

        // One ball is pulled out before the restart and two are tapped out after it, so the bowl
        // must remember that two of its three were left.
        town.PullFrom(Dispenser).ToAFreeSpot().Restart().Tap(Dispenser).Tap(Dispenser).Wait(1)
            .Expect(Bowl).Hides("dispenser").Shows("bowl");
        Assert.Equal(RoomsOwnDough + 3, town.HowMany("dough"));
        town.Expect("newest dough").On("dough-table/right").IsWithinReach();
    }

    [Fact]
    public void The_trough_always_has_dough_but_does_not_fill_the_floor()
    {
        // Twelve taps are more than the limit: eight balls join the room's own, so the count stops
        // at 1 + 8 = 9.
        for (int i = 0; i < 12; i++) town.Tap("kneading-trough/dough").Wait(0.5f);
        Assert.Equal(RoomsOwnDough + 8, town.HowMany("dough"));
        town.Expect("newest dough").OnTheFloor().IsWithinReach();
    }

    [Fact]
    public void A_loose_egg_counts_as_the_bowls_egg_and_breaks_on_the_floor_but_not_on_a_table()
    {
        town.PullFrom("egg-basket").Onto("dough-table/right").Wait(4).Expect("newest egg").On("dough-table/right");
        town.Drag("newest egg").ToAFreeSpot().Heard("egg-crack").WaitUntil(() => Assert.Equal(0, town.HowMany("egg")));

        town.PullFrom("egg-basket").Onto(Bowl).WaitUntil(() => town.Expect(Bowl).Shows("eggIn"));
        Assert.Equal(0, town.HowMany("egg"));

        for (int i = 0; i < 12; i++) town.Tap("egg-basket");
        Assert.Equal(8, town.HowMany("egg"));
    }

    [Fact]
    public void Dough_becomes_the_shape_in_the_window_and_the_oven_bakes_it_golden()
    {
        town.Tap("bread-shaper/go").Heard("wrong");
        MakeDough();
        // One step left of the shape in the window at opening, the pretzel of the next test, is
        // the snail. The second tap on go falls into the work of the first and must not make a
        // second shape.
        town.Drag("newest dough").Onto("bread-shaper/mouth").Tap("bread-shaper/left").Tap("bread-shaper/go").Tap("bread-shaper/go").Wait(1);
        town.Expect("newest raw-snail").In("bread-shaper");
        town.Wait(4).Tap("bread-shaper/go").Heard("wrong");
        Assert.Equal((RoomsOwnDough, 1), (town.HowMany("dough"), town.HowMany("raw-snail")));

        // The restart comes one second into the baking; the snail must still get done afterwards,
        // without being put in again.
        town.Drag("newest raw-snail").Onto("brick-oven/inside").Wait(1).Restart().Wait(4).Heard("bread-ding")
            .Expect("newest snail").In("brick-oven/inside");
        Assert.Equal(0, town.HowMany("raw-snail"));
    }

    [Fact]
    public void Whoever_leaves_while_a_shape_is_made_finds_it_but_not_its_dough()
    {
        // This uses the room's own dough and leaves 0.3 seconds after the tap, so the dough count
        // falls to zero while the pretzel is there on return.
        town.Drag("dough").Onto("bread-shaper/mouth").Tap(town.Find<IObject>("bread-shaper/go")).Wait(0.3f).LeaveAndReturn().Wait(4);
        Assert.Equal((0, 1), (town.HowMany("dough"), town.HowMany("raw-pretzel")));
    }

    [Fact]
    public void The_bread_maker_makes_one_bread_of_each_dough_also_of_one_that_is_pulled_out_half_baked()
    {
        MakeDough();
        var maker = town.Find<BreadMaker>("bread-maker/inside");
        town.Drag("newest dough").Onto("bread-maker/inside")
            .WaitUntil(() => Assert.IsAssignableFrom<IOEatableItem>(Assert.Single(maker.Child)));

        town.Tap(Dispenser).Wait(1).Drag("newest dough").Onto("bread-maker/inside").Wait(1);
        // Counted while the second dough is still in the maker, so that its bread shows as exactly
        // one more although the dough is pulled out early.
        int food = town.Scene.Things.OfType<IOEatableItem>().Count();
        town.Drag("newest dough").ToAFreeSpot().Wait(4);
        Assert.Equal((RoomsOwnDough, food + 1), (town.HowMany("dough"), town.Scene.Things.OfType<IOEatableItem>().Count()));
    }

    [Fact]
    public void A_birthday_cake_keeps_its_cream_and_toppings_into_its_box_home_and_out_again()
    {
        town.Tap("cake-shaper/right").Tap("cake-shaper/go").Wait(5).Tap("cake-line/right").Wait(3);
        for (int station = 0; station < 3; station++)
        {
            town.Tap($"cake-line/next{station}").Tap($"cake-line/head{station}").Wait(3);
            town.Restart().Tap("cake-line/right").Wait(3);
        }
        string[] looks = ["cream-cocoa", "top-strawberries", "ring-daisies"];
        Assert.Equal(looks, LooksOfCake());

        town.Drag("newest cake-chocolate").Onto("cake-wrapper").Wait(1).Restart().Wait(3);
        var gift = town.Find<IOCakeWrapper>("cake-wrapper").child!;
        Assert.NotNull(gift.cake);
        string name = gift.Name;
        town.Drag(name).Onto("yusra/RHand_Script").GoTo("apartment/roof").Take("yusra").ToAFreeSpot();
        town.ShutDrawer().Restart().Drag(name).To(1500, 1080).Tap(name).Wait(1);
        Assert.Equal(looks, LooksOfCake());
        town.Expect("newest cake-chocolate").IsWithinReach();
        town.Drag("newest cake-chocolate").Onto("yusra/Mouth_Script").Wait(2);
        Assert.Equal(0, town.HowMany("cake-chocolate"));
    }

    [Fact]
    public void A_station_gives_what_its_window_shows_in_that_colour_also_when_it_is_changed_at_work()
    {
        town.Tap("cake-shaper/go").Wait(5).Tap("cake-line/right").Wait(3).Tap(town.Find<IObject>("cake-line/head0")).Wait(1);
        // The window is changed one second into the work, and the cream that arrives must be the
        // new choice, cocoa, rather than the one shown when the head was tapped.
        town.Tap(town.Find<IObject>("cake-line/next0"))
            .WaitUntil(() => Assert.StartsWith("bakery/cream-cocoa", town.Find<IOCake>("newest cake-vanilla").cream.sprite!.Name))
            .Expect("cake-line/tip0").HasColour("#8A5A44");
        town.Restart().Expect("cake-line/tip0").HasColour("#8A5A44");
    }

    [Fact]
    public void A_gift_that_is_opened_on_the_wrapper_is_not_wrapped_again()
    {
        // Four seconds suffice for a wrapping, as the first wait shows, so an empty wrapper after
        // the second wait means that it did not start again.
        town.Drag("cake-berry").Onto("cake-wrapper").Wait(4).Tap(town.Find<IOCakeWrapper>("cake-wrapper").child!).Wait(4);
        Assert.Null(town.Find<IOCakeWrapper>("cake-wrapper").child);
        town.Expect("cake-berry").IsWithinReach();
    }

    [Fact]
    public void The_rooms_own_cake_comes_back_when_its_box_is_thrown_away()
    {
        town.Drag("cake-berry").Onto("cake-wrapper").Wait(4);
        string box = town.Find<IOCakeWrapper>("cake-wrapper").child!.Name;
        town.Scene.Trash.Dump(town.Find<IOCakeBox>(box));
        town.WaitUntil(() => town.Expect("cake-berry").On("bread-rack/top").IsWithinReach());
        Assert.Equal(0, town.HowMany(box));
    }

    [Fact]
    public void A_cake_that_was_taken_off_the_belt_goes_back_to_the_station_before_which_it_is_put()
    {
        town.Tap("cake-shaper/go").Wait(5).Tap("cake-line/left").Wait(3).Drag("newest cake-vanilla").ToAFreeSpot();
        // Nothing is decorated from afar.
        town.Tap("cake-line/head0").Heard("wrong").Wait(3);
        Assert.Null(town.Find<IOCake>("newest cake-vanilla").cream.sprite);

        town.Drag("newest cake-vanilla").To(4340, 760).Tap(town.Find<IObject>("cake-line/head0")).Wait(0.5f).Tap("cake-line/left")
            .Heard("wrong").Wait(3);
        Assert.NotNull(town.Find<IOCake>("newest cake-vanilla").cream.sprite);
    }

    [Fact]
    public void A_finger_that_waits_on_the_cake_has_it_when_its_cream_is_on_and_then_its_box_and_the_room_stays_still()
    {
        town.Tap("cake-shaper/go").Wait(5).Tap("cake-line/right").Wait(3).Tap(town.Find<IObject>("cake-line/head0")).Wait(0.5f);
        var cake = town.Find<IOCake>("newest cake-vanilla");
        float view = town.LookingAt;
        // Whoever lets go too early hears that it is not ready.
        PressOn(cake).Slide(300, 100).Lift().Heard("wrong");
        // The finger goes down while the cream is still being put on and stays there. Once that is
        // done the cake must be selected without a second press, and the slide must not have moved
        // the view.
        PressOn(cake).Slide(200, 100).Rest(3);
        Assert.Equal((true, true, view), (cake.IsSelected, cake.cream.sprite != null, town.LookingAt));
        town.Hand.Lift().Wait(1);

        town.Drag("newest cake-vanilla").Onto("cake-wrapper").Wait(0.5f);
        view = town.LookingAt;
        PressOn(cake).Slide(-200, 100).Rest(3);
        var box = Assert.Single(town.Scene.Things.OfType<IOCakeBox>());
        Assert.Equal((true, cake, view), (box.IsSelected, box.cake, town.LookingAt));
        town.Hand.Lift().WaitUntil(() => town.Expect(box.Name).OnTheFloor());
    }

    [Fact]
    public void Slices_keep_the_cream_and_toppings_and_do_not_lie_behind_the_cake_that_comes_back()
    {
        town.Drag("knife").HoldOver("cake-berry", 1).ToAFreeSpot()
            .WaitUntil(() => town.Expect("cake-berry").IsWithinReach()).Wait(1).Expect("newest cake-berry-cut").IsWithinReach();
        AssertLooks();
        town.Restart();
        AssertLooks();

        // Here the look is what follows the last '#', unlike on a whole cake, where it stands
        // before it.
        void AssertLooks() => Assert.Equal(["cream-whipped", "top-strawberries", "ring-daisies"],
            town.Find<IOCakeSlices>("newest cake-berry-cut").Layers.Select(part => part.Layer.sprite!.Name.Split('#')[^1]));
    }

    [Fact]
    public void A_pressed_arrow_gives_where_it_is()
    {
        var arrow = town.Find<IObject>("cake-line/right").Get<SpriteRenderer>()!;
        var middle = arrow.SeenBounds.Centre;
        town.Tap(arrow.Get<IObject>()!).Wait(0.07f);
        // Makes sure the arrow is caught while it is stretched; at rest the next check would hold
        // without proving anything.
        Assert.NotEqual(Vector2.One, arrow.Node.Flourish.Stretch);
        Assert.InRange(Vector2.Distance(middle, arrow.SeenBounds.Centre), 0, 0.05f);
    }

    Finger PressOn(IObject thing) => town.Hand.Press(town.Scene.Camera.ToView(thing.TouchCollider.Bounds.Centre));

    string[] LooksOfCake()
    {
        var cake = town.Find<IOCake>("newest cake-chocolate");
        SpriteRenderer[] layers = [cake.cream, cake.upperTopping, cake.lowerTopping];
        // Takes the part after the last slash and before the '#': "bakery/cream-cocoa#2" gives
        // "cream-cocoa". A layer without a sprite ends the test with an exception.
        return Array.ConvertAll(layers, layer => layer.sprite!.Name.Split('/')[^1].Split('#')[0]);
    }

    /// <summary>
    /// Leaves one tapped-out ball as the newest dough and two more in the dispenser, which a test
    /// can tap for later.
    /// </summary>
    void MakeDough()
    {
        Pour("oil", "water", "flour", "egg");
        town.Wait(7).Tap(Dispenser).Wait(1);
    }

    void Pour(params string[] bottles)
    {
        foreach (string bottle in bottles) town.Drag($"dough-table/{bottle}Bottle").HoldOver(Bowl, 1).LetGo().Wait(1);
    }
}
