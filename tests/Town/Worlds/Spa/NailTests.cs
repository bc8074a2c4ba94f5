/*
 * Tries out the nail panel of the salon: dipping the brush, painting nails, putting pictures on
 * them, and opening and closing the panel. AtThePanel opens it by a tap on the table, Touch steers
 * a held brush so that a chosen part of it meets a target, and Nails reads the five colours back.
 * The brush takes its colour from a pot and must have it before it reaches a nail, so the order of
 * touches matters in each test.
 */
using Wuvi.Kit.Panels;
using Wuvi.Worlds.Spa.Salon;

namespace Wuvi.Tests.Play.Worlds.Spa;

public class NailTests
{
    /// <summary>
    /// Eight digits, as ToHex writes them, while HasColour is given six after a hash sign.
    /// </summary>
    const string White = "FFFFFFFF", Red = "F26B5EFF", Blue = "5AA9DCFF";

    static Playtime AtThePanel() => Town.Open("spa/salon").Look(1234).Tap("nail-table").Wait(1);

    static string[] Nails(Playtime town) =>
        [.. Enumerable.Range(0, 5).Select(nail => town.Find<IONail>($"nail-panel/nail{nail}").Colour.ToHex())];

    /// <summary>Until the bristles, or another part of the brush, are on that.</summary>
    static Carrying Touch(Playtime town, Carrying held, string target, string with = "bristles")
    {
        var brush = town.Find<IOBrush_Nailpaint>("nail-panel/brush");
        // The way from the chosen part to the middle of the target is added to the brush's own
        // place, so the whole brush moves by it: bristles at 2 and a nail at 5 shift it by 3.
        // Places are read at each call, so touches can follow one another.
        var way = town.Node($"nail-panel/{target}").Get<Collider>()!.Bounds.Centre - town.Node($"nail-panel/{with}").Position.AsVector2();
        var goal = SceneLayout.ToDrawing(new Vector2(brush.FinalBox.Centre.X + brush.Position.X, brush.Bottom) + way);
        return held.Over(goal.X, goal.Y);
    }

    [Fact]
    public void Nails_are_painted_one_by_one_in_the_colour_of_the_last_pot_and_washed_when_the_panel_has_left()
    {
        using var town = AtThePanel().Tap("nail-panel/hearts");
        var brush = town.Drag("nail-panel/brush");
        Touch(town, brush, "red");
        Touch(town, brush, "nail4");
        Assert.Equal([White, White, White, White, Red], Nails(town));
        brush.LetGo().Expect("nail-panel/tip").HasColour("#FFFFFF");
        town.Tap("nail-panel/blue").Expect("nail-panel/tip").HasColour("#5AA9DC");
        Touch(town, town.Drag("nail-panel/brush"), "nail0").LetGo();
        Assert.Equal([Blue, White, White, White, Red], Nails(town));
        // Letting go has turned the tip white again, so the tap on nail1 leaves it white. Only
        // after the red pot is tapped does a tap on nail2 colour it.
        town.Tap("nail-panel/nail1").Tap("nail-panel/red").Tap("nail-panel/nail2");
        Assert.Equal([Blue, White, Red, White, Red], Nails(town));

        town.Tap("nail-panel/towel").Wait(1).Expect("nail-panel").Hides("board");
        town.Tap("nail-table").Wait(1).Expect("nail-panel").Hides("heartsArt").Shows("board");
        Assert.Equal([White, White, White, White, White], Nails(town));
    }

    [Fact]
    public void The_brushs_handle_paints_nothing()
    {
        using var town = AtThePanel().Tap("nail-panel/red");
        // The pot has been tapped, so the brush has a colour to give. It is the handle that is
        // brought to the nail, and that must leave it white.
        Touch(town, town.Drag("nail-panel/brush"), "nail0", with: "brush");
        Assert.Equal(White, Nails(town)[0]);
    }

    [Fact]
    public void With_the_mouse_a_brush_that_is_held_by_its_middle_dips_into_the_pot_and_paints_the_nail_that_the_pointer_is_on()
    {
        using var town = AtThePanel().UseMouse();
        var mouse = town.Drag("nail-panel/brush").Finger;
        // Each pot comes before its nail, and the tip is checked at every stop: on the nail it
        // must still have the colour of the pot before.
        foreach (var (target, colour) in new[] { ("red", "#F26B5E"), ("nail0", "#F26B5E"), ("blue", "#5AA9DC"), ("nail4", "#5AA9DC") })
        {
            var middle = town.Find<IObject>($"nail-panel/{target}").MainCollider.Bounds.Centre;
            mouse.MoveTo(town.Scene.Camera.ToView(middle), ticks: 20).Rest(0.5f);
            town.Expect("nail-panel/tip").HasColour(colour);
        }
        Assert.Equal([Red, Blue], new[] { Nails(town)[0], Nails(town)[4] });
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_brush_keeps_its_colour_on_the_way_past_another_pot(bool mouse)
    {
        using var town = AtThePanel().UseMouse(mouse);
        var brush = town.Drag("nail-panel/brush");
        Touch(town, brush, "orange").Finger.Rest(0.5f);
        Touch(town, brush, "nail4");
        town.Expect("nail-panel/tip").HasColour("#FF9A56");
        // A rest of half a second on a pot changes the colour, while passing others on the way to
        // nail4 did not.
        Touch(town, brush, "blue").Finger.Rest(0.5f);
        town.Expect("nail-panel/tip").HasColour("#5AA9DC");
    }

    [Fact]
    public void One_picture_shows_at_a_time_and_one_that_another_has_hidden_comes_back_with_one_tap()
    {
        using var town = AtThePanel().Tap("nail-panel/hearts").Tap("nail-panel/stars");
        town.Expect("nail-panel").Shows("starsArt").Hides("heartsArt");
        town.Tap("nail-panel/hearts").Expect("nail-panel").Shows("heartsArt").Hides("starsArt");
        town.Tap("nail-panel/hearts").Expect("nail-panel").Hides("heartsArt");
    }

    [Fact]
    public void A_panel_that_is_sent_away_on_its_way_in_turns_back_and_comes_again()
    {
        using var town = Town.Open("spa/salon").Look(1234);
        // Only 0.3 seconds instead of the full one, so the panel is still coming in when it is
        // sent back. The second call must not open it again, and one tap must be enough
        // afterwards.
        town.Tap(town.Find<IObject>("nail-table")).Wait(0.3f);
        town.Town.OnBack();
        town.Town.OnBack();
        Assert.False(town.Wait(1).Find<GamePanel>("nail-panel").IsOpen);
        Assert.True(town.Tap("nail-table").Wait(1).Find<GamePanel>("nail-panel").IsOpen);
    }
}
