/*
 * Checks the words that other tests and the guides are written in: that a false claim fails and
 * says what is true instead, that the guides' examples still work, and that free spots, "newest",
 * sweeps and "explain" do as they say. Each test opens a small scene and uses the words on it,
 * either as chained calls or as text through Script.Play, which hands what it tells to a callback.
 */
using System.Text.RegularExpressions;

namespace Wuvi.Tests.Play.Playing;

/// <summary>A word that passes whatever happens would make every test that uses it worthless.</summary>
public class WordTests
{
    [Fact]
    public void Each_word_fails_when_it_is_not_so_and_says_what_is()
    {
        using var town = Town.Open("workshop/machines").Wait(2.5f);
        // True claims come first, so that the failures below are due to what is claimed and not to
        // the scene.
        town.Tap("ticket-printer").Wait(1).Heard("ticket-print", times: 1).Expect("ticket-printer/number").Reads("01");
        (Action Word, string Told)[] untrue =
        [
            (() => town.Heard("ticket-print"), "heard 0 times"),
            (() => town.Expect("ticket-printer/number").Reads("02"), "reading \"01\""),
            (() => town.Expect("ticket-printer").Plays("anim0"), "playing \"anim1\""),
            (() => town.Expect("ticket").HasColour("#FF0000"), "coloured \"FFFFFFFF\""),
            (() => town.Expect("ticket").IsGone(), "still there"),
            (() => town.Expect("tciket").IsGone(), "no template"),
            (() => town.Newest("submarine"), "there is no"),
            (() => town.WaitUntil(() => town.Expect("ticket").OnTheFloor()), "in vain: ticket should be on the floor"),
        ];
        // The print was heard once above, yet the first claim is told 0 times: a sound that has
        // been checked does not count again. The misspelt "tciket" must fail too, or a slip of the
        // pen would pass as gone.
        foreach (var (word, told) in untrue) Assert.Contains(told, Assert.Throws<PlayException>(word).Message);
    }

    /// <summary>Below the words of a guide's line stands what their "explain" tells. Things may have been moved a little since.</summary>
    [Fact]
    public void What_the_guides_give_to_try_can_be_played()
    {
        string repository = Path.GetDirectoryName(Playtime.SharedContent.Files.Folder)!;
        foreach (string guide in new[] { "", "docs" }.SelectMany(folder => Directory.GetFiles(Path.Combine(repository, folder), "*.md")))
            foreach (Match line in Regex.Matches(File.ReadAllText(guide), """--scene (\S+) --do "([^"]+)".*\n(.*)"""))
            {
                using var town = Town.Open(line.Groups[1].Value);
                // Only the part before " at <" has to agree, so a thing may lie somewhere else
                // than the guide says.
                Script.Play(town, line.Groups[2].Value, told => Assert.StartsWith(line.Groups[3].Value.Split(" at <")[0], told));
            }
    }

    [Fact]
    public void A_free_spot_is_on_the_floor_and_apart_from_all_that_is_there()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "apartment/table", "at": [1000, 910] }],
            "things": [{ "is": "food/apple", "in": "table", "along": 0.2 }, { "is": "food/pear", "in": "table", "along": 0.8 },
                       { "is": "food/orange", "at": [1200, 1120] }, { "is": "kit/basket", "at": [700, 1100] }],
            "people": [{ "is": "people/ana", "at": [1500, 1120] }]
            """);
        float before = town.Find<IObject>("orange").Position.X;
        town.Drag("apple").ToAFreeSpot().Drag("pear").ToAFreeSpot().Drag("orange").ToAFreeSpot();
        var lying = town.Things.FindAll(thing => thing.Parent == null);
        // Three fruits, the basket and ana. The table is fixed and does not count.
        Assert.Equal(5, lying.Count);
        // Each thing overlaps itself, so exactly one hit means that it touches no other.
        Assert.All(lying, thing => Assert.Single(lying, thing.IsOverlapAABB));
        // The orange was on the floor already, but a free spot must still be a new one.
        Assert.True(Math.Abs(town.Find<IObject>("orange").Position.X - before) > 2);
    }

    [Fact]
    public void Newest_is_the_last_one_made_and_a_sweep_goes_right_across()
    {
        using var town = Town.Open("workshop/machines");
        town.Tap("ticket-printer").Wait(1).Drag("ticket").To(600, 1080).Tap("ticket-printer").Wait(1).Drag("newest ticket").To(1000, 1080);
        town.Expect("newest ticket").At(1000, 1080);
        Assert.Equal(2, town.HowMany("ticket"));

        var (ticket, copier) = (town.Newest("ticket"), town.Find<IEntity>("copier"));
        var sweep = town.Drag(ticket).SweepAcross("copier");
        town.Wait(0.3f);
        // A sweep ends beyond the copier, while HoldOver brings the same ticket back over it.
        Assert.True(ticket.Left > copier.Right);
        sweep.HoldOver("copier", 0.5f);
        Assert.True(copier.IsOverlapPoint(ticket.MainCollider.Bounds.Centre));
    }

    [Fact]
    public void Explain_tells_by_which_rule_a_thing_has_come_where_it_is_or_would_land()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        List<string> told = [];
        Script.Play(town, "explain glass; drag banana 900 1100; hold banana 1670 480; explain banana; let go; explain banana", told.Add);
        Assert.StartsWith("glass has not been let go: it is with", told[0]);
        // The rule is read from the log and not written here. What "explain" foretells while the
        // banana is held must be the same rule that it names after letting go.
        string rule = town.LogLines.Last(line => line.StartsWith("banana: "))["banana: ".Length..];
        Assert.StartsWith($"banana if let go now {rule}: it is held at", told[1]);
        Assert.StartsWith($"banana {rule}: it is with root/kitchen/shelf/", told[2]);

        Script.Play(town, "drag banana mia/Mouth_Script; explain banana", told.Add);
        Assert.EndsWith(": it is away", told[3]);
    }
}
