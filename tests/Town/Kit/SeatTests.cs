/*
 * Plays the things that people sit in: folding chairs, a car, a tub, a plane, rides, a drone and a
 * small spaceship. Each test opens a real scene or a small made-up room, puts somebody on a seat
 * by dragging or finds a sitter there, and then looks at the place, clips, size, hidden bones or
 * touch areas. Many take the sitter off again or reload the town, since what a seat changes has to
 * be undone outside it and restored for whoever is still in it.
 */
using Wuvi.Characters;
using Wuvi.Kit.Flying;
using Wuvi.Kit.Seats;

namespace Wuvi.Tests.Play.Kit;

public class SeatTests
{
    static Playtime Open() => Town.Open("playground/playground").Wait(2.5f);

    [Fact]
    public void Folding_chairs_open_while_somebody_is_carried_about_and_fold_again()
    {
        using var town = Open().Drag("valentina").ToAFreeSpot().Look(4660);
        var ball = town.Drag("tennis-ball").Over(4600, 500);
        // The ball is still held here, so this shows that carrying a thing opens no chair; only a
        // carried person does, below.
        AssertStates(0, 0);
        ball.LetGo();
        // The handle is kept so that taro stays in the air while the other finger taps. Letting go
        // too early would fold the chairs and spoil the check after that tap.
        var someone = town.Drag("taro").Over(4600, 500);
        AssertStates(1, 1);
        // Whatever another finger does.
        town.Finger(1).Press(300, 300).Lift().Wait(0.5f);
        AssertStates(1, 1);
        someone.LetGo().Wait(0.5f);
        AssertStates(0, 0);
        town.Drag("taro").Onto("folding-chair").Restart().Wait(1).Expect("taro").In("folding-chair");
        // The left chair keeps him and stays open, while the right one folds as nobody is carried
        // any longer.
        AssertStates(1, 0);
        // A ball does not sit down.
        town.Drag("taro").ToAFreeSpot().Drag("tennis-ball").Onto("folding-chair").Expect("tennis-ball").OnTheFloor();
        AssertStates(0, 0);

        // Chairs are compared from left to right by X. Equal also compares the lengths, so two
        // given states demand exactly two of these chairs in the scene.
        void AssertStates(params int[] states) =>
            Assert.Equal(states,
                town.Things.OfType<IOClosedChair>().OrderBy(chair => chair.Position.X).Select(chair => chair.currentState));
    }

    [Fact]
    public void A_drive_ends_beside_the_open_door_and_whoever_is_taken_out_on_the_way_is_out()
    {
        using var town = Open().Drag("wilmo").Onto("acorn-car/seat").Wait(1);
        var driver = town.Find<IObject>("wilmo");
        // Taken one second after he got in and compared one second later: the car has to carry the
        // driver himself along, by more than 0.5, and not just its own picture.
        float x = driver.Position.X;
        town.Wait(1).Expect("acorn-car/door").Plays("anim0");
        // He is where he is seen, and nobody else gets in.
        Assert.True(Math.Abs(driver.Position.X - x) > 0.5f);
        town.Drag("zuri").Onto("acorn-car/seat").Expect("zuri").OnTheFloor();
        // An expectation that fails inside WaitUntil means "not yet", so the town runs on until
        // wilmo is out and can be reached. The door plays anim0 during the drive and anim1 once it
        // is over.
        town.Drag("zuri").ToAFreeSpot().WaitUntil(() => town.Expect("wilmo").OnTheFloor().IsWithinReach())
            .Expect("acorn-car/door").Plays("anim1");
        // The seat may change the scale of its driver, so he has to be back at full size outside.
        Assert.Equal(Vector2.One, driver.LocalScale);
        // A tap on the car takes him for another one.
        town.Wait(1).Tap("acorn-car/seat").Wait(1).Expect("wilmo").In("acorn-car/seat");
        town.WaitUntil(() => town.Expect("wilmo").OnTheFloor());

        town.Drag("wilmo").Onto("acorn-car/seat").Wait(1).Tap("wilmo").Expect("wilmo").In("acorn-car/seat");
        town.Drag("wilmo").To(1300, 1100);
        // It drives on, and does not leap home.
        var car = town.Node("acorn-car/car");
        // Looks at every tick and not just at the end, for a leap home is one big step between two
        // ticks. A step of 0.1 or less passes, in either direction.
        for (int tick = Stage.TicksIn(8); tick > 0; tick--)
        {
            float before = car.Position.X;
            town.Tick();
            Assert.InRange(Math.Abs(car.Position.X - before), 0, 0.1f);
        }
        town.Expect("acorn-car/door").Plays("anim1");
        // Who is left on the way sits in the car again, and gets out in the end.
        town.Drag("ludvik").Onto("acorn-car/seat").Wait(2).LeaveAndReturn().Expect("ludvik").In("acorn-car/seat");
        town.WaitUntil(() => town.Expect("ludvik").OnTheFloor().IsWithinReach());
    }

    [Fact]
    public void Who_sits_in_a_tub_has_no_legs_and_no_skirt_below_it_and_has_them_back_outside()
    {
        using var town = Town.Open("bank/vault");
        // Nobody has been dragged yet: fritz sits in the tub from the start, so the scene's own
        // sitters must lose their legs too.
        AssertHasLegs(false, "fritz");
        town.Drag("fritz").ToAFreeSpot().Drag("berta").Onto("coin-tub");
        AssertHasLegs(true, "fritz");
        AssertHasLegs(false, "berta");
        town.LeaveAndReturn().Expect("berta").In("coin-tub");
        AssertHasLegs(false, "berta");
        // Here she leaves the tub through PutBack and Take instead of a drag out of it, and that
        // way has to give the legs back as well.
        town.PutBack("berta").Take("berta").ToAFreeSpot();
        AssertHasLegs(true, "berta");

        void AssertHasLegs(bool has, string name)
        {
            var rig = town.Find<CharacterBehaviour>(name).Rig;
            // IsHidden is the opposite of having the bone, hence the negation. All three must
            // agree, so one leg left visible in the tub fails the test.
            Assert.All((string[])["LULeg", "RFoot", "lowerBody"], bone => Assert.Equal(!has, rig[bone].IsHidden));
        }
    }

    [Fact]
    public void In_the_plane_a_hat_ends_at_the_roof_where_no_finger_finds_it_and_outside_it_is_whole()
    {
        using var town = Town.Open("airport/hangar").Take("casimir").ToAFreeSpot();
        var hat = town.Find<IObject>("casimir/hat-top");
        Assert.False(IsCut());
        town.Drag("casimir").Onto("plane/seatBack");
        Assert.True(IsCut());
        var top = hat.TouchCollider.Bounds;
        // The point lies 0.05 below the upper edge of the hat's touch bounds, so it is inside
        // them. The bounds alone would let a finger find the hat there; the cut has to keep it
        // out.
        Assert.DoesNotContain(hat, town.Scene.iInputSystem!.OverlappingListeners(new(top.Centre.X, top.Top - 0.05f)));
        town.Drag("casimir").ToAFreeSpot();
        Assert.False(IsCut());

        bool IsCut()
        {
            // Draws the stage anew at each call, as the cut is known only from the stamps of a
            // picture. Single throws unless exactly one stamp is a hat-top, so a second hat of
            // that name in view would break this helper.
            var picture = new Picture();
            picture.Take(town.Stage);
            return picture.Stamps.ToArray().Single(stamp => stamp.Sprite.Name.StartsWith("clothes/hat-top")).CutCount > 0;
        }
    }

    [Theory]
    [InlineData("swing", "swing/seat")]
    [InlineData("toadstool", "toadstool")]
    public void A_ride_moves_and_hums_as_long_as_somebody_sits_on_it(string ride, string seat)
    {
        // A toy never keeps anybody from a ride.
        using var town = Open().Drag("chestnut-man").Onto(seat).Drag("wilmo").Onto(seat).Drag("ludvik").Onto(seat);
        town.Expect("ludvik").OnTheFloor();
        town.Drag("ludvik").To(500, 1100).Restart().Wait(3).Expect(ride).Plays("anim1");
        Assert.True(Hums());
        town.Drag("wilmo").To(2200, 1120).Expect(ride).Plays("anim0");
        Assert.False(Hums());

        // Any playing source on the ride or below it counts as humming.
        bool Hums() => town.Node(ride).GetAllBelow<AudioSource>().Exists(source => source.IsPlaying);
    }

    [Fact]
    public void A_ride_that_is_taken_says_no_on_its_way_and_the_next_one_stands_where_it_comes_down()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "hospital/hop-ball", "at": [1000, 1100] }],
            "people": [{ "is": "people/mia", "at": [300, 1100] }, { "is": "people/ana", "at": [1600, 1100] }]
            """);
        // Mia is already hopping when ana is let go over the ball, so ana is refused while it is
        // on its way.
        town.Drag("mia").Onto("hop-ball").Wait(1).Drag("ana").Over(town.Find<IEntity>("hop-ball")).Finger.Lift();
        var ball = town.Find<SpriteRenderer>("hop-ball/body");
        float x = ball.SeenBounds.Centre.X;
        // The predicate itself runs the town, one tick for each number, so the ball has up to
        // twenty ticks to move. The distance is measured from the x before the first tick; slow
        // steps add up until they pass 0.04.
        Assert.Contains(Enumerable.Range(0, 20), _ =>
        {
            town.Tick();
            return Math.Abs(ball.SeenBounds.Centre.X - x) > 0.04f;
        });
        town.Settle();
        // Or a step before that, for her head would be before the rider's face.
        Assert.InRange(SceneLayout.ToDrawing(new(0, town.Find<IObject>("ana").Bottom)).Y, 1103, 1152);
    }

    [Fact]
    public void A_finger_finds_the_swinger_where_she_is_seen()
    {
        using var town = Open().Drag("wilmo").Onto("swing/seat");
        var (wilmo, post) = (town.Find<IObject>("wilmo"), town.Node("swing").Position);
        float highest = 0;
        // Waits for the way back after a wide swing. With distances 0.7, 0.9 and 0.85 the first
        // fails on 0.8, the second on being the highest itself, and the third passes, for 0.85 is
        // below 0.9. She is then well away from the post when the finger comes down.
        town.WaitUntil(() =>
        {
            float aside = wilmo.Position.X - post.X;
            highest = Math.Max(highest, Math.Abs(aside));
            Assert.True(highest > 0.8f && Math.Abs(aside) < highest);
        });
        town.Hand.Press(town.Scene.Camera.ToView(wilmo.MainCollider.Bounds.Centre));
        Assert.True(wilmo.IsSelected);
    }

    [Theory]
    [InlineData("supermarket/shop", "anneli", null), InlineData("supermarket/loading-bay", "rocco", null)]
    [InlineData("hotel/lobby", "piet", "dining-table/seat1")]
    public void Whoever_sits_behind_a_hull_or_a_table_is_taken_by_the_belly_above_it(string scene, string sitter, string? seat)
    {
        using var town = Town.Open(scene).Wait(2.5f);
        // Without a seat given, the scene itself must have the sitter seated, because the parent
        // is cast to a chair below.
        if (seat != null) town.Drag(sitter).Onto(seat);
        var someone = town.Find<IObject>(sitter);
        var rest = ((IOChair)someone.Parent!).restPoint;
        town.Look(SceneLayout.ToDrawing(someone.Position.AsVector2()).X);
        // Presses 0.3 above the rest point, a place reckoned from the chair and not from the
        // sitter's own collider.
        town.Hand.Press(town.Scene.Camera.ToView(someone.Parent.Node.ToWorld(rest).AsVector2() + 0.3f * Vector2.UnitY));
        Assert.True(someone.IsSelected);
    }

    [Fact]
    public void A_seat_can_be_what_starts_a_drone()
    {
        // The chair and the drone share one template: the chair sits on the node "seat" and names
        // "root" for its drone, which is the node that carries IODrone. Sitting down has to reach
        // the drone through that name.
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "flying/joystick", "at": [0, 0] }], "things": [{ "is": "taxi", "at": [1000, 1000] }],
            "people": [{ "is": "people/mia", "at": [1500, 1100] }]
            """, ("test/taxi.json", """
            { "drawing": "flying/drone", "box": [130, 40, 240, 182], "IODrone": {}, "clips": { "anim0": {}, "anim1": {} },
              "nodes": { "seat": { "box": [180, 30, 140, 110],
                                   "IOAnimatedChair": { "isStatic": true, "anim": "root", "drone": "root", "parent_Transform": "seat",
                                                        "restPoint": [250, 122] } } } }
            """));
        town.Drag("mia").Onto("taxi/seat");
        Assert.True(town.Find<IODrone>("taxi").isFlying);
        // A restart ends the flight but keeps the passenger, so being seated and flying are not
        // the same state.
        town.Restart();
        Assert.False(town.Find<IODrone>("taxi").isFlying);
        town.Expect("mia").In("taxi/seat");
    }

    [Fact]
    public void The_pilot_of_the_small_spaceship_gets_size_and_legs_back()
    {
        using var town = Town.Open("space/port").Take("yuki").Onto("space-seat/seat").Restart().Wait(1);
        // Compared as pairs, so a failure shows size and legs together. Below 0.7 counts as
        // shrunk.
        Assert.Equal((true, true), (Pilot().LocalScale.X < 0.7f, Pilot().Rig["RFoot"].IsHidden));
        town.Drag("yuki").ToAFreeSpot().Wait(1);
        Assert.Equal((Vector2.One, false), (Pilot().LocalScale, Pilot().Rig["RFoot"].IsHidden));

        CharacterBehaviour Pilot() => town.Find<CharacterBehaviour>("yuki");
    }

    [Fact]
    public void What_falls_off_a_sitters_head_lands_before_the_seat_and_not_behind_it()
    {
        using var town = Town.Open("mermaids/lagoon").Wait(2.5f).Look(0);
        town.Drag("coral-comb").To(498, 720).Expect("coral-comb").OnTheFloor().IsWithinReach();
        // Smaller Z is nearer to the viewer, so the comb must not vanish behind the stone.
        Assert.True(town.Find<IObject>("coral-comb").Position.Z < town.Find<IObject>("sun-stone").Position.Z);
    }
}
