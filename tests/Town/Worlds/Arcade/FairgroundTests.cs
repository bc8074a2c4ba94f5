/*
 * Works the fairground's show car, its board and robot makers and a worn hat, and the glowing
 * tiles of the hall. Each test opens its own town and lets it settle for 2.5 seconds before it
 * acts. Where state must last, Story is taken before a restart and compared after it, and nodes
 * are looked up again, since those found earlier belong to the scene that was closed.
 */
using Wuvi.Kit.Toys;
using Wuvi.Worlds.Arcade;

namespace Wuvi.Tests.Play.Arcade;

public sealed class FairgroundTests
{
    [Fact]
    public void The_dressed_up_car_is_found_again_and_the_next_model_is_bare()
    {
        using var town = Town.Open("arcade/fairground").Wait(2.5f);
        var wheels = town.Find<ChangeWheels>("show-car/button");
        // The first tap puts on the wheels at index 0 and the second those at index 1, hence the
        // single true in second place below.
        town.Tap("show-car/button").Tap("show-car/button")
            .Drag("paint-frog").Over(town.Find<IObject>("show-car/beetle")).Finger.Rest(1).Lift().Settle();
        town.Drag("balloon-1").Onto("show-car").Drag("flower-daisy").Onto("show-car").Drag("note-sun").Onto("show-car");
        Assert.Equal([false, true, false, false], wheels.wheel1.Select(wheel => wheel.ActiveSelf));
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        wheels = town.Find<ChangeWheels>("show-car/button");
        Assert.Equal([false, true, false, false], wheels.wheel2.Select(wheel => wheel.ActiveSelf));
        foreach (string sticker in new[] { "balloon-1", "flower-daisy", "note-sun" }) town.Expect(sticker).In("show-car/beetlePlaces");

        // A finger that only pats it leaves all that on.
        town.Tap("show-car").Wait(2).Expect("balloon-1").In("show-car/beetlePlaces");
        town.Tap("show-car/turn").Wait(4);
        Assert.DoesNotContain(true, wheels.wheel1.Select(wheel => wheel.ActiveSelf));
        Assert.DoesNotContain(town.Things, thing => thing.Parent is DecorativeCar);
        // Single fails on none as well as on two, so a sticker that leaves the car may be neither
        // lost nor doubled.
        Assert.All(new[] { "balloon-1", "flower-daisy", "note-sun" },
            sticker => Assert.Single(town.Things, thing => thing.Name == sticker));
        Assert.Equal(1, town.Find<ChangeCar>("show-car").CurrentState);
        // The same tap only patted the car while it was decorated. Now that it is bare, it brings
        // the next model, from state 1 to 2.
        town.Tap("show-car").Wait(1);
        Assert.Equal(2, town.Find<ChangeCar>("show-car").CurrentState);
        town.Tap("show-car/button");
        Assert.True(wheels.wheel1[0].ActiveSelf);
    }

    [Fact]
    public void A_tap_on_the_top_of_a_hat_means_who_wears_it_and_not_the_stall_behind()
    {
        using var town = Town.Open("arcade/fairground").Wait(2.5f).Look(1122);
        // The menu and the dance belong to the wearer, which shows that the hat passed the tap on
        // to her.
        town.Tap("hat-top").Click("dance").Click("dance-act_2").Expect("valeska").Plays("dance-act_2");
    }

    [Fact]
    public void A_full_car_takes_no_more_and_stickers_go_back_where_they_came_from()
    {
        using var town = Town.Open("arcade/fairground").Wait(2.5f);
        // Five fill the car. They stand in alphabetical order because they are compared with
        // sorted names, and note-heart, the sixth, must be missing there.
        string[] stickers = ["flower-bell", "flower-daisy", "flower-poppy", "note-mouse", "note-sun"];
        // ToList reads the positions now. Left lazy, the query would run only after the stickers
        // had been moved.
        var homes = stickers.Select(sticker => town.Find<IObject>(sticker).Position).ToList();
        foreach (string sticker in stickers) town.Drag(sticker).Onto("show-car");
        town.Drag("note-heart").Onto("show-car").Heard("sticking-on");
        Assert.Equal(stickers, town.Things.Where(thing => thing.Parent is DecorativeCar).Select(thing => thing.Name).Order());
        town.Tap("show-car/turn").Wait(3);
        foreach (var (sticker, home) in stickers.Zip(homes))
            Assert.InRange(Vector3.Distance(home, town.Find<IObject>(sticker).Position), 0, 0.3f);
    }

    [Fact]
    public void Each_machine_makes_what_its_window_shows_and_waits_until_that_is_taken()
    {
        using var town = Town.Open("arcade/fairground").Wait(2.5f);
        // The second press must make nothing, because the first board still lies in the machine.
        town.Tap("board-maker/left").Tap("board-maker/press").Tap("board-maker/press").Wait(1);
        Assert.Single(town.Things, thing => thing is IOSkateBoard);
        town.Drag("board-caterpillar").To(4150, 1090).Tap("board-maker/right").Tap("board-maker/press").Wait(1)
            .Expect("board-banana").In("board-maker/press");

        // The window moves on while the machine is working, but the robot chosen at the start
        // comes out. The crane now in the window is what the next successful tap makes.
        town.Tap("robot-maker").Tap("robot-maker/right").Wait(5).Expect("robot-kettle").In("robot-maker");
        town.Tap("robot-maker").Wait(3);
        Assert.DoesNotContain(town.Things, thing => thing.Name == "robot-crane");
        town.Drag("robot-kettle").Onto("robot-stage").Expect("robot-kettle").In("robot-stage");
        // The kettle already has the stage, so the crane ends up on the floor.
        town.Tap("robot-maker").Wait(5).Drag("robot-crane").Onto("robot-stage").Expect("robot-crane").OnTheFloor();
        // One step left is the kettle again, and since one exists already, no second may appear.
        town.Tap("robot-maker/left").Tap("robot-maker").Wait(5);
        Assert.Single(town.Things, thing => thing.Name == "robot-kettle");
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
    }

    [Fact]
    public void What_was_only_tapped_out_of_a_machine_does_not_hide_the_next()
    {
        using var town = Town.Open("arcade/fairground").Wait(2.5f);
        town.Tap("robot-maker").Wait(5).Tap("robot-kettle").Wait(2).Tap("robot-maker/right").Tap("robot-maker").Wait(5);
        AssertIsSeen("robot-crane", "robot-kettle");
        town.Tap("board-maker/press").Wait(1).Tap("board-banana").Wait(2).Tap("board-maker/right").Tap("board-maker/press").Wait(1);
        AssertIsSeen("board-piano", "board-banana");

        // Tests only the centre of the new thing's collider, so the older one may still cover its
        // edges.
        void AssertIsSeen(string next, string before) =>
            Assert.False(town.Find<IObject>(before).IsOverlapPoint(town.Find<IObject>(next).MainCollider.Bounds.Centre), next);
    }

    [Fact]
    public void The_tiles_sound_and_whoever_is_put_onto_them_hops_their_tune()
    {
        using var town = Town.Open("arcade/hall").Wait(2.5f).Look(4300);
        town.Tap("glow-tiles/g").Heard("piano-g", times: 1);
        // Nobody taps a tile here, so the three notes come from her hopping during the 13 seconds.
        town.Drag("euphemia").Onto("glow-tiles").Wait(13).Heard("piano-a", times: 3).Expect("euphemia").In("glow-tiles/player");
    }
}
