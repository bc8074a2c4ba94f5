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
        Assert.Equal(1500, SceneLayout.ToDrawing(town.Find<Collider>("puzzle").Bounds.Centre).X, 1f);
        Assert.True(town.Button("close-button").CentreInView is { X: > 1600, Y: < 300 });
        town.Click("close-button").Expect("puzzle").Hides("body");
        town.Drag("apple").To(1100, 1100).Expect("apple").At(1100, 1100);
    }

    [Fact]
    public void The_room_behind_it_can_be_neither_touched_nor_scrolled_until_it_has_left()
    {
        using var town = OpenRoom().Tap("picture");
        foreach (string name in (string[])["apple", "ball", "lamp", "picture"])
            Assert.Null(town.TryReach(town.Find<IObject>(name), toCarry: false));
        town.Hand.Press(1900, 600).Slide(-900, 0).Lift();
        town.Drag("puzzle/sun").Finger.MoveTo(new(2040, 600), 10).Rest(2).Lift().Settle();
        Assert.Equal(1024, town.GoBack().Wait(1).LookingAt, 1f);
        town.Hand.Press(1900, 300).Slide(-500, 0).Rest(0.3f).Lift();
        Assert.True(town.LookingAt > 1400);
    }

    [Fact]
    public void An_opener_that_is_still_touchable_closes_it_at_a_second_tap()
    {
        using var town = OpenRoom(""" "stillTouchable": ["/picture"] """);
        town.Tap("picture").Expect("puzzle").Shows("body");
        town.Tap("picture").Expect("puzzle").Hides("body");
    }

    [Fact]
    public void The_drawer_and_the_arrows_make_way_and_come_back()
    {
        using var town = OpenRoom(room: """ "world": "Apartment", "storey": 9, """).OpenDrawer();
        var (handle, arrows) = (town.Drawer.toggleButton, town.Town.GameManager.floors.Node);
        town.Tap("picture").Wait(1);
        Assert.Equal((0, false), (town.Drawer.Openness, arrows.ActiveSelf));
        Assert.Null(town.Stage.Pointers.WidgetAt(handle.CentreInView));
        town.GoBack().Wait(1).OpenDrawer();
        Assert.Equal((State.Visible, true), (town.Drawer.IsShowing, arrows.ActiveSelf));
    }

    [Theory]
    [InlineData(0.2f)]
    [InlineData(2)]
    public void Back_closes_it_and_pressed_twice_does_not_leave_the_room(float after)
    {
        using var town = OpenRoom();
        town.Tap(town.Find<IObject>("picture")).Wait(after).Town.OnBack();
        town.Tick(2).Town.OnBack();
        town.Settle().Expect("puzzle").Hides("body");
        Assert.Equal(Fixtures.Room, town.SceneName);
        Assert.NotEqual(Fixtures.Room, town.GoBack().SceneName);
    }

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
        var story = town.Story();
        town.Tap(town.Find<IObject>("picture")).Wait(after);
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
        panel.Node.Destroy();
        town.Settle().OpenDrawer().Expect("apple").IsWithinReach();
    }

    [Fact]
    public void One_that_is_opened_behind_the_curtain_waits_for_it_and_leaves_the_arrows_behind()
    {
        using var town = OpenRoom(room: """ "world": "Apartment", "storey": 9, """);
        var (left, arrows) = (town.Scene, town.Town.GameManager.floors.Node);
        GameManager_2.LoadScene(town.SceneName, town.Town.GameManager.GameSceneData.ConfigurationOf(town.SceneName));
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
        town.Wait(0.3f).Hand.Press(1500, 300).Slide(-600, 0, 4).Lift();
        Assert.Equal(1024, town.Wait(2).LookingAt, 1f);
    }

    [Fact]
    public void Neither_a_flying_drone_nor_the_switch_of_an_own_room_stays_in_front_of_it()
    {
        using var town = Town.Open("apartment/roof").Tap("drone");
        OpenOne();
        Assert.Equal("tune-sunshine", town.Ear.Loops.Single());
        Assert.True(town.Node("drone").Position.Z > town.Node("boat-panel").Position.Z);

        town.GoBack().GoTo("own-room/room").Click("creatorSwitch");
        var controls = town.Button("creatorSwitch").Node.Parent!;
        OpenOne();
        Assert.False(controls.Visible);
        town.GoBack();
        Assert.True(controls.Visible);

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
        var (chance, panels) = (new Random(5), town.Scene.Node.GetAllBelow<GamePanel>(includeInactive: true));
        var stock = new Stock(town.KeepToTheRoom());
        town.Drawer.toggleButton.interactable = false;
        for (int step = 0; step < 4000; step++)
        {
            if (chance.Next(60) == 0) panels[chance.Next(panels.Count)].Toggle();
            var targets = town.Scene.Objects.Where(thing => thing is not IOWrapper)
                .Select(thing => town.Scene.Camera.ToView(thing.TouchCollider.Bounds.Centre))
                .Concat(town.Scene.Node.GetAllBelow<Widget>().Select(widget => widget.CentreInView)).ToList();
            town.Fidget(chance, targets[chance.Next(targets.Count)]);
        }
        town.CalmDown();
        stock.Book(town.Scene.Ledger.Entries).AssertIs(town);
        Assert.Equal((null, false), (town.Scene.Foreground.Value, town.Scene.scrollingListner.lockX));
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
    }
}

public class LoosePartTests
{
    /// <summary>A picture whose boat can be taken off, in a room with all that takes things.</summary>
    static Playtime OpenRoom(string part = """ "IOSimple": {} """, string takenBy = "") => Fixtures.OpenRoom($$"""
        "fixed": [{ "is": "test/board", "at": [300, 600], "nodes": { "boat": { "LoosePart": { "takenBy": [{{takenBy}}] } } } },
                  { "is": "apartment/chair", "at": [700, 910] }, { "id": "tray", "is": "kit/basket", "at": [1700, 700] }],
        "things": [{ "is": "kit/basket", "at": [1000, 1000] }, { "is": "kit/dustbin", "at": [1250, 1000] },
                   { "is": "food/apple", "at": [450, 1100] }],
        "people": [{ "is": "people/mia", "at": [1500, 1100] }]
        """, ("test/board.json", $$"""{ "drawing": "machines/puzzle-picture", "nodes": { "boat": { {{part}}, "LoosePart": {} } } }"""));

    [Theory]
    [InlineData(""" "IOSimple": {} """)]
    [InlineData(""" "IOBasket": {} """)]
    [InlineData(""" "IOHoverDrag": {} """)]
    public void No_seat_basket_bin_hand_or_floor_takes_it_and_it_goes_home(string part)
    {
        using var town = OpenRoom(part);
        var (boat, home) = (town.Find<IObject>("board/boat"), town.Node("board/boat").Position);
        foreach (var holder in ((string[])["chair", "basket", "dustbin", "mia/RHand_Script", "ground"]).Select(town.Find<IEntity>))
        {
            var carried = town.Look(0).Drag(boat).Over(holder);
            Assert.True(boat.IsOverlapAABB(holder));
            carried.LetGo();
            Assert.Equal((null, home), (boat.Parent, boat.Position));
        }
        Assert.DoesNotContain(boat, town.Things);
        Assert.DoesNotContain("wrong", town.Ear.Heard);
    }

    [Fact]
    public void It_is_in_no_file_neither_while_it_is_carried_nor_in_a_holder_that_may_take_it()
    {
        using var town = OpenRoom(""" "IOBasket": {} """, takenBy: "\"/tray\"");
        var home = town.Node("board/boat").Position;
        var carried = town.Drag("board/boat").Over(900, 500);
        Assert.DoesNotContain("\"boat\"", town.Scene.ExportJSON().ToJsonString());
        carried.Onto("tray").Expect("tray/boat").In("tray");
        Assert.DoesNotContain("\"boat\"", town.Scene.ExportJSON().ToJsonString());
        Assert.Equal(home, town.Restart().Node("board/boat").Position);
    }

    [Fact]
    public void On_a_panel_it_meets_nothing_of_the_room_behind()
    {
        using var town = PanelTests.OpenRoom().Tap("picture");
        town.Find<LoosePart>("puzzle/fish").takenBy.Add(town.Find<IEntity>("chair"));
        var (fish, home) = (town.Find<IObject>("puzzle/fish"), town.Node("puzzle/fish").Position);
        town.Drag(fish).Onto("chair");
        Assert.Equal((null, home), (fish.Parent, fish.Position));
    }

    [Fact]
    public void As_a_tool_on_a_panel_it_works_on_its_target_and_then_goes_home()
    {
        using var town = Fixtures.OpenRoom(""" "fixed": [{ "is": "test/bench", "at": [3000, 0] }] """, ("test/bench.json", """
            { "drawing": "machines/boat-panel", "GamePanel": {},
              "nodes": { "sunSlot": { "IOHoverTarget": { "seconds": 1, "calls": "Close" } },
                         "sun": { "IOHoverDrag": {}, "LoosePart": {} } } }
            """));
        var (bench, home) = (town.Find<GamePanel>("bench"), town.Node("bench/sun").LocalPosition);
        bench.Open();
        town.Settle().Drag("bench/sun").HoldOver("bench/sunSlot", 1.5f).LetGo().Expect("bench").Hides("body");
        Assert.Equal(home, town.Node("bench/sun").LocalPosition);
    }

    [Fact]
    public void Put_away_while_it_is_carried_it_comes_back_at_the_home_that_its_game_has_dealt_it()
    {
        using var town = PanelTests.OpenRoom().Tap("picture");
        var sun = town.Find<LoosePart>("puzzle/sun");
        var home = sun.Home += Vector3.UnitY;
        var carried = town.Drag("puzzle/sun").To(1000, 900).Drag("puzzle/sun").Over(900, 900);
        sun.Node.SetActive(false);
        carried.LetGo();
        sun.Node.SetActive(true);
        Assert.Equal(home, town.Settle().Node("puzzle/sun").LocalPosition);
    }

    [Fact]
    public void Whoever_goes_into_the_drawer_leaves_it_at_home_and_what_lies_in_it_is_there_tomorrow()
    {
        using var town = OpenRoom(""" "IOBasket": { "extraDropKinds": ["CHARACTER_HAND"] } """);
        var boat = town.Find<IObject>("board/boat");
        town.Drag("apple").Onto(boat).Expect("apple").In("board/boat");
        town.Drag(boat).Onto("mia/RHand_Script").PutBack("mia").ShutDrawer().Expect("apple").In("board/boat");
        Assert.Equal(1, town.Restart().HowMany("apple"));
    }

    [Fact]
    public void Carried_when_its_panel_closes_it_is_home_the_next_time()
    {
        using var town = PanelTests.OpenRoom().Tap("picture");
        var home = town.Node("puzzle/sun").Position;
        var carried = town.Drag("puzzle/sun", finger: 1).Over(1000, 900);
        town.GoBack();
        carried.LetGo().Tap("picture").Expect("puzzle/sun").IsWithinReach();
        Assert.Equal(home, town.Node("puzzle/sun").Position);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_workshops_boat_is_put_together_shape_by_shape_and_then_begins_anew(bool mouse)
    {
        using var town = Town.Open("workshop/machines").UseMouse(mouse).Wait(2).Tap("puzzle-picture");
        town.Expect("puzzle-picture").Hides("whole");
        town.Drag("boat-panel/fish").HoldOver("boat-panel/sunSlot", 0).LetGo().Heard("wrong");
        foreach (string shape in (string[])["fish", "sun", "sail", "hull"])
            town.Drag($"boat-panel/{shape}").HoldOver($"boat-panel/{shape}Slot", 0).LetGo().Heard("correct", times: 1)
                .Expect($"boat-panel/{shape}").In($"boat-panel/{shape}Slot");
        town.Heard("win").Expect("boat-panel").Plays("solved");
        town.WaitUntil(() => town.Expect("boat-panel").Hides("body"));
        town.Tap("puzzle-picture").Drag("boat-panel/sun").HoldOver("boat-panel/sunSlot", 0).LetGo().Expect("boat-panel").Plays("idle");
        town.Restart().Expect("puzzle-picture").Shows("whole");
    }
}

public class MiniGameTests
{
    const string Arrows = """
        "arrows": { "MiniGameInputSystem": {} },
        "leftTrigger": { "under": "arrows", "at": [200, 400], "sprite": "kit/game-buttons#left", "HoldButton": {} },
        "upTrigger": { "under": "arrows", "at": [500, 400], "sprite": "kit/game-buttons#up", "HoldButton": {} }
        """;

    static Playtime OpenRoom(string controller = "", string nodes = Arrows) => Fixtures.OpenRoom(
        """ "fixed": [{ "is": "test/game", "at": [1024, 600] }] """,
        ("test/game.json", $$"""
            { "drawing": "machines/boat-panel", "MiniGameController": { {{controller}} },
              "MiniGame": { "MiniGameName": "Boats", "gameOverSFX": "win" }, "nodes": { {{nodes}} } }
            """)).Wait(2);

    [Fact]
    public void Without_a_play_button_it_starts_as_it_shows_and_ends_once_for_each_start()
    {
        using var town = OpenRoom();
        var (game, told) = (town.Find<MiniGame>("game"), new List<string>());
        game.GameInitCallBack += () => told.Add("init");
        game.GameStartCallBack += () => told.Add("start");
        game.GameOverCallBack += () => told.Add($"over {game.IsGameOver}");
        game.GameResetCallBack += () => told.Add("reset");
        town.Find<GamePanel>("game").Open();
        town.Settle();
        game.IsGameOver = true;
        game.IsGameOver = true;
        game.Reset();
        town.Tick();
        game.IsGameOver = true;
        Assert.Equal(["init", "start", "over False", "reset", "start", "over False"], told);
        town.Heard("win", times: 2);
    }

    [Fact]
    public void The_high_score_is_kept_under_the_games_name()
    {
        using var town = OpenRoom();
        Assert.Equal(0, town.Find<MiniGame>("game").HighScore);
        town.Find<MiniGame>("game").HighScore = 7;
        Assert.Equal((7, 7), (town.Restart().Find<MiniGame>("game").HighScore, town.Town.Preferences.GetInt("Boats_HIGHSCORE", 0)));
    }

    [Fact]
    public void Either_operation_slides_to_the_other_marker_in_a_second_and_none_interrupts_a_slide()
    {
        using var town = OpenRoom(nodes: """ "startTransform": { "at": [-1300, 436] }, "endTransform": { "at": [806, 436] } """);
        var (controller, told) = (town.Find<MiniGameController>("game"), new List<string>());
        controller.OnGameStarted += () => told.Add("in");
        controller.OnGameEnded += () => told.Add("out");
        controller.EndGame();
        town.Wait(0.9f);
        controller.StartGame();
        Assert.Empty(told);
        Assert.Equal(1124, SceneLayout.ToDrawing(town.Wait(0.2f).Node("game").Position.AsVector2()).X, 0.1f);
        controller.IsInsideScene = false;
        controller.StartGame();
        town.Settle();
        controller.StartGame();
        town.Settle().Expect("game").Hides("body");
        Assert.Equal(["in", "in", "out"], told);
    }

    [Fact]
    public void Arrows_report_in_every_tick_while_a_finger_is_on_them_and_none_sticks_over_the_end_of_a_game()
    {
        using var town = OpenRoom(""" "simulateTap": true """);
        var (game, arrows, told) = (town.Find<MiniGame>("game"), town.Find<MiniGameInputSystem>("game"), "");
        arrows.leftPressedCallback += () => told += "<";
        arrows.upPressedCallback += () => told += "^";
        town.Hand.Press(arrows.leftTrigger!.CentreInView).MoveTo(arrows.upTrigger!.CentreInView);
        town.Finger(1).Press(arrows.leftTrigger.CentreInView).Lift();
        game.IsGameOver = true;
        town.Tick(5).Hand.Lift();
        game.Reset();
        town.Tick(5);
        Assert.Equal("<^<^^", told);
    }
}
