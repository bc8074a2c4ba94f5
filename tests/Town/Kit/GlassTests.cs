/*
 * Fills, drinks, empties and garnishes glasses in a room where a juicer, a lemonade jar, a sink
 * and a dustbin stand ready. Open builds that room around the things and people a test names, At
 * writes one such thing, and Level reads how full a vessel is, from 0 to 1. Most of the checks
 * compare level and colour before and after a step, so waits must be long enough for the pouring
 * or drinking to end, or short enough to interrupt it.
 */
using Wuvi.Characters;
using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;

namespace Wuvi.Tests.Play.Kit;

public class GlassTests
{
    const string Lemonade = "#FFD54A", Water = "#8FD0F2", OrangeJuice = "#FFA63D";

    /// <summary>
    /// Both arguments are pieces of JSON that go between the brackets of a list, so without people
    /// the list is simply empty.
    /// </summary>
    static Playtime Open(string things, string people = "") => Fixtures.OpenRoom($$"""
        "fixed": [{ "is": "apartment/drinks-bar", "at": [700, 910] }, { "is": "apartment/juicer", "at": [560, 722], "z": 0.8 },
                  { "is": "apartment/lemonade-jar", "at": [800, 722], "z": 0.8 }, { "is": "apartment/sink", "at": [1200, 910] },
                  { "is": "kit/dustbin", "at": [1500, 912] }],
        "things": [{{things}}], "people": [{{people}}]
        """).Wait(2.5f);

    static string At(string thing, int x) => $$"""{ "is": "{{thing}}", "at": [{{x}}, 1100] }""";

    /// <summary>
    /// A filler tells its level itself, while a glass keeps it in its renderer. Another kind of
    /// vessel fails at the cast.
    /// </summary>
    static float Level(Playtime town, string vessel = "glass") =>
        town.Find<IOSimple>(vessel) switch { IOFiller filler => filler.GetFilledValue, var glass => ((IOGlass)glass).fillerRenderer.fill };

    [Fact]
    public void An_orange_is_pressed_into_the_glass_and_drunk_sip_by_sip_and_the_rest_is_there_tomorrow()
    {
        using var town = Open($"{At("kit/glass", 300)}, {At("food/orange", 450)}", """{ "is": "people/ana", "at": [1800, 1100] }""");
        town.Drag("glass").Onto("juicer/slot").Expect("glass").In("juicer/slot");
        // Standing in the slot fills nothing; the orange has to come first.
        Assert.Equal(0, Level(town));
        town.Drag("orange").Onto("juicer").Wait(2).Heard("juicer-press").Expect("glass/filler").HasColour(OrangeJuice);
        Assert.Equal(1, Level(town));
        town.Restart().Expect("glass").In("juicer/slot");

        // A tenth of a second at the mouth gives a sip, so the level must end between empty and
        // full.
        town.Drag("glass").HoldOver("ana/Mouth_Script", 0.1f).LetGo().Heard("drink").Drag("glass").ToAFreeSpot();
        float left = Level(town);
        Assert.InRange(left, 0.05f, 0.9f);
        town.Restart().Expect("glass/filler").HasColour(OrangeJuice);
        // The level is compared with a tolerance of 0.001, which leaves room for rounding when it
        // is saved and read.
        Assert.Equal(left, Level(town), 0.001f);
        town.Drag("glass").HoldOver("ana/Mouth_Script", 3).LetGo();
        Assert.Equal(0, Level(town));
        // The pressed orange is not used up but lies within reach again.
        town.Expect("orange").IsWithinReach();
    }

    [Fact]
    public void A_tap_gives_its_colour_to_what_is_in_the_glass_and_never_fills_it()
    {
        using var town = Open(At("kit/glass", 300));
        town.Drag("glass").Onto("lemonade-jar/slot").Tap("lemonade-jar").Wait(6).Expect("glass/filler").HasColour(Lemonade);
        // The water recolours the lemonade while the level stays at 1.
        town.Drag("glass").Onto("sink/basin").Tap("sink/tap").Wait(3).Expect("glass/filler").HasColour(Water);
        Assert.Equal(1, Level(town));
        // The bin empties the glass. Back in the basin it takes the colour of water, yet its level
        // stays 0, so the tap changes colour and never level.
        town.Drag("glass").Onto("dustbin").WaitUntil(() => town.Expect("glass").IsWithinReach()).Drag("glass").Onto("sink/basin").Wait(3)
            .Expect("glass/filler").HasColour(Water);
        Assert.Equal(0, Level(town));
    }

    [Fact]
    public void A_bottle_of_juice_leans_over_a_glass_and_fills_it_but_no_tumbler()
    {
        using var town = Open($"{At("kit/glass", 300)}, {At("kit/tumbler", 1700)}, {At("kit/grape-flask", 1000)}");
        // The drag is kept, not let go, so that the same bottle moves on from the tumbler to the
        // glass in one gesture.
        var bottle = town.Drag("grape-flask").HoldOver("tumbler", 2);
        Assert.Equal(0, Level(town, "tumbler"));
        bottle.HoldOver("glass", 3).LetGo().Heard("pour").Expect("glass/filler").HasColour("#A06CC0");
        // Besides the full glass, the turn of 0 shows that the bottle stands upright again once it
        // is let go.
        Assert.Equal((1, 0), (Level(town), town.Find<IORotatingFiller>("grape-flask").renderer.Node.Flourish.Turn));
    }

    [Theory]
    [InlineData("juicer", true)]
    [InlineData("lemonade-jar", false)]
    public void Whoever_leaves_while_it_pours_finds_the_glass_full_and_the_machine_ready(string machine, bool presses)
    {
        using var town = Open($"{At("kit/glass", 300)}, {At("food/orange", 450)}");
        town.Drag("glass").Onto(machine + "/slot");
        // Both branches stop shortly after the pouring was set off, so that the restart falls in
        // the middle of it.
        if (presses) town.Drag("orange").Over(town.Find<IEntity>(machine)).Finger.Lift().Wait(0.3f);
        else town.Tap(machine).Tick(5);
        town.Restart();
        // The interrupted pouring counts as finished: the glass is full, and there is still just
        // one.
        Assert.Equal((1, 1), (Level(town), town.HowMany("glass")));
        // The juicer gets no second orange here, so its tap fills the glass only because the fruit
        // from before the restart still counts.
        town.Drag("glass").Onto("dustbin").Wait(9).Drag("glass").Onto(machine + "/slot").Tap(machine).Wait(3);
        Assert.Equal(1, Level(town));
    }

    [Fact]
    public void A_glass_that_is_taken_away_while_it_fills_is_not_lost_and_the_jar_serves_the_next()
    {
        using var town = Open($"{At("kit/glass", 300)}, {At("kit/tumbler", 1700)}");
        town.Drag("glass").Onto("lemonade-jar/slot").Tap("lemonade-jar").Wait(0.2f);
        // The glass leaves after 0.2 seconds of filling and comes back, and the jar must start
        // again and fill it within two seconds.
        town.Drag("glass").ToAFreeSpot().Drag("glass").Onto("lemonade-jar/slot").Tap("lemonade-jar").Wait(2);
        Assert.Equal(1, Level(town));
        town.Drag("glass").ToAFreeSpot().Drag("tumbler").Onto("lemonade-jar/slot").Heard("wrong");
        // The cast gives null for no parent and for a parent of another kind, so the check fails
        // just when a mug holder has the tumbler.
        Assert.Null(town.Find<IObject>("tumbler").Parent as IEMugHolder);
    }

    [Fact]
    public void A_lemonade_that_was_half_drunk_stays_so_and_an_empty_one_is_filled_again()
    {
        using var town = Open(At("garden/lemonade", 300), """{ "is": "people/ana", "at": [1800, 1100] }""");
        town.Drag("lemonade").HoldOver("ana/Mouth_Script", 0.1f).LetGo().Drag("lemonade").ToAFreeSpot();
        float left = Level(town, "lemonade");
        Assert.InRange(left, 0.05f, 0.9f);
        // Eight seconds pass after the restart to show that a half-drunk lemonade does not fill up
        // by itself.
        Assert.Equal(left, Level(town.Restart().Wait(8), "lemonade"), 0.001f);
        town.Drag("lemonade").Onto("dustbin");
        Assert.Equal(0, Level(town, "lemonade"));
        // Once empty it does fill again, without a machine.
        town.WaitUntil(() => Assert.Equal(1, Level(town, "lemonade")));
        // Still at her mouth it is filled again, and drunk empty once more.
        town.Drag("lemonade").HoldOver("ana/Mouth_Script", 3);
        // She goes on drinking while it fills, so exactly 1 might never be seen and 0.8 is enough.
        town.WaitUntil(() => Assert.InRange(Level(town, "lemonade"), 0.8f, 1)).Expect("lemonade/filler").HasColour("#FFC94D");
        town.WaitUntil(() => Assert.Equal(0, Level(town, "lemonade")));
    }

    [Fact]
    public void The_juicer_says_no_to_a_cookie_pours_nothing_before_it_had_fruit_and_a_magical_juice_colours_whoever_drinks_it()
    {
        using var town = Open($"{At("kit/glass", 300)}, {At("food/cookie", 450)}, {At("food/orange", 600)}",
            """{ "is": "people/ana", "at": [1800, 1100] }""");
        town.Drag("cookie").Onto("juicer").Heard("wrong").Expect("cookie").IsWithinReach();
        // No fruit has gone in yet, so the tap must leave the glass empty.
        town.Drag("glass").Onto("juicer/slot").Tap("juicer").Wait(3);
        Assert.Equal(0, Level(town));
        // The flag is set directly and a restart follows before she drinks, so it must be saved
        // with the glass to have an effect.
        town.Drag("orange").Onto("juicer").Wait(3).Find<IOGlass>("glass").isMagicalJuice = true;
        var skin = town.Restart().Find<CharacterBehaviour>("ana").skinData.bodyColorHandler;
        // Her own colour is noted before the drink, to compare with the change and with its
        // wearing off.
        var own = skin.bodySkinColor;
        town.Drag("glass").HoldOver("ana/Mouth_Script", 3).LetGo().Wait(2);
        Assert.NotEqual(own, skin.bodySkinColor);
        town.WaitUntil(() => Assert.Equal(own, skin.bodySkinColor));
    }

    [Theory]
    [InlineData("ana/Mouth_Script")]
    [InlineData("ana/LHand_Script")]
    public void A_magical_juice_works_from_any_hand_and_whoever_leaves_meanwhile_comes_back_as_she_was(string place)
    {
        using var town = Open(At("kit/glass", 300), """{ "is": "people/ana", "at": [1800, 1100] }""");
        // The character is looked up at each call, because after leaving and returning there is a
        // new one.
        Tint Skin() => town.Find<CharacterBehaviour>("ana").skinData.bodyColorHandler.bodySkinColor;
        var own = Skin();
        town.Drag("glass").Onto("lemonade-jar/slot").Tap("lemonade-jar").Wait(3).Find<IOGlass>("glass").isMagicalJuice = true;
        town.Drag("glass").HoldOver(place, 1).LetGo().Wait(4);
        Assert.NotEqual(own, Skin());
        // She leaves while the colour is still changed, and it must not be saved as her own.
        town.LeaveAndReturn();
        Assert.Equal(own, Skin());
    }

    [Fact]
    public void Of_each_topping_a_glass_takes_one_and_the_ice_is_gone_when_the_drink_has_sunk()
    {
        using var town = Open(At("kit/glass", 300), """{ "is": "people/ana", "at": [1800, 1100] }""");
        var glass = town.Drag("glass").Onto("lemonade-jar/slot").Tap("lemonade-jar").Wait(3).Find<IOGlass>("glass");
        // The second lemon slice is the one that must be turned away: four are offered and three
        // stay.
        foreach (string topping in (string[])["lemon-slice", "lemon-slice", "ice-cube", "mint-leaves"])
            glass.AddToppings(town.Scene.Spawn(AssetLoader.instance.LoadAssetByGUID<IObject>("kit/" + topping)!, default));
        // The names are sorted, so the comparison does not depend on the order in which the
        // toppings hang below the glass.
        string[] InGlass() => [.. town.Find<IOGlass>("glass").Node.GetAllBelow<Topping>().Select(topping => topping.Name).Order()];

        town.Settle().LeaveAndReturn();
        Assert.Equal(["ice-cube", "lemon-slice", "mint-leaves"], InGlass());
        town.Drag("glass").HoldOver("ana/Mouth_Script", 3).LetGo();
        // Drinking it empty takes the ice but leaves lemon and mint, which go only with the bin.
        Assert.Equal(["lemon-slice", "mint-leaves"], InGlass());
        town.Drag("glass").Onto("dustbin");
        Assert.Empty(InGlass());
    }
}
