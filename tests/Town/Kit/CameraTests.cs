/*
 * Takes photos with a toy camera and checks the picture files, the film counter and where each
 * photo lands. xUnit makes a new instance for each test, so the room in the field is fresh each
 * time and Dispose closes it again. A tap on the camera opens its viewfinder, Snap then presses
 * the shutter, and Left reads the number on the camera. The files are named by that number: the
 * first photo is room9, the next room8, and so on, and several tests rely on this order.
 */
using SkiaSharp;
using Wuvi.Kit.Photos;

namespace Wuvi.Tests.Play.Kit;

public sealed class CameraTests : IDisposable
{
    /// <summary>
    /// The second camera is declared as a copy of the first under another name and stands far off
    /// at 3000. It is there to show that both count the same film.
    /// </summary>
    readonly Playtime town = Fixtures.OpenRoom("""
        "fixed": [{ "is": "apartment/fridge", "at": [600, 910] }],
        "things": [{ "is": "photos/camera", "at": [1200, 1000] }, { "is": "test/other", "at": [3000, 1000] }]
        """, ("test/other.json", """{ "like": "photos/camera" }"""));

    /// <summary>
    /// Gathered anew at each use, so it also gives the right photos after a Restart.
    /// </summary>
    List<IOPhoto> Photos => [.. town.Things.OfType<IOPhoto>()];

    public void Dispose() => town.Dispose();

    [Fact]
    public void A_photo_of_the_fridge_slides_out_with_a_black_border_and_still_shows_the_fridge_tomorrow()
    {
        town.Tap("camera").Drag("camera").To(600, 1000).Expect("camera").Shows("frame").At(600, 1000);
        Snap().Expect("photo").OnTheFloor();
        // One photo was taken with one camera, and both now read 9.
        Assert.Equal(("9", "9"), (Left("camera"), Left("other")));
        Assert.Contains("camera", town.Ear.Heard);

        using var file = SKBitmap.Decode(Path.Combine(town.Folder, "Storage", "test_room9SavedScreen.png"));
        // Looks along the pixel row at height 90: six black ones among the first 120 columns and
        // five among the next 120. A border that is shifted or scaled changes these counts.
        Assert.Equal(6, Enumerable.Range(0, 120).Count(x => file.GetPixel(x, 90) == SKColors.Black));
        Assert.Equal(5, Enumerable.Range(120, 120).Count(x => file.GetPixel(x, 90) == SKColors.Black));
        Assert.Equal(SKColor.Parse("#7CC4E8"), file.GetPixel(120, 135));

        town.Restart().Expect("camera").Shows("frame").At(600, 1000);
        // The sprite carries the name of the file, which shows that the picture was loaded from
        // storage and is not the blank sheet.
        Assert.Equal(("test_room9SavedScreen.png", "9"), (Photos.Single().photo.sprite!.Name, Left("camera")));
    }

    [Fact]
    public void A_photo_taken_down_at_the_floor_lands_beside_the_camera()
    {
        // The camera hangs low here, so the photo has little room below it and must not end up
        // overlapping the camera.
        town.Tap("camera").Drag("camera").To(600, 1130);
        Assert.False(Snap().Find<IObject>("photo").IsOverlapAABB(town.Find<IObject>("camera")));
    }

    [Fact]
    public void A_photo_slides_out_at_once_to_the_side_where_nobody_stands()
    {
        using var room = Fixtures.OpenRoom("""
            "things": [{ "is": "photos/snap-camera", "at": [1480, 1100] }],
            "people": [{ "is": "people/ana", "at": [1300, 1120] }, { "is": "people/tom", "at": [1080, 1120] }]
            """);
        var camera = room.Find<IOCamera>("snap-camera");
        room.Tap(camera).Wait(0.2f);
        // Twenty samples 0.05 seconds apart follow the photo for one second. Both people stand to
        // the left of the camera at 1480, so the distance must not drop below zero at any sample
        // and must end above 1, to the right.
        List<float> way = [.. Enumerable.Range(0, 20).Select(_ => room.Wait(0.05f).Find<IObject>("photo").Position.X - camera.Position.X)];
        Assert.True(way[^1] > 1 && way.TrueForAll(aside => aside >= 0), string.Join(' ', way));
    }

    [Fact]
    public void A_photo_leaves_out_the_handle_of_the_drawer()
    {
        town.Tap("camera").Drag("camera").To(1700, 1150).Look(0);
        var camera = town.Find<IOCamera>("camera");
        // Shifts the whole camera by the distance between its lens node and the handle of the
        // drawer, which brings the handle into the middle of the picture. The depth is left as it
        // was.
        camera.Node.Position += (town.Drawer.toggleButton.Node.Position - camera.cam.Node.Position).SetZ(0);
        Snap();
        using var file = SKBitmap.Decode(Path.Combine(town.Folder, "Storage", "test_room9SavedScreen.png"));
        // The colour belongs to the handle, so a single pixel of it in the file means that the
        // handle was photographed.
        Assert.DoesNotContain(SKColor.Parse("#FFD97A"), file.Pixels);
    }

    [Fact]
    public void A_second_tap_closes_the_viewfinder_and_the_camera_comes_down()
    {
        town.Tap("camera").Drag("camera").To(-50, 200);
        var frame = town.Find<IOCamera>("camera").focus.Bounds;
        // The finger went beyond the left edge, to -50, but the frame stops with its left edge at
        // 0 and its top at 5.76 in world units.
        Assert.True(Vector2.Distance(new(0, 5.76f), new(frame.Left, frame.Top)) < 0.01f, "the frame rests in the room's corner");
        town.Tap("camera").Expect("camera").Hides("frame").OnTheFloor();
    }

    [Fact]
    public void Opened_at_the_side_of_the_view_it_has_its_shutter_in_sight()
    {
        town.Drag("camera").To(2400, 1000).Look(1700).Tap("camera").Wait(1);
        // The camera is at 2400 while the view looks at 1700, so it is opened off to one side. The
        // shutter still has to be well inside the view for a finger to reach it.
        Assert.InRange(town.Find<IOCamera>("camera").button.CentreInView.X, 200, 1848);
    }

    [Fact]
    public void The_film_holds_ten_and_a_photo_thrown_away_gives_one_back_without_spoiling_another()
    {
        town.Tap("camera");
        for (int press = 0; press < 10; press++) Snap();
        // Ten presses use up the film without a refusal. The eleventh is refused and adds no
        // photo.
        Assert.DoesNotContain(Refusal.Sound, town.Ear.Heard);
        Snap();
        Assert.Contains(Refusal.Sound, town.Ear.Heard);
        Assert.Equal((10, "0"), (Photos.Count, Left("camera")));

        // With names counting down from room9, room6 is the fourth of the ten photos. Taking one
        // from the middle matters: a name chosen by the number of photos alone would hit a file
        // that is still in use.
        town.Scene.Trash.Dump(Photos.Single(photo => photo.photoUrl == "test_room6SavedScreen.png"));
        town.Settle();
        Assert.Equal(("1", "1"), (Left("camera"), Left("other")));
        Snap();
        // Ten different names among the photos mean that the new one has not taken over the file
        // of another.
        Assert.Equal(10, Photos.DistinctBy(photo => photo.photoUrl).Count());
    }

    [Fact]
    public void A_photo_behind_a_shut_door_still_counts_and_one_whose_file_is_broken_is_still_there()
    {
        town.Tap("camera");
        // The viewfinder is closed first. Then the door is opened, the photo laid on the shelf and
        // the door shut, so the photo is out of reach when the film is counted after the restart.
        Snap().Tap("camera").Tap("fridge/door").Drag("photo").Onto("fridge/shelf").Tap("fridge/door");
        town.Restart(meanwhile: () => File.WriteAllText(Path.Combine(town.Folder, "Storage", "test_room9SavedScreen.png"), "no picture"));
        town.Expect("photo").IsShutAway();
        Assert.Equal("9", Left("camera"));
    }

    [Theory]
    [InlineData("cut off")]
    [InlineData("enormous")]
    [InlineData("no picture")]
    public void A_photo_whose_file_is_damaged_is_a_blank_sheet(string damage)
    {
        // The name of the blank sheet is read from the photo asset itself, so the test holds if
        // that drawing is replaced.
        var blank = AssetLoader.instance.LoadAssetByGUID<IOPhoto>("photos/photo")!.photo.sprite!.Name;
        town.Tap("camera");
        Snap().Restart(meanwhile: () =>
        {
            string file = Path.Combine(town.Folder, "Storage", "test_room9SavedScreen.png");
            // Three kinds of damage: a picture that breaks off after 300 bytes, a valid one that
            // is far too large, and plain text that is no picture at all.
            File.WriteAllBytes(file, damage switch
            {
                "cut off" => File.ReadAllBytes(file)[..300],
                "enormous" => Enormous(),
                _ => "no picture"u8.ToArray(),
            });
        });
        Assert.Equal(blank, Photos.Single().photo.sprite!.Name);

        static byte[] Enormous()
        {
            // At one byte per pixel this is 36 million bytes once unpacked, yet the file that is
            // written is a proper PNG. It must be turned down for its size and not for a decoding
            // error.
            using var bitmap = new SKBitmap(6000, 6000, SKColorType.Gray8, SKAlphaType.Opaque);
            using var png = bitmap.Encode(SKEncodedImageFormat.Png, quality: 100);
            return png.ToArray();
        }
    }

    [Fact]
    public void A_photo_that_somebody_has_carried_away_is_not_painted_over_by_the_next()
    {
        var palette = town.Scene.gameplay.palette!;
        var ana = palette.MoveIn("people/ana")!;
        ana.Position = new(3, -5, -20);
        town.Tap("camera");
        Snap().Tap("camera").Drag("photo").Onto("ana/LHand_Script");
        // Ana leaves the scene with the photo still in her hand, so it is no longer among the
        // things of the town. Its file room9 must still count as taken, which makes the next photo
        // room8.
        palette.TransferObjectFromCurrentScene(ana);
        ana.UnloadObject();
        town.Tap("camera");
        Snap();
        Assert.Equal("test_room8SavedScreen.png", Photos.Single().photoUrl);
    }

    /// <summary>
    /// Presses the shutter and waits until the town has come to rest, so the photo has finished
    /// sliding out. The viewfinder has to be open already.
    /// </summary>
    Playtime Snap() => town.Click(town.Find<Button>("camera")).Settle();

    string Left(string camera) => town.Find<Label>(camera).text;
}
