/*
 * Checks combinations of features whose saved states touch: swapped clothes and a failing disk, a
 * hidden baby and the drawer, neighbouring surfaces, a closed cupboard, the bin. A test usually
 * brings a small room into an awkward state, restarts it, and compares what is there with what was
 * there before. Some set positions or states directly on objects, where a finger could not reach
 * the state reliably.
 */
using Wuvi.Characters;
using Wuvi.Characters.Parts;
using static Wuvi.Tests.Play.Characters.PeopleTests;

namespace Wuvi.Tests.Play.Characters;

/// <summary>Where two features meet, or the disk fails between two files.</summary>
public class CrossedTests
{
    [Theory]
    [InlineData("test_room.json")]
    [InlineData("CharacterPalette.json")]
    [InlineData("SystemTabs.json")]
    [InlineData("Unfinished.json")]
    public void Whichever_file_cannot_be_written_the_clothes_that_were_swapped_are_both_there_once(string file)
    {
        using var town = Town.Open(Fixtures.Room, Flat(more: Lying("clothes/tiger"))).Restart();
        // Sorted template ids with repeats kept, so a lost garment and a doubled one both make the
        // lists differ.
        List<string> Everything() => [.. town.Inventory().Select(thing => thing.PrefabGuid).Order()];
        var before = Everything();
        var obstacle = town.Jam(file);
        // Putting on the tiger makes Mia's former clothes and the new ones change places across
        // files, and the kill leaves no chance of an orderly save while one file is jammed.
        town.Drag("tiger").Onto("mia").Drag("mia").ToAFreeSpot().Wait(1).KillAndRestart();
        Assert.Equal(before, Everything());
        // Shows that the jam was really hit; without it the test could pass because the file was
        // never written. It also takes the expected messages out of the error list.
        Assert.True(town.Errors.RemoveAll(line => line.StartsWith($"{file} could not be written")) > 0);

        obstacle.Dispose();
        town.Restart();
        Assert.Equal(before, Everything());
        // With the obstacle gone, a restart must finish the job and leave no Unfinished.json
        // behind.
        Assert.False(StorageManager.IsFileExist("Unfinished.json"));
    }

    [Fact]
    public void A_baby_that_was_put_away_for_an_instrument_stays_so_and_is_seen_again_in_the_drawer()
    {
        using var town = Town.Open(Fixtures.Room, Flat("ana bo"));
        // The animation is set on the state directly; it hides what she holds, which here is a
        // baby instead of an instrument.
        town.Drag("bo").Onto("ana/LHand_Script").Find<CharacterBehaviour>("ana").State.SetAnimation("instrument_1");
        var bo = town.Restart().Scene.gameplay.Find("people/bo")!;
        Assert.False(bo.Node.ActiveSelf);

        town.PutBack("ana");
        Assert.True(bo is { inPalette: true, Node.ActiveInTree: true });
        // Resetting her afterwards must not pull the baby out of the drawer and back into her
        // hand.
        town.Take("ana").ToAFreeSpot().Find<CharacterBehaviour>("ana").State.OnReset();
        Assert.Contains(bo, town.InDrawer);
        Assert.Null(town.Find<CharacterHand>("ana/LHand_Script").Child);
    }

    [Fact]
    public void Who_stands_in_the_sandpit_belongs_to_it_tomorrow_too()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "apartment/sandpit", "at": [1000, 1110], "z": -5 }], "people": [{ "is": "people/bo", "in": "sandpit" }]
            """);
        town.Restart().Expect("bo").In("sandpit");
    }

    [Fact]
    public void Who_stands_at_the_end_of_a_wide_surface_does_not_come_back_on_its_neighbour()
    {
        static string Surface(int width) => $$"""{ "drawing": "kit/spoon", "box": [0, 0, {{width}}, 30], "IEGroundSurface": {} }""";
        // Both surfaces sit at the same point, but 0.03 along the wide one is only 30 of its 1000
        // units from the end, while the ledge is just 100 wide. Choosing by nearness alone could
        // put Mia on the ledge.
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "plank", "at": [1000, 800], "z": 3 }, { "is": "ledge", "at": [1000, 800], "z": 2 }],
            "people": [{ "is": "people/mia", "in": "plank", "along": 0.03 }]
            """, ("test/plank.json", Surface(1000)), ("test/ledge.json", Surface(100)));
        town.Restart().Expect("mia").On("plank");
    }

    [Fact]
    public void A_pet_that_is_shut_in_a_cupboard_is_in_there_tomorrow()
    {
        using var town = Town.Open(Fixtures.Kitchen).Invite("animals/hamster");
        town.Tap("fridge/door").Drag("hamster").Onto("fridge/shelf").Tap("fridge/door");
        town.Restart().Tap("fridge/door").Expect("hamster").On("fridge/shelf");
    }

    [Fact]
    public void A_tap_that_trembles_leaves_somebody_where_she_stood()
    {
        using var town = Town.Open(Fixtures.Room, Flat());
        var mia = town.Drag("mia").To(600, 500).Find<IObject>("mia");
        var stood = mia.Position;
        // A slight slip of the finger during a short touch; her height must be unchanged once
        // everything has settled.
        town.Drag(mia).Finger.Slide(0, -1.5f, 1).Rest(0.15f).Lift().Settle();
        Assert.Equal(stood.Y, mia.Position.Y, 0.001f);
    }

    [Fact]
    public void What_comes_back_beside_the_bin_and_hops_into_the_picture_is_not_swallowed_again()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "kit/dustbin", "at": [700, 1140] }, { "is": "food/apple", "at": [300, 1000] }]
            """);
        // Moves the place the apple returns to so that it is right beside the bin, 30 drawing
        // units lower, where its hop could be taken for a throw.
        town.Find<IObject>("apple").StartPosition = new(SceneLayout.ToWorld(new(700, 1170)), -30);
        town.Drag("apple").Onto("dustbin");
        Assert.True(town.Find<IOSimple>("apple").IsAway);
        town.WaitUntil(() => !town.Find<IOSimple>("apple").IsAway, "the apple is back");
    }

    [Theory]
    [InlineData(1000, 1135)]
    [InlineData(4060, 1000)]
    public void What_is_let_go_at_an_edge_while_it_still_grows_lies_where_it_will_be_found(float x, float y)
    {
        using var town = Fixtures.OpenRoom(""" "things": [{ "is": "clothes/swim-ring", "at": [700, 1100] }] """);
        var ring = town.Find<IObject>("swim-ring");
        (ring.LocalScale, ring.LocalScaleLerped) = (new(0.2f), Vector2.One);
        ring.Position = new(SceneLayout.ToWorld(new(x, y)), 0);
        ring.OnReleased();
        // Settling comes first, so the story describes the final place, which the restart must
        // reproduce.
        var story = town.Settle().Story();
        town.Restart().AssertStoryIs(story);
    }
}
