/*
 * Plays with the things in the garden that move or carry somebody: the ice cream cart, the big
 * wheel, the seesaw, the hidden shelf and the secret chair. Tests of the cart, the shelf and the
 * chair use the real pond, while wheel and seesaw stand in a small room with two people, where
 * nothing else is in the way. Each test owns its town and closes it through the using declaration.
 * Angles are in degrees and grow against the clock, whereas heights in the drawing grow downwards.
 */
using Wuvi.Kit.Seats;
using Wuvi.Worlds.Garden;
using Wuvi.Worlds.Garden.IceCream;

namespace Wuvi.Tests.Play.Worlds.Garden;

public class RideTests
{
    [Fact]
    public void An_ice_cream_has_the_scoops_that_were_chosen_in_their_order_also_after_a_restart()
    {
        using var town = Town.Open("garden/pond");
        var cone = town.Tap("ice-cart").Wait(1.5f).Find<Cone_IceCream>("ice-counter/cone");
        // A small child lets go after every scoop, and once on the way.
        town.Drag("ice-counter/scoop").HoldOver("ice-counter/tub-sun", 0.8f).LetGo().Wait(5);
        town.Drag("ice-counter/scoop").HoldOver("ice-counter/cone", 1.3f).LetGo().Wait(2);
        town.Drag("ice-counter/scoop").HoldOver("ice-counter/tub-berry", 0.8f).HoldOver("ice-counter/cone", 1.3f).LetGo().Wait(1);
        // The tub of the sun gives 5 and the berry tub 1, so the list tells the order from the
        // bottom up.
        Assert.Equal([5, 1], cone.addedFlavours);
        town.WaitUntil(() => Assert.Equal([5, 1], town.Find<ScoopedIceCream>("scooped-cone").Layers));
        // Serving hands the scoops over; if they stayed, the next ice cream would begin with them.
        Assert.Empty(cone.addedFlavours);
        town.Restart();
        Assert.Equal([5, 1], town.Find<ScoopedIceCream>("scooped-cone").Layers);
        // It is taken by its scoops too.
        var ice = town.Find<ScoopedIceCream>("scooped-cone");
        // Asks 0.2 below the upper edge, where the scoops are. The ice cream must come first among
        // all that listens there.
        Assert.Same(ice, town.Scene.iInputSystem!.OverlappingListeners(ice.MainCollider.Bounds.Centre.SetY(ice.Top - 0.2f)).First());
        town.Drag("scooped-cone").Onto("fiete");
    }

    [Fact]
    public void Whoever_closes_the_window_before_the_ice_cream_is_served_finds_it_on_the_stand()
    {
        using var town = Town.Open("garden/pond");
        town.Tap("ice-cart").Wait(1.5f)
            .Drag("ice-counter/scoop").HoldOver("ice-counter/tub-sun", 0.8f).HoldOver("ice-counter/cone", 1.3f).LetGo();
        // Restarts without any wait, so the ice cream must be served from what was saved.
        Assert.Equal([5], town.Restart().Find<ScoopedIceCream>("scooped-cone").Layers);
    }

    [Fact]
    public void The_big_wheel_follows_the_finger_spins_on_when_flung_and_turns_by_itself_with_somebody_aboard()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "garden/ferris-wheel", "at": [1000, 905] }],
            "people": [{ "is": "people/mia", "at": [300, 1100] }, { "is": "people/emil", "at": [1700, 1100] }]
            """);
        var wheel = town.Find<RotatingWheel>("ferris-wheel/rim");
        float Turn() => wheel.LocalRotation;

        // From the right of the hub to above it: a quarter against the clock, and then it rests in the hand.
        var finger = town.Hand.Press(1190, 473);
        // Goes round the hub at (1000, 473) in 45 steps of 2 degrees. At i = 45 the angle is a
        // right one, and the finger is at (1000, 283).
        for (int i = 1; i <= 45; i++)
            finger.MoveTo(new(1000 + 190 * MathF.Cos(i * MathF.PI / 90), 473 - 190 * MathF.Sin(i * MathF.PI / 90)));
        // The rest takes the swing out of the finger; lifted at once, the wheel would spin on and
        // not stay at 90.
        finger.Rest(0.5f).Lift();
        Assert.Equal(90, Turn(), 3f);
        town.Wait(1);
        Assert.Equal(90, Turn(), 3f);
        // The cabins hang upright, however far the rim has turned.
        Assert.All(wheel.chair, cabin => Assert.Equal(0, cabin.Node.Turn, 0.01f));

        // 90 units in three ticks and no rest before lifting: this is a fling.
        town.Hand.Press(1190, 473).Slide(0, -90, ticks: 3).Lift();
        float flung = Turn();
        town.Wait(0.5f);
        Assert.True(Turn() > flung + 20);
        // A finger that holds it still has stopped it.
        town.Hand.Press(1190, 473).Rest(0.5f).Lift();
        float rest = Turn();
        town.Wait(1);
        Assert.Equal(rest, Turn(), 0.01f);

        town.Drag("mia").Onto(wheel.chair[0]).Wait(0.5f);
        float before = Turn();
        town.Wait(0.5f);
        // Minus 40 in half a second is a steady 80 degrees a second with the clock. The half
        // second before it lets the wheel get up to speed.
        Assert.Equal(-40, Turn() - before, 3f);
        // No cabin covers the face of whoever rides below it.
        town.WaitUntil(() => wheel.chair[0].Position.Y < wheel.Position.Y - 1, "mia is down");
        var head = town.Node("mia").Position;
        // A cabin is harmless if it is lower than the head, more than its width aside, or has its
        // cup further back, which is a greater Z. Skip(1) starts the index again at 0, so i + 1 is
        // the cabin's own number.
        Assert.All(wheel.chair.Skip(1), (cabin, i) =>
            Assert.True(cabin.Position.Y < head.Y || Math.Abs(cabin.Position.X - head.X) > cabin.Width
                || town.Node($"ferris-wheel/cup{i + 1}").Position.Z > head.Z));
        // It waits while the next rider is lifted in.
        var next = town.Drag("emil").HoldOver("ferris-wheel/cabin2", 0.2f);
        before = Turn();
        next.HoldOver("ferris-wheel/cabin2", 0.5f);
        Assert.Equal(before, Turn(), 0.01f);
        next.LetGo();
        Assert.True(wheel.chair.Count(cabin => cabin.ISChild()) == 2);
        town.Restart();
        Assert.True(town.Find<RotatingWheel>("ferris-wheel/rim").chair[0].ISChild());
    }

    [Fact]
    public void A_seesaw_goes_down_with_one_rider_and_rocks_with_two_without_a_jerk()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "garden/seesaw", "at": [1000, 905] }],
            "people": [{ "is": "people/mia", "at": [300, 1100] }, { "is": "people/emil", "at": [1700, 1100] }]
            """);
        var seesaw = town.Find<IOSeeSaw>("seesaw/plank");
        float greatestStep = 0;
        // Runs beside the test from here on, so that it sees each frame of all the movements
        // below.
        seesaw.Node.Run(Watch());
        town.Drag("mia").Onto(seesaw.leftChair).Wait(2);
        // A rider on the left alone brings the plank to rightAngle; left alone on the right, Emil
        // brings it to leftAngle.
        Assert.Equal(seesaw.rightAngle, seesaw.Node.LocalTurn, 0.1f);
        town.Drag("emil").Onto(seesaw.rightChair).Wait(2);
        // Twenty samples over two seconds are enough to catch the plank on both sides.
        var tilts = Enumerable.Range(0, 20).Select(_ => town.Wait(0.1f).Find<IOSeeSaw>("seesaw/plank").Node.LocalTurn).ToList();
        Assert.True(tilts.Min() < -7 && tilts.Max() > 7);
        town.Drag("mia").ToAFreeSpot().Wait(2);
        Assert.Equal(seesaw.leftAngle, seesaw.Node.LocalTurn, 0.1f);
        // The lower bound shows that the watcher saw movement at all, the upper one that no frame
        // turned the plank by more than one degree.
        Assert.InRange(greatestStep, 0.1f, 1);

        Steps Watch()
        {
            for (float before = seesaw.Node.LocalTurn; ; before = seesaw.Node.LocalTurn)
            {
                yield return Wait.Frame;
                greatestStep = Math.Max(greatestStep, Math.Abs(seesaw.Node.LocalTurn - before));
            }
        }
    }

    [Fact]
    public void A_cupboard_opens_when_its_picture_is_taken_down_and_shuts_when_it_hangs_again()
    {
        using var town = Town.Open("garden/pond");
        town.Tap("hidden-shelf/door").Wait(1);
        var shelf = town.Find<IOHiddenShelf>("hidden-shelf/door");
        // The tap has not opened it: while the picture hangs there, the door stays shut.
        Assert.Equal(0, shelf.CurrentState);
        town.Drag("swan-photo").ToAFreeSpot().Wait(1).Drag("ukulele").To(700, 1110);
        town.Restart();
        shelf = town.Find<IOHiddenShelf>("hidden-shelf/door");
        // State 1 is open, and it has to outlast the restart.
        Assert.Equal(1, shelf.CurrentState);
        town.Drag("swan-photo").Onto(shelf).WaitUntil(() => Assert.Equal(0, shelf.CurrentState));
        town.Restart();
        // The hanging picture is a child of the door, and this bond must be saved too.
        Assert.Same(town.Find<IOHiddenShelf>("hidden-shelf/door"), town.Find<IObject>("swan-photo").Parent);
    }

    [Fact]
    public void Who_sits_down_on_the_garden_chair_brings_a_cabinet_up_and_it_is_found_where_it_was_left()
    {
        using var town = Town.Open("garden/pond").Look(1000);
        var crown = town.Find<IObject>("hat-crown");
        float below = crown.Position.Y;
        // What lies in the sunken cabinet may not be grasped through the ground.
        Assert.False(crown.TouchCollider.IsLive);
        town.Drag("ayo").Onto("secret-chair/chair").WaitUntil(() => crown.Position.Y > below + 4, "the cabinet has come up");
        // A smaller Z is nearer to the eye.
        Assert.True(crown.Position.Z < town.Find<IObject>("shovel").Position.Z, "the shovel hides what lies in the tray");
        town.Restart().Look(1000).Wait(5);
        Assert.True(town.Find<IObject>("hat-crown").Position.Y > below + 4);
        town.Drag("hat-crown").To(1010, 1110).Expect("hat-crown").OnTheFloor();
        town.Tap("secret-chair/button").Wait(5);
        Assert.False(town.Find<HiddenCompartment>("secret-chair").isVisible);
    }
}
