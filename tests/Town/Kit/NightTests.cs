/*
 * Checks that night reaches everything it should and that it is found again later. It is measured
 * in three ways: `Brightness` reads a pixel of a photograph, `LightOn` reads the light at a
 * person's centre, and other tests read the stage's `Daylight`. The last test covers the change of
 * view, in which the camera's size and a covering image move together.
 */
using SkiaSharp;
using Wuvi.Kit.Light;

namespace Wuvi.Tests.Play.Kit;

public class NightTests
{
    [Fact]
    public void The_window_brings_night_to_the_whole_bedroom_and_it_is_found_again_until_the_next_tap()
    {
        using var town = Town.Open("apartment/bedroom");
        // The same spot is measured throughout, so that only the light can make a difference.
        float day = Brightness(town, 1500, 300);
        town.Tap("window").Wait(1.5f).Heard("owl");
        float night = Brightness(town, 1500, 300);
        // Clearly darker, but not black.
        Assert.InRange(night / day, 0.3f, 0.75f);
        town.Restart();
        Assert.Equal(night, Brightness(town, 1500, 300), 0.03f);
        town.LeaveAndReturn();
        Assert.Equal(night, Brightness(town, 1500, 300), 0.03f);
        town.Tap("window").Wait(1.5f);
        Assert.Equal(day, Brightness(town, 1500, 300), 0.03f);
    }

    [Fact]
    public void Somebody_who_comes_in_at_night_is_dark_too_and_lighter_the_nearer_to_a_lamp_that_is_on()
    {
        using var town = Town.Open("apartment/bedroom").Tap("window").Wait(1.5f).Invite("people/ana");
        // The drag is kept open, so she can be moved towards the lamp and measured without being
        // put down.
        var hold = town.Drag("ana").Over(1300, 700);
        float far = LightOn(town, "ana"), near, beside;
        hold.Over(860, 700);
        town.Wait(1);
        near = LightOn(town, "ana");
        hold.Over(600, 700);
        town.Wait(1);
        beside = LightOn(town, "ana");
        Assert.True(far < 0.6f && near > far + 0.05f && beside > near + 0.05f, $"{far}, {near}, {beside}");
        hold.LetGo();
        town.Tap("night-lamp").Wait(0.5f);
        // With the lamp off she is as dark beside it as she was far away, so the difference came
        // from the lamp.
        Assert.Equal(far, LightOn(town, "ana"), 0.05f);
    }

    [Fact]
    public void A_lamp_that_names_a_switch_elsewhere_shines_exactly_while_that_is_on()
    {
        // The bulb's own file names no switch; the entry in the room adds "/switch" to the same
        // node.
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "kit/switch", "at": [400, 580] },
                      { "is": "test/bulb", "at": [900, 500], "nodes": { "body": { "TransitionLights": { "lightObject": "/switch" } } } }]
            """, ("test/bulb.json", """{ "drawing": "toys/ball", "nodes": { "body": { "TransitionLights": {} } } }"""));
        town.Expect("bulb").Hides("body");
        town.Tap("switch").Expect("bulb").Shows("body");
        town.Restart().Expect("bulb").Shows("body");
        town.Tap("switch").Expect("bulb").Hides("body");
    }

    [Fact]
    public void The_moon_rises_over_the_roof_wherever_one_looks_and_the_room_below_keeps_its_own_day()
    {
        using var town = Town.Open(Fixtures.Roof).Look(4800).Tap("sun").Wait(1.5f);
        town.Expect("sun").Shows("moon").Hides("sun");
        Assert.True(town.Stage.Daylight.Value!.colour.R < 0.6f);
        town.GoTo("apartment/kitchen");
        // A room without a daylight of its own has null here, not white.
        Assert.Null(town.Stage.Daylight.Value);
        town.GoTo(Fixtures.Roof).Expect("sun").InState(1);
        Assert.True(town.Stage.Daylight.Value!.colour.R < 0.6f);
    }

    [Fact]
    public void Two_windows_agree_and_the_night_goes_with_the_last_of_them()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "bedroom/window", "at": [600, 500] }, { "id": "other", "is": "bedroom/window", "at": [1300, 500] }]
            """).Tap("window").Wait(1.5f);
        town.Expect("other").InState(1);
        // The window that was tapped goes first, and the night must stay, because the other one
        // has taken it over.
        town.Scene.FindFixed("window")!.DestroySceneObject();
        Assert.True(town.Wait(1.5f).Stage.Daylight.Value!.colour.R < 0.6f);
        town.Scene.FindFixed("other")!.DestroySceneObject();
        // Day returns gradually, so the test waits for pure white.
        town.WaitUntil(() => Assert.Equal(Tint.White, town.Stage.Daylight.Value!.colour));
    }

    [Fact]
    public void The_view_closes_on_the_way_nearer_and_opens_again_at_the_size_that_it_had()
    {
        using var town = Fixtures.OpenRoom("\"fixed\": []");
        var (camera, change) = (town.Scene.Camera, new Node("change", town.Scene.Node).Add<TransitionManager>());
        camera.orthographicSize = 7.68f;
        change.Run(change.FadeOut());
        town.Tick(9);
        // Halfway between 7.68 and 3 is (7.68 + 3) / 2 = 5.34, and there the cover is half opaque.
        // Ten ticks later both have reached their end.
        AssertIsAt(5.34f, 0.5f);
        town.Tick(10);
        AssertIsAt(3, 1);
        // Opening has to find the 7.68 that was set before closing; no size is passed in.
        change.Run(change.FadeIn());
        town.Tick(20);
        AssertIsAt(7.68f, 0);

        void AssertIsAt(float size, float cover)
        {
            Assert.Equal(size, camera.orthographicSize, 0.001f);
            Assert.Equal(cover, change.image.tint.A, 0.001f);
        }
    }

    static float Brightness(Playtime town, int x, int y)
    {
        // The view is put in the same place first, otherwise a pixel would show another part of
        // the room.
        town.Look(1024);
        using var photo = SKBitmap.FromImage(town.Scene.Camera.Photograph(2048, 1152));
        photo.GetPixel(x, y).ToHsv(out _, out _, out float value);
        // SkiaSharp gives the value of a colour from 0 to 100.
        return value / 100;
    }

    /// <summary>From 0 to 1, in the middle of somebody.</summary>
    static float LightOn(Playtime town, string who)
    {
        var picture = new Picture();
        picture.Take(town.Stage);
        var person = town.Find<IObject>(who);
        var parts = person.Node.GetAllBelow<SpriteRenderer>().Select(part => part.sprite).ToHashSet();
        // The light at her centre says something about her only if her sprites are drawn as lit,
        // so this is checked first.
        Assert.All(picture.Stamps.ToArray().Where(stamp => parts.Contains(stamp.Sprite)), stamp => Assert.True(stamp.IsLit));
        return picture.Light.At(town.Scene.Camera.ToView(person.MainCollider.Bounds.Centre)).X;
    }
}
