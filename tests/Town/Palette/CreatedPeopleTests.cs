/*
 * Checks that people made or painted by the child survive as records and are rebuilt from them.
 * Tests change a person through the Apply methods, save or restart, and bring her back from the
 * palette's database by guid. What she wears is then read from her rig and her wearables. Unused
 * slots, a nameless model and broken records mark the cases in which nobody may come into being.
 */
using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Characters.Wearables;
using Wuvi.Palette;
using Wuvi.Tests.Play.Characters;

namespace Wuvi.Tests.Play.Palette;

public class CreatedPeopleTests
{
    const string Star = "clothes/top-star#shirt";

    /// <summary>
    /// Gives Ana an outfit that covers several cases at once: a shirt without a right upper sleeve,
    /// a second hat over the first, and eyewear that does not exist. Tests rely on these exact
    /// choices.
    /// </summary>
    static CharacterBehaviour Painted(Playtime town)
    {
        var ana = town.Find<CharacterBehaviour>("ana");
        ana.ApplyShirt(new ShirtAsset(Star, rightUpperHandGuid: "none"));
        ana.ApplyHeadWear(new HeadWearAsset("clothes/hat-cap"));
        ana.ApplyHeadWear(new HeadWearAsset("clothes/hat-crown"));
        // An unknown guid leaves her without eyewear: her record says "none", and the glasses she
        // wore turn up in the town.
        ana.ApplyEyeWear(new EyeWearAsset("nothing/known"));
        ana.ApplyHairColor(new HairColorAsset(new Tint(0, 0, 1)));
        return ana;
    }

    [Fact]
    public void Somebody_whom_the_child_has_made_is_rebuilt_from_her_record_with_her_painted_outfit()
    {
        using var town = Town.Open(Fixtures.Room, PeopleTests.Flat("ana"));
        var ana = Painted(town);
        CustomAssetManager.SaveCustomizable(ana);
        string guid = ana.CustomizedGuid;
        Assert.Matches("^CharacterBehaviour/[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$", guid);
        Assert.Equal(guid, ana.GetCustomizableData().CustomizedGuid);
        // Of what she wore before, only the glasses were a thing of the town.
        Assert.Equal("glasses-round", Assert.Single(town.Things, thing => thing.Name is "hat-cap" or "glasses-round").Name);

        // Brings her back in another scene, so she has to be built from her record and not found
        // where she stood.
        var made = (CharacterBehaviour)town.GoTo(Fixtures.Workshop).Scene.gameplay.palette!.database.Bring(guid)!;
        var worn = made.wearablesData.ToJSON();
        // The missing sleeve must stay missing: "none" for the upper hand gives no sprite.
        Assert.Equal((Star, null), (made.Rig["shirt"].Cloth.sprite?.Name, made.Rig["RUHand"].Cloth.sprite));
        Assert.Equal(("clothes/hat-crown", "none"), (worn["headWear"].Text("guid"), worn["eyeWear"].Text("guid")));
        Assert.Equal((guid, new Tint(0, 0, 1)), (made.PreferredGuid, made.skinData.hairHandler.GetHairColor()));
        // Rebuilding may leave no second body wear behind, not even an inactive one.
        Assert.Single(town.Scene.Node.GetAllBelow<BodyWear>(includeInactive: true));
        Assert.NotEqual(worn["bodyWear"].Text("guid"), made.GetCustomizableNode()["wearables"]!["bodyWear"].Text("guid"));
    }

    [Fact]
    public void An_unused_slot_holds_an_empty_person_of_whom_nothing_is_written_until_she_is_made()
    {
        const string slot = "CharacterBehaviour/SLOT_1";
        using var town = Town.Open(Fixtures.Workshop);
        // Asked for anew at each use, because the scene is another one after a restart.
        CharacterDatabase Database() => town.Scene.gameplay.palette!.database;
        string? Shirt() => ((CharacterBehaviour)Database().Bring(slot)!).Rig["shirt"].Cloth.sprite?.Name;
        var made = (CharacterBehaviour)Database().Bring(slot)!;
        // Bringing somebody from an unused slot must not write a file. That happens when she is
        // saved.
        Assert.False(StorageManager.IsFileExist(slot));
        made.ApplyShirt(new ShirtAsset(Star));
        Database().SaveCustomCharacter(made);
        town.Restart();
        Assert.Equal(Star, Shirt());

        made = (CharacterBehaviour)Database().Bring(slot)!;
        // Passed by reference, because the reset may put another object in the variable.
        Database().ResetCustomCharacter(ref made, default, Vector2.One, CreatorType.HUMAN);
        town.Restart();
        Assert.Equal("clothes/underwear#shirt", Shirt());

        // Spoils the record while the town is down. She must then come up in her underwear, and
        // the unreadable text is kept beside it under the name ending in ".broken1".
        town.Restart(meanwhile: () => StorageManager.Write(slot, "{ oops"));
        Assert.Equal(("clothes/underwear#shirt", "{ oops"), (Shirt(), StorageManager.ReadNow(slot + ".broken1")));
    }

    [Fact]
    public void Somebody_from_an_unused_slot_who_is_dressed_in_a_room_is_there_tomorrow()
    {
        const string slot = "CharacterBehaviour/SLOT_2";
        using var town = Town.Open(Fixtures.Room, PeopleTests.Flat("mia", PeopleTests.Lying("clothes/cook")));
        var palette = town.Scene.gameplay.palette!;
        var blank = palette.database.Bring(slot)!;
        // Stands three units to the left of Mia, so that the clothes are dropped on the right
        // person.
        blank.Node.Position = town.Find<CharacterBehaviour>("mia").Position - Vector3.UnitX * 3;
        palette.TransferObjectToCurrentScene(blank);
        town.Drag("cook").Onto(blank).Restart();
        var dressed = (CharacterBehaviour)town.Scene.gameplay.Find(slot)!;
        Assert.Equal("clothes/suit-cook#shirt", dressed.Rig["shirt"].Cloth.sprite?.Name);
    }

    [Fact]
    public void A_model_without_a_name_is_reset_without_becoming_anybody()
    {
        using var town = Town.Open(Fixtures.Workshop);
        var database = town.Scene.gameplay.palette!.database;
        // Spawned straight from the template and not brought by the database, so she has no guid
        // of her own.
        var model = town.Scene.Spawn(town.Stage.Content.FindTemplate("creators/Creator_WUVI_2")!.Get<CharacterBehaviour>()!, default);
        model.ApplyShirt(new ShirtAsset(Star));
        var old = model;
        database.ResetCustomCharacter(ref model, Vector3.UnitX, Vector2.One, CreatorType.HUMAN);
        Assert.NotSame(old, model);
        Assert.Equal(("", "clothes/underwear#shirt"), (model.CustomizedGuid, model.Rig["shirt"].Cloth.sprite?.Name));
        Assert.DoesNotContain("", database.GetCustomCharactersTab().characters);
        // The reset must neither list her under an empty guid nor write a file for her.
        Assert.Empty(StorageManager.FilesIn("CharacterBehaviour"));
    }

    /// <summary>The machine puts her look into her own file, and leaves her state without it.</summary>
    [Fact]
    public void One_who_was_made_gets_her_own_skin_back_when_she_lets_go_of_a_wand_and_is_dressed_at_once_in_another_record()
    {
        const string id = "CharacterBehaviour/InSceneCreator/Spa/0f8fad5b-d9cb-469f-a165-70867728950e";
        var own = new Tint(0.2f, 0.4f, 1);
        using var town = Town.Open(Fixtures.Workshop);
        var database = town.Scene.gameplay.palette!.database;
        var model = (CharacterBehaviour)database.Bring("people/ana")!;
        model.ApplySkinColor(new SkinColorAsset(own));
        // The blue skin is part of the record handed over here, and this is the colour she has to
        // find again later.
        var made = database.GetEmptyCustomCharacter(id, town.Scene.Node, CreatorType.HUMAN, model.GetCustomizableNode());
        made.skinData.OnInstantiatedByCreator();
        database.AddCustomCharacterGuid(id);
        Assert.Contains(id, database.GetTab(TabType.Created).characters);
        made.ChangeSkinColor(new Tint(0, 1, 0));
        town.Wait(6);
        made.ChangeSkinColorToOriginal();
        // The assertion is tried until it holds, as the skin need not be back at once.
        town.WaitUntil(() => Assert.Equal(own.ToHex(), made.skinData.bodyColorHandler.bodySkinColor.ToHex()));

        var sam = ((CharacterBehaviour)database.Bring("people/sam")!).GetCustomizableNode();
        made.SetCustomizableData(id, sam);
        // Compares the records as text, so a difference in the order of their entries would fail
        // too.
        Assert.Equal(sam["wearables"]!.ToJsonString(), made.wearablesData.ToJSON().ToJsonString());
        Assert.Equal(town.Find<CharacterBehaviour>("sam").Rig["shirt"].Cloth.sprite, made.Rig["shirt"].Cloth.sprite);
    }

    [Fact]
    public void A_creator_changes_what_a_hand_holds_at_once_and_tells_nobody()
    {
        using var town = Town.Open(Fixtures.Room, PeopleTests.Flat());
        var hand = town.Find<CharacterHand>("mia/RHand_Script");
        int told = 0;
        hand.OnChildAddedCallback += () => told++;
        // The cup replaces the ball in the hand, and neither change may call the callback.
        foreach (string thing in (string[])["toys/ball", "kit/cup"]) hand.ApplySword(new DraggableObjectAsset(thing));
        // Read before any time passes and compared a second later, so a thing that still glides
        // into the hand would be noticed.
        var place = hand.Child!.LocalPosition;
        town.Wait(1);
        Assert.Equal((place, "cup", 0), (hand.Child!.LocalPosition, hand.Child.Name, told));
        Assert.DoesNotContain(town.LogLines, line => line.Contains("Placed_On_Character"));
        town.Restart().Expect("newest cup").In("mia/RHand_Script");
    }

    [Fact]
    public void A_painted_outfit_that_is_taken_off_keeps_its_paint()
    {
        using var town = Town.Open(Fixtures.Room, PeopleTests.Flat("ana sam", PeopleTests.Lying("clothes/cook")));
        Painted(town).GetCustomizableNode();
        // The cook's clothes push the painted outfit off Ana, and it lies in the town as "sunny".
        // Sam puts it on after one restart and is checked after another, so the paint has to be
        // kept both off and on a person.
        town.Drag("cook").Onto("ana").Restart().Drag("newest sunny").Onto("sam").Restart();
        Assert.Equal(Star, town.Find<CharacterBehaviour>("sam").Rig["shirt"].Cloth.sprite?.Name);
    }

    /// <summary>
    /// The first three rows name themselves, name something that is no person, or cannot be parsed.
    /// The last two would make a person if they were read, but their guids lie outside the folder
    /// of people.
    /// </summary>
    [Theory]
    [InlineData("CharacterBehaviour/a", """{"PrefabGuid":"CharacterBehaviour/a"}""")]
    [InlineData("CharacterBehaviour/a", """{"PrefabGuid":"food/apple"}""")]
    [InlineData("CharacterBehaviour/a", "{ oops")]
    [InlineData("CharacterBehaviour/../a", """{"PrefabGuid":"people/ana"}""")]
    [InlineData("a.json", """{"PrefabGuid":"people/ana"}""")]
    public void A_record_that_makes_no_sense_or_lies_outside_the_store_makes_nobody(string guid, string record)
    {
        using var town = Town.Open(Fixtures.Workshop);
        StorageManager.Write(guid, record);
        Assert.Null(AssetLoader.instance.LoadAssetByGUID<IObject>(guid));
        CustomAssetManager.DestroyCustomizable(guid);
        // The senseless records inside the folder are gone at the end, while the two files outside
        // it must not be touched.
        Assert.Equal(guid != "CharacterBehaviour/a", StorageManager.IsFileExist(guid));
    }
}
