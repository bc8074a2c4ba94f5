/*
 * Presses fruit into juice and bakes it in a brick oven, and checks the products, the sound and
 * what survives a restart. Press and Oven are the two rooms, each with its machine on the left and
 * the things to put in on the right. Dropping a thing on a machine puts it in; the press then
 * needs a tap, unless it is automatic, while the oven starts by itself. The waits are long enough
 * for a run to finish, except where a fruit is meant to come out too soon.
 */
using Wuvi.Kit.Cooking;
using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;

namespace Wuvi.Tests.Play.Kit;

public class FruitTests
{
    const string Press = """
        "fixed": [ { "is": "garden/juice-press", "at": [600, 905] } ],
        "things": [ { "is": "restaurant/green-grapes", "at": [1500, 1100] }, { "is": "food/bread", "at": [1700, 1100] } ]
        """;

    const string Oven = """
        "fixed": [ { "is": "garden/brick-oven", "at": [600, 905] } ],
        "things": [ { "is": "food/lemon", "at": [1100, 1100] }, { "is": "food/peach", "at": [1300, 1100] },
                    { "is": "food/cherries", "at": [1500, 1100] },
                    { "is": "garden/wood-log", "at": [1700, 1100] }, { "is": "toys/ball", "at": [1850, 1100] } ]
        """;

    [Fact]
    public void A_washed_fruit_becomes_a_bottle_of_its_own_colour_that_waits_in_the_basket_also_tomorrow()
    {
        using var town = Fixtures.OpenRoom(Press);
        var grapes = town.Wait(2.5f).Find<IOFruits>("green-grapes");
        grapes.GetMuddy(town.Stage.Content.FindSprite("food/mud#body")!);
        // The muddy grapes go through the same steps as the clean ones below, so the mud alone
        // explains the missing bottle.
        town.Drag("green-grapes").Onto("juice-press").Wait(1).Tap("juice-press").Wait(5).Expect("grape-juice").IsGone();
        grapes.GetClean();
        town.Drag("green-grapes").Onto("juice-press").Wait(1).Tap("juice-press").Wait(5).Heard("juice-press");
        town.Expect("grape-juice").In("juice-press/basket").IsWithinReach();
        // The colour is read from the grapes before Restart runs, as arguments are evaluated from
        // left to right.
        Assert.Equal(grapes.juiceColor, town.Restart().Find<IORotatingFiller>("grape-juice").liquidColor);
    }

    [Fact]
    public void An_automatic_press_needs_no_tap()
    {
        // The new press takes everything from the juice press but the automatic start, and Replace
        // puts it in the same place in the room.
        using var town = Fixtures.OpenRoom(Press.Replace("garden/juice-press", "test/press"),
            ("test/press.json", """{ "like": "garden/juice-press", "IOJuiceMachine": { "isAutomatic": true } }"""));
        town.Drag("green-grapes").Onto("press").Wait(5).Expect("grape-juice").In("press/basket");
    }

    [Fact]
    public void What_has_no_bottle_is_pressed_all_the_same_and_what_was_left_inside_comes_next()
    {
        using var town = Fixtures.OpenRoom(Press);
        // Grapes go in first and bread last. The first tap presses the bread, which gives no
        // bottle, and the second presses the grapes, which must have outlasted the leaving of the
        // room.
        town.Drag("green-grapes").Onto("juice-press").Wait(1).Drag("bread").Onto("juice-press").Wait(1);
        town.LeaveAndReturn().Tap("juice-press").Wait(5);
        Assert.Equal(0, town.HowMany("grape-juice"));
        town.Tap("juice-press").Wait(5).Expect("grape-juice").In("juice-press/basket");
    }

    [Fact]
    public void Fruits_bake_side_by_side_and_one_that_is_taken_out_early_stays_raw()
    {
        using var town = Fixtures.OpenRoom(Oven);
        town.Drag("lemon").Onto("brick-oven").Drag("cherries").Onto("brick-oven");
        town.Drag("peach").HoldOver("brick-oven", 0.1f).Finger.Lift().Wait(1);
        // Three different depths mean that no two fruits lie in the same layer.
        Assert.Equal(3, town.Find<IOBrickOven>("brick-oven").child.Select(fruit => fruit.Position.Z).Distinct().Count());
        // The peach leaves after about a second and stays raw, while the other two get six seconds
        // more.
        town.Drag("peach").ToAFreeSpot().Wait(6);
        Assert.Equal((true, false, true), (IsBaked("lemon"), IsBaked("peach"), IsBaked("cherries")));
        town.Restart();
        Assert.Equal((true, false, true), (IsBaked("lemon"), IsBaked("peach"), IsBaked("cherries")));

        // The fruit is looked up at each call, so the check after the restart reads the reloaded
        // fruit.
        bool IsBaked(string fruit) => town.Find<IOFruits>(fruit).IsBaked;
    }

    [Fact]
    public void It_sizzles_until_the_last_fruit_is_taken_out()
    {
        using var town = Fixtures.OpenRoom(Oven).Wait(2.5f);
        town.Drag("lemon").Onto("brick-oven").Drag("cherries").Onto("brick-oven").Wait(2);
        town.Drag("lemon").ToAFreeSpot().Wait(2);
        // The cherries are still inside, so taking out the lemon must not stop the sound.
        Assert.True(town.Scene.Audio.IsPlaying);
        town.Drag("cherries").ToAFreeSpot().Wait(2);
        Assert.False(town.Scene.Audio.IsPlaying);
    }

    [Fact]
    public void The_oven_burns_logs_which_come_back_and_lets_toys_be()
    {
        using var town = Fixtures.OpenRoom(Oven);
        town.Drag("wood-log").Onto("brick-oven").Wait(1);
        // The burnt log is only away, not destroyed, and comes back to the spot where the room
        // first put it.
        Assert.True(town.Find<IOWoodLog>("wood-log").IsAway);
        town.WaitUntil(() => town.Expect("wood-log").At(1700, 1100));
        town.Drag("ball").Onto("brick-oven").Wait(2).Expect("ball").OnTheFloor();
    }
}
