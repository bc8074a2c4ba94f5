/*
 * Builds small scenes from coloured tiles, labels, lines, lamps and the like, photographs them
 * with a camera and reads the colour at chosen places. Put adds a tile and ColourAt looks at a
 * point in world units, so most tests place a few things and name the expected colours. Bare
 * places are white, and a smaller z is nearer to the viewer. Labels are checked mostly by their
 * measured size, without a photograph.
 */
using SkiaSharp;

namespace Wuvi.Tests.Engine;

/// <summary>White tiles, two units wide, are tinted and stacked; then a camera's photograph is looked at.</summary>
public class PictureTests
{
    /// <summary>
    /// 200 by 200 with the middle as its origin. At 100 to a unit it reaches from -1 to 1 both
    /// ways.
    /// </summary>
    static readonly Sprite Tile = Sprite.Record("tile", SKRect.Create(200, 200), new(100, 100), canvas => canvas.DrawColor(SKColors.White));
    static readonly Tint Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);

    readonly Stage stage = Fixtures.BareStage();

    [Theory]
    [InlineData(0, 0, "green")]
    [InlineData(0.0001f, 0, "red")]
    [InlineData(0, -1, "red")]
    [InlineData(-0.0001f, -1, "green")]
    public void Depth_decides_then_order_then_the_tree(float z, int order, string seen)
    {
        Put(Red, stage.Root, -30);
        // A greater z is farther off, so 0.0001 more hides the green tile, and as little less
        // shows it in spite of its lower order. With both equal, the later one in the tree wins.
        Put(Green, stage.Root, -30 + z).order = order;
        Assert.Equal(seen, ColourAt(0, 0));
    }

    [Theory]
    [InlineData(false, "blue")]
    [InlineData(true, "green")]
    public void Nothing_comes_between_the_parts_of_a_group(bool isGroup, string seen)
    {
        var figure = Put(Red, stage.Root, 0).Node;
        figure.IsGroup = isGroup;
        Put(Blue, figure, -1);
        Put(Green, stage.Root, -0.5f);
        // By itself the blue tile at -1 is in front. In a group it counts at the depth of its
        // figure, 0, and the green one at -0.5 covers both.
        Assert.Equal(seen, ColourAt(0, 0));
    }

    [Fact]
    public void Alpha_and_invisibility_pass_down_the_tree()
    {
        var parent = new Node("parent", stage.Root);
        Put(Red, parent, 0);
        parent.Pose.Alpha = 0.5f;
        // Half red over white; either rounding of 127.5 will do.
        Assert.Matches("#ffff(7f7f|8080)", ColourAt(0, 0));
        parent.Visible = false;
        Assert.Equal("white", ColourAt(0, 0));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void A_mask_cuts_to_its_shape_also_in_a_mirror(float mirror)
    {
        var hole = new Node("hole", stage.Root) { LocalScale = new(mirror, 1) };
        hole.Add<Collider>().shape = Shape.Circle(default, 0.9f);
        Put(Red, stage.Root, 0).mask = hole.Add<SpriteMask>();
        // Both points lie on the tile, but (0.8, 0.8) is 1.13 from the middle, outside the circle
        // of 0.9.
        Assert.Equal(("red", "white"), (ColourAt(0.8f, 0), ColourAt(0.8f, 0.8f)));
    }

    [Fact]
    public void A_groups_mask_cuts_all_that_it_has_and_is_given_later()
    {
        var roof = new Node("roof", stage.Root);
        roof.Add<Collider>().shape = Shape.Circle(default, 0.9f);
        var figure = Put(Red, stage.Root, 0).Node;
        (figure.IsGroup, figure.Mask) = (true, roof.Add<SpriteMask>());
        var hat = Put(Blue, figure, -1).Node;
        // A group within the group must be cut by the outer mask as well.
        hat.IsGroup = true;
        Assert.Equal(("blue", "white"), (ColourAt(0.8f, 0), ColourAt(0.8f, 0.8f)));
        figure.Mask = null;
        Assert.Equal("blue", ColourAt(0.8f, 0.8f));
    }

    [Fact]
    public void A_liquid_stays_level_in_a_tilted_glass_and_water_colours_what_is_below_its_line()
    {
        var liquid = Put(new(1, 1, 0), stage.Root, 0);
        (liquid.fill, liquid.Node.LocalTurn, liquid.WaterLine, liquid.waterTint) = (0.5f, 45, -0.5f, Green);
        // The first four points are pairs at equal height left and right. A surface that tilted
        // with the glass would give the two of a pair different colours. The last point is below
        // the water line at -0.5.
        Assert.Equal(
            ["white", "white", "#ffffff00", "#ffffff00", "green"],
            [ColourAt(-0.9f, 0.1f), ColourAt(0.9f, 0.1f), ColourAt(-0.9f, -0.1f), ColourAt(0.9f, -0.1f), ColourAt(0, -0.6f)]);
    }

    [Fact]
    public void Particles_fly_on_in_the_world_and_die()
    {
        var emitter = new Node("emitter", stage.Root).Add(new Particles { sprite = Tile, tint = Blue, life = 2, velocity = new(0, 4) });
        emitter.Emit(default);
        // Moved after the particle has left, which must not take it along: it rises from the old
        // place to (0, 4) in a second.
        emitter.Node.Position = new(5, 0, 0);
        stage.Tick(60);
        Assert.Equal(("blue", "white"), (ColourAt(0, 4), ColourAt(0, 0)));
        // 121 ticks in all, one more than its life of two seconds.
        stage.Tick(61);
        Assert.Equal(0, emitter.Count);
    }

    [Fact]
    public void A_label_is_written_in_our_letters_centred_on_its_node()
    {
        new Node("label", stage.Root).Add(new Label { text = "III", size = 300, tint = Red });
        Assert.Equal(("red", "white"), (ColourAt(0, 0), ColourAt(0, 1.5f)));
    }

    [Theory]
    [InlineData("one two three", 0, 1)]
    [InlineData("one two three", 240, 2)]
    [InlineData("one two three", 10, 3)]
    [InlineData("un deux ?", 10, 2)]
    [InlineData("one<br>two\nthree", 0, 3)]
    [InlineData("one <size=200%>two</size>", 240, 3)]
    public void A_label_wraps_between_words_and_knows_its_size(string text, float width, int linesHigh)
    {
        var label = new Node("label", stage.Root).Add(new Label { text = text, size = 50, width = width / 100 });
        // Size 50 makes a line half the alphabet's line height. A width of 0 sets no limit, and 10
        // is narrower than a word, yet words stay whole and the question mark stays with the word
        // before it. The last row is one plain line and one of double height, so 3.
        Assert.Equal(linesHigh * stage.Content.Alphabet.LineHeight / 2, label.Size.Y, 0.001f);
    }

    [Theory]
    [InlineData("one two three", 2, 1)]
    [InlineData("incomprehensibilities", 3, 2)]
    public void A_label_whose_place_cannot_grow_has_smaller_letters(string text, float width, float height)
    {
        var label = new Node("label", stage.Root).Add(new Label { text = text, size = 50, width = width, height = height });
        // With a height given, the letters shrink until all fits, even for one long word that has
        // no place to wrap.
        Assert.True(label.Size.X <= width && label.Size.Y <= height);
    }

    [Fact]
    public void Signs_of_thin_strokes_only_are_written_too() =>
        Assert.Single(new Node("label", stage.Root).Add(new Label { text = "« " }).Sprites);

    [Fact]
    public void Marks_in_a_text_change_its_letters_and_are_not_written()
    {
        float Width(string text, bool bold = false) => new Node("label", stage.Root).Add(new Label { text = text, bold = bold }).Size.X;
        Assert.Equal(Width("town", bold: true), Width("<b>town</b>"));
        Assert.Equal(Width("town") / 2, Width("<size=50%>town</size>"), 0.001f);
        // "<2>" is no known mark, so it has to be written and takes up room.
        Assert.True(Width("1 <2> 3") > Width("1  3"));
    }

    [Fact]
    public void A_stretched_panel_keeps_the_thickness_of_its_frame()
    {
        var frame = new SvgDrawing("test/frame", () => """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><g id="body" data-slice="30 30 30 30">
            <rect width="100" height="100" fill="#FF0000"/><rect x="20" y="20" width="60" height="60" fill="#0000FF"/></g></svg>
            """);
        new Node("panel", stage.Root).Add(new PanelRenderer { sprite = frame.Whole, size = new(10, 4) });
        // The panel ends at 5 and 2, and its red edge stays 0.2 thick, so 4.75 is already blue.
        // Stretched as a whole, the edge would be 2 wide there.
        Assert.Equal(["blue", "blue", "red", "red", "white"],
            [ColourAt(0, 0), ColourAt(4.75f, 1.75f), ColourAt(4.9f, 0), ColourAt(-3, -1.9f), ColourAt(5.1f, 0)]);
    }

    [Fact]
    public void An_animation_in_a_drawing_cannot_bring_in_what_lies_in_another_file()
    {
        string other = Path.GetTempFileName();
        File.WriteAllText(other, "<svg xmlns='http://www.w3.org/2000/svg'><rect id='spy' width='100' height='100' fill='#FF0000'/></svg>");
        var drawing = new SvgDrawing("test/spy", () => $"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><g id="body">
            <use href="#spy"><set attributeName="href" to="{new Uri(other)}#spy"/></use></g></svg>
            """);
        new Node("picture", stage.Root).Add(new SpriteRenderer { sprite = drawing.Whole });
        // The drawing has no "spy" of its own, so only the animation's new href could bring in the
        // red square.
        Assert.Equal("white", ColourAt(0, 0.5f));
        File.Delete(other);
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 0)]
    public void A_line_is_as_wide_as_it_says_round_its_bends_in_its_own_space_or_the_worlds(bool isInWorld, float x)
    {
        Put(Blue, stage.Root, 1).Node.LocalScale = new(9);
        new Node("line", stage.Root) { Position = new(2, 0, 0) }
            .Add(new LineRenderer { points = [new(-2, 0), default, default, new(0, 2)], width = 1, tint = Red, isInWorld = isInWorld });
        // The node stands at x = 2. Points in its own space bend there, and points in the world
        // bend at 0, which is what x says. The doubled point must not spoil the bend.
        Assert.Equal(["red", "red", "red"], [ColourAt(x - 1, 0.4f), ColourAt(x + 0.25f, -0.25f), ColourAt(x + 0.4f, 1)]);
        // Half the width is 0.5, so 0.6 from the middle is outside. At the bend (0.46, -0.46) is
        // 0.65 from the corner: a round bend leaves it blue, a pointed one would cover it.
        Assert.Equal(["blue", "blue", "blue"], [ColourAt(x - 1, 0.6f), ColourAt(x + 0.46f, -0.46f), ColourAt(x, 2.6f)]);
    }

    [Fact]
    public void In_the_dark_a_picture_is_lit_where_a_lamp_is_near_and_what_shines_needs_none()
    {
        var wall = Put(Tint.White, stage.Root, 1).Node;
        wall.LocalScale = new(20);
        var sky = new Node("sky", stage.Root).Add(new Daylight { colour = new(0.2f, 0.2f, 0.2f) });
        var lamp = new Node("lamp", stage.Root) { Position = new(-4, 0, 0) }.Add(new Lamp { RangeOfLight = 4, colour = Tint.White });
        int beside = Grey(-4, 0), near = Grey(-2.5f, 0), far = Grey(4, 0);
        // The far point is 8 from the lamp, out of its range of 4, and has only the daylight: 0.2
        // of 255 is 51. The near one, 1.5 away, lies clearly between the two.
        Assert.True(beside > 250 && near < beside - 20 && near > far + 20 && far is > 45 and < 57, $"{beside} {near} {far}");
        lamp.Node.Visible = false;
        Assert.Equal(far, Grey(-4, 0));
        wall.Shines = true;
        Assert.Equal(255, Grey(4, 0));
        (wall.Shines, sky.colour) = (false, Tint.White);
        Assert.Equal(255, Grey(4, 0));

        // Green alone is enough, since wall, lamp and daylight have no colour of their own.
        int Grey(float x, float y)
        {
            var camera = new Node("camera", stage.Root).Add<Camera>();
            using var photo = SKBitmap.FromImage(camera.Photograph(512, 288));
            var pixel = camera.ToView(new(x, y)) / 4;
            return photo.GetPixel((int)pixel.X, (int)pixel.Y).Green;
        }
    }

    [Fact]
    public void A_sheet_shows_what_is_painted_on_it_until_now_and_stays_as_it_is_in_a_file()
    {
        var sheet = new PixelSheet("sheet", new(new(-1, -1), new(3, 1)), 20);
        // The sprite is set once. What is painted later must show without setting it again.
        new Node("board", stage.Root).Add<SpriteRenderer>().sprite = sheet.Sprite;
        Assert.Equal((80, 40, "white", true), (sheet.Width, sheet.Height, ColourAt(2.5f, 0.5f), sheet.IsBlank));
        // Over the upper right corner, which cuts it off.
        sheet.Fill(60, -10, 200, 20, Red);
        // At 20 pixels a unit, column 60 begins at x = -1 + 3 = 2, so 2.5 is painted and 1.5 is
        // not.
        Assert.Equal(("red", "white", "white"), (ColourAt(2.5f, 0.5f), ColourAt(2.5f, -0.5f), ColourAt(1.5f, 0.5f)));

        var copy = new PixelSheet("copy", new(new(-1, -1), new(3, 1)), 20);
        Assert.True(copy.Read(sheet.ToPng()));
        Assert.Equal((Red, default), (copy.At(79, 0), copy.At(59, 0)));
        Assert.False(copy.Read([1, 2, 3]));
        // A sheet of 20 by 20 pixels refuses a picture of 80 by 40.
        Assert.False(new PixelSheet("other", new(default, Vector2.One), 20).Read(sheet.ToPng()));
    }

    static SpriteRenderer Put(Tint tint, Node parent, float z) =>
        new Node("tile", parent) { LocalPosition = new(0, 0, z) }.Add(new SpriteRenderer { sprite = Tile, tint = tint });

    string ColourAt(float x, float y)
    {
        var camera = new Node("camera", stage.Root).Add<Camera>();
        using var photo = SKBitmap.FromImage(camera.Photograph(512, 288));
        // The view is four times as wide and high as the photograph, so its coordinates are
        // divided by 4.
        var pixel = camera.ToView(new(x, y)) / 4;
        // Colours without a name come back as they are, for tests that expect a mixture.
        return photo.GetPixel((int)pixel.X, (int)pixel.Y).ToString() switch
        {
            "#ffff0000" => "red",
            "#ff00ff00" => "green",
            "#ff0000ff" => "blue",
            "#ffffffff" => "white",
            var other => other,
        };
    }
}
