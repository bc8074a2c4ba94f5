/*
 * Plays with toys by finger: balls thrown at a bench or a pit, a skateboard with a rider, a leaf
 * blower, a planetarium and a picture that changes. Several tests share one furnished room, opened
 * afresh for each, while others bring a small room of their own. Finger positions are in drawing
 * units, where Y grows downwards. Positions read from the things are in scene units, where Y grows
 * upwards, so the two can't be compared directly.
 */
using Wuvi.Kit.Toys;

namespace Wuvi.Tests.Play.Kit;

public class ToyTests
{
    /// <summary>
    /// A thing with "in" takes its place from its holder and from "along", a share of the holder's
    /// width, instead of from "at".
    /// </summary>
    const string Toys = """
        "fixed": [
          { "is": "toys/planetarium", "at": [420, 912] },
          { "is": "workshop/bench", "at": [1560, 910] },
          { "is": "toys/ball-pit", "at": [960, 1120] }
        ],
        "things": [
          { "is": "toys/cradle", "in": "bench", "along": 0.5 },
          { "is": "toys/ball", "in": "bench", "along": 0.1 },
          { "is": "garden/beach-ball", "at": [500, 1080] },
          { "is": "toys/skateboard", "at": [1420, 1120] },
          { "is": "garden/leaf-blower", "at": [1850, 1110] },
          { "is": "toys/duck", "at": [1640, 1110] }
        ],
        "people": [{ "is": "people/yuki", "at": [1330, 1090] }]
        """;

    [Fact]
    public void A_ball_that_is_merely_let_go_lands_on_the_table_below_and_a_thrown_one_flies_past()
    {
        using var town = Fixtures.OpenRoom(Toys);
        town.Drag("beach-ball").Above("bench", 200).Expect("beach-ball").On("bench");
        // Lifted straight after sliding 900 to the left in 10 ticks, so the ball leaves the finger
        // at speed. Resting first would turn the throw into a mere drop.
        town.Drag("ball").Over(1500, 300).Finger.Slide(-900, 0, 10).Lift();
        float highest = float.MinValue;
        var ball = town.Find<IObject>("ball");
        // Waits until the ball is low and then a little longer, so that the fall itself is not
        // taken for the bounce.
        town.WaitUntil(() => ball.Position.Y < -3.3f, "it comes down").Wait(0.3f);
        // Each round notes the height and then lets one tick pass. Starting from the lowest float
        // makes the first height count in any case.
        for (int tick = 0; tick < 60; tick++, town.Tick()) highest = Math.Max(highest, ball.Bottom);
        Assert.True(highest > -3, $"it bounces: {highest}");
        town.Settle().Expect("ball").OnTheFloor();
    }

    [Fact]
    public void A_ball_thrown_into_the_pit_bounces_between_its_sides_and_is_found_there()
    {
        using var town = Fixtures.OpenRoom(Toys);
        town.Drag("ball").Over(town.Find<IEntity>("ball-pit/pit")).Finger.Slide(100, -60, 4).Lift();
        town.Settle().Expect("ball").In("ball-pit/pit");
        var (ball, pit) = (town.Find<IObject>("ball"), town.Find<IOBounceArea>("ball-pit/pit"));
        // Together the two ranges keep the ball between the sides of the pit, but let it stick out
        // by up to 0.1 on either.
        Assert.InRange(ball.Left, pit.Left - 0.1f, pit.Right);
        Assert.InRange(ball.Right, pit.Left, pit.Right + 0.1f);
        var place = ball.Position;
        town.Restart().Expect("ball").In("ball-pit/pit");
        // Compared without tolerance: the ball may not shift even slightly through a restart.
        Assert.Equal(place, town.Find<IObject>("ball").Position);
        town.Drag("ball").ToAFreeSpot().Expect("ball").OnTheFloor();
    }

    [Fact]
    public void What_is_no_ball_lands_in_front_of_the_pit_and_not_behind_it()
    {
        using var town = Fixtures.OpenRoom(Toys);
        // A smaller Z is nearer to the viewer, so what lands in front of the pit must have a Z
        // below that of its front.
        float front = town.Node("ball-pit/front").Position.Z;
        foreach (string name in (string[])["duck", "skateboard", "yuki"])
        {
            town.Drag(name).Onto("ball-pit/pit").Expect(name).OnTheFloor();
            Assert.True(town.Find<IObject>(name).Position.Z < front, name);
        }
    }

    [Fact]
    public void Somebody_rides_the_skateboard_and_is_found_on_it()
    {
        using var town = Fixtures.OpenRoom(Toys).Invite("people/mia");
        town.Drag("mia").Onto("skateboard").Expect("mia").In("skateboard");
        var (mia, board) = (town.Find<IObject>("mia"), town.Find<IObject>("skateboard"));
        // The height is read while Mia is on the board, since it is compared at the end with that
        // of the empty board.
        float before = mia.Position.X, height = board.Height;
        town.Drag("skateboard").ToAFreeSpot().Expect("mia").In("skateboard");
        // Only the board was dragged, so Mia's own move to the left shows that she is carried.
        Assert.True(mia.Position.X < before - 5);
        // With a rider it goes onto no table.
        town.Drag("skateboard").Onto("bench").Expect("skateboard").OnTheFloor();
        town.Restart().Expect("mia").In("skateboard");
        town.Drag("mia").ToAFreeSpot().Expect("mia").OnTheFloor();
        // The board's height counts its rider, so it must drop by more than 1 once she is off.
        Assert.True(town.Find<IObject>("skateboard").Height < height - 1);
    }

    [Fact]
    public void Of_two_skateboards_the_rider_is_found_on_hers()
    {
        // Two things of one kind need different names, so the second has an "id". The boards stand
        // close enough together for a rider to be put on the wrong one.
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "toys/skateboard", "at": [1000, 960] }, { "id": "nearer", "is": "toys/skateboard", "at": [1054, 1000] }],
            "people": [{ "is": "people/mia", "at": [1800, 1120] }]
            """);
        // The lowest Y in the scene belongs to the board drawn further down, at 1000 and not at
        // 960: the nearer one.
        var story = town.Drag("mia").Onto(town.Things.OfType<IOSkateBoard>().MinBy(board => board.Position.Y)!).Story();
        town.Restart().AssertStoryIs(story);
    }

    [Fact]
    public void Somebody_surfs_on_the_skateboard_in_the_pool_also_tomorrow()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "water/pool", "at": [700, 1000] }], "things": [{ "is": "toys/skateboard", "at": [1500, 1120] }],
            "people": [{ "is": "people/mia", "at": [1800, 1120] }]
            """);
        // Mia gets on while the board is still on the floor, and then both go into the water in
        // one drag.
        town.Drag("mia").Onto("skateboard").Drag("skateboard").Onto("pool").Expect("skateboard").In("pool/water");
        var water = town.Find<IWater>("pool/water");
        Assert.True(town.Find<IObject>("mia").Bottom > water.LineOn(town.Find<IObject>("skateboard")), "she stands above the water");
        town.Restart().Expect("mia").In("skateboard");
    }

    [Fact]
    public void The_blower_pushes_toys_to_the_left_but_no_people()
    {
        using var town = Fixtures.OpenRoom(Toys).Invite("people/mia");
        var (duck, mia) = (town.Find<IObject>("duck").Position.X, town.Find<IObject>("mia").Position.X);
        // The blower goes 10 units a tick from 1860 to 1360 and so passes the duck at 1640.
        town.Drag("leaf-blower").Over(1860, 1100).Finger.Slide(-500, 0, 50).Lift();
        town.Settle();
        Assert.True(town.Find<IObject>("duck").Position.X < duck - 2);
        // Exact on purpose: a person may not be moved at all.
        Assert.Equal(mia, town.Find<IObject>("mia").Position.X);
        town.Expect("duck").OnTheFloor();
    }

    [Fact]
    public void Planets_drift_through_their_window_for_as_long_as_it_is_on()
    {
        using var town = Fixtures.OpenRoom(Toys);
        var planet = town.Node("planetarium/red");
        float rest = planet.Position.X;
        Assert.Equal(rest, town.Wait(1).Node("planetarium/red").Position.X);
        town.Tap("planetarium");
        var display = town.Node("planetarium/display").Get<Collider>()!.Bounds;
        // A planet may go 0.6 past either edge of the display, but no further, at every one of the
        // 900 ticks.
        for (int tick = 0; tick < 900; tick++, town.Tick()) Assert.InRange(planet.Position.X, display.Left - 0.6f, display.Right + 0.6f);
        town.Tap("planetarium");
        // Read anew, since the planet stops wherever it is when switched off and doesn't go back
        // to where it began.
        rest = planet.Position.X;
        Assert.Equal(rest, town.Wait(1).Node("planetarium/red").Position.X);
        town.Tap("cradle").Wait(2).Heard("cradle-knock");
    }

    [Fact]
    public void The_year_moves_on_behind_the_closed_view()
    {
        using var town = Town.Open(Fixtures.Workshop);
        float size = town.Scene.Camera.orthographicSize;
        town.Tap(town.Find<IObject>("changing-picture")).Wait(0.2f);
        // A smaller orthographic size means that the camera has moved in on the picture.
        Assert.True(town.Scene.Camera.orthographicSize < size);
        // The seasons are checked only when the camera is back at its old size, which is when the
        // view has closed again.
        town.WaitUntil(() => Assert.Equal(size, town.Scene.Camera.orthographicSize, 0.001f))
            .Expect("changing-picture").Shows("winter").Hides("summer");
    }
}
