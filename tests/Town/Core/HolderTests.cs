/*
 * Plays with baskets, plates, drawers, seats, hooks, ramps and steps to check what they take, what
 * they turn away, where that comes to lie, and what is kept over a restart. Each test opens a town
 * of its own, either from a stock room or from a few lines of JSON, and closes it at the end.
 * Things are found by name and moved by a simulated finger; the calls chain on the same running
 * town, so each step starts from what the last one left. Results are read through Expect or
 * straight from the objects.
 */
using Wuvi.Characters.Wearables;

namespace Wuvi.Tests.Play.Core;

public class HolderTests
{
    [Fact]
    public void The_apple_travels_in_the_basket_and_can_be_taken_out_again()
    {
        using var town = Town.Open(Fixtures.Workshop);
        town.Drag("basket").To(1800, 1140).Expect("apple").In("basket");
        town.Drag("apple").To(400, 1000).Expect("apple").OnTheFloor();
        // Moving the basket once more shows that the apple has really left it: were it still
        // attached, it would travel along instead of staying at 400, 1000.
        town.Drag("basket").To(1300, 1140).Expect("apple").At(400, 1000);
    }

    [Theory]
    [InlineData("supermarket", "shop-basket")]
    [InlineData("mall", "bag-giraffe")]
    public void What_is_in_a_basket_looks_out_over_the_front_and_a_finger_on_that_pulls_the_basket(string package, string holder)
    {
        using var town = Fixtures.OpenRoom($$"""
            "things": [{ "is": "{{package}}/{{holder}}", "at": [1000, 1100] }, { "is": "food/carrot", "in": "{{holder}}" }]
            """);
        // The carrot's bounds are taken while it lies in the basket, and both points below come
        // from them: one 0.2 under its top, where the front must have no ink, and one 0.05 above
        // its bottom.
        var (basket, box) = (town.Find<IObject>(holder), town.Find<IObject>("carrot").MainCollider.Bounds);
        Assert.False(basket.Get<OpaqueFront>()!.front!.HasInkAt(new(box.Centre.X, box.Top - 0.2f)));
        var (before, foot) = (basket.Position.X, new Vector2(box.Centre.X, box.Bottom + 0.05f));
        // Pressed at its foot, the carrot is not picked up; the front there takes the finger, so
        // the basket moves right and the carrot stays in it. A drag of the carrot by name still
        // gets it out.
        town.Hand.Press(town.Scene.Camera.ToView(foot)).MoveTo(new(1400, 1060)).Lift().Settle().Expect("carrot").In(holder);
        Assert.True(basket.Position.X > before + 1);
        town.Drag("carrot").ToAFreeSpot().Expect("carrot").OnTheFloor();
    }

    [Fact]
    public void A_knife_that_lies_down_behind_a_baskets_front_can_be_taken_out_again()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "daycare/hippo-basket", "at": [1000, 1100] }, { "is": "princess/knife-heart", "at": [400, 1100] }]
            """);
        town.Drag("knife-heart").Onto("hippo-basket").Expect("knife-heart").In("hippo-basket");
        town.Drag("knife-heart").ToAFreeSpot().Expect("knife-heart").OnTheFloor();
    }

    [Fact]
    public void What_is_still_bouncing_in_arrives_although_the_basket_is_carried_off()
    {
        using var town = Town.Open(Fixtures.Workshop);
        // Lifting the finger without settling leaves the ball in motion, so the basket is dragged
        // off before the ball has come to rest.
        town.Drag("ball").Over(town.Find<IEntity>("basket")).Finger.Lift();
        town.Drag("basket").To(1800, 1140).Expect("ball").In("basket");
        // Belonging to the basket is not enough: the ball must also have come along to where the
        // basket now stands.
        Assert.True(town.Find<IEntity>("ball").IsOverlapAABB(town.Find<IEntity>("basket")));
    }

    [Theory]
    [InlineData("food/apple", 300, 0, true)]
    [InlineData("food/apple", 300, 120, false)]
    [InlineData("food/apple", 3600, 0, true)]
    [InlineData("food/apple", 3600, 120, false)]
    [InlineData("kit/tray", 300, 0, false)]
    public void A_plate_takes_what_is_small_and_near_enough_wherever_it_stands(string thing, float x, float beside, bool isTaken)
    {
        using var town =
            Fixtures.OpenRoom($$""" "things": [{ "is": "kit/plate", "at": [{{x}}, 1050] }, { "is": "{{thing}}", "at": [1000, 1100] }] """);
        // Taken by its place in the list, second after the plate, because its name changes from
        // row to row.
        var dropped = town.Things[1];
        // With x = 3600 and beside = 120 the apple is let go at 3720, 20 above the plate's own
        // height, and is not taken; with beside = 0 it is. The tray is refused even when straight
        // above.
        town.Drag(dropped).To(x + beside, 1030);
        Assert.Equal(isTaken, dropped.Parent != null);
    }

    [Fact]
    public void What_is_too_big_for_a_drawer_shrinks_stays_small_overnight_and_grows_back_outside()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        town.Tap("counter/drawerLeft").Drag("teddy").Onto("counter/left").Restart().Expect("teddy").In("counter/left");
        // Read after the restart, so the reduced size must have been restored along with the place
        // in the drawer.
        Assert.InRange(town.Find<IObject>("teddy").Height, 0.5f, 0.73f);
        town.Drag("teddy").To(885, 1140).Expect("teddy").At(885, 1140);
        Assert.Equal(Vector2.One, town.Find<IObject>("teddy").LocalScale);
    }

    [Fact]
    public void What_is_still_growing_when_it_falls_into_a_mirrored_tub_grows_on_and_is_not_mirrored()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "apartment/counter", "at": [600, 905] }, { "is": "princess/swan-tub", "at": [1300, 905], "flip": true }],
            "things": [{ "is": "toys/teddy", "at": [300, 1100] }]
            """).Tap("counter/drawerLeft").Drag("teddy").Onto("counter/left");
        var teddy = town.Find<IObject>("teddy");
        // Makes sure that the teddy is still small when it is picked up; otherwise the rest would
        // prove nothing about growing.
        Assert.NotEqual(Vector2.One, teddy.LocalScale);
        var tub = town.Find<IEntity>("swan-tub/water");
        town.Hand.Press(town.TryReach(teddy, toCarry: true)!.Value).MoveTo(town.Scene.Camera.ToView(new(tub.Right + 1, tub.Top + 1)), 9)
            .Lift().Settle().Expect("teddy").In("swan-tub/water");
        // The tub is flipped, and the scale is compared with (1, 1). A teddy that took over the
        // mirroring, say (-1, 1), would be 2 away and fail, as would one that stopped growing
        // halfway.
        Assert.True(Vector2.Distance(Vector2.One, teddy.Node.Scale) < 0.01f, $"its size is {teddy.Node.Scale}");
    }

    [Fact]
    public void A_chair_seats_one_sends_the_next_to_its_feet_and_keeps_its_sitter_wherever_it_is_carried()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        // The teddy has the only seat, so the ball ends on the floor. Once the teddy has been
        // moved away below, the same drop succeeds.
        town.Drag("chair").To(330, 1000).Drag("teddy").Onto("chair").Drag("ball").Onto("chair").Expect("ball").OnTheFloor();
        town.Restart().Expect("teddy").In("chair");
        town.Drag("teddy").To(120, 1100).Drag("ball").Onto("chair").Expect("ball").In("chair");
    }

    [Fact]
    public void What_lies_on_a_chair_makes_room_for_whoever_is_put_there_and_a_sitter_does_not()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "apartment/chair", "at": [900, 950] }], "things": [{ "is": "toys/teddy", "in": "chair" }],
            "people": [{ "is": "people/mia", "at": [400, 1100] }, { "is": "people/ana", "at": [1400, 1100] }]
            """).Wait(3);
        // Mia pushes the teddy off, for a thing gives way to a person. Ana is then refused with a
        // sound, for a person who sits does not give way.
        town.Drag("mia").Onto("chair").Expect("mia").In("chair");
        town.Expect("teddy").OnTheFloor().IsWithinReach();
        town.Drag("ana").Onto("chair").Heard(Refusal.Sound).Expect("ana").OnTheFloor();
        town.Restart().Expect("mia").In("chair");
    }

    [Fact]
    public void The_apron_hangs_unfolded_on_its_hook_which_takes_nothing_else()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        // A mannequin below the apron's node is the sign that it hangs unfolded; once it is off
        // the hook, there must be none.
        bool IsUnfolded() => town.Node("apron").GetBelow<Mannequin>() != null;
        town.Tap("apron").Expect("apron").In("hook");
        town.Drag("apron").To(905, 1130).Drag("ball").Onto("hook");
        Assert.Equal((false, false), (IsUnfolded(), town.Find<IObject>("ball").Parent == town.Find<IEntity>("hook")));
        town.Drag("apron").Onto("hook").LeaveAndReturn().Expect("apron").In("hook");
        Assert.True(IsUnfolded());
    }

    [Fact]
    public void The_ball_stand_holds_one_thing_and_things_rest_along_the_ramp()
    {
        using var town = Town.Open(Fixtures.Balcony);
        // The stand is taken at first, so the snail falls to the floor. It finds room only after
        // the other two have been moved to the ramp.
        town.Drag("snail").Onto("ball-stand").Expect("snail").OnTheFloor();
        town.Drag("beach-ball").To(1690, 770).Drag("ladybird").To(1884, 770).Drag("snail").Onto("ball-stand").Restart();
        town.Expect("snail").In("ball-stand");
        // Both were let go at 770 but rest at 748 and 818, so the height comes from the ramp at
        // that spot and not from the finger. It is read after a restart.
        town.Expect("beach-ball").In("ramp").At(1690, 748);
        town.Expect("ladybird").In("ramp").At(1884, 818);
    }

    [Fact]
    public void The_trolley_stands_on_no_table_and_never_stays_in_the_air()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        town.Drag("trolley").Above("table", by: 300).Expect("trolley").OnTheFloor();
    }

    [Fact]
    public void A_doorstep_takes_only_people_and_opens_its_door_for_them()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "apartment/fridge", "at": [300, 910] },
                      { "is": "doorstep", "at": [700, 990], "IEGroundSurfaceAdvance": { "houseDoor": "/fridge/door" } }],
            "things": [{ "is": "toys/ball", "at": [1200, 1100] }], "people": [{ "is": "people/mia", "at": [1500, 1100] }]
            """, ("test/doorstep.json", """{ "drawing": "apartment/step", "IEGroundSurfaceAdvance": {} }"""));
        // The ball goes first, while the door is still shut: after Mia has opened it, nothing
        // could be learnt from it about the ball.
        town.Drag("ball").Above("doorstep", by: 50).Expect("fridge/door").IsShut();
        town.Drag("mia").Above("doorstep", by: 50).Expect("fridge/door").IsOpen();
        town.Tap("mia").Expect("mia").On("doorstep");
    }

    [Fact]
    public void A_step_tells_once_who_has_come_and_only_when_she_stands()
    {
        using var town = Fixtures.OpenRoom(""" "fixed": [{ "is": "apartment/step", "at": [700, 990] }] """).Invite("people/mia");
        var step = town.Find<IECounterStandingSurface>("step");
        List<(string, bool)> arrivals = [];
        // Notes at the moment of the event whether her feet are within 0.02 of the step's top. An
        // event in mid-air would give ("mia", false), and a repeated one a second entry, so the
        // single expected pair checks both.
        step.OnCharacterAttached += someone => arrivals.Add((someone.Name, Math.Abs(someone.Bottom - step.Top) < 0.02f));
        town.Drag("mia").Onto("step/top").Expect("mia").On("step/top");
        Assert.Equal([("mia", true)], arrivals);
    }

    [Fact]
    public void Of_two_on_a_step_the_smaller_one_stands_in_front_however_often_he_steps_up()
    {
        using var town = Town.Open(Fixtures.Kitchen).Drag("sam").Onto("step/top");
        var (sam, bo) = (town.Find<IObject>("sam"), town.Find<IObject>("bo"));
        for (int time = 0; time < 5; time++)
        {
            town.Drag(bo).Onto("step/top").Expect("bo").On("step/top");
            // A smaller Z is nearer to the viewer. Dropping Bo again and again must not push him
            // behind Sam, nor may the tap on Sam below change their order.
            Assert.True(bo.Position.Z < sam.Position.Z);
        }
        town.Tap("sam");
        Assert.True(bo.Position.Z < sam.Position.Z, "a tap brings nobody forward");
        town.Restart();
        // Both are looked up anew, since the earlier references were taken before the restart.
        Assert.True(town.Find<IObject>("bo").Position.Z < town.Find<IObject>("sam").Position.Z);
    }

    [Theory]
    [InlineData("ana", "bo", "mia"), InlineData("bo", "dog"), InlineData("bo", "ana"), InlineData("mia", "ana")]
    public void Whoever_would_be_hidden_on_a_step_comes_down_beside_it(params string[] friends)
    {
        using var town = Town.Open(Fixtures.Kitchen);
        foreach (string friend in friends) town.Drag(friend).Onto("step/top").Expect(friend).On("step/top");
        float step = town.Find<IEntity>("step/top").Node.Position.X;
        foreach (var friend in friends.Select(town.Find<IObject>))
        {
            // At least a third of each friend's points must be in sight, rounded down: of 100
            // points, 33 are enough. The next line keeps whoever came down within 2 units of the
            // step.
            Assert.InRange(friend.PointsBefore(_ => true).Count, friend.PointsAtRest().Count / 3, int.MaxValue);
            Assert.InRange(friend.MiddleAtRest.X, step - 2, step + 2);
        }
    }

    [Fact]
    public void Who_steps_down_keeps_what_she_holds_inside_the_room()
    {
        // Sam's arrival sends Ana down while she has Bo in her hand. He reaches out beyond her, so
        // it is his left edge that is held against the floor's limit.
        using var town = Town.Open(Fixtures.Kitchen).Drag("bo").Onto("ana/RHand_Script").Drag("ana").Onto("step/top").Drag("sam").Onto("step/top");
        town.Wait(1).Expect("ana").OnTheFloor();
        Assert.InRange(town.Find<IObject>("bo").Left, town.Scene.mainGround.leftLimit, float.MaxValue);
    }

    [Fact]
    public void A_chair_on_furniture_answers_with_the_furnitures_name_and_its_sitter_finds_it_again_by_either()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "test/platform", "at": [700, 1100] }], "things": [{ "is": "apartment/chair", "at": [1500, 1000] }]
            """, ("test/platform.json", """{ "drawing": "apartment/sandpit", "IEGroundForAll": { "depth": 1 } }""")).Invite("people/mia");
        var chair = town.Find<IOChair>("chair");
        Assert.Equal("apartment/chair", chair.GetPrefabGuidForStaticObject());
        town.Drag(chair).Onto("platform").Drag("mia").Onto("chair").Expect("chair").In("platform");
        // On the platform the chair answers with the platform's name, while its own PrefabGuid is
        // unchanged. Both matter to the sitter, whose seat is found again by a stored name.
        Assert.Equal(("test/platform", "apartment/chair"), (chair.GetPrefabGuidForStaticObject(), chair.PrefabGuid));
        town.Restart().Expect("mia").In("chair");

        string file = Path.Combine(town.Folder, "Storage", "SystemTabs.json");
        // Rewrites the stored names during the restart, so that the seat is now recorded under the
        // chair's own name. Mia must find it by that one too.
        town.Restart(meanwhile: () => File.WriteAllText(file, File.ReadAllText(file).Replace("test/platform", "apartment/chair")));
        town.Expect("mia").In("chair");
    }

    [Fact]
    public void What_is_put_into_a_bowl_in_somebodys_hand_lies_flat_in_it_when_the_bowl_is_put_down()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "kit/bowl", "at": [300, 1100] }, { "is": "food/apple", "at": [500, 1100] }]
            """).Invite("people/ana");
        var (bowl, apple) = (town.Find<IOContainer>("bowl"), town.Find<IObject>("apple"));
        town.Drag(bowl).Onto("ana/RHand_Script");
        // Tilts the bowl while Ana holds it, so the apple goes into a slanted bowl. Put down, the
        // apple must have no turn left and rest with its bottom at the slot's height.
        bowl.LocalRotation += 30;
        town.Drag(apple).Onto(bowl).Drag(bowl).ToAFreeSpot().Expect("apple").In("bowl");
        Assert.Equal(0, apple.Node.Turn, 0.01f);
        Assert.Equal(bowl.slot!.Position.Y, apple.Bottom, 0.01f);
    }

    [Fact]
    public void What_a_seat_at_the_far_edge_of_the_floor_turns_away_lies_on_the_floor_and_not_in_the_air()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "apartment/chair", "at": [900, 920], "IOChair": { "characterOnly": true } },
                       { "is": "food/apple", "at": [500, 1100] }]
            """);
        // This chair takes only characters, so the apple is turned away. With the base line raised
        // by 0.2, the place it is sent to must still be on the floor.
        town.Find<IOChair>("chair").chairBaseLine += 0.2f;
        town.Drag("apple").Onto("chair").Expect("apple").OnTheFloor();
    }

    [Fact]
    public void What_a_chair_turns_away_lies_before_it_tomorrow_too()
    {
        // Lovis is moved off before the basket is dropped at the chair. The drawing order is
        // compared only after the restart, since it has to outlast the visit.
        using var town = Town.Open("garden/pond").Drag("lovis").To(4298, 756).Drag("basket").To(770, 877).Restart();
        Assert.True(town.Node("basket").IsDrawnBefore(town.Scene.FindFixed("secret-chair")!.Node));
    }

    [Fact]
    public void Whoever_comes_before_a_drone_that_was_left_in_the_air_yesterday_is_seen()
    {
        using var town = Town.Open("apartment/roof").Tap("drone").Wait(2).Restart().Take("omar").To(2650, 1140);
        Assert.True(town.Node("omar").IsDrawnBefore(town.Node("drone")));
    }

    [Fact]
    public void What_is_still_turning_upright_as_it_falls_stands_on_the_table_in_the_end()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "apartment/table", "at": [1000, 1104] }], "things": [{ "is": "food/milk", "at": [300, 1100] }]
            """);
        // The finger still holds the milk above the table while its rotation is set to 80, so it
        // is let go in the middle of turning back to 0.
        var (carrying, milk) = (town.Drag("milk").Over(1000, 600), town.Find<IObject>("milk"));
        (milk.LocalRotation, milk.LocalRotationLerped) = (80, 0);
        carrying.LetGo().Expect("milk").On("table");
    }

    [Theory]
    [InlineData(false, 0.1f)]
    [InlineData(false, 0.23f)]
    [InlineData(true, 0.1f)]
    [InlineData(true, 0.6f)]
    public void What_is_only_touched_stays_where_it_stands_also_before_an_open_chest(bool mouse, float seconds)
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [ { "is": "apartment/chest", "at": [800, 925] } ], "things": [ { "is": "toys/train", "at": [800, 1000] } ]
            """);
        if (mouse) town.UseMouse();
        town.Tap("chest/lid");
        var train = town.Find<IObject>("train");
        // Place and foot are noted before the first press, as the final check allows no tolerance:
        // even a tiny hop towards the open chest would fail.
        var (place, foot) = (train.Position, train.Bottom);
        town.Hand.Press(town.TryReach(train, toCarry: true)!.Value);
        town.Wait(seconds).Hand.Lift();
        // A second tap comes before the first has quite ended.
        town.Tick(4).Hand.Press(town.TryReach(train, toCarry: true)!.Value).Lift();
        town.Settle().Expect("train").OnTheFloor();
        Assert.Equal((place.X, foot, place.Z), (train.Position.X, train.Bottom, train.Position.Z));
        // A real drag must still work after the two taps, so ignoring a mere touch may not leave
        // the train stuck.
        town.Drag("train").Onto("chest/inside").Expect("train").In("chest/inside");
    }

    [Fact]
    public void What_somebody_on_a_chair_does_not_take_lies_before_the_chair()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        // The juice is let go over Mia herself, not the chair. As she does not take it, it must
        // end where a finger can reach it, and not behind the seat.
        town.Drag("mia").Onto("chair").Tap("fridge/door").Drag("juice").Over(town.Find<IEntity>("mia")).LetGo().Settle();
        town.Expect("juice").IsWithinReach();
    }
}
