/*
 * Plays the hotel suite in a simulated town: dinners brought by a drone, a robot built from parts,
 * the thermostat, a plant, nesting dolls, a cleaner and a locked amplifier. Each test opens its
 * own suite. Order sends off a dinner, Arrive waits until the drone is back, and Part carries one
 * robot part to its place, and these three pass the town on so that calls can be chained. Much of
 * what is checked is what a restart finds when it comes in the middle of something.
 */
using Wuvi.Characters;
using Wuvi.Worlds.Hotel.Suite;

namespace Wuvi.Tests.Play.Worlds.Hotel;

public sealed class SuiteTests
{
    const string Suite = "hotel/suite";

    [Fact]
    public void A_drone_brings_the_dish_that_was_chosen_last()
    {
        using var town = Town.Open(Suite).Wait(3.5f).Heard("snail-ring", times: 1);
        town.Tap("snail-phone").Wait(1).Tap("dinner-menu/tile4").Tap("dinner-menu/tile2");
        // Only one dish is marked at a time: the second choice takes the mark from the first.
        town.Expect("dinner-menu").Shows("chosen2").Hides("chosen4");
        // The phone is tapped while the drone is under way, and its screen must stay shut until
        // the delivery is over.
        Order(town).Wait(1.5f).Look(1700).Tap("snail-phone");
        Assert.False(town.Find<IOOrderFood>("snail-phone").isScreenVisible);
        Arrive(town);
        Assert.Equal(1, town.HowMany("dinner-box"));
        town.Expect("dinner-box").OnTheFloor();

        // The menu begins with its first dish again, and that is what comes, beside the other box.
        town.Tap("snail-phone").Wait(1);
        // The restart comes after the second arrival, so both boxes must have been saved, each at
        // its own spot.
        Arrive(Order(town)).Restart();
        var boxes = town.Things.FindAll(thing => thing.Name == "dinner-box");
        Assert.False(boxes[0].MainCollider.Bounds.Overlaps(boxes[1].MainCollider.Bounds));
        // Both boxes are opened before the dishes are looked for. The soup comes from tile 2 of
        // the first order, and the burger is what an order without any choice brings.
        town.Tap(boxes[0]).Tap(boxes[1]).WaitUntil(() => town.Expect("dinner-box").IsGone());
        town.Expect("soup").IsWithinReach();
        town.Expect("burger").IsWithinReach();
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_dinner_that_is_on_its_way_is_there_after_a_restart_once(bool isKilled)
    {
        using var town = Town.Open(Suite).Wait(3);
        town.Tap("snail-phone").Wait(1);
        Order(town).Wait(1.5f);
        // The killed run has waited 1.5 + 31 = 32.5 seconds since the order, the other only 1.5.
        // Either way the dinner must be there exactly once.
        if (isKilled) town.Wait(31).KillAndRestart();
        else town.Restart();
        Assert.Equal(1, town.HowMany("dinner-box"));
        town.Expect("dinner-box").OnTheFloor();
        town.Tap("dinner-box").Wait(1).Expect("burger").IsWithinReach();
    }

    [Fact]
    public void A_box_can_be_taken_out_of_the_air()
    {
        using var town = Town.Open(Suite).Wait(3);
        town.Tap("snail-phone").Wait(1);
        Order(town).Wait(2);
        // The box is taken while the drone still carries it. The flight is then played to its end
        // to show that no second box is dropped.
        town.Drag(town.Find<IObject>("dinner-box")).ToAFreeSpot();
        Arrive(town).Expect("dinner-box").OnTheFloor();
        Assert.Equal(1, town.HowMany("dinner-box"));
    }

    [Fact]
    public void The_robot_is_built_from_its_belly_outwards_and_half_of_it_is_found_again()
    {
        using var town = Town.Open(Suite);
        var head = town.Scene.Node.GetAllBelow<IORobotPiece>().Find(piece => piece.Name == "head")!;
        var floor = head.Position;
        town.Drag(head).Onto("dustbin")
            .WaitUntil(() => Vector3.Distance(floor, head.Position) < 0.1f, "thrown away, it is back where it lay");
        // Tried before the belly is in place, an arm does not count, nor does the head below. That
        // is why only two parts are counted after the restart: the belly and one arm.
        Part(town, "armLeft");
        Assert.Equal(0, town.Find<IORobotPuzzleManager>("robot-workshop/manager").correctPuzzleCount);
        Part(town, "head");
        Part(town, "belly");
        // Its arms look the same, so either is right on either side.
        Part(town, "armRight", "armLeft");
        town.Restart();
        Assert.Equal(2, town.Find<IORobotPuzzleManager>("robot-workshop/manager").correctPuzzleCount);
        // Two parts are in place already, and these three make five, which completes the robot.
        foreach (string part in (string[])["head", "legs", "armRight"]) Part(town, part);
        town.Wait(2).Expect("tin-musician").IsWithinReach();

        // It stays. Only when it is gone, the next visit has the plan again, with all its parts.
        town.Restart().Expect("tin-musician").IsWithinReach();
        // Once the robot stands finished, none of its loose parts may be left in the scene.
        Assert.Empty(town.Scene.Node.GetAllBelow<IORobotPiece>());
        town.Drag("tin-musician").Onto("dustbin").Wait(1).Restart();
        // The belly need only be tried somewhere.
        var legs = town.Find<IEntity>("robot-workshop/legsPlace");
        // A point 0.8 units below the place for the legs, turned into drawing coordinates for the
        // drag. The belly dropped there fits nowhere, so the count stays at 0.
        var below = SceneLayout.ToDrawing(new(legs.MainCollider.Bounds.Centre.X, legs.Bottom - 0.8f));
        town.Drag(town.Find<IORobotPiece>("belly")).To(below.X, below.Y).Wait(1.5f);
        Assert.Equal(0, town.Find<IORobotPuzzleManager>("robot-workshop/manager").correctPuzzleCount);
        // Now the head goes in before the belly, because the belly has been tried once. If it were
        // refused, the robot would lack a part at the end.
        foreach (string part in (string[])["head", "belly", "legs", "armLeft"]) Part(town, part);
        // Whoever leaves before the robot has come finds it at the next visit.
        town.Drag(town.Find<IORobotPiece>("armRight")).Onto("robot-workshop/armRightPlace").Restart();
        town.Wait(2).Drag("tin-musician").Onto("dustbin").Wait(1).Restart();
        // After the robot is thrown away, all five parts must be back and lie loose, none still in
        // a slot.
        Assert.Equal(5, town.Scene.Node.GetAllBelow<IORobotPiece>().Count(part => part.Parent is not IORobotSlot));
        Assert.Equal(0, town.HowMany("tin-musician"));
    }

    [Fact]
    public void The_robots_parts_are_found_where_they_were()
    {
        using var town = Town.Open(Suite).Wait(3);
        var lying = Places(town);
        Part(town, "belly");
        var places = Places(town);
        // The belly was moved on purpose and is left out. The other parts must not have stirred.
        Assert.Equal(lying.Where(part => part.Key != "belly"), places.Where(part => part.Key != "belly"));
        // Leaving and returning and a full restart are two ways back into the room, and both must
        // give the same places.
        Assert.Equal(places, Places(town.LeaveAndReturn().Wait(2)));
        Assert.Equal(places, Places(town.Restart().Wait(2)));

        // Rounds to a twentieth of a unit, so that a slight shift while things settle does not
        // count as moved.
        static Dictionary<string, Vector2> Places(Playtime town) =>
            town.Scene.Node.GetAllBelow<IORobotPiece>()
                .ToDictionary(part => part.Name, part => Vector2.Round(part.Position.AsVector2() * 20));
    }

    [Fact]
    public void Whoever_is_put_down_in_the_cold_shivers()
    {
        using var town = Town.Open(Suite);
        town.Drag("lupe").To(2560, 1060).Expect("lupe").IsWithinReach();
        // One press is not yet cold enough, the second is. Of the eight presses further down some
        // come when 15 is already reached; these neither click nor sound wrong.
        Colder(town, 1);
        Assert.NotEqual("shiver", Clip(town));
        Colder(town, 1);
        Assert.Equal("shiver", Clip(town));

        // It stays cold, and nothing gets below 15.
        Colder(town, 8).Heard("thermostat-click", times: 5).Heard("wrong", times: 0).Expect("thermostat/number").Reads("15");
        // The number is saved, but she does not shiver straight after the restart. She starts
        // again when she is put down anew.
        town.Restart().Expect("thermostat/number").Reads("15");
        Assert.NotEqual("shiver", Clip(town));
        town.Drag("lupe").To(2560, 700).Wait(0.3f);
        Assert.Equal("shiver", Clip(town));
        for (int press = 0; press < 4; press++) town.Tap("thermostat/warmer");
        // Warmth too takes effect at the next putting down, so she is carried once more before her
        // clip is read.
        town.Wait(6).Drag("lupe").To(2560, 1060);
        Assert.NotEqual("shiver", Clip(town));

        static Playtime Colder(Playtime town, int times)
        {
            for (int press = 0; press < times; press++) town.Tap("thermostat/colder");
            return town;
        }

        static string? Clip(Playtime town) => town.Find<CharacterBehaviour>("lupe").animator.CurrentClip;
    }

    [Fact]
    public void The_plant_grows_only_while_it_is_watered_and_stays_as_it_is()
    {
        using var town = Town.Open(Suite);
        var pot = town.Drag("water-elephant");
        pot.HoldOver("note-plant", 1.5f).Over(5700, 500);
        // 1.5 seconds of water must start the growth without finishing it. An ungrown plant has
        // state -1, so 0 is already a step, and 3 is fully grown.
        int reached = Stage(town);
        Assert.InRange(reached, 0, 2);
        town.Wait(2);
        Assert.Equal(reached, Stage(town));

        // Put down while it pours, it has given enough.
        pot.HoldOver("note-plant", 0.4f).LetGo();
        // No more water is given in these seconds. The growth must run to its end by itself,
        // because the pot was put down while pouring.
        town.Wait(5);
        Assert.True(town.Find<IOHotelPlant>("note-plant").IsGrowthDone);
        // Nor is it lost behind the leaves.
        town.Restart().Expect("water-elephant").OnTheFloor().IsWithinReach();
        // A lower bottom edge means standing nearer to the viewer, so the leaves do not cover the
        // pot.
        Assert.True(town.Find<IObject>("water-elephant").Bottom < town.Find<IObject>("note-plant").Bottom);
        Assert.Equal(3, Stage(town));
        // Thrown away, the plant comes back within nine seconds and has to be grown from the
        // start.
        town.Drag("note-plant").Onto("dustbin").Wait(9);
        Assert.Equal(-1, Stage(town));

        static int Stage(Playtime town) => town.Find<IOHotelPlant>("note-plant").currentState;
    }

    [Fact]
    public void A_singer_is_given_the_guitar_that_is_let_go_over_her_stage()
    {
        using var town = Town.Open(Suite);
        // The guitar is let go at a point over the stage, not on a hand, so it must find its way
        // into one of her hands by itself.
        town.Drag("lupe").Onto("record-stage").Wait(1).Drag("ukulele").To(5060, 980).Wait(1);
        Assert.Contains(town.Find<CharacterBehaviour>("lupe").Hands, hand => hand.Child?.Name == "ukulele");
    }

    [Fact]
    public void Dolls_stand_on_larger_ones_only()
    {
        using var town = Town.Open(Suite);
        // The higher the number, the smaller the doll: 2 is refused by 4, while 3 goes onto 1 and
        // 4 onto 3.
        town.Drag("band-doll-2").Onto("band-doll-4").Wait(1);
        Assert.Null(town.Find<IODollStack>("band-doll-4").childObj);
        town.Drag("band-doll-3").Onto("band-doll-1").Heard("doll-knock", times: 1).Drag("band-doll-4").Onto("band-doll-3");
        town.Restart().Expect("band-doll-4").In("band-doll-3");
    }

    [Fact]
    public void The_cleaner_looks_through_whoever_is_put_down_before_it()
    {
        using var town = Town.Open(Suite);
        var robot = town.Find<IORobotCleaner>("walrus-cleaner");
        var hand = town.Drag("walrus-cleaner").Over(2700, 1000);
        // The dust flies only while the cleaner is held, and must stop at once when it is let go.
        Assert.True(robot.dustEffect!.playing);
        hand.LetGo();
        Assert.False(robot.dustEffect.playing);
        // Home is where the cleaner was just let go, not where the suite first had it. It must
        // come back to within 0.1 of this.
        var home = robot.Position;
        town.Drag("enzo").Onto("walrus-cleaner/area").Wait(1);
        Assert.Equal("scan", robot.animator?.CurrentClip);
        town.Expect("enzo").OnTheFloor();
        town.WaitUntil(() => Vector3.Distance(home, robot.Position) < 0.1f, "the cleaner is home again");
        Assert.Equal("anim0", robot.animator?.CurrentClip);
    }

    [Fact]
    public void The_amplifier_opens_for_whoever_can_reckon()
    {
        using var town = Town.Open(Suite);
        town.Expect("gold-trumpet").IsShutAway();
        town.Look(4750).Tap("amp-locker").Wait(1).Tap("amp-locker").Wait(1);
        town.Expect("gold-trumpet").IsShutAway();
        // Wins the sum directly instead of solving it, so this test covers only what winning does.
        // The two taps before show that touching alone does not open the locker.
        town.Find<IOMathsLocker>("amp-locker").GameWin();
        town.WaitUntil(() => town.Expect("gold-trumpet").IsWithinReach());
    }

    static Playtime Order(Playtime town)
    {
        // The menu must be open by now; the callers tap the phone and wait a second first.
        town.Tap(town.Find<IObject>("dinner-menu/order"));
        return town;
    }

    /// <summary>
    /// Must follow an order: with no drone under way the condition holds at once and nothing is
    /// waited for. The spawner is searched among inactive nodes too, so it is found even when it is
    /// switched off.
    /// </summary>
    static Playtime Arrive(Playtime town) =>
        town.WaitUntil(() => !town.Scene.Node.GetAllBelow<IOSpawnFood>(includeInactive: true)[0].isDroneInTransit, "the drone is back")
            .Settle();

    /// <summary>
    /// Without a place, the part goes to the one of its own name: "head" to "headPlace". With
    /// "armRight" and "armLeft" the right arm goes to the left side. The wait gives the part time
    /// to snap in or be refused.
    /// </summary>
    static Playtime Part(Playtime town, string part, string? place = null)
    {
        var piece = town.Scene.Node.GetAllBelow<IORobotPiece>().Find(piece => piece.Name == part)!;
        return town.Drag(piece).Onto($"robot-workshop/{place ?? part}Place").Wait(1.5f);
    }
}
