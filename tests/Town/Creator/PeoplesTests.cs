/*
 * Makes people at maker machines, or through the character database itself, and checks that they
 * are the same after the town was restarted. A test opens a room, notes or chooses the looks,
 * restarts, and compares them with what the new scene shows. The way back to a person is her id,
 * looked up in the database by Made, or a search among the objects of the room. Local functions
 * fetch the models anew, since a restart brings another scene.
 */
using Wuvi.Characters;
using Wuvi.Creator;
using Wuvi.Palette;

namespace Wuvi.Tests.Play.Creator;

/// <summary>People with bodies of their own, whom the child makes.</summary>
public class PeoplesTests
{
    const string Maker = """ "fixed": [{ "is": "mermaids/merfolk-maker", "at": [1000, 910] }] """;

    /// <summary>
    /// Searches the database of the scene that the town shows at the time of the call, so it has to
    /// be called after the restart. A null result passes the cast and fails at the first member
    /// that is used.
    /// </summary>
    static CharacterBehaviour Made(Playtime town, string id) =>
        (CharacterBehaviour)town.Scene.gameplay.palette!.database.GetCharacterByGuid(id)!;

    [Fact]
    public void A_mermaids_tail_takes_the_colour_of_her_hair_at_every_age_and_is_found_again()
    {
        const string Purple = "color7";
        using var town = Fixtures.OpenRoom(Maker);
        CharacterBehaviour Model() => town.Find<InSceneCharacterCreator>("merfolk-maker").character.Value!;
        var first = Model().Rig["tail"].Skin.tint;
        town.Look(1000).Click(Purple).Click("grow").Wait(0.5f).Click("green").Wait(1).Settle();
        var chosen = Model().Rig["hairWear"].Skin.tint;
        // Without this a button that did nothing would go unnoticed, as the old colour would be
        // found again just as well.
        Assert.NotEqual(first, chosen);

        // The file's name is the id by which she is looked up, and Single fails for no file as
        // well as for two.
        string id = Assert.Single(StorageManager.FilesIn("CharacterBehaviour/InSceneCreator/CC_Mermaid"));
        var twin = Made(town.KillAndRestart(), id);
        Assert.True(twin.Rig.HasTail);
        Assert.All(Figure.TailBones.Append("hairWear"), bone => Assert.Equal(chosen.ToHex(), twin.Rig[bone].Skin.tint.ToHex()));
    }

    [Fact]
    public void Every_part_of_a_monster_can_be_another_and_is_found_again()
    {
        const string Id = "CharacterBehaviour/InSceneCreator/MonsterHouse/00000000-0000-4000-8000-000000000001";
        var blue = Tint.Parse("#7CC4E8")!.Value;
        using var town = Fixtures.OpenRoom("\"fixed\": []");
        // Part("ears-bat", "LEar") gives monsters/ears-bat#LEar, and the loop at the end cuts the
        // bone out again behind the #.
        static string Part(string drawing, string bone) => $"monsters/{drawing}#{bone}";
        var database = town.Scene.gameplay.palette!.database;
        var monster = database.GetEmptyCustomCharacter(Id, town.Scene.Node, CreatorType.MONSTER);
        monster.ApplyFace(new(Part("head-cat", "head")));
        monster.ApplyUpperBody(new(Part("trunk-star", "Torso")));
        monster.ApplyHorn(new(Part("horns-one", "horn")));
        monster.ApplyEar(new(Part("ears-bat", "REar"), Part("ears-bat", "LEar")));
        string[] arms = ["RUHand", "RLHand", "RGlove", "LUHand", "LLHand", "LGlove"],
            legs = ["RULeg", "RLLeg", "RFoot", "LULeg", "LLLeg", "LFoot"];
        string Arm(int place) => Part("arms-striped", arms[place]);
        string Leg(int place) => Part("legs-duck", legs[place]);
        monster.ApplyHands(new(Arm(0), Arm(1), Arm(2), Arm(3), Arm(4), Arm(5)));
        monster.ApplyLegs(new(Leg(0), Leg(1), Leg(2), Leg(3), Leg(4), Leg(5)));
        monster.ApplySkinColor(new(blue));
        database.SaveCustomCharacter(monster);

        var found = Made(town.Restart(), Id);
        string[] parts =
        [
            Part("head-cat", "head"), Part("trunk-star", "Torso"), Part("horns-one", "horn"), Part("ears-bat", "LEar"),
            .. arms.Select((_, place) => Arm(place)), .. legs.Select((_, place) => Leg(place)),
        ];
        foreach (string part in parts)
        {
            string bone = part[(part.IndexOf('#') + 1)..];
            // The horn stays white where the other parts take the blue. Name and tint are compared
            // as pairs, so that a failure tells which part is meant.
            Assert.Equal((part, bone == "horn" ? Tint.White.ToHex() : blue.ToHex()),
                (found.Rig[bone].Skin.sprite!.Name, found.Rig[bone].Skin.tint.ToHex()));
        }
    }

    [Theory]
    [InlineData("aliens/alien-maker", "CC_Alien")]
    [InlineData("heroes/hero-maker", "CC_SuperHero")]
    [InlineData("jungle/villager-maker", "CC_Tribal")]
    public void Buttons_pressed_wildly_make_one_whole_person_who_is_there_tomorrow(string maker, string world)
    {
        // Two dollar signs make {{maker}} the hole and leave the single braces of the room as
        // text.
        using var town = Fixtures.OpenRoom($$""" "fixed": [{ "is": "{{maker}}", "at": [1000, 910] }] """);
        town.Look(1000);
        // Twelve presses 0.07 seconds apart, six of them green and the last one too, so one may
        // come while another is still at work. Still just one file may be there afterwards.
        foreach (string button in "green green grow green reset green grow grow green reset reset green".Split())
            town.Click(button).Wait(0.07f);
        town.Wait(1).Settle();
        string id = Assert.Single(StorageManager.FilesIn($"CharacterBehaviour/InSceneCreator/{world}"));
        CharacterBehaviour InTheRoom() =>
            (CharacterBehaviour)Assert.Single(town.Scene.gameplay.paletteObjects, someone => someone.PreferredGuid == id);
        string LooksOf(CharacterBehaviour someone)
        {
            var bones = "head shirt RUHand lowerBody RFoot hairWear cape eyeWear".Split().Select(bone => someone.Rig[bone]);
            string sprites = string.Join(", ", bones.Select(bone => $"{bone.Skin.sprite} {bone.Cloth.sprite}"));
            return $"{someone.PrefabGuid} {someone.Height} {sprites}";
        }
        string looks = LooksOf(InTheRoom());
        // Two people without clothes would look alike too, so something has to be worn before
        // looks are compared.
        Assert.NotNull(InTheRoom().Rig["shirt"].Cloth.sprite);
        town.Drag(InTheRoom()).ToAFreeSpot().KillAndRestart().Settle();
        Assert.Equal(looks, LooksOf(InTheRoom()));
    }

    [Fact]
    public void A_hero_begins_with_sign_and_mask_and_flies_on_in_the_cape_that_was_chosen()
    {
        using var town = Fixtures.OpenRoom(""" "fixed": [{ "is": "heroes/hero-maker", "at": [1000, 910] }] """);
        InSceneCharacterCreator Machine() => town.Find<InSceneCharacterCreator>("hero-maker");
        string? On(string bone) => Machine().character.Value!.Rig[bone].Cloth.sprite?.Name;
        string? sign = On("shirt"), cape = On("cape");
        Assert.Equal(("heroes/top-cloud#shirt", "heroes/cape-kite#cape"), (sign, cape));
        // The argument is evaluated after the calls to its left, so index 4 is the fifth picture
        // of the cape page and not of the page before.
        town.Look(1000).Click("Cape").Wait(0.5f).Click(Machine().itemContent.Node.GetAllBelow<Button>()[4]);
        Assert.Equal("heroes/cape-quilt#cape", On("cape"));
        town.Click("green").Wait(1).Settle().KillAndRestart().Settle();
        var hero = (CharacterBehaviour)Assert.Single(town.Scene.gameplay.paletteObjects);
        Assert.Equal(("heroes/top-cloud#shirt", "heroes/cape-quilt#cape"),
            (hero.Rig["shirt"].Cloth.sprite?.Name, hero.Rig["cape"].Cloth.sprite?.Name));
        town.Click("reset").Wait(1);
        Assert.Equal((sign, cape), (On("shirt"), On("cape")));
    }
}
