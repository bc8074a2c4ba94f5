/*
 * Checks cupboard doors: where they can be touched, when they shut, and whether things behind them
 * can be seen and reached. Open builds a small test cupboard from an inline drawing and
 * definition, and two tests tap its door, restart and look again. The last test uses real
 * furniture to see which pieces a person can hide in.
 */
using Wuvi.Kit.Holders;

namespace Wuvi.Tests.Play.Kit;

public class CupboardTests
{
    /// <summary>
    /// The definition links the parts: state 1 shows the wing and plays anim1, state 0 shows the
    /// shut panel and plays anim0. The shelf sits under the wing, so it disappears together with
    /// it.
    /// </summary>
    static Playtime Open() => Fixtures.OpenRoom("""
            "fixed": [{ "is": "cupboard", "at": [900, 900] }],
            "things": [{ "is": "food/apple", "in": "cupboard/shelf" }, { "is": "food/egg", "at": [1500, 1080] }]
            """,
        ("test/cupboard.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 300" stroke-width="5">
            <g id="body"><rect x="100" y="10" width="200" height="280" fill="#D99F66"/></g>
            <g id="wing"><rect x="300" y="10" width="90" height="280" fill="#D99F66"/></g>
            <g id="shut"><rect x="110" y="20" width="180" height="260" fill="#C0824B"/></g></svg>
            """),
        ("test/cupboard.json", """
            { "box": [100, 10, 200, 280], "clips": { "anim0": { "body.turn": 0 }, "anim1": { "body.turn": 1 } },
              "IOCupboardDoor": { "isStatic": true, "totalStates": 2, "delay": 0.5, "openDoor": "wing", "closeDoor": "shut",
                                  "openDoorTouchCollider": [300, 10, 90, 280] },
              "nodes": { "shelf": { "box": [110, 180, 180, 20], "under": "wing", "IEGroundSurface": {} } } }
            """));

    [Fact]
    public void A_door_is_touched_where_it_is_seen_and_shuts_after_a_moment()
    {
        using var town = Open();
        var door = town.Find<IOCupboardDoor>("cupboard");
        float shut = door.TouchCollider.Bounds.Centre.X;
        town.Expect("cupboard").Shows("shut").Hides("wing");
        town.Tap(door).Wait(0.1f).Expect("cupboard").Shows("wing").Hides("shut").Plays("anim1");
        float open = door.TouchCollider.Bounds.Centre.X;
        // In the drawing the open collider is centred at 300 + 90 / 2 = 345 and the box at 100 +
        // 200 / 2 = 200, so the touch area has to move right with the door.
        Assert.True(open > shut + 1);

        town.Restart();
        // The restart builds new objects, so the door is fetched again before its collider is
        // read.
        door = town.Find<IOCupboardDoor>("cupboard");
        town.Expect("cupboard").Shows("wing").Hides("shut");
        Assert.Equal(open, door.TouchCollider.Bounds.Centre.X, 0.01f);
        town.Tap(door).Wait(0.1f).Expect("cupboard").Shows("shut").Plays("anim1");
        // The picture changes at the tap, but the clip and the collider follow after the delay of
        // 0.5, so the test waits for anim0 before it measures.
        town.WaitUntil(() => town.Expect("cupboard").Plays("anim0"));
        Assert.Equal(shut, door.TouchCollider.Bounds.Centre.X, 0.01f);
    }

    [Fact]
    public void What_stands_behind_the_door_is_there_only_while_it_is_open()
    {
        using var town = Open().Wait(2.5f);
        town.Expect("apple").IsShutAway();
        // The shelf is hidden while the door is shut, so the drop is refused with a sound and the
        // egg falls.
        town.Drag("egg").Onto("cupboard").Heard("wrong").Expect("egg").OnTheFloor();
        town.Tap("cupboard").Drag("egg").Onto("cupboard/shelf").Tap("cupboard").Expect("egg").IsShutAway();
        town.Restart().Expect("apple").IsShutAway();
        town.Tap("cupboard").Drag("egg").ToAFreeSpot().Expect("apple").On("cupboard/shelf");
    }

    [Theory]
    [InlineData("apartment/spice-cupboard", "door", "shelf-top", false)]
    [InlineData("mermaids/treasure-clam", "lid", "inside", true)]
    public void Anybody_hides_in_a_chest_but_nobody_in_a_cupboard_that_is_far_too_low(string piece, string door, string shelf, bool hides)
    {
        // With two dollar signs a value needs double braces, which leaves the single braces of the
        // JSON as plain text.
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [ { "id": "piece", "is": "{{piece}}", "at": [600, 900] } ], "people": [ { "is": "people/mia", "at": [1400, 1136] } ]
            """).Tap($"piece/{door}").Wait(1);
        town.Drag("mia").Onto($"piece/{shelf}").Tap($"piece/{door}").Wait(1);
        // The gestures are the same for both pieces; what differs is whether Mia was taken in
        // before the door shut.
        if (hides) town.Expect("mia").IsShutAway();
        else town.Expect("mia").IsWithinReach();
    }
}
