/*
 * Plays the mall's ground floor with scripted fingers and checks positions, sounds and the places
 * where things end up. Each test opens a town of its own with Town.Open, lets it run for a second
 * and disposes of it at the end. Taps, drags and waits are chained on that town, and their order
 * matters, as each one builds on the state the last has left. Restart in the middle of a chain
 * checks what is kept when play is taken up again.
 */
using Wuvi.Characters;

namespace Wuvi.Tests.Play.Worlds.Mall;

public class GroundFloorTests
{
    const string GroundFloor = "mall/ground-floor", Car = "toy-car", Stall = "cactus-stall/top", Chair = "purse-chair/seat",
        Door = "sock-door/door";

    [Fact]
    public void The_car_drives_off_with_its_toys_and_comes_back_empty()
    {
        using var town = Town.Open(GroundFloor).Wait(1);
        var home = town.Find<IObject>(Car).Position;
        // Two taps open the car's door and shut it again. No honk may come of this, because an
        // empty car has nobody to drive.
        town.Tap(Car).Tap(Car).Wait(1).Heard("car-honks", times: 0);
        // Its door is shut.
        town.Drag("duck").Onto(Car).Settle().Expect("duck").OnTheFloor().IsWithinReach();
        town.Tap(Car).Drag("duck").Onto(Car).Wait(0.5f).Expect("duck").In(Car);
        Assert.True(town.Find<IObject>("duck").Position.Z > town.Node($"{Car}/snail-door").Position.Z, "its door shuts behind the duck");
        // With two toys inside, it is the tap that sends the car off. The honk comes some time
        // later, so the check is repeated until it holds, and only then is the car compared with
        // the place it started from.
        town.Drag("squeaky-giraffe").Onto(Car).Wait(0.5f).Tap(Car).WaitUntil(() => town.Heard("car-honks"));
        Assert.True(Vector3.Distance(home, town.Find<IObject>(Car).Position) < 0.01f);
        foreach (string toy in (string[])["duck", "squeaky-giraffe"]) town.Expect(toy).OnTheFloor().IsWithinReach();
    }

    [Fact]
    public void The_third_toy_sends_the_car_off_unless_one_has_been_taken_out()
    {
        using var town = Town.Open(GroundFloor).Wait(1);
        town.Tap(Car);
        foreach (string toy in (string[])["duck", "squeaky-giraffe"]) town.Drag(toy).Onto(Car).Wait(0.5f);
        // Two toys went in and one comes out, which leaves one. The blocks are thus the third toy
        // dropped but only the second inside, and two seconds pass without a honk. The duck then
        // makes three, and the car goes without a tap.
        town.Drag("duck").ToAFreeSpot().Settle().Expect("duck").OnTheFloor();
        // A toy lying on the floor must have its full size again, whatever the car did to its
        // scale.
        Assert.Equal(Vector2.One, town.Find<IObject>("duck").LocalScale);
        town.Restart().Expect("squeaky-giraffe").In(Car);
        town.Drag("blocks").Onto(Car).Wait(2).Heard("car-honks", times: 0);
        town.Drag("duck").Onto(Car).WaitUntil(() => town.Heard("car-honks"));
    }

    [Fact]
    public void Two_toys_that_come_at_once_stand_side_by_side()
    {
        using var town = Town.Open(GroundFloor).Wait(1).Tap(Car);
        string[] toys = ["duck", "squeaky-giraffe"];
        for (int time = 0; time < 4; time++)
        {
            // Each toy gets a finger of its own, numbered 1 and 2, and both hover over the car
            // before either is lifted. ToList by way of the collection expression matters here:
            // all drags are done before the first Lift, so the toys arrive together.
            List<Finger> fingers = [.. toys.Select((toy, finger) => town.Drag(toy, finger + 1).Over(town.Find<IEntity>(Car)).Finger)];
            fingers.ForEach(finger => finger.Lift());
            town.Wait(1);
            // The tolerance turns this into a least distance: the two X positions must differ by
            // more than 0.1. Both toys are then taken out, so that the next of the four rounds
            // finds the car empty.
            Assert.NotEqual(town.Find<IObject>(toys[0]).Position.X, town.Find<IObject>(toys[1]).Position.X, 0.1f);
            foreach (string toy in toys) town.Drag(toy).ToAFreeSpot();
        }
    }

    [Fact]
    public void A_toy_that_is_tapped_stays_where_it_is_in_the_car()
    {
        using var town = Town.Open(GroundFloor).Wait(1).Tap(Car).Drag("duck").Onto(Car);
        float place = town.Find<IObject>("duck").Position.X;
        // Five taps are each measured against the first place, so a small shift that adds up from
        // tap to tap is noticed too.
        for (int time = 0; time < 5; time++) Assert.Equal(place, town.Tap("duck").Find<IObject>("duck").Position.X, 0.01f);
    }

    [Fact]
    public void Nobody_is_loaded()
    {
        using var town = Town.Open(GroundFloor).Wait(1);
        town.Tap(Car).Drag("leni").Onto(Car).Settle().Expect("leni").OnTheFloor().IsWithinReach();
    }

    [Theory]
    [InlineData("cactus-ball", "cactus-tall", "cactus-dancer")]
    [InlineData("cactus-tall", "cactus-ball", "hedgehog")]
    [InlineData("cactus-bloom", "cactus-ears", "cactus-rabbit")]
    public void Two_cacti_make_something_new(string dropped, string lying, string made)
    {
        using var town = Town.Open(GroundFloor).Wait(1);
        town.Drag(dropped).Onto(lying).Settle().Expect(made).On(Stall);
        // Both cacti are used up and exactly one new one is there. Checking the three counts
        // together also catches a mix that leaves one of its two parts behind.
        Assert.Equal((0, 0, 1), (town.HowMany(dropped), town.HowMany(lying), town.HowMany(made)));
        town.Restart().Expect(made).On(Stall);
        // The next child finds cacti as well.
        town.Wait(8).Expect(dropped).On(Stall);
        town.Expect(lying).On(Stall);
    }

    [Fact]
    public void The_organ_plays_at_each_turn_of_its_crank()
    {
        using var town = Town.Open(GroundFloor).Wait(1);
        town.Tap("street-organ/crank").Heard("organ-toots", times: 1).Wait(1);
        var (crank, hand) = (town.Find<IObject>("street-organ/crank"), town.Hand);
        // Gives the view position of a point on a circle of radius 0.45 round the crank. Step 0 is
        // straight above it, and each step goes on by 0.3 radians towards positive X, so step 5,
        // at 1.5 radians, is nearly level with the centre.
        Vector2 At(int step) =>
            town.Scene.Camera.ToView(crank.Node.Position.AsVector2() + 0.45f * new Vector2(MathF.Sin(step * 0.3f), MathF.Cos(step * 0.3f)));
        hand.Press(At(1));
        // A little over two times round.
        for (int step = 2; step < 46; step++)
        {
            hand.MoveTo(At(step));
            town.Tick();
        }
        hand.Lift();
        town.Heard("organ-toots", times: 3);
    }

    [Fact]
    public void A_cactus_stands_wherever_it_is_put()
    {
        using var town = Town.Open(GroundFloor).Wait(1);
        town.Drag("cactus-ears").To(3000, 1060).Settle().Expect("cactus-ears").OnTheFloor();
        town.Drag("cactus-ears").Onto("dressing-table/top").Settle().Expect("cactus-ears").On("dressing-table/top");
        town.Tap("seedling-tray").Tap("seedling-tray").Tap("seedling-tray").Tap("seedling-tray").Settle();
        // Counts by the start of the name, wherever the things stand. A further thing in this
        // scene whose name begins with "cactus-" changes the number.
        Assert.Equal(7, town.Things.Count(thing => thing.Name.StartsWith("cactus-")));
    }

    [Fact]
    public void Beauty_tools_work_for_as_long_as_they_are_held_over_somebody()
    {
        using var town = Town.Open(GroundFloor).Wait(1);
        var cream = town.Drag("violet-cream").HoldOver("isolde", 0.5f);
        town.Heard("cream-glows").Expect("violet-cream").Shows("glow");
        cream.LetGo();
        town.Expect("violet-cream").Hides("glow");
        var dryer = town.Drag("toucan-dryer").HoldOver("isolde/Hair_Script", 1);
        // The node is fetched while the dryer is held and looked at again after LetGo, so both
        // checks concern the same hair: stretched during the hold, at exactly 1 afterwards.
        var hair = town.Find<CharacterBehaviour>("isolde").Rig["hairWear"].Node;
        Assert.NotEqual(1, hair.Flourish.Stretch.X);
        dryer.LetGo();
        Assert.Equal(1, hair.Flourish.Stretch.X);
    }

    [Fact]
    public void One_face_sheet_follows_the_other_while_the_jar_is_there()
    {
        using var town = Town.Open(GroundFloor).Wait(1);
        var jar = town.Drag("mask-jar").HoldOver("isolde", 3);
        town.Heard("cream-splats", times: 1).Wait(2).Heard("cream-splats", times: 1);
        // The jar is held through both sound checks, the second of which shows that two more
        // seconds bring no further splat. Only letting go starts the clearing, which takes time,
        // so the assertion is tried until the mask has no children left.
        jar.LetGo().WaitUntil(() => Assert.Empty(town.Find<CharacterBehaviour>("isolde").Rig["maskWear"].Node.Children));
    }

    [Fact]
    public void A_key_jumps_out_of_the_chair_for_the_door_that_then_stays_unlocked()
    {
        using var town = Town.Open(GroundFloor).Wait(1);
        town.Tap("sock-door/lock").Heard("mice-knock").Expect("wool-ball").IsShutAway();
        town.Expect("purse-chair/key").IsShutAway();
        // Something other than the key falls to the floor and does not open the lock.
        town.Drag("duck").Onto("sock-door/lock").Settle().Expect("duck").OnTheFloor();
        town.Drag("tobias").Onto(Chair).Wait(4).Expect("sock-door").Shows("bubble");
        // The bubble shows what the door wants, so it must not overlap the drawn area of the
        // cupboard or of whoever sits in the chair. Tobias has to be seated when this is measured.
        var hint = town.Find<SpriteRenderer>("sock-door/bubble").Bounds;
        foreach (string neighbour in (string[])["picture-cupboard", "tobias"])
            Assert.False(hint.Overlaps(SpriteRenderer.InkBelow(town.Node(neighbour))!.Value), $"{neighbour} hides what the door wants");
        // It belongs here.
        town.Drag("purse-chair/key").ToAFreeSpot().Settle().Drag("purse-chair/key").Onto("sock-door/lock").Settle();
        town.Expect(Door).IsOpen();
        town.Expect("wool-ball").IsWithinReach();
        town.Expect("sock-door").Hides("bubble");
        town.Restart().Expect(Door).IsOpen();
        // Once unlocked, the door shuts and opens by taps alone. While shut, it still keeps the
        // ball out of reach.
        town.Tap(Door).Wait(1).Expect("wool-ball").IsShutAway();
        town.Tap(Door).Wait(1).Drag("wool-ball").ToAFreeSpot().Settle().Expect("wool-ball").OnTheFloor();
    }

    [Fact]
    public void Whoever_is_in_the_chair_can_be_put_there_again_when_the_key_was_not_used()
    {
        using var town = Town.Open(GroundFloor).Wait(1);
        // The key came out but was not used, so after Restart it is back inside although Tobias
        // still sits there. Getting up and sitting down again has to bring it out once more, or
        // the door could not be opened.
        town.Drag("tobias").Onto(Chair).Wait(4).Restart().Wait(2).Expect("purse-chair/key").IsShutAway();
        town.Drag("tobias").ToAFreeSpot().Settle().Drag("tobias").Onto(Chair).Wait(4).Expect("purse-chair/key").IsWithinReach();
    }

    [Fact]
    public void A_key_that_jumps_once_more_does_not_leave_the_hand_that_has_caught_it()
    {
        using var town = Town.Open(GroundFloor).Wait(1);
        town.Drag("tobias").Onto(Chair).Wait(4).Drag("tobias").ToAFreeSpot();
        town.Drag("tobias").Over(town.Find<IObject>(Chair)).Finger.Lift();
        // The second sitting makes the key jump again, and a quarter of a second later a finger
        // catches it. It is then held for 0.6 seconds, in which a jump still going on would move
        // the key out of the drag depth checked below.
        var hand = town.Wait(0.25f).Drag("purse-chair/key").Finger;
        hand.Rest(0.6f);
        var key = town.Find<IObject>("purse-chair/key");
        Assert.Equal(InteractiveSystem.DRAG_Z_ORDER, key.Position.Z);
        hand.Lift();
    }

    [Theory]
    [InlineData("first")]
    [InlineData("second")]
    [InlineData("third")]
    public void The_lift_takes_people_up_the_giraffe_and_down_again(string floor)
    {
        using var town = Town.Open(GroundFloor).Wait(1);
        // The floor's name serves twice: "first" taps "lift/first" and expects the scene
        // "mall/first-floor". Leni has to be inside before the button is tapped, since she is
        // looked for in the lift of the new scene.
        town.Tap("lift").Wait(1).Drag("leni").Onto("lift").Settle().Tap($"lift/{floor}").Wait(2).Settle();
        Assert.Equal($"mall/{floor}-floor", town.SceneName);
        town.Expect("leni").In("lift");
        town.Wait(2).Tap("lift/ground").Wait(2).Settle().Expect("leni").In("lift");
        Assert.Equal(GroundFloor, town.SceneName);
    }
}
