/*
 * Plays short scenes with a simulated hand and checks where a carried thing or person comes to
 * rest, and who shakes and sounds when it is refused. The abstract base holds the shared tests,
 * which its two nested classes run with the mouse off and on. Drag picks something up; To, Onto
 * and Above let it go, while Over keeps hold until AssertRefusal lifts the finger. Drawing
 * coordinates have y growing downwards, but Position, Top and Bottom are world values with y
 * growing upwards, and SceneLayout.ToDrawing turns the second into the first.
 */
using Wuvi.Characters;
using Wuvi.Characters.States;
using Wuvi.Characters.Wearables;
using static Wuvi.Tests.Play.Characters.PeopleTests;

namespace Wuvi.Tests.Play.Core;

/// <summary>Things go where the child means them to, and who does not take a thing says so.</summary>
public abstract class AimingTests(bool mouse)
{
    /// <summary>
    /// xUnit runs inherited tests only through a concrete class, so this empty one is what makes
    /// the shared tests run with the mouse off.
    /// </summary>
    public sealed class WithAFinger() : AimingTests(mouse: false);

    public sealed class WithTheMouse() : AimingTests(mouse: true)
    {
        [Fact]
        public void Only_the_picture_rises_and_little_so_that_a_slow_click_leaves_a_thing_where_it_was()
        {
            using var town = Open("""
                "fixed": [{ "is": "apartment/table", "at": [1400, 1140] }], "things": [{ "is": "food/apple", "in": "table/top" }]
                """);
            var apple = town.Find<IObject>("apple");
            var (place, finger) = (apple.Position, town.Drag(apple).Finger.Rest(1));
            Assert.Equal(place.Y + 0.15f, apple.Position.Y + apple.Node.Flourish.Move.Y, 0.01);
            finger.Lift().Settle().Expect("apple").On("table/top");
            // Neither term can be negative, so one sum near zero proves both: the apple is back in
            // place and no flourish is left.
            Assert.Equal(0, Vector3.Distance(place, apple.Position) + Math.Abs(apple.Node.Flourish.Move.Y), 0.001);
        }

        [Theory]
        [InlineData("mia", "LHand_Script"), InlineData("mia", "RHand_Script")]
        [InlineData("ana", "LHand_Script"), InlineData("ana", "RHand_Script")]
        public void Food_goes_into_the_hand_that_is_pointed_at(string name, string hand)
        {
            using var town = OpenFlat(name, "food/apple");
            town.Drag("apple").Finger.MoveTo(town.Scene.Camera.ToView(town.Node($"{name}/{hand}").Position.AsVector2()), 40).Rest(0.6f)
                .Lift().Settle().Expect("apple").In($"{name}/{hand}");
        }

        /// <summary>
        /// Ana is gripped 0.5 below her top and the finger ends on the middle of the sofa's
        /// collider. Her feet hang well below that point, so she has to stand, although the finger
        /// itself is over the seat.
        /// </summary>
        [Fact]
        public void Somebody_held_by_the_head_can_be_stood_on_the_floor_in_front_of_the_sofa()
        {
            using var town = Open("""
                "fixed": [{ "is": "living/sofa", "at": [700, 930] }], "people": [{ "is": "people/ana", "at": [1400, 1140] }]
                """);
            var (ana, seat) = (town.Find<CharacterBehaviour>("ana"), town.Scene.Node.GetBelow<IOChair>()!);
            town.Hand.Press(town.Scene.Camera.ToView(new(ana.Position.X, ana.Top - 0.5f)))
                .MoveTo(town.Scene.Camera.ToView(seat.MainCollider.Bounds.Centre), 40).Rest(0.6f).Lift().Settle();
            town.Expect("ana").OnTheFloor();
        }

        [Fact]
        public void The_front_strip_of_the_floor_is_within_reach()
        {
            using var town = OpenFlat("mia", "food/apple");
            town.Drag("apple").Finger.MoveTo(new(1400, 1100), 40).Rest(0.6f).Lift().Settle();
            Assert.InRange(SceneLayout.ToDrawing(new(0, town.Find<IObject>("apple").Bottom)).Y, 1100, 1152);
        }
    }

    /// <summary>
    /// Takes the inside of a JSON object without its outer braces, and lets the room run a little
    /// before the test's first move.
    /// </summary>
    Playtime Open(string entries) => Fixtures.OpenRoom(entries).UseMouse(mouse).Wait(3);

    /// <summary>
    /// People are names parted by spaces, as in "mia ana", and things are catalogue paths. Without
    /// things the flat still has what Flat gives it, such as the chair, bed, cup and teddy that a
    /// test below relies on.
    /// </summary>
    Playtime OpenFlat(string people, params string[] things) =>
        Town.Open(Fixtures.Room, Flat(people, Lying(things))).UseMouse(mouse).Wait(3);

    /// <summary>Lets go, sees that this one shakes and is heard, and that it is still again afterwards.</summary>
    static void AssertRefusal(Playtime town, Carrying carrying, string shaker)
    {
        // The carrier must still be holding the thing here. Silence up to now shows that hovering
        // alone is not refused, and lets the single sound counted below belong to this drop.
        Assert.DoesNotContain(Refusal.Sound, town.Ear.Heard);
        // Only two ticks, so that the shake is caught while it still runs.
        carrying.Finger.Lift().Tick(2);
        Assert.NotEqual(0, town.Node(shaker).Shake.Move.X);
        // Settle runs inside this assertion, so the next line reads the shake after the scene has
        // come to rest. Swapping the two would break it.
        Assert.Single(town.Settle().Ear.Heard, Refusal.Sound);
        Assert.Equal(0, town.Node(shaker).Shake.Move.X);
    }

    /// <summary>
    /// The seat stands at x 1200 with its foot at the given y, and Mia is let go at x, y. On the
    /// chair 1290 is 90 off and still seats her, while 1400 is 200 off and does not. The pouf
    /// catches her from 150 above its foot (1150 - 1000) but not from 220 (1150 - 930).
    /// </summary>
    [Theory]
    [InlineData("apartment/chair", 1140, 1210, 930, true)]
    [InlineData("apartment/chair", 1140, 1290, 600, true)]
    [InlineData("apartment/chair", 1140, 1400, 600, false)]
    [InlineData("living/sofa", 930, 1010, 560, true)]
    [InlineData("bath/toilet", 930, 1200, 480, true)]
    [InlineData("bedroom/pouf", 1150, 1200, 1000, true)]
    [InlineData("bedroom/pouf", 1150, 1200, 930, false)]
    public void Somebody_let_go_with_the_feet_over_a_seat_sits_on_it(string seat, int foot, int x, int y, bool sits)
    {
        using var town = Open($$"""
            "fixed": [{ "is": "{{seat}}", "at": [1200, {{foot}}] }], "people": [{ "is": "people/mia", "at": [500, 1130] }]
            """);
        town.Drag("mia").To(x, y);
        Assert.Equal(sits ? CharacterState.SIT : CharacterState.STAND, town.Find<CharacterBehaviour>("mia").State.Name);
    }

    /// <summary>
    /// Both stand at x 1200, the table at y 1000 and the pouf at 1140, so a fall from 600 has both
    /// beneath it and the table top must win.
    /// </summary>
    [Fact]
    public void A_table_catches_somebody_before_the_pouf_below_it_does()
    {
        using var town = Open("""
            "fixed": [{ "is": "apartment/table", "at": [1200, 1000] }, { "is": "bedroom/pouf", "at": [1200, 1140] }],
            "people": [{ "is": "people/mia", "at": [500, 1130] }]
            """);
        town.Drag("mia").To(1200, 600).Expect("mia").On("table/top");
    }

    [Theory]
    [InlineData("bedroom", "nico", "toadstool", 10), InlineData("dressing-room", "kit", "bench/left", 100)]
    public void The_furniture_behind_a_seat_does_not_keep_anybody_off_it(string room, string name, string seat, int height)
    {
        using var town = Town.Open($"apartment/{room}").UseMouse(mouse);
        town.Drag(name).Above(seat, height).Expect(name).In(seat);
    }

    [Theory]
    [InlineData(600, 1130), InlineData(1150, 900), InlineData(4050, 1130)]
    public void What_is_taken_off_lands_close_to_the_wearer_and_before_nobody_else(int x, int y)
    {
        using var town = OpenFlat("mia ana", "clothes/tiger", "clothes/red-boots", "clothes/hat-cap", "clothes/hat-crown");
        var mia = town.Drag("mia").To(x, y).Find<IObject>("mia");
        // Has to be listed before the dressing starts: the garments she comes in, inactive ones
        // too, and the cap, which the crown later pushes off. ToList fixes the list now, as a
        // query run later would find the new clothes.
        var worn = mia.Node.GetAllBelow<Garment>(includeInactive: true).Append(town.Find<IOSimple>("hat-cap")).ToList();
        foreach (string thing in (string[])["tiger", "red-boots", "hat-cap", "hat-crown"]) town.Drag(thing).Onto(mia);
        Assert.Equal(3, worn.Count);
        // The gap to Mia is positive beside her and negative on overlap. If she spans 1 to 2, a
        // garment from 2.5 to 3 gives max(0.5, -2) = 0.5, and one from 1.5 to 2.5 gives max(-0.5,
        // -1.5) = -0.5.
        foreach (var old in worn)
        {
            town.Expect(old.Name).OnTheFloor().IsWithinReach();
            // Among other toys there is room only at her feet.
            Assert.InRange(Math.Max(old.Left - mia.Right, mia.Left - old.Right), x == 600 ? -2 : 0, 2.6f);
            // At most the tip of a shoe.
            Assert.InRange(old.MainCollider.Bounds.Shared(town.Find<IObject>("ana").MainCollider.Bounds), 0, 0.1f);
        }
        Assert.DoesNotContain(Refusal.Sound, town.Ear.Heard);
    }

    /// <summary>
    /// The shake is looked for on the person, not on the garment, which has to end on the floor
    /// once AssertRefusal has let it go.
    /// </summary>
    [Theory]
    [InlineData("bo", "cook"), InlineData("bo", "red-boots"), InlineData("momo", "hat-cap")]
    [InlineData("mia", "bear-baby"), InlineData("bolt", "cook")]
    public void Somebody_whom_a_garment_does_not_fit_says_no(string name, string garment)
    {
        using var town = OpenFlat(name, $"clothes/{garment}");
        AssertRefusal(town, town.Drag(garment).Over(town.Find<IEntity>(name)), name);
        town.Expect(garment).OnTheFloor();
    }

    [Fact]
    public void A_suit_that_does_not_fit_never_stays_on_top_of_the_newborn()
    {
        using var town = OpenFlat("momo", "clothes/bear-baby");
        var momo = town.Find<IObject>("momo");
        var foot = SceneLayout.ToDrawing(new(momo.MainCollider.Bounds.Centre.X, momo.Bottom));
        AssertRefusal(town, town.Drag("bear-baby").Over(foot.X, foot.Y + 15), "momo");
        Assert.False(town.Find<IObject>("bear-baby").IsOverlapAABB(momo));
    }

    [Fact]
    public void A_suit_that_does_not_fit_hops_out_of_the_cot()
    {
        using var town = Open("""
            "fixed": [{ "is": "bedroom/cot", "at": [1200, 930] }], "things": [{ "is": "clothes/cook", "at": [500, 1000] }],
            "people": [{ "is": "people/momo", "at": [700, 1100] }]
            """);
        var momo = town.Drag("momo").Onto("cot").Find<IObject>("momo");
        Assert.NotNull(momo.Parent);
        // The drop point is meant for the suit's foot, so half its height is taken off, in world
        // units, to bring its middle over the newborn's.
        var foot = SceneLayout.ToDrawing(momo.MainCollider.Bounds.Centre - new Vector2(0, town.Find<IObject>("cook").Height / 2));
        town.Drag("cook").To(foot.X, foot.Y).Expect("cook").OnTheFloor().IsWithinReach();
        Assert.False(town.Find<IObject>("cook").IsOverlapAABB(momo));
    }

    [Fact]
    public void What_somebody_carries_onto_the_stage_lands_in_front_of_it()
    {
        using var town = Town.Open(Fixtures.LivingRoom).UseMouse(mouse).Invite("people/mia");
        var stage = town.Scene.Node.GetBelow<Wuvi.Kit.Shows.OnHandlePlayAnimation>()!;
        town.Drag("ukulele").Onto("mia/RHand_Script").WaitUntil(() => town.HowMany("ukulele") == 1, "she has played it")
            .Expect("ukulele").In("mia/RHand_Script");
        town.Drag("mia").Onto(stage).Expect("ukulele").OnTheFloor();
        // A smaller Z is nearer to the viewer.
        Assert.True(town.Find<IObject>("ukulele").Position.Z < stage.Position.Z);
    }

    /// <summary>
    /// The first one takes the place and the second is held over it. What shakes is the place, down
    /// to the single hand in the last case, not the one turned away.
    /// </summary>
    [Theory]
    [InlineData("ana", "mia", "chair", "chair")]
    [InlineData("ana", "mia", "bed", "bed")]
    [InlineData("cup", "teddy", "mia/LHand_Script", "mia/LHand_Script")]
    public void A_place_that_is_taken_says_no(string first, string second, string place, string shaker)
    {
        using var town = OpenFlat("mia ana");
        AssertRefusal(town, town.Drag(first).Onto(place).Drag(second).Over(town.Find<IEntity>(place)), shaker);
    }

    [Fact]
    public void The_lid_of_a_shut_bin_rattles_but_not_for_what_is_put_down_in_front_of_it()
    {
        using var town = Open("""
            "fixed": [{ "is": "kit/dustbin", "at": [1200, 912] }],
            "things": [{ "is": "kit/dustbin-lid", "in": "dustbin" }, { "is": "food/apple", "at": [500, 1000] }]
            """);
        // The apple lands at y 935, in front of the bin's foot at 912. Had this drop been refused,
        // the first assertion in AssertRefusal would fail.
        town.Drag("apple").To(1200, 935);
        AssertRefusal(town, town.Drag("apple").Over(1200, 740), "dustbin-lid");
        Assert.Contains("lid-close", town.Ear.Heard);
        town.Drag("apple").Above("dustbin-lid", 0);
        Assert.Equal(2, town.Ear.Heard.Count(sound => sound == Refusal.Sound));
    }

    [Fact]
    public void A_mug_says_no_to_what_is_too_large_but_not_when_that_is_only_tapped()
    {
        using var town = Open("""
            "things": [{ "is": "bath/tooth-mug", "at": [1200, 1000] }, { "is": "toys/train", "at": [500, 1000] }]
            """);
        AssertRefusal(town, town.Drag("train").Over(1200, 990), "tooth-mug");
        // Heard still holds the refusal of the drop before, so a single one means that the tap
        // added none.
        Assert.Single(town.Tap("train").Ear.Heard, Refusal.Sound);
    }

    [Theory]
    [InlineData("kit/bowl", 40, true), InlineData("kit/basket", 10, true), InlineData("kit/bowl", 300, false)]
    public void What_is_let_go_just_above_a_holder_falls_into_it(string holder, int above, bool isIn)
    {
        using var town = Open($$"""
            "fixed": [{ "is": "apartment/table", "at": [1400, 930] }],
            "things": [{ "id": "it", "is": "{{holder}}", "in": "table/top" }, { "is": "food/apple", "at": [500, 1000] }]
            """);
        // The slice cuts off the four characters of "kit/", so "kit/bowl" becomes "bowl". It fits
        // only holders from that folder.
        town.Drag("apple").Above(holder[4..], above);
        Assert.Equal(isIn, town.Find<IObject>("apple").Parent is IOContainer);
    }

    [Theory]
    [InlineData(1050, "chair"), InlineData(1170, "table/top")]
    public void What_is_let_go_above_a_seat_lies_on_it_but_above_the_table_before_it_on_the_table(int x, string holder)
    {
        using var town = Open("""
            "fixed": [{ "is": "apartment/table", "at": [1400, 1080] }],
            "things": [{ "is": "apartment/chair", "at": [1080, 1000] }, { "is": "food/banana", "at": [500, 1000] }]
            """);
        // Both cases let go 70 above the chair's top, upwards being minus in the drawing, so only
        // x decides: 1050 is over the chair at 1080, while 1170 already belongs to the table,
        // which stands further forward.
        float seat = SceneLayout.ToDrawing(new(0, town.Find<IOChair>("chair").Top)).Y;
        town.Drag("banana").To(x, seat - 70).Expect("banana").In(holder);
    }

    /// <summary>
    /// Lea is moved away before the two things take their seats. Then 35 in x decides which seat
    /// she gets, and with it which thing must leave.
    /// </summary>
    [Theory]
    [InlineData(840, "sofa/middle", "slippers"), InlineData(875, "sofa/right", "star-cushion")]
    public void On_a_sofa_full_of_things_those_on_the_nearest_seat_make_room(int x, string seat, string leaver)
    {
        using var town = Town.Open("apartment/living-room");
        town.Drag("lea").ToAFreeSpot().Drag("slippers").Onto("sofa/middle").Drag("star-cushion").Onto("sofa/right");
        town.Drag("lea").To(x, 861).Expect("lea").In(seat);
        town.Expect(leaver).OnTheFloor();
    }

    [Theory]
    [InlineData("things", "bedroom/suitcase", 1120, "", "suitcase/inside", 110)]
    [InlineData("things", "office/briefcase", 1120, "", "briefcase/inside", 90)]
    [InlineData("fixed", "apartment/chest", 1060, "/lid", "chest/inside", 140)]
    [InlineData("things", "garden/wheelbarrow", 1120, null, "wheelbarrow", 110)]
    public void What_is_let_go_above_an_open_lid_or_a_deep_holder_falls_into_it(
        string list, string holder, int foot, string? lid, string inside, int above)
    {
        // The apple belongs in "things". If the holder does too, a comma carries on the same list;
        // otherwise this closes "fixed" and opens "things".
        string others = list == "things" ? "," : """], "things": [""";
        using var town = Open($$"""
            "{{list}}": [{ "is": "{{holder}}", "at": [1400, {{foot}}] }{{others}}{ "is": "food/apple", "at": [500, 1000] }]
            """);
        // Null means that nothing is tapped. Otherwise the suffix joins the name after the slash,
        // so "apartment/chest" with "/lid" taps "chest/lid".
        if (lid != null) town.Tap(holder.Split('/')[1] + lid);
        town.Drag("apple").Above(inside, above).Expect("apple").In(inside);
    }

    [Fact]
    public void A_shut_fridge_says_no_and_nobody_fits_into_the_bread_box()
    {
        using var town = Town.Open(Fixtures.Kitchen).UseMouse(mouse).Wait(3);
        town.Drag("apple").Above("bench/seat", 90).Expect("apple").On("bench/seat");
        AssertRefusal(town, town.Drag("apple").Over(238, 620), "fridge/door");
        var ana = town.Tap("bread-box").Drag("ana").Onto("bread-box/board").Find<IObject>("ana");
        Assert.Null(ana.Node.GetAbove<IODoor>());
    }

    [Fact]
    public void What_is_taken_off_does_not_land_behind_a_deck_chair()
    {
        using var town = Town.Open(Fixtures.Roof).UseMouse(mouse);
        var before = town.Drag("marcus").To(5564, 1062).Things;
        // The garment that comes off is found as the one thing not there before. Single fails if
        // none or several were added.
        var jumper = town.Drag("red-swimsuit").Onto("marcus").Things.Except(before).Single();
        Assert.NotNull(town.TryReach(jumper, toCarry: true));
    }

    [Fact]
    public void A_frame_that_nobody_wears_says_no_to_a_lens()
    {
        using var town = OpenFlat("mia", "clothes/glasses-optician", "clothes/lens-red");
        AssertRefusal(town, town.Drag("lens-red").Over(town.Find<IEntity>("glasses-optician")), "glasses-optician");
    }

    [Fact]
    public void What_falls_down_the_wall_behind_a_cow_lies_before_her()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [], "things": [{ "is": "kit/cup", "at": [300, 1100] }], "people": [{ "is": "animals/cow", "at": [1000, 1000] }]
            """).UseMouse();
        var cow = town.Find<IObject>("cow").MainCollider.Bounds;
        town.Drag("cup").To(SceneLayout.ToDrawing(cow.Centre).X, 500).Expect("cup").OnTheFloor();
        Assert.True(town.Find<IObject>("cup").Bottom < cow.Bottom);
    }

    [Fact]
    public void A_tub_says_no_to_what_is_wider_than_its_water()
    {
        // The nodes entry sets the water's width to 60 for this test, which makes the train too
        // wide for it.
        using var town = Open("""
            "fixed": [{ "is": "bath/tub", "at": [1200, 930], "nodes": { "water": { "IEWater": { "width": 60, "height": 100 } } } }],
            "things": [{ "is": "toys/train", "at": [500, 1000] }]
            """);
        town.Drag("train").Over(town.Find<IEntity>("tub/water")).Finger.Lift().Settle();
        Assert.Single(town.Ear.Heard, Refusal.Sound);
    }

    [Fact]
    public void A_ball_that_comes_back_by_itself_is_not_thrown()
    {
        using var town = Open(""" "things": [{ "is": "workshop/bouncy-ball", "at": [500, 600] }] """);
        var ball = town.Find<IOSimple>("bouncy-ball");
        ball.OnDump();
        // The loop ticks after each assertion, so the first check sees the ball before it has
        // moved. Unless it is away, it may not be above its start at any check.
        for (int tick = 0; tick < 600; tick++, town.Tick()) Assert.True(ball.IsAway || ball.Position.Y <= ball.StartPosition.Y);
    }
}
