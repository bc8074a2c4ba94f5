/*
 * Plays the monsters' kitchen and checks its liquids, colours, furniture and containers from the
 * player's side. The Open helper gives each test a fresh scene that has run for 2.5, and some
 * tests then switch to the mouse, since letting go may be judged differently there. Colours are
 * followed by comparing tints along the way from food to pot, ladle and cup. Places are given in
 * drawing units, whose Y grows downwards, while node positions are world units, a hundredth of
 * that. Restarts check that colours, places and open lids are kept.
 */
using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;
using Wuvi.Tests.Play.Kit;
using Wuvi.Worlds.Monsters.Kitchen;

namespace Wuvi.Tests.Play.Worlds.Monsters;

public sealed class KitchenTests
{
    /// <summary>
    /// The colour that the moon-turnip gives. It is compared exactly, so pot, ladle, cup and eaters
    /// must pass it on unmixed.
    /// </summary>
    static readonly Tint Turnip = Tint.Parse("#9A5FC8")!.Value;

    static Playtime Open() => Town.Open("monsters/kitchen").Wait(2.5f);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_cup_let_go_a_little_too_low_for_the_table_is_not_lost_behind_it(bool mouse)
    {
        using var town = Open().UseMouse(mouse);
        // Behind the first place is a stool, behind the other only the floor.
        foreach (float x in new[] { 1390, 1465 }) town.Drag("horn-cup").To(x, 965).Expect("horn-cup").In("tongue-table/top0");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Purple_soup_goes_by_ladle_into_a_cup_and_is_drunk(bool mouse)
    {
        using var town = Open().UseMouse(mouse);
        // The food of this scene comes back after use, so several turnips may exist; "newest"
        // picks the latest one.
        town.Drag("newest moon-turnip").Onto("soup-pot").Heard("soup-glugs").Wait(1.5f);
        Assert.Equal(Turnip, town.Find<IOCookingPot>("soup-pot").GetLiquidColor());

        // An empty ladle pours nothing.
        Tint InLadle() => town.Find<IOLadle>("ladle").filler!.tint;
        // Looked up on each call, so that the same helper reads the right cup after the restart.
        IOGlass Cup() => town.Find<IOGlass>("horn-cup");
        town.Drag("ladle").HoldOver("horn-cup", 1).LetGo();
        // An alpha of 0 is what an empty ladle looks like, and a fill of 0 an empty cup.
        Assert.Equal((0, 0), (InLadle().A, Cup().fillerRenderer.fill));

        // One unbroken drag scoops and pours: holding over the pot for 1 fills the ladle, holding
        // over the cup for 1 empties it.
        town.Drag("ladle").HoldOver("soup-pot", 1).HoldOver("horn-cup", 1).LetGo().Expect("ladle").OnTheFloor();
        Assert.Equal(0, InLadle().A);
        // The cup goes on filling after the ladle is already empty, so isFilled is only asked for
        // later.
        town.Wait(4);
        Assert.True(Cup().isFilled);
        Assert.Equal(Turnip, Cup().fillerRenderer.tint);

        town.Restart().Wait(1);
        Assert.Equal((Turnip, Turnip), (Cup().fillerRenderer.tint, town.Find<IOCookingPot>("soup-pot").GetLiquidColor()));
        town.Drag("horn-cup").HoldOver("mirabu/Mouth_Script", 3).LetGo();
        Assert.True(Cup().fillerRenderer.fill < 0.5f);
    }

    [Fact]
    public void What_was_scooped_stays_as_it_is_when_the_soup_changes()
    {
        using var town = Open();
        // Taken before the turnip goes in, as this is the colour the ladle has to keep.
        var soup = town.Find<IOCookingPot>("soup-pot").GetLiquidColor();
        town.Drag("ladle").HoldOver("soup-pot", 0.7f).To(1000, 1120).Drag("newest moon-turnip").Onto("soup-pot").Wait(2);
        Assert.Equal(soup, town.Find<IOLadle>("ladle").filler!.tint);

        // The next colour goes into the next cup only.
        town.Drag("ladle").HoldOver("horn-cup", 0.7f).HoldOver("soup-pot", 0.7f).HoldOver("eye-cup", 0.7f).LetGo().Wait(4);
        Assert.Equal((soup, Turnip), (town.Find<IOGlass>("horn-cup").filler!.tint, town.Find<IOGlass>("eye-cup").filler!.tint));
    }

    [Fact]
    public void A_ladle_stands_on_a_stool_and_hangs_upright_and_empty_on_its_rack()
    {
        using var town = Open();
        var ladle = town.Find<IOLadle>("ladle");
        town.Drag("ladle").HoldOver("soup-pot", 1).LetGo();
        Assert.True(ladle.filler!.tint.A > 0);
        // Lying on the floor the ladle is turned by -90 and keeps its soup; on the rack it is at 0
        // and has lost it.
        Assert.Equal(-90, ladle.LocalRotation);
        town.Drag("ladle").Onto("tooth-stool").Wait(1).Expect("ladle").In("tooth-stool");
        // The stool's seat is 0.82 above its node, and the ladle's lower end must rest on it
        // within 0.01.
        Assert.Equal(town.Node("tooth-stool").Position.Y + 0.82f, ladle.Bottom, 0.01f);
        town.Drag("ladle").Onto("bone-rack").Wait(1).Expect("ladle").In("bone-rack");
        Assert.Equal((0, 0), (ladle.filler.tint.A, ladle.LocalRotation));
    }

    [Theory]
    [InlineData("banana", 360, 850, "fur-larder/shelf3"), InlineData("fuzzle", 4200, 580, "tooth-safe/inside")]
    public void A_thing_is_on_the_board_that_it_is_let_go_a_little_above_or_below(string thing, int x, int foot, string board)
    {
        // Shelf and safe can only take things when open, so everything is opened before the drag.
        using var town = Script.OpenAll(Open().UseMouse());
        town.Drag(thing).To(x, foot).Expect(thing).On(board);
    }

    /// <summary>Hooks from the left: a ladle hangs on the first, a spatula on the third.</summary>
    [Theory]
    [InlineData("ladle", 682, 682.5f), InlineData("ladle", 800, 810.5f), InlineData("spatula", 670, 666), InlineData("spatula", 795, 794)]
    public void Each_tool_hangs_on_the_free_hook_that_it_is_taken_to(string tool, float hook, float place)
    {
        using var town = Open().UseMouse();
        town.Drag(tool).To(hook, 440).Wait(1).Expect(tool).In("bone-rack");
        // The place is in drawing units and is divided by 100 for the world: 682.5 becomes 6.825,
        // so 6.815 to 6.835 passes. Ladle and spatula differ in where their node sits when hung.
        Assert.Equal(place / 100, town.Node(tool).Position.X, 0.01f);
        town.Restart().Wait(1).Expect(tool).In("bone-rack");
        Assert.Equal(place / 100, town.Node(tool).Position.X, 0.01f);
    }

    /// <summary>Held with the feet over the table's cloth, at its foot and a little before that.</summary>
    [Theory]
    [InlineData(950), InlineData(985), InlineData(1074), InlineData(1078)]
    public void Nobody_who_is_let_go_before_the_table_stands_behind_it(float feet)
    {
        using var town = Open();
        // Whatever the height, the feet end on 1075: let go at 950 mirabu is brought forward, at
        // 1078 set back a little.
        town.Drag("mirabu").To(1500, feet).Wait(1).Expect("mirabu").At(1500, 1075);
        // The cup on the table serves as the measure of depth; a smaller Z is nearer to the
        // player.
        Assert.True(town.Node("mirabu").Position.Z < town.Node("horn-cup").Position.Z);
    }

    [Theory]
    [InlineData("chameleon")]
    [InlineData("gulp-mixer")]
    public void It_has_the_colour_of_what_it_ate_last(string eater)
    {
        using var town = Open();
        // Reads the first coloured part as the sign for the whole eater, and finds the eater again
        // after a restart.
        Tint Colour() => town.Find<IOMixerColored>(eater).coloured[0].tint;
        town.Drag("newest moon-turnip").Onto(eater).Wait(1);
        Assert.Equal(Turnip, Colour());
        town.Restart().Wait(1);
        Assert.Equal(Turnip, Colour());
        // The food of the scene comes back, so there is always more.
        town.Wait(8).Expect("newest moon-turnip").IsWithinReach();

        // A cupcake has no colour to give: it brings any, and soup refuses it.
        Script.OpenAll(town).Drag("cupcake").Onto("soup-pot").Wait(1).Expect("cupcake").IsWithinReach();
        town.Drag("cupcake").Onto(eater).Wait(1);
        // Any colour but the turnip's will do, since the cupcake's result is not fixed.
        Assert.NotEqual(Turnip, Colour());
    }

    [Fact]
    public void The_ogre_fills_cups_paints_ice_cream_and_has_a_key_for_the_safe()
    {
        using var town = Open();
        HashSet<Sprite> faces = [];
        var ogre = town.Look(3810).Find<IOIceCreamMachine>("ice-ogre");
        // Two of its scoops, its mouth, its tongue, its belly and its arm.
        foreach (var (x, y) in ((float, float)[])[(-70, -400), (0, -430), (-20, -240), (80, -185), (-70, -55), (175, -215)])
        {
            // The offsets are drawing units from the ogre's own position. They are turned into
            // world units, added, and turned into view units for the hand.
            town.Hand.Press(town.Scene.Camera.ToView(ogre.Position.AsVector2() + Units.ToWorld(new Vector2(x, y)))).Lift();
            faces.Add(town.Find<IOIceCreamMonster>("ice-ogre/Slot/ogre-ice").GetSprite()!);
        }
        // A set keeps equal sprites once, so six entries mean that each of the six touched parts
        // painted a different face.
        Assert.Equal(6, faces.Count);
        town.WaitUntil(() => town.Expect("ice-ogre/eye-key").IsWithinReach());

        // The slot has room for one thing, so the ice cream must leave before the glass can stand
        // there.
        town.Drag("ice-ogre/Slot/ogre-ice").ToAFreeSpot().Drag("glass").Onto("ice-ogre/Slot").Wait(0.5f);
        town.Tap("ice-ogre").Wait(4).Heard("ogre-hiccup");
        Assert.True(town.Find<IOIceCreamMachine>("ice-ogre").newSlot!.iObj is IOGlass { isFilled: true });
        // Still one pouring in total: tapping the ogre with a full glass in its slot pours nothing
        // more.
        town.Tap("ice-ogre").Wait(2).Heard("ogre-pours", times: 1);

        town.Drag("ice-ogre/eye-key").Onto("tooth-safe/door").Wait(2).Expect("tooth-safe/door").InState(1);
        town.Expect("any-truffle").IsWithinReach();
        Assert.True(town.Restart().Wait(1).Find<IOIceCreamMachine>("ice-ogre").newSlot!.IsOccupied());
    }

    [Fact]
    public void Bin_and_basket_take_things_only_while_they_are_open()
    {
        using var town = Open();
        // Counted before anything is moved and compared after two restarts, so a turnip that was
        // lost or doubled in storing shows up.
        int food = town.HowMany("moon-turnip");
        town.PullFrom("sneeze-box").ToAFreeSpot();
        town.Drag("napkin").Onto("gobble-bin").Wait(1).Expect("napkin").OnTheFloor();
        town.Tap("gobble-bin").Drag("napkin").Onto("gobble-bin").Heard("bin-gulps").Wait(2).Expect("napkin").IsGone();
        town.Restart().Wait(1);
        Assert.False(town.Find<IODustbinMonster>("gobble-bin").isClosed);

        town.Drag("newest moon-turnip").Onto("snore-basket").Wait(1).Expect("newest moon-turnip").OnTheFloor();
        town.Tap("snore-basket").Drag("newest moon-turnip").Onto("snore-basket").Wait(1).Expect("newest moon-turnip").In("snore-basket");
        town.Tap("snore-basket").Expect("newest moon-turnip").IsShutAway();
        // The basket is moved while shut and full; its content must go along and still be shut in
        // after the restart.
        town.Drag("snore-basket").ToAFreeSpot().Restart().Wait(1).Expect("newest moon-turnip").IsShutAway();
        town.Tap("snore-basket").Expect("newest moon-turnip").IsWithinReach();
        Assert.Equal(food, town.HowMany("moon-turnip"));
    }
}
