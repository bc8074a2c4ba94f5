/*
 * Works garden and farm tools by holding them over beds, patches, hedges, pits and trees, and
 * checks what grows, is cut or falls. How long a tool is held decides how far the work gets, so
 * the seconds in HoldOver are part of what is tested. Each test builds its own small room in JSON,
 * and its later steps rely on the growth the earlier ones caused. After a restart objects are
 * looked up afresh, because references from before belong to the old scene.
 */
using Wuvi.Kit.Plants;

namespace Wuvi.Tests.Play.Kit;

public class GardenToolTests
{
    [Fact]
    public void A_bed_is_dug_and_a_seed_in_it_grows_under_the_snail_until_it_is_picked_bare()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "garden/seed-bed", "at": [1000, 1000] }],
            "things": [{ "is": "garden/cherry-stone", "at": [300, 1100] }, { "is": "garden/shovel", "at": [1700, 1110] },
                       { "is": "garden/snail-sprinkler", "at": [600, 1110] }]
            """);
        var bed = town.Find<IOHarvestField>("seed-bed");
        // The bed is not dug yet, so it turns the stone away and shows what it wants.
        town.Drag("cherry-stone").Onto("seed-bed").Expect("seed-bed").Plays("wants");
        Assert.Null(bed.Seed);

        // One second of digging is enough, and the same stone is now accepted.
        town.Drag("shovel").HoldOver("seed-bed", 1).ToAFreeSpot().Drag("cherry-stone").Onto("seed-bed");
        Assert.NotNull(bed.Seed);
        town.Drag("snail-sprinkler").HoldOver("seed-bed", 1.5f).ToAFreeSpot();
        Assert.Equal(1, bed.Seed!.CurrentState);
        // The story is taken before the restart and compared after it, so a difference in what was
        // saved and loaded shows up here.
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        bed = town.Find<IOHarvestField>("seed-bed");
        Assert.Equal(1, bed.Seed!.CurrentState);

        town.Drag("snail-sprinkler").HoldOver("seed-bed", 9).ToAFreeSpot();
        Assert.True(bed.Seed!.flowerBloomed);
        // The seed itself is left out of the search. Each drag takes one fruit away from under its
        // node, so First finds another on the next round.
        for (int i = 0; i < 4; i++)
            town.Drag(bed.Seed!.Node.GetAllBelow<IObject>().First(thing => thing != bed.Seed)).ToAFreeSpot();
        town.Wait(2);
        // Four cherries now exist outside the plant, and the bare plant has cleared itself from
        // the bed.
        Assert.Equal((4, null), (town.HowMany("cherries"), bed.Seed));
    }

    [Theory]
    [InlineData("farm/watering-can", 1)]
    [InlineData("farm/watering-can", 2)]
    [InlineData("garden/snail-sprinkler", 1)]
    [InlineData("garden/snail-sprinkler", 2)]
    public void Of_neighbouring_patches_the_one_grows_that_is_watered(string can, int watered)
    {
        // The patches stand at 830, 1060 and 1290, close enough for a can to reach over a
        // neighbour, and all begin in state 1.
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{{string.Join(", ", Enumerable.Range(1, 3).Select(i => $$"""
                { "id": "patch-{{i}}", "is": "farm/patch", "at": [{{600 + 230 * i}}, 905],
                    "IEGrowableField": { "firstPlant": "farm/tomato-plant", "firstState": 1 } }
                """))}}],
            "things": [{ "is": "{{can}}", "at": [1700, 1100] }]
            """);
        // The part behind the slash is the name under which the can is found: "farm/watering-can"
        // gives "watering-can".
        town.Drag(can.Split('/')[1]).HoldOver($"patch-{watered}", 2.2f).LetGo();
        // With patch 2 watered the states must read 1, 2, 1, so a neighbour that grew along fails
        // the test.
        Assert.Equal(Enumerable.Range(1, 3).Select(i => i == watered ? 2 : 1), Enumerable.Range(1, 3).Select(StateOf));

        // The state is read from what the plant would save, so the number that reaches the saved
        // game is the one checked.
        int StateOf(int patch) => (int)((IOPlant)town.Find<IEGrowableField>($"patch-{patch}").Growable!).ToJSON()!["CurrentState"]!;
    }

    [Fact]
    public void Shears_cut_a_hedge_into_another_animal_and_a_pit_gives_its_bone_once()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "garden/hedge-rabbit", "at": [700, 905] }, { "is": "garden/pit", "at": [1300, 1080] }],
            "things": [{ "is": "garden/hedge-shears", "at": [300, 1100] }, { "is": "garden/shovel", "at": [1700, 1110] }]
            """);
        // A cut may bring back a shape already seen, so eight cuts need to show no more than two
        // different ones.
        var shapes = new HashSet<object?>();
        for (int i = 0; i < 8; i++)
        {
            town.Drag("hedge-shears").HoldOver("hedge-rabbit", 3.5f).ToAFreeSpot();
            shapes.Add(town.Find<IOGrassSculpture>("hedge-rabbit").sprite.sprite);
        }
        Assert.True(shapes.Count > 1);

        town.Drag("shovel").HoldOver("pit", 4).LetGo();
        Assert.Equal(1, town.HowMany("bone"));
        town.Drag("hedge-shears").HoldOver("hedge-rabbit", 0.5f).LetGo().Heard(Refusal.Sound, times: 0);
        // The bone is carried off first, so the second digging meets an empty pit and must not
        // bring another.
        town.Drag("bone").ToAFreeSpot().Drag("shovel").HoldOver("pit", 2).ToAFreeSpot();
        Assert.Equal(1, town.HowMany("bone"));
    }

    [Fact]
    public void A_tree_bears_again_when_it_is_picked_bare_and_what_is_put_into_its_crown_falls_when_it_is_shaken()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "garden/apple-tree", "at": [900, 905] }],
            "things": [{ "is": "food/pear", "at": [300, 1100] }, { "is": "toys/ball", "at": [1700, 1110] }]
            """);
        var top = town.Find<IOTreeTop>("apple-tree/top");
        town.Wait(6);
        // Picking takes an apple out of the crown's node, so the first one found differs each time
        // and five rounds empty it.
        for (int i = 0; i < 5; i++) town.Drag(top.Node.GetAllBelow<IObject>().First(thing => thing != top)).ToAFreeSpot();
        town.Wait(1);
        // One second after the last is picked there are five apples in town and none in the crown;
        // six seconds later the crown has borne five again.
        Assert.Equal((5, 0), (town.HowMany("apple"), top.Node.GetAllBelow<IObject>().Count(thing => thing != top)));
        town.Wait(6);
        Assert.Equal(5, top.Node.GetAllBelow<IObject>().Count(thing => thing != top));

        town.Drag("pear").To(900, 430);
        town.Restart();
        // The pear let go in the crown belongs to the tree even after the restart, which is why a
        // tap can shake it down.
        Assert.IsType<IOTree>(town.Find<IObject>("pear").Parent);
        town.Tap("apple-tree").Wait(2).Expect("pear").OnTheFloor();
    }

    [Fact]
    public void Fruit_that_is_shaken_from_a_tree_falls_onto_the_board_below()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "garden/apple-tree", "at": [900, 905] }, { "is": "apartment/table", "at": [900, 1050] }],
            "things": [{ "is": "food/pear", "at": [300, 1100] }]
            """);
        // The table stands at the same x as the tree, so the falling pear must stop at its top and
        // not pass through to the floor.
        town.Drag("pear").To(900, 430).Tap("apple-tree").Wait(2).Expect("pear").On("table/top");
    }

    [Fact]
    public void A_tree_whose_first_apple_is_picked_at_once_bears_no_more_than_it_can()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "garden/apple-tree", "at": [900, 905] }]
            """);
        var top = town.Find<IOTreeTop>("apple-tree/top");
        // The apple is taken just after it appears, while the others are still to come, so that
        // picking overlaps with growing.
        town.WaitUntil(() => Apples().Count > 0, "the first grows").Wait(0.1f);
        town.Finger(1).Press(town.Scene.Camera.ToView(Apples()[0].Position.AsVector2())).MoveTo(new(1700, 1050), 2).Lift();
        town.Wait(8);
        // The picked apple counts for the town, and the crown fills up to fruitCount without going
        // beyond it.
        Assert.Equal((1, top.fruitCount), (town.HowMany("apple"), Apples().Count));

        // Evaluated anew at each call, so it gives what hangs there at that moment.
        List<IObject> Apples() => [.. top.Node.GetAllBelow<IObject>().Where(thing => thing != top)];
    }

    [Fact]
    public void A_tractor_harvests_a_ripe_plant_into_its_basket_and_keeps_its_driver()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "farm/patch", "at": [900, 1000], "IEGrowableField": { "firstPlant": "farm/tomato-plant", "firstState": 3 } }],
            "things": [{ "is": "farm/tractor", "at": [1600, 1060] }], "people": [{ "is": "people/ana", "at": [300, 1060] }]
            """);
        // Ana takes her seat before the drive. The tractor goes left from 1600 to the patch at 900
        // and then right to 1500.
        town.Drag("ana").Onto("tractor/seat").Drag("tractor").HoldOver("patch", 2).To(1500, 1060).Wait(2);
        // The last stretch went to the right, so it must have turned round.
        Assert.True(town.Find<IOTractor>("tractor").isPointingRight);
        var basket = town.Find<IOBasket>("basket");
        Assert.Equal((5, true), (basket.Child.Count, basket.Child.All(thing => thing.Name.StartsWith("tomato"))));
        town.Restart();
        // She need not be a direct child: it is enough that her node is somewhere below the
        // tractor's.
        Assert.True(town.Find<IObject>("ana").Node.IsWithin(town.Find<IOTractor>("tractor").Node));
    }
}
