/*
 * Tests what travels through the airport: bags, trolleys, the taxi, the luggage train, the hatch
 * and the plane, with two visits to the station for its snail cart. Each test opens its own town,
 * moves things by finger, lets game time pass and looks at holders, positions and counts. Many
 * then restart the town and check again, because what was loaded, hooked or sent away must survive
 * a visit. Drag targets use a scale a hundred times that of Position, so a drop at 3300 is
 * expected near 33.
 */
using Wuvi.Worlds.Airport.Terminal;

namespace Wuvi.Tests.Play.Worlds.Airport;

public class LuggageTests
{
    /// <summary>
    /// Paths of the scene and of movable parts that several tests share; the part after the slash
    /// lies below the object named before it.
    /// </summary>
    const string Terminal = "airport/terminal", Taxi = "taxi/cab", Croc = "croc-trolley/trolley", Carrier = "luggage-train/carrier";

    [Fact]
    public void A_suitcase_stays_in_the_hall_and_out_of_hands()
    {
        // The finger lets go at 20, which would be 0.2 in Position, but the bag has to come to
        // rest at 1.7 or further right.
        using var town = Town.Open(Terminal).Drag("striped-bag").To(20, 1090).Settle();
        Assert.True(town.Find<IObject>("striped-bag").Position.X >= 1.7f);
        town.Drag("striped-bag").Onto("tarek").Settle().Expect("striped-bag").OnTheFloor();
    }

    /// <summary>
    /// Two kinds of result from the same drop: the rucksack and the duckling cart end up within 1
    /// of the room's middle, while the neck pillow must end up further off.
    /// </summary>
    [Theory]
    [InlineData("rucksack", true)]
    [InlineData("duckling-cart", true)]
    [InlineData("neck-pillow", false)]
    public void A_wall_that_sends_things_back_lets_luggage_and_its_trolleys_pass(string thing, bool passes)
    {
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [ { "is": "arcade/dolls-house", "at": [1000, 910] } ], "things": [ { "is": "airport/{{thing}}", "at": [1600, 1050] } ]
            """);
        town.Drag(thing).Onto("dolls-house/room").Settle();
        Assert.Equal(passes, Math.Abs(town.Find<IObject>(thing).Position.X - town.Node("dolls-house/room").Position.X) < 1);
    }

    [Fact]
    public void A_hand_bag_opens_and_keeps_what_is_put_into_it()
    {
        using var town = Town.Open(Terminal).Drag("hand-bag").ToAFreeSpot().Settle().Tap("hand-bag").Wait(1);
        // For this bag state 0 is open and 1 is shut, as the passport shows: it goes in at 0 and
        // is shut away at 1.
        town.Expect("hand-bag").InState(0);
        town.Drag("passport").Onto("hand-bag/inside").Settle().Expect("passport").In("hand-bag/inside");
        // The bag is shut before the restart, so both its state and its contents have to come back
        // from what was saved.
        town.Tap("hand-bag").Wait(1).Restart().Expect("hand-bag").InState(1);
        town.Expect("passport").In("hand-bag/inside").IsShutAway();
    }

    [Fact]
    public void In_the_overhead_bin_a_bag_shuts_and_stays_shut_until_somebody_takes_it_out()
    {
        // The bag starts open (state 0), so finding it at 1 in the bin proves that the bin has
        // shut it.
        using var town = Fixtures.OpenRoom("""
            "fixed": [ { "is": "airport/overhead-bin", "at": [700, 500] } ],
            "things": [ { "is": "airport/hand-bag", "at": [1500, 1050], "AP2_IOBag": { "currentState": 0 } } ]
            """);
        town.Tap("overhead-bin/door").Wait(1).Drag("hand-bag").Onto("overhead-bin/bin").Settle();
        // The restart sits in the loop's step, so the same checks run once before it and once
        // after. A second restart follows the last pass, and the bag is taken out after that.
        for (int visit = 0; visit < 2; visit++, town.Restart())
        {
            town.Expect("hand-bag").In("overhead-bin/bin");
            town.Expect("hand-bag").InState(1);
            // A tap would open the bag on the floor; in the bin it must leave the state at 1.
            town.Tap("hand-bag").Wait(1).Expect("hand-bag").InState(1);
        }
        town.Drag("hand-bag").ToAFreeSpot().Settle().Tap("hand-bag").Wait(1).Expect("hand-bag").InState(0);
    }

    [Fact]
    public void The_taxi_brings_its_passenger_home_with_a_bag_and_comes_back()
    {
        using var town = Town.Open(Terminal).Wait(1).Drag("hand-bag").Onto("jonne/RHand_Script");
        // Remembered before the trip, because the taxi has to return to exactly this position.
        var place = town.Find<IObject>(Taxi).Position;
        town.Drag("jonne").Onto("taxi/seat").Wait(1).Expect("jonne").In("taxi/seat");
        town.Expect("taxi/door").InState(0);
        town.Wait(7);
        // Its right edge is below 0, so the whole taxi has left the room on the left.
        Assert.True(town.Find<IObject>(Taxi).Right < 0);
        town.Wait(13).Expect("taxi/door").InState(1);
        Assert.Equal(place, town.Find<IObject>(Taxi).Position);
        // The bag went home in jonne's hand and is no longer in the room. It reappears in that
        // hand when she is taken from the drawer, so neither is lost or doubled.
        Assert.Equal(0, town.HowMany("hand-bag"));
        town.OpenDrawer().Browse("boys").Take("jonne").ToAFreeSpot().Settle().Expect("jonne").OnTheFloor();
        town.Expect("hand-bag").In("jonne/RHand_Script");
        Assert.Equal(1, town.HowMany("jonne"));
    }

    [Fact]
    public void A_toy_rides_in_the_taxi_and_is_back_with_it()
    {
        using var town = Town.Open(Terminal).Wait(1).Drag("teddy").Onto("taxi/seat").Wait(1);
        town.Expect("taxi/door").InState(0);
        // With the second before it that makes 22 seconds, a little more than the 21 in which the
        // passenger's trip above is over.
        town.Wait(21).Expect("taxi/door").InState(1);
        town.Expect("teddy").In("taxi/seat").IsWithinReach();
        // Finding the toy in the seat must not keep the next passenger from sitting there.
        town.Drag("jonne").Onto("taxi/seat").Expect("jonne").In("taxi/seat");
    }

    [Fact]
    public void The_taxi_waits_for_the_next_of_a_family()
    {
        // Six seconds after livia sat down and three after ines did, both must still be there and
        // within reach. Only then does the taxi leave, and it takes the two of them home together.
        using var town = Town.Open(Terminal).Wait(1).Drag("livia").Onto("taxi/seat").Wait(3).Drag("ines").Onto("taxi/back-seat").Wait(3);
        town.Expect("livia").In("taxi/seat").IsWithinReach();
        town.Expect("ines").In("taxi/back-seat").IsWithinReach();
        town.WaitUntil(() => Assert.Equal((0, 0), (town.HowMany("livia"), town.HowMany("ines"))));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    public void Killed_on_its_way_the_taxi_is_found_at_its_place_with_its_passenger(float seconds)
    {
        // The restart cuts the trip off at two different points. In both the taxi has to stand at
        // its place with jonne in it, neither sent home nor present twice.
        using var town = Town.Open(Terminal).Wait(1).Drag("jonne").Onto("taxi/seat").Wait(seconds).Restart().Wait(1);
        town.Expect("jonne").In("taxi/seat").IsWithinReach();
        Assert.Equal(1, town.HowMany("jonne"));
        town.Drag("jonne").ToAFreeSpot().Settle().Expect("jonne").OnTheFloor();
    }

    [Fact]
    public void The_crocodile_rolls_only_sideways_with_all_that_is_on_its_back()
    {
        using var town = Town.Open(Terminal).Wait(1).Drag("jonne").Onto(Croc).Settle();
        // The drag below aims far above the floor, at 700, so an unchanged height shows that only
        // the sideways part of the movement counts.
        float height = town.Find<IObject>(Croc).Position.Y;
        town.Drag(Croc).To(3300, 700).Settle().Expect("red-suitcase").In(Croc);
        town.Expect("jonne").In(Croc);
        var croc = town.Find<IObject>(Croc);
        Assert.Equal(height, croc.Position.Y, 3);
        // Let go at 3300, the trolley should stand at about 33; one unit either way is allowed.
        Assert.InRange(croc.Position.X, 32, 34);
        // The story before the restart is compared with the one after it, so a load that shifted
        // or dropped off overnight would show.
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        town.Expect("jonne").In(Croc);
        Assert.InRange(town.Find<IObject>(Croc).Position.X, 32, 34);
    }

    [Theory]
    [InlineData("cat")]
    [InlineData("dog")]
    public void A_pet_rides_on_the_crocodile_beside_the_luggage_also_tomorrow(string pet)
    {
        using var town = Town.Open(Terminal).Wait(1).Take(pet).Onto(Croc).Settle().Restart().Wait(1);
        town.Expect(pet).In(Croc).IsWithinReach();
        town.Expect("red-suitcase").In(Croc).IsWithinReach();
    }

    [Theory]
    [InlineData("mia", "luca", "ana", "hugo"), InlineData("arjun", "eli", "emil", "ana"), InlineData("sam", "hugo", "tom")]
    public void Whose_face_is_lost_behind_others_on_the_crocodile_comes_down_before_it(params string[] friends)
    {
        using var town = Town.Open(Terminal).Wait(1);
        // Friends get on one after another and settle in between, so each newcomer meets those
        // already seated.
        foreach (string friend in friends) town.Take(friend).ToAFreeSpot().Drag(friend).Onto(Croc).Settle();
        // Nobody is required to stay on the trolley: whoever is covered may stand on the floor
        // before it. What counts is that at least a third of a friend's points remain, rounded
        // down, so 3 are enough for somebody with 10.
        foreach (var friend in friends.Select(town.Find<IObject>))
            Assert.InRange(friend.PointsBefore(_ => true).Count, friend.PointsAtRest().Count / 3, int.MaxValue);
    }

    [Fact]
    public void A_case_on_the_crocodile_moves_up_for_the_next_one()
    {
        using var town = Town.Open(Terminal).Wait(1).Drag("moon-trunk").Onto(Croc);
        town.Expect("moon-trunk").In(Croc);
        var red = town.Find<IObject>("red-suitcase");
        // The red suitcase was there first and must keep at least half of its points, rounded
        // down, once the trunk has joined it.
        Assert.InRange(red.PointsBefore(_ => true).Count, red.PointsAtRest().Count / 2, int.MaxValue);
    }

    [Fact]
    public void Two_who_get_onto_the_snail_at_once_ride_beside_each_other()
    {
        const string Snail = "snail-cart/trolley";
        using var town = Town.Open("station/station").Wait(1);
        string[] friends = ["ana", "hugo"];
        foreach (string friend in friends) town.Take(friend).ToAFreeSpot();
        town.ShutDrawer().Look(5700);
        // The two start on opposite sides of the view's middle at 5700, so they come to the cart
        // from left and right.
        foreach (string friend in friends) town.Drag(friend).To(friend == "ana" ? 5300 : 6100, 1090);
        // Building the list runs both drags at once, with finger numbers 1 and 2, so both friends
        // hover over the cart before the first finger is lifted. Lifting inside the query would
        // turn this into one boarding after the other.
        List<Finger> fingers =
            [.. friends.Select((friend, finger) => town.Drag(friend, finger + 1).Over(town.Find<IEntity>(Snail)).Finger)];
        fingers.ForEach(finger => finger.Lift());
        town.Settle();
        foreach (string friend in friends) town.Expect(friend).In(Snail).IsWithinReach();
    }

    [Fact]
    public void A_case_that_is_lost_behind_two_others_comes_down_before_the_snail()
    {
        const string Snail = "snail-cart/trolley";
        using var town = Town.Open("station/station").Wait(1).Drag("moon-case").Onto(Snail).Settle().Drag("suitcase").Onto(Snail).Settle();
        // The test never touches the heart case; it has to come down by itself because the other
        // two were put in front of it.
        town.Expect("heart-case").OnTheFloor().IsWithinReach();
        town.Expect("moon-case").In(Snail).IsWithinReach();
        town.Expect("suitcase").In(Snail).IsWithinReach();
    }

    [Fact]
    public void Ducklings_hook_behind_their_mother_and_follow_her_also_tomorrow()
    {
        using var town = Town.Open(Terminal).Wait(1);
        // Hooking works in one direction only: the mother dropped on a duckling leaves it standing
        // on the floor.
        town.Drag("duck-tug").Onto("duckling-cart").Settle().Expect("duckling-cart").OnTheFloor();
        // The second cart is hooked to the first and not to the tug, which makes a chain of three.
        town.Drag("duckling-cart").Onto("duck-tug").Settle().Drag("newest duckling-cart").Onto("duckling-cart").Settle();
        town.Drag("teddy").Onto("duckling-cart/bed").Settle().Drag("duck-tug").To(4300, 1050).Settle();
        for (int day = 0; day < 2; day++, town.Restart())
        {
            // The tug itself is the first entry, as its parent is null in the next check; then
            // come the carts in the order in which they hang.
            var train = town.Find<IObject>("duck-tug").Node.GetAllBelow<IOTrolleyConnect>();
            Assert.Equal([null, train[0], train[1]], train.Select(trolley => trolley.Parent));
            Assert.All(train, trolley => Assert.Equal(train[0].Bottom, trolley.Bottom, 2));
            // Each trolley must end where the one before it begins, further to the left, with 0.1
            // of overlap allowed.
            Assert.True(train[2].Right <= train[1].Left + 0.1f && train[1].Right <= train[0].Left + 0.1f);
            town.Expect("teddy").In("duckling-cart/bed");
        }
        // Pulling away the first cart takes the one behind it along, so only the tug is left in
        // its own list.
        town.Drag("duckling-cart").To(5300, 1080).Settle().Expect("duckling-cart").OnTheFloor();
        Assert.Single(town.Find<IObject>("duck-tug").Node.GetAllBelow<IOTrolleyConnect>());
    }

    [Fact]
    public void The_mole_fetches_more_when_all_luggage_has_been_taken_off()
    {
        using var town = Town.Open(Terminal).Wait(1);
        // The trolleys must all be emptied, as the train leaves for more only when nothing is left
        // on it.
        foreach (string piece in new[] { "rucksack", "hat-case", "moon-trunk" }) town.Drag(piece).ToAFreeSpot().Settle();
        town.Wait(4);
        Assert.True(town.Find<IObject>(Carrier).Position.X > 50);
        // The restart falls while the train is away; twelve seconds later each trolley has to
        // carry exactly one new piece.
        town.Restart().Wait(12);
        Assert.All(town.Find<IOTransportProvider>(Carrier).trolleys, trolley => Assert.Single(trolley.Child));
        // The piece that was taken off before stays in the room and is not collected for the new
        // load.
        town.Expect("rucksack").IsWithinReach();
    }

    [Fact]
    public void What_is_swallowed_while_it_still_grows_comes_back_in_its_full_size()
    {
        using var town = Town.Open(Terminal);
        var held = town.Drag("striped-bag").HoldOver("luggage-hatch", 0.5f);
        // Half size now with a full size to grow to puts the bag in the middle of growing, just as
        // the hatch swallows it.
        var bag = town.Find<IObject>("striped-bag");
        (bag.LocalScale, bag.LocalScaleLerped) = (new(0.5f), Vector2.One);
        held.LetGo().Wait(0.5f).Heard("gulp").Wait(9);
        // The bag must come back at its full size and not at the half it had when it was
        // swallowed.
        Assert.Equal(Vector2.One, town.Find<IObject>("striped-bag").LocalScale);
    }

    [Fact]
    public void The_hatch_sends_children_home_and_luggage_back_to_where_it_began()
    {
        using var town = Town.Open(Terminal).Wait(1);
        var start = town.Find<IObject>("striped-bag").Position;
        // The assertion is tried again until it holds, so the test does not depend on how long the
        // way back takes.
        town.Drag("striped-bag").Onto("luggage-hatch").Wait(0.5f).Heard("gulp")
            .WaitUntil(() => Assert.Equal(start, town.Find<IObject>("striped-bag").Position));
        town.Drag("jonne").Onto("luggage-hatch").Wait(2).OpenDrawer().Browse("boys").Take("jonne").ToAFreeSpot().Settle()
            .Expect("jonne").OnTheFloor();
        Assert.Equal(1, town.HowMany("jonne"));
    }

    [Fact]
    public void A_toy_car_is_pushed_and_never_lifted()
    {
        using var town = Town.Open(Terminal).Wait(1);
        var car = town.Find<IObject>("cheese-car");
        // Read before the push, as the checks below measure how far the car and its wheel have
        // moved from here.
        var (place, wheel) = (car.Position, car.Node.Find("wheelFront")!.LocalTurn);
        town.Drag("cheese-car").To(900, 500).Settle();
        Assert.Equal(place.Y, car.Position.Y, 2);
        Assert.True(car.Position.X > place.X + 1.5f);
        // The wheel's turn gets smaller as the car goes right, so it must have dropped by more
        // than 200 and not merely changed.
        Assert.True(car.Node.Find("wheelFront")!.LocalTurn < wheel - 200);
    }

    [Fact]
    public void A_toy_car_that_is_pushed_off_a_cart_stands_on_the_floor_and_stays_there()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [ { "is": "airport/duckling-cart", "at": [700, 1100] }, { "is": "airport/cheese-car", "in": "duckling-cart/bed" } ]
            """);
        town.Drag("cheese-car").ToAFreeSpot().Settle().Expect("cheese-car").OnTheFloor();
        // Taken when the car has come to rest, so any sinking or sliding after the restart would
        // make the stories differ.
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
    }

    [Fact]
    public void A_family_boards_and_looks_around_in_the_cabin()
    {
        using var town = Town.Open(Terminal).Wait(1);
        // Each traveller is waited for until seated. Tapping the hull earlier could start the
        // plane without the second one.
        foreach (string traveller in new[] { "jonne", "livia" })
            town.Drag(traveller).Over(3850, 800).Finger.Lift().WaitUntil(() => town.Expect(traveller).In("boarding-plane/seats"));
        town.Tap("boarding-plane/hull").WaitUntil(() => town.SceneName == "airport/cabin", "all are in the cabin").Settle();
        foreach (string traveller in new[] { "jonne", "livia" })
        {
            town.WaitUntil(() => town.Expect(traveller).OnTheFloor().IsWithinReach());
            // Whoever was made smaller for the plane's seats has to be back at scale 1, to two
            // decimals.
            Assert.Equal(1, town.Find<IObject>(traveller).LocalScale.Y, 2);
        }
        town.Drag("jonne").Onto("sky-slide/climb").WaitUntil(() => town.SceneName == Terminal, "she has slid down").Settle().Wait(4);
        town.Expect("jonne").OnTheFloor().IsWithinReach();
        // Only jonne took the slide. Livia stayed behind in the cabin and must not turn up in the
        // terminal as well.
        Assert.Equal(0, town.HowMany("livia"));
    }
}
