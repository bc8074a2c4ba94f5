/*
 * Checks how little ones are carried, put to bed, dressed and styled, and what of it outlasts a
 * restart. Each test opens its own room, laid out either by RoomWith or by Flat and Lying from
 * PeopleTests, and then drags people and things by name. Shirt and Clip read the outcome from the
 * rig and the animator, so the expected values are names of sprites and clips. Two tests go down
 * to the saved CharacterPalette.json: one compares what is written there, the other spoils it and
 * looks at how the newborn comes back.
 */
using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Characters.States;
using Wuvi.Characters.Wearables;
using static Wuvi.Tests.Play.Characters.PeopleTests;

namespace Wuvi.Tests.Play.Characters;

public class BabyTests
{
    /// <summary>
    /// The name is that of the sprite on the joint's cloth layer, or null when that layer has none.
    /// </summary>
    static string? Shirt(Playtime town, string name) => town.Find<CharacterBehaviour>(name).Rig["shirt"].Cloth.sprite?.Name;

    static string? Clip(Playtime town, string name) => town.Find<Animator>(name).CurrentClip;

    [Theory]
    [InlineData("bo", "LHand_Script", "carried-left")]
    [InlineData("momo", "RHand_Script", "carried-right")]
    public void A_little_one_rides_on_an_arm_is_there_once_tomorrow_and_rests_again_when_put_down(string name, string hand, string clip)
    {
        using var town = Town.Open(Fixtures.Room, Flat("ana " + name));
        // The little one must be on the arm before Ana sits down, so that the restart has to
        // restore one holder within another.
        town.Drag(name).Onto("ana/" + hand).Drag("ana").Onto("chair").Restart().Expect(name).In("ana/" + hand);
        Assert.Equal(clip, Clip(town, name));
        Assert.Single(town.Things, thing => thing.Name == name);
        town.Drag(name).ToAFreeSpot().Wait(1).Expect(name).OnTheFloor();
        Assert.Equal(CharacterState.Rest, Clip(town, name));
    }

    [Theory]
    [InlineData("bedroom/bed")]
    [InlineData("bedroom/rocket-bed")]
    [InlineData("hospital/exam-bed")]
    public void Whoever_is_carried_to_bed_sleeps_on_it_too_also_tomorrow_and_is_awake_on_the_arm_in_the_morning(string bed)
    {
        using var town = Town.Open(Fixtures.Room, Fixtures.RoomWith($$"""
            "fixed": [{ "id": "bed", "is": "{{bed}}", "at": [1000, 930] }],
            "people": [{ "is": "people/ana", "at": [2000, 1130] }, { "is": "people/bo", "at": [1600, 1130] },
                       { "is": "people/momo", "at": [2500, 1130] }]
            """));
        // Both arms are filled before Ana lies down, because the test is about those who come to
        // bed on somebody's arm.
        town.Drag("bo").Onto("ana/LHand_Script").Drag("momo").Onto("ana/RHand_Script").Drag("ana").Onto("bed").Wait(1);
        // It yawns, and sleeps on.
        town.Tap("bo").Wait(2).Expect("bo").In("ana/LHand_Script");
        // The restart sits in the loop's step, so the first round checks the evening itself and
        // the second the day after. One more restart follows the second round, and Ana therefore
        // gets up from a freshly restored bed.
        for (int day = 0; day < 2; day++, town.Restart().Wait(1))
            foreach (string name in (string[])["bo", "momo"])
            {
                Assert.Equal("sleep-vertical", Clip(town, name));
                // Heights grow upwards here, so this fails when a head hangs down below the bed's
                // sleeper.
                Assert.True(town.Find<CharacterBehaviour>(name).Rig["head"].Node.Position.Y > town.Find<CharacterBehaviour>("ana").Bottom);
            }
        town.Drag("ana").To(2000, 1130).Wait(1);
        // Each arm has its own clip: Bo was put on the left and Momo on the right.
        Assert.Equal(("carried-left", "carried-right"), (Clip(town, "bo"), Clip(town, "momo")));
    }

    [Theory]
    [InlineData("momo", "ground")]
    [InlineData("momo", "changing-table/mat")]
    [InlineData("pip", "changing-table/mat")]
    public void A_little_one_lies_with_its_bottom_as_low_as_its_head(string name, string place)
    {
        using var town = Town.Open(Fixtures.Room, Fixtures.RoomWith($$"""
            "fixed": [{ "is": "hospital/changing-table", "at": [1200, 910] }], "people": [{ "is": "people/{{name}}", "at": [600, 1130] }]
            """));
        // For "ground" nothing is dragged, and the little one is measured where the room has put
        // it.
        if (place != "ground") town.Drag(name).Onto(place).Wait(1).Expect(name).In(place);
        // Finds the lowest painted spot of the given bones by trying a grid from the bottom up,
        // row by row, so the first hit is the lowest. The grid starts one unit below the person's
        // position in steps of 0.02: a hit at y = 55 gives 1.1, which is 0.1 above that position.
        // Layers without a sprite are left out, and if no spot is painted, First throws.
        float Lowest(string[] bones)
        {
            var rig = town.Find<CharacterBehaviour>(name).Rig;
            var layers = bones.SelectMany(bone => new[] { rig[bone].Skin, rig[bone].Cloth }).Where(layer => layer.sprite != null).ToList();
            var spots = from y in Enumerable.Range(0, 300) from x in Enumerable.Range(-50, 100) select new Vector2(x, y) / 50;
            var foot = town.Find<IObject>(name).Position.AsVector2() - Vector2.UnitY;
            return spots.First(spot => layers.Exists(layer => layer.HasInkAt(foot + spot))).Y;
        }

        // The three lower bones count as one shape, whichever reaches furthest down. The tolerance
        // of 0.15 is about seven steps of the grid.
        Assert.Equal(Lowest(["head"]), Lowest(["shirt", "lowerBody", "Torso"]), 0.15f);
    }

    [Theory]
    [InlineData("pip", true)]
    [InlineData("nia", true)]
    [InlineData("mia", false)]
    public void A_cot_takes_only_little_ones_who_sleep_there_tomorrow(string name, bool fits)
    {
        using var town = Town.Open(Fixtures.Room, Fixtures.RoomWith($$"""
            "fixed": [{ "is": "bedroom/cot", "at": [1200, 930] }], "people": [{ "is": "people/{{name}}", "at": [600, 1130] }]
            """));
        // Nothing is checked before the restart, so one look at the state covers both the drop and
        // the saving; Mia, who does not fit, must be found standing.
        town.Drag(name).Onto("cot").Restart();
        Assert.Equal(fits ? CharacterState.SLEEP : CharacterState.STAND, town.Find<CharacterBehaviour>(name).State.Name);
    }

    [Theory]
    [InlineData("bo", "berry-baby", "duck-baby", "clothes/suit-berry-baby#shirt")]
    [InlineData("momo", "pink-romper-baby", "lilac-sleepsuit-baby", "clothes/suit-romper-baby#shirt")]
    public void New_clothes_stay_on_and_the_old_ones_lie_folded_on_the_floor(string name, string clothes, string old, string shirt)
    {
        using var town = Town.Open(Fixtures.Room, Flat(name, Lying("clothes/" + clothes)));
        // The clothes are held over the body without letting go, since the mannequin is looked for
        // while they are still in the finger.
        var carrying = town.Drag(clothes).Over(town.Find<IEntity>(name));
        Assert.NotNull(town.Node(clothes).GetBelow<Mannequin>());
        // Letting go changes the clothes, and only after the restart are the old ones looked for,
        // so they must have been saved as a thing of their own.
        carrying.LetGo().Restart().Expect(old).OnTheFloor().IsWithinReach();
        Assert.Equal(shirt, Shirt(town, name));
    }

    [Theory]
    [InlineData("bo", "clothes/cook", false)]
    [InlineData("bo", "clothes/pink-romper-baby", false)]
    [InlineData("bo", "test/cardigan", false)]
    [InlineData("momo", "clothes/hat-cap", false)]
    [InlineData("mia", "clothes/bear-baby", false)]
    [InlineData("bolt", "clothes/cook", false)]
    [InlineData("bolt", "clothes/hat-cap", true)]
    public void Everybody_wears_only_what_is_made_for_their_body(string name, string guid, bool fits)
    {
        // A made-up garment with no settings of its own. The file is there in each case, but only
        // the row that names it lays it on the floor.
        const string cardigan = """{ "drawing": "clothes/top-cardigan-folded", "BabyBodyWear": {} }""";
        using var town = Town.Open(Fixtures.Room, Flat(name, Lying(guid), ("test/cardigan.json", cardigan)));
        var thing = town.Find<IObject>(guid.Split('/')[1]);
        town.Drag(thing).Onto(name);
        // Worn means that the person has become the thing's parent; a refused one has some other
        // parent or none.
        Assert.Equal(fits, thing.Parent is CharacterBehaviour);
    }

    [Fact]
    public void A_pacifier_is_sucked_until_another_replaces_it_or_it_is_pulled_out()
    {
        using var town = Town.Open(Fixtures.Room, Flat("momo", Lying("clothes/pacifier-blue", "clothes/pacifier-pink")));
        // The mouth has room for one: the pink one pushes out the blue one, which shows its side
        // view again as soon as it is out.
        town.Drag("pacifier-blue").Onto("momo").Drag("pacifier-pink").Onto("momo").Expect("pacifier-blue").OnTheFloor().Shows("side");
        Assert.Contains("suckle", town.Ear.Heard);
        town.Drag("pacifier-blue").ToAFreeSpot().Restart().Expect("pacifier-pink").In("momo").Shows("front").Hides("side");
        town.Drag("pacifier-pink").ToAFreeSpot().Expect("pacifier-pink").Shows("side").Hides("front");

        // The restart comes before the reading, so the file holds the state after the pink one was
        // pulled out.
        town.Restart();
        var momo = StorageManager.ReadJson("CharacterPalette.json")!["people/momo"]!.AsObject();
        // The whole text is compared, so the order of the entries counts too. An empty mouth is
        // written as "none" and not left out.
        Assert.Equal(
            """{"babyWear":{"guid":"clothes/lilac-sleepsuit-baby"},"pacifier":{"guid":"none"}}""", momo["wearables"]!.ToJsonString());
        Assert.Equal((3, 4, false), (momo["pos"]!.AsArray().Count, momo["rot"]!.AsArray().Count, momo.ContainsKey("skin")));
    }

    [Fact]
    public void A_newborn_keeps_the_colour_and_the_cut_that_the_child_has_given_her_hair()
    {
        using var town = Town.Open(Fixtures.Room, Flat("momo", Lying("salon/pink-spray", "salon/scissors")));
        (string, string?) Hair()
        {
            var hair = town.Find<CharacterBehaviour>("momo").Rig["hairWear"].Skin;
            return (hair.tint.ToHex(), hair.sprite?.Name);
        }

        var born = Hair();
        // Spray and scissors change different things, tint and sprite, and both are checked below.
        // Each tool rests over the hair for a while and is carried off before the finger lifts.
        foreach (string tool in (string[])["pink-spray", "scissors"])
            town.Drag(tool).Over(town.Find<CharacterHair>("momo")).Finger.Rest(1.5f).MoveTo(new(1500, 900), 20).Lift();
        var styled = Hair();
        // Without these two checks the last one would also pass if the tools had done nothing.
        Assert.NotEqual(born.Item1, styled.Item1);
        Assert.NotEqual(born.Item2, styled.Item2);
        town.LeaveAndReturn();
        Assert.Equal(styled, Hair());
    }

    [Fact]
    public void A_newborn_whose_saved_suit_is_gone_wears_its_first_one()
    {
        using var town = Town.Open(Fixtures.Room, Flat("momo"));
        string path = Path.Combine(town.Folder, "Storage", "CharacterPalette.json");
        // The file is read inside the callback, so it is read when that runs and not when the call
        // is written. The replacement turns "clothes/lilac-sleepsuit-baby" into
        // "clothes/gone-baby", a name that stands for no clothes.
        town.Restart(meanwhile: () =>
            StorageManager.Write("CharacterPalette.json", File.ReadAllText(path).Replace("lilac-sleepsuit", "gone")));
        // A suit that cannot be found must not leave her bare or stop the room from opening: she
        // gets a sleepsuit, and the log says what was missing.
        Assert.Equal("clothes/suit-sleepsuit-baby#shirt", Shirt(town, "momo"));
        Assert.Contains(town.LogLines, line => line.Contains("NewBornBabyWear is missing in momo"));
    }
}
