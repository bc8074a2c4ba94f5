/*
 * Tests that a room comes back as it was left after a restart, a sudden end, a newer version of
 * its content or damage to its files. A test changes the room through Playtime, restarts it, and
 * compares places, kinds and counts with those from before. Damage is done in the "meanwhile"
 * callback of Restart, between the old run and the new one. Many tests restart twice: the first
 * run has to cope with what it finds, and the second shows that what it then saved is sound.
 */
using System.Text.RegularExpressions;
using Wuvi.Characters.Parts;
using Wuvi.Kit.Cooking;
using Wuvi.Palette;
using Wuvi.Shell.Travel;
using Wuvi.Tests.Desktop;
using Wuvi.Tests.Play.Characters;

namespace Wuvi.Tests.Play.Core;

public class SavingTests
{
    const string Table = """ "fixed": [{ "is": "apartment/table", "at": [1000, 1104] }] """;
    /// <summary>
    /// Adds the apple to the fragment above, so both share the same table at the same place.
    /// </summary>
    const string TableWithApple = Table + """, "things": [{ "is": "food/apple", "in": "table" }] """;

    [Theory]
    [InlineData("balcony")]
    [InlineData("restart")]
    [InlineData("kill")]
    public void Everything_stands_as_it_was_left_open_doors_open(string how)
    {
        using var town = Town.Open(Fixtures.Kitchen);
        var story = town.Tap("fridge/door").Drag("apple").Onto("fridge/shelf").Drag("milk").To(700, 1000).Tap("radio").Story();
        // Three rounds, because an error that loses or adds a little each time may not show in the
        // first.
        for (int times = 0; times < 3; times++)
            _ = how switch { "balcony" => town.Tap("balcony-door").GoBack(), "restart" => town.Restart(), _ => town.KillAndRestart() };
        town.AssertStoryIs(story);
        town.Expect("fridge").Shows("leaf");
        Assert.Equal(["tune-home"], town.Ear.LoopsOfThings);
    }

    [Theory]
    [InlineData("closed")]
    [InlineData("lost the keyboard")]
    public void What_is_under_a_finger_at_that_moment_is_let_go_and_kept(string window)
    {
        using var town = Fixtures.OpenRoom(TableWithApple);
        // The apple is still held in the air here: the chain has no LetGo, so only the event below
        // can release it.
        town.Drag("apple").Over(300, 300);
        if (window == "closed") town.Town.OnClosing();
        else town.Town.OnFocusLost();
        // The town is killed and gets no further chance to save, so closing or losing the focus
        // must have written the file. The apple has dropped straight down: still at 300, but at
        // 920 and no longer at 300 in height.
        town.KillAndRestart().Expect("apple").At(300, 920);
    }

    [Theory]
    [InlineData("food/apple")]
    [InlineData("kit/basket")]
    public void What_is_used_up_in_the_moment_of_saving_does_not_come_back_after_a_power_cut(string thing)
    {
        using var town = Fixtures.OpenRoom($$""" "things": [{ "is": "{{thing}}", "at": [500, 1000] }] """);
        string name = thing.Split('/')[1];
        town.Find<IObject>(name).DestroySceneObject();
        // Saved at once, with no tick in between, so the file must not list a thing whose removal
        // may still be under way.
        town.Scene.Save();
        Assert.Equal(0, town.KillAndRestart().HowMany(name));
    }

    [Fact]
    public void The_file_has_the_agreed_keys_and_writing_it_changes_nothing()
    {
        using var town = Fixtures.OpenRoom(TableWithApple);
        // Writing twice must give the same text, or the act of saving would itself change the
        // room.
        Assert.Equal(town.Scene.ExportJSON().ToJsonString(), town.Scene.ExportJSON().ToJsonString());
        // Nothing here asks for a save, so the room has to have written its file by itself within
        // 31 seconds.
        var file = JsonNode.Parse(File.ReadAllText(town.Wait(31).SaveFile()))!;
        Assert.Equal(["items", "cameraPosition", "seen"], file.AsObject().Select(entry => entry.Key));
        // A raw string cannot begin or end with its own quote, so the outer quotes stand in the
        // pattern below. Numbers are text in the file, and y and z are negative.
        const string place = """pos_x":"[\d.]+","pos_y":"-[\d.]+","pos_z":"-[\d.]+""";
        Assert.Matches(
            $$"""^\{"name":"apple","guid":"food/apple","path":"food/apple.json","{{place}}","rot":\[0,0,0,1\]\}$""",
            file.Item("table").Part("top").Part("apple")!.ToJsonString());
    }

    [Fact]
    public void An_apple_behind_a_basket_does_not_end_in_it()
    {
        using var town =
            Fixtures.OpenRoom(""" "things": [{ "is": "food/apple", "at": [500, 1000] }, { "is": "kit/basket", "at": [900, 1100] }] """);
        // The basket is put down in front of the apple, so that their pictures overlap. The
        // restart must not take this for lying inside it.
        town.Drag("basket").To(500, 1020).Restart().Expect("apple").OnTheFloor();
    }

    [Fact]
    public void A_thing_that_its_holder_does_not_write_is_saved_loose()
    {
        using var town = Fixtures.OpenRoom(TableWithApple);
        var apple = town.Drag("apple").To(300, 1000).Find<IObject>("apple");
        // The wall is an odd parent that does not write what hangs on it. The apple must then be
        // saved as a loose thing and not be forgotten.
        apple.SetParent(town.Scene.Node.GetBelow<IEWall>());
        town.Restart().Expect("apple").At(300, 1000);
    }

    [Fact]
    public void Later_additions_reach_a_child_who_has_been_there_and_nothing_comes_twice()
    {
        using var town = Fixtures.OpenRoom(TableWithApple);
        // The next version still lists the apple on the table, but the child has already seen it
        // and moved it, so only the pear is new.
        town.Drag("apple").To(300, 1000).Restart(Fixtures.RoomWith(
            Table + """, "things": [{ "is": "food/apple", "in": "table" }, { "is": "food/pear", "in": "table" }] """));
        Assert.Equal(["apple", "pear"], town.Restart().Things.Select(thing => thing.Name).Order());
        town.Expect("apple").At(300, 1000);
    }

    [Fact]
    public void Whoever_moves_in_later_and_finds_her_chair_at_the_table_taken_stands_before_it_and_not_on_it()
    {
        // The extra text goes straight behind Ana in the list of people, so it has to begin with a
        // comma.
        static ContentLibrary Room(string more = "") => Fixtures.RoomWith($$"""
            "fixed": [{ "is": "restaurant/great-table", "at": [1500, 905] }],
            "people": [{ "is": "people/ana", "in": "great-table/seat2" }{{more}}]
            """);
        using var town = Town.Open(Fixtures.Room, Room());
        // Both are given seat2. Ana was saved there and keeps it, so Mia, who arrives later, has
        // to find a place on the floor.
        town.Restart(Room(""", { "is": "people/mia", "in": "great-table/seat2" }""")).Expect("ana").In("great-table/seat2");
        town.Expect("mia").OnTheFloor();
    }

    /// <summary>
    /// With an empty list the apple is still expected on the table, so the saved table outlives its
    /// removal from the room. In the last case a lamp has taken over the id "table", cannot hold
    /// the apple, and leaves it to the floor.
    /// </summary>
    [Theory]
    [InlineData(""" "fixed": [{ "is": "apartment/table", "at": [2000, 1050] }] """, true)]
    [InlineData(""" "fixed": [] """, true)]
    [InlineData(""" "fixed": [{ "id": "table", "is": "apartment/lamp", "at": [1000, 30] }] """, false)]
    public void When_the_next_version_moves_removes_or_replaces_the_table_the_apple_is_still_there(string next, bool isOnTable)
    {
        using var town = Fixtures.OpenRoom(TableWithApple);
        var apple = town.Restart(Fixtures.RoomWith(next)).Restart().Expect("apple").IsWithinReach();
        _ = isOnTable ? apple.On("table") : apple.OnTheFloor();
        Assert.Single(town.Things);
    }

    [Fact]
    public void Furniture_that_the_next_version_puts_elsewhere_takes_along_what_lies_on_it_as_it_lay()
    {
        using var town = Fixtures.OpenRoom($$"""
            {{Table}}, "things": [{ "is": "food/apple", "in": "table" }, { "is": "kit/plate", "in": "table" }]
            """);
        // The two are pulled 300 apart, which is 3 in world units. That is what the range at the
        // end checks, so that the comparison is not one of two zeros.
        town.Drag("apple").To(1150, 960).Drag("plate").To(850, 960);
        float Way() => town.Find<IObject>("apple").Position.X - town.Find<IObject>("plate").Position.X;
        float before = Way();
        // The table moves from 1000 to 2000. Only the distance between apple and plate is
        // compared, as both have to move along with it.
        town.Restart(Fixtures.RoomWith(""" "fixed": [{ "is": "apartment/table", "at": [2000, 1104] }] """)).Expect("apple").On("table");
        Assert.Equal(before, Way(), 0.01f);
        Assert.InRange(before, 2, 4);
    }

    [Fact]
    public void A_thing_that_cannot_be_rebuilt_is_kept_until_it_can_be()
    {
        using var town =
            Fixtures.OpenRoom(TableWithApple.Replace("food/apple", "quince"), ("test/quince.json", """{ "like": "food/pear" }"""));
        // The new content does not know the quince, so nothing is shown. The second restart proves
        // that saving in the meantime has not dropped the entry.
        Assert.Empty(town.Restart(Fixtures.RoomWith(Table)).Restart().Things);
        // moved.json names food/pear as the successor of the kept guid, and the thing reappears
        // where the quince lay.
        town.Restart(Fixtures.RoomWith(Table, ("moved.json", """{ "test/quince": "food/pear" }""")));
        town.Expect("pear").On("table");
    }

    [Fact]
    public void A_room_that_has_moved_is_found_as_it_was_left_with_everybody_in_it()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "food/apple", "at": [500, 1050] }], "people": [{ "is": "people/ana", "at": [900, 1050] }]
            """);
        town.Drag("apple").To(1400, 1000).Drag("ana").To(1700, 1050).Wait(1);
        // The room exists only under its new name, and moved.json leads from the old one to it.
        // The new room lists neither apple nor Ana, so both can come only from the old save.
        town.Restart(Fixtures.Content(("other/place.scene.json", """{ "width": 4096, "backdrop": "apartment/kitchen" }"""),
            ("moved.json", """{ "test/room": "other/place" }""")));
        town.Expect("apple").At(1400, 1000);
        town.Expect("ana").At(1700, 1050);
    }

    /// <summary>
    /// The cases are an empty text, one that is cut off, a wrong type, a misspelt key, an object
    /// without entries and a list instead of an object. The misspelt one also claims to have seen
    /// the apple, which must not keep it from the fresh room.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("""{"items":[{"guid":"food/pear","pos_x":"3""")]
    [InlineData("""{"items":7}""")]
    [InlineData("""{"itens":[{"guid":"food/pear"}],"seen":["apple"]}""")]
    [InlineData("{}")]
    [InlineData("[]")]
    public void A_broken_file_is_set_aside_and_the_room_begins_anew(string text)
    {
        using var town = Fixtures.OpenRoom(TableWithApple);
        // The file is replaced between the two runs, where the leaving town can no longer write
        // over it. The second restart shows that the fresh room is saved under the usual name.
        town.Restart(meanwhile: () => File.WriteAllText(town.SaveFile(), text)).Restart().Expect("apple").On("table");
        // The damaged text is kept letter for letter beside the new file.
        Assert.Equal(text, File.ReadAllText(town.SaveFile() + ".broken1"));
    }

    [Fact]
    public void One_bad_item_does_not_stop_the_others()
    {
        // The number and the null are not items at all, the pear has a word for its x, and one
        // guid leads to nothing. The duck has a bad rotation and a state of -7, and is expected in
        // state 1.
        const string items = """
            {"items":[7, null, {"guid":"food/pear","pos_x":"left"}, {"guid":"../../x"},
                      {"guid":"toys/duck","pos_x":"5","pos_y":"-5","pos_z":"0","rot":"up","state":"-7"}], "seen":["apple"]}
            """;
        using var town = Fixtures.OpenRoom(TableWithApple);
        town.Restart(meanwhile: () => File.WriteAllText(town.SaveFile(), items)).Restart().Expect("duck").OnTheFloor().InState(1);
        town.Expect("pear").IsWithinReach();
        // An item that cannot be built is carried over into the next save and not thrown away.
        Assert.Contains("../../x", File.ReadAllText(town.SaveFile()));
    }

    /// <summary>
    /// The lookarounds keep the text next to a match, so that for pos_x only the value is
    /// exchanged. The last quote is written as ["] because a raw string cannot end with its own
    /// quote.
    /// </summary>
    [Theory]
    [InlineData(Fixtures.Kitchen, """(?<="pos_x":)"[^"]*["]""", "1e38")]
    [InlineData(Fixtures.Kitchen, """(?<="pos_x":)"[^"]*["]""", "-1")]
    [InlineData(Fixtures.Kitchen, """(?<="pos_y":)"[^"]*["]""", "-900")]
    [InlineData(Fixtures.Kitchen, """(?<="pos_z":)"[^"]*["]""", "500")]
    [InlineData(Fixtures.Kitchen, """(?<="name":")""", @"\ud800")]
    [InlineData(Fixtures.Kitchen, "(?<=\")rot(?=\")", @"\udc00\\ud800")]
    [InlineData(Fixtures.Kitchen, "children", "chilbren")]
    [InlineData(Fixtures.Kitchen, """(?<=,)"(apple|bowl)"(?=,)""", "null")]
    [InlineData(Fixtures.Kitchen, "\"seen\"", "\"seem\"")]
    [InlineData("own-room/room", """(?<=,)"table"(?=,)""", "-1")]
    [InlineData("own-room/room", """(?<="pos_.":)"[^"]*["]""", "-1e38")]
    public void Damage_inside_the_files_loses_nothing_and_doubles_nothing(string scene, string pattern, string damage)
    {
        using var town = Town.Open(scene);
        // A sorted list of kinds: a lost or doubled thing changes it, but a thing that lies
        // elsewhere does not, as damaged places cannot be restored.
        List<string> Everything() => [.. town.Inventory().Select(thing => thing.PrefabGuid).Order()];
        var before = Everything();
        town.Restart(meanwhile: () =>
        {
            // The files are read completely before the first is written, and the pattern is tried
            // on them.
            var files = Directory.GetFiles(town.Folder, "*.json", SearchOption.AllDirectories).ToDictionary(file => file, File.ReadAllText);
            // If no file matched, nothing would be damaged and the test would pass for nothing.
            Assert.Contains(files.Values, text => Regex.IsMatch(text, pattern));
            foreach (var (file, text) in files) File.WriteAllText(file, Regex.Replace(text, pattern, damage));
        });
        Assert.Equal(before, Everything());
        Content.EveryScene.AssertAllIsInPlace(town);
        // A wild z from the file, such as 500, has to be brought back into the depth where things
        // can be seen and reached.
        Assert.All(town.Things, thing => Assert.InRange(thing.Position.Z, InteractiveSystem.DRAG_Z_ORDER, 8));
        Assert.True(town.Scene.Save());
        town.Restart();
        Assert.Equal(before, Everything());
    }

    [Fact]
    public void A_pile_of_plates_grows_only_as_high_as_can_be_saved_and_is_all_there_tomorrow_even_in_a_hand()
    {
        using var town = Town.Open(Fixtures.Room, PeopleTests.Flat("ana", PeopleTests.Lying("kit/plate")));
        var (bottom, top, count) = (town.Find<IObject>("plate"), town.Find<IObject>("plate"), 1);
        // The pile itself has to refuse a plate at some point. The limit of 520 only ends the loop
        // if it does not, and the range below then fails.
        for (; count < 520; count++)
        {
            var next = town.Scene.Spawn(AssetLoader.instance.LoadAssetByGUID<IObject>("kit/plate")!, top.Position);
            // The refused plate is not counted and stays in the room by itself.
            if (!next.OnHandleInteractor(top)) break;
            top = next;
        }
        Assert.InRange(count, 400, 500);
        // Finds the pile anew, because a restart builds new objects, and takes the plate with the
        // most plates below it. That passes over the one that was refused. It also sets bottom as
        // a side effect.
        int Piled() => (bottom = town.Things.MaxBy(thing => (thing.Name == "plate", thing.Node.GetAllBelow<IOPlateSimple>().Count))!)
            .Node.GetAllBelow<IOPlateSimple>().Count;
        town.Settle().Restart();
        Assert.Equal(count, Piled());
        // Uses the bottom that Piled has just found, so it must come after that call.
        Assert.True(town.Find<CharacterHand>("ana/LHand_Script").OnHandleInteractee(bottom));
        town.Settle().Restart();
        Assert.Equal(count, Piled());
    }

    [Theory]
    [InlineData("parts")]
    [InlineData("LHand_Script")]
    [InlineData("child")]
    [InlineData("children")]
    public void What_somebody_holds_under_a_damaged_key_comes_back_loose_and_once(string key)
    {
        using var town = Town.Open(Fixtures.Kitchen).Drag("bowl").Onto("ana/LHand_Script");
        List<string> Everything() => [.. town.Inventory().Select(thing => thing.PrefabGuid).Order()];
        var before = Everything();
        town.Expect("bowl").In("ana/LHand_Script");
        const string file = CharacterDatabase.CHARACTER_DATA_FILE;
        // The quotes belong to what is replaced, so "child" does not also hit "children". The key
        // is exchanged wherever it occurs in the file, and the values stay.
        town.Restart(meanwhile: () => StorageManager.Write(file, StorageManager.ReadNow(file)!.Replace($"\"{key}\"", "\"oops\"")));
        // The bowl has to be there once: neither lost with the key that held it, nor added again
        // as something the room is missing.
        Assert.Equal(before, Everything());
        town.Restart();
        Assert.Equal(before, Everything());
    }

    [Theory]
    // Its seats were taken for four more boats.
    [InlineData("beach/beach", "jet-boat")]
    [InlineData("playground/pitch", "gate")]
    public void Furniture_whose_id_is_damaged_stands_there_once(string room, string id)
    {
        using var town = Town.Open(room);
        // Inactive entities count too, so a hidden double would also be noticed.
        int Pieces() => town.Scene.Node.GetAllBelow<IEntity>(includeInactive: true).Count;
        int before = Pieces();
        // The slash of the room's name is an underscore in the file: beach/beach is kept in
        // beach_beach.json.
        string file = room.Replace('/', '_') + ".json";
        town.Restart(meanwhile: () =>
            StorageManager.Write(file, Regex.Replace(StorageManager.ReadNow(file)!, $"\"id\":(\\s*\"{id}\")", "\"oops\":$1")));
        Assert.Equal(before, Pieces());
        town.Restart();
        Assert.Equal(before, Pieces());
    }

    [Fact]
    public void Closed_at_any_moment_of_a_journey_the_story_is_whole()
    {
        using var town = Fixtures.OpenRoom(TableWithApple);
        // The number of ticks is also how far the journey gets before it is cut off, from 0 to 39.
        // The apple is put one further each round, from 300 to 339.
        for (int ticks = 0; ticks < 40; ticks++)
        {
            town.Drag("apple").To(300 + ticks, 1000);
            // The journey leads to the same room, so the old scene is left and a new one is built
            // while the town may be closed at any point between.
            GameManager_2.LoadScene(Fixtures.Room, town.Town.GameManager.GameSceneData.ConfigurationOf(Fixtures.Room));
            town.Tick(ticks).Town.OnClosing();
            // Killed after closing, so what is found comes from the save made in the middle of the
            // journey.
            town.KillAndRestart().Expect("apple").At(300 + ticks, 1000);
        }
    }
}
