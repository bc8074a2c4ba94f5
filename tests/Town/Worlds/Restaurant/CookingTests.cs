/*
 * Plays the kitchen's pan and pot as a child would, with drags and taps, and checks counts, sprite
 * names and sounds. xUnit builds a new instance for every test case, so each one starts in a
 * freshly opened kitchen in the field town, which Dispose closes. A test first taps a stove and
 * waits for its panel, then switches it on, puts ingredients in and serves. The dish that comes
 * out is recognised by the name of its sprite, which Look reads.
 */
using Wuvi.Characters.Parts;
using Wuvi.Kit.Panels;
using Wuvi.Worlds.Restaurant;
using Wuvi.Worlds.Restaurant.Cooking;

namespace Wuvi.Tests.Play.Worlds.Restaurant;

public sealed class CookingTests : IDisposable
{
    readonly Playtime town = Town.Open("restaurant/kitchen").Wait(2.5f);

    /// <summary>
    /// Looked up anew at every use, so a test can go on using it after the kitchen was left and
    /// entered again.
    /// </summary>
    CookingPan Pan => town.Find<CookingPan>("pan-panel/pan");

    CookingPan Pot => town.Find<CookingPan>("pot-panel/pot");

    CookedFood_Gk Dish => (CookedFood_Gk)town.Newest("pan-dish");

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_pan_takes_three_ingredients_in_their_order_and_the_dish_keeps_its_look()
    {
        // Real food cooks there by itself, if it can.
        town.Drag("pineapple").To(2160, 670).Heard("wrong").Expect("pineapple").IsWithinReach();
        town.Drag("potato").To(2160, 670).WaitUntil(() => town.Expect("potato-cooked").On("pan-stove/top").IsWithinReach());
        // Clears the stove, because the pan's own dish is expected on the same top further down.
        town.Drag("potato-cooked").ToAFreeSpot();
        town.Tap("pan-stove").Wait(1.2f);
        // Two different refusals: the tomato comes while the pan is off, the egg comes first into
        // a pan that is on. The same egg is taken once the tomato is in.
        PutIn("tomato").Heard("wrong");
        town.Tap("pan-panel/switch");
        PutIn("egg").Heard("wrong");
        Assert.Equal(0, Pan.Count);

        PutIn("tomato");
        PutIn("egg");
        Assert.Equal(("restaurant/pan-portions#egg-raw", 2), (Portion("egg").sprite!.Name, Pan.Count));
        town.WaitUntil(() => Assert.Equal("restaurant/pan-portions#egg-done", Portion("egg").sprite!.Name));
        PutIn("salt");
        Assert.InRange(Portion("salt").tint.A, 0.5f, 1);
        // Salt fades from view but goes on counting as the third ingredient, so the second salt is
        // refused and the count stays 3.
        town.WaitUntil(() => Assert.Equal(0, Portion("salt").tint.A));
        PutIn("salt").Heard("wrong");
        Assert.Equal(3, Pan.Count);

        town.Tap("pan-panel/serve").Wait(1.2f).Heard("dish-ready").Expect("pan-dish").On("pan-stove/top");
        Assert.Equal((0, "restaurant/pan-eggs#body"), (Pan.Count, Look(Dish)));
        town.Drag("pan-dish").Onto("cooks-table/top").Restart();
        Assert.Equal("restaurant/pan-eggs#body", Look(Dish));
        town.Drag("cooks-knife").HoldOver("pan-dish", 1).LetGo().Expect("pan-eggs-cut").IsWithinReach();
        town.Drag("pan-eggs-cut").HoldOver("fiorella/Mouth_Script", 0.5f).LetGo().Expect("pan-eggs-cut").IsGone();
    }

    /// <summary>
    /// The mushroom always goes in first, so the second ingredient alone makes the difference. With
    /// null nothing follows it, and the mushroom by itself gives "pan-vegetables".
    /// </summary>
    [Theory]
    [InlineData(null, "vegetables")]
    [InlineData("corn", "popcorn")]
    [InlineData("fish", "fish")]
    [InlineData("noodle-box", "noodles")]
    public void The_second_ingredient_decides_on_the_dish(string? second, string dish)
    {
        town.Tap("pan-stove").Wait(1.2f).Tap("pan-panel/switch");
        PutIn("mushroom");
        if (second == "noodle-box")
        {
            // Let go beside the pan, a portion goes back into its box.
            Pull().MoveTo(At("pan-panel/fish"), 8).Lift().Wait(1);
            Assert.Equal((1, 0), (Pan.Count, town.HowMany("noodle-nest")));
            // The same pull, now ending over the pan, raises the count from 1 to 2. In both cases
            // no loose noodle nest may be left over.
            Pull().MoveTo(At("pan-panel/pan"), 8).Lift().Wait(1);
            Assert.Equal((2, 0), (Pan.Count, town.HowMany("noodle-nest")));
        }
        else if (second != null) PutIn(second);
        town.Tap("pan-panel/serve").Wait(1.2f);
        Assert.Equal($"restaurant/pan-{dish}#body", Look(Dish));
        // Whoever holds it takes it along as it is.
        town.Drag("pan-dish").Onto("fiorella/LHand_Script").Restart();
        Assert.Equal(("fiorella", $"restaurant/pan-{dish}#body"), (((CharacterHand)Dish.Parent!).character.Name, Look(Dish)));

        Finger Pull() => town.Hand.Press(At("pan-panel/noodle-box"));
    }

    /// <summary>
    /// The steps hold one number more than there are ingredients, since the first is read before
    /// anything is put in. For the soup, light 0 asks for the tomato, then light 2 for the onion,
    /// and so on.
    /// </summary>
    [Theory]
    [InlineData("soup", "tomato onion water egg spice", 0, 2, 3, 5, 4, 4)]
    [InlineData("noodle-soup", "broccoli noodles mushroom water spice egg", 0, 1, 2, 3, 4, 5, 6)]
    public void The_pot_asks_for_the_ingredients_of_the_chosen_dish_one_by_one(string dish, string ingredients, params int[] steps)
    {
        town.Tap("pot-stove").Wait(1.2f).Tap($"pot-panel/{dish}").Tap("pot-panel/switch");
        List<int> lit = [Lit()];
        foreach (string ingredient in ingredients.Split(' '))
        {
            town.Drag($"pot-panel/{ingredient}").Onto(Pot);
            lit.Add(Lit());
        }
        Assert.Equal(steps, lit);
        // By now it is too late for another dish.
        town.Tap("pot-panel/omelette").Heard("wrong").Tap("pot-panel/serve").Wait(1.2f).Expect("pan-dish").On("pot-stove/top");
        Assert.Equal($"restaurant/pan-{dish}#body", Look(Dish));

        // Gives the lowest light that is on, or 6 if all six are off. The appended 6 lets First
        // always find something, and as it is tested first, no node "light6" is ever looked up.
        int Lit() => Enumerable.Range(0, 6).Append(6).First(place => place == 6 || town.Node($"pot-panel/light{place}").ActiveSelf);
    }

    [Fact]
    public void A_pan_that_is_left_in_the_middle_cooks_on_and_a_new_visit_begins_anew()
    {
        town.Tap("pan-stove").Wait(1.2f).Tap("pan-panel/switch");
        PutIn("onion");
        PutIn("fish");
        town.Find<GamePanel>("pan-panel").Close();
        town.Wait(5).Expect("pan-stove").Plays("anim2").Shows("flames");
        town.Tap("pan-stove").Wait(1.2f);
        // The fish went in just before the panel was closed, so its finished look shows that
        // cooking went on behind the closed panel.
        Assert.Equal(("restaurant/pan-portions#fish-done", 2), (Portion("fish").sprite!.Name, Pan.Count));

        // The finger is not lifted here, so the visit ends with the cheese still in the hand.
        town.Drag("pan-panel/cheese").Over(1000, 300);
        town.LeaveAndReturn();
        Assert.Equal((false, 0), (Pan.turnedOn, Pan.Count));
        town.Tap("pan-stove").Wait(1.2f).Tap("pan-panel/switch");
        PutIn("onion");
        Assert.Equal(1, Pan.Count);
    }

    [Theory]
    [InlineData("pan")]
    [InlineData("pot")]
    public void Ten_quick_taps_on_everything_jam_nothing(string stove)
    {
        var panel = town.Find<GamePanel>($"{stove}-panel");
        for (int round = 0; round < 3; round++)
        {
            town.Look(2560);
            TapTenTimes($"{stove}-stove");
            town.Wait(1.2f);
            foreach (string part in new[] { "switch", stove, "egg", "serve" }) TapTenTimes($"{stove}-panel/{part}");
            town.Wait(1.5f);
            Assert.False(panel.IsOpen);
        }
        // The pot always serves the dish that is chosen, an empty pan none.
        Assert.Equal(stove == "pot" ? 3 : 0, town.HowMany("pan-dish"));
        foreach (var dish in town.Things.OfType<CookedFood_Gk>().Where(dish => dish.Name == "pan-dish"))
            Assert.True(dish.TouchCollider.IsLive);
    }

    void TapTenTimes(string name)
    {
        // The point is taken once, before the first tap. If that tap opens or closes a panel, the
        // other nine land on whatever is at that spot by then.
        var point = At(name);
        for (int tap = 0; tap < 10; tap++)
        {
            town.Hand.Press(point).Lift();
            town.Tick(4);
        }
    }

    static string Look(CookedFood_Gk dish) => dish.GetSprite()!.Name;

    Playtime PutIn(string ingredient) => town.Drag($"pan-panel/{ingredient}").Onto(Pan);

    /// <summary>
    /// Needs a portion that is already in the pan: First throws if there is none, so a missing
    /// portion fails the test here.
    /// </summary>
    SpriteRenderer Portion(string ingredient) =>
        Pan.placePos.GetAllBelow<FoodMinigame>().First(food => food.Name == $"{ingredient}-portion").Get<SpriteRenderer>()!;

    /// <summary>In the view.</summary>
    Vector2 At(string part) => town.Scene.Camera.ToView(town.Find<IObject>(part).MainCollider.Bounds.Centre);
}
