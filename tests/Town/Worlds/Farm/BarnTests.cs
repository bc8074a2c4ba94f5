/*
 * Plays through the barn by dragging animals, eggs, cans, wool and clothes, then checks counts,
 * parents, animations and sizes. One town is opened for each test case and disposed after it, and
 * the steps within a test build on each other. Many tests count things before they act and compare
 * afterwards, so they hold whatever number the barn starts with. Restart and KillAndRestart are
 * put between or in the middle of steps to check that what was begun is neither lost nor done
 * twice. After them, things are looked up again by name.
 */
using Wuvi.Characters;
using Wuvi.Characters.Animals;
using Wuvi.Characters.Wearables;
using Wuvi.Worlds.Farm.Barn;

namespace Wuvi.Tests.Play.Worlds.Farm;

public sealed class BarnTests : IDisposable
{
    readonly Playtime town = Town.Open("farm/barn").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void A_cow_nibbles_at_a_bale_of_hay_and_leaves_it_whole()
    {
        var mouth = town.Find<FourLeggedMouth>("cow/mouth");
        town.Drag("newest hay-bale").Over(mouth).Finger.Lift();
        town.Wait(0.2f);
        // The animation is caught 0.2 seconds after letting go, before Settle lets the scene come
        // to rest.
        Assert.True(mouth.eatingAnimation.ActiveSelf);
        town.Settle().Expect("newest hay-bale").OnTheFloor();
    }

    [Theory]
    [InlineData("white-hen")]
    [InlineData("hen")]
    public void A_hen_lays_five_eggs_and_then_only_sits(string hen)
    {
        int eggs = town.HowMany("egg");
        // Six turns are one more than the hen has eggs: after turn 5 there are 5 more than at
        // first, and after turn 6 Math.Min still gives 5.
        for (int turn = 1; turn <= 6; turn++)
        {
            town.Drag(hen).Onto("hen-coop/nest").Wait(1).Expect(hen).Plays("Sit");
            // The door is in state 0 while she sits behind it and in state 1 again 4.5 seconds
            // later, and the egg is counted only then.
            town.Expect("hen-coop/door").InState(0);
            town.Wait(4.5f).Expect("hen-coop/door").InState(1);
            Assert.Equal(eggs + Math.Min(turn, 5), town.HowMany("egg"));
            // She has to be taken off the nest, or the next turn would not begin with her being
            // put on it.
            town.Drag(hen).ToAFreeSpot().Wait(1).Expect(hen).Plays("Idle");
        }
        town.Expect("newest egg").In("hen-coop/gutter");
    }

    [Fact]
    public void Hens_that_were_left_in_the_coop_sit_side_by_side_and_lay_nothing_at_the_next_visit()
    {
        foreach (string hen in (string[])["white-hen", "hen"]) town.Drag(hen).Onto("hen-coop/nest").Wait(4.5f);
        // The eggs are counted after both hens have had their time, so only what would be laid
        // during the next visit could change the number.
        int eggs = town.HowMany("egg");
        town.Restart().Wait(5).Expect("white-hen").IsWithinReach().In("hen-coop/nest");
        town.Expect("hen").IsWithinReach().In("hen-coop/nest");
        Assert.Equal(eggs, town.HowMany("egg"));
    }

    [Theory]
    [InlineData(1.5f)]
    [InlineData(3.2f)]
    public void A_hen_behind_the_door_lays_one_egg_even_if_the_child_leaves_meanwhile(float seconds)
    {
        // The count is from before she sits down. Leaving after 1.5 or 3.2 seconds must add
        // exactly one egg, so it is neither lost with the visit nor laid a second time after it.
        int eggs = town.HowMany("egg");
        town.Drag("white-hen").Onto("hen-coop/nest").Wait(seconds).Restart().Wait(5).Expect("hen-coop/door").InState(1);
        Assert.Equal(eggs + 1, town.HowMany("egg"));
    }

    [Fact]
    public void A_hen_that_is_lifted_off_in_time_lays_where_she_is()
    {
        int eggs = town.HowMany("egg");
        // She sits for only 0.4 seconds before she is lifted off, too short for the egg to come in
        // the nest, so it has to land on the floor.
        town.Drag("white-hen").Over(town.Find<IEntity>("hen-coop/nest")).Finger.Lift().Wait(0.4f);
        town.Drag("white-hen").ToAFreeSpot().Expect("white-hen").OnTheFloor();
        Assert.Equal(eggs + 1, town.Wait(4).HowMany("egg"));
        town.Expect("newest egg").OnTheFloor();
        town.Expect("white-hen").IsWithinReach();
    }

    [Fact]
    public void An_egg_under_the_lid_becomes_a_chick()
    {
        town.Drag("egg").Onto("incubator/nest").Expect("egg").In("incubator/nest");
        // The game is killed 0.3 seconds after the lid is put on, so the hatching has to go on in
        // the next visit. The expected counts, no egg and one chick, also need the barn to open
        // with a single egg.
        town.Drag("incubator/lid").Onto("incubator/nest").Wait(0.3f).KillAndRestart().Wait(3);
        Assert.Equal((0, 1), (town.HowMany("egg"), town.HowMany("chick")));
        // While the lid is on nothing goes in; it is found as it was left, and can be taken off.
        town.Restart().Wait(2.5f).Drag("apple").Onto("incubator/nest").Expect("chick").In("incubator/nest");
        // The lid was put on two visits ago, so the closed state has to come from what was saved.
        Assert.True(town.Find<Incubator>("incubator/nest").isClosed);
        town.Drag("incubator/lid").To(2500, 1100).Drag("chick").ToAFreeSpot().Expect("chick").OnTheFloor();
        Assert.False(town.Find<Incubator>("incubator/nest").isClosed);
    }

    [Fact]
    public void Eggs_lie_side_by_side_and_a_fourth_rolls_the_first_out()
    {
        // The list keeps the eggs in the order they came: eggs[0] was in the barn from the start,
        // and eggs[1] to eggs[3] are laid in the loop.
        List<IObject> eggs = [town.Find<IObject>("egg")];
        while (eggs.Count < 4)
        {
            town.Drag("white-hen").Onto("hen-coop/nest").Wait(5).Drag("white-hen").ToAFreeSpot();
            eggs.Add(town.Newest("egg"));
        }
        // Only three go in at first. The fourth is kept back, so that it meets a full nest.
        foreach (var egg in eggs.Take(3)) town.Drag(egg).Onto("incubator/nest");
        // Whoever is taken out finds a free place again.
        town.Drag(eggs[1]).ToAFreeSpot().Drag(eggs[1]).Onto("incubator/nest");
        AssertApart(eggs.Take(3));
        town.Drag(eggs[3]).Onto("incubator/nest");
        // Skip(1) leaves eggs[1], eggs[2] and eggs[3] as the three inside. The first one put in
        // must be the one without a parent.
        AssertApart(eggs.Skip(1));
        Assert.Null(eggs[0].Parent);
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        // Only the last hatches, where it lies.
        town.Drag("incubator/lid").Onto("incubator/nest").Wait(3).Drag("incubator/lid").To(2500, 1100).Expect("chick").IsWithinReach();
        // Of the three eggs inside one has hatched, so two must be left, still held by the
        // incubator and free enough to be picked up.
        Assert.Equal(2,
            town.Things.Count(thing => thing.Name == "egg" && thing.Parent is Incubator && town.TryReach(thing, toCarry: true) != null));

        void AssertApart(IEnumerable<IObject> inside)
        {
            Assert.All(inside, egg => Assert.IsType<Incubator>(egg.Parent));
            // Places are rounded to one decimal before the different ones are counted. Eggs at
            // 10.12 and 10.14 would both give 10.1, leave fewer than three places and fail.
            Assert.Equal(3, inside.Select(egg => MathF.Round(egg.Position.X, 1)).Distinct().Count());
        }
    }

    [Fact]
    public void Hens_empty_the_bowl_and_a_packet_fills_it()
    {
        var bowl = town.Find<IOFoodBowl>("food-bowl");
        // The height of the food stands for how full the bowl is. It must fall while the hen picks
        // and rise again under the packet, though not necessarily back to this first value.
        float full = bowl.food.LocalScale.Y;
        town.Drag("grey-hen").Onto("food-bowl").Wait(5).Expect("grey-hen").In("food-bowl").Plays("picking");
        float eaten = bowl.food.LocalScale.Y;
        Assert.True(eaten < full);
        town.Drag("grain-packet").HoldOver("food-bowl", 1.5f).LetGo();
        Assert.True(bowl.food.LocalScale.Y > eaten);
        town.Drag("grey-hen").ToAFreeSpot();
        // Whatever the bowl did to her scale while she stood at it must be undone when she is
        // taken away.
        Assert.Equal(Vector2.One, town.Find<Hen>("grey-hen").LocalScale);
    }

    [Fact]
    public void Hens_that_were_left_at_the_bowl_still_stand_beside_each_other_and_look_at_it()
    {
        string[] hens = ["white-hen", "grey-hen", "hen"];
        foreach (string hen in hens) town.Drag(hen).Onto("food-bowl").Wait(2);
        // Two on one side, and one of them leaves a gap.
        town.Drag("white-hen").ToAFreeSpot().Drag("white-hen").Onto("food-bowl").Wait(2);
        // The places are noted only after white-hen has left and come back, so the restart has to
        // restore this arrangement and not the one from first arrival.
        var places = Places();
        town.Restart();
        Assert.Equal(places, Places());
        foreach (string hen in hens) town.Expect(hen).IsWithinReach();

        List<(Vector2, Vector2)> Places() => [.. hens.Select(PlaceOf)];

        (Vector2, Vector2) PlaceOf(string name)
        {
            var hen = town.Find<IObject>(name);
            // Positions are compared in hundredths, so 1.234 becomes 123 and tiny differences
            // after loading do not count. The scale goes along with them, so a hen that comes back
            // mirrored is noticed.
            return (Vector2.Round(hen.LocalPosition.AsVector2() * 100), hen.LocalScale);
        }
    }

    [Theory]
    [InlineData("cow", true)]
    [InlineData("goat", true)]
    [InlineData("horse", false)]
    public void Milk_becomes_a_bottle(string animal, bool givesMilk)
    {
        var can = town.Find<FillCan>("milk-can");
        town.Drag(can).HoldOver(animal, 0.2f).LetGo().Wait(4);
        // The horse is the counter-example: the can stays empty, the stand makes no bottle of it,
        // and the test ends before the part about the belt.
        Assert.Equal(givesMilk, can.isCanFilled);
        town.Drag(can).Onto("milk-tank/stand").Wait(3.9f);
        Assert.Equal(givesMilk ? 1 : 0, town.HowMany("milk-bottle"));
        if (!givesMilk) return;

        // Left on the belt, it is not lost.
        town.KillAndRestart().WaitUntil(() => town.Expect("milk-bottle").In("milk-tank/basket"));
        // One bottle and no full can anywhere: the milk was moved into the bottle, not copied.
        Assert.Equal(1, town.HowMany("milk-bottle"));
        Assert.DoesNotContain(town.Things.OfType<FillCan>(), each => each.isCanFilled);
    }

    [Fact]
    public void A_second_can_on_the_stand_gets_the_hose_of_the_first()
    {
        var cans = town.Things.OfType<FillCan>().ToList();
        // Both cans are filled first and put down apart, at 4300 and 4450, so that each can be
        // picked up on its own.
        foreach (var can in cans) town.Drag(can).HoldOver("cow", 4).To(4300 + 150 * cans.IndexOf(can), 1110);
        // The second can follows without a wait, while the first is still being dealt with. Both
        // must give their bottle all the same.
        foreach (var can in cans) town.Drag(can).Onto("milk-tank/stand");
        Assert.Equal(2, town.Wait(5).HowMany("milk-bottle"));
    }

    [Fact]
    public void A_can_fills_another_and_is_found_as_full_as_it_was_left()
    {
        var cans = town.Things.OfType<FillCan>().ToList();
        town.Drag(cans[0]).HoldOver("cow", 4).LetGo().Drag(cans[0]).Over(cans[1]).Finger.Rest(4);
        town.Hand.Lift();
        // The order is that of the list: the first can has been emptied into the second, which is
        // now the full one.
        Assert.Equal([false, true], cans.Select(can => can.isCanFilled));

        // The hose can also be hung on it where it stands, and lets go when it is lifted.
        var full = town.Settle().Restart().Things.OfType<FillCan>().Single(can => can.isCanFilled);
        var nozzle = town.Find<PipeNozzle>("milk-tank/nozzle");
        // The can stands on the floor, not on the stand, when the nozzle is hung on it, so the
        // bottle that comes later owes nothing to the stand.
        town.Drag(full).ToAFreeSpot().Drag(nozzle).Onto(full);
        Assert.Equal(full, nozzle.Parent);
        // The can is lifted off straight away, and the bottle must arrive although the nozzle has
        // let go.
        town.Drag(full).ToAFreeSpot().WaitUntil(() => town.Expect("milk-bottle").In("milk-tank/basket"));
        Assert.Null(nozzle.Parent);
    }

    [Fact]
    public void Wool_becomes_something_to_wear()
    {
        int bundles = town.HowMany("wool");
        // After half a second the sheep must already jump. The shears stay in the hand and go on
        // for three more seconds to bring the wool.
        var shears = town.Drag("shearer/tool").HoldOver("sheep", 0.5f);
        town.Expect("sheep").Plays("Jump");
        shears.HoldOver("sheep", 3).LetGo();
        Assert.InRange(town.HowMany("wool"), bundles + 2, bundles + 3);

        var machine = town.Find<ClothMachine>("cloth-machine");
        int before = machine.clothCount;
        // The display ends in a space, which belongs to the expected text: with a count of 5
        // before, it reads "4 ".
        town.Drag("newest wool").Onto("cloth-machine").Wait(8).Expect("cloth-machine/count").Reads($"{before - 1} ");
        // Single fails if the basket holds no garment or more than one, so this also checks that
        // one bundle gives one piece.
        var garment = town.Scene.Things.OfType<BodyWear>().Single(thing => thing.Parent?.Name == "basket");
        town.Drag(garment).Onto("malin").Wait(2);
        // The prefab is compared and not the object, so it is enough that malin wears the same
        // kind of garment.
        Assert.Equal(garment.PrefabGuid,
            ((WearablesData)town.Find<CharacterBehaviour>("malin").wearablesData).bodyWearHandler!.current?.PrefabGuid);
    }

    [Fact]
    public void Somebody_behind_the_horses_tail_is_dressed_all_the_same()
    {
        var obi = town.Find<CharacterBehaviour>("obi");
        // The garment is let go at a point of the drawing instead of onto obi by name, so what
        // lies in front of him there takes part in finding who gets it.
        town.Drag("stable-dungarees").To(2930, 960);
        Assert.Equal("stable-dungarees", ((WearablesData)obi.wearablesData).bodyWearHandler!.current?.Name);
    }

    [Fact]
    public void The_last_garment_is_the_last()
    {
        var machine = town.Find<ClothMachine>("cloth-machine");
        // With the count set to 1 a single bundle uses up the machine, and the next one must be
        // refused and land on the floor.
        machine.clothCount = 1;
        town.Drag("shearer/tool").HoldOver("sheep", 2).LetGo().Drag("newest wool").Onto("cloth-machine").Wait(2);
        town.Drag("wool").Onto("cloth-machine").Wait(1).Expect("wool").OnTheFloor();
        town.Expect("cloth-machine/count").Reads("0 ");
    }
}
