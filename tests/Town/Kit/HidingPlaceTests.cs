/*
 * Hides people and things in beds, holes, walls and cabinets, and checks who gets in, who comes
 * out and what a restart keeps. Three tests share the Attic room, each in a fresh copy, and the
 * others build their own. IsShutAway and IsWithinReach are the two sides of most checks: a thing
 * behind a closed door still exists but cannot be taken.
 */
namespace Wuvi.Tests.Play.Kit;

public class HidingPlaceTests
{
    const string Attic = """
        "fixed": [ { "is": "secrets/cupboard-bed", "at": [400, 910] }, { "is": "secrets/toadstool-house", "at": [900, 910] },
                   { "is": "secrets/mouse-hole", "at": [1250, 870] }, { "is": "shows/stage", "at": [2600, 910] } ],
        "things": [ { "is": "secrets/elf-red", "in": "toadstool-house/inside" }, { "is": "toys/duck", "at": [1500, 1100] },
                    { "is": "food/apple", "at": [1800, 1100] }, { "is": "secrets/elf-green", "at": [2050, 1100] } ],
        "people": [ { "is": "people/mia", "at": [1630, 1136] } ]
        """;

    [Fact]
    public void A_cupboard_bed_folds_only_when_nobody_lies_in_it_and_is_found_folded()
    {
        using var town = Fixtures.OpenRoom(Attic);
        // With Mia in bed the tap is refused aloud and the state stays 0.
        town.Drag("mia").Onto("cupboard-bed/bed").Tap("cupboard-bed").Heard("wrong").Expect("cupboard-bed").InState(0);
        town.Drag("mia").ToAFreeSpot().Tap("cupboard-bed").Restart().Expect("cupboard-bed").InState(1);
        // Folded away, the bed's node is inactive, so nobody can be laid in it until the next tap
        // opens it.
        Assert.False(town.Node("cupboard-bed/bed").ActiveInTree);
        town.Tap("cupboard-bed").Drag("mia").Onto("cupboard-bed/bed").Expect("mia").In("cupboard-bed/bed");
    }

    [Fact]
    public void Who_hides_in_the_toadstool_comes_out_performs_and_is_found_where_it_was_left()
    {
        using var town = Fixtures.OpenRoom(Attic);
        // Three seconds without a tap show that the elf does not come out unasked.
        town.Wait(3).Expect("elf-red").IsShutAway();
        var puff = town.Node("elf-red/puff").Get<Particles>()!;
        // The restart comes after the elf is out, so it must be found outside and not back in the
        // house.
        town.Tap("toadstool-house").WaitUntil(() => puff.Count > 0, "it greets with a puff").Wait(1).Restart().Wait(1)
            .Expect("elf-red").IsWithinReach();
        town.Drag("elf-red").Onto("mia/LHand_Script").Restart().Expect("elf-red").Plays("anim1");
        town.Drag("elf-red").Onto("stage").Restart().Expect("elf-red").In("stage");
        town.Drag("elf-red").ToAFreeSpot().Restart().Expect("elf-red").OnTheFloor();
    }

    [Fact]
    public void A_mouse_hole_keeps_one_small_thing_behind_its_door()
    {
        using var town = Fixtures.OpenRoom(Attic);
        town.Drag("mia").Onto("mouse-hole/hole").Expect("mia").OnTheFloor();
        town.Drag("mia").ToAFreeSpot();
        town.Drag("apple").Onto("mouse-hole/hole").Expect("apple").In("mouse-hole/hole");
        // The duck arrives while the apple is in the hole, and has to stay outside.
        town.Drag("duck").Onto("mouse-hole/hole").Expect("duck").OnTheFloor();
        town.Tap("mouse-hole/door").Expect("apple").IsShutAway();
        // Both the apple and the shut door are restored, so the apple is in the hole but out of
        // reach.
        town.Restart().Expect("apple").In("mouse-hole/hole").IsShutAway();
        town.Tap("mouse-hole/door").Drag("apple").ToAFreeSpot().Expect("apple").OnTheFloor();
        town.Drag("elf-green").Onto("mouse-hole/hole").Expect("elf-green").In("mouse-hole/hole");
    }

    [Fact]
    public void A_cracked_wall_gives_way_to_taps_or_to_a_mallet_and_is_whole_at_the_next_visit()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "office/cracked-wall", "at": [500, 905],
                        "nodes": { "wall0": { "SecretDoor": { "startFromStart": true } } } }],
            "things": [{ "is": "food/apple", "in": "cracked-wall/shelf" }, { "is": "office/mallet", "at": [1000, 1060] }]
            """).Wait(2.5f);
        // Five taps leave the wall standing, and the sixth, below, brings it down.
        for (int tap = 1; tap < 6; tap++) town.Tap("cracked-wall/wall0").Expect("apple").IsShutAway();
        town.Tap("cracked-wall/wall0").Heard("ta-da").Expect("apple").IsWithinReach();
        // Unlike the other hiding places, the wall does not keep its state: it is whole again and
        // hides the apple.
        town.Restart().Wait(2.5f).Expect("apple").IsShutAway();
        town.Drag("mallet").HoldOver("cracked-wall/wall0", 4).ToAFreeSpot().Expect("apple").IsWithinReach();
    }

    [Fact]
    public void An_outer_door_does_not_shut_before_those_behind_it()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "office/file-cabinet", "at": [500, 905] }], "things": [{ "is": "food/apple", "in": "file-cabinet/upper" }]
            """).Wait(2.5f);
        // The outer door alone is not enough, since the flap behind it still covers the apple.
        town.Tap("file-cabinet/door").Wait(1).Expect("apple").IsShutAway();
        town.Tap("file-cabinet/upper-flap").Wait(1).Expect("apple").IsWithinReach();
        // With the flap open the outer door refuses and stays in state 1; the flap must be shut
        // first, then the door.
        town.Tap("file-cabinet/door").Heard("wrong").Expect("file-cabinet/door").InState(1);
        town.Tap("file-cabinet/upper-flap").Tap("file-cabinet/door").Expect("file-cabinet/door").InState(0);
    }
}
