/*
 * Plays the rooms that a child furnishes, with the drawer, the trash and the switch between
 * furnishing and play. The room opens for furnishing, and `creatorSwitch` turns to play and back,
 * so the number of clicks before a step decides what a drag may do. `toggleButton` opens and shuts
 * the drawer, which must be open at the right category before Preview or PullOut can find an item.
 * Many tests take the story of the room, leave or restart, and compare it with the story
 * afterwards.
 */
using SkiaSharp;
using Wuvi.OwnRooms;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.OwnRooms;

public sealed class OwnRoomTests : IDisposable
{
    const string OwnRoom = "own-room/room";

    /// <summary>
    /// xUnit makes a new instance for every test case, so each starts with a freshly opened room
    /// and Dispose closes it. Tests that need another scene open a second town beside this one.
    /// </summary>
    readonly Playtime town = Town.Open(OwnRoom);

    /// <summary>
    /// Looked up at each use, so no reference from before a restart is held.
    /// </summary>
    IETrash Trash => town.Find<IETrash>("Camera/trash");

    Vector2 TrashInView => town.Scene.Camera.ToView(Trash.Node.Find("bin")!.Position.AsVector2());

    /// <summary>
    /// Puts both sprites into one text, so that wall and floor can be compared in one go before and
    /// after a restart.
    /// </summary>
    string Papers => $"{town.Find<SpriteRenderer>("backdrop").sprite} {town.Find<SpriteRenderer>("floor").sprite}";

    public void Dispose() => town.Dispose();

    [Fact]
    public void Furniture_is_dragged_with_what_is_on_it_stands_fixed_in_play_and_is_found_as_it_was_left()
    {
        town.Drag(Piece("table")).To(1500, 1100).Drag(Piece("chair")).To(700, 500);
        town.UseMouse().Drag(Piece("clock")).To(1100, 500).UseMouse(false);
        town.Expect("plant").On("table/top");
        // The chair is let go at 500 but comes down to 920, while the clock hangs at the 500 where
        // it was let go. The table's plant has come along, as the line before checks.
        Assert.Equal((1100, 920, 500), (Foot("table"), Foot("chair"), Foot("clock")));
        // While the room is furnished, a tap must leave the window shut. The same tap after the
        // switch opens it, which is checked further down.
        town.Hand.Press(town.Scene.Camera.ToView(Piece("window").MainCollider.Bounds.Centre)).Lift().Settle().Expect("window").IsShut();

        Click("creatorSwitch");
        // In play the table cannot be picked up, and the drag reports that by throwing.
        Assert.Throws<PlayException>(() => town.Drag(Piece("table")));
        town.Tap("window").Drag("ball").Onto("chair").Expect("ball").In("chair");

        Click("creatorSwitch").Drag(Piece("chair")).To(600, 1100).Expect("window").IsOpen();
        var story = town.Story();
        town.LeaveAndReturn().AssertStoryIs(story);
        town.Restart().AssertStoryIs(story);
        // Three drops try the limits of the clock. Aimed above the drawing it stops with its top
        // at 5.76, aimed at the floor it stays on the wall with its foot at 820, and over the
        // shelf it comes to rest on the shelf's upper edge.
        town.Drag(Piece("clock")).To(1100, -300);
        Assert.Equal(5.76f, Piece("clock").Top, 0.01f);
        town.Drag(Piece("clock")).To(1100, 1100);
        Assert.Equal(820, Foot("clock"));
        town.Drag(Piece("clock")).To(330, 1100);
        Assert.Equal(Piece("toy-shelf").Top, Piece("clock").Bottom, 0.01f);
    }

    /// <summary>
    /// Each row gives a scene, a piece and the place in the drawing where it is let go. The piece
    /// passes if a finger can still find a spot to pick it up by.
    /// </summary>
    [Theory]
    [InlineData(OwnRoom, "picture", 230, 850)]
    [InlineData(OwnRoom, "chair", 230, 880)]
    [InlineData("own-room/night", "toadstool", 500, 800)]
    [InlineData("own-room/night", "toadstool", 1445, 350)]
    [InlineData(OwnRoom, "clock", 1720, 970)]
    public void Furniture_that_is_let_go_behind_a_cupboard_is_not_lost_there(string scene, string name, float x, float y)
    {
        using var room = Town.Open(scene);
        Assert.NotNull(room.Drag(name).To(x, y).TryReach(room.Scene.FindFixed(name)!, toCarry: true));
    }

    [Fact]
    public void Furniture_stays_where_it_is_put_and_a_ball_behind_it_comes_out()
    {
        town.Drag("ball").To(1400, 1000).Drag(Piece("table")).To(1400, 1100);
        // The table must keep its place to within 2, so it is the ball that has to give way.
        Assert.Equal(1400, SceneLayout.ToDrawing(Piece("table").MainCollider.Bounds.Centre).X, 2f);
        town.Wait(1).Expect("ball").IsWithinReach();
    }

    /// <summary>It had climbed with every pull, and was thrown away by a bin far above the finger.</summary>
    [Theory]
    [InlineData("picture", 290, 330, 50)]
    [InlineData("clock", 1260, 344, 44)]
    public void What_hangs_on_the_wall_stays_as_high_as_the_finger_has_pulled_it(string name, float x, float y, float aside)
    {
        float before = Foot(name);
        // Each pull starts where the last one left the piece: the clock is pressed at 1260, 1304
        // and 1348. The slides are purely sideways, so the foot may not change its height.
        for (int pull = 0; pull < 3; pull++)
            town.Hand.Press(new(x + pull * aside, y)).Slide(aside, 0, ticks: 20).Rest(0.5f).Lift().Wait(0.5f);
        Assert.Equal(before, Foot(name), 1f);
    }

    [Theory]
    [InlineData("clock", 1260, 425), InlineData("picture", 330, 500)]
    public void A_window_hangs_behind_what_is_smaller(string smaller, float x, float y)
    {
        // The window is hung over the smaller piece, which must still be within reach. The second
        // check repeats this after a restart, since the order of the pieces has to be kept as
        // well.
        Assert.NotNull(town.Drag(Piece("window")).To(x, y).TryReach(Piece(smaller), toCarry: true));
        Assert.NotNull(town.Restart().TryReach(Piece(smaller), toCarry: true));
    }

    [Fact]
    public void A_picture_on_the_wall_casts_no_shadow_as_if_it_stood_there()
    {
        using var reef = Town.Open("own-room/reef").Wait(1);
        Assert.Equal(0, reef.Node("whale-frame/shadow").Flourish.Alpha);
        // The duck's visible shadow proves that this scene does cast shadows, so the zero above is
        // not true merely by accident.
        Assert.Equal(1, reef.Node("duck/shadow").Flourish.Alpha);
    }

    [Fact]
    public void While_the_room_is_furnished_only_tables_take_things_and_shelves_keep_what_they_have()
    {
        town.Wait(3).Tap("teddy").Expect("teddy").On("toy-shelf/top");
        // Let go 30 above its shelf, the teddy goes back to its place. From 250 above, a few lines
        // on, it counts as taken away and falls to the floor.
        town.Drag("teddy").Above("toy-shelf/top", 30).Expect("teddy").On("toy-shelf/top");
        town.Drag("ball").Onto("table/top").Expect("ball").On("table/top");
        town.Drag("ball").Onto("toy-shelf/lower-left").Expect("ball").OnTheFloor().IsWithinReach();
        town.Drag("teddy").Above("toy-shelf/top", 250).Expect("teddy").OnTheFloor().IsWithinReach();
        // One refusal for the ball on the shelf and one for the teddy let go too high. The two
        // drops that were accepted make no such sound.
        Assert.Equal(2, town.Ear.Heard.Count(sound => sound == Refusal.Sound));
        // In play the same shelf does take the teddy, and it keeps it when the room is furnished
        // again and restarted.
        Click("creatorSwitch").Drag("teddy").Onto("toy-shelf/lower-left");
        Click("creatorSwitch").Restart().Expect("teddy").On("toy-shelf/lower-left");

        Click("toggleButton");
        Click("TABLES").Wait(1);
        PullOut("bedroom/play-table").MoveTo(new(1700, 800), 10).Lift().Settle();
        Click("toggleButton").Drag(Piece("chair")).Onto("play-table/pond");
        // A table takes toys but no furniture: the chair let go on it has no parent.
        Assert.Null(Piece("chair").Parent);
    }

    [Fact]
    public void What_the_drawer_offers_as_a_table_is_one_and_no_other_furniture_is()
    {
        foreach (string category in SceneCreatorDB.Categories.Where(SceneCreatorDB.IsFurniture))
            foreach (string item in Offered(category))
            {
                var piece = town.Scene.Spawn(IOWrapper.Around(town.Stage.Content.FindTemplate(item)!, "trial"), default);
                // A piece takes things if some entity inside it, other than the piece itself, is
                // not resting.
                bool takesThings = piece.Node.GetAllBelow<IEntity>().Any(part => part != piece && !part.IsResting);
                // The item stands on both sides so that a failure names the piece at fault.
                Assert.Equal((item, category == SceneCreatorDB.TABLES), (item, takesThings));
            }
    }

    [Fact]
    public void The_trash_opens_only_for_what_is_aimed_at_it_and_what_it_takes_stays_away()
    {
        string[] before = [.. town.Things.Select(it => it.Name)];
        var carrying = town.Drag(Piece("window")).Over(1180, 400);
        // Makes sure that the window really overlaps the trash. Without that, the dark glow in the
        // next line would prove nothing, as it is the finger's aim that has to count.
        Assert.True(Piece("window").IsOverlapAABB(Trash));
        Assert.Equal(0, Trash.glow.tint.A);
        carrying.LetGo();

        var finger = town.Drag(Piece("table")).Finger.MoveTo(TrashInView, 20);
        town.Wait(0.5f);
        Assert.Equal(1, Trash.glow.tint.A);
        finger.Lift().Settle();
        Assert.Contains("trash", town.Ear.Heard);
        town.Restart();
        // The plant stood on the table and goes with it. Comparing the names after a restart shows
        // that both stay away and that nothing else was lost.
        Assert.Equal(before.Except(["table", "plant"]).Order(), town.Things.Select(it => it.Name).Order());
    }

    [Fact]
    public void Whoever_sits_on_a_chair_that_is_thrown_away_waits_in_the_drawer_with_what_they_hold()
    {
        // Mia gets the teddy before she sits down, so the chair carries her and she carries the
        // teddy when it goes into the trash.
        Click("creatorSwitch").Invite("people/mia").Drag("teddy").Onto("mia/RHand_Script").Drag("mia").Onto("chair");
        Click("creatorSwitch").Drag(Piece("chair")).Finger.MoveTo(TrashInView, 20).Rest(0.5f).Lift().Settle();
        Assert.Equal((0, 0), (town.HowMany("chair"), town.HowMany("mia")));
        // The process is killed here, so what became of the three must already have been stored.
        // Taking Mia out of the drawer afterwards brings the teddy back in her hand.
        town.KillAndRestart();
        Assert.Equal((0, 0), (town.HowMany("chair"), town.HowMany("teddy")));
        Click("creatorSwitch").Take("mia").To(900, 1100).Expect("teddy").In("mia/RHand_Script");
    }

    [Fact]
    public void Two_fingers_and_quick_taps_on_the_drawer_leave_the_room_behind_it_alone()
    {
        var story = town.Story();
        Click("toggleButton");
        // The four tabs are pressed without any wait between them, and the drawer has to end up
        // with the last one, TABLES.
        foreach (string category in (string[])["TOYS", "BEDS", "CLOTHS", "TABLES"])
            town.Hand.Press(town.Button($"Camera/{category}").CentreInView).Lift();
        Assert.Equal(Offered("TABLES"), town.Wait(2).Find<CreatorContent>("Camera/content").wrappers.Select(shown => shown.container.guid));

        town.Hand.Press(1500, 1050).Slide(-400, 0);
        float looked = town.LookingAt;
        town.Finger(1).Press(1200, 1050).Slide(-600, -150).Lift();
        // The first finger still holds the strip while the second slides across, and the view of
        // the room must not follow either of them.
        Assert.Equal(looked, town.LookingAt);
        town.Hand.Slide(-500, 0, 3).Lift().Wait(1);
        Assert.True(town.Find<CreatorContent>("Camera/content").Node.LocalPosition.X < -10);

        // Another tab begins at its left, also under a finger that still holds the last one.
        town.Hand.Press(1500, 1050).Slide(-50, 0);
        town.Finger(1).Press(town.Button("Camera/TOYS").CentreInView).Lift().Wait(2);
        town.Hand.Slide(-40, -400).Lift().Wait(1);
        Assert.Equal(0, town.Find<CreatorContent>("Camera/content").Node.LocalPosition.X);
        Click("toggleButton").AssertStoryIs(story);
    }

    [Fact]
    public void Two_children_pull_a_piece_each_out_of_the_drawer_at_the_same_time()
    {
        Click("toggleButton").Wait(1);
        string[] chairs = [.. Offered(SceneCreatorDB.CHAIRS).Take(2)];
        // Preview pushes the strip with the same hand that already holds the first chair, so the
        // test takes the first two on offer.
        Finger[] fingers = [town.Hand.Press(Preview(chairs[0])), town.Finger(1).Press(Preview(chairs[1]))];
        // The fingers take turns, one tick each, so both pieces are drawn upwards together by 400
        // in all.
        for (int step = 0; step < 10; step++)
            foreach (var finger in fingers) finger.Slide(0, -40, 1);
        Assert.Equal(chairs, town.Things.Where(thing => thing.IsSelected).Select(thing => thing.PrefabGuid));
    }

    [Fact]
    public void The_drawers_strip_does_not_jump_when_the_other_child_takes_it_over()
    {
        Click("toggleButton").Wait(1);
        // Both fingers are down on the strip before the first one lifts, so the second takes over
        // in the middle of its own slide.
        var (first, second) = (town.Hand.Press(1500, 1050).Slide(-400, 0), town.Finger(1).Press(900, 1050).Slide(300, 0));
        float left = Strip();
        first.Lift();
        second.Slide(5, 0);
        // The second finger has moved by just 5 since, and the strip may differ by 1 at most. A
        // jump by the distance between the fingers would show here.
        Assert.Equal(left, Strip(), 1f);

        float Strip() => town.Find<CreatorContent>("Camera/content").Node.LocalPosition.X;
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void The_trash_does_not_take_a_sofa_that_hops_back_into_the_room_past_it(bool mouse)
    {
        town.UseMouse(mouse).Look(3072);
        Click("toggleButton").Wait(1);
        PullOut("living/sofa").Lift().Settle();
        var sofa = Click("toggleButton").Things.Single(thing => thing.PrefabGuid == "living/sofa");
        // Carries the sofa past the right edge at three heights, from the same starting place each
        // time. It must still be held after the rest and still be in the room once it is let go.
        foreach (int y in (int[])[20, 100, 200])
        {
            town.Drag(sofa).To(1900, 1130).Look(3072);
            town.Hand.Press(town.Scene.Camera.ToView(new(sofa.Left + 0.3f, sofa.Bottom + 1))).MoveTo(new(2030, y), 30).Rest(0.6f);
            Assert.True(sofa.IsSelected);
            Assert.Contains(sofa, town.Hand.Lift().Settle().Things);
        }
    }

    [Fact]
    public void The_drawer_hands_out_everything_it_shows_and_all_of_it_can_be_played_with_and_is_kept()
    {
        int count = 0;
        int HowMany(string item) => town.Things.Count(thing => thing.PrefabGuid == item);
        Click("toggleButton");
        // Papers are left out because they are put up on wall or floor and do not stay in the room
        // as things. They have a test of their own.
        foreach (string category in SceneCreatorDB.Categories.Except([SceneCreatorDB.WALLPAPERS, SceneCreatorDB.FLOORPAPERS]))
        {
            Click(category).Wait(1);
            foreach (string item in Offered(category))
            {
                // The room may hold such a piece already, so the count is compared with the one
                // before.
                int had = HowMany(item);
                // Spreads the pieces from 400 to 1599 so that they do not all land in one spot:
                // the first goes to 400, the second to 497, and the fourteenth wraps round to 461.
                PullOut(item).MoveTo(new(400 + count++ * 97 % 1200, 500), 10).Lift().Settle();
                Assert.Equal((item, had + 1), (item, HowMany(item)));
            }
        }
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        Click("creatorSwitch");
        Click("creatorSwitch").AssertStoryIs(story);
    }

    [Fact]
    public void A_paper_is_put_up_by_a_tap_or_a_drag_and_survives_a_power_cut()
    {
        Click("toggleButton");
        // Press and lift without a slide is the tap. The floor paper below is pulled out instead,
        // so both ways are covered.
        Click("WALLPAPERS").Hand.Press(Preview("own-room/paper-stars")).Lift().Settle();
        Click("FLOORPAPERS");
        PullOut("own-room/paper-meadow").Lift().Settle().Wait(1);
        string papers = Papers;
        Assert.Matches("wall-stars.* .*floor-meadow", papers);
        // After the kill no paper may lie about as a thing, and the sprites read anew must be
        // those from before.
        Assert.Empty(town.KillAndRestart().Things.OfType<IOPaper>());
        Assert.Equal(papers, Papers);
    }

    [Fact]
    public void Back_shuts_the_drawer_and_puts_the_room_on_its_tile_however_often_it_is_pressed()
    {
        Click("toggleButton");
        // The later presses come ten ticks apart, on top of whatever the first has begun. They
        // must neither leave a journey running nor lead further than the board of rooms.
        for (int press = 0; press < 3; press++) town.Tick(10).Town.OnBack();
        Assert.False(town.Town.SceneBuilder.IsTravelling);
        Assert.Equal(SceneNames.SceneSelection, town.Wait(1).Settle().SceneName);
        Assert.Contains(town.Scene.Node.GetAllBelow<SpriteRenderer>(), tile => tile.sprite?.Name == "custom_rooms/room.png");

        using var picture = SKBitmap.Decode(Path.Combine(town.Folder, "Storage", "custom_rooms", "room.png"));
        Assert.Equal((500, 500), (picture.Width, picture.Height));
        // Compares two pixels near the lower and the right edge exactly, so a change to how the
        // room is drawn or cropped shows up here.
        Assert.Equal(SKColor.Parse("#EBCFA9"), picture.GetPixel(250, 495));
        Assert.Equal(SKColor.Parse("#FFFAEE"), picture.GetPixel(499, 13));
        town.Tap(town.Scene.Objects.OfType<Wuvi.Shell.Boards.SceneSelectionItem>().Single(tile => tile.Name == "room")).Settle();
        Assert.True(town.Scene.IsCreateMode);
    }

    [Fact]
    public void Three_wild_fingers_on_drawer_trash_and_switch_leave_a_room_that_comes_back_the_same()
    {
        // The fixed seed gives the same sequence of numbers on every run, so a failure can be
        // repeated.
        var chance = new Random(3);
        // Switches off the buttons under the game manager, hidden ones too, so that the wild
        // fingers cannot press them.
        town.Town.GameManager.Node.GetAllBelow<Button>(includeInactive: true).ForEach(button => button.interactable = false);
        for (int step = 0; step < 6000; step++) town.Fidget(chance);
        // Fingers may still be down after the last step and are cancelled before the room settles.
        // The switch may also have been left in play, so the room is turned back to furnishing
        // before its story is taken.
        town.Stage.Pointers.CancelAll();
        if (town.Wait(3).Scene.IsPlayMode) Click("creatorSwitch");
        var story = town.Settle().Story();
        town.Restart().AssertStoryIs(story);
    }

    [Fact]
    public void A_sitter_a_sleeper_and_a_bather_go_along_with_their_furniture_and_are_in_it_tomorrow()
    {
        Click("toggleButton");
        Click("FLOORDECOR").Wait(1);
        PullOut("bath/tub").MoveTo(new(1500, 700), 10).Lift().Settle();
        Click("toggleButton");
        Click("creatorSwitch").Invite("people/tom").Drag("tom").Onto("tub/water");
        town.Invite("people/mia").Drag("mia").Onto("chair").Invite("people/ana").Drag("ana").Onto("bed");
        // The three are seated in play, and their furniture is moved only after the switch back,
        // since it stands fixed in play.
        Click("creatorSwitch").Drag(Piece("bed")).To(2000, 1100).Drag(Piece("chair")).To(500, 1120);
        town.Drag(Piece("tub")).To(1200, 1000);
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        town.Expect("mia").In("chair");
        town.Expect("ana").In("bed");
        town.Expect("tom").In("tub/water");
    }

    /// <summary>
    /// Throws with the name of the piece, so a test fails with a clear message and not on a null.
    /// </summary>
    IOWrapper Piece(string id) => town.Scene.FindFixed(id) ?? throw new PlayException($"{id} is no longer in the room");

    List<string> Offered(string category) => town.Scene.creator.sceneCreatorPaletteData.Under(category)!;

    /// <summary>
    /// Gives the height of the lower edge in the drawing, rounded to a whole number, where larger
    /// values lie further down. The zero for X has no effect, as only Y is read.
    /// </summary>
    int Foot(string id) => (int)MathF.Round(SceneLayout.ToDrawing(new(0, Piece(id).Bottom)).Y);

    /// <summary>
    /// The half second gives the drawer or the switch time to react before the next step.
    /// </summary>
    Playtime Click(string button) => town.Click(town.Find<Button>($"Camera/{button}")).Wait(0.5f);

    /// <summary>Pushes the strip along until the preview is in view.</summary>
    Vector2 Preview(string guid)
    {
        var preview = town.Find<CreatorContent>("Camera/content").wrappers.Single(shown => shown.container.guid == guid);
        Vector2 InView() => town.Scene.Camera.ToView(preview.Foot + new Vector2(0, 0.3f));
        // Gives up after nine pushes and then returns the place even if it is still out of view.
        // InView is worked out again each time because the strip moves.
        for (int push = 0; push < 9 && InView().X > 1980; push++) town.Hand.Press(new(1500, 1100)).Slide(-600, 0, 60).Lift().Wait(0.5f);
        return InView();
    }

    /// <summary>
    /// An upward pull takes the piece out, whereas a sideways one moves the strip. The finger is
    /// still down on return, so the caller has to lift it.
    /// </summary>
    Finger PullOut(string guid) => town.Hand.Press(Preview(guid)).Slide(0, -300, 10);
}
