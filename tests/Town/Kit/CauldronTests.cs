/*
 * Brews in the cauldron and follows the colour from food and bottles into the brew, a glass and a
 * juice press. Food sets the colour that a glass takes out, while a bottle changes just what is
 * seen in the cauldron. The tests wait 2.5 seconds after opening before they touch anything.
 * Restarts in the middle of a colour change check that its end colour is saved, not the shade of
 * that moment, and damaged saved states are fed in through FromJSON.
 */
using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;

namespace Wuvi.Tests.Play.Kit;

public class CauldronTests
{
    [Fact]
    public void Food_colours_the_brew_a_bottle_only_tints_it_and_what_a_glass_takes_out_glows()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "magic/cauldron", "at": [1000, 930] }],
            "things": [{ "is": "food/tomato", "at": [300, 1100] }, { "is": "kit/glass", "at": [450, 1100] },
                       { "is": "kit/grape-flask", "at": [600, 1100] }]
            """).Wait(2.5f);
        town.Drag("tomato").Onto("cauldron").Wait(3).Expect("cauldron/brew").HasColour("#F26B5E");
        town.Drag("grape-flask").HoldOver("cauldron", 3).LetGo().Expect("cauldron/brew").HasColour("#A06CC0");
        town.Drag("glass").HoldOver("cauldron", 1.5f).LetGo().Drag("glass").ToAFreeSpot().Restart();
        // The glass was filled after the grape flask had been poured, yet it holds the tomato's
        // colour. The brew itself keeps the tint, also after the restart.
        town.Expect("glass/filler").HasColour("#F26B5E");
        town.Expect("cauldron/brew").HasColour("#A06CC0");
        Assert.Equal((true, "magic/brew-glow"),
            (town.Find<IOGlass>("glass").isFilled, town.Find<IOGlass>("glass").fillerRenderer.Pattern?.Name));
    }

    [Fact]
    public void Bread_and_cake_give_a_brew_or_a_juice_the_colour_of_their_crumbs_and_what_they_once_made_invisible_is_seen_again()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "magic/cauldron", "at": [1000, 930] }, { "is": "garden/juice-press", "at": [500, 905] }],
            "things": [{ "is": "food/bread", "at": [1300, 1100] }, { "is": "food/cupcake", "at": [1600, 1100] },
                       { "is": "kit/glass", "at": [1800, 1100] }]
            """).Wait(2.5f);
        // The crumb colours are read before the bread and the cupcake are dropped in, while both
        // can still be found.
        var crumbs = (town.Find<IOEatableItem>("bread").crumbs, town.Find<IOEatableItem>("cupcake").crumbs);
        var (cauldron, press) = (town.Find<IOColdron>("cauldron"), town.Find<IOJuiceMachine>("juice-press"));
        // A saved liquid that is wholly transparent would make the brew invisible. It is replaced
        // by the green that the next line expects.
        cauldron.FromJSON(JsonNode.Parse("""{ "liquid": "00000000", "brew": ["00000000"] }"""));
        town.Expect("cauldron/brew").HasColour("#8BE36B");
        town.Find<IOGlass>("glass").FromJSON(JsonNode.Parse("""{ "fillValue": 1, "R": 0, "G": 0, "B": 0, "A": 0 }"""));
        // The glass was saved as full, but of a colour with zero alpha, so it has to count as
        // empty.
        Assert.False(town.Find<IOGlass>("glass").isFilled);
        town.Drag("bread").Onto("cauldron").Wait(3).Drag("cupcake").Onto("juice-press").Wait(1).Tap("juice-press").Wait(2);
        Assert.Equal(crumbs, (cauldron.liquidColor, press.juiceSprite.tint));
    }

    [Fact]
    public void Whoever_leaves_while_the_brew_turns_finds_it_turned()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "magic/cauldron", "at": [1000, 930] }],
            "things": [{ "is": "food/tomato", "at": [300, 1100] }, { "is": "kit/grape-flask", "at": [600, 1100] }]
            """).Wait(2.5f);
        // Restarts right after the drop, where the first test waits three seconds for the colour
        // to turn. The new colour must be there at once in both layers.
        town.Drag("tomato").Onto("cauldron").Restart();
        foreach (string layer in new[] { "brew", "bubbles" }) town.Expect($"cauldron/{layer}").HasColour("#F26B5E");
        // A pour of 0.3 seconds is enough to tint the brew, and again the town closes before the
        // change has run its course.
        town.Drag("grape-flask").HoldOver("cauldron", 0.3f).LetGo().Restart();
        foreach (string layer in new[] { "brew", "bubbles" }) town.Expect($"cauldron/{layer}").HasColour("#A06CC0");
    }
}
