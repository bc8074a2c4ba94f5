/*
 * Plays in the castle kitchen: chopping, cooking, baking, pouring, and putting things onto
 * shelves, racks and plates. Each test opens the kitchen, or a small room built from JSON, and
 * disposes it at its end. Chop does the steps that the dish tests share. The sound "wrong" is how
 * a holder refuses a thing, so tests listen for it, or for its absence, besides looking where the
 * thing ends up. Foods from the larder share one name, and "newest" picks the one that was pulled
 * last.
 */
using Wuvi.Tests.Play.Kit;
using Wuvi.Worlds.Princess.Kitchen;

namespace Wuvi.Tests.Play.Worlds.Princess;

public class KitchenTests
{
    const string Kitchen = "princess/kitchen", Block = "work-table/knives";

    /// <summary>
    /// Pulls a food from the larder onto the table at x and holds the knife over it for a second.
    /// The knife then goes back into its block, where the next call finds it. Two foods need an x
    /// well apart, such as 1340 and 1560, to lie separately.
    /// </summary>
    static void Chop(Playtime town, string food, int x)
    {
        town.PullFrom($"larder/{food}").To(x, 690).Drag("knife-heart").HoldOver($"newest {food}", 1).LetGo();
        town.Drag("knife-heart").Onto(Block).Heard("knife-chop");
    }

    /// <summary>
    /// The first two rows are the same pair the other way round: the dish must not depend on which
    /// food lies below.
    /// </summary>
    [Theory]
    [InlineData("fish", "tomato", "fish-feast")]
    [InlineData("tomato", "fish", "fish-feast")]
    [InlineData("carrot", "broccoli", "vegetable-castle")]
    [InlineData("fish", "egg", "fish-pie")]
    public void Two_chopped_foods_make_the_dish_of_both_on_a_plate(string below, string above, string dish)
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        town.Drag("cheese").To(1900, 1080);
        Chop(town, below, 1340);
        Chop(town, above, 1560);
        town.Drag($"newest {above}").Onto($"newest {below}").Wait(3);
        // The dish must come on a plate, and still be on it after the restart below.
        Assert.IsType<IEPlate_Princess>(town.Newest(dish).Parent);
        town.Expect(below).IsGone();
        town.Expect(above).IsGone();
        town.Restart();
        Assert.IsType<IEPlate_Princess>(town.Newest(dish).Parent);
        town.Drag(dish).Onto("gundula/Mouth_Script").Wait(2).Expect(dish).IsGone();
    }

    [Theory]
    [InlineData("fish", "tomato")]
    [InlineData("tomato", "fish")]
    public void Two_foods_that_lie_side_by_side_are_both_chopped(string first, string next)
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        // The two lie only 80 apart. One knife goes over both without being let go, and must chop
        // each in its turn.
        town.PullFrom("larder/fish").To(1400, 690).PullFrom("larder/tomato").To(1480, 690);
        var knife = town.Drag("knife-heart").HoldOver($"newest {first}", 1);
        // A food that is chopped can't be chopped again, so false means that the knife has done
        // its work.
        Assert.False(((IOFoodObject_Princess)town.Newest(first)).CanBeChopped);
        knife.HoldOver($"newest {next}", 1);
        Assert.False(((IOFoodObject_Princess)town.Newest(next)).CanBeChopped);
    }

    [Fact]
    public void Whoever_leaves_while_a_dish_is_made_finds_it_once_and_its_foods_gone()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        Chop(town, "fish", 1340);
        Chop(town, "egg", 1560);
        town.Drag("egg").Over(town.Find<IEntity>("fish")).Finger.Lift();
        // Three ticks after the foods meet, the dish is still being made. Leaving now must neither
        // lose it, nor make it twice, nor bring the foods back.
        town.Tick(3).LeaveAndReturn();
        Assert.Equal((1, 0, 0), (town.HowMany("fish-pie"), town.HowMany("fish"), town.HowMany("egg")));
    }

    [Fact]
    public void Things_of_other_worlds_stand_on_the_castles_tables_and_plates()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [ { "is": "princess/tea-table", "at": [900, 905] }, { "is": "princess/tea-trolley", "at": [1800, 905] } ],
            "things": [ { "is": "food/apple", "at": [300, 1080] }, { "is": "toys/ball", "at": [500, 1080] },
                        { "is": "princess/gold-plate", "at": [1300, 1080] } ]
            """).Wait(2.5f);
        town.Drag("apple").Onto("gold-plate/top").Expect("apple").In("gold-plate/top");
        // Let go 60 above the table, the plate has to come down onto the top, with the apple on
        // it.
        town.Drag("gold-plate").Above("tea-table/top", 60).Expect("gold-plate").On("tea-table/top");
        town.Drag("ball").Onto("tea-trolley/top").Expect("ball").On("tea-trolley/top");
        town.Restart().Expect("apple").In("gold-plate/top");
    }

    [Fact]
    public void What_is_not_from_the_larder_is_back_after_a_while_as_it_was_bought()
    {
        // This room has no larder. The foods are marked with canBeSpawned instead, which lets them
        // come back after they are used up.
        using var town = Fixtures.OpenRoom("""
            "fixed": [ { "is": "princess/work-table", "at": [900, 905] } ],
            "things": [ { "is": "princess/fish", "at": [1500, 1080], "IOFoodObject_Princess": { "canBeSpawned": true } },
                        { "is": "princess/carrot", "at": [1800, 1080], "IOFoodObject_Princess": { "canBeSpawned": true } },
                        { "is": "princess/knife-heart", "in": "work-table/knives" } ]
            """).Wait(2.5f);
        town.Drag("knife-heart").HoldOver("fish", 1).HoldOver("carrot", 1).LetGo().Drag("carrot").Onto("fish").Wait(1);
        Assert.Equal(1, town.HowMany("fish-feast"));
        // Beside the dish that lies in its place now, and the knife.
        foreach (string food in (string[])["fish", "carrot"]) town.Wait(2).Expect(food).OnTheFloor().IsWithinReach();
        // The foods that came back are whole again, so putting them together makes no second dish
        // and the count stays at 1.
        town.Drag("carrot").Onto("fish").Wait(1);
        Assert.Equal(1, town.HowMany("fish-feast"));
    }

    [Fact]
    public void Food_that_is_not_chopped_makes_nothing()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        Chop(town, "fish", 1340);
        town.PullFrom("larder/tomato").Onto("newest fish").Wait(3);
        // One chopped food is not enough: there is no dish, and both foods are still there.
        Assert.Equal((0, 1, 1), (town.HowMany("fish-feast"), town.HowMany("fish"), town.HowMany("tomato")));
    }

    [Fact]
    public void Soup_takes_the_foods_colour_and_goes_by_ladle_into_a_cup()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        town.PullFrom("larder/tomato").Onto("copper-pot/inside").WaitUntil(() => town.Expect("copper-pot/soup").HasColour("#F26B5E"));
        town.Drag("cup-heart").To(1900, 690);
        // The ladle stays in the finger from the pot to the cup. Two seconds in the pot fill it
        // with the colour of the soup, which it then passes on.
        var ladle = town.Drag("ladle").HoldOver("copper-pot/inside", 2);
        town.Expect("ladle/filler").HasColour("#F26B5E");
        ladle.HoldOver("cup-heart", 1.5f).LetGo();
        town.Expect("cup-heart/filler").HasColour("#F26B5E");
        town.Restart().Expect("cup-heart/filler").HasColour("#F26B5E");
        town.Drag("cup-heart").Onto("cup-stand/railHigh");
        // Hung up on the stand, a cup is empty: its filling has become fully transparent.
        Assert.Equal(0, town.Find<IOCup_Princess>("cup-heart").filler!.tint.A);
    }

    [Fact]
    public void A_ladle_on_the_floor_stays_where_it_is_however_often_it_is_tapped()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        var ladle = town.Drag("ladle").ToAFreeSpot().Find<IObject>("ladle");
        var place = ladle.Position;
        town.Tap("ladle").Tap("ladle");
        Assert.Equal(place.Y, ladle.Position.Y, 0.01f);
    }

    [Fact]
    public void A_ladle_that_topples_over_at_the_rooms_end_does_not_fall_behind_the_drawers_handle()
    {
        using var town = Town.Open(Kitchen);
        // Near the end of the room. The place is read once the ladle has come to rest and must be
        // the same on return, so it was not pushed aside in between.
        float place = town.Drag("ladle").To(6100, 1090).Find<IObject>("ladle").Position.X;
        Assert.Equal(place, town.LeaveAndReturn().Find<IObject>("ladle").Position.X, 0.01f);
    }

    [Theory]
    [InlineData("egg")]
    [InlineData("pumpkin")]
    public void Food_goes_back_into_its_own_basket_until_it_is_cut(string food)
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        // Whole food goes back into its own basket without a refusal and vanishes as a thing. Once
        // chopped it is refused there, and so is whole food at the basket of another.
        town.PullFrom($"larder/{food}").ToAFreeSpot().Drag(food).Onto($"larder/{food}").Heard("wrong", times: 0).Expect(food).IsGone();
        Chop(town, food, 1440);
        town.Drag(food).Onto($"larder/{food}").Heard("wrong").Expect(food).IsWithinReach();
        town.PullFrom("larder/fish").Onto("larder/carrot").Heard("wrong").Expect("fish").IsWithinReach();
    }

    [Fact]
    public void Ladles_hang_side_by_side_and_each_knife_in_a_slot_of_the_block()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        // Read while both knives are still in the block, as the places to compare with.
        float[] slots = [town.Find<IObject>("knife-heart").Position.X, town.Find<IObject>("knife-sky").Position.X];
        // Both are let go at the same point. The heart knife comes first and gets the slot nearer
        // to it, which was that of the other, so the two have changed places below.
        town.Drag("knife-heart").ToAFreeSpot().Drag("knife-sky").ToAFreeSpot().Drag("knife-heart").To(1780, 650)
            .Drag("knife-sky").To(1780, 650);
        town.Drag("ladle").To(1420, 650).Drag("whisk").To(1380, 650);
        // The first round looks at once, the second after the restart, which stands in the step of
        // the loop.
        for (int visit = 0; visit < 2; visit++, town.Restart())
        {
            Assert.Equal(slots[1], town.Find<IObject>("knife-heart").Position.X, 0.01f);
            Assert.Equal(slots[0], town.Find<IObject>("knife-sky").Position.X, 0.01f);
            // Let go only 40 apart, the whisk and the ladle must still hang side by side, with no
            // more than 0.05 of overlap.
            Assert.True(town.Find<IObject>("whisk").Right <= town.Find<IObject>("ladle").Left + 0.05f);
        }
    }

    [Theory]
    [InlineData("cheese", "copper-pot/inside")]
    [InlineData("cup-heart", "cup-stand/railHigh")]
    [InlineData("copper-pot", "royal-stove/burnerLeft")]
    public void Whoever_takes_a_thing_does_not_say_no_as_well(string thing, string holder)
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        // Put down on the floor first, so that the thing comes from outside and its holder has to
        // take it in anew.
        town.Drag(thing).To(1900, 1080).Drag(thing).Onto(holder).Heard("wrong", times: 0);
    }

    [Theory]
    [InlineData("castle-oven/oven", 2650)]
    [InlineData("rose-basket/inside", 4480)]
    public void What_is_let_go_with_the_finger_on_a_holder_is_in_it_and_nothing_says_no(string holder, int x)
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        town.PullFrom("larder/fish").To(x - 300, 1100).Look(x);
        var held = town.Drag("fish").Over(town.Find<IEntity>(holder));
        // Over has brought the fish to the holder, but the finger may be beside it. Here the
        // finger itself goes to the middle of the holder, and the fish must still go in.
        held.Finger.MoveTo(town.Scene.Camera.ToView(town.Find<IEntity>(holder).MainCollider.Bounds.Centre), 40).Rest(0.5f);
        held.LetGo().Heard("wrong", times: 0).Expect("fish").In(holder);
    }

    [Theory]
    [InlineData("copper-pot", "royal-stove/burnerRight")]
    [InlineData("newest dough", "castle-oven/oven")]
    public void What_a_full_or_wrong_holder_refuses_is_told_so_and_lies_in_sight(string thing, string holder)
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        town.PullFrom("dough-table/dough").ToAFreeSpot();
        // The right burner is taken by the blue pot, and the oven doesn't take dough that was not
        // rolled. In both cases the thing must not end up inside or out of sight.
        town.Drag(thing).Onto(holder).Heard("wrong").Expect(thing).IsWithinReach();
        Assert.NotEqual(town.Find<IEntity>(holder), town.Find<IObject>(thing).Parent);
        town.Expect("blue-pot").IsWithinReach();
    }

    [Fact]
    public void A_full_rack_takes_no_more_cups_so_none_hangs_exactly_before_another()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        var cups = town.Things.FindAll(thing => thing is IOCup_Princess);
        foreach (var cup in cups) town.Drag(cup).Onto("cup-stand/railHigh");
        // All cups go to the same rail, more than it may hold. If two had the very same place,
        // there would be fewer distinct places than cups.
        Assert.Equal(cups.Count, cups.DistinctBy(cup => cup.Position.AsVector2()).Count());
    }

    [Theory]
    [InlineData(2280)]
    [InlineData(3000)]
    public void What_is_let_go_over_a_pot_or_the_bowl_stands_before_it(int x)
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        // At these two places the rose comes down where a pot or the bowl stands, and it must not
        // end behind it.
        town.Drag("rose-red").To(x, 700).Expect("rose-red").IsWithinReach();
    }

    [Fact]
    public void Nothing_falls_through_shut_doors_onto_a_plate()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        var plate = town.Things.OfType<IOPlate_Princess>().First();
        // The doors of the larder were not opened, so the plate is behind them and the cake must
        // stay outside.
        town.Drag("cake").Onto(plate.surface);
        Assert.Null(plate.surface.child);
        town.Expect("cake").IsWithinReach();
    }

    [Theory, InlineData(812), InlineData(790)]
    public void A_cup_that_is_let_go_over_a_plate_in_the_larder_stands_on_the_plate(int foot)
    {
        using var town = Town.Open(Kitchen).Wait(2.5f).UseMouse();
        // The two heights are a little apart, as a child doesn't aim exactly. Both must lead onto
        // the plate and not onto the shelf beside it.
        town.Tap("larder/doors").Wait(1).Drag("cup-heart").To(745, foot).Expect("cup-heart").In("gold-plate/top");
    }

    [Theory]
    [InlineData("tea-table/top", "tea-pot")]
    [InlineData("cup-stand/shelf", "milk-jug")]
    public void A_rose_stands_before_the_jug_that_comes_after_it(string shelf, string jug)
    {
        // The rose is on the shelf first and the jug is put onto the same shelf after it. The
        // later thing must not cover the earlier one.
        using var town = Town.Open(Kitchen).Wait(2.5f).Drag("rose-red").Onto(shelf).Settle().Drag(jug).Onto(shelf).Settle();
        town.Expect("rose-red").In(shelf).IsWithinReach();
    }

    [Fact]
    public void A_basket_takes_cake_and_a_plate_on_the_floor_whatever_a_finger_lets_go_on_it()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        var cake = town.Find<IObject>("cupcake");
        town.Drag(cake).Onto("rose-basket/inside");
        Assert.Equal("inside", cake.Parent?.Name);
        var plate = town.Tap("larder/doors").Find<IOPlate_Princess>("gold-plate");
        town.Drag(plate).To(4200, 1100);
        // The plate stands before the basket now, so the finger is over both. The cake has to go
        // onto the plate, although the basket would take it too.
        var carried = town.Drag(cake).Over(plate.surface);
        carried.Finger.MoveTo(town.Scene.Camera.ToView(plate.surface.MainCollider.Bounds.Centre), 40).Rest(0.5f);
        carried.LetGo();
        Assert.Equal(cake, plate.surface.child);
    }

    [Fact]
    public void Food_that_comes_back_to_where_the_pot_stands_now_is_not_cooked_again_by_itself()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        town.Drag("cheese").To(1900, 1080).Drag("copper-pot").Onto("work-table/chopping");
        // Heard without a number finds the plop of the cheese. The later check for 0 covers only
        // the seven seconds after it, in which the cheese comes back to its place and must not
        // fall into the pot that stands there now.
        town.Drag("cheese").Onto("copper-pot/inside").Heard("soup-plop").Wait(7).Heard("soup-plop", times: 0)
            .Expect("cheese").IsWithinReach();
    }

    [Fact]
    public void A_lid_keeps_food_out_and_the_knob_makes_the_pot_steam()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        var before = town.Find<IECookingVessel_Princess>("blue-pot").GetLiquidColor();
        town.PullFrom("larder/tomato").Onto("blue-pot/inside").Wait(2);
        // The tomato still exists and the soup has its old colour, so nothing got past the lid.
        Assert.Equal((1, before), (town.HowMany("tomato"), town.Find<IECookingVessel_Princess>("blue-pot").GetLiquidColor()));
        bool Steams() => town.Find<IOCookingVessel_Princess>("blue-pot").steam!.playing;
        Assert.False(Steams());
        town.Tap("royal-stove/knobRight");
        Assert.True(Steams());
        town.Restart();
        Assert.True(Steams());
        // A ladle let go on the burner must neither take the place of the pot nor stop the steam.
        // Only taking the pot off the stove stops it.
        town.Drag("ladle").Onto("royal-stove/burnerRight");
        Assert.True(Steams());
        town.Drag("blue-pot").To(2100, 1090);
        Assert.False(Steams());
    }

    [Fact]
    public void The_tea_pot_fills_cups_but_not_those_on_their_stand_and_a_full_cup_is_drunk()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        town.Drag("cup-sun").ToAFreeSpot();
        town.Drag("tea-pot").HoldOver("cup-sun", 2).LetGo();
        Assert.True(town.Find<IOCup_Princess>("cup-sun").isFilled());
        // The same two seconds of pouring as before, but on the stand a cup must stay empty.
        town.Drag("cup-sky").Onto("cup-stand/railHigh").Drag("tea-pot").HoldOver("cup-sky", 2).LetGo();
        Assert.False(town.Find<IOCup_Princess>("cup-sky").isFilled());
        // Held at the mouth for 1.2 seconds, the full cup is emptied, and the drinking is heard.
        town.Drag("cup-sun").HoldOver("gundula/Mouth_Script", 1.2f).LetGo();
        Assert.False(town.Find<IOCup_Princess>("cup-sun").isFilled());
        town.Heard("drink");
    }

    [Fact]
    public void Dough_is_rolled_flat_and_baked_to_a_crown()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        // Six sweeps of the pin turn the dough into another thing, flat-dough, which the oven then
        // turns into crown-bread.
        town.PullFrom("dough-table/dough").To(3260, 715).Drag("heart-pin").SweepAcross("newest dough", 6).LetGo();
        town.Wait(1).Expect("dough").IsGone();
        town.Drag("flat-dough").Onto("castle-oven/oven").WaitUntil(() => town.Expect("crown-bread").In("castle-oven/oven"));
    }

    [Fact]
    public void The_pin_rests_in_silence_while_only_the_finger_is_on_the_dough()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        town.PullFrom("dough-table/dough").To(3260, 715);
        var pin = town.Drag("heart-pin").Over(3260, 500);
        // Only the finger goes to the middle of the dough; the pin is held beside it. The move is
        // still heard, but at rest there must be silence for the next half second.
        pin.Finger.MoveTo(town.Scene.Camera.ToView(town.Newest("dough").MainCollider.Bounds.Centre), 20);
        town.Heard("dough-rolls").Wait(0.5f).Heard("dough-rolls", times: 0);
    }

    [Fact]
    public void A_fish_is_baked_as_it_is_and_one_after_the_other()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        // The fish goes in whole. It keeps its name when it is baked, so only its picture can tell
        // that it is done.
        town.PullFrom("larder/fish").Onto("castle-oven/oven").WaitUntil(() => town.Expect("fish").In("castle-oven/oven").IsWithinReach());
        AssertIsBaked();
        town.Restart();
        AssertIsBaked();
        // The oven has done its work on the fish and must take the next food.
        town.PullFrom("larder/egg").Onto("castle-oven/oven").Wait(3).Expect("egg").In("castle-oven/oven");

        // Compares by identity: the fish has to show the very sprite that the content holds for
        // the cooked one. Called again after the restart, it shows that the fish stays baked.
        void AssertIsBaked() =>
            Assert.Same(town.Stage.Content.FindSprite("food/fish-cooked#body"),
                town.Newest("fish").Node.GetBelow<SpriteRenderer>()!.sprite);
    }

    [Fact]
    public void The_trolley_keeps_to_its_way_with_all_that_is_on_it()
    {
        using var town = Town.Open(Kitchen).Wait(2.5f);
        // The distance between cake and trolley before the ride. If it is the same at the end, the
        // cake has gone along.
        float gap = town.Newest("cake").Position.X - town.Find<IOTrolly_Princess>("tea-trolley").Position.X;
        // Pulled far beyond the end of its way and upwards as well. It must stop exactly at the
        // right mark.
        town.Drag("tea-trolley/cart").To(6100, 400);
        var cart = town.Find<IOTrolly_Princess>("tea-trolley");
        Assert.Equal(town.Node("tea-trolley/rightMark").Position.X, cart.Position.X, 0.01f);
        town.Restart();
        cart = town.Find<IOTrolly_Princess>("tea-trolley");
        Assert.Equal(town.Node("tea-trolley/rightMark").Position.X, cart.Position.X, 0.01f);
        Assert.Equal(gap, town.Newest("cake").Position.X - cart.Position.X, 0.01f);
    }
}
