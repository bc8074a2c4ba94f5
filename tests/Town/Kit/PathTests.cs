/*
 * Puts things and people onto paths that carry them along: a belt, a pole, a slide, bare rails and
 * a bee that flies a circuit. Most rides begin with a drop from the hand; the path then reports
 * start, steps and completion through events, and the rider is set down or stays parked. Listen
 * writes starts and arrivals into a list in the order they come, which shows rides that are lost,
 * doubled or begun again. Rides are also broken off, hidden, saved and restored halfway.
 */
using Wuvi.Characters;
using Wuvi.Characters.States;
using Wuvi.Kit.Paths;

namespace Wuvi.Tests.Play.Kit;

public class PathTests
{
    /// <summary>
    /// The belt takes things and the pole takes people, while the cat is refused by both. Entries
    /// without an id are found by the last part of their "is", such as "duck".
    /// </summary>
    const string Machines = """
        "fixed": [ { "is": "machines/hill-belt", "at": [500, 910] }, { "is": "machines/sliding-pole", "at": [1500, 910] },
                   { "is": "machines/bee-board", "at": [2600, 420] } ],
        "things": [ { "is": "toys/duck", "at": [300, 1050] }, { "is": "toys/teddy", "at": [500, 1050] } ],
        "people": [ { "is": "people/theo", "at": [1150, 1100] }, { "is": "animals/cat", "at": [2000, 1100] } ]
        """;

    const string Belt = "hill-belt/track", Pole = "sliding-pole/track";

    [Fact]
    public void The_belt_carries_things_from_where_they_are_dropped_and_runs_until_the_last_is_off()
    {
        using var town = Fixtures.OpenRoom(Machines);
        var told = Listen(town, Belt);
        town.Drag("duck").Over(520, 560).Finger.Lift().Wait(0.2f).Expect("duck").In(Belt);
        // A world unit is 100 of the drawing, so the drop at 520 is 5.2. After 0.2 seconds the
        // duck may have come a little further, but it must not have been taken back to the start.
        Assert.InRange(town.Find<IObject>("duck").Position.X, 5.2f, 5.6f);
        // The teddy gets on by a direct call while the duck is still riding, so that two riders
        // overlap.
        Assert.True(town.Find<IOPath>(Belt).OnHandleInteractee(town.Find<IObject>("teddy")));
        // The duck is off and the teddy is not, so the belt has to keep running, with one loop of
        // sound for both riders.
        town.WaitUntil(() => told.Contains("duck arrives"), "the duck arrives").Tick(2).Expect(Belt).Plays("MovingBelt");
        Assert.Single(town.Ear.Loops);

        town.Settle().Expect("teddy").OnTheFloor().IsWithinReach();
        town.Expect("duck").OnTheFloor().IsWithinReach();
        Assert.Equal(["duck starts", "teddy starts", "duck arrives", "teddy arrives"], told);
        Assert.Empty(town.Ear.Loops);
    }

    [Fact]
    public void What_is_snatched_off_the_belt_never_arrives_and_the_belt_stops()
    {
        using var town = Fixtures.OpenRoom(Machines);
        var told = Listen(town, Belt);
        // The 4 seconds give a ride that was not really ended the time to pull the duck back or to
        // report its arrival.
        town.Drag("duck").Over(220, 680).Finger.Lift().Wait(0.5f).Drag("duck").To(300, 1100).Wait(4).Expect("duck").At(300, 1100);
        town.Expect(Belt).Plays("anim0");
        Assert.Equal(["duck starts"], told);
        Assert.Empty(town.Find<IOPath>(Belt).child);
        Assert.Empty(town.Ear.Loops);
    }

    [Fact]
    public void The_pole_takes_a_person_to_its_top_and_all_the_way_down_before_the_wall()
    {
        using var town = Fixtures.OpenRoom(Machines);
        var told = Listen(town, Pole);
        List<(float Part, Vector3 Place)> way = [];
        town.Find<IOPath>(Pole).OnPathFollowing += (part, rider) => way.Add((part, rider.Position));
        town.Drag("theo").To(1600, 800).Wait(1).Heard("pole-slide").Expect("theo").OnTheFloor().Plays("Idle_Static");
        Assert.Equal(["theo starts", "theo arrives"], told);
        // Theo is let go at 1600, 800, but his first step is already at the top of the pole.
        // Unlike the belt, it does not begin where the rider was dropped.
        Assert.Equal(town.Find<BezierPath>(Pole).FirstVertex, way[0].Place.AsVector2());
        // The last step is reported with a part above 1, so whoever listens to OnPathFollowing
        // must not count on 1 as the limit.
        Assert.True(way[0].Part < 0.02f && way[^2].Part <= 1 && way[^1].Part > 1);
        Assert.All(way, step => Assert.InRange(step.Place.Z, -1, 0.01f));
    }

    [Theory]
    [InlineData("theo", 910)]
    [InlineData("lea", 910)]
    [InlineData("bo", 910)]
    [InlineData("lea", 1110)]
    public void Whoever_is_put_onto_a_slide_sits_down_and_slides_on_it_to_its_foot_wherever_it_stands(string person, float y)
    {
        // The slide stands at two depths, and the drop is 210 above its foot in both: at 700 for
        // 910, at 900 for 1110.
        using var town = Fixtures.OpenRoom($$""" "fixed": [ { "is": "apartment/ramp", "at": [900, {{y}}] } ] """).Invite($"people/{person}");
        town.Drag(person).Over(970, y - 210).Finger.Lift().Wait(0.5f).Heard("slide-down").Expect(person).In("ramp/track");
        Assert.Equal(CharacterState.SIT, town.Find<CharacterBehaviour>(person).State.Name);
        var (rider, slide) = (town.Find<IObject>(person), town.Find<IObject>("ramp/track"));
        // A smaller Z is nearer to the viewer, so the rider is seen on the slide and not behind
        // it.
        Assert.True(rider.Position.Z < slide.Position.Z);
        town.Wait(3).Expect(person).OnTheFloor();
        Assert.True(rider.Position.X > slide.Right);
    }

    [Theory]
    [InlineData("theo", Belt)]
    [InlineData("duck", Pole)]
    [InlineData("cat", Belt)]
    [InlineData("cat", Pole)]
    public void A_path_is_for_people_or_for_things_and_says_no_to_the_others(string rider, string path)
    {
        using var town = Fixtures.OpenRoom(Machines);
        var told = Listen(town, path);
        town.Wait(3).Drag(rider).Onto(path).Heard(Refusal.Sound).Expect(rider).OnTheFloor();
        Assert.Empty(told);
        // World Y grows upwards, so a bottom well below the ground's top edge stands further to
        // the front, clear of the machine.
        Assert.True(town.Find<IObject>(rider).Bottom < town.Scene.mainGround.Top - 0.2f, "it has not landed in front");
    }

    [Theory]
    [InlineData("duck", Belt, 0.5f)]
    [InlineData("theo", Pole, 0.05f)]
    [InlineData("theo", Pole, 0.6f)]
    public void A_ride_goes_on_when_its_path_was_hidden_and_is_shown_again(string rider, string path, float seconds)
    {
        using var town = Fixtures.OpenRoom(Machines);
        var told = Listen(town, path);
        // Switching the node off interrupts the ride without ending it. The list must then hold
        // one start and one arrival, so the ride is continued and not begun anew.
        town.Drag(rider).Over(town.Find<IEntity>(path)).Finger.Lift().Wait(seconds).Node(path).SetActive(false);
        town.Wait(1).Node(path).SetActive(true);
        town.Settle().Expect(rider).OnTheFloor();
        Assert.Equal([$"{rider} starts", $"{rider} arrives"], told);
    }

    [Theory]
    [InlineData("duck", Belt, 0.05f)]
    [InlineData("duck", Belt, 0.6f)]
    [InlineData("theo", Pole, 0.05f)]
    [InlineData("theo", Pole, 0.6f)]
    public void Who_is_on_the_way_when_the_game_is_closed_arrives_all_the_same(string rider, string path, float seconds)
    {
        using var town = Fixtures.OpenRoom(Machines);
        town.Drag(rider).Over(town.Find<IEntity>(path)).Finger.Lift().Wait(seconds).Expect(rider).In(path);
        town.Scene.Save();
        // The ride has to be completed from what was saved halfway, and the count of one shows
        // that the rider is neither lost nor doubled by it.
        town.KillAndRestart().Expect(rider).OnTheFloor();
        Assert.Equal(1, town.HowMany(rider));
        // A number far beyond the path stands for its end here, and 0.1 is left as tolerance.
        Assert.True(town.Find<IObject>(rider).Position.X > town.Find<BezierPath>(path).PointAt(99).X - 0.1f);
    }

    [Theory]
    [InlineData("toys/duck", "things", "")]
    [InlineData("people/theo", "people", """, "followFromStart": true, "onlyCharacters": true""")]
    public void Without_an_exit_what_has_arrived_stays_parked_and_is_found_there_again(string guid, string list, string settings)
    {
        using var town = Fixtures.OpenRoom(
            $$""" "fixed": [ { "is": "rail", "at": [600, 700] } ], "{{list}}": [ { "is": "{{guid}}", "at": [300, 1100] } ] """,
            ("test/rail.json", $$"""
                { "box": [0, -50, 300, 100], "BezierPath": { "points": [[0, 0], [100, 0], [200, 0], [300, 0]] },
                  "IOPath": { "track": "root"{{settings}} } }
                """));
        string rider = guid.Split('/')[1];
        var story = town.Drag(rider).Onto("rail").Story();
        // The rail stands at 600, 700 and its last point is 300 further on, which gives 900, 700
        // for the parked rider.
        Assert.Equal(SceneLayout.ToWorld(new(900, 700)), town.Find<IObject>(rider).Position.AsVector2());
        town.LeaveAndReturn().AssertStoryIs(story);
        town.Restart().Expect(rider).In("rail");
        town.AssertStoryIs(story);
        town.Drag(rider).ToAFreeSpot().Expect(rider).OnTheFloor();
    }

    [Theory]
    [InlineData("false")]
    [InlineData("true")]
    public void What_a_machine_lets_go_of_at_the_end_comes_down_and_does_not_ride_again(string fromStart)
    {
        using var town = Fixtures.OpenRoom(
            """ "fixed": [ { "is": "rail", "at": [600, 700] } ], "things": [ { "is": "toys/duck", "at": [300, 1100] } ] """,
            ("test/rail.json", $$"""
                { "box": [0, -50, 300, 100], "BezierPath": { "points": [[0, 0], [100, 0], [200, 0], [300, 0]] },
                  "IOPath": { "track": "root", "followFromStart": {{fromStart}} } }
                """));
        var told = Listen(town, "rail");
        // The rider is let go from within the completion event, so the path must bear losing it
        // while it is still reporting.
        town.Find<IOPath>("rail").OnPathCompleted += rider => rider.OnReleased();
        town.Drag("duck").Onto("rail").Expect("duck").OnTheFloor();
        Assert.Equal(["duck starts", "duck arrives"], told);
        town.Drag("duck").Onto("rail").Expect("duck").OnTheFloor();
        // Each ride adds a start and an arrival, so two drops make four. A duck caught again by
        // the rail as it comes down would add more.
        Assert.Equal(4, told.Count);
    }

    /// <summary>
    /// A curve takes four markers and each further one three more, sharing the joint. Seven
    /// markers, 0 to 6, make two curves that end at 6, and an eighth is left over. Six lack the
    /// last marker of the second curve, so the first is used again and the chain ends at 0.
    /// </summary>
    [Theory]
    [InlineData(6, 1, 0)]
    [InlineData(7, 1, 6)]
    [InlineData(8, 1, 6)]
    [InlineData(7, 0, 6)]
    public void Placed_points_are_evenly_spaced_and_the_chain_closes_without_a_last_marker(int markers, int resolution, float endsAt)
    {
        var node = new Node("placer", Fixtures.BareStage().Root);
        Node[] row = [.. Enumerable.Range(0, markers).Select(x => new Node($"{x}", node) { Position = new(x, 0, 0) })];
        var placer = node.Add(new PathPlacer { bezierPoints = row, spacing = 0.35f, resolution = resolution });
        var points = placer.GetPathPoints;
        Assert.Equal(Vector3.Zero, points[0]);
        // Eleven points reach 3.5, past the joint at 3. The chain of six markers turns back at
        // about 3.8, so a twelfth point at 3.85 would no longer fit it.
        Assert.All(points.Take(11).Index(), point => Assert.Equal(point.Index * 0.35f, point.Item.X, 0.001f));
        // The length is rarely a multiple of the spacing, so the last point may fall short of the
        // end by up to one step.
        Assert.InRange(Math.Abs(points[^1].X - endsAt), 0, 0.35f);

        row[0].Position = Vector3.UnitY;
        // The points are kept once worked out, and a moved marker has no effect on them until
        // UpdatePoints is called.
        Assert.Equal(points, placer.GetPathPoints);
        placer.UpdatePoints();
        Assert.Equal(Vector3.UnitY, placer.GetPathPoints[0]);
    }

    [Fact]
    public void The_bee_flies_round_both_flowers_at_a_tap_or_when_somebody_comes_and_sits_down_again()
    {
        using var town = Fixtures.OpenRoom(Machines);
        var (toy, perch) = (town.Find<IOCircuitToy>("bee-board"), town.Node("bee-board/flier").Position);
        Assert.False(toy.IsGoingRound);
        // The second tap comes in mid-flight, and the bee must still go on to the left and home: a
        // tap on the way neither stops it nor sends it back.
        town.Tap(toy).WaitUntil(() => toy.figure.Position.X > perch.X + 1.8f, "it is at the right").Tap(toy)
            .WaitUntil(() => toy.figure.Position.X < perch.X - 1.8f, "it is at the left")
            .WaitUntil(() => Assert.Equal(perch, toy.figure.Position)).Heard("toy-bee");

        town.Drag("theo").To(2600, 1100).Expect("bee-board").Plays("anim1");
        town.WaitUntil(() => town.Expect("bee-board").Plays("idle"));
        town.Restart().Expect("bee-board").Plays("idle");
    }

    /// <summary>
    /// Has to be called before the rider is let go, or the start is missed. The returned list goes
    /// on filling while the town runs.
    /// </summary>
    static List<string> Listen(Playtime town, string path)
    {
        List<string> told = [];
        town.Find<IOPath>(path).OnPathStarted += rider => told.Add($"{rider.Name} starts");
        town.Find<IOPath>(path).OnPathCompleted += rider => told.Add($"{rider.Name} arrives");
        return told;
    }
}
