using Wuvi.Characters;
using Wuvi.Characters.Wearables;
using Wuvi.Palette;
using Wuvi.Tests.Play.Characters;

namespace Wuvi.Tests.Play.Palette;

public class CreatedPeopleTests
{
    const string Star = "clothes/top-star#shirt";

    static CharacterBehaviour Painted(Playtime town)
    {
        var ana = town.Find<CharacterBehaviour>("ana");
        ana.ApplyShirt(new ShirtAsset(Star, rightUpperHandGuid: "none"));
        ana.ApplyHeadWear(new HeadWearAsset("clothes/hat-cap"));
        ana.ApplyHeadWear(new HeadWearAsset("clothes/hat-crown"));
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
        Assert.DoesNotContain(town.Things, thing => thing.Name is "hat-cap" or "glasses-round");

        var made = (CharacterBehaviour)town.GoTo(Fixtures.Workshop).Scene.gameplay.palette!.database.Bring(guid)!;
        var worn = made.wearablesData.ToJSON();
        Assert.Equal((Star, null), (made.Rig["shirt"].Cloth.sprite?.Name, made.Rig["RUHand"].Cloth.sprite));
        Assert.Equal(("clothes/hat-crown", "none"), (worn["headWear"].Text("guid"), worn["eyeWear"].Text("guid")));
        Assert.Equal((guid, new Tint(0, 0, 1)), (made.PreferredGuid, made.skinData.hairHandler.GetHairColor()));
        Assert.Single(town.Scene.Node.GetAllBelow<BodyWear>(includeInactive: true));
        Assert.NotEqual(worn["bodyWear"].Text("guid"), made.GetCustomizableNode()["wearables"]!["bodyWear"].Text("guid"));
    }

    [Fact]
    public void An_unused_slot_holds_an_empty_person_who_keeps_what_she_is_given_until_she_is_reset()
    {
        const string slot = "CharacterBehaviour/SLOT_1";
        using var town = Town.Open(Fixtures.Workshop);
        CharacterDatabase Database() => town.Scene.gameplay.palette!.database;
        string? Shirt() => ((CharacterBehaviour)Database().Bring(slot)!).Rig["shirt"].Cloth.sprite?.Name;
        var made = (CharacterBehaviour)Database().Bring(slot)!;
        made.ApplyShirt(new ShirtAsset(Star));
        Database().SaveCustomCharacter(made);
        town.Restart();
        Assert.Equal(Star, Shirt());

        made = (CharacterBehaviour)Database().Bring(slot)!;
        Database().ResetCustomCharacter(ref made, default, Vector2.One, CreatorType.HUMAN);
        town.Restart();
        Assert.Equal("clothes/underwear#shirt", Shirt());

        town.Restart(meanwhile: () => StorageManager.Write(slot, "{ oops"));
        Assert.Equal(("clothes/underwear#shirt", "{ oops"), (Shirt(), StorageManager.ReadNow(slot + ".broken1")));
    }

    [Fact]
    public void A_painted_outfit_that_is_taken_off_keeps_its_paint()
    {
        using var town = Town.Open(Fixtures.Room, PeopleTests.Flat("ana sam", PeopleTests.Lying("clothes/cook")));
        Painted(town).GetCustomizableNode();
        town.Drag("cook").Onto("ana").Restart().Drag("sunny").Onto("sam").Restart();
        Assert.Equal(Star, town.Find<CharacterBehaviour>("sam").Rig["shirt"].Cloth.sprite?.Name);
    }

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
        Assert.Equal(guid != "CharacterBehaviour/a", StorageManager.IsFileExist(guid));
    }
}
