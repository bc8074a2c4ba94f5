/*
 * Plays in the treehouse: with the fruit dispenser, the machine that makes people, the rope
 * ladder, the well, the squirrel, the bed and the cups. Each test case gets a fresh town from its
 * own instance, which Dispose closes. Numbers of things are mostly compared with a count taken
 * beforehand, since some fruits are already there. Restart and KillAndRestart stand in the middle
 * of several tests to show that a half-finished state is found again.
 */
using Wuvi.Characters;
using Wuvi.Characters.Wearables.Heads;
using Wuvi.Creator;
using Wuvi.Worlds.Garden;

namespace Wuvi.Tests.Play.Worlds.Garden;

public sealed class TreehouseTests : IDisposable
{
    readonly Playtime town = Town.Open("garden/treehouse").Wait(1);

    int Shown => town.Find<TreehouseFruitDispenser>("fruit-dispenser").Index;

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_arrows_turn_through_all_fruits_and_round_again()
    {
        // The dispenser starts at 0, so one step to the left must wrap round to the last fruit,
        // and one to the right must lead back to 0.
        int last = town.Find<TreehouseFruitDispenser>("fruit-dispenser").Fruits.Count - 1;
        town.Tap("fruit-dispenser/left");
        Assert.Equal(last, Shown);
        town.Tap("fruit-dispenser/right");
        Assert.Equal(0, Shown);
        town.Tap("fruit-dispenser/right");
        Assert.Equal(1, Shown);
    }

    [Fact]
    public void It_gives_the_fruit_that_is_shown_when_the_door_is_open_and_the_next_when_that_is_taken()
    {
        int before = town.HowMany("apple");
        // The pear was shown when the button was pressed, but the arrow moves on to the apple
        // before the door is open. The later choice counts.
        town.Tap("fruit-dispenser/go").Wait(0.3f).Tap("fruit-dispenser/right").Wait(1.5f).Expect("fruit-dispenser/door").Plays("anim1");
        Assert.Equal(before + 1, town.HowMany("apple"));

        // It waits there, also tomorrow, and there is no second one before it is taken.
        town.Tap("fruit-dispenser/go").Wait(2).KillAndRestart();
        Assert.Equal(before + 1, town.HowMany("apple"));
        // The door plays anim1 as long as something lies in the tray, and anim0 once it is empty.
        town.Drag("newest apple").ToAFreeSpot().Expect("fruit-dispenser/door").Plays("anim0");
        town.Tap("fruit-dispenser/go").Wait(2);
        Assert.Equal(2, town.HowMany("pear"));
    }

    [Fact]
    public void The_hollow_tree_makes_people_of_the_crown_who_keep_their_ears_at_every_age()
    {
        const string Ears = "people/ears-pointed#REar";
        var machine = town.Find<InSceneCharacterCreator>("treefolk-maker");
        string EarsOf(CharacterBehaviour someone) => someone.Rig["REar"].Skin.sprite!.Name;
        float child = machine.character.Value!.Height;
        town.Look(1180).Click("grow").Wait(0.5f).Click("green").Wait(1).Settle();
        Assert.True(machine.character.Value!.Height > child);

        // Growing and turning green must leave a single saved person, not one for each click.
        string made = Assert.Single(StorageManager.FilesIn("CharacterBehaviour/InSceneCreator/Garden"));
        town.KillAndRestart();
        // The name of the saved file is the guid under which the same person appears in the
        // palette.
        var twin = town.Scene.gameplay.paletteObjects.OfType<CharacterBehaviour>().Single(someone => someone.PreferredGuid == made);
        // The restart has built a new machine; the old reference would still show the person from
        // before.
        machine = town.Find<InSceneCharacterCreator>("treefolk-maker");
        Assert.Equal((Ears, Ears, machine.character.Value!.Height), (EarsOf(twin), EarsOf(machine.character.Value!), twin.Height));

        town.Look(1180).Click("reset").Wait(1);
        // Reset takes back the age but not the ears.
        Assert.Equal((Ears, child), (EarsOf(machine.character.Value!), machine.character.Value!.Height));
    }

    [Fact]
    public void Who_holds_on_to_the_rope_ladder_climbs_down_to_the_orchard_and_up_again()
    {
        // Eight seconds cover the climb and the change of scene.
        town.Drag("runa").Onto("rope-ladder").Wait(8).Expect("runa").OnTheFloor();
        Assert.Equal("orchard", town.Scene.Name);
        town.Drag("runa").Onto("ladder-foot").Wait(8).Expect("runa").OnTheFloor();
        Assert.Equal("treehouse", town.Scene.Name);
    }

    [Fact]
    public void What_is_lowered_in_the_bucket_comes_up_again_tomorrow()
    {
        // The well first brings up a pear, which has to leave the bucket before the cone is put in
        // and lowered.
        town.Tap("draw-well").WaitUntil(() => town.Expect("pear").IsWithinReach()).Drag("pear").ToAFreeSpot()
            .Drag("pine-cone").Onto("draw-well/bucket").Tap("draw-well").Wait(4);
        town.Restart().Expect("pine-cone").IsShutAway();
        town.Tap("draw-well").WaitUntil(() => town.Expect("pine-cone").IsWithinReach());
    }

    [Fact]
    public void A_second_fruit_in_the_tray_stays_in_sight_and_says_why_no_other_comes()
    {
        // Two quick taps give two pears. With one taken, the other still lies there, so the door
        // must stay open.
        town.Tap("fruit-dispenser/go").Tap("fruit-dispenser/go").Wait(2).Drag("newest pear").ToAFreeSpot();
        int pears = town.HowMany("pear");
        town.Expect("fruit-dispenser/door").Plays("anim1");
        town.Tap("fruit-dispenser/go").Wait(2).Heard("wrong");
        Assert.Equal(pears, town.HowMany("pear"));
    }

    [Fact]
    public void However_fast_somebody_presses_there_are_no_more_fruits_than_the_tray_holds()
    {
        int pears = town.HowMany("pear");
        // Of eight presses five give a fruit; the other three meet a full tray and are answered
        // with the sound.
        for (int press = 0; press < 8; press++) town.Tap(town.Find<IObject>("fruit-dispenser/go"));
        town.Wait(2).Heard("wrong");
        Assert.Equal(pears + 5, town.HowMany("pear"));
    }

    [Fact]
    public void The_wooden_squirrel_eats_the_fruit_that_is_held_to_it_and_leaves_its_cone()
    {
        town.Tap("fruit-dispenser/go").Wait(2);
        int pears = town.HowMany("pear");
        town.Drag("newest pear").HoldOver("wooden-squirrel", 0.5f).LetGo().Wait(2).Heard("eat");
        Assert.Equal(pears - 1, town.HowMany("pear"));
        // The cone is not eaten, so it must still be there to be taken.
        town.Drag("pine-cone").HoldOver("wooden-squirrel", 0.5f).LetGo().Wait(1).Expect("pine-cone").IsWithinReach();
    }

    [Fact]
    public void The_crank_of_the_well_is_turned_by_a_drag_too()
    {
        // Neither a tap on the well nor one on its handle is needed: pulling the handle must bring
        // up the bucket with the pear.
        town.Drag("draw-well/handle").Over(4200, 700).LetGo().Wait(3).Expect("pear").IsWithinReach();
    }

    [Fact]
    public void A_hat_that_is_taken_off_a_sleeper_lies_upright()
    {
        town.Look(500).Drag("bela").Onto("leaf-bed").Wait(1).Drag("acorn-hat").ToAFreeSpot().Wait(1);
        // A sleeper lies down and the hat turns with the head; off the head, that turn must be
        // undone.
        Assert.Equal(0, town.Find<HeadWear>("acorn-hat").LocalRotation);
    }

    [Fact]
    public void Two_cups_that_one_child_has_tried_are_both_within_reach()
    {
        // Collected before the first drag, so that both are known however the names resolve later.
        var cups = town.Look(2700).Scene.Things.FindAll(thing => thing.Name.StartsWith("acorn-cup", StringComparison.Ordinal));
        foreach (string cup in (string[])["acorn-cup", "newest acorn-cup"]) town.Drag(cup).HoldOver("linde", 1).LetGo().Wait(1);
        // Both must be open to a carrying hand, so neither may lie hidden under the other or stay
        // stuck to Linde.
        Assert.All(cups, cup => Assert.NotNull(town.TryReach(cup, toCarry: true)));
    }
}
