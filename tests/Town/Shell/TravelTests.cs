/*
 * Follows journeys between rooms and the data that steers them. The first tests play in a town:
 * doors, the back button, presses during a journey, a silent curtain and an unreadable scene. The
 * last two need no town and check how a configuration and the catalogue of scenes are read.
 */
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Shell;

public class TravelTests
{
    [Fact]
    public void The_door_leads_to_the_balcony_and_both_the_button_and_the_door_lead_back()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        Assert.Equal(Fixtures.Balcony, town.Tap("balcony-door").SceneName);
        Assert.Equal(Fixtures.Kitchen, town.GoBack().SceneName);
        Assert.Equal(Fixtures.Kitchen, town.Tap("balcony-door").Tap("kitchen-door").SceneName);
        // Returning through the door took the balcony out of the history instead of adding the
        // kitchen once more, so back now leads to the selection.
        Assert.Equal(SceneNames.SceneSelection, town.GoBack().SceneName);
        Assert.Equal(SceneNames.LevelSelectionScene, town.GoBack().SceneName);
        Assert.Equal((SceneNames.HomeScreen, false), (town.GoBack().SceneName, town.Town.GameManager.backButton.IsLive));
    }

    [Fact]
    public void Pressing_everything_during_a_journey_never_hangs_or_opens_two_scenes()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        var door = town.TryReach(town.Find<IObject>("balcony-door"), toCarry: false)!.Value;
        for (int press = 0; press < 400; press++)
        {
            town.Finger(press % 2).Press(door).Lift();
            // Home, board, selection and kitchen make a history of four, so back is pressed only
            // from a fifth entry, the balcony, and never leads out of the kitchen.
            if (press % 7 == 0 && town.Town.GameManager.HistoryCount > 4) town.Town.OnBack();
            Assert.True(town.Stage.Root.Children.Count <= 1 && town.Stage.Overlay.GetAllBelow<SceneTransition>().Count <= 1);
        }
        town.Settle().GoTo(Fixtures.Kitchen).Tap("balcony-door");
        Assert.Equal((Fixtures.Balcony, 5), (town.SceneName, town.Town.GameManager.HistoryCount));
        // Shows that the presses really caused journeys, without which the checks in the loop
        // would mean little.
        Assert.True(town.LogLines.Count(line => line.StartsWith("event Scene_Opened")) > 3);
    }

    [Fact]
    public void A_curtain_that_never_reports_does_not_keep_the_child_waiting_for_ever()
    {
        // This curtain has its component but nothing that animates it. That the ball can be
        // dragged afterwards shows that the room opened regardless.
        using var town = Town.Open(Fixtures.Workshop, Fixtures.Content(("shell/curtain.json", """{ "SceneTransition": {} }""")));
        town.Drag("ball").To(900, 1000).Expect("ball").At(900, 1000);
    }

    [Fact]
    public void A_scene_that_cannot_be_read_leaves_the_child_where_it_is()
    {
        using var town = Town.Open(Fixtures.Workshop, Fixtures.RoomWith(""" "fixed": [{ "is": "nothing", "at": [0, 0] }] """));
        // The journey fails, so the ball dragged here is the one in the workshop, which must still
        // be playable.
        town.GoTo(Fixtures.Room).Drag("ball").To(900, 1000).Expect("ball").At(900, 1000);
        Assert.Contains("no template \"test/nothing\"", Assert.Single(town.Errors));
        town.Errors.Clear();
        Assert.Equal(SceneNames.LevelSelectionScene, town.GoBack().SceneName);
    }

    /// <summary>
    /// An unnamed number is kept as the world's value, an unknown name becomes None, and the
    /// lower-case scene type is not recognised. For the flag, the number 0 reads as true but the
    /// text "FALSE" as false.
    /// </summary>
    [Theory]
    [InlineData("{}", IslandNames.None, SceneType.NONE, false)]
    [InlineData("""{"worldName":"Beach","nextSceneType":"GAME_SCENE","playMode":true}""", IslandNames.Beach, SceneType.GAME_SCENE, true)]
    [InlineData("""{"worldName":"17","nextSceneType":"scene_selection","playMode":0}""", (IslandNames)17, SceneType.NONE, true)]
    [InlineData("""{"worldName":"Atlantis","playMode":"FALSE"}""", IslandNames.None, SceneType.NONE, false)]
    public void A_configuration_is_read_leniently(string json, IslandNames world, SceneType type, bool playMode)
    {
        var config = JsonNode.Parse(json);
        Assert.Equal((world, type, playMode), (config.GetWorldName(), config.GetNextSceneType(), config.Flag("playMode")));
    }

    [Fact]
    public void The_catalogue_lists_a_place_from_its_lowest_storey_up()
    {
        // Storey -2 lies below the hall, so the added room must come first even though it joins
        // the catalogue's existing places.
        var catalogue = new GameSceneDataScriptable(Fixtures.RoomWith(""" "world": "Apartment", "storey": -2 """));
        Assert.Equal([Fixtures.Room, "apartment/hall", Fixtures.Kitchen],
            catalogue.scenesData[0].sceneName.Take(3).Select(entry => entry.sceneName));
    }
}
