/*
 * Checks a text field by giving its stage keys and pointer presses, ticking, and comparing the
 * text. Open builds the field from Sheet on a fresh stage, with two rows and at most 40
 * characters. The caret is observed through what is typed next, since that text lands where the
 * caret stands.
 */
using System.Text.RegularExpressions;

namespace Wuvi.Tests.Engine;

/// <summary>Writing with a keyboard.</summary>
public class TextFieldTests
{
    const string Sheet = """
        { "box": [-200, -100, 400, 200], "TextField": { "width": 400, "rows": 2, "longest": 40 },
          "nodes": { "words": { "at": [-200, 0], "Label": { "flushLeft": true, "plain": true } }, "caret": { "at": [-200, 0] } } }
        """;

    static TextField Open(out Stage stage)
    {
        stage = Fixtures.BareStage(Fixtures.Content(("test/sheet.json", Sheet)));
        return stage.Content.FindTemplate("test/sheet")!.Instantiate(stage.Overlay).Get<TextField>()!;
    }

    /// <summary>The last thing that is typed is "|", to show where the caret was.</summary>
    [Theory]
    [InlineData("Hello[Left][Left][Backspace]p", "Hep|lo")]
    [InlineData("[Backspace][Left]a[Delete][Right]", "a|")]
    [InlineData("cat\r\ndog[Home][Backspace][End]\ts", "catdog s|")]
    [InlineData("the first line and the last[Up]", "the first| line and the last")]
    [InlineData("the first line and the last[Up][Up][Down][Delete]", "the first line and |he last")]
    [InlineData("\ud83d\ude42\ud83d\ude42[Left][Backspace]", "|\ud83d\ude42")]
    [InlineData("\u0007<b>[Left]\u00df", "<b\u00df|>")]
    [InlineData("123456789 123456789 123456789 123456789 1234[Backspace]", "123456789 123456789 123456789 123456789|")]
    public void Keys_write_move_and_erase(string keys, string expected)
    {
        var field = Open(out var stage);
        // A name in brackets is pressed as an EditKey, and any other run is typed whole, so a test
        // text cannot contain a plain "[".
        foreach (Match key in Regex.Matches(keys, @"\[(\w+)\]|[^\[]+"))
            if (key.Groups[1].Success) stage.Keyboard.Press(Enum.Parse<EditKey>(key.Groups[1].Value));
            else stage.Keyboard.Type(key.Value);
        stage.Keyboard.Type("|");
        stage.Tick();
        Assert.Equal(expected, field.Text);
    }

    /// <summary>
    /// Three lines in two rows show the last two, where the caret is. The press on the upper row
    /// must count before the "!" of the same tick, and Up then scrolls "one" back into sight.
    /// </summary>
    [Fact]
    public void The_caret_goes_where_a_finger_points_and_the_lines_scroll_with_it()
    {
        var field = Open(out var stage);
        field.Text = "one\ntwo\nthree";
        Assert.Equal("two\nthree\n", field.words.text);
        stage.Pointers.Press(0, Vector2.Transform(new(-1.95f, 0.2f), Camera.OverlayToView));
        stage.Keyboard.Type("!");
        stage.Tick();
        Assert.Equal("one\n!two\nthree", field.Text);
        stage.Keyboard.Press(EditKey.Up);
        stage.Tick();
        Assert.Equal("one\n!two\n", field.words.text);
    }
}
