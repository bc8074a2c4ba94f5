/*
 * Plays the restaurant terrace through simulated fingers: food is laid on the fires, fed to the
 * pelican or put into glasses, and then the tests ask where it lies, whether it is cooked and
 * which clip or sound plays. xUnit makes a new instance of the class for each test case, so each
 * has its own town, opened by the field and closed by Dispose. Chained calls act in the order
 * written on that one town. The helpers at the end look things up by name at each call, so they
 * also answer correctly after a restart.
 */
using Wuvi.Kit.Cooking;
using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;

namespace Wuvi.Tests.Play.Worlds.Restaurant;

public sealed class TerraceTests : IDisposable
{
    readonly Playtime town = Town.Open("restaurant/terrace").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void What_is_made_for_the_grill_comes_off_by_itself_and_stays_grilled()
    {
        LayOn("skewer", "dragon-grill/fire").Wait(2);
        Assert.False(IsCooked("skewer"));
        town.Expect("dragon-grill/fire").Plays("Cooking_iDLE");
        // WaitUntil repeats the expectation until it holds, so the end of the grilling is
        // recognised by the clip and not by a fixed time.
        town.WaitUntil(() => town.Expect("dragon-grill/fire").Plays("idle")).Expect("skewer").On("dragon-grill/grate");
        Assert.True(IsCooked("skewer"));
        town.Restart().Expect("skewer").On("dragon-grill/grate");
        Assert.True(IsCooked("skewer"));
        town.Drag("skewer").Onto("ruslan/LHand_Script").Restart().Expect("skewer").In("ruslan/LHand_Script");
        Assert.True(IsCooked("skewer"));
    }

    [Fact]
    public void What_is_let_go_on_the_very_bars_is_grilled_too()
    {
        town.UseMouse().Drag("steak").To(300, 740).Wait(5).Expect("steak").On("dragon-grill/grate");
        Assert.True(IsCooked("steak"));
    }

    [Fact]
    public void Food_that_is_taken_off_too_soon_stays_raw_and_begins_anew()
    {
        LayOn("steak", "dragon-grill/fire").Wait(2);
        town.Drag("steak").ToAFreeSpot().Wait(3);
        Assert.False(IsCooked("steak"));
        // The first stay of 2 must not be credited: carried over, it would make 4.5 with this one.
        LayOn("steak", "dragon-grill/fire").Wait(2.5f);
        Assert.False(IsCooked("steak"));
    }

    [Fact]
    public void Whoever_leaves_in_mid_grilling_finds_it_done()
    {
        LayOn("prawn", "dragon-grill/fire").Wait(1).LeaveAndReturn().Wait(4).Expect("prawn").On("dragon-grill/grate");
        Assert.True(IsCooked("prawn"));
    }

    [Theory]
    [InlineData("dragon-grill/fire", "dragon-grill/grate")]
    [InlineData("bonfire", "bonfire")]
    public void Any_food_is_cooked_over_a_fire(string fire, string holder)
    {
        // A cooked apple is a different thing with its own name, not an apple with IsCooked set,
        // so the test asks for the new name instead of calling IsCooked.
        town.Drag("apple").Onto(fire).Wait(6).Expect("apple-cooked").In(holder);
        town.Restart().Expect("apple-cooked").In(holder);
    }

    [Fact]
    public void What_was_left_half_roasted_is_done_after_a_restart()
    {
        LayOn("corn-stick", "bonfire").Wait(1).Restart().Wait(6);
        Assert.True(IsCooked("corn-stick"));
    }

    [Fact]
    public void The_bonfire_roasts_two_things_side_by_side_and_a_third_one_after_them()
    {
        LayOn("corn-stick", "bonfire");
        LayOn("skewer", "bonfire").Wait(0.5f).Drag("prawn").Onto("bonfire").Heard("wrong");
        town.Expect("prawn").OnTheFloor();
        // The restart falls into the middle of the roasting, so both the two places and the
        // unfinished cooking have to come out of the saved state.
        town.Wait(1).Restart().Wait(6);
        Assert.True(IsCooked("corn-stick") && IsCooked("skewer"));
        Assert.True(Math.Abs(town.Find<IObject>("corn-stick").Position.X - town.Find<IObject>("skewer").Position.X) > 1);
        town.Drag("prawn").Onto("bonfire");
        // Now that both are done, the prawn is let in and one of them makes room, which leaves
        // exactly one of the two with the fire as its parent.
        Assert.Equal(1, new[] { "corn-stick", "skewer" }.Count(food => town.Find<IObject>(food).Parent is BonFire));
    }

    [Fact]
    public void However_often_the_rooms_own_food_is_roasted_it_does_not_heap_up()
    {
        // Eleven apples are roasted and the test removes none, so a count of at most 8 shows that
        // the room clears some away itself. Those of the even rounds are carried off, the others
        // stay where they were cooked.
        for (int round = 0; round < 11; round++)
        {
            town.Drag("apple").Onto("dragon-grill/fire").Wait(10);
            if (round % 2 == 0) town.Drag("newest apple-cooked").ToAFreeSpot();
        }
        Assert.InRange(town.HowMany("apple-cooked"), 2, 8);
        town.Expect("apple").IsWithinReach();
    }

    [Fact]
    public void The_pelican_steals_whatever_lies_in_his_dish_unless_somebody_is_quicker()
    {
        LayOn("prawn", "pelican/dish");
        LayOn("banana", "pelican/dish").Wait(1).Drag("banana").ToAFreeSpot();
        town.Expect("banana").OnTheFloor();
        Assert.Equal(0, town.HowMany("prawn"));
        // A single gulp, for the prawn, shows that the banana was not swallowed as well.
        town.Heard("gulp", times: 1).WaitUntil(() => town.Expect("prawn").IsWithinReach());
    }

    [Fact]
    public void What_comes_into_the_pelicans_dish_lies_beside_what_is_there()
    {
        foreach (string food in (string[])["apple", "banana"]) LayOn(food, "pelican/dish").Wait(0.5f);
        town.WaitUntil(() => Assert.Equal(0, town.HowMany("apple")));
        LayOn("pineapple", "pelican/dish").Wait(0.5f);
        Assert.True(Math.Abs(town.Find<IObject>("pineapple").Position.X - town.Find<IObject>("banana").Position.X) > 0.4f);
    }

    [Fact]
    public void The_pelican_has_not_forgotten_tomorrow_what_lies_in_his_dish()
    {
        foreach (string food in (string[])["apple", "banana"]) LayOn(food, "pelican/dish");
        town.Restart().Heard("gulp");
    }

    [Fact]
    public void Every_tap_gives_the_pelican_another_idea_and_he_calms_down_after_each()
    {
        town.Restart().Tap("pelican").Expect("pelican").Plays("Bird_Tap 2");
        town.Restart().Wait(5.5f);
        foreach (string idea in (string[])["Bird_Tap 4", "Bird_Tap 5", "Bird_Tap 6", "Bird_Tap 1"])
        {
            town.Tap("pelican").Expect("pelican").Plays(idea);
            town.Wait(2.8f);
        }
        // Across the second restart the taps have given 2, 4, 5, 6 and 1, so these three come
        // round to 2, 4 and 5, and only the last is checked.
        town.Wait(16).Tap("pelican").Wait(6).Tap("pelican").Wait(5).Tap("pelican").Expect("pelican").Plays("Bird_Tap 5");
        town.WaitUntil(() => town.Expect("pelican").Plays("Bird_Tap 1"));
    }

    [Fact]
    public void A_full_glass_gets_one_topping_of_each_kind_and_keeps_them()
    {
        var glass = town.Find<IOGlass>("orange-barrel/slot");
        town.Drag(town.Find<IOGlass>("croc-juicer/slot")).Onto("octopus-bar/slot").Tap("octopus-bar/lemon").Heard("wrong").Wait(2);
        Assert.Empty(Toppings("octopus-bar/slot"));
        town.Drag(town.Find<IOGlass>("octopus-bar/slot")).ToAFreeSpot();

        town.Tap("orange-barrel").Wait(3).Drag(glass).Onto("octopus-bar/slot");
        foreach (string topping in (string[])["lemon", "ice"]) town.Tap($"octopus-bar/{topping}").Wait(1.5f);
        // Lemon is offered a second time, now by dragging: four attempts must leave three
        // toppings.
        foreach (string topping in (string[])["lemon", "mint"]) town.Drag($"octopus-bar/{topping}").Onto("octopus-bar/slot").Wait(1.5f);
        Assert.Equal(["IOIceCube", "IOLemon", "IOMintLeaves"], Toppings("octopus-bar/slot"));
        town.Drag(glass).Onto("juice-counter/top").Restart();
        Assert.Equal(["IOIceCube", "IOLemon", "IOMintLeaves"], Toppings("juice-counter/top"));
    }

    [Fact]
    public void There_is_something_to_do_for_everybody()
    {
        town.Drag("yara").Onto("grape-tub/treader").Heard("treading").Expect("yara").Plays("restaurant/treading");
        town.Drag("milo").Onto("hammock/bed").Expect("milo").In("hammock/bed");
        town.Tap("hedgehog-stones").WaitUntil(() => town.Expect("marshmallows").OnTheFloor());
    }

    Playtime LayOn(string food, string fire) => town.Drag(food).Over(town.Find<IEntity>(fire)).Finger.Lift();

    bool IsCooked(string food) => town.Find<CookableFood>(food).IsCooked;

    /// <summary>
    /// Sorting makes the result independent of the order of the nodes. Duplicates are kept, so a
    /// second lemon would appear as a second IOLemon and fail the comparison.
    /// </summary>
    IEnumerable<string> Toppings(string place) =>
        town.Find<IEntity>(place).Node.GetAllBelow<Topping>().Select(topping => topping.GetType().Name).Order();
}
