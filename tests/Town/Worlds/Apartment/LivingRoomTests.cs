/*
 * Plays through the living room: lamps on one switch, a siren, a piano, things carried about and a
 * camera that takes photos. Lasting states are checked by leaving or restarting and looking again.
 * The piano tests compare the whole list of sounds heard, so they clear it before the first key.
 * The photo test goes furthest and decodes the picture file that the game has stored.
 */
using SkiaSharp;
using Wuvi.Kit.Photos;

namespace Wuvi.Tests.Play.Worlds.Apartment;

public class LivingRoomTests
{
    [Fact]
    public void The_main_switch_puts_out_all_its_lamps_and_they_are_still_out_tomorrow()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        string[] lamps = ["chandelier", "wall-lamp", "second-wall-lamp", "third-wall-lamp"];
        // The restart stands between the tap and the check, so the lamps must be dark from what
        // was saved. One more tap lights them again.
        town.Tap("switch").Restart();
        Assert.All(lamps, lamp => town.Expect(lamp).Hides("glow"));
        town.Tap("switch");
        Assert.All(lamps, lamp => town.Expect(lamp).Shows("glow"));
    }

    [Fact]
    public void The_siren_beams_and_sounds_until_it_is_tapped_again()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        town.Tap("siren").LeaveAndReturn().Expect("siren").Shows("glow");
        Assert.Contains("siren", town.Ear.Loops);
        town.Tap("siren").Expect("siren").Hides("glow");
        Assert.DoesNotContain("siren", town.Ear.Loops);
    }

    [Fact]
    public void The_piano_plays_a_scale()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        // Sounds from the opening of the room would spoil the exact comparison below, so they are
        // waited out and cleared.
        town.Wait(2).Ear.Heard.Clear();
        string[] keys = ["c", "d", "e", "f", "g", "a", "b", "c-high"];
        foreach (string key in keys) town.Tap($"piano/{key}");
        Assert.Equal(keys.Select(key => $"piano-{key}"), town.Ear.Heard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_finger_that_runs_along_the_pianos_keys_plays_up_and_down_and_leaves_the_room_where_it_is(bool mouse)
    {
        using var town = Town.Open(Fixtures.LivingRoom).UseMouse(mouse).Look(3700);
        // Taken after Look has turned to the piano, so that only a movement caused by the finger
        // would show.
        var camera = town.Scene.CameraPosition;
        var low = town.TryReach(town.Find<IObject>("piano/c"), toCarry: false)!.Value;
        var high = town.TryReach(town.Find<IObject>("piano/c-high"), toCarry: false)!.Value;
        town.Wait(2).Ear.Heard.Clear();
        town.Hand.Press(low).MoveTo(high, 40).MoveTo(low, 20).Lift().Wait(1);
        // Eight notes up and seven down. The high c comes once, as the finger turns round on it
        // without leaving the key.
        string[] scale = ["c", "d", "e", "f", "g", "a", "b", "c-high", "b", "a", "g", "f", "e", "d", "c"];
        Assert.Equal(scale.Select(key => $"piano-{key}"), town.Ear.Heard);
        Assert.Equal(camera, town.Scene.CameraPosition);
    }

    [Fact]
    public void Things_carried_between_the_furniture_are_neither_doubled_nor_moved_nor_lost_in_five_visits()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        town.Drag("teddy").Onto("rocking-horse").Drag("drum").Onto("sofa/middle").Drag("popcorn").Onto("armchair");
        town.Drag("snow-globe").Onto("bookcase/third").Tap("window").Tap("gift-box").Expect("teddy").In("rocking-horse");
        var story = town.Story();
        // Each visit is compared with the story from before the first, so a shift that grows a
        // little each time is found as well.
        for (int visit = 0; visit < 5; visit++) town.LeaveAndReturn().AssertStoryIs(story);
    }

    [Fact]
    public void A_photo_of_the_cat_outlasts_a_power_cut_and_still_shows_the_cat()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        // Node positions are in world units while To takes drawing coordinates, so the cat's x is
        // converted before the camera is carried there.
        float x = SceneLayout.ToDrawing(town.Node("cat").Position.AsVector2()).X;
        town.Tap("camera").Drag("camera").To(x, 1300).Click(town.Find<Button>("camera")).Wait(3);
        // The kill comes three seconds after the click, so the print and its picture must have
        // been stored by then.
        town.KillAndRestart();

        var print = town.Find<IOPhoto>("photo");
        // The sprite bears the name of the stored file, which ties the print on screen to the
        // picture decoded below.
        Assert.Equal(print.photoUrl, print.photo.sprite!.Name);
        using var picture = SKBitmap.Decode(Path.Combine(town.Folder, "Storage", print.photoUrl));
        var fur = SKColor.Parse("#A9B2C8");
        // Only pixels of exactly this grey count. Too few mean that the cat is missing, and the
        // upper limit rules out a picture filled with one colour.
        Assert.InRange(picture.Pixels.Count(pixel => pixel == fur), 500, 5000);
    }
}
