/*
 * Builds small packages out of texts in memory and checks that a world can bring its scenes,
 * things, classes, sounds, clips, people and gifts without touching the shared ones. Sound and
 * Thing write the files, ToyShop puts a whole world together from them, and the narrower tests
 * pass a few files straight to Fixtures. The recurring question is whose class or sound a name
 * means when several packages have it. The last tests deal with broken recipes and with templates
 * that name each other in a circle, also when read by two threads at once.
 */
using Wuvi.Characters;
using Wuvi.Kit.Gadgets;
using Wuvi.OwnRooms;
using Wuvi.Shell.Gifts;
using Wuvi.Shell.Travel;
using Wuvi.Tests.Trial.Worlds.ToyShop;

namespace Wuvi.Tests.Content;

/// <summary>A made-up world, "toy-shop", that has nothing outside its own folders; docs/new-world.md is its recipe.</summary>
public class NewWorldTests
{
    const string Shop = "toy-shop/shop", Picture = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 480 340"><g id="body"><rect width="480" height="340" fill="#F26B5E"/></g></svg>
        """;

    /// <summary>
    /// Without more, the object ends in a comma, as in { "like": "ding", }, so these tests need a
    /// reader that accepts one.
    /// </summary>
    static (string, string) Sound(string path, string more = "") => (path + ".sound.json", $$"""{ "like": "ding", {{more}} }""");

    /// <summary>
    /// Gives each thing the same drawing, so that a case need only spell out the entries it is
    /// about.
    /// </summary>
    static (string, string) Thing(string path, string entries) => (path + ".json", $$"""{ "drawing": "food/apple", {{entries}} }""");

    /// <summary>
    /// Takes the last part of the namespace, which tells apart classes of the same name:
    /// Wuvi.Tests.Trial.Worlds.ToyShop gives "ToyShop".
    /// </summary>
    static string ClassOf(Node thing) => thing.Get<IObject>()!.GetType().Namespace!.Split('.')[^1];

    /// <summary>
    /// The files lean on each other, so a renamed one must be followed through the rest. For
    /// example, the clip "bow" plays "atishoo" at its start, which is a key of the sound "sneeze",
    /// and the merge of cart and wheel gives the wagon, which no scene places.
    /// </summary>
    static ContentLibrary ToyShop => LaterWorlds.LeftOut(
        (Shop + ".scene.json", """
            { "world": "Gym", "storey": 0, "width": 2048, "backdrop": "apartment/kitchen",
              "fixed": [{ "is": "radio", "at": [200, 500] }],
              "things": [{ "is": "tissue", "at": [300, 1050] }, { "is": "wheel", "at": [600, 1050] }, { "is": "cart", "at": [900, 1050] }],
              "people": [{ "is": "tilda", "at": [1400, 1100] }] }
            """),
        (Shop + "-tile.svg", Picture), ("toy-shop/street-house.svg", Picture),
        Thing("toy-shop/radio", """ "AudioSource": { "clip": "tune", "loop": true, "playOnAwake": true }, "IOSimple": {} """),
        ("toy-shop/tune.sound.json", """{ "like": "tune-shop" }"""), Sound("toy-shop/sneeze", """ "keys": ["atishoo"] """),
        Thing("toy-shop/tissue", """ "IOTissue": {} """), Thing("toy-shop/wheel", """ "IOSimple": {} """),
        Thing("toy-shop/cart", """ "IOSimple": {} """), Thing("toy-shop/wagon", """ "IOSimple": {} """),
        ("toy-shop/merges.json", """
            { "MergerScriptable": { "mergerItems": [
              { "guidA": "toy-shop/cart", "guidB": "toy-shop/wheel", "path": "toy-shop/wagon.json" }] } }
            """),
        ("toy-shop/tilda.json", """{ "like": "people/ana" }"""), ("toy-shop/ole.json", """{ "like": "people/finn" }"""),
        ("toy-shop/people.json", """
            { "CharacterPaletteData": { "island": "Gym", "femaleGUIDs": ["toy-shop/tilda"], "teenMaleGUIDs": ["toy-shop/ole"] } }
            """),
        ("toy-shop/human.clips.json", """
            { "wave": { "base": "Idle_Static", "length": 0.5, "face": "happy", "head.turn": 9, "next": "bow" },
              "bow": { "base": "wave", "loop": true, "events": [[0, "PlaySound", "atishoo"]] } }
            """),
        ("toy-shop/rewards.json", """{ "RewardList": { "rewardItemsGUIDs": ["toy-shop/wheel"] } }"""),
        ("toy-shop/furniture.json", """{ "SceneCreatorPaletteData": { "wallDecor": ["toy-shop/radio"] } }"""),
        ("toy-shop/moved.json", """{ "toy-shop/trolley": "toy-shop/cart" }"""),
        ("toy-shop/signs.texts.csv", "Key~English\n1~Text\ntoy-shop open~Open"));

    [Fact]
    public void A_world_brings_all_that_it_needs_in_its_own_folders()
    {
        // One town runs through the whole test, and the steps build on each other: the street
        // leads to the world, the world to the shop, and only there are the tissue, the wheel and
        // the people.
        using var town = Town.Open(SceneNames.LevelSelectionScene, ToyShop);
        Assert.StartsWith("toy-shop/street-house", town.Find<SpriteRenderer>("Gym").sprite!.Name);
        Assert.StartsWith("toy-shop/shop-tile", town.Tap("Gym").Node("shop/picture").Get<SpriteRenderer>()!.sprite!.Name);
        Assert.Contains("tune", town.Tap("shop").Wait(3).Ear.Loops);

        Assert.Equal(IOTissue.Kind, town.Tap("tissue").Heard("sneeze", times: 1).Find<IOTissue>("tissue").id);
        // The restart between the merge and the check shows that the wagon is kept in what is
        // saved, not just in the running scene.
        town.Drag("wheel").Onto("cart").Restart().Wait(3).Expect("wagon").OnTheFloor();

        var tilda = town.Find<CharacterBehaviour>("tilda");
        tilda.SetCharacterAnimation("toy-shop/wave", -1);
        // "wave" lasts half a second and names "bow" as next, so after one second the looping
        // "bow" must be on, and its event at 0 must have been heard.
        Assert.Equal("toy-shop/bow", town.Wait(1).Heard("sneeze").Find<CharacterBehaviour>("tilda").animator.CurrentClip);
        // The plain name still means the shared clip, which goes on to Idle_Static; the shop's
        // clip of the same name goes on to "bow" and is reached only with its folder.
        Assert.Equal("Idle_Static", tilda.animator.clips.Clips["wave"].Next);
        // The world's own boy comes before the shared one.
        Assert.Equal(["ole", "finn"], town.Browse("boys").InDrawer.Take(2).Select(someone => someone.Name));

        var gifts = town.Stage.Content.FindTemplate("gifts/rewards")!.Get<RewardList>()!;
        // The shop's gift joins the daily ones without pushing the first day's gift from its
        // place.
        Assert.Equal("clockwork-mouse", gifts.Daily(1).Name);
        Assert.Contains("toy-shop/wheel", gifts.AllDaily);
        // The moved list turns the old name into the new one, so the template found bears the GUID
        // of the cart.
        Assert.Equal("toy-shop/cart", town.Stage.Content.FindTemplate("toy-shop/trolley")!.Guid);
        var texts = town.Town.Plugin.Localization;
        Assert.Equal(("Open", "Yes"), (texts.GetText("toy-shop open", ""), texts.GetText("yes", "")));
    }

    [Fact]
    public void Its_furniture_follows_the_own_rooms_in_their_drawer()
    {
        using var town = Town.Open("own-room/room", ToyShop);
        town.Click("Camera/toggleButton").Click("Camera/WALLDECOR").Wait(2);
        var previews = town.Find<CreatorContent>("Camera/content").wrappers;
        Assert.Equal("shows/mirror-ball", previews[0].container.guid);
        // Single also fails if the radio is offered twice. The radio's own file says nothing of a
        // wall mount; it is only listed under wallDecor.
        Assert.True(previews.Single(shown => shown.container.guid == "toy-shop/radio").GetNewInstance(default).isWallMount);
    }

    /// <summary>
    /// The bakehouse has no IOTissue of its own, so the bare name means the shared one in Bath,
    /// unless a folder is written in front. In the last two cases a class name stands beside
    /// "like": the toy shop's own class replaces the inherited one, while the bakehouse only adds
    /// settings to the class that it inherits.
    /// </summary>
    [Theory]
    [InlineData("toy-shop", """ "IOTissue": {} """, "ToyShop")]
    [InlineData("bakehouse", """ "IOTissue": {} """, "Bath")]
    [InlineData("toy-shop", """ "Bath.IOTissue": {} """, "Bath")]
    [InlineData("bakehouse", """ "ToyShop.IOTissue": {} """, "ToyShop")]
    [InlineData("toy-shop", """ "like": "bath/tissue" """, "Bath")]
    [InlineData("toy-shop", """ "like": "bath/tissue", "IOTissue": {} """, "ToyShop")]
    [InlineData("bakehouse", """ "like": "toy-shop/tissue", "IOTissue": { "isStatic": true } """, "ToyShop")]
    public void A_class_name_means_that_of_the_package_which_writes_it_else_the_shared_one(string package, string entries, string folder)
    {
        var content = Fixtures.Content(Thing("toy-shop/tissue", """ "IOTissue": {} """),
            (package + "/thing.json", $"{{ {entries}, \"box\": [0, 0, 9, 9] }}"));
        Assert.Equal(folder, ClassOf(content.FindTemplate(package + "/thing")!.Root));
    }

    [Fact]
    public void A_scene_sets_the_fields_of_the_class_that_a_thing_has_and_another_worlds_class_needs_its_folder()
    {
        var content = Fixtures.Content(Thing("bakehouse/top", "\n\"IOSpinningToy\": {}"), (Shop + ".scene.json", """
            { "width": 2048, "backdrop": "apartment/kitchen",
              "things": [{ "is": "bath/tissue", "at": [1, 1], "IOTissue": { "isWallMount": true } }] }
            """));
        // The scene lies in the toy shop, which has an IOTissue too, yet its entry sets the field
        // on the Bath class that the thing already has.
        var tissue = SceneLayout.Read(content, Shop).Arrivals[0].Original;
        Assert.Equal(("Bath", true), (ClassOf(tissue.Node), tissue.isWallMount));
        Assert.Equal("bakehouse/top.json:2: \"IOSpinningToy\" is another package's: write \"ToyShop.IOSpinningToy\"",
            Assert.Throws<ContentException>(() => content.FindTemplate("bakehouse/top")).Message);
    }

    /// <summary>
    /// The key is looked up in the package that wrote the setting or the class, then among the
    /// shared sounds. A bakehouse thing that is like the doll therefore still sneezes, and "pick
    /// up" gives flour in the bakehouse but the shared pick-up in the toy shop.
    /// </summary>
    [Theory]
    [InlineData("toy-shop", """ "IOSimple": { "pickSound": "atishoo" } """, "sneeze")]
    [InlineData("bakehouse", """ "IOSimple": { "pickSound": "atishoo" } """, "flour")]
    [InlineData("bakehouse", """ "IOSimple": { "pickSound": "toy-shop/atishoo" } """, "sneeze")]
    [InlineData("bakehouse", """ "like": "toy-shop/doll" """, "sneeze")]
    [InlineData("bakehouse", """ "IOSimple": { "pickSound": "pick up" } """, "flour")]
    [InlineData("toy-shop", """ "IOSimple": { "pickSound": "pick up" } """, "pick-up")]
    [InlineData("bakehouse", """ "ToyShop.IOSpinningToy": {} """, "sneeze")]
    [InlineData("bakehouse", """ "ToyShop.IOTissue": {} """, "sneeze")]
    public void A_thing_keeps_its_own_sound_in_a_world_that_has_another_under_the_same_key(string package, string entries, string heard)
    {
        // The cough holds both keys in a third package, so it would give away a lookup that goes
        // by anything but the thing's own origin.
        using var town = Fixtures.OpenRoom($$""" "things": [{ "is": "{{package}}/thing", "at": [500, 1050] }] """,
            Thing(package + "/thing", entries), Thing("toy-shop/doll", """ "IOSimple": { "pickSound": "atishoo" } """),
            Sound("toy-shop/sneeze", """ "keys": ["atishoo"] """), Sound("bakehouse/flour", """ "keys": ["atishoo", "pick up"] """),
            Sound("test/sneeze"), Sound("test/cough", """ "keys": ["atishoo", "pick up"] """), Sound("test/ding"));
        Assert.DoesNotContain("cough", town.Wait(3).Tap("thing").Heard(heard).Ear.Heard);
    }

    [Theory]
    [InlineData("""{ "like": "kazoo", "keys": ["toot"] }""", "test/whistle.sound.json:1: whistle: there is no recipe \"kazoo\"")]
    [InlineData("""{ "like": "tune-shop", "keys": ["toot"], "level": "loop" }""",
        "test/whistle.sound.json:1: whistle: an endless tune is of the level \"music\"")]
    [InlineData("{ \"like\": \"ding\",\n\"keys\": [\"toot\", \"bell\"] }",
        "test/whistle.sound.json:2: the key \"bell\" belongs to test/bell")]
    public void A_broken_recipe_or_a_key_taken_twice_in_a_package_is_told_and_all_else_still_sounds(string recipe, string told)
    {
        using var town = Fixtures.OpenRoom(""" "things": [{ "is": "pipe", "at": [500, 1050] }, { "is": "drum", "at": [900, 1050] }] """,
            Thing("test/pipe", """ "IOSimple": { "pickSound": "toot" } """),
            Thing("test/drum", """ "IOSimple": { "pickSound": "boom" } """),
            Sound("test/bell"), Sound("test/boom"), ("test/whistle.sound.json", recipe));
        // The drum comes first: the broken whistle has to stay silent about its fault until the
        // pipe asks for it, and then tell it exactly once.
        Assert.Empty(town.Wait(3).Tap("drum").Heard("boom").Errors);
        Assert.StartsWith(told, Assert.Single(town.Tap("pipe").Errors));
        town.Errors.Clear();
    }

    [Fact]
    public void A_hen_and_an_egg_may_name_each_other_also_when_threads_begin_at_both_ends()
    {
        // One pair might miss the moment when both threads are in the middle of a circle, so there
        // are many, each read for the first time in its turn.
        const int Pairs = 200;
        var content = Fixtures.Content([.. Enumerable.Range(0, Pairs).SelectMany(i => ((string, string)[])
        [
            Thing($"test/hen{i}", $$""" "NewGift": { "gift": ["egg{{i}}"] } """),
            Thing($"test/egg{i}", $$""" "ToyShop.IOSpinningToy": { "becomes": "test/hen{{i}}" } """),
        ])]);
        // Lets both threads begin each pair together, one at the hen and one at the egg. If one of
        // them fails, the other gives up after 20 seconds and leaves the loop.
        var together = new Barrier(2);
        Task Read(Action<int> check) => Task.Factory.StartNew(() =>
        {
            for (int i = 0; i < Pairs && together.SignalAndWait(TimeSpan.FromSeconds(20)); i++) check(i);
        }, TaskCreationOptions.LongRunning);

        // Each check goes once round the circle, from hen to egg to hen or the other way, so a
        // template handed out before its links are filled would show.
        var readers = Task.WhenAll(
            Read(i => Assert.Equal($"hen{i}",
                content.FindTemplate($"test/hen{i}")!.Get<NewGift>()!.gift[0].Get<IOSpinningToy>()!.becomes!.Name)),
            Read(i => Assert.Equal($"egg{i}", content.FindTemplate($"test/egg{i}")!.Get<IOSpinningToy>()!.becomes!.gift[0].Name)));
        // A deadlock ends here as a failed assertion and not as a run that hangs. The minute is
        // longer than the barrier's 20 seconds, so a failed check has time to end both tasks and
        // is then shown by the next line.
        Assert.True(SpinWait.SpinUntil(() => readers.IsCompleted, TimeSpan.FromSeconds(60)), "the threads wait for each other");
        Assert.Null(readers.Exception);
    }

    [Fact]
    public void A_mistake_in_a_circle_of_templates_is_told_with_its_place_from_either_end()
    {
        var content = Fixtures.Content(Thing("test/hen", """ "NewGift": { "gift": ["egg"] } """),
            Thing("test/egg", "\"NewGift\": { \"gift\": [\"hen\",\n\"chick\"] }"));
        foreach (string guid in (string[])["test/hen", "test/egg"])
        {
            var mistake = Assert.Throws<ContentException>(() => content.FindTemplate(guid));
            Assert.StartsWith("test/egg.json:2: there is no template", mistake.Message);
        }
    }
}
