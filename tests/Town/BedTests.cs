/*
 * Drops made-up people on a bed and checks who gets in and which of the bed's parts are seen.
 * DollOf writes a template for one person, Open puts three of them into a room with the bed, and
 * the test drags them in turn.
 */
namespace Wuvi.Tests.Play;

/// <summary>The least that beds and seats ask of a person.</summary>
public sealed class SleepyDoll : IObject
{
    public override void Init() => onReleaseFilter.AddInteractors(ID.GROUND, ID.WALL, ID.BED, ID.CHAIR);
}

public class BedTests
{
    /// <summary>
    /// The extra settings follow a comma, so when there are none the object ends in a trailing
    /// comma, which its reader has to accept.
    /// </summary>
    static (string, string) DollOf(string name, int kind, string more = "") =>
        ($"test/{name}.json", $$"""{ "drawing": "toys/teddy", "SleepyDoll": { "id": {{kind}} }, {{more}} }""");

    static Playtime Open(string bed, string settings = "", string marker = "") => Fixtures.OpenRoom($$"""
        "fixed": [{ "id": "bed", "is": "{{bed}}", "at": [900, 910], {{settings}} }],
        "things": [{ "is": "test/dad", "at": [300, 1100] }, { "is": "test/mum", "at": [500, 1100] },
                   { "is": "test/baby", "at": [1400, 1100] }, { "is": "food/apple", "at": [1600, 1100] }]
        """, DollOf("dad", ID.CHARACTER, marker), DollOf("mum", ID.CHARACTER), DollOf("baby", ID.NEW_BORN_BABY_CHARACTER));

    [Fact]
    public void One_sleeper_lies_under_the_quilt_and_the_next_must_wait_until_the_bed_is_free()
    {
        using var town = Open("bedroom/bed").Wait(3);
        town.Drag("dad").Onto("bed").Expect("dad").In("bed");
        town.Expect("bed").Shows("tucked").Hides("quilt");
        Assert.Equal(0.02f, town.Node("dad").Position.Z - town.Node("bed/tucked").Position.Z, 0.001f);
        Assert.Contains("snore-once", town.Ear.Heard);

        // Dad still lies there, so Mum is turned away; only once he is out does the same drag
        // succeed.
        town.Drag("mum").Onto("bed").Expect("mum").OnTheFloor();
        town.Drag("dad").To(300, 1100).Expect("bed").Hides("tucked").Shows("quilt");
        town.Drag("mum").Onto("bed").Expect("mum").In("bed");
    }
}
