/*
 * Works the beds of the farm's fields with tools and seeds and checks what grows in them and what
 * is picked. Each test opens its own town and disposes of it at its end through using. A bed has
 * to be dug before it takes seeds, and its Growable tells whether something is planted: it is set
 * after sowing and null again once everything is picked or harvested.
 */
using Wuvi.Kit.Plants;

namespace Wuvi.Tests.Play.Worlds.Farm;

[Trait("Package", "farm")]
public class FieldTests
{
    [Fact]
    public void A_child_digs_sows_waters_and_picks_and_the_tractor_brings_in_the_rest()
    {
        using var town = Town.Open("farm/fields");
        town.Drag("shovel").HoldOver("patch-1", 0.8f).LetGo();
        town.Drag("tulip-seeds").HoldOver("patch-1", 1).LetGo();
        var bed = town.Find<IEGrowableField>("patch-1");
        // Digging comes first, because seeds on hard soil are not taken; only then can the bed
        // have a plant.
        Assert.NotNull(bed.Growable);
        town.Drag("watering-can").HoldOver("patch-1", 10).LetGo();
        town.Expect("shovel").OnTheFloor();
        foreach (var tulip in bed.Growable.GetEatableOutput()) town.Drag(tulip).ToAFreeSpot();
        // With the last tulip taken away the bed must be empty again.
        Assert.Null(bed.Growable);

        var corn = town.Find<IEGrowableField>("patch-5");
        town.Drag("tractor").HoldOver("patch-5", 2).LetGo().Wait(2);
        Assert.Null(corn.Growable);
        // Only the different holders are kept. A cob lying loose would add a null, which is no
        // basket and fails the check.
        var basket = town.Things.FindAll(thing => thing.Name == "corn").Select(cob => cob.Parent).Distinct().ToList();
        Assert.All(basket, holder => Assert.IsType<IOBasket>(holder));

        var story = town.Story();
        town.Restart().AssertStoryIs(story);
    }

    [Fact]
    public void Hard_soil_that_is_given_seeds_thinks_of_the_shovel()
    {
        using var town = Town.Open("farm/fields");
        // The soil has not been dug yet, so the bed shows what it wants instead of growing
        // anything.
        town.Drag("tulip-seeds").Onto("patch-1").Expect("patch-1").Plays("wants");
        town.Wait(3).Drag("shovel").HoldOver("patch-1", 0.8f).LetGo();
        town.Drag("tulip-seeds").HoldOver("patch-1", 1).LetGo();
        Assert.NotNull(town.Find<IEGrowableField>("patch-1").Growable);
    }

    [Fact]
    public void However_many_tools_are_put_down_before_a_bed_none_buries_the_wrench()
    {
        using var town = Town.Open("farm/fields");
        foreach (string tool in new[] { "shovel", "carrot-seeds", "potato-seeds", "watering-can" }) town.Drag(tool).Onto("patch-1");
        // No assertion follows: the test fails only if one of the drags does, this last one being
        // the wrench from among the tools.
        town.Drag("wrench").To(1000, 1110);
    }
}
