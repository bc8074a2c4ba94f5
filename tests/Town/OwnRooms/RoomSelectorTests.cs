/*
 * Visits the board of the child's own rooms and checks when a room counts as begun. A visit gives
 * its tile a photograph and a reset button, and a reset takes both away again. The helpers read
 * these two signs from the board, so they work only while it is shown.
 */
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.OwnRooms;

/// <summary>The board with the child's own rooms: each is furnished for itself, and only a grown-up can begin one anew.</summary>
public sealed class RoomSelectorTests : IDisposable
{
    const string Reset = "reef/resetButton";

    readonly Playtime town = Town.Open(SceneNames.LevelSelectionScene);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Each_own_room_begins_with_things_of_its_own_and_no_arrow_leads_past_its_photograph()
    {
        town.Tap("SceneCreator");
        HashSet<string> starts = [];
        foreach (string room in (string[])["room", "reef", "night"])
        {
            Assert.False(HasReset(room));
            // Add returns false for a duplicate, so two rooms that begin with the same things fail
            // here.
            Assert.True(starts.Add(string.Join(' ', town.Tap(room).Things.Select(thing => thing.Name).Order())));
            Assert.False(town.Town.GameManager.Node.FindDeepChild("floors")!.ActiveInTree);
            GoBackToTheBoard();
            Assert.Equal((true, $"custom_rooms/{room}.png"), (HasReset(room), PictureOf(room)));
        }
    }

    [Fact]
    public void Only_a_grown_up_begins_a_room_anew_and_whoever_was_in_it_waits_in_the_drawer_with_what_they_hold()
    {
        var first = town.Tap("SceneCreator").Tap("reef").Story();
        town.Click("Camera/creatorSwitch").Invite("people/mia").Drag("duck").Onto("mia/RHand_Script").Drag("mia").ToAFreeSpot();
        GoBackToTheBoard();

        // Neither Cancel nor the year 2022 may reset the room. The button must still be there
        // after the restart.
        town.Click(Reset).Click("Cancel").Click(Reset).Click("Yes").TypeYear(2022).Town.OnBack();
        town.Wait(1).Restart().GoTo(SceneNames.LevelSelectionScene).Tap("SceneCreator");
        Assert.True(HasReset("reef"));

        town.Click(Reset).Click("Yes").TypeYear(1990).TypeYear(1990);
        Assert.False(HasReset("reef"));
        Assert.StartsWith("own-room/reef-tile", PictureOf("reef"));
        // The reset also has to remove the stored files.
        Assert.Empty(Directory.GetFiles(Path.Combine(town.Folder, "Storage", "custom_rooms")));
        town.Tap("reef").AssertStoryIs(first);
        // One duck belongs to the renewed room, and the other is still in Mia's hand.
        Assert.Equal(2, town.Click("Camera/creatorSwitch").Take("mia").ToAFreeSpot().HowMany("duck"));
    }

    bool HasReset(string room) => town.Node($"{room}/resetButton").ActiveInTree;

    string PictureOf(string room) => town.Node(room + "/picture").Get<SpriteRenderer>()!.sprite!.Name;

    void GoBackToTheBoard() =>
        town.GoBack().WaitUntil(() => town.SceneName == SceneNames.SceneSelection, "the board is back").Settle();
}
