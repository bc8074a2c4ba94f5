using Wuvi.Characters.Wearables;
using Wuvi.Kit.Food;
using Wuvi.Worlds.Farm;

namespace Wuvi.Tests.Play.Worlds.Farm;

public sealed class BarnTests : IDisposable
{
    readonly Playtime town = Town.Open("farm/barn").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Theory]
    [InlineData("white-hen")]
    [InlineData("animals/hen")]
    public void A_hen_lays_five_eggs_and_then_only_sits(string hen)
    {
        int eggs = town.HowMany("egg");
        for (int turn = 1; turn <= 6; turn++)
        {
            town.Drag(hen).Onto("hen-coop/nest").Wait(1).Expect(hen).Plays("Sit").Expect("hen-coop/door").InState(0);
            town.Wait(4.5f).Expect("hen-coop/door").InState(1);
            Assert.Equal(eggs + Math.Min(turn, 5), town.HowMany("egg"));
            town.Drag(hen).To(2100, 1120).Wait(1).Expect(hen).Plays("Idle");
        }
        town.Expect("newest egg").In("hen-coop/gutter");
    }

    [Fact]
    public void An_egg_under_the_lid_becomes_a_chick()
    {
        town.Drag("egg").Onto("incubator/nest").Expect("egg").In("incubator/nest");
        town.Drag("incubator/lid").Onto("incubator/nest").Wait(0.3f).KillAndRestart().Wait(3);
        Assert.Equal((0, 1), (town.HowMany("egg"), town.HowMany("chick")));
        // While the lid is on nothing goes in; it is found as it was left, and can be taken off.
        town.Restart().Wait(2.5f).Drag("apple").Onto("incubator/nest").Expect("chick").In("incubator/nest");
        Assert.True(town.Find<Incubator>("incubator/nest").isClosed);
        town.Drag("incubator/lid").To(2500, 1100).Drag("chick").To(2400, 1100).Expect("chick").OnTheFloor();
        Assert.False(town.Find<Incubator>("incubator/nest").isClosed);
    }

    [Fact]
    public void Hens_empty_the_bowl_and_a_packet_fills_it()
    {
        var bowl = town.Find<IOFoodBowl>("food-bowl");
        float full = bowl.food.LocalScale.Y;
        town.Drag("grey-hen").Onto("food-bowl").Wait(5).Expect("grey-hen").In("food-bowl").Expect("grey-hen").Plays("picking");
        float eaten = bowl.food.LocalScale.Y;
        Assert.True(eaten < full);
        // The time is not lost when the packet leaves in between.
        town.Drag("grain-packet").HoldOver("food-bowl", 0.4f).Over(1900, 900).Wait(0.2f);
        Assert.InRange(bowl.food.LocalScale.Y, 0, eaten);
        town.HoldOver("food-bowl", 0.3f).LetGo();
        Assert.True(bowl.food.LocalScale.Y > eaten);
        town.Drag("grey-hen").To(1900, 1100);
        Assert.Equal(Vector2.One, town.Find("grey-hen").LocalScale);
    }

    [Theory]
    [InlineData("cow", true)]
    [InlineData("goat", true)]
    [InlineData("horse", false)]
    public void Milk_becomes_a_bottle(string animal, bool givesMilk)
    {
        town.Drag("milk-can").HoldOver(animal, 4).LetGo();
        Assert.Equal(givesMilk, town.Find<FillCan>("milk-can").isCanFilled);
        town.Drag("milk-can").Onto("milk-tank/stand").Drag("milk-tank/nozzle").To(4700, 1000).Wait(4.6f);
        Assert.Equal(givesMilk ? 1 : 0, town.HowMany("milk-bottle"));
        if (!givesMilk) return;

        // Left on the belt, it is not lost.
        town.KillAndRestart().Wait(6).Expect("milk-bottle").In("milk-tank/basket");
        Assert.Equal(1, town.HowMany("milk-bottle"));
        Assert.False(town.Find<FillCan>("milk-can").isCanFilled);
    }

    [Fact]
    public void A_can_fills_another_and_is_found_as_full_as_it_was_left()
    {
        town.Drag("milk-can").HoldOver("cow", 4).LetGo().Drag("milk-can").HoldOver("second-can", 4).LetGo().Restart();
        Assert.Equal((false, true), (town.Find<FillCan>("milk-can").isCanFilled, town.Find<FillCan>("second-can").isCanFilled));
        // The hose can also be hung on it where it stands.
        town.Drag("second-can").To(4760, 1090).Drag("milk-tank/nozzle").Onto("second-can").Expect("milk-tank/nozzle").In("second-can");
        town.Drag("second-can").To(4500, 1100).Wait(6).Expect("milk-bottle").In("milk-tank/basket");
    }

    [Fact]
    public void Wool_becomes_something_to_wear()
    {
        int bundles = town.HowMany("wool");
        town.Drag("shearer/tool").HoldOver("sheep", 1).Expect("sheep").Plays("Jump");
        Assert.Equal(bundles, town.HowMany("wool"));
        town.HoldOver("sheep", 2.4f).LetGo();
        Assert.Equal(bundles + 2, town.HowMany("wool"));

        var machine = town.Find<ClothMachine>("cloth-machine");
        int before = machine.clothCount;
        town.Drag("newest wool").Onto("cloth-machine").Wait(8).Expect("cloth-machine/count").Reads($"{before - 1} ");
        var garment = town.Scene.Things.OfType<BodyWear>().Single(thing => thing.Parent?.Name == "basket");
        town.Drag(garment).Onto("malin").Wait(2);
        Assert.Equal(garment.PrefabGuid, town.Find("malin").Node.GetBelow<BodyWear>()?.PrefabGuid);
    }

    [Fact]
    public void The_last_garment_is_the_last()
    {
        var machine = town.Find<ClothMachine>("cloth-machine");
        machine.clothCount = 1;
        town.Drag("shearer/tool").HoldOver("sheep", 2).LetGo().Drag("newest wool").Onto("cloth-machine").Wait(2);
        town.Drag("wool").Onto("cloth-machine").Wait(1).Expect("wool").OnTheFloor().Expect("cloth-machine/count").Reads("0 ");
    }
}
