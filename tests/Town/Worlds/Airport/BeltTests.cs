/*
 * Plays with the airport's moving things: the luggage belt with its scanner, the slope with the
 * little door, the whale that weighs, and the ring of food. Most tests carry something above a
 * machine, lift the finger to let it fall in, then wait and ask where it is held or whether it
 * lies on the floor within reach. `HowMany` guards against things being doubled or lost when they
 * leave the room and come back. Some rooms are built from JSON to get settings that the terminal
 * does not have.
 */
using Wuvi.Worlds.Airport.Lounge;
using Wuvi.Worlds.Airport.Terminal;

namespace Wuvi.Tests.Play.Worlds.Airport;

public class BeltTests
{
    const string Terminal = "airport/terminal", Belt = "luggage-belt/track", Slope = "slanted-belt", Whale = "whale-scales";

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_suitcase_rides_off_the_end_of_the_belt_into_the_scanner_also_when_the_child_leaves_meanwhile(bool leaves)
    {
        using var town = Town.Open(Terminal).Wait(2);
        // Waits until the mouse waves, so that the ride has surely begun before the town is
        // restarted in the second case.
        town.Drag("red-suitcase").Over(2200, 700).Finger.Lift().WaitUntil(() => town.Expect("luggage-belt/mouse").Plays("waves"))
            .Expect("red-suitcase").In(Belt);
        town.Expect("luggage-belt/lamp").Plays("anim1");
        if (leaves) town.Restart();
        town.Wait(4).Expect("red-suitcase").In("frog-scanner/tunnel").IsWithinReach();
        // The suitcase's left edge has passed the belt's right edge, so no part of it still lies
        // on the belt.
        Assert.True(town.Find<IObject>("red-suitcase").Left > town.Find<IObject>(Belt).Right);
        town.Expect("luggage-belt/lamp").Plays("anim0");
        town.Wait(1).Expect("luggage-belt/mouse").Plays("idle");
        Assert.Equal(1, town.HowMany("red-suitcase"));
        Assert.DoesNotContain("belt-hum", town.Ear.Loops);
    }

    [Fact]
    public void What_the_frog_has_seen_through_comes_down_before_it_when_the_belt_brings_more()
    {
        using var town = Town.Open(Terminal).Wait(2);
        string[] luggage = ["red-suitcase", "striped-bag", "bee-case", "apple"];
        foreach (string piece in luggage)
            town.Drag(piece).Over(2200, 700).Finger.Lift().WaitUntil(() => town.Expect(piece).In("frog-scanner/tunnel"));
        town.Settle();
        Assert.All(luggage, piece => town.Expect(piece).IsWithinReach());
        // The apple is left out because it comes last: nothing follows to push it out of the
        // tunnel, so it need only be within reach.
        Assert.All(luggage[..3], piece => town.Expect(piece).OnTheFloor());
    }

    [Fact]
    public void Whoever_is_put_on_the_luggage_belt_comes_down_at_its_foot()
    {
        using var town = Town.Open(Terminal).Drag("jonne").Over(2300, 700).Finger.Lift().Settle();
        town.Expect("jonne").OnTheFloor().IsWithinReach();
        // Coming down is not enough; the belt must also have dropped the person from its own list.
        Assert.Empty(town.Find<IOConveyorBelt>(Belt).list);
    }

    [Fact]
    public void A_belt_for_people_refuses_luggage_and_from_one_that_stands_still_everything_can_be_taken()
    {
        // The first belt takes people only. The second is switched off and has the id "still",
        // which is why its track is addressed as "still/track" below.
        using var town = Fixtures.OpenRoom("""
            "fixed": [ { "is": "airport/luggage-belt", "at": [700, 905],
                         "nodes": { "track": { "IOConveyorBelt": { "handleCharacterOnly": true } } } },
                       { "id": "still", "is": "airport/luggage-belt", "at": [2600, 905],
                         "nodes": { "track": { "IOConveyorBelt": { "isOn": false } } } } ],
            "things": [ { "is": "toys/duck", "at": [1500, 1050] } ], "people": [ { "is": "people/theo", "at": [1700, 1100] } ]
            """);
        town.Drag("duck").Over(700, 700).Finger.Lift().Settle().Expect("duck").OnTheFloor();
        town.Drag("theo").Over(500, 700).Finger.Lift().Wait(0.5f).Expect("theo").In(Belt);
        town.WaitUntil(() => town.Expect("theo").OnTheFloor().IsWithinReach());
        // The tolerance of 1 allows for a landing slightly short of the belt's end.
        Assert.True(town.Find<IObject>("theo").Left > town.Find<IObject>(Belt).Right - 1);

        // Five seconds are far more than a ride needs to begin, so being still on the track shows
        // that this belt does not move.
        town.Drag("duck").Over(2600, 700).Finger.Lift().Wait(5).Expect("duck").In("still/track").IsWithinReach();
        town.Drag("duck").ToAFreeSpot().Settle().Expect("duck").OnTheFloor();
    }

    [Fact]
    public void Before_the_shut_door_things_fall_down_and_through_the_open_one_they_go_and_come_back()
    {
        using var town = Town.Open(Terminal);
        // Taken before the first drag, because the teddy must return to where the room first had
        // it, not to where it last fell.
        var start = town.Find<IObject>("teddy").Position;
        town.Drag("teddy").Over(5240, 760).Finger.Lift().Wait(1).Expect("teddy").In(Slope);
        town.Settle().Expect("teddy").OnTheFloor().IsWithinReach();
        town.Tap("slanted-belt/door").Drag("teddy").Over(5240, 760).Finger.Lift().Wait(4).Heard("squeak")
            .WaitUntil(() => Assert.Equal(start, town.Find<IObject>("teddy").Position));
        Assert.Equal(1, town.HowMany("teddy"));
    }

    [Fact]
    public void A_traveller_who_goes_through_the_little_door_is_in_the_drawer()
    {
        using var town = Town.Open(Terminal).Tap("slanted-belt/door");
        town.Drag("jonne").Over(5240, 760).Finger.Lift().Wait(0.5f).Expect("jonne").In(Slope);
        // The drawer is opened only after the slope has had time to carry him through the door.
        // Counting one afterwards shows that taking him out made no second one.
        town.Wait(5).OpenDrawer().Browse("boys").Take("jonne").ToAFreeSpot().Settle().Expect("jonne").OnTheFloor();
        Assert.Equal(1, town.HowMany("jonne"));
    }

    [Fact]
    public void Who_rides_through_the_little_door_in_a_wheelchair_is_in_the_drawer_and_the_chair_comes_back()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [ { "is": "airport/slanted-belt", "at": [400, 905] } ],
            "things": [ { "is": "ways/wheelchair", "at": [1300, 1080] } ], "people": [ { "is": "people/theo", "at": [1700, 1100] } ]
            """);
        town.Tap("slanted-belt/door").Drag("theo").Onto("wheelchair").Settle().Expect("theo").In("wheelchair/seat");
        town.Drag("wheelchair").Over(360, 760).Finger.Lift().Wait(1).Expect("wheelchair").In(Slope);
        town.Wait(12).Expect("wheelchair").IsWithinReach();
        // Only the chair returns to the room; its rider was parted from it on the other side.
        Assert.Equal(0, town.HowMany("theo"));
    }

    [Fact]
    public void Taking_one_thing_off_the_slope_does_not_stop_the_other()
    {
        using var town = Town.Open(Terminal);
        town.Drag("red-suitcase").Over(5240, 760).Finger.Lift().Wait(0.6f).Drag("teddy").Over(5240, 760).Finger.Lift().Wait(0.3f);
        var slope = town.Find<IOInclineConveyorBelt>(Slope);
        Assert.Equal(2, slope.objectsList.Count);
        // Freed directly and not by a finger, so the slope has to notice by itself that one of its
        // things is gone.
        town.Find<IObject>("red-suitcase").SetParent(null);
        float before = town.Find<IObject>("teddy").Position.X;
        town.Wait(0.5f);
        Assert.Equal([town.Find<IObject>("teddy")], slope.objectsList);
        // The teddy's x still grows, so the slope went on moving it after the suitcase had left.
        Assert.True(town.Find<IObject>("teddy").Position.X > before);
    }

    [Fact]
    public void The_whale_weighs_and_swallows_luggage_but_nobody()
    {
        using var town = Town.Open(Terminal);
        // The blank after the number belongs to the text that is compared.
        town.Expect("whale-scales/number").Reads("0 ");
        var start = town.Find<IObject>("teddy").Position;
        town.Drag("teddy").Over(5690, 700).Finger.Lift().Wait(1);
        Assert.True(town.Find<Label>("whale-scales/number").Number > 2);
        town.WaitUntil(() => town.Expect("whale-scales/number").Reads("0 ")).Heard("gulp");
        town.WaitUntil(() => Assert.Equal(start, town.Find<IObject>("teddy").Position));

        town.Drag("jonne").Over(5690, 640).Finger.Lift().Wait(7).Heard("gulp", times: 0).Expect("jonne").OnTheFloor().IsWithinReach();
        // Calls the handler directly, past the check that a fall would meet, to show that the
        // machine refuses people here too.
        town.Find<IOConveyorBeltMachine>(Whale).OnHandleInteractee(town.Find<IObject>("jonne"));
        town.Wait(7).Heard("gulp", times: 0).Expect("jonne").OnTheFloor().IsWithinReach();
    }

    [Fact]
    public void A_dish_that_is_put_onto_another_one_goes_round_beside_that()
    {
        using var town = Town.Open("airport/lounge").Wait(2);
        var (pudding, rice) = (town.Find<IObject>("cloud-pudding"), town.Find<IObject>("whale-rice"));
        var finger = town.Drag(pudding).Finger;
        // The rice travels with the ring, so the aim is worked out again for each of the thirty
        // moves.
        for (int tick = 0; tick < 30; tick++) finger.MoveTo(town.Scene.Camera.ToView(rice.MainCollider.Bounds.Centre));
        finger.Lift().Wait(1).Expect("cloud-pudding").In("food-ring");
        // At least 0.6 apart means beside and not on top; at most 2 means still its neighbour.
        Assert.InRange(Vector2.Distance(pudding.Position.AsVector2(), rice.Position.AsVector2()), 0.6f, 2);
    }

    [Fact]
    public void When_the_last_dish_has_been_taken_off_the_ring_new_ones_come_in_their_order()
    {
        using var town = Town.Open("airport/lounge").Wait(2);
        var ring = town.Find<IOCircularFoodConveyorBelt>("food-ring");
        town.Drag("whale-rice").ToAFreeSpot().Settle().Expect("whale-rice").OnTheFloor();
        town.Drag("whale-rice").Over(2430, 700).Finger.Lift().Wait(1).Expect("whale-rice").In("food-ring");
        Assert.Equal(5, Served(town).Count);
        // One dish is spared, and the ring must not refill while it is there: six seconds later it
        // is still alone.
        foreach (var dish in Served(town).Skip(1)) town.Scene.mainGround.LetFall(Freed(dish), 0);
        Assert.Single(Served(town.Wait(6)));
        town.Scene.mainGround.LetFall(Freed(Served(town)[0]), 0);
        Assert.Empty(Served(town.Wait(2)));
        // New dishes come some time after the ring is empty, and must match `foodList` in order as
        // well as in kind.
        town.WaitUntil(() => Assert.Equal(ring.foodList.Select(dish => dish.Guid), Served(town).Select(dish => dish.PrefabGuid)));

        // `Served` captures this variable, so assigning the restarted town's ring makes it look
        // there from now on.
        ring = town.Restart().Find<IOCircularFoodConveyorBelt>("food-ring");
        Assert.Equal(5, Served(town.Wait(6)).Count);

        // The argument is not used; it lets a wait be written inside the call, where it runs
        // before the dishes are read.
        List<IObject> Served(Playtime _) => ring.Node.HeldObjects();

        // The dish must be detached from the ring before the ground lets it fall.
        static IObject Freed(IObject dish)
        {
            dish.SetParent(null);
            return dish;
        }
    }
}
