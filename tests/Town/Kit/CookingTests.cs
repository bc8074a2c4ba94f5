/*
 * Plays through cooking on burners, grills, ovens, a frying oven and a hen's nest, and checks what
 * food turns into, how brown it gets and where it ends up. Most tests open the CooksCorner room
 * through Cook and chain gestures and waits on one Playtime, so the order of a chain is the
 * scenario itself. Brown reads the tint that heat changes. Restart and KillAndRestart come in the
 * middle of scenarios to show what is kept, which is why food is looked up again by name
 * afterwards.
 */
using Wuvi.Kit.Cooking;
using Wuvi.Kit.Food;

namespace Wuvi.Tests.Play.Kit;

public class CookingTests
{
    const string CooksCorner = """
        "fixed": [ { "is": "apartment/stove", "at": [500, 910] }, { "is": "apartment/frying-oven", "at": [900, 910] },
                   { "is": "apartment/tile-oven", "at": [1250, 910] }, { "is": "apartment/hen-nest", "at": [900, 440] },
                   { "is": "apartment/table", "at": [1700, 1104] }, { "is": "garden/barbecue", "at": [2300, 914] },
                   { "is": "princess/castle-oven", "at": [2800, 910] } ],
        "things": [ { "is": "kit/pan", "in": "table", "along": 0.2 }, { "is": "food/egg", "in": "table", "along": 0.5 },
                    { "is": "food/raw-patty", "in": "table", "along": 0.7 }, { "is": "food/roll", "at": [1950, 1120] },
                    { "is": "food/tomato-cut", "at": [1100, 1120] }, { "is": "kit/plate", "at": [300, 1120] } ]
        """;

    static Playtime Cook() => Fixtures.OpenRoom(CooksCorner).Wait(2.5f);

    /// <summary>
    /// Finds the food afresh on each call, so it also works after a restart. Lower channels mean
    /// browner, and Tint.White is food that no heat has touched. Callers pass town.Wait(2) as the
    /// argument, so the waiting is over before the tint is read.
    /// </summary>
    static Tint Brown(Playtime town, string food) => town.Find<IOEatable>(food).Brown;

    [Fact]
    public void An_egg_breaks_into_the_pan_browns_over_the_fire_and_stays_half_brown_off_it()
    {
        using var town = Cook();
        town.Drag("pan").Onto("stove/burnerRight").Drag("egg").Onto("pan").Expect("stove").Shows("flameRight");
        town.Wait(6).Expect("fried-egg").In("pan");
        Assert.Contains("fry", town.Ear.Loops);

        // The pan is still over the flame at the restart, so both the frying loop and the browning
        // have to carry on without a new touch.
        town.Restart().Expect("fried-egg").In("pan");
        Assert.Contains("fry", town.Ear.Loops);
        var brown = Brown(town, "fried-egg");
        Assert.True(Brown(town.Wait(2), "fried-egg").B < brown.B);

        town.Drag("pan").ToAFreeSpot().Expect("stove").Hides("flameRight");
        brown = Brown(town, "fried-egg");
        // Below 0.9 the egg has visibly left white, and above 0.3 it is not fully dark, so a later
        // change in either direction would show in the next comparison.
        Assert.InRange(brown.B, 0.3f, 0.9f);
        Assert.Equal(brown.ToHex(), Brown(town.Wait(5).Restart().Wait(3), "fried-egg").ToHex());
        // The fried egg is a second object: the raw egg it came from has returned meanwhile, hence
        // one of both.
        Assert.Equal((1, 1), (town.HowMany("fried-egg"), town.HowMany("egg")));
    }

    [Theory]
    [InlineData("pan")]
    [InlineData("barbecue/left")]
    [InlineData("castle-oven/oven")]
    public void An_egg_that_comes_back_to_where_it_was_cooked_overnight_is_not_cooked_again_by_itself(string place)
    {
        using var town = Cook();
        // The kill follows the drop at once, and 40 seconds leave ample time for a second round of
        // cooking. Were the returned raw egg cooked as well, the counts would no longer be one and
        // one.
        town.Drag("pan").Onto("stove/burnerRight").Drag("egg").Onto(place).KillAndRestart().Wait(40);
        Assert.Equal((1, 1), (town.HowMany("egg"), town.HowMany("fried-egg")));
    }

    [Fact]
    public void What_comes_back_lights_no_fire()
    {
        using var town = Cook();
        town.Drag("roll").Onto("barbecue/left").Restart().Drag("roll").ToAFreeSpot().Expect("barbecue").Hides("flames");
        // The restart found the roll on the grill, so that is where it reappears after being
        // thrown away, not at its place in the layout. Arriving this way must not light the flames
        // as a child's drop does.
        town.Scene.Trash.Dump(town.Find<IObject>("roll"));
        town.WaitUntil(() => town.Expect("roll").In("barbecue/left"));
        town.Expect("barbecue").Hides("flames");
    }

    [Fact]
    public void The_knob_puts_the_fire_out_and_on_again_under_the_food()
    {
        using var town = Cook();
        town.Drag("pan").Onto("stove/burnerLeft").Drag("roll").Onto("pan").Wait(1).Tap("stove/knobLeft")
            .Expect("stove/knobLeft").InState(0);
        var brown = Brown(town, "roll");
        // Exact equality is meant here: with the knob at 0 two seconds of waiting may not shift
        // the tint at all, while the next tap has to lower green again.
        Assert.Equal(brown, Brown(town.Wait(2), "roll"));
        Assert.True(Brown(town.Tap("stove/knobLeft").Wait(2), "roll").G < brown.G);
    }

    [Fact]
    public void A_roll_darkens_on_the_barbecue_until_it_is_lifted_and_is_fresh_again_after_it_was_eaten()
    {
        using var town = Cook();
        town.Drag("roll").Onto("barbecue/left").Wait(1).Expect("barbecue").Shows("flames");
        // The roll already occupies the left place, so the egg comes to rest on the grill's
        // surface. It does not keep the fire alive there: the flames vanish once the roll is
        // lifted.
        town.Drag("egg").Onto("barbecue/left").Expect("egg").On("barbecue/grill");
        town.Drag("roll").ToAFreeSpot().Expect("barbecue").Hides("flames");
        var brown = Brown(town, "roll");
        Assert.InRange(brown.R, 0.71f, 0.97f);
        Assert.Equal(brown, Brown(town.Wait(2), "roll"));
        town.Scene.Trash.Dump(town.Find<IObject>("roll"));
        Assert.Equal(Tint.White, Brown(town.Wait(8), "roll"));
    }

    [Theory]
    [InlineData("stove")]
    [InlineData("tile-oven")]
    public void An_oven_shuts_on_what_is_put_in_dings_and_gives_it_back_baked(string oven)
    {
        using var town = Cook();
        // Dropping the egg in shuts the door without a tap. The dish therefore stays shut away
        // after the ding, until the tap that follows the restart.
        town.Tap($"{oven}/door").Drag("egg").Onto($"{oven}/oven").Expect($"{oven}/door").IsShut();
        town.Wait(2.5f).Heard("ding", times: 1).Heard("oven-done", times: 1);
        town.Expect("fried-egg").IsShutAway();
        town.Wait(4).Expect("egg").On("table").IsWithinReach();
        town.Restart().Tap($"{oven}/door").Drag("fried-egg").Onto("plate").Expect("fried-egg").In("plate");
    }

    [Fact]
    public void Whoever_opens_the_oven_too_early_gets_the_food_raw_and_can_bake_it_again()
    {
        using var town = Cook();
        // The second tap opens the door that the egg has just shut, before baking is done. Four
        // seconds on the floor then prove that no baking goes on outside the oven.
        town.Tap("stove/door").Drag("egg").Onto("stove/oven").Tap("stove/door").Drag("egg").To(900, 1100).Wait(4);
        town.Expect("egg").At(900, 1100).IsWithinReach();
        Assert.Equal(0, town.HowMany("fried-egg"));
        // The condition is an assertion that throws until it holds. One raw egg means that it has
        // come back, so the fried one in the oven is a separate object.
        town.Drag("egg").Onto("stove/oven").KillAndRestart().WaitUntil(() => Assert.Equal(1, town.HowMany("egg")))
            .Expect("fried-egg").In("stove/oven");
    }

    [Theory]
    [InlineData("never")]
    [InlineData("while it fries")]
    [InlineData("when it has served")]
    public void The_frying_oven_shuts_fries_opens_and_serves_on_a_fresh_plate(string restarted)
    {
        using var town = Cook();
        // The lid is still shut, so the patty falls to the floor; it takes a tap before the same
        // drop is accepted.
        town.Drag("raw-patty").Onto("frying-oven").Expect("raw-patty").OnTheFloor();
        town.Tap("frying-oven").Drag("raw-patty").Onto("frying-oven").Expect("frying-oven").Shows("shut").Shows("frying");
        // A tap during frying is ignored, or the patty could be taken out half done.
        town.Tap("frying-oven").Expect("frying-oven").Shows("shut");
        if (restarted == "while it fries") town.Restart();
        town.WaitUntil(() => town.Expect("frying-oven").Shows("open").Hides("frying"));
        if (restarted == "when it has served") town.Restart();
        // The served dish lies in the oven, so this tap must not bring the lid down on it. Once
        // the plate has been moved away the same tap does shut it.
        town.Tap("frying-oven").Expect("frying-oven").Shows("open");

        var plate = Assert.IsType<IOPlateSimple>(town.Find<IObject>("patty").Parent);
        town.Drag(plate).ToAFreeSpot().Tap("frying-oven").Expect("frying-oven").Shows("shut");
        // The room starts with one plate and the oven serves on a new one, which makes two.
        Assert.Equal((1, 2), (town.HowMany("patty"), town.HowMany("plate")));
        town.Wait(8);
        Assert.Equal(1, town.HowMany("raw-patty"));
    }

    [Fact]
    public void Raw_food_that_was_frying_overnight_comes_back_on_the_floor_and_not_onto_what_has_been_served()
    {
        using var town = Cook();
        // One second is too short for the frying to finish, so the restart interrupts it, and the
        // patty has to come back raw within reach.
        town.Tap("frying-oven").Drag("raw-patty").Onto("frying-oven").Wait(1).Restart().Wait(12);
        town.Expect("raw-patty").OnTheFloor().IsWithinReach();
    }

    [Fact]
    public void The_frying_ovens_lid_shuts_over_a_plate_that_is_left_in_it_but_not_over_what_it_has_served_and_the_next_food_is_fried()
    {
        using var town = Cook();
        town.Tap("frying-oven").Drag("tomato-cut").Onto("frying-oven").Wait(4).Restart();
        town.Tap("frying-oven").Expect("frying-oven").Shows("open");
        // Lifting the soup leaves its plate behind in the oven. An empty plate does not hold the
        // lid open, and it does not stop the egg from being fried next.
        town.Drag("soup").ToAFreeSpot().Tap("frying-oven").Expect("frying-oven").Shows("shut");
        town.Tap("frying-oven").Drag("egg").Onto("frying-oven").Wait(4);
        Assert.Equal(1, town.HowMany("fried-egg"));
    }

    [Fact]
    public void A_plate_is_emptied_into_the_frying_oven_and_one_that_was_served_on_is_gone_when_it_is_thrown_away()
    {
        using var town = Cook();
        // The patty slides off the plate into the oven while the plate itself survives; with the
        // freshly served one that makes two.
        town.Drag("raw-patty").Onto("plate").Tap("frying-oven").Drag("plate").Onto("frying-oven").Wait(8);
        Assert.Equal(2, town.HowMany("plate"));
        var served = (IOPlateSimple)town.Find<IObject>("patty").Parent!;
        town.Drag("egg").Onto(served);
        // The served plate takes the patty with it for good, but the egg belongs to the room and
        // returns to the table. One plate is left, the room's own.
        town.Scene.Trash.Dump(served);
        town.WaitUntil(() => town.Expect("egg").On("table")).Expect("patty").IsGone();
        Assert.Equal((1, 1), (town.HowMany("plate"), town.HowMany("egg")));
    }

    [Fact]
    public void The_castles_gate_comes_down_before_one_food_and_rises_when_that_is_baked()
    {
        using var town = Cook();
        float up = town.Node("castle-oven/grill").Position.Y;
        town.Drag("egg").Onto("castle-oven/oven");
        // The gate's height is measured before the drop, so the test needs just the 2.3 it comes
        // down and not its absolute place.
        Assert.Equal(up - 2.3f, town.Node("castle-oven/grill").Position.Y, 0.01f);
        town.Drag("raw-patty").Onto("castle-oven/oven").Wait(2).Expect("raw-patty").OnTheFloor();
        town.Expect("fried-egg").In("castle-oven/oven").IsWithinReach();
        Assert.Equal(up, town.Node("castle-oven/grill").Position.Y, 0.01f);
        // The fried egg has not been taken out, yet the patty goes in: the earlier refusal came
        // from the baking, not from a full oven.
        town.Drag("raw-patty").Onto("castle-oven/oven").WaitUntil(() => town.Expect("patty").In("castle-oven/oven"));
    }

    [Fact]
    public void A_fed_hen_calls_her_chicks_and_every_egg_waits_until_it_is_taken()
    {
        using var town = Cook();
        town.Tap("hen-nest/hen").Heard("hen", times: 1).Expect("hen-nest/hen").IsShutAway();
        town.Wait(3);
        town.Tap("hen-nest/hen").Wait(3).Expect("newest egg").On("hen-nest/board");
        // One egg is the room's own, so two taps on the hen have left a single laid egg on the
        // board.
        Assert.Equal(2, town.HowMany("egg"));
        town.Drag("newest egg").ToAFreeSpot().Expect("hen-nest").Hides("chickLeft");

        // Food given to the hen is not lost: the patty returns to the table, the laid egg stays
        // where it is and the chicks show again.
        town.Drag("raw-patty").Onto("hen-nest/bill").WaitUntil(() => town.Expect("raw-patty").On("table"));
        town.Expect("newest egg").On("hen-nest/board");
        town.Expect("hen-nest").Shows("chickRight");
        // A chick that was tapped away stays away over a restart, and its sibling stays in sight.
        town.Tap("hen-nest/chickRight").Wait(2).Restart().Expect("hen-nest").Shows("chickLeft").Hides("chickRight");
    }

    [Fact]
    public void A_fire_without_a_knob_burns_under_all_food_until_a_machine_stops_it()
    {
        // Both test pieces borrow the stove's drawing but define no knob: the ring heats what is
        // in a pan, the grill takes food directly. Here StopCooking is what ends the browning.
        using var town = Fixtures.OpenRoom("""
            "fixed": [ { "is": "apartment/table", "at": [1000, 1104] }, { "is": "test/ring", "at": [400, 910] },
                       { "is": "test/grill", "at": [1500, 910] } ],
            "things": [ { "is": "kit/pan", "in": "table", "along": 0.2 }, { "is": "food/egg", "in": "table", "along": 0.5 },
                        { "is": "food/roll", "in": "table", "along": 0.8 } ]
            """,
            ("test/ring.json", """{ "drawing": "apartment/stove", "box": [18, 20, 122, 66], "IOStove": { "restPoint": [78, 74] } }"""),
            ("test/grill.json", """
                { "drawing": "apartment/stove", "box": [18, 20, 122, 66], "IOFoodCooker": { "foodPlacedPos": [78, 74] } }
                """));
        town.Drag("egg").Onto("pan").Drag("pan").Onto("ring").Wait(5).Expect("fried-egg").In("pan");
        Assert.NotEqual(Tint.White, Brown(town, "fried-egg"));
        Assert.True(Brown(town.Drag("roll").Onto("grill").Wait(1), "roll").R < 1);
        town.Find<IOFoodCooker>("grill").StopCooking();
        Assert.Equal(Brown(town, "roll"), Brown(town.Wait(2), "roll"));
    }

    [Fact]
    public void A_chick_that_is_called_back_while_it_slips_away_stays()
    {
        using var town = Cook();
        town.Drag("egg").Onto("hen-nest/bill").Wait(3);
        // One finger keeps the patty above the bill while another taps the chick, so letting go
        // calls it back when it has barely begun to leave.
        var patty = town.Drag("raw-patty", finger: 1).Over(town.Find<IEntity>("hen-nest/bill"));
        town.Finger(2).Press(town.TryReach(town.Find<IObject>("hen-nest/chickLeft"), toCarry: false)!.Value).Lift();
        patty.LetGo().Wait(3).Expect("hen-nest").Shows("chickLeft").Shows("chickRight");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Four_sit_around_the_kitchen_table_and_each_eats_from_a_plate(bool byMouse)
    {
        using var town = Town.Open(Fixtures.Kitchen).UseMouse(byMouse).Look(1690).Invite("people/tom");
        town.Drag("ana").Onto("table-bench/left").Drag("mia").Onto("table-bench/right").Drag("sam").Onto("sky-chair")
            .Drag("tom").Onto("chair").Expect("ana").In("table-bench/left");
        town.Expect("tom").In("chair");
        // A negative horizontal scale means that the figure is mirrored, so Sam faces the other
        // way on this chair.
        Assert.True(town.Find<IObject>("sam").Node.LocalScale.X < 0);

        var plates = town.Find<IEntity>("table/top").Node.HeldObjects().OfType<IOPlateSimple>().ToList();
        Assert.Equal(4, plates.Count);
        // The fourth plate starts out empty and gets the fried egg. Zip pairs plates and guests by
        // position, so this is Sam's dish, and Assert.Single fails if a plate holds none or two.
        town.Tap("fridge/door").Drag("egg").Onto("pan").Wait(3).Drag("newest fried-egg").Onto(plates[3]);
        foreach (var (plate, guest) in plates.Zip((string[])["tom", "ana", "mia", "sam"]))
        {
            var dish = (IOSimple)Assert.Single(plate.Node.HeldObjects());
            town.Drag(dish).Onto($"{guest}/Mouth_Script");
            Assert.True(dish.IsAway, $"{guest} does not eat {dish.Name}");
        }
        Assert.All(plates, plate => Assert.Same(town.Find<IEntity>("table/top"), plate.Parent));
    }
}
