/*
 * Plays the daycare yard: the dinosaur slide, sand, flower pots and the spray board. Drag followed
 * by Over leaves the finger down, so a test can choose the very moment of letting go through Hand
 * or Finger. Things that take time, such as rides and growth, are either waited for until a
 * condition holds or given a fixed number of seconds. Restart in the middle of a test separates
 * what was done from what must have been saved. The spray tests read the paint itself through
 * PaintAt, which turns a place in the world into a pixel of the sheet.
 */
using Wuvi.Characters;
using Wuvi.Kit.Painting;
using Wuvi.Kit.Ways;
using Wuvi.Worlds.Daycare;

namespace Wuvi.Tests.Play.Worlds.Daycare;

public class YardTests
{
    static Playtime Open() => Town.Open("daycare/yard").Wait(2.5f);

    [Fact]
    public void Three_slide_at_once_and_one_who_is_taken_off_harms_nobody()
    {
        using var town = Open();
        var slide = town.Find<IESlideOnTrack>("dino-slide/track");
        string[] riders = ["hiro", "tijn", "bea"];
        // Sent one after the other without waiting for a ride to end, so that all three are on the
        // track together.
        foreach (string name in riders) SendDown(name);
        // The assertion is tried again as time passes, until it holds.
        town.WaitUntil(() => Assert.Equal(3, slide.animatingParentList.Count));
        Assert.All(riders, name => Assert.Same(slide, town.Find<CharacterBehaviour>(name).Parent));
        // They can be touched where they are seen.
        town.Drag("tijn").Over(1200, 1080);
        town.Hand.Lift();
        // Taken off in the middle of the ride, the rider must stand upright and at full size, with
        // nothing left over from the movement of the track.
        Assert.Equal((0, Vector2.One),
            (town.Find<CharacterBehaviour>("tijn").Node.LocalTurn, town.Find<CharacterBehaviour>("tijn").LocalScale));
        Assert.Equal(2, slide.animatingParentList.Count);
        town.WaitUntil(() => Assert.All(riders, name => town.Expect(name).OnTheFloor()));
        Assert.Empty(slide.animatingParentList);
        // Only the two who rode to the end come out near the right side of the slide; the third
        // was put down elsewhere.
        Assert.All(["hiro", "bea"], name => Assert.True(town.Find<CharacterBehaviour>(name).Position.X > slide.Right - 1));

        // Somebody who gets off keeps nobody else from getting on, not even in that very tick.
        SendDown("hiro");
        // Held over the start while the other one rides, and let go in the tick in which the list
        // becomes empty.
        town.Drag("tijn").Over(1700, 500);
        town.WaitUntil(() => slide.animatingParentList.Count == 0, "he gets off");
        town.Hand.Lift();
        Assert.Same(slide, town.Find<CharacterBehaviour>("tijn").Parent);

        void SendDown(string name)
        {
            town.Drag(name).Over(1700, 500);
            town.Hand.Lift();
        }
    }

    [Fact]
    public void A_ride_may_stand_and_end_in_the_drawer_and_whoever_was_on_it_comes_back()
    {
        using var town = Open();
        var slide = town.Find<IESlideOnTrack>("dino-slide/track");
        slide.sitOnHandle = false;
        town.Drag("hiro").Over(1700, 500);
        town.Hand.Lift().Wait(0.5f);
        var carrier = Assert.Single(slide.animatingParentList);
        // With sitOnHandle off the rider stands, so it is the feet that are level with the
        // carrier.
        Assert.Equal(carrier.Node.Position.Y, town.Find<CharacterBehaviour>("hiro").Bottom, 0.1f);
        // Set while the ride is under way; it is the end of this ride that sends the rider to the
        // palette. The room then holds nobody of that name, and Take brings him out again.
        carrier.onAnimationEndPlacedCharacterOnpalette = true;
        town.WaitUntil(() => Assert.Empty(slide.animatingParentList));
        Assert.Equal(0, town.HowMany("hiro"));
        town.Take("hiro").ToAFreeSpot().Expect("hiro").OnTheFloor();

        town.Drag("tijn").Over(1700, 500);
        town.Hand.Lift().Wait(3);
        // Nothing waits for the ride to end here; wherever it has got to after 3 seconds, the
        // restart must bring the rider back to the floor.
        town.Restart().Expect("tijn").OnTheFloor();
    }

    [Theory]
    [InlineData("mould-star", 3900)]
    [InlineData("mould-fish", 4040)]
    public void A_mould_put_on_the_sand_leaves_its_shape_there(string mould, float x)
    {
        using var town = Town.Open("daycare/yard");
        town.Drag(mould).To(x, 860);
        // State 1 is the mould with its shape in the sand. It has to outlast the restart, and a
        // tap takes it back to 0.
        town.Wait(1).Expect(mould).On("sand-crab/bed").InState(1);
        town.Restart().Expect(mould).On("sand-crab/bed").InState(1);
        // Between the crab's eyes too, a tap is the shape's own.
        town.Finger(1).Press(town.Scene.Camera.ToView(town.Find<IObject>(mould).MainCollider.Bounds.Centre)).Lift();
        town.Wait(1).Expect(mould).InState(0);
    }

    [Fact]
    public void A_spade_let_go_in_the_sand_builds_a_castle_that_is_found_again()
    {
        using var town = Open();
        town.Drag("star-spade").To(4040, 880).Wait(1).Expect("star-spade").OnTheFloor();
        AssertStands(true);
        town.Restart();
        AssertStands(true);
        town.Tap("sand-crab/front").Wait(1);
        AssertStands(false);

        // The castle is a sibling of the SandPlay object, hence the way over the parent. The
        // lookup is made on each call because a restart lies between the calls.
        void AssertStands(bool stands) => Assert.Equal(stands, town.Find<SandPlay>("sand-crab/front").Node.Parent!.Find("castle")!.Visible);
    }

    [Fact]
    public void Plants_grow_under_the_elephant_and_are_trimmed_by_the_crab()
    {
        using var town = Open();
        // It stands beside the first pot, and can be put back there.
        town.Drag("elephant-can").ToAFreeSpot().Drag("elephant-can").To(3050, 760).Expect("elephant-can").On("flower-bench/top");
        // An empty pot wants no water, and one in which something grows no seeds.
        town.Drag("elephant-can").HoldOver("pot-boot", 1).LetGo().Heard("watering", times: 0);
        // The sunflower seeds come first, so the second kind must change nothing.
        town.Drag("seeds-sun").HoldOver("pot-smile", 0.5f).LetGo().Drag("seeds-wheel").HoldOver("pot-smile", 0.5f).LetGo();
        AssertShows("plant-sun#s0");
        // The can is not let go here: it goes on watering through the whole loop until Hand.Lift.
        town.Drag("elephant-can").HoldOver("pot-smile", 0);
        List<double> grownAt = [];
        for (int size = 1; size < 4; size++)
        {
            town.WaitUntil(() => Picture() == $"daycare/plant-sun#s{size}", "it grows");
            grownAt.Add(town.Stage.Time);
        }
        // Three times give two gaps. The way to the first size is not measured, as no starting
        // time is noted.
        Assert.All(grownAt.Zip(grownAt.Skip(1), (a, b) => b - a), seconds => Assert.InRange(seconds, 1.5, 2.1));
        town.Hand.Lift();
        town.Restart();
        AssertShows("plant-sun#s3");
        var pot = town.Find<IOPot>("pot-smile");
        // Brings the pot to where it can be grasped before the press on the flower, 0.4 below the
        // top of the plant.
        town.TryReach(pot, toCarry: true);
        town.Hand.Press(town.Scene.Camera.ToView(new(pot.Position.X, pot.plantRefObject.Bounds.Top - 0.4f)));
        Assert.True(pot.IsSelected, "it is carried by its flower");
        town.Hand.Lift().Settle();

        // The finger is on the flower, and the shears are above that.
        town.Drag("crab-shears").Over(3185, 400).Finger.Rest(0.5f).Lift().Wait(2);
        AssertShows("plant-sun#s2");
        // There is a flower to give away. What is left stays until the shears come a second time.
        town.Drag("cut-sun").Onto("paola/LHand_Script").Expect("cut-sun").In("paola/LHand_Script");
        // The first cut took the plant from size 3 to 2 and gave a flower; this second one empties
        // the pot.
        town.Drag("crab-shears").HoldOver("pot-smile", 0.5f).LetGo();
        Assert.False(town.Find<IOPot>("pot-smile").hasPlant);

        // Somebody before the pots is given the can.
        var helper = town.Drag("kwame").To(3250, 960).Find<CharacterBehaviour>("kwame");
        town.Drag("elephant-can").Onto(helper.Hands.First());
        Assert.Same(helper.Hands.First(), town.Find<IObject>("elephant-can").Parent);

        // Without a sprite this is null, which matches none of the expected pictures.
        string? Picture() => town.Find<IOPot>("pot-smile").plantRefObject.sprite?.Name;

        void AssertShows(string picture) => Assert.Equal($"daycare/{picture}", Picture());
    }

    [Fact]
    public void However_many_flowers_are_cut_the_oldest_make_room()
    {
        using var town = Open();
        // At up to 2.1 seconds a size, as the growing test measures, three sizes take at most 6.3
        // seconds, so 7 are enough for a full plant.
        town.Drag("seeds-sun").HoldOver("pot-smile", 0.5f).LetGo().Drag("elephant-can").HoldOver("pot-smile", 7).LetGo();
        for (int flower = 0; flower < 10; flower++)
        {
            town.Drag("crab-shears").HoldOver("pot-smile", 0.5f).LetGo().Wait(2);
            // A cut costs one size, and 2.5 seconds of water give it back in time for the next
            // round. Ten flowers are cut and eight may remain.
            town.Drag("elephant-can").HoldOver("pot-smile", 2.5f).LetGo();
        }
        Assert.Equal(8, town.HowMany("cut-sun"));
    }

    [Fact]
    public void A_can_leaves_one_line_under_its_nozzle_that_is_there_tomorrow_until_water_takes_it()
    {
        using var town = Open();
        var board = town.Find<IODrawingBoard>("spray-board/sheet");
        var nozzle = town.Find<IOSprayPaintCan>("can-red").nozzle;
        List<Vector2> way = [];
        var hand = town.Drag("can-red").Over(260, 760).Finger;
        // Fast strokes, up and down.
        for (int i = 0; i < 60; i++)
        {
            // The direction turns every ten steps: 0 to 9 go up, 10 to 19 down, and so on, six
            // strokes in all, drifting 360 to the right.
            hand.Slide(6, i / 10 % 2 == 0 ? -22 : 22, 1);
            // Only places where the board takes paint are kept, since the strokes may run over its
            // edge.
            if (board.TakesPaintAt(nozzle.SeenBounds.Centre)) way.Add(nozzle.SeenBounds.Centre);
        }
        hand.Lift();
        // Guards the checks below, which would pass without looking at anything if the list were
        // empty.
        Assert.True(way.Count > 40, $"{way.Count}");
        AssertPainted(true);
        town.Restart();
        AssertPainted(true);

        // Row by row, as a child would hardly do it.
        hand = town.Drag("water-sprayer").Over(150, 1000).Finger;
        // Fourteen sweeps, right and left in turn, each followed by 36 upwards, climb 504 in all
        // and so cover the height of the line.
        for (int row = 0; row < 14; row++) hand.Slide(row % 2 == 0 ? 640 : -640, 0, 30).Slide(0, -36, 3);
        hand.Lift();
        AssertPainted(false);

        void AssertPainted(bool expected)
        {
            // Looked up again, since this runs both before and after the restart.
            board = town.Find<IODrawingBoard>("spray-board/sheet");
            // Ten samples between each two neighbouring points, so a fast stroke that leaves only
            // separate dots fails.
            for (int i = 1; i < way.Count; i++)
                for (float part = 0; part < 1; part += 0.1f)
                    Assert.Equal(expected, PaintAt(board, Vector2.Lerp(way[i - 1], way[i], part)).A > 0.5f);
        }
    }

    [Fact]
    public void Two_fingers_spray_in_two_colours()
    {
        using var town = Open();
        var board = town.Find<IODrawingBoard>("spray-board/sheet");
        var hand = town.Drag("can-red").Over(260, 700).Finger;
        var other = town.Drag("can-blue", finger: 1).Over(500, 700).Finger;
        // The fingers move in turn by small steps, so both cans are spraying during the same
        // stretch of time.
        for (int i = 0; i < 10; i++)
        {
            hand.Slide(0, -8, 1);
            other.Slide(0, -8, 1);
        }
        foreach (string name in (string[])["can-red", "can-blue"])
        {
            var can = town.Find<IOSprayPaintCan>(name);
            var (expected, painted) = (can.color, PaintAt(board, can.nozzle.SeenBounds.Centre));
            // Red and blue are the channels that tell these two paints apart; green is left out.
            Assert.True(Math.Abs(expected.R - painted.R) + Math.Abs(expected.B - painted.B) < 0.05f, $"{name}: {painted}");
        }
        hand.Lift();
        // The sound belongs to the board, not to a can: it goes on until the last finger has been
        // lifted.
        Assert.True(board.AudioSource.IsPlaying);
        other.Lift();
        Assert.False(board.AudioSource.IsPlaying);
    }

    [Fact]
    public void The_cord_uncovers_what_is_behind_the_sheet()
    {
        using var town = Open();
        town.Expect("painted-snail").IsShutAway();
        town.Tap("spray-board/cord").Wait(1.5f).Expect("painted-snail").IsWithinReach();
        // The sheet must still be open after the restart, and the hat can be reached once the
        // snail is out of the way.
        town.Restart().Drag("painted-snail").ToAFreeSpot().Expect("hat-rain").IsWithinReach();
        // Pulled, and let go far below.
        var ring = town.Find<IObject>("spray-board/cord").MainCollider.Bounds;
        // The second pull closes the sheet again. The ring is pressed just above its lower edge
        // and the finger leaves it far behind before lifting.
        town.Hand.Press(town.Scene.Camera.ToView(new(ring.Centre.X, ring.Bottom + 0.3f))).Slide(0, 150).Lift().Wait(1.5f)
            .Expect("hat-rain").IsShutAway();
    }

    /// <summary>
    /// Gives the paint at a place in the world, which must lie on the sheet: at the right edge the
    /// column would equal Width, one past the last.
    /// </summary>
    static Tint PaintAt(IODrawingBoard board, Vector2 place)
    {
        var (sheet, paint) = (board.paintable.PaintableSprite.Bounds, board.paintable.bufferTex);
        var fromCorner = board.paintable.Node.ToLocal(new(place, 0)).AsVector2() - new Vector2(sheet.Left, sheet.Top);
        // Height grows upwards in the world but downwards in the picture, so y changes its sign. A
        // place a quarter across and halfway down gives (0.25, 0.5), which in a paint of 400 by
        // 200 is pixel (100, 100).
        var at = fromCorner * new Vector2(1, -1) / sheet.Size;
        return paint.At((int)(at.X * paint.Width), (int)(at.Y * paint.Height));
    }
}
