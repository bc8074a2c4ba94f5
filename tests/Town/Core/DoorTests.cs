/*
 * Opens and shuts the fridge, the bread box, a chest and some switches, and checks that what lies
 * inside is shut away, comes back within reach and survives a restart. Most tests play in the real
 * kitchen, opened anew for each by the field and closed by Dispose. The fridge starts shut there,
 * so the first tap on its door opens it and an odd number of taps leaves it open. Being shut away
 * concerns the thing's colliders as well as the shelf, and several tests switch these by hand to
 * see whether the door steps in.
 */
namespace Wuvi.Tests.Play.Core;

public sealed class DoorTests : IDisposable
{
    readonly Playtime town = Town.Open(Fixtures.Kitchen);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Put_the_apple_into_the_fridge_shut_the_door_open_it_and_there_it_is()
    {
        town.Tap("fridge/door").Drag("apple").Onto("fridge/shelf").Tap("fridge/door").Expect("apple").IsShutAway();
        town.Tap("fridge/door").Expect("apple").On("fridge/shelf").IsWithinReach();
        Assert.Equal(["lid-open", "lid-close", "lid-open"], town.Ear.Heard.Where(sound => sound.StartsWith("lid")));
    }

    [Fact]
    public void A_shut_fridge_takes_nothing()
    {
        town.Drag("apple").Onto("fridge/shelf").Expect("apple").In("step/board").IsWithinReach();
    }

    [Fact]
    public void What_was_saved_in_the_air_before_a_shut_fridge_is_not_found_inside_it()
    {
        town.Drag("apple").Over(town.Find<IEntity>("fridge/shelf"));
        // Saves while the finger still holds the apple in front of the shut fridge, so the restart
        // has to find a place for something stored in mid-air.
        town.Scene.Save();
        town.KillAndRestart().Expect("apple").In("step/board").IsWithinReach();
    }

    [Fact]
    public void Shut_on_a_bouncing_apple_it_does_not_keep_the_apple_in_the_air()
    {
        // The finger lifts without waiting for the apple to settle, so the door shuts on it while
        // it is still moving.
        town.Tap("fridge/door").Drag("apple").Over(238, 700).Finger.Lift();
        town.Tap("fridge/door").Tap("fridge/door").Expect("apple").On("fridge/shelf");
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(5, true)]
    public void However_fast_it_is_tapped_the_shelves_end_as_the_door_does(int taps, bool isOpen)
    {
        var door = town.Find<IOAnimatedDoor>("fridge/door");
        // Half a second per movement lets quick taps fall into one that is still running. The wait
        // of one second afterwards outlasts the last of them.
        door.openDuration = 0.5f;
        for (int i = 0; i < taps; i++) town.Tap(door);
        Assert.Equal(isOpen, town.Wait(1).Node("fridge/shelf").ActiveSelf);
    }

    [Fact]
    public void What_arrives_behind_a_shut_door_is_shut_in_too_and_cannot_let_itself_out()
    {
        var (shelf, apple) = (town.Tap("fridge/door").Wait(1).Find<IEntity>("fridge/shelf"), town.Find<IObject>("apple"));
        // With this list emptied the shelf can still take the apple behind the shut door, which is
        // then handed over directly, without a finger.
        town.Find<IOAnimatedDoor>("fridge/door").EnableDisableGameobjectSlots.Clear();
        town.Tap("fridge/door").Wait(1);
        apple.Position = apple.PositionAfterSettingBottom(shelf.Top).SetX(shelf.Left + 0.3f);
        Assert.True(shelf.OnHandleInteractee(apple));
        town.Settle().Expect("apple").IsShutAway();
        // Switching the colliders on would put the apple within reach again. The shut door has to
        // take that back by the next tick, and only opening it sets the apple free.
        apple.ToggleAllColliders(true);
        town.Tick().Expect("apple").IsShutAway();
        town.Tap("fridge/door").Wait(1).Expect("apple").IsWithinReach();
    }

    [Fact]
    public void A_door_at_rest_leaves_its_shelves_and_what_is_on_them_alone()
    {
        // The opposite case: the door stands open and the colliders are switched off by hand.
        // After a second they have to be off still, so a resting door does not switch them back
        // on.
        town.Tap("fridge/door").Drag("apple").Onto("fridge/shelf").Find<IObject>("apple").ToggleAllColliders(false);
        town.Wait(1).Expect("apple").IsShutAway();
    }

    [Fact]
    public void A_door_that_obstructs_sends_things_to_its_foot_while_it_is_shut()
    {
        var door = town.Find<IOAnimatedDoor>("fridge/door");
        door.obstructHandle = true;
        town.Drag("apple").To(238, 700);
        Assert.Equal(door.Bottom, town.Find<IObject>("apple").Bottom, 0.01);
    }

    [Fact]
    public void The_bread_box_keeps_its_bread_and_is_found_open_with_the_open_lid_to_tap()
    {
        town.Restart().Expect("bread").IsShutAway();
        // Taken with the lid open and compared after the restart, so the touch area has to be
        // restored along with the open state.
        var open = town.Tap("bread-box").Find<IObject>("bread-box").TouchCollider.Bounds;
        town.Restart().Expect("bread").On("bread-box/board").IsWithinReach();
        Assert.Equal(open, town.Find<IObject>("bread-box").TouchCollider.Bounds);
    }

    [Theory]
    [InlineData("bread-box", "board")]
    [InlineData("chest", "inside")]
    public void A_tap_on_what_stands_before_an_open_lid_is_for_that_and_one_beside_it_shuts_the_lid(string box, string inside)
    {
        using var room = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "apartment/{{box}}", "at": [1000, 910] }], "things": [{ "is": "test/pole", "at": [400, 1100] }]
            """, ("test/pole.json", """{ "drawing": "food/milk", "box": [0, 0, 60, 150], "IOSimple": {} }"""));
        var (lid, pole) = (room.Find<IOSimpleTap>(box), room.Find<IObject>("pole"));
        room.Tap(lid).Settle().Drag(pole).Onto($"{box}/{inside}");
        // A point in the middle of the pole, 0.1 below the lower of the two tops, so that it lies
        // on both. The assertion after it makes sure of that, as a tap that missed either one
        // would prove nothing.
        var onBoth = pole.MainCollider.Bounds.Centre.SetY(Math.Min(pole.Top, lid.TouchCollider.Bounds.Top) - 0.1f);
        Assert.True(lid.TouchCollider.Contains(onBoth) && pole.IsOverlapPoint(onBoth));
        room.Hand.Press(room.Scene.Camera.ToView(onBoth)).Lift().Settle().Expect(box).IsOpen();
        // Just inside the corner of the lid's touch area and clear of the pole, so this tap
        // reaches the lid and shuts it.
        var beside = lid.TouchCollider.Bounds.Min + new Vector2(0.1f);
        room.Hand.Press(room.Scene.Camera.ToView(beside)).Lift().Settle().Expect(box).IsShut();
        room.Expect("pole").In($"{box}/{inside}");
    }

    [Fact]
    public void The_switch_works_the_fairy_lights_and_a_lamp_works_itself()
    {
        // Both start switched on, so one tap each turns them off, and the restart shows that this
        // was saved. The second pair of taps turns them on again.
        town.Tap("switch").Tap("lamp").Restart().Expect("lamp").Hides("glow");
        Assert.Equal("anim0", town.Find<Animator>("fairy-lights").CurrentClip);
        town.Tap("switch").Tap("lamp").Expect("lamp").Shows("glow");
        Assert.Equal("anim1", town.Find<Animator>("fairy-lights").CurrentClip);
    }

    [Fact]
    public void Everything_that_looks_as_if_it_did_something_is_heard_when_it_is_tapped()
    {
        // The query is evaluated step by step, so whether a thing can be reached is asked just
        // before its turn, when earlier taps have already changed the room.
        foreach (var thing in town.Scene.Objects.OfType<IOSimpleTap>()
            .Where(thing => thing.children.Count == 0 && town.TryReach(thing, toCarry: false) != null))
        {
            int state = thing.CurrentState;
            // Cleared for each thing, so a sound from the one before cannot pass for its answer.
            town.Ear.Heard.Clear();
            town.Tap(thing).Wait(2);
            Assert.True(state != thing.CurrentState && town.Ear.Heard.Count > 0, $"{thing.Node} did not answer");
        }
    }
}
