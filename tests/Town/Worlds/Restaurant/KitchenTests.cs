/*
 * Plays the kitchen's machines and food: the fruit press, star juicer, drinks machine, kettle,
 * knife, oven and plates. Each test case gets its own kitchen from xUnit, and Dispose closes it.
 * Most tests drag food or a glass to a machine, wait for it to work and look at what came of it,
 * drinks being read through GlassIn and Drink as level and colour. Eaten or used food grows again
 * after some seconds, so several tests wait for that or check what state it comes back in.
 */
using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;
using Wuvi.Worlds.Restaurant;

namespace Wuvi.Tests.Play.Worlds.Restaurant;

public sealed class KitchenTests : IDisposable
{
    /// <summary>
    /// Six hex digits, as Drink gives them, without whatever ToHex adds behind.
    /// </summary>
    const string Orangeade = "FFA63D", Cocoa = "A8704F";

    readonly Playtime town = Town.Open("restaurant/kitchen").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Theory]
    [InlineData(5130)]
    [InlineData(5216)]
    public void A_bell_let_go_a_little_too_low_for_the_table_stands_on_it_and_is_not_in_a_hand_behind_it(float x) =>
        town.UseMouse().Drag("waiter-bell").ToAFreeSpot().Drag("waiter-bell").To(x, 885).Expect("waiter-bell").In("cooks-table/top");

    [Fact]
    public void The_press_keeps_its_fruit_until_a_glass_is_there_and_takes_no_second_one()
    {
        // Without a glass the press refuses to work but keeps the apple, and while it holds one
        // fruit it refuses the next.
        town.Drag(GlassIn("press/slot")).ToAFreeSpot().Drag("apple").Onto("press").Tap("press").Heard("wrong").Expect("apple").In("press");
        town.Drag("strawberry").Onto("press").Heard("wrong").Expect("strawberry").IsWithinReach();

        town.Restart().Expect("apple").In("press");
        town.Drag(GlassIn("star-juicer/slot")).Onto("press/slot").Tap("press").Wait(1);
        Assert.Equal((1, "E8D77A"), Drink("press/slot"));
        town.WaitUntil(() => town.Expect("apple").IsWithinReach());
        // Once the apple is back in its place the press is empty again and takes the fruit it
        // refused before.
        town.Drag("strawberry").Onto("press").Expect("strawberry").In("press");
    }

    [Fact]
    public void Fruit_that_is_pressed_while_it_still_sinks_in_is_nowhere_until_it_is_back()
    {
        // The finger is lifted and the press tapped right after, with no wait in between, so the
        // apple has not yet sunk in when pressing begins.
        var apple = town.Drag("apple").Over(town.Find<IEntity>("press")).Finger.Lift().Find<IObject>("apple");
        town.Tap(town.Find<IObject>("press")).Wait(3);
        // Looks five times, half a second apart, since a single look could miss the apple flashing
        // up. Its top edge below -50 means that it is out of sight.
        for (int look = 0; look < 5; look++)
            Assert.True(town.Wait(0.5f).Find<IObject>("apple").Top < -50, $"it is seen at {apple.Position}");
        town.WaitUntil(() => town.Expect("apple").On("drinks-counter/middle"));
    }

    [Fact]
    public void The_star_juicer_works_by_itself_and_its_juice_colours_whoever_drinks_it()
    {
        // No tap is needed here, unlike at the press. The glass is now full, which is why the
        // lemon is refused.
        town.Drag("peach").Onto("star-juicer").Wait(4);
        Assert.Equal((1, "FFB27A"), Drink("star-juicer/slot"));
        // A full glass has to be taken first.
        town.Drag("lemon").Onto("star-juicer").Heard("wrong").Expect("lemon").IsWithinReach();

        var skin = town.Find<CharacterBehaviour>("fiorella").skinData.bodyColorHandler;
        var own = skin.bodySkinColor;
        town.Drag(GlassIn("star-juicer/slot")).HoldOver("fiorella/Mouth_Script", 3).LetGo().Wait(1);
        Assert.NotEqual(own, skin.bodySkinColor);
        // The colour wears off by itself, so the test waits for the skin to be as it was before
        // the drink.
        town.WaitUntil(() => Assert.Equal(own, skin.bodySkinColor));
    }

    [Fact]
    public void Whoever_leaves_while_the_juicer_whirls_finds_the_juice()
    {
        // Leaves 0.8 seconds after the lemon was let go. The glass must be full at once on return,
        // with no further waiting.
        town.Drag("lemon").Over(town.Find<IEntity>("star-juicer")).Finger.Lift().Wait(0.8f).Restart();
        Assert.Equal(1, Drink("star-juicer/slot").Level);
        town.Wait(6).Expect("lemon").IsWithinReach();
    }

    [Fact]
    public void The_elephant_fills_glasses_and_cups_and_gives_ice_cream_another_flavour_at_every_tap()
    {
        town.Tap("drinks-machine").Wait(2);
        Assert.Equal((1, Orangeade), Drink("drinks-machine/slot"));
        town.Drag(GlassIn("drinks-machine/slot")).ToAFreeSpot().Drag(Cup).Onto("drinks-machine/slot").Tap("drinks-machine").Wait(2);
        Assert.Equal((1, Orangeade), Drink("drinks-machine/slot"));

        town.Drag(GlassIn("drinks-machine/slot")).ToAFreeSpot().Drag("ice-cone").Onto("drinks-machine/slot");
        string plain = town.Find<IOIceCreamMonster>("ice-cone").GetSprite()!.Name;
        // A set keeps equal sprites once, so six entries after six taps mean that no flavour came
        // twice.
        HashSet<Sprite> flavours = [];
        for (int tap = 0; tap < 6; tap++) flavours.Add(town.Tap("drinks-machine").Find<IOIceCreamMonster>("ice-cone").GetSprite()!);
        Assert.Equal(6, flavours.Count);
        var last = town.Find<IOIceCreamMonster>("ice-cone").GetSprite()!.Name;
        Assert.Equal(last, town.Restart().Find<IOIceCreamMonster>("ice-cone").GetSprite()!.Name);
        // The eight seconds cover eating and growing again. The new ice cream has its first look,
        // not the flavour last chosen.
        town.Drag("ice-cone").HoldOver("fiorella/Mouth_Script", 0.5f).LetGo().Wait(8);
        Assert.Equal(plain, town.Find<IOIceCreamMonster>("ice-cone").GetSprite()!.Name);
    }

    /// <summary>
    /// Held for 0.3 seconds the kettle pours nothing that lasts, after 2 seconds the glass is full.
    /// It is carried away before it is let go, so it does not land on the glass.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0)]
    [InlineData(2, 1)]
    public void The_kettle_fills_a_glass_over_which_it_is_held_long_enough(float seconds, float level)
    {
        town.Drag("kettle").HoldOver("press/slot", seconds).Over(1700, 1000).LetGo().Wait(3);
        Assert.Equal(level, Drink("press/slot").Level);
        if (level == 1) Assert.Equal(Cocoa, Drink("press/slot").Colour);
    }

    [Fact]
    public void A_kettle_that_is_carried_past_a_full_glass_leaves_its_drink_alone()
    {
        town.Drag("peach").Onto("star-juicer").Wait(4).Drag("kettle").SweepAcross("star-juicer/slot").LetGo();
        Assert.Equal((1, "FFB27A"), Drink("star-juicer/slot"));
    }

    [Fact]
    public void What_is_let_go_on_the_bowl_of_batter_is_not_lost_behind_it()
    {
        town.UseMouse().Drag("broccoli").To(3850, 1035);
        // Makes sure that the case is the intended one: the broccoli lies lower than the bowl, and
        // so in front of it.
        Assert.True(town.Find<IObject>("broccoli").Bottom < town.Find<IObject>("mixing-bowl").Bottom);
        town.Expect("broccoli").IsWithinReach();
    }

    [Fact]
    public void The_knife_cuts_bread_where_it_lies()
    {
        town.Drag("cooks-knife").HoldOver("bread", 1).LetGo().Heard("chopping").Expect("bread-cut").IsWithinReach();
        town.Expect("cooks-knife").Shows("knife");
    }

    [Fact]
    public void A_pie_comes_out_of_the_oven_baked_and_stays_so_even_if_the_child_leaves_meanwhile()
    {
        town.Tap("cold-store/door").Wait(1).Drag("heart-pie").Over(town.Find<IEntity>("range-oven")).Finger.Lift().Wait(2);
        town.Expect("heart-pie").IsShutAway();
        // A busy oven does not open when tapped and takes no second food.
        town.Tap(town.Find<IObject>("range-oven")).Heard("tap");
        town.Drag("carrot").Onto("range-oven").Heard("wrong");
        // Leaves in the middle of baking. The pie must be done on return and, after the later
        // restart, still be baked and at its full size.
        town.LeaveAndReturn().Settle().Wait(1.5f).Expect("heart-pie").IsWithinReach();
        Assert.True(town.Find<CookedFood_Gk>("heart-pie").IsCooked);
        town.Drag("heart-pie").Onto("cooks-table/top").Restart();
        Assert.True(town.Find<CookedFood_Gk>("heart-pie").IsCooked);
        Assert.Equal(Vector2.One, town.Find<IObject>("heart-pie").LocalScale);
        town.Drag("cooks-knife").HoldOver("heart-pie", 1).LetGo().Expect("heart-pie-slice").IsWithinReach();
        // The next pie is raw again.
        town.Wait(6);
        Assert.False(town.Find<CookedFood_Gk>("heart-pie").IsCooked);
    }

    [Fact]
    public void Plain_food_browns_in_the_oven_and_a_burger_is_refused()
    {
        town.Drag("potato").Onto("range-oven").WaitUntil(() => town.Heard("oven-bell")).Expect("potato-cooked").IsWithinReach();
        // Brown is a tint in which a red of 1 means not browned at all, so baking has to lower it,
        // but not too far.
        Assert.InRange(town.Find<IOEatable>("potato-cooked").Brown.R, 0.7f, 0.81f);
        town.Drag("potato-cooked").Onto("cooks-table/top");
        var burger = AssetLoader.instance.LoadAssetByGUID<IObject>("food/burger")!;
        // The burger is put into the kitchen by the test and then released like something let go
        // by a hand, so that it settles before it is dragged.
        town.Scene.Spawn(burger, town.Find<IObject>("waiter-bell").Position).OnReleased();
        town.Settle().Drag("burger").Onto("range-oven").Heard("wrong").Expect("burger").IsWithinReach();
        foreach (string stove in (string[])["pan-stove", "pot-stove"]) town.Drag("peach").Onto(stove).Heard("wrong");
    }

    [Fact]
    public void An_orange_let_go_before_the_ice_cream_stays_out_of_the_press_beside_it() =>
        town.UseMouse().Drag("orange").To(1020, 660).Expect("orange").On("drinks-counter/top");

    [Fact]
    public void An_eaten_egg_comes_back_beside_whatever_lies_on_its_plate_by_now()
    {
        var plate = town.Find<IObject>("fried-egg").Parent!;
        town.Drag("fried-egg").HoldOver("basile/Mouth_Script", 1).LetGo().Drag("potato").Onto(plate).Wait(8);
        var (egg, potato) = (town.Find<IObject>("fried-egg"), town.Find<IObject>("potato"));
        Assert.Equal((plate, plate), (egg.Parent, potato.Parent));
        // Half the difference of the summed edges is the distance between the two centres. It must
        // exceed a third of the potato's width.
        Assert.True(Math.Abs(egg.Left + egg.Right - potato.Left - potato.Right) / 2 > potato.Width / 3, "one hides the other");
    }

    [Fact]
    public void What_grows_again_in_the_open_oven_is_not_baked_by_the_next_visit()
    {
        town.Drag("jam").Onto("range-oven").Settle().LeaveAndReturn();
        // The jam was last put down in the oven, so that is where it grows again after being
        // eaten. Growing there must not count as being put in to bake.
        town.Drag("jam").HoldOver("fiorella/Mouth_Script", 3).LetGo().WaitUntil(() => town.Expect("jam").In("range-oven"));
        var story = town.Story();
        // Another visit may change nothing in the story, and a red of 1 shows that the jam stayed
        // unbrowned.
        town.LeaveAndReturn().Wait(5).AssertStoryIs(story);
        Assert.Equal(1, town.Find<IOEatable>("jam").Brown.R);
    }

    [Fact]
    public void A_plate_held_to_a_mouth_feeds_and_stays_in_the_hand()
    {
        var plate = (FoodPlate)town.Find<IObject>("fried-egg").Parent!;
        town.Drag(plate).HoldOver("fiorella/Mouth_Script", 0.3f).LetGo();
        Assert.Equal("fiorella", Assert.IsType<CharacterHand>(plate.Parent).character.Name);
        Assert.Empty(plate.Child);
    }

    [Fact]
    public void Whoever_has_both_hands_full_eats_one_thing_from_a_plate_and_lets_it_go()
    {
        var plate = (FoodPlate)town.Find<IObject>("fried-egg").Parent!;
        // Now the plate holds two things and both hands are taken. One of the two is eaten, and
        // the plate cannot be gripped, so it ends up in no hand.
        town.Drag("strawberry").Onto(plate).Drag("waiter-bell").Onto("fiorella/LHand_Script").Drag("apple").Onto("fiorella/RHand_Script");
        town.Drag(plate).HoldOver("fiorella/Mouth_Script", 0.3f).LetGo();
        Assert.IsNotType<CharacterHand>(plate.Parent);
        Assert.Single(plate.Child);
    }

    [Fact]
    public void The_penguin_in_the_cold_store_shows_her_chick_to_whoever_feeds_her()
    {
        town.Tap("cold-store/door").Wait(1).Expect("cold-store").Hides("chick");
        town.Drag("fish").Onto("cold-store/beak").Wait(1).Heard("penguin").Expect("cold-store").Shows("chick");
    }

    /// <summary>
    /// Takes a cup that stands on something named "top", which leaves out cups that are held or
    /// stand in a machine.
    /// </summary>
    Cup_Gk Cup => town.Scene.Things.OfType<Cup_Gk>().First(cup => cup.Parent?.Name == "top");

    /// <summary>
    /// Needs a glass in the slot: GetBelow gives null for an empty one, and the test then fails
    /// where the glass is used. Cups are found here too.
    /// </summary>
    IOGlass GlassIn(string slot) => town.Find<IEntity>(slot).Node.GetBelow<IOGlass>()!;

    (float Level, string Colour) Drink(string slot) => (GlassIn(slot).fillerRenderer.fill, GlassIn(slot).fillerRenderer.tint.ToHex()[..6]);
}
