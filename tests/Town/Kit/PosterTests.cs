/*
 * Plays with posters, an instant camera and a sheet of folding paper in the living room, and
 * checks what a player would see and hear. xUnit makes a new instance for each test, so the field
 * opens a fresh town and lets it run for three seconds, and Dispose closes it afterwards. The
 * tests act on that town in chained calls that also move its time on, then restart it to see what
 * has been kept.
 */
using Wuvi.Kit.Photos;

namespace Wuvi.Tests.Play.Kit;

public sealed class PosterTests : IDisposable
{
    readonly Playtime town = Town.Open(Fixtures.LivingRoom).Wait(3);

    public void Dispose() => town.Dispose();

    [Fact]
    public void A_poster_unrolls_only_over_its_own_frame_and_hangs_there_tomorrow()
    {
        town.Drag("giraffe-poster").HoldOver("sea-picture", 0.5f).LetGo().Expect("giraffe-poster").Hides("sheet").In("piano/top");
        // The finger stays down here, so the next line sees the sheet during the hold. CancelAll
        // then ends the hold without a let-go, and the poster must still end up in the frame.
        town.Drag("giraffe-poster").HoldOver("tall-frame", 0.5f);
        town.Expect("giraffe-poster").Shows("sheet").Hides("roll");
        town.Stage.Pointers.CancelAll();
        town.Settle().Expect("giraffe-poster").In("tall-frame");

        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        town.Wait(3).Tap("giraffe-poster").Heard("boing").Drag("giraffe-poster").ToAFreeSpot()
            .Expect("giraffe-poster").Hides("sheet").Shows("roll");
    }

    [Fact]
    public void A_second_poster_pushes_the_first_out_of_the_frame()
    {
        town.Drag("space-poster").Onto("sea-picture").Expect("space-poster").In("sea-picture").Shows("rocket");
        town.Expect("sea-poster").OnTheFloor().Hides("sheet").IsWithinReach();
        town.LeaveAndReturn().Expect("space-poster").In("sea-picture").Shows("rocket");
    }

    [Fact]
    public void The_simple_camera_takes_a_picture_at_every_tap_and_gets_its_film_back_from_the_bin()
    {
        IOPhoto[] Prints() => [.. town.Things.OfType<IOPhoto>()];
        town.Drag("snap-camera").To(2640, 1110).Tap("snap-camera").Wait(2).Heard("camera");
        var picture = Prints().Single().photo.sprite!;
        town.Restart();
        Assert.Equal(picture.Name, Prints().Single().photo.sprite!.Name);
        Assert.Equal("9", town.Find<IOSimpleCamera>("snap-camera").photoNumberText.text);
        // One print exists already and the counter shows 9, so nine of these eleven taps add a
        // print and two add none.
        for (int i = 0; i < 11; i++) town.Tap(town.Find<IObject>("snap-camera")).Wait(1.5f);
        Assert.Equal(10, Prints().Length);
        town.Drag("dustbin-lid").To(600, 990).Drag(Prints()[0]).Onto("dustbin").Wait(1);
        Assert.Equal(("1", 9), (town.Find<IOSimpleCamera>("snap-camera").photoNumberText.text, Prints().Length));
    }

    [Fact]
    public void Paper_is_folded_into_something_else_at_every_tap()
    {
        string Look() => town.Node("paper-ball").GetBelow<SpriteRenderer>()!.sprite!.Name;
        List<string> looks = [Look()];
        for (int i = 0; i < 4; i++)
        {
            town.Tap("paper-ball");
            looks.Add(Look());
        }
        Assert.Equal(4, looks.Distinct().Count());
        Assert.Equal(looks[0], looks[4]);
        // The boat answers at its bow, too, which is farther out than the ball was.
        var bow = town.Tap("paper-ball").Find<IObject>("paper-ball").Position.AsVector2() + new Vector2(-0.44f, 0.35f);
        town.Hand.Press(town.Scene.Camera.ToView(bow)).Lift().Settle().Restart();
        // Four taps closed the circle, one more gave looks[1], so the press at the bow must have
        // given looks[2], and the restart must keep it.
        Assert.Equal(looks[2], Look());
    }
}
