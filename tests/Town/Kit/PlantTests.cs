/*
 * Follows plants from bare soil to harvest, in patches that are dug, sown and watered and in grass
 * that sprinklers make grow. The steps depend on one another: soil must be dug before it takes
 * seeds, and a sown plant does not ripen until it is watered. Water calls the field directly where
 * the source does not matter, while other tests hold a can over the patch or mend the pipe of a
 * sprinkler. Fields are also left, saved and restored at different stages of growth.
 */
using Wuvi.Kit.Plants;

namespace Wuvi.Tests.Play.Kit;

public class PlantTests
{
    [Fact]
    public void A_patch_is_dug_sown_and_watered_until_it_bears_and_is_soil_again_when_all_is_picked()
    {
        using var town = Field();
        var patch = town.Find<IEGrowableField>("patch");
        Sow(town, "tomato-seeds");
        Assert.NotNull(patch.Growable);
        // Time alone must not ripen the plant, so 20 seconds pass without water.
        town.Wait(20);
        Assert.False(patch.IsPlantReady);

        Water(town, patch).Wait(3);
        var picked = patch.Growable!.GetEatableOutput();
        Assert.Equal(5, picked.Count);
        foreach (var tomato in picked)
        {
            // A ripe fruit hangs on its plant until it is dragged off.
            Assert.Same(patch.Growable, tomato.Parent);
            town.Drag(tomato).ToAFreeSpot();
        }
        town.Wait(1.5f).Expect("tomato-plant").IsGone();
        // The five tomatoes outlast their plant, and the patch is not ready for seeds until it is
        // dug again.
        Assert.Equal((5, null, false), (town.HowMany("tomato"), patch.Growable, patch.IsFieldReady));
    }

    [Fact]
    public void The_dug_soil_is_seen_as_soon_as_its_carrot_is_out()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "farm/patch", "at": [1000, 1000], "IEGrowableField": { "firstPlant": "farm/carrot-plant", "firstState": 2 } }]
            """);
        var patch = town.Find<IEGrowableField>("patch");
        var soil = patch.Node.GetBelow<SpriteRenderer>()!;
        Assert.False(soil.Enabled);
        // The carrot is still in the hand here, so the soil has to appear when it is pulled and
        // not when it is put down.
        var hand = town.Drag(patch.Growable!.GetEatableOutput()[0]);
        Assert.Equal((true, "farm/patch-dug#body"), (soil.Enabled, soil.sprite!.Name));
        hand.ToAFreeSpot();
        town.Wait(1);
        // Within a second of the harvest the dug picture gives way to the plain one.
        Assert.Equal("farm/patch#body", soil.sprite!.Name);
    }

    [Fact]
    public void A_field_is_found_as_far_grown_as_it_was_left()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "id": "a", "is": "farm/patch", "at": [600, 1000],
                        "IEGrowableField": { "firstPlant": "farm/tomato-plant", "firstState": 3 } },
                      { "id": "b", "is": "farm/patch", "at": [900, 1000],
                        "IEGrowableField": { "firstPlant": "farm/carrot-plant", "firstState": 1 } },
                      { "id": "c", "is": "farm/patch", "at": [1200, 1000] },
                      { "id": "d", "is": "farm/patch", "at": [1500, 1000],
                        "IEGrowableField": { "firstPlant": "farm/corn-plant", "firstState": 2 } }]
            """);
        // Looks the patch up at each call, because leaving and restarting make the room anew and a
        // kept reference would point to the old one.
        IEGrowableField Patch(string id) => town.Find<IEGrowableField>(id);
        // PrepareField is itself the condition: it is called again and again, digs a little each
        // time and answers true when the soil is ready.
        Water(town, Patch("b")).WaitUntil(Patch("c").PrepareField, "it is dug").Wait(1);
        town.Drag(Patch("a").Growable!.GetEatableOutput()[0]).ToAFreeSpot();
        // Its last leaves, and no cobs yet.
        for (int ticks = Stage.TicksIn(2.1f); ticks > 0; ticks--) Patch("d").CultivateGrowable();
        town.Wait(2);
        var story = town.Story();
        town.LeaveAndReturn().AssertStoryIs(story);
        town.Restart().AssertStoryIs(story);
        // It bears afresh, also what was picked.
        Assert.Equal((5, true, true), (Patch("a").Growable!.GetEatableOutput().Count, Patch("b").IsPlantReady, Patch("c").IsFieldReady));
        Assert.False(Patch("d").IsPlantReady);
        var leaves = ((IObject)Patch("b").Growable!).TouchCollider.Bounds.Centre;
        // The finger takes hold of the leaves and not of the carrot. It moves 500 of the drawing,
        // which is 5 world units, and the check asks for more than 4.
        town.Hand.Press(town.Scene.Camera.ToView(leaves)).Slide(500, 100, ticks: 40).Rest(0.5f).Lift().Settle();
        town.Expect("carrot").OnTheFloor();
        Assert.True(town.Find<IObject>("carrot").Position.X > leaves.X + 4);
        Assert.Null(Patch("b").Growable);
    }

    [Fact]
    public void A_can_waters_the_plant_that_it_is_held_over_and_stops_when_it_is_put_down()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "farm/patch", "at": [1000, 1000], "IEGrowableField": { "firstPlant": "farm/strawberry-plant" } },
                      { "is": "farm/tall-grass", "at": [1300, 1000] }],
            "things": [{ "is": "farm/watering-can", "at": [600, 1100] }]
            """);
        var patch = town.Find<IEGrowableField>("patch");
        var water = town.Find<WateringCan>("watering-can").sprinkleEffect;
        // Grass is no field for the can: 9 seconds over it neither start the water nor make it
        // grow.
        town.Drag("watering-can").HoldOver("tall-grass", 9).LetGo();
        Assert.Equal((false, false), (water.playing, town.Find<ScaleOnGrow>("tall-grass").IsPlantReady));
        // HoldOver leaves the can in the hand, so the water is seen running before it is put down.
        var can = town.Drag("watering-can").HoldOver("patch", 12);
        Assert.Equal((true, true), (water.playing, patch.IsPlantReady));
        can.ToAFreeSpot();
        Assert.False(water.playing);
    }

    [Fact]
    public void Sprinklers_are_dry_until_their_pipe_is_mended_and_then_grass_grows_that_a_trimmer_cuts()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "farm/pipe", "at": [300, 900], "IOPipeLine": { "waterSprinkler": ["/sprinkler"] } },
                      { "is": "farm/sprinkler", "at": [1300, 900] }, { "is": "farm/wrench", "at": [600, 1100] },
                      { "is": "farm/tall-grass", "at": [1100, 1000] }, { "is": "farm/daisy-grass", "at": [1500, 1000] }],
            "things": [{ "is": "farm/trimmer", "at": [1900, 1100] }]
            """);
        var sprinkler = town.Find<GroundSprinkler>("sprinkler");
        var grass = town.Scene.Node.GetAllBelow<ScaleOnGrow>();
        // Before it grows, a few blades show where.
        Assert.InRange(grass[0].Node.LocalScale.Y, 0.15f, 0.3f);
        // The wheel has no effect as long as the pipe is broken.
        town.Tap("sprinkler/wheel");
        Assert.False(sprinkler.IsOn);

        town.Drag("wrench").HoldOver("pipe", 4).ToAFreeSpot();
        // The sprinkler starts without another tap on its wheel once the pipe is mended. WaitUntil
        // repeats the comparison until it holds, as both tufts need time to grow.
        town.WaitUntil(() => Assert.Equal((true, true, true), (sprinkler.IsOn, grass[0].IsPlantReady, grass[1].IsPlantReady)));
        town.Expect("sprinkler").Plays("anim1");
        // Also while they run, and it does not come back at once.
        town.Drag("trimmer").HoldOver("tall-grass", 4).HoldOver("daisy-grass", 4).ToAFreeSpot().Wait(5);
        Assert.True(grass.TrueForAll(tuft => tuft.Trim()));
        town.Tap("sprinkler/wheel").Expect("sprinkler").Plays("anim0");
        Assert.False(sprinkler.IsOn);
    }

    static Playtime Field() => Fixtures.OpenRoom("""
        "fixed": [{ "is": "farm/patch", "at": [1000, 1000] }],
        "things": [{ "is": "farm/tomato-seeds", "at": [300, 1100] }, { "is": "farm/carrot-seeds", "at": [500, 1100] },
                   { "is": "garden/shovel", "at": [1700, 1110] }]
        """);

    /// <summary>
    /// The shovel has to come first, since the seeds need dug soil. Both are put aside afterwards,
    /// so the hand is free for the next step.
    /// </summary>
    static void Sow(Playtime town, string seeds)
    {
        town.Drag("shovel").HoldOver("patch", 0.6f).ToAFreeSpot();
        town.Drag(seeds).HoldOver("patch", 1).ToAFreeSpot();
    }

    /// <summary>As every source of water does, tick by tick.</summary>
    static Playtime Water(Playtime town, IGrowingField field)
    {
        // CultivateGrowable waters and answers in one, so asking whether the plant is grown is
        // also what makes it grow.
        town.WaitUntil(field.CultivateGrowable, "it is fully grown");
        return town;
    }
}
