/*
 * Plays the shop's furniture with simulated taps and drags: the till's belt, the scales, the
 * turning shelf, the stopwatch, the checkout and the trolley. Each test opens a town of its own
 * and disposes of it, so nothing carries over between them. Most use the full shop through Open;
 * where other things could interfere, a small room is described in JSON instead, as WithTrolley
 * does for two trolley tests. Many end with a restart to show that a state was saved and not
 * merely displayed.
 */
using Wuvi.Kit.Clocks;
using Wuvi.Kit.Paths;
using Wuvi.Kit.Shopping;
using Wuvi.Tests.Play.Kit;

namespace Wuvi.Tests.Play.Worlds.Supermarket;

public class ShopTests
{
    static Playtime Open() => Town.Open("supermarket/shop").Wait(2.5f);

    [Fact]
    public void What_lies_on_the_belt_goes_round_until_it_is_taken_and_still_does_at_the_next_visit()
    {
        using var town = Open();
        var belt = town.Find<IOCircularConveyorBelt>("till-ring");
        town.Drag("shop-basket").Onto("till-ring").Expect("shop-basket").In("till-ring");
        var (least, most) = (float.MaxValue, float.MinValue);
        // 180 samples a tenth of a second apart make 18 seconds, in which the basket has to reach
        // both ends of the belt. They lie about 3 units to either side of its middle.
        for (int tenth = 0; tenth < 180; tenth++)
        {
            float x = town.Wait(0.1f).Find<IObject>("shop-basket").Position.X - belt.Position.X;
            (least, most) = (Math.Min(least, x), Math.Max(most, x));
        }
        Assert.InRange(most, 2.9f, 3.1f);
        Assert.InRange(least, -3.1f, -2.9f);

        town.Restart().Wait(1).Expect("shop-basket").In("till-ring");
        float before = town.Find<IObject>("shop-basket").Position.X;
        // Being in the belt after the restart is not enough; half a second later the basket must
        // have moved as well.
        Assert.NotEqual(before, town.Wait(0.5f).Find<IObject>("shop-basket").Position.X);
        town.Drag("shop-basket").ToAFreeSpot().Wait(1).Expect("shop-basket").OnTheFloor();
    }

    [Fact]
    public void A_slow_belt_carries_things_on_at_the_far_end_of_a_room_too()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "supermarket/till-ring", "at": [3680, 905], "IOCircularConveyorBelt": { "beltSpeed": 0.1 },
                        "PathPlacer": { "spacing": 60 } }],
            "things": [{ "is": "food/cheese", "in": "till-ring", "along": 0.5 }]
            """);
        // The first five seconds let the cheese settle on the belt, so that what is measured next
        // is travel and not its arrival.
        var before = town.Wait(5).Find<IObject>("cheese").Position;
        Assert.True(Vector3.Distance(town.Wait(10).Find<IObject>("cheese").Position, before) > 1);
    }

    [Fact]
    public void The_divider_belongs_to_the_shop()
    {
        using var town = Open();
        // Runs anew at each call and each time insists on exactly one divider. After the restart
        // this shows that the shop has put its own back on the belt and that the one dragged away
        // has not stayed as a second.
        DestroyableObjects Divider() => Assert.Single(town.Scene.Node.GetAllBelow<DestroyableObjects>());
        Assert.IsType<IOCircularConveyorBelt>(Divider().Parent);
        town.Drag(Divider()).ToAFreeSpot().Wait(1);
        Assert.Null(Divider().Parent);
        town.Restart();
        Assert.IsType<IOCircularConveyorBelt>(Divider().Parent);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Fruit_is_pulled_out_of_its_crate_straight_into_the_trolley(bool mouse)
    {
        using var town = Open().UseMouse(mouse).Look(1100);
        // Picks a trolley whose basket is empty, because Single at the end would fail over
        // anything that was in it before.
        var trolley = town.Things.Find(thing => thing.Name == "shopping-trolley" && thing.Node.GetBelow<IOBasket>()!.Child.Count == 0)!;
        Vector2 InView(IEntity place) => town.Scene.Camera.ToView(place.MainCollider.Bounds.Centre);
        // A single press from crate to basket, without letting the tomato go on the way. The
        // finger rests before it lifts, so the tomato is dropped from a standstill.
        town.Hand.Press(InView(town.Find<IObject>("fruit-stand/tomato"))).MoveTo(InView(trolley.Node.GetBelow<IOBasket>()!), 30).Rest(0.4f)
            .Lift().Wait(1);
        Assert.Equal("tomato", Assert.Single(trolley.Node.GetBelow<IOBasket>()!.Child).Name);
    }

    [Fact]
    public void Only_food_weighs_something_and_the_scale_shows_nothing_when_all_of_it_has_left()
    {
        using var town = Open();
        var scale = town.Find<ObjectsWeighingmachine>("scales/pan");
        town.Expect("scales/display").Reads("...");
        town.Drag("shop-basket").Onto("scales/pan").Expect("shop-basket").In("scales/pan");
        // The basket does lie in the pan, but since it is no food the display stays as it is when
        // the pan is empty.
        town.Expect("scales/display").Reads("...");
        town.Drag("shop-basket").To(1300, 1090);

        // An ice cream has a kind of its own.
        town.Tap("change-shelf/left");
        string[] food = ["pineapple", "apple", "carrot", "ice-cone"];
        float total = 0;
        foreach (string name in food)
        {
            town.Tap($"{(name == "ice-cone" ? "change-shelf" : "fruit-stand")}/{name}").Wait(1)
                .Drag($"newest {name}").Onto("scales/pan").Heard("weighing");
            // Must grow with each food; a kind that is not recognised would add nothing and fail
            // here.
            Assert.True(scale.totalweight > total);
            total = scale.totalweight;
        }
        // Shows one or two decimals, so 3 becomes "3.0" and 3.25 stays "3.25". The invariant
        // culture keeps the dot on machines that would write a comma.
        town.Expect("scales/display").Reads(total.ToString("0.0#", System.Globalization.CultureInfo.InvariantCulture));
        town.Restart();
        Assert.Equal(total, town.Find<ObjectsWeighingmachine>("scales/pan").totalweight);
        // The foods leave in the reverse order, the ice-cone first, and the dots may return only
        // when the last has gone.
        foreach (string name in food.Reverse()) town.Drag($"newest {name}").To(1300, 1090);
        town.Expect("scales/display").Reads("...");
    }

    [Theory]
    [InlineData("grapes"), InlineData("carrot"), InlineData("corn")]
    public void What_is_weighed_next_waits_beside_the_scale(string food)
    {
        using var town = Open().Tap($"fruit-stand/{food}").Wait(1);
        // Dropped at a point in the drawing and not onto a named place, so the shop itself has to
        // find the scales' end for foods of different shapes.
        town.Drag($"newest {food}").To(1677, 745).Expect($"newest {food}").On("scales/end");
    }

    [Fact]
    public void Three_shelves_take_turns_and_each_keeps_what_was_put_on_it()
    {
        using var town = Open();
        town.Tap("fruit-stand/apple").Wait(1).Drag("newest apple").Onto("change-shelf/pantry-board1")
            .Expect("apple").On("change-shelf/pantry-board1");
        // The apple turns away together with its board and cannot be reached, though it is still
        // there for when the board comes round again.
        town.Tap("change-shelf/right").Wait(1).Expect("apple").IsShutAway();
        town.Tap("change-shelf/milk-carton").Wait(1).Expect("newest milk-carton").OnTheFloor();
        town.Restart().Expect("change-shelf").Shows("dairy");
        // The shelves go round in a ring of three. One step right led from the pantry to the
        // dairy; two more pass the sweets and arrive at the pantry with its apple. The step left
        // after that shows the sweets.
        town.Tap("change-shelf/right").Tap("change-shelf/right").Wait(1).Expect("apple").IsWithinReach();
        town.Tap("change-shelf/left").Wait(1).Expect("change-shelf").Shows("sweets");
    }

    [Fact]
    public void A_place_on_the_shelf_gives_three_and_is_full_again_at_the_next_visit()
    {
        using var town = Open();
        // The ketchup has to show before each of the three taps and be hidden after the third,
        // which makes the stock exactly three.
        for (int i = 0; i < 3; i++)
        {
            town.Expect("change-shelf").Shows("ketchup");
            // The one before is still on its way.
            town.Tap(town.Find<IObject>("change-shelf/ketchup")).Wait(0.1f);
        }
        town.Settle().Expect("change-shelf").Hides("ketchup");
        var bottles = town.Things.FindAll(thing => thing.Name == "ketchup");
        Assert.Equal(3, bottles.Count);
        // The taps follow each other quickly, and still no two bottles may end up in the same
        // spot.
        Assert.Equal(3, bottles.DistinctBy(bottle => bottle.Position).Count());
        town.Restart().Expect("change-shelf").Shows("ketchup");
    }

    [Fact]
    public void The_stopwatch_runs_pauses_and_begins_again()
    {
        using var town = Open();
        // Minutes, seconds and hundredths: 75.5 seconds are 1 minute, 15 seconds and 50
        // hundredths.
        Assert.Equal("01:15:50", IOStopwatch.FormatTime(75.5f));
        town.Expect("stopwatch/time").Reads("00:00:00");
        var watch = town.Tap("stopwatch/go").Wait(2).Tap("stopwatch/go").Find<IOStopwatch>("stopwatch");
        float stopped = watch.timeStart;
        // The tapping takes time too, so the upper limit is well above the two seconds waited.
        Assert.InRange(stopped, 1.9f, 4);
        Assert.Equal(stopped, town.Wait(1).Find<IOStopwatch>("stopwatch").timeStart);
        town.Tap("stopwatch/zero").Expect("stopwatch/time").Reads("00:00:00");
        // Switched off, the watch must ignore the go button and stay at zero. A tap on its window
        // switches it on again, and then the same button works.
        town.Tap("stopwatch/off").Tap("stopwatch/go").Wait(1);
        Assert.False(watch.isActive);
        Assert.Equal(0, watch.timeStart);
        town.Tap("stopwatch/window").Tap("stopwatch/go").Wait(1);
        Assert.True(watch is { isActive: true, timeStart: > 0 });
    }

    [Fact]
    public void The_checkout_peeps_prints_and_packs()
    {
        using var town = Open();
        town.Drag("shop-basket").Onto("till/glass").Wait(1).Heard("scanner");
        town.Tap("till/printer").Wait(2).Drag("receipt").ToAFreeSpot().Wait(1).Expect("receipt").OnTheFloor();
        town.Tap("scales/bags").Wait(1).Expect("shopping-bag").OnTheFloor();
        // It stays open until it is tapped itself, also with one kind of note used up.
        town.Tap("cash-machine").Wait(1).Tap("cash-machine/note0").Wait(1).Expect("note-melon").OnTheFloor();
        // The second tap on note0 uses up that kind. The machine must nevertheless stay open, or
        // note1 could not be taken.
        town.Tap("cash-machine/note0").Wait(1).Tap("cash-machine/note1").Wait(1).Expect("note-pear").OnTheFloor();
        town.Tap("cash-machine").Wait(1).Expect("note-melon").IsWithinReach();
    }

    /// <summary>
    /// Has a single trolley, so the name "shopping-trolley" is unambiguous, and just one shelf and
    /// two foods beside it.
    /// </summary>
    static Playtime WithTrolley() => Fixtures.OpenRoom("""
        "fixed": [{ "is": "supermarket/change-shelf", "at": [1500, 905] }],
        "things": [{ "is": "kit/shopping-trolley", "at": [600, 1100] }, { "is": "food/cheese", "at": [200, 1100] },
                   { "is": "food/cherries", "at": [330, 1100] }]
        """);

    [Fact]
    public void What_is_let_go_above_the_trolley_falls_into_it_also_before_furniture_and_a_child_sits_down_in_it()
    {
        using var town = Town.Open("supermarket/shop").Wait(2.5f);
        town.Drag("shopping-trolley").To(675, 1135);
        // Lets a tomato go at three heights above the basket. Newest picks the one just pulled,
        // since those from earlier rounds are in there already.
        foreach (float above in (float[])[20, 60, 100])
        {
            town.PullFrom("fruit-stand/tomato").Above("shopping-trolley/basket", above);
            Assert.IsType<IOBasket>(town.Newest("tomato").Parent);
        }
        // The restart comes before the check, so fips must not just have sat down but also have
        // been saved in his seat.
        town.Drag("fips").To(675, 950).Restart();
        Assert.Equal("seat", town.Find<IObject>("fips").Parent?.Name);
        town.Drag("fips").To(1720, 1080).Expect("fips").OnTheFloor();
    }

    [Fact]
    public void The_trolley_turns_the_way_it_is_pushed_and_keeps_its_shopping()
    {
        using var town = WithTrolley();
        town.Drag("cheese").Onto("shopping-trolley/basket").Drag("cherries").Onto("shopping-trolley/tray");
        var trolley = town.Drag("shopping-trolley").Over(1500, 1110).Over(1100, 1110);
        // A scale of 1 belongs to a push to the left and -1 to one to the right. From 1500 back to
        // 1100 gives 1, on to 1200 gives -1, and the later way from 1200 to 700 gives 1 again.
        // Over does not let go, so the trolley turns while it is still held.
        Assert.Equal(1, town.Find<IObject>("shopping-trolley").LocalScale.X);
        trolley.To(1200, 1110);
        Assert.Equal(-1, town.Find<IObject>("shopping-trolley").LocalScale.X);
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        town.Expect("cheese").In("shopping-trolley/basket");
        town.Expect("cherries").In("shopping-trolley/tray");
        town.Drag("shopping-trolley").To(700, 1110);
        // Compares both axes: turning mirrors the width and must leave the height alone.
        Assert.Equal(Vector2.One, town.Find<IObject>("shopping-trolley").LocalScale);
        town.Drag("cheese").To(300, 1100).Expect("cheese").OnTheFloor();
    }

    [Fact]
    public void The_trolley_keeps_its_place_on_a_shelf_and_its_size_however_quickly_it_is_turned()
    {
        using var town = WithTrolley();
        town.Drag("shopping-trolley").Onto("change-shelf/pantry-board1").Expect("shopping-trolley").On("change-shelf/pantry-board1");
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        var trolley = town.Find<IObject>("shopping-trolley");
        var finger = town.Hand.Press(town.Scene.Camera.ToView(trolley.TouchCollider.Bounds.Centre));
        // Twelve slides of 150, each done in one step and alternately left and right, so that a
        // new turn can begin before the last has finished.
        for (int step = 0; step < 12; step++) finger.Slide(step % 2 == 0 ? -150 : 150, 0, 1);
        finger.Lift().Settle();
        // Which way it faces does not matter here, so the sign is dropped. A size other than 1
        // would mean that a turn was broken off halfway.
        Assert.Equal(1, Math.Abs(trolley.LocalScale.X));
    }
}
