/*
 * Checks that what is pressed, carried and let go ends up where a small child means it to, judged
 * by the pointer and not only by the thing riding above it. The class is abstract and takes the
 * kind of pointer, so its two nested classes run the same tests once with a finger and once with
 * the mouse. A test opens a scene with that pointer, acts through raw presses in view coordinates
 * or through Drag, and then asks who holds or carries the thing. View coordinates grow downwards,
 * so subtracting from Y aims higher. Rests before a lift keep the speed of the hand out of the
 * result.
 */
using Wuvi.Characters;
using Wuvi.Characters.States;
using Wuvi.Tests.Play.Characters;

namespace Wuvi.Tests.Play.Core;

/// <summary>What is carried rides above a finger. A small child aims with the pointer all the same, and grabs people anywhere.</summary>
public abstract class SmallHandsTests(bool mouse)
{
    /// <summary>
    /// xUnit runs no tests of an abstract class itself, so without these two subclasses nothing
    /// here would be run.
    /// </summary>
    public sealed class WithAFinger() : SmallHandsTests(mouse: false);

    public sealed class WithTheMouse() : SmallHandsTests(mouse: true);

    Playtime Visit(string scene) => Town.Open(scene).UseMouse(mouse);

    /// <summary>
    /// The three things lie in the room from the start, next to the person named, so that a test
    /// can pick them up without preparing anything.
    /// </summary>
    Playtime Open(string people = "mia") => Town.Open(Fixtures.Room,
        PeopleTests.Flat(people, PeopleTests.Lying("clothes/hat-crown", "food/apple", "clothes/hat-headphones"))).UseMouse(mouse);

    /// <summary>
    /// The result holds only for the present place of the camera and the node, so it has to be
    /// asked for again after either has moved.
    /// </summary>
    static Vector2 InView(Playtime town, string name) => town.Scene.Camera.ToView(town.Node(name).Position.AsVector2());

    /// <summary>Carries whatever is at the first place until the finger is at the second.</summary>
    static Playtime Point(Playtime town, Vector2 from, Vector2 to) => town.Hand.Press(from).MoveTo(to, 40).Rest(0.6f).Lift().Settle();

    [Theory]
    [InlineData(1200, 1040, true), InlineData(1200, 500, false), InlineData(600, 840, false)]
    public void Furniture_that_does_nothing_for_a_tap_gives_a_little_but_not_the_wallpaper_nor_what_answers(int x, int y, bool gives)
    {
        // The three points of the theory meet the table, the bare wall and the lamp, in this
        // order. In the last two cases the table must stay still and no tap be heard.
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "apartment/table", "at": [1200, 1100] }, { "is": "apartment/lamp", "at": [600, 905] }]
            """).UseMouse(mouse).Wait(3);
        // The point goes from the layout of the room to the world and from there to the view. Four
        // ticks after the lift the stretch is still under way; later there would be nothing left
        // to see.
        town.Hand.Press(town.Scene.Camera.ToView(SceneLayout.ToWorld(new(x, y)))).Lift().Tick(4);
        Assert.Equal(gives, town.Ear.Heard.Contains("tap"));
        Assert.Equal(gives, town.Scene.FindFixed("table")!.Node.Flourish.Stretch != Vector2.One);
        town.Settle();
        // It must come back to exactly its own shape, or repeated taps would slowly deform it.
        Assert.Equal(Vector2.One, town.Scene.FindFixed("table")!.Node.Flourish.Stretch);
    }

    [Theory]
    [InlineData(0, 70, 1), InlineData(70, 0, 0), InlineData(0, 0, 0)]
    public void A_lever_that_is_slowly_pulled_down_has_been_pulled_but_not_one_that_is_held_or_strayed_over(int right, int down, int state)
    {
        using var town = Visit("station/tunnel").Look(3246);
        // Starts 35 above the centre, so that the pull down by 70 ends 35 below it.
        var lever = town.Scene.Camera.ToView(town.Find<IObject>("signal-box/lever1").TouchCollider.Bounds.Centre) - new Vector2(0, 35);
        // With 60 ticks for the way this is no flick. Only the row that goes down ends in state 1;
        // going sideways or just holding on for more than a second leaves it at 0.
        town.Hand.Press(lever).Rest(0.6f).MoveTo(lever + new Vector2(right, down), 60).Rest(0.6f).Lift().Wait(1)
            .Expect("signal-box/lever1").InState(state);
    }

    [Theory]
    [InlineData("hat-crown", "mia/nose", "mia")]
    [InlineData("cup", "mia/LHand_Script", "mia/LHand_Script")]
    [InlineData("cup", "mia/RHand_Script", "mia/RHand_Script")]
    public void A_thing_goes_to_the_place_of_the_body_that_the_finger_is_on(string thing, string place, string taker)
    {
        using var town = Open();
        // The hat is aimed at the nose but held by the person as a whole, while a cup is held by
        // the very hand it was brought to. Hence the separate taker.
        Point(town, InView(town, thing) - new Vector2(0, 10), InView(town, place)).Expect(thing).In(taker);
    }

    [Theory]
    [InlineData("ana")]
    [InlineData("bo")]
    public void Food_is_eaten_when_the_finger_is_on_the_mouth_also_by_a_baby(string eater)
    {
        using var town = Open(eater);
        // There is no settling after the lift: the apple has to be gone at once.
        town.Hand.Press(InView(town, "apple") - new Vector2(0, 20)).MoveTo(InView(town, $"{eater}/mouth"), 40).Rest(0.6f).Lift();
        Assert.True(town.Find<IOSimple>("apple").IsAway);
    }

    [Theory]
    [InlineData("fire-station/garage", 1900, "spanner", "fire-engine/hubBack")]
    [InlineData("spa/salon", 1700, "dryer", "gigi/Hair_Script")]
    public void A_tool_works_on_whatever_the_finger_is_on(string scene, float x, string tool, string target)
    {
        using var town = Visit(scene).Look(x);
        // TryReach looks for a point where a press takes the tool, and the test fails right here
        // if there is none. The finger stays down, since the tool is to be seen at work in the
        // hand.
        town.Hand.Press(town.TryReach(town.Find<IObject>(tool), toCarry: true)!.Value).MoveTo(InView(town, target), 40).Rest(0.6f);
        Assert.Equal("anim1", town.Find<Animator>(tool).CurrentClip);
    }

    [Fact]
    public void The_baby_in_the_high_chair_is_fed_and_stays_seated()
    {
        using var town = Visit("apartment/kitchen");
        // The name alone may not be enough to find the right soup, so the first one that can be
        // touched is taken.
        town.Drag(town.Things.First(thing => thing is { Name: "soup", TouchCollider.IsLive: true }))
            .Onto("bo/Mouth_Script").Expect("bo").In("high-chair");
        Assert.Contains("drink", town.Ear.Heard);
    }

    [Fact]
    public void A_cup_let_go_just_above_a_low_table_stands_on_it_and_not_behind_it()
    {
        using var town = Visit("haunted/parlour");
        // The cup is first put elsewhere, so that standing on the table can only be the result of
        // the second drag.
        town.Drag("cocoa").ToAFreeSpot().Drag("cocoa").Above("tomb-table/top", 60).Expect("cocoa").On("tomb-table/top");
    }

    [Theory]
    [InlineData(15), InlineData(35), InlineData(55)]
    public void A_cup_let_go_a_little_too_low_for_a_table_stands_on_it_and_one_let_go_far_below_at_its_foot(float tooLow)
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "haunted/toadstool-table", "at": [900, 908] }], "things": [{ "is": "haunted/bone-goblet", "at": [400, 1100] }]
            """).UseMouse(mouse);
        // A negative height lets the cup go below the table top. Up to 55 too low still counts as
        // meant for the table, while 110, in the next line, counts as meant for the floor.
        town.Drag("bone-goblet").Above("toadstool-table/top", -tooLow).Expect("bone-goblet").On("toadstool-table/top");
        town.Drag("bone-goblet").Above("toadstool-table/top", -110).Expect("bone-goblet").OnTheFloor();
    }

    [Theory]
    [InlineData(10), InlineData(30), InlineData(50)]
    public void What_is_let_go_a_little_too_low_for_a_board_on_the_wall_stands_on_it_and_not_in_the_bed_below(float tooLow)
    {
        using var town = Visit("hospital/treatment");
        // The bed is lower down in the same place, so whatever the shelf does not claim would end
        // up there.
        town.Drag("bandage-roll").Above("pill-shelf/body", -tooLow).Expect("bandage-roll").On("pill-shelf/body");
    }

    [Theory]
    [InlineData(15), InlineData(45)]
    public void What_is_let_go_in_a_trolley_a_little_above_its_lower_shelf_lies_on_that_and_not_on_the_floor_behind(float above)
    {
        using var town = Visit("spa/salon");
        town.Drag("dryer").ToAFreeSpot().Drag("dryer").Above("cart/low", above).Expect("dryer").On("cart/low");
    }

    [Fact]
    public void What_is_taller_than_the_room_between_two_shelves_comes_down_on_the_lower_one()
    {
        using var town = Visit("beach/beach");
        town.Drag("pineapple").Above("juice-pineapple/counter", 20).Expect("pineapple").On("juice-pineapple/counter");
    }

    [Fact]
    public void A_cup_is_put_onto_the_low_table_that_the_pointer_is_on()
    {
        // The first drag clears ottilie away, and the view is then set so that the cup at 1100 can
        // be reached.
        using var town = Visit("haunted/parlour").Drag("ottilie").ToAFreeSpot().Drag("cocoa").To(1100, 1100).Look(900);
        PutAtPointer(town, "cocoa", "tomb-table/top");
    }

    [Theory]
    [InlineData("cup", "boot-locker/top")]
    [InlineData("teddy", "fire-bunk-2/upper-top")]
    public void A_toy_is_put_onto_the_board_that_the_pointer_is_on_though_its_foot_is_below_that(string toy, string board)
    {
        using var town = Visit("fire-station/quarters");
        PutAtPointer(town, toy, board);
    }

    static void PutAtPointer(Playtime town, string thing, string table)
    {
        // Takes over the finger of the drag and brings that, rather than the thing, to the centre
        // of the board. The thing itself hangs higher or lower, which is the point of these tests.
        var finger = town.Drag(thing).Finger;
        finger.MoveTo(town.Scene.Camera.ToView(town.Find<IEntity>(table).MainCollider.Bounds.Centre), 40).Rest(0.6f);
        finger.Lift().Settle().Expect(thing).On(table);
    }

    [Theory]
    [InlineData("apartment/living-room", "remote", "coffee-table/top"), InlineData("spa/salon", "teapot", "tea-table/top")]
    public void What_is_clicked_slowly_and_with_a_shaky_hand_stays_on_its_low_table(string scene, string name, string table)
    {
        // The mouse field is not passed on here, so both subclasses run this test in the same way.
        using var town = Town.Open(scene).UseMouse();
        var thing = town.Find<IObject>(name);
        // Measured once before the loop, so that small errors add up: rising by 0.01 with each
        // click would fail at the third, 0.03 being more than the 0.02 allowed.
        float foot = thing.Bottom;
        foreach (int slip in new[] { 0, 8, 20 })
        {
            town.Hand.Press(town.TryReach(thing, toCarry: true)!.Value).Slide(0, -slip, 4).Rest(0.5f).Lift().Settle()
                .Expect(name).In(table);
            Assert.Equal(foot, thing.Bottom, 0.02f);
        }
        // Touched once more while it still comes down, it does not stay in the air.
        var place = town.TryReach(thing, toCarry: true)!.Value;
        // The place is kept from before the lift, and two ticks later the thing is pressed there
        // again, while it is still on its way down.
        town.Hand.Press(place).Slide(0, -20, 4).Rest(0.5f).Lift();
        town.Tick(2).Hand.Press(place).Lift().Settle().Expect(name).In(table);
        Assert.Equal(foot, thing.Bottom, 0.02f);
    }

    [Theory]
    [InlineData("apartment/living-room", "remote"), InlineData("apartment/living-room", "slippers"), InlineData("apartment/roof", "roll")]
    [InlineData("apartment/hall", "w"), InlineData("spa/salon", "teapot"), InlineData("spa/baths", "jug")]
    [InlineData("airport/lounge", "deck-chair"), InlineData("bank/vault", "casimir"), InlineData("cinema/cinema", "jolanda")]
    [InlineData("farm/yard", "sausage"), InlineData("garden/orchard", "shovel"), InlineData("apartment/dressing-room", "ballerina")]
    [InlineData("apartment/bedroom", "toothbrush")]
    [InlineData("daycare/playroom", "apple"), InlineData("stone-age/cave", "drumstick")]
    public void Who_or_what_is_only_touched_stays_where_it_is_however_long_that_takes(string scene, string name)
    {
        using var town = Visit(scene);
        var thing = town.Find<IObject>(name);
        // Holder and place are those before the first touch, so the four touches together may not
        // move it by 0.4 or more.
        var (holder, place) = (thing.Parent, thing.Position);
        // From a quick tap to a long press, and at last a long press during which the hand slips
        // by 26.
        foreach (var (seconds, slip) in new[] { (0.05f, 4), (0.25f, 4), (0.6f, 4), (0.6f, 26) })
        {
            town.Hand.Press(town.TryReach(thing, toCarry: true)!.Value).Slide(2, slip, 2).Rest(seconds).Lift().Settle();
            Assert.Equal(holder, thing.Parent);
            Assert.True(Vector2.Distance(place.AsVector2(), thing.Position.AsVector2()) < 0.4f,
                $"it has gone from {place} to {thing.Position}");
        }
    }

    [Fact]
    public void Two_fingers_pull_a_hat_off_a_head()
    {
        using var town = Visit("apartment/hall");
        // The finger has to be on the hat before the head is moved away, and must be lifted only
        // afterwards. Otherwise the hat would simply go along.
        town.Finger(1).Press(town.TryReach(town.Find<IObject>("hat-flatcap"), toCarry: true)!.Value).Rest(0.5f);
        town.Drag("vera").ToAFreeSpot().Finger(1).Lift().Settle().Expect("hat-flatcap").OnTheFloor();
    }

    [Fact]
    public void What_a_finger_rests_on_while_another_shuts_the_suitcase_lies_before_that()
    {
        using var town = Visit("airport/lounge").Tap("plane-case");
        // The first tap has opened the case, so the duck can be reached. The second shuts it under
        // the resting finger, and the duck must be left outside rather than shut in.
        town.Finger(1).Press(town.TryReach(town.Find<IObject>("plane-case/inside/duck"), toCarry: true)!.Value).Rest(0.5f);
        town.Tap("plane-case").Finger(1).Lift().Settle().Expect("duck").OnTheFloor().IsWithinReach();
    }

    [Fact]
    public void A_small_push_moves_what_lies_on_the_floor()
    {
        using var town = Visit("apartment/living-room");
        var slippers = town.Find<IObject>("slippers");
        float x = slippers.Position.X;
        town.Hand.Press(town.TryReach(slippers, toCarry: true)!.Value).Slide(40, 0, 4).Rest(0.1f).Lift().Settle();
        // The lower bound shows that a push of 40 is not taken for a mere touch, the upper one
        // that the slippers do not slide on by themselves.
        Assert.InRange(slippers.Position.X - x, 0.2f, 0.45f);
    }

    [Fact]
    public void Scissors_let_go_a_little_above_the_tea_table_come_down_on_it_before_the_teapot()
    {
        using var town = Visit("spa/salon").Drag("scissors").To(230, 905);
        town.Expect("scissors").In("tea-table/top").IsWithinReach();
        // Being held by the table is not enough: the feet must be level too, so that the scissors
        // do not hang in the air.
        Assert.Equal(town.Find<IEntity>("tea-table/top").Bottom, town.Find<IObject>("scissors").Bottom, 0.02f);
    }

    [Fact]
    public void Whoever_is_let_go_above_a_bench_on_the_platform_sits_there_and_does_not_only_wait()
    {
        using var town = Visit("station/station");
        town.Drag("radka").Above("first-platform-bench/left", 30).Expect("radka").In("first-platform-bench/left");
    }

    [Fact]
    public void The_baby_sits_on_the_bench_at_the_table_too_also_tomorrow()
    {
        using var town = Visit("apartment/kitchen");
        town.Drag("bo").To(1790, 930).Expect("bo").In("table-bench/right");
        town.Restart().Expect("bo").In("table-bench/right");
        // Getting up again after the restart shows that the restored seat also lets go of him.
        town.Drag("bo").ToAFreeSpot().Expect("bo").OnTheFloor();
    }

    [Fact]
    public void Whoever_is_let_go_at_the_kitchen_table_sits_on_its_bench_instead_of_standing_behind_that()
    {
        using var town = Visit("apartment/kitchen");
        // She is gripped 150 above the foot, and it is the finger, not her feet, that goes to the
        // given point.
        Point(town, InView(town, "mia/RFoot") - new Vector2(0, 150), new(1600, 896)).Expect("mia").In("table-bench/left");
        town.Drag("mia").ToAFreeSpot().Expect("mia").OnTheFloor();
    }

    [Fact]
    public void Somebody_carried_by_the_feet_sits_down_on_the_chair_that_the_finger_is_on()
    {
        using var town = Open();
        // Gripped at the foot, her body is above the finger, and the chair has to be found by the
        // finger all the same.
        Point(town, InView(town, "mia/RFoot"), InView(town, "chair") - new Vector2(0, 100)).Expect("mia").In("chair");
    }

    [Fact]
    public void Beside_a_bears_head_a_finger_takes_the_toy_that_is_seen_there()
    {
        using var town = Visit("apartment/bedroom").Look(3264).Drag("ring-tower").To(3250, 960).Drag("teddy").To(3200, 1005);
        town.Hand.Press(1000, 862);
        // The finger is still down, as only what is being held counts as selected.
        Assert.True(town.Find<IObject>("ring-tower").IsSelected);
    }

    [Fact]
    public void Close_beside_a_friend_a_finger_gets_the_toy_that_looks_out_behind_her()
    {
        using var town = Fixtures.OpenRoom("""
            "people": [{ "is": "people/ana", "at": [1000, 1130] }], "things": [{ "is": "toys/ball", "at": [1060, 1100] }]
            """).UseMouse(mouse).Wait(3);
        var (ana, ball) = (town.Find<CharacterBehaviour>("ana").Node, town.Find<IObject>("ball"));
        // Starts at the height of the ball's centre, straight behind ana, and goes right in steps
        // of 0.01 until she is no longer drawn there. This finds her outline whatever her drawing
        // looks like.
        var point = ball.MainCollider.Bounds.Centre with { X = ana.Position.X };
        while (ana.IsDrawnAt(point, 0)) point.X += 0.01f;
        // Makes sure of the setting: if the ball were not visible just beside her, the press below
        // would prove nothing.
        Assert.True(ball.Node.IsDrawnAt(point, 0));
        town.Hand.Press(town.Scene.Camera.ToView(point + 0.02f * Vector2.UnitX));
        Assert.True(ball.IsSelected);
    }

    [Fact]
    public void A_finger_on_the_face_takes_the_person_and_not_the_headphones_around_it()
    {
        using var town = Open();
        town.Drag("hat-headphones").Onto("mia").Wait(3).Hand.Press(InView(town, "mia/nose"));
        Assert.True(town.Find<IObject>("mia").IsSelected);
        // The first finger must be lifted before the drag. That the headphones still come off
        // shows that the face has not become the only thing to grip.
        town.Hand.Lift().Drag("hat-headphones").ToAFreeSpot().Expect("hat-headphones").OnTheFloor();
    }

    [Fact]
    public void A_finger_on_the_nose_takes_whoever_wears_glasses_out_of_her_wheelchair_and_one_on_a_lens_takes_the_glasses()
    {
        using var town = Visit("apartment/hall").Look(3440);
        // The glasses must go along with her, so they are checked before she is.
        Point(town, InView(town, "pia/nose") - new Vector2(0, 10), new(900, 1000)).Expect("glasses-round").In("pia");
        town.Expect("pia").OnTheFloor();
        // She has been moved by now, so the place of her eye is worked out anew.
        Point(town, InView(town, "pia/rightEyeBall"), new(600, 1000)).Expect("glasses-round").OnTheFloor();
    }

    [Fact]
    public void People_sit_on_the_kitchen_bench_and_stand_on_the_counter_but_not_inside_it()
    {
        using var town = Visit("apartment/kitchen");
        town.Drag("sam").Onto("bench/seat");
        Assert.Equal(CharacterState.SIT, town.Find<CharacterBehaviour>("sam").State.Name);
        // The lower part of the counter turns her away to the floor, and the same person is then
        // accepted by its top.
        town.Drag("mia").Onto("counter/low").Expect("mia").OnTheFloor();
        town.Drag("mia").Onto("counter/top").Expect("mia").On("counter/top");
    }

    [Theory]
    [InlineData(4700)]
    [InlineData(4680)]
    public void Nobody_stands_in_the_cupboard_below_the_basin_with_the_head_through_it(float x)
    {
        using var town = Visit("apartment/bedroom");
        // The scales are cleared away and both doors opened first, so that nothing but the rule
        // itself keeps him out of the cupboard.
        town.Drag("scales").To(5300, 1130).Tap("basin/doorRight").Tap("basin/doorLeft").Drag("nico").To(x, 850).Expect("nico").OnTheFloor();
    }

    [Fact]
    public void A_patty_makes_a_burger_of_the_bun_that_the_finger_is_on()
    {
        using var town = Visit("apartment/roof").Look(2800);
        var above = new Vector2(0, 20);
        // Both points are raised by the same 20, so the patty moves exactly as far as the bun is
        // away from it.
        Point(town, InView(town, "patty") - above, InView(town, "bun") - above).Expect("burger").IsWithinReach();
    }

    [Fact]
    public void A_tap_on_the_hull_starts_the_drone_though_the_legs_of_its_rider_are_behind_it()
    {
        using var town = Visit("apartment/roof");
        // The press is 60 above the middle of the drone, where the rider's legs are. It must reach
        // the drone and not marcus.
        town.Drag("marcus").Onto("drone/seat").Look(2800).Hand.Press(InView(town, "drone") - new Vector2(0, 60)).Lift();
        Assert.Equal("anim1", town.Wait(1).Find<Animator>("drone").CurrentClip);
    }

    [Fact]
    public void Somebody_comes_out_of_the_drawer_however_flat_the_way_into_the_room_is()
    {
        using var town = Visit("apartment/balcony").Browse("girls");
        var first = town.InDrawer[0];
        // Only 240 up for 1000 sideways, a slope of about 13 degrees, which must still count as
        // pulling somebody out and not as leafing through the drawer.
        town.Hand.Press(town.Scene.Camera.ToView(first.MainCollider.Bounds.Centre)).Slide(1000, -240, 40);
        Assert.True(first.IsSelected);
    }

    [Theory]
    [InlineData("airport", "hand-bag"), InlineData("police", "lantern"), InlineData("playground", "rattle"), InlineData("toys", "teddy")]
    public void What_a_hand_holds_answers_a_tap_and_does_not_hop(string package, string name)
    {
        using var town = Fixtures.OpenRoom($$"""
            "things": [ { "is": "{{package}}/{{name}}", "at": [1400, 1050] } ], "people": [ { "is": "people/mia", "at": [900, 1050] } ]
            """).UseMouse(mouse).Drag(name).Onto("mia/RHand_Script").Settle();
        var thing = town.Find<IOSimpleTap>(name);
        var (state, foot) = (thing.CurrentState, thing.Bottom);
        // The state is 0 or 1, so 1 - state is the other one, whichever the thing began with.
        town.Tap(name).Expect(name).InState(1 - state);
        // A hop would lift the foot by more than the 0.5 that the change of drawing may make.
        Assert.Equal(foot, thing.Bottom, 0.5f);
        town.Settle().Expect(name).In("mia/RHand_Script");
    }

    [Fact]
    public void Somebody_held_low_before_the_tub_gets_in()
    {
        using var town = Visit("apartment/bedroom");
        // He is first put elsewhere, so that being in the water can only come from the second
        // drag.
        town.Drag("nico").ToAFreeSpot().Drag("nico").To(5760, 900).Expect("nico").In("tub/water");
    }

    [Fact]
    public void Somebody_whose_feet_dangle_before_the_trampoline_bounces_on_it()
    {
        using var town = Visit("apartment/living-room");
        town.Drag("ren").To(4300, 1125).Expect("ren").In("trampoline");
    }

    [Theory]
    [InlineData("kitchen"), InlineData("living-room"), InlineData("bedroom"), InlineData("roof")]
    [InlineData("balcony"), InlineData("dressing-room"), InlineData("hall")]
    public void What_falls_to_the_foot_of_the_wall_never_lands_between_the_layers_of_the_furniture(string room)
    {
        using var town = Visit($"apartment/{room}");
        // The depth of the foot of the wall, at which fallen things come to lie. The layers of the
        // furniture are compared with it.
        float foot = town.Scene.mainGround.Node.Position.Z;
        Assert.Empty(town.Scene.Node.GetAllBelow<IOWrapper>().Where(piece =>
        {
            // Leaves out hidden layers and those of loose things that merely stand on the piece.
            // Layers that belong to no object at all are kept.
            var layers = piece.Node.GetAllBelow<SpriteRenderer>()
                .Where(layer => layer.Node.GetAbove<IObject>() is not { IsLoose: true } && layer.Node.Visible)
                .Select(layer => layer.Node.Position.Z).ToList();
            // A piece is reported if it has layers on both sides: with the foot at 5, layers at 4
            // and 6 would enclose a fallen thing, while 6 and 7 would not. A layer at exactly 5
            // counts for neither side.
            return layers.Any(z => z < foot) && layers.Any(z => z > foot);
        }).Select(piece => piece.Name));
    }
}
