/*
 * Checks what a panel does to the room behind it while it opens, stands and leaves: touch,
 * scrolling, drawer, arrows, sounds, saving and whatever a finger carries just then. OpenRoom
 * builds the usual room from JSON, with a picture whose button calls the puzzle's Toggle. The
 * tests open a panel by that picture or by calling the panel directly, let time pass, and then
 * look at its "body", at what can be reached and at where the view stands. Several take a story of
 * the room first and compare it after a restart, so a panel must leave no trace in what is saved.
 */
using Wuvi.Kit.Panels;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Kit;

public class PanelTests
{
    /// <summary>The boat puzzle, with things and furniture behind where it opens.</summary>
    internal static Playtime OpenRoom(string panel = """ "growsFrom": "/picture" """, string room = "") => Fixtures.OpenRoom($$"""
        {{room}}
        "fixed": [{ "id": "picture", "is": "machines/puzzle-picture", "at": [170, 600], "IOPushButton": { "calls": "/puzzle.Toggle" } },
                  { "id": "puzzle", "is": "machines/boat-panel", "at": [3000, 0], "GamePanel": { {{panel}} } },
                  { "id": "second", "is": "arcade/cracker-panel", "at": [3000, 0] },
                  { "is": "apartment/chair", "at": [1300, 910] }, { "is": "apartment/lamp", "at": [800, 300] }],
        "things": [{ "is": "food/apple", "at": [1000, 1000] }, { "is": "kit/basket", "at": [1500, 1000] },
                   { "is": "toys/ball", "at": [150, 1050] }]
        """);

    static GamePanel Puzzle(Playtime town) => town.Find<GamePanel>("puzzle");

    [Theory]
    [InlineData(""" "growsFrom": "/picture" """)]
    [InlineData("")]
    public void It_comes_into_the_middle_of_the_view_wherever_that_is_and_its_close_button_sends_it_away(string how)
    {
        using var town = OpenRoom(how).Look(1500);
        town.Expect("puzzle").Hides("body");
        Puzzle(town).Open();
        town.Settle().Expect("puzzle").Shows("body");
        // The puzzle stands at 3000 in the room's data, so 1500 can only come from the view, which
        // Look has moved there.
        Assert.Equal(1500, SceneLayout.ToDrawing(town.Find<Collider>("puzzle").Bounds.Centre).X, 1f);
        Assert.True(town.Button("close-button").CentreInView is { X: > 1600, Y: < 300 });
        town.Click("close-button").Expect("puzzle").Hides("body");
        // Moving the apple shows that the room takes touches again once the panel is away.
        town.Drag("apple").To(1100, 1100).Expect("apple").At(1100, 1100);
    }

    [Fact]
    public void The_room_behind_it_can_be_neither_touched_nor_scrolled_until_it_has_left()
    {
        using var town = OpenRoom().Tap("picture");
        foreach (string name in (string[])["apple", "ball", "lamp", "picture"])
            Assert.Null(town.TryReach(town.Find<IObject>(name), toCarry: false));
        // Two ways to scroll are tried while the panel is up: a swipe, and a piece held close to
        // the right edge. The view must still be at 1024 when the panel has gone.
        town.Hand.Press(1900, 600).Slide(-900, 0).Lift();
        town.Drag("puzzle/sun").Finger.MoveTo(new(2040, 600), 10).Rest(2).Lift().Settle();
        Assert.Equal(1024, town.GoBack().Wait(1).LookingAt, 1f);
        // The control for the swipe above: with the panel away, 500 to the left takes the view
        // from 1024 past 1400. Without it, a room that cannot scroll at all would pass too.
        town.Hand.Press(1900, 300).Slide(-500, 0).Rest(0.3f).Lift();
        Assert.True(town.LookingAt > 1400);
    }

    [Fact]
    public void An_opener_that_is_still_touchable_closes_it_at_a_second_tap()
    {
        // The argument replaces the default settings, so this panel has no growsFrom. Without
        // stillTouchable the picture is out of reach while the panel is up, as the test before
        // shows.
        using var town = OpenRoom(""" "stillTouchable": ["/picture"] """);
        town.Tap("picture").Expect("puzzle").Shows("body");
        town.Tap("picture").Expect("puzzle").Hides("body");
    }

    [Fact]
    public void The_drawer_and_the_arrows_make_way_and_come_back()
    {
        // The room's text is put in ahead of "fixed" and therefore has to end in a comma.
        using var town = OpenRoom(room: """ "world": "Apartment", "storey": 9, """).OpenDrawer();
        var (handle, arrows) = (town.Drawer.toggleButton, town.Town.GameManager.floors.Node);
        town.Tap("picture").Wait(1);
        Assert.Equal((0, false), (town.Drawer.Openness, arrows.ActiveSelf));
        // The handle's place is asked for a widget, because a handle that is merely unseen could
        // still catch a finger there.
        Assert.Null(town.Stage.Pointers.WidgetAt(handle.CentreInView));
        town.GoBack().Wait(1).OpenDrawer();
        Assert.Equal((State.Visible, true), (town.Drawer.IsShowing, arrows.ActiveSelf));
    }

    /// <summary>
    /// After 0.2 seconds the panel may still be on its way in, after 2 it has had time to arrive.
    /// Back has to work in both states.
    /// </summary>
    [Theory]
    [InlineData(0.2f)]
    [InlineData(2)]
    public void Back_closes_it_and_pressed_twice_does_not_leave_the_room(float after)
    {
        using var town = OpenRoom();
        town.Tap(town.Find<IObject>("picture")).Wait(after).Town.OnBack();
        // The second press comes two ticks after the first, when the panel has hardly begun to
        // leave. It must be swallowed and not passed on to the room.
        town.Tick(2).Town.OnBack();
        town.Settle().Expect("puzzle").Hides("body");
        Assert.Equal(Fixtures.Room, town.SceneName);
        // With the panel gone, back leaves the room as usual, so the presses above have not used
        // it up.
        Assert.NotEqual(Fixtures.Room, town.GoBack().SceneName);
    }

    /// <summary>
    /// By its own numbers the shelf's box reaches from 560 to 700, so 300 lies above it, 680 inside
    /// and 800 beneath. The holder is once a surface and twice a basket, and none of them may catch
    /// the apple.
    /// </summary>
    [Theory]
    [InlineData("IEGroundSurface", 300)]
    [InlineData("IOBasket", 680)]
    [InlineData("IOBasket", 800)]
    public void What_another_finger_carries_when_it_opens_comes_down_in_the_room_and_not_on_the_panel(string holder, float height)
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "id": "picture", "is": "machines/puzzle-picture", "at": [1024, 700], "IOPushButton": { "calls": "/shop.Open" } },
                      { "is": "test/shop", "at": [3000, 0], "GamePanel": { "growsFrom": "/picture" } }],
            "things": [{ "is": "food/apple", "at": [1000, 1000] }]
            """, ("test/shop.json", $$"""
            { "drawing": "machines/boat-panel", "GamePanel": {}, "nodes": { "shelf": { "box": [100, 560, 500, 140], "{{holder}}": {} } } }
            """));
        var carried = town.Drag("apple", finger: 1).Over(600, height);
        town.Tap("picture");
        // The finger goes on by 200 after the panel has opened, yet the apple is expected at 600,
        // where it was before. It has thus left the finger at the opening and not at the lift.
        carried.Finger.Slide(200, 0).Lift();
        town.GoBack().Restart().Expect("apple").OnTheFloor().At(600, 920).IsWithinReach();
    }

    [Theory]
    [InlineData(0.2f, false)]
    [InlineData(0.2f, true)]
    [InlineData(2, false)]
    [InlineData(2, true)]
    public void Leaving_or_closing_the_window_while_it_is_up_keeps_the_room_as_it_was(float after, bool closesWindow)
    {
        using var town = OpenRoom();
        // Taken before the panel opens, so that neither the panel nor the piece moved on it may
        // show up in the comparison.
        var story = town.Story();
        town.Tap(town.Find<IObject>("picture")).Wait(after);
        // Pieces are only taken up once the panel rests. Over does not lift the finger, so the sun
        // is still in the hand when the room is saved and left.
        if (!Puzzle(town).IsMoving) town.Drag("puzzle/sun").Over(900, 900);
        town.Scene.Save();
        (closesWindow ? town.Restart() : town.LeaveAndReturn()).AssertStoryIs(story);
        town.Expect("puzzle").Hides("body");
        town.OpenDrawer().ShutDrawer().Drag("apple").Onto("basket").Expect("apple").In("basket");
    }

    [Fact]
    public void A_second_panel_lies_before_the_first_which_goes_on_when_that_has_left()
    {
        using var town = OpenRoom().Tap("picture");
        town.Find<GamePanel>("second").Open();
        Assert.Null(town.Settle().TryReach(town.Find<IObject>("puzzle/sun"), toCarry: true));
        town.Expect("second/collector").IsWithinReach();
        // The close button belongs to the panel in front. The first panel is then in use again and
        // still keeps the ball behind it out of reach.
        town.Click("close-button").Expect("puzzle/sun").IsWithinReach();
        Assert.Null(town.TryReach(town.Find<IObject>("ball"), toCarry: true));
    }

    [Fact]
    public void One_that_is_made_in_the_middle_of_play_works_and_destroyed_while_it_is_up_gives_the_room_back()
    {
        using var town = OpenRoom();
        var panel = town.Stage.Content.FindTemplate("machines/boat-panel")!.Instantiate(town.Scene.Node).Get<GamePanel>()!;
        panel.Open();
        town.Settle().Drag("boat-panel/sun").Onto("boat-panel/sunSlot").Expect("boat-panel/sun").In("boat-panel/sunSlot");
        // The panel is destroyed without being closed, so the room has to be freed by the
        // destruction itself.
        panel.Node.Destroy();
        town.Settle().OpenDrawer().Expect("apple").IsWithinReach();
    }

    [Fact]
    public void One_that_is_opened_behind_the_curtain_waits_for_it_and_leaves_the_arrows_behind()
    {
        using var town = OpenRoom(room: """ "world": "Apartment", "storey": 9, """);
        // The old room is kept to tell it from the new one, which has the same name. The arrows
        // are looked at again after the change, so their node must outlive the room.
        var (left, arrows) = (town.Scene, town.Town.GameManager.floors.Node);
        GameManager_2.LoadScene(town.SceneName, town.Town.GameManager.GameSceneData.ConfigurationOf(town.SceneName));
        // Open is called as soon as the new room exists, without letting the change of rooms
        // settle first.
        Puzzle(town.WaitUntil(() => town.Town.Scene is { } scene && scene != left, "the room is made again")).Open();
        town.Settle().Expect("puzzle").Shows("body");
        Assert.Equal((State.NA, false), (town.Drawer.IsShowing, arrows.ActiveSelf));
        Assert.Equal((State.Hidden, true), (town.GoBack().Drawer.IsShowing, arrows.ActiveSelf));
    }

    [Fact]
    public void Hidden_with_its_furniture_while_it_is_up_it_is_away_afterwards_and_comes_again()
    {
        using var town = OpenRoom();
        var game = town.Find<MiniGameController>("second");
        game.StartGame();
        // The parent is switched off and not the panel itself, so the panel gets no call to close.
        town.Settle().Node("second").Parent!.SetActive(false);
        game.Node.Parent!.SetActive(true);
        town.Settle().Expect("second").Hides("body");
        game.StartGame();
        town.Settle().Expect("second/collector").IsWithinReach();
    }

    [Fact]
    public void A_swipe_across_it_does_not_fling_the_room_when_it_has_left()
    {
        using var town = OpenRoom().Tap("picture");
        town.Town.OnBack();
        // The swipe falls into the time in which the panel leaves, and its 600 in 4 ticks are fast
        // enough for a fling. Two seconds later any such drift would show in the view.
        town.Wait(0.3f).Hand.Press(1500, 300).Slide(-600, 0, 4).Lift();
        Assert.Equal(1024, town.Wait(2).LookingAt, 1f);
    }

    [Fact]
    public void Neither_a_flying_drone_nor_the_switch_of_an_own_room_stays_in_front_of_it()
    {
        using var town = Town.Open("apartment/roof").Tap("drone");
        OpenOne();
        // Single also fails if a second loop, such as one of the drone's, is still heard.
        Assert.Equal("tune-sunshine", town.Ear.Loops.Single());
        // A greater Z lies further back.
        Assert.True(town.Node("drone").Position.Z > town.Node("boat-panel").Position.Z);

        town.GoBack().GoTo("own-room/room").Click("creatorSwitch");
        var controls = town.Button("creatorSwitch").Node.Parent!;
        OpenOne();
        Assert.False(controls.Visible);
        town.GoBack();
        Assert.True(controls.Visible);

        // Reads the scene at each call, so the same lines serve the roof and the own room.
        void OpenOne()
        {
            town.Stage.Content.FindTemplate("machines/boat-panel")!.Instantiate(town.Scene.Node).Get<GamePanel>()!.Open();
            town.Settle();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Three_wild_fingers_that_open_and_close_panels_lose_nothing_and_leave_nothing_stuck(bool mouse)
    {
        using var town = OpenRoom().UseMouse(mouse);
        // The fixed seed makes each run draw the same numbers, so a failure can be repeated.
        var (chance, panels) = (new Random(5), town.Scene.Node.GetAllBelow<GamePanel>(includeInactive: true));
        var stock = new Stock(town.KeepToTheRoom());
        // Keeps the random touches from opening the drawer.
        town.Drawer.toggleButton.interactable = false;
        for (int step = 0; step < 4000; step++)
        {
            // One step in 60 toggles a panel, about 67 times in 4000 steps, and does so whatever
            // the fingers are holding.
            if (chance.Next(60) == 0) panels[chance.Next(panels.Count)].Toggle();
            // Gathered anew at each step, because things move and panels bring their own widgets
            // and pieces with them.
            var targets = town.Scene.Objects.Where(thing => thing is not IOWrapper)
                .Select(thing => town.Scene.Camera.ToView(thing.TouchCollider.Bounds.Centre))
                .Concat(town.Scene.Node.GetAllBelow<Widget>().Select(widget => widget.CentreInView)).ToList();
            town.Fidget(chance, targets[chance.Next(targets.Count)]);
        }
        town.CalmDown();
        // What the ledger has entered is booked first, so that only unexplained gains and losses
        // count as errors.
        stock.Book(town.Scene.Ledger.Entries).AssertIs(town);
        // A foreground or a scroll lock left behind would keep the room out of use after the last
        // panel.
        Assert.Equal((null, false), (town.Scene.Foreground.Value, town.Scene.scrollingListner.lockX));
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
    }
}
