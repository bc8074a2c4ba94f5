/*
 * Checks the hanging rope by itself and the pen that is tied to a desk by a cord. The rope is
 * built on a bare stage by Hang, which ticks it to rest and hands back the drawn line. The pen
 * tests open a room with the desk and one person, and most of what they ask is that the pen finds
 * its way home, whatever becomes of the hand that held it.
 */
using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Kit.Paths;

namespace Wuvi.Tests.Play.Kit;

public class RopeTests
{
    const string Desk = """
        "fixed": [ { "is": "machines/pen-desk", "at": [1000, 910] } ], "people": [ { "is": "people/theo", "at": [1150, 1050] } ]
        """;

    const string Hand = "theo/RHand_Script";

    [Theory]
    [InlineData(2, 1.9f, 2.3f)]
    [InlineData(8, 0, 0.3f)]
    public void A_rope_sags_between_near_ends_and_is_taut_between_far_ones(float apart, float leastSag, float mostSag)
    {
        var line = Hang(apart, 20);
        Assert.Equal((20, Vector2.Zero, new Vector2(apart, 0)), (line.points.Count, line.points[0], line.points[^1]));
        // Both ends lie at height 0 and Y grows upwards, so the negated lowest Y is the depth of
        // the sag. With ends 2 apart a lowest point at -2.1 passes.
        Assert.InRange(-line.points.Min(point => point.Y), leastSag, mostSag);
    }

    [Fact]
    public void A_rope_of_one_point_is_at_its_end() => Assert.Equal([new Vector2(3, 0)], Hang(3, 1).points);

    [Fact]
    public void The_pen_stops_at_the_edge_of_its_area_with_its_cord_and_flies_back()
    {
        using var town = Fixtures.OpenRoom(Desk);
        var pen = town.Find<ioRopePen>("pen-desk");
        var home = pen.Position;
        var finger = town.Drag(pen).Finger.MoveTo(new(200, 200), 20).Rest(1);
        // The finger goes beyond the area to the upper left, so the pen has to stop in exactly
        // that corner.
        Assert.Equal(new(pen.penArea.Bounds.Left, pen.penArea.Bounds.Top), pen.Position.AsVector2());
        Assert.Equal(pen.cord!.endpoint.Position.AsVector2(), town.Find<LineRenderer>("pen-desk").points[^1]);
        finger.Lift().Settle();
        Assert.Equal(home, pen.Position);
    }

    [Theory]
    [InlineData("is carried away")]
    [InlineData("plays the drum")]
    [InlineData("is sent home")]
    [InlineData("is left")]
    public void A_hand_holds_the_pen_until_its_owner(string what)
    {
        using var town = Fixtures.OpenRoom(Desk);
        // The home position must be read before the pen is given away, as it is compared at the
        // end.
        var (home, theo) = (town.Find<ioRopePen>("pen-desk").Position, town.Find<CharacterBehaviour>("theo"));
        GivePen(town);
        if (what == "is carried away") town.Drag("theo").To(1800, 1050);
        if (what == "plays the drum") theo.State.SetAnimation("instrument_1");
        if (what == "is sent home") theo.PlaceInsidePalette();
        if (what == "is left") town.Restart();
        town.Settle().Expect("pen-desk/pen").IsWithinReach();
        // Inactive nodes are searched too, so neither a second pen nor a hidden one left behind
        // can go unnoticed. The pen is looked up anew because a restart has happened in one case.
        Assert.Equal(home, Assert.Single(town.Scene.Node.All<ioRopePen>(includeInactive: true)).Position);
        // Leaving out the first letter lets the search match both "Not found" and "not found".
        Assert.DoesNotContain(town.LogLines, line => line.Contains("ot found"));
    }

    [Fact]
    public void The_drawer_says_no_to_somebody_who_holds_the_pen()
    {
        using var town = Fixtures.OpenRoom(Desk);
        var pen = GivePen(town);
        town.Wait(3).PutBack("theo", x: 1100).Heard(Refusal.Sound, times: 1).Expect("theo").OnTheFloor();
        Assert.IsType<CharacterHand>(pen.Parent);

        // Once the pen is out of his hand the same move succeeds, and nobody called theo is left
        // in the room.
        town.ShutDrawer().Drag(pen).To(900, 600).PutBack("theo", x: 1100);
        Assert.Equal(0, town.HowMany("theo"));
    }

    static ioRopePen GivePen(Playtime town)
    {
        var pen = town.Find<ioRopePen>("pen-desk");
        town.Drag(pen).Onto(Hand).Wait(1);
        Assert.IsType<CharacterHand>(pen.Parent);
        return pen;
    }

    static LineRenderer Hang(float apart, int points)
    {
        var stage = Fixtures.BareStage();
        var node = new Node("rope", stage.Root);
        node.Add(new Rope { startpoint = node, endpoint = new("end", node) { Position = new(apart, 0, 0) }, segmentLength = points });
        // The rope needs time to swing out; its points are read only after these 600 ticks.
        stage.Tick(600);
        return node.Get<LineRenderer>()!;
    }
}
