/*
 * Plays the way from the street of houses over a world's board of tiles into a room and back.
 * Town.Open starts a game in a named scene, taps, swipes and GoBack lead on from there, and
 * SceneName and LookingAt tell where the player ended up. Scenes made by Room are laid over the
 * content to give worlds a house or to vary their storeys. The last two tests turn to switches
 * between scenes, by a button and by an IOSceneSwitch that carries parcels.
 */
using Wuvi.Shell.Boards;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Shell;

public class BoardTests
{
    /// <summary>
    /// The names come in the order of the scene's object list, and the tests compare that order
    /// too.
    /// </summary>
    static IEnumerable<string> Tiles<T>(Playtime town) => town.Scene.Objects.Where(tile => tile is T).Select(tile => tile.Name);

    static string PictureOf(Playtime town, string tile) => town.Node(tile + "/picture").Get<SpriteRenderer>()!.sprite!.Name;

    /// <summary>
    /// The two dollar signs make double braces the placeholders, so the single braces stay part of
    /// the JSON.
    /// </summary>
    static (string, string) Room(string name, string entries) =>
        ($"test/{name}.scene.json", $$"""{ "width": 2048, "backdrop": "apartment/kitchen", {{entries}} }""");

    [Fact]
    public void A_run_that_begins_on_a_worlds_board_shows_the_apartments_rooms_with_the_street_behind_it()
    {
        using var town = Town.Open(SceneNames.SceneSelection);
        Assert.Contains(town.Scene.Objects, tile => tile.Name == "kitchen");
        Assert.Equal(SceneNames.LevelSelectionScene, town.GoBack().SceneName);
    }

    [Fact]
    public void Before_a_worlds_house_the_street_shows_the_way_back()
    {
        using var town = Town.Open(SceneNames.LevelSelectionScene).Tap("Gym");
        town.Hand.Press(1000, 1050).Lift();
        Assert.True(GameManager_2.Instance.backButton.Node.Flourish.Stretch.X > 1);
        // Pulled at a picture or beside it, the street goes on to the next house.
        float there = town.GoBack().LookingAt;
        // The finger pulls only 400 to the left, yet the street must end 790 further on, because
        // it does not stop between two houses.
        town.Tap("Gym").Hand.Press(1100, 700).Slide(-400, 0).Lift();
        Assert.Equal(SceneNames.LevelSelectionScene, town.Wait(5).SceneName);
        Assert.Equal(there + 790, town.LookingAt, 1f);
    }

    [Theory]
    [InlineData("next-sign"), InlineData("previous-sign")]
    public void The_signposts_at_the_streets_ends_swing_and_are_heard_at_a_tap(string sign)
    {
        using var town = Town.Open(SceneNames.LevelSelectionScene).Tap(sign);
        town.Expect(sign).Plays("tap");
        town.Wait(0.1f).Heard("boing");
    }

    [Fact]
    public void Who_has_begun_in_a_room_comes_out_before_its_worlds_house()
    {
        using var town = Town.Open("playground/playground");
        town.GoBack().GoBack();
        Assert.True(town.Scene.IsInsideCamera(town.Node("Playground").Position.AsVector2()));
    }

    [Fact]
    public void A_house_opens_its_board_a_tile_its_room_and_back_leads_home_step_by_step()
    {
        using var town = Town.Open(SceneNames.LevelSelectionScene);
        // The apple is put in a new place so that the second visit can prove the kitchen was kept
        // while its board was open.
        town.Tap("Apartment").Tap("kitchen").Drag("apple").To(900, 1100);
        Assert.Equal(SceneNames.SceneSelection, town.GoBack().SceneName);
        town.Tap("kitchen").Expect("apple").At(900, 1100);
        Assert.Equal("apartment/hall", town.GoBack().Tap("house").SceneName);
        // From the hall, three steps back lead over the board and the street to the home screen.
        Assert.Equal(SceneNames.HomeScreen, town.GoBack().GoBack().GoBack().SceneName);
        // Walking through the boards must leave no saved file of their own behind.
        Assert.Empty(Directory.GetFiles(town.Folder, "boards*", SearchOption.AllDirectories));
    }

    [Fact]
    public void With_all_forty_worlds_the_street_is_swiped_to_its_last_house_and_is_found_there_again()
    {
        // None and Recent_Characters are names in the enum without a house, so they are taken out
        // before the count of 40.
        var worlds = Enum.GetNames<IslandNames>().Except([nameof(IslandNames.None), nameof(IslandNames.Recent_Characters)]).ToList();
        // One room with a storey for each name is enough to give that world its house.
        using var town = Town.Open(SceneNames.LevelSelectionScene,
            LaterWorlds.LeftOut([.. worlds.Select(world => Room(world, $""" "world": "{world}", "storey": 9 """))]));
        Assert.Equal(40, worlds.Count);
        Assert.Equal(worlds, Tiles<WorldSelectionItem>(town));
        Assert.StartsWith("boards/police-station-house", town.Find<SpriteRenderer>("PoliceStation").sprite!.Name);

        // As a small hand flicks.
        void Flick(float way) => town.Hand.Press(1024 - way / 2, 600).Slide(way, 0, 9).Lift().Wait(3);
        // A flick of -700 is pressed at 1374 and lifted at 674, centred on the middle of the view.
        for (int flick = 0; flick < 6; flick++) Flick(-700);
        float end = town.LookingAt;
        Assert.True(town.Scene.IsInsideCamera(town.Node("CC_Mermaid").Position.AsVector2()));
        Assert.Equal("boards/tile", PictureOf(town.Tap("CC_Mermaid"), "CC_Mermaid"));
        // The way back must find the street where it was left, at its far end, and not at its
        // beginning.
        Assert.Equal(end, town.GoBack().LookingAt, 1f);
        Assert.Equal("test/CharacterCreator", town.Tap("CharacterCreator").SceneName);
    }

    [Fact]
    public void A_tap_on_the_rushing_street_only_stops_it()
    {
        using var town = Town.Open(SceneNames.LevelSelectionScene);
        // The second press comes 0.3 seconds after the lift, while the street still glides, so
        // lifting there must not count as a tap on a house.
        town.Hand.Press(1400, 600).Slide(-700, 0, 9).Lift().Wait(0.3f).Hand.Press(1024, 600).Lift();
        float place = town.LookingAt;
        // The expected place was read before the wait. On the right the two seconds pass first and
        // LookingAt is read afterwards, so a street that still drifted would be noticed.
        Assert.Equal((SceneNames.LevelSelectionScene, place), (town.Wait(2).SceneName, town.LookingAt));
        // Even when stopped on its way, the street comes to rest with a house under the middle of
        // the camera.
        Assert.Contains(town.Scene.Objects, thing => thing is WorldSelectionItem && thing.IsOverlapPoint(town.Scene.CameraPosition));
    }

    [Fact]
    public void Only_storeys_get_a_tile_and_the_last_of_many_can_be_reached()
    {
        // The room called secret has no storey and gets no tile. The other seven do, including the
        // one whose storey is 0.
        using var town = Town.Open("test/floor0", LaterWorlds.LeftOut(
        [
            Room("secret", """ "world": "Spa" """),
            .. Enumerable.Range(0, 7).Select(floor => Room($"floor{floor}", $""" "world": "Spa", "storey": {floor} """)),
        ]));
        Assert.Equal([.. Enumerable.Range(0, 7).Select(floor => $"floor{floor}"), "house"], Tiles<SceneSelectionItem>(town.GoBack()));
        Assert.Equal("test/floor6", town.Tap("floor6").SceneName);
    }

    [Fact]
    public void The_own_rooms_tile_shows_the_room_once_the_child_has_been_there()
    {
        using var town = Town.Open(SceneNames.LevelSelectionScene);
        // Until the first visit the tile shows a picture from the content, which has no .png in
        // its name.
        Assert.DoesNotContain(".png", PictureOf(town.Tap("SceneCreator"), "room"));
        Assert.True(town.Tap("room").Scene.IsCreateMode);
        town.GoBack().WaitUntil(() => town.SceneName == SceneNames.SceneSelection, "the board is back").Settle();
        Assert.Equal("custom_rooms/room.png", PictureOf(town, "room"));
    }

    [Fact]
    public void A_second_finger_opens_nothing()
    {
        using var town = Town.Open(SceneNames.LevelSelectionScene);
        // Fingers count from 0, so this is the second one, tapping the very spot at which the
        // house can be reached.
        town.Finger(1).Press(town.TryReach(town.Find<IObject>("Apartment"), toCarry: false)!.Value).Lift();
        Assert.Equal(SceneNames.LevelSelectionScene, town.Settle().SceneName);
    }

    [Fact]
    public void A_button_can_lead_straight_to_the_board_where_the_room_that_was_left_is_still_known()
    {
        using var town = Fixtures.OpenRoom(""" "fixed": [{ "is": "test/out", "at": [900, 500] }] """,
            ("test/out.json", """{ "drawing": "toys/ball", "Button": {}, "GM_Delegate": {} }"""));
        Assert.Equal(SceneNames.LevelSelectionScene, town.Click("out").SceneName);
        // Going straight to the board must not wipe out what is known of the room just left.
        Assert.Equal(new(IslandNames.None, "test_room", Fixtures.Room), town.Town.GameManager.currentSceneData);
    }

    [Fact]
    public void Parcels_wait_for_the_switch_and_then_lie_in_the_other_scene_once()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "test/hatch", "at": [900, 500] }],
            "things": [{ "is": "kit/bowl", "at": [400, 1100] }, { "is": "food/apple", "in": "bowl" }]
            """, ("test/hatch.json", """{ "drawing": "toys/ball", "IOSceneSwitch": {} }"""));
        var (hatch, bowl, apple) = (town.Find<IOSceneSwitch>("hatch"), town.Find<IObject>("bowl"), town.Find<IObject>("apple"));
        hatch.SendParcel(bowl);
        // The hatch has no target scene yet, so the parcel has to stay where it is.
        hatch.Switch();
        Assert.Contains(bowl, town.Things);

        // The same layout is built a second time and loaded with an empty save, which gives the
        // hatch a real scene to lead to.
        var other = town.Scene.Layout!.Instantiate(town.Stage);
        other.Run(other.OnSceneLoaded(new JsonObject()));
        (hatch.targetScene, hatch.spawnPoint) = (other, new Node("door", other.Node) { Position = new(30, -3, 0) });
        hatch.Switch();
        town.Wait(2);
        // The apple was never sent itself. It comes along because it lies in the bowl, which
        // leaves nothing in the first scene.
        Assert.Equal((0, other), (town.Things.Count, apple.GetISystem()));
        // The door stands at 30 and high above the ground, so the bowl may land up to 2 to its
        // left and must have come down within the two seconds.
        Assert.InRange(bowl.Position.X, 28, 30);
        Assert.True(bowl.Bottom <= other.mainGround.Top + 0.01f);

        // A parcel is delivered once. Moved away from the door, the bowl would be pulled back by a
        // second delivery.
        bowl.Position = bowl.Position.SetX(10);
        hatch.Switch();
        Assert.Equal(10, bowl.Position.X);
    }
}
