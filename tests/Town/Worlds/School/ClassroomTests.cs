/*
 * Plays the classroom: its bells and stage, the two boards that can be drawn on and let down a
 * sheet with a task, and the map that is put together from pieces. Each test opens its own town
 * and disposes of it at the end. Positions are written in layout units; InWorld turns them into
 * world coordinates for reading colours from a board, and InView takes them on through the camera
 * for placing fingers. Objects found before a restart have to be found again after it, which is
 * why several local functions search at each call.
 */
using Wuvi.Kit.Painting;
using Wuvi.Worlds.School;

namespace Wuvi.Tests.Play.Worlds.School;

public class ClassroomTests
{
    /// <summary>
    /// Fully transparent, which is what ColourAt gives where nothing has been drawn or where the
    /// duster has been.
    /// </summary>
    static readonly Tint Clean = new(0, 0, 0, 0);

    static Playtime Open() => Town.Open("school/classroom").Wait(2.5f);

    [Fact]
    public void The_class_answers_the_bell()
    {
        using var town = Open().Tap("class-bell");
        foreach (string pupil in (string[])["mats", "aiko", "fatou"]) town.Expect(pupil).Plays("sit tapped");
        // The pupils must be sitting quietly again before the second bell, or the clip left over
        // from the first would satisfy the next expectation.
        town.WaitUntil(() => town.Expect("mats").Plays("sit"));
        town.Tap("lesson-bell").Expect("mats").Plays("sit tapped");
    }

    [Fact]
    public void Who_steps_down_from_the_stage_comes_beside_the_hat_that_lies_there()
    {
        // The hat is laid down while Levi is still on the stage, so the spot is already taken when
        // he steps down during the wait of 14.
        using var town = Open().Drag("levi").Onto("poem-stage").Wait(1).Drag("hat-scholar").To(4150, 945).Wait(14);
        Assert.False(town.Find<IObject>("levi").MainCollider.Bounds.Overlaps(town.Find<IObject>("hat-scholar").MainCollider.Bounds));
    }

    [Theory]
    [InlineData("pencil-pot", 1030), InlineData("apple", 1200), InlineData("praise-star", 1320)]
    public void Things_stand_behind_the_chalks_and_each_chalk_can_still_be_taken(string thing, float x)
    {
        using var town = Open().Drag(thing).To(x, 676);
        town.Restart().Expect(thing).In("math-board/ledge").IsWithinReach();
        foreach (string chalk in (string[])["Red", "Blue", "Green", "Yellow", "Pink"])
            town.Expect($"math-board/chalk{chalk}").IsWithinReach();
    }

    [Fact]
    public void A_second_quick_tap_does_not_take_the_sums_away()
    {
        using var town = Open();
        // No time passes between these two taps, so the second must be ignored. The one after a
        // wait of 1 counts and closes the sheet.
        town.Tap("math-board/sign").Tap("math-board/sign");
        Assert.True(town.Find<IOMathBoard>("math-board/sign").IsOpen);
        town.Wait(1).Tap("math-board/sign");
        Assert.False(town.Find<IOMathBoard>("math-board/sign").IsOpen);
    }

    [Fact]
    public void Two_fingers_draw_two_unbroken_lines_exactly_where_they_are_and_find_them_again()
    {
        using var town = Open().Look(1160);
        town.Tap("math-board/chalkYellow");
        var board = Board(town);
        // InView uses the camera as it stands now, so the view has to be moved by Look before any
        // point is worked out.
        Vector2 left = InView(town, 900, 500), right = InView(town, 1400, 300);
        // Fast, and so in few and long steps.
        var one = town.Finger(1).Press(left);
        var other = town.Finger(2).Press(right);
        // Three steps over 200 units leave gaps of about 67 between the reported points, which the
        // board itself has to fill.
        one.MoveTo(InView(town, 1100, 600), 3);
        other.MoveTo(InView(town, 1200, 250), 2);
        one.Lift();
        other.Lift();
        AssertDrawn();

        // The room has been saved by now, and then there is one more dot.
        town.Wait(2).Finger(1).Press(InView(town, 1500, 560)).Lift();
        town.LeaveAndReturn().Restart();
        // AssertDrawn reads this captured variable, so assigning the newly loaded board makes the
        // same check run against what was saved.
        board = Board(town);
        AssertDrawn();
        Assert.NotEqual(Clean, board.ColourAt(InWorld(1500, 560)));
        Assert.Equal(colors.YELLOW, board.penColor);

        void AssertDrawn()
        {
            // The 51 samples follow both strokes from end to end: at i = 50 they reach (1100, 600)
            // and (1200, 250), where the fingers were lifted. A gap wider than the sampling would
            // show up as a clean spot.
            for (int i = 0; i <= 50; i++)
            {
                Assert.NotEqual(Clean, board.ColourAt(InWorld(900 + 4 * i, 500 + 2 * i)));
                Assert.NotEqual(Clean, board.ColourAt(InWorld(1400 - 4 * i, 300 - i)));
            }
            // This point lies between the strokes and must stay clean, as neither finger has
            // passed there.
            Assert.Equal(Clean, board.ColourAt(InWorld(1150, 450)));
        }
    }

    /// <summary>By a finger, and by a chalk that is held.</summary>
    [Theory]
    [InlineData(null), InlineData("math-board/chalkRed")]
    public void A_line_keeps_the_colour_in_which_it_was_begun_when_another_child_chooses(string? chalk)
    {
        using var town = Open().Look(1160).Tap("math-board/chalkRed").Wait(0.5f);
        var line = town.Finger(1);
        if (chalk != null) line.Press(town.Scene.Camera.ToView(town.Find<IObject>(chalk).TouchCollider.Bounds.Centre));
        else line.Press(InView(town, 900, 300));
        line.MoveTo(InView(town, 1000, 300), 5);
        town.Tap("math-board/chalkBlue");
        line.MoveTo(InView(town, 1200, 300), 5);
        // A dot by a second finger, begun after the change, shows that the new colour has really
        // been chosen while the first line is still going on.
        town.Finger(2).Press(InView(town, 1200, 500)).Lift();
        line.Lift();
        var (begun, goneOn, other) = (Drawn(1000, 300), Drawn(1190, 300), Drawn(1200, 500));
        Assert.Equal(begun, goneOn);
        // Equal colours alone would also pass if both samples were clean or both blue, so the line
        // must be redder than blue and the dot the reverse.
        Assert.True(begun.R > begun.B && other.B > other.R, $"{begun} {other}");

        Tint Drawn(float x, float y) => Board(town).ColourAt(InWorld(x, y));
    }

    [Fact]
    public void A_line_that_leaves_the_board_is_not_joined_when_it_comes_back_and_drawing_allocates_nothing()
    {
        using var town = Open();
        var board = Board(town);
        board.Drawing(InWorld(900, 300), 3);
        board.Drawing(InWorld(900, 100), 3);
        // The point before this one is off the board. If the stroke were taken up again from its
        // last point on the board, (900, 300), it would run straight through (1200, 300), which is
        // checked next.
        board.Drawing(InWorld(1500, 300), 3);
        Assert.Equal(Clean, board.ColourAt(InWorld(1200, 300)));

        // The counter covers this thread only and is compared exactly, so a single allocation in
        // 200 calls fails the test. Drawing has already run three times above, which keeps
        // allocations of its first use out of the count.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 200; i++) board.Drawing(InWorld(900 + i, 400 + i % 7), 3);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void A_chalk_draws_in_its_colour_and_the_duster_wipes_under_the_finger_and_both_go_home()
    {
        using var town = Open().Look(1160);
        var board = Board(town);
        var (chalk, duster) = (town.Find<IObject>("math-board/chalkRed"), town.Find<IObject>("math-board/duster"));
        // Noted before anything is touched, because the duster must come back to exactly this
        // position.
        var home = duster.Position;
        Take(chalk).MoveTo(InView(town, 1000, 400), 3).MoveTo(InView(town, 1300, 400), 3).Lift().Wait(0.5f);
        var red = board.ColourAt(InWorld(1150, 400));
        Assert.True(red.R > 0.9f && red.G < 0.5f, $"{red}");
        Assert.Equal(colors.RED, board.penColor);
        Assert.True(chalk.Position.Y > town.Find<IObject>("math-board/chalkBlue").Position.Y + 0.1f, "the chosen chalk does not stand out");

        // The duster goes up the column at x = 1150 and crosses the red line there. The sample at
        // 1010 is far enough away to prove that only the part under the finger is wiped.
        Take(duster).MoveTo(InView(town, 1150, 560), 3).MoveTo(InView(town, 1150, 400), 3).Lift()
            .WaitUntil(() => Assert.Equal(home, duster.Position));
        Assert.Equal(Clean, board.ColourAt(InWorld(1150, 400)));
        Assert.NotEqual(Clean, board.ColourAt(InWorld(1010, 400)));
        // A finger still draws in red after that.
        Assert.Equal((new Tint(1, 0, 0), 3), (board.Pen_Colour, board.Pen_Width));

        Finger Take(IObject tool) => town.Finger(1).Press(town.Scene.Camera.ToView(tool.TouchCollider.Bounds.Centre));
    }

    [Fact]
    public void The_maths_board_asks_until_it_is_taken_down_and_the_picture_board_goes_from_A_to_Z()
    {
        using var town = Open().Look(1660);
        town.Tap("math-board/sign").Wait(0.5f);
        var sums = town.Find<LessonSums>("math-board/sums");
        for (int round = 0; round < 12; round++)
        {
            string question = sums.questionText.text;
            int answer = Solve(question);
            var right = sums.options.FindIndex(option => option.text == $"{answer}");
            // Every third round answers wrongly on purpose. The remainder keeps the index within
            // the five options: if the right one is 4, option 0 is chosen.
            int chosen = round % 3 == 2 ? (right + 1) % 5 : right;
            // The second tap, on another option, comes at once and must change neither the mark
            // nor the answer that is written behind the question.
            town.Tap($"math-board/option{chosen}").Tap($"math-board/option{(chosen + 1) % 5}").Wait(0.3f);
            Assert.Equal((chosen == right, chosen != right), (sums.right.ActiveSelf, sums.wrong.ActiveSelf));
            Assert.Equal(question + " " + sums.options[chosen].text, sums.questionText.text);
            town.WaitUntil(() => Assert.EndsWith("= ", sums.questionText.text, StringComparison.Ordinal));
        }

        // Products go up to those of nine, and each answer is there in dots as well.
        int largest = 0;
        for (int i = 0; i < 1000; i++)
        {
            sums.StartGame();
            Assert.All(sums.counts, dots => Assert.NotNull(dots.sprite));
            largest = Math.Max(largest, Solve(sums.questionText.text));
        }
        // The lower limit matters as much as the upper: in 1000 questions a product of at least 64
        // must have turned up, and none above 9 * 9 = 81.
        Assert.InRange(largest, 64, 81);

        // One sheet at a time.
        var pictures = town.Find<IOPictureBoard>("picture-board/sign");
        town.Tap("picture-board/sign").Wait(0.5f);
        Assert.False(sums.Node.ActiveInTree);
        Assert.Equal("school/alphabet#a", pictures.picture.sprite!.Name);
        for (int i = 0; i < 26; i++) town.Tap("picture-board/sign").Wait(0.4f).Tap("picture-board/sign").Wait(0.4f);
        Assert.Equal("school/alphabet#a", pictures.picture.sprite!.Name);
    }

    /// <summary>
    /// The last value moves all points 1000 units to the right, onto the surface of the picture
    /// board.
    /// </summary>
    [Theory]
    [InlineData("math-board", "picture-board", 0)]
    [InlineData("picture-board", "math-board", 1000)]
    public void A_drawing_is_there_again_when_the_sheet_before_it_goes_and_with_it_what_was_drawn_meanwhile(
        string name, string other, float right)
    {
        using var town = Open().Look(1660);
        Draw(900, 410);
        town.Tap($"{name}/sign").Wait(0.5f);
        Assert.False(IsDrawn(900, 410), "the board is not clean for the task");
        Draw(1500, 560);
        // Whoever stops now has lost nothing either.
        town.Wait(2).LeaveAndReturn().Restart().Look(1660);
        Assert.True(IsDrawn(900, 410) && IsDrawn(1500, 560), "lost on the way");
        // Opening this sheet hides the drawing again, and opening the other one sends this sheet
        // away, so the drawing has to return without a tap on its own sign.
        town.Tap($"{name}/sign").Wait(0.5f).Tap($"{other}/sign").Wait(0.5f);
        Assert.True(IsDrawn(900, 410) && IsDrawn(1500, 560), "lost to the other sheet");

        void Draw(float x, float y) => town.Finger(1).Press(InView(town, x + right, y)).Lift().Wait(0.3f);

        bool IsDrawn(float x, float y) => town.Find<Drawable>($"{name}/surface").ColourAt(InWorld(x + right, y)) != Clean;
    }

    [Fact]
    public void A_map_comes_down_in_pieces_and_goes_up_when_it_is_whole()
    {
        using var town = Open().Look(3040);
        var roller = town.Find<PuzzleMapMiniGame>("map-roller/body");
        for (int map = 0; map < 2; map++)
        {
            town.Tap("map-roller/globe").Wait(0.5f).Tap("map-roller/body").Wait(2.5f);
            // Despite its name, isMovingUp is true all the while the map hangs there to be worked
            // on, and turns false only after the finished map has gone.
            Assert.True(roller.isMovingUp);
            var home = town.Find<IObject>("map-roller/piece1").Position;
            town.Drag("map-roller/piece1").Onto("map-roller/slot4").Wait(1);
            // A piece on the wrong outline goes back to where it came from.
            Assert.Equal(home, town.Find<IObject>("map-roller/piece1").Position);
            // Half done the first time: the next map still wants all four.
            if (map == 0) town.Drag("map-roller/piece2").Onto("map-roller/slot2").Wait(1).Tap("map-roller/globe").Wait(3);
        }
        for (int piece = 1; piece <= 4; piece++)
        {
            Assert.True(roller.isMovingUp);
            var (thing, outline) = (town.Find<IObject>($"map-roller/piece{piece}"), town.Find<IObject>($"map-roller/slot{piece}"));
            // With the piece over its outline, or with the finger anywhere on that.
            if (piece % 2 == 0) town.Drag(thing).Onto(outline).Wait(0.5f);
            else
                town.Finger(1).Press(town.Scene.Camera.ToView(thing.TouchCollider.Bounds.Centre)).Rest(0.5f)
                    .MoveTo(town.Scene.Camera.ToView(outline.MainCollider.Bounds.Centre) + new Vector2(60, -40), 10).Rest(0.5f).Lift()
                    .Wait(0.5f);
            Assert.Equal(outline, thing.Parent);
        }
        town.Heard("win").Wait(1.5f);
        Assert.True(roller.isMovingUp, "nobody could look at the whole map");
        town.Wait(5);
        Assert.False(roller.isMovingUp);
        // There is something to keep for each map, which no bin keeps.
        string gift = new[] { "little-treasure", "little-bus", "little-penguin" }.Single(name => town.HowMany(name) == 1);
        town.Wait(1).Drag(gift).Onto("dustbin").Wait(0.5f);
        Assert.True(town.Find<IOSimple>(gift).IsAway);
        town.WaitUntil(() => Assert.Equal(1, town.HowMany(gift)));
        Assert.False(town.Find<IOSimple>(gift).IsAway);
    }

    static Drawable Board(Playtime town) => town.Find<Drawable>("math-board/surface");

    static Vector2 InView(Playtime town, float x, float y) => town.Scene.Camera.ToView(InWorld(x, y));

    static Vector2 InWorld(float x, float y) => SceneLayout.ToWorld(new(x, y));

    /// <summary>
    /// Expects blanks around the sign: "12 - 5 = " splits into "12", "-", "5" and "=", which gives
    /// 7. Any sign but plus and minus counts as multiplication, and empty parts are dropped, so
    /// extra blanks do no harm.
    /// </summary>
    static int Solve(string question)
    {
        string[] parts = question.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        int a = int.Parse(parts[0]), b = int.Parse(parts[2]);
        return parts[1] switch { "+" => a + b, "-" => a - b, _ => a * b };
    }
}
