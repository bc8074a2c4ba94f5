/*
 * Tries out the instruments and machines of the doctor's room by carrying things to patients and
 * reading the resulting clips, sprites and states. The test framework creates a new instance for
 * each test case, so the town field is a freshly opened world every time and Dispose closes it.
 * Many tests keep the result of HoldOver, because the finger is still down until LetGo and the
 * effect has to be checked during that time.
 */
using Wuvi.Characters;
using Wuvi.Kit.Alarms;
using Wuvi.Kit.Codes;
using Wuvi.Worlds.Clinic;

namespace Wuvi.Tests.Play.Worlds.Clinic;

public sealed class DoctorTests : IDisposable
{
    readonly Playtime town = Town.Open("clinic/doctor").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Theory]
    [InlineData("juna", "shock_pose", "Idle")]
    [InlineData("thea", "Sitting_Lady_shock", "sit")]
    public void The_little_mirror_makes_large_eyes_while_it_is_over_a_mouth(string patient, string startled, string calm)
    {
        // Looks the patient up at each call, so it gives the clip that is playing at that moment.
        string? Pose() => town.Find<CharacterBehaviour>(patient).animator.CurrentClip;
        var carrying = town.Drag("mouth-mirror").HoldOver(patient + "/Mouth_Script", 0.5f);
        Assert.Equal(startled, Pose());
        town.Heard("mirror-shine");
        // Carries the mirror to one of two spots, chosen by where the patient is: beyond world x 6
        // it goes to 700, otherwise to 1100.
        carrying.Over(town.Find<CharacterBehaviour>(patient).Position.X > 6 ? 700 : 1100, 400);
        town.Wait(0.5f);
        // Only the beginning of the name is compared, so any clip that starts with the calm name
        // will do.
        Assert.StartsWith(calm, Pose());
        carrying.LetGo().Expect("mouth-mirror").OnTheFloor();
    }

    [Theory]
    [InlineData("mouth-mirror")]
    [InlineData("whale-thermometer")]
    [InlineData("sticky-box")]
    public void What_is_let_go_over_a_sleeper_lies_on_the_blanket_and_not_below_it_or_on_the_face(string tool)
    {
        town.Drag(tool).HoldOver("enno/Mouth_Script", 0.5f).LetGo().Expect(tool).On("bed/top");
        town.Wait(1).Expect(tool).IsWithinReach();
        // The tool's left edge must be to the right of the middle of the mouth, which keeps it off
        // the face.
        Assert.True(town.Find<IObject>(tool).Left > town.Find<IEntity>("enno/Mouth_Script").MainCollider.Bounds.Centre.X);
    }

    [Fact]
    public void The_torch_shines_for_as_long_as_it_is_held_to_a_face()
    {
        // The drawer has to be opened first, as the torch is taken out of it.
        var carrying = town.Tap("doctor-desk/drawer").Wait(0.5f).Drag("ear-torch").HoldOver("liv/Mouth_Script", 0.5f);
        town.Expect("ear-torch").InState(1);
        carrying.Over(2500, 400);
        town.Wait(0.3f).Expect("ear-torch").InState(0);
        carrying.LetGo();
    }

    [Fact]
    public void The_whale_wakes_up_while_it_is_held_towards_somebody()
    {
        // Compares sprites by name, so the test need not know which pictures are used, only that
        // they differ and that the first one returns.
        string Look() => town.Find<IOContactlessThermometer>("whale-thermometer").GetSprite()!.Name;
        string asleep = Look();
        var carrying = town.Drag("whale-thermometer").HoldOver("liv", 0.3f);
        Assert.NotEqual(asleep, Look());
        town.Heard("whale-beep", times: 1);
        carrying.LetGo().Wait(1);
        Assert.Equal(asleep, Look());
    }

    [Fact]
    public void The_giraffe_shows_her_needles_for_one_at_a_time()
    {
        town.Drag("juna").Onto("giraffe-scales").Wait(1).Expect("juna").In("giraffe-scales");
        // The scales hold one person: while juna is on them, liv ends up on the floor.
        town.Drag("liv").Onto("giraffe-scales").Wait(1).Expect("liv").OnTheFloor();
        // Moves liv aside and restarts, to see that juna is still on the scales and the blind
        // still up afterwards.
        town.Drag("liv").To(2060, 1090).Restart().Wait(1).Expect("juna").In("giraffe-scales");
        town.Expect("giraffe-scales/door").InState(1);
        town.Drag("juna").ToAFreeSpot().Wait(1).Expect("giraffe-scales/door").InState(0);
        // With nobody on the scales every needle must be back at turn 0.
        Assert.All(town.Find<IOHealthMachine>("giraffe-scales").scalePointer, needle => Assert.Equal(0, needle.LocalTurn));
    }

    [Fact]
    public void The_bear_sees_through_people_and_leaves_toys_alone()
    {
        town.Drag("liv").Onto("see-through-bear/stand").Wait(1).Expect("see-through-bear").Shows("screen");
        town.Restart().Wait(1).Expect("see-through-bear").Shows("screen");
        // Remembers the screen's height for liv. The later check is relative, so a smaller person
        // must give a smaller picture, whatever the exact scale.
        float tall = town.Node("see-through-bear/screen").LocalScale.Y;
        town.Drag("liv").To(2300, 1090).Wait(1).Expect("see-through-bear").Hides("screen");
        // A child aims the person at the screen, not the feet at the paws.
        town.Drag("juna").To(2760, 960).Wait(1);
        Assert.True(town.Node("see-through-bear/screen").LocalScale.Y < tall);
        town.Drag("juna").ToAFreeSpot().Drag("teddy").Onto("see-through-bear/stand").Wait(1).Expect("see-through-bear").Hides("screen");
        town.Expect("teddy").OnTheFloor();
    }

    [Fact]
    public void The_lamp_stays_where_it_is_let_go_within_its_reach()
    {
        var lamp = town.Find<IOCheckUPLight>("exam-lamp/lamp");
        town.Drag(lamp).To(700, 900).Wait(0.5f);
        // The target lies beyond the lower left corner of the permitted area, so the lamp must
        // stop at its minimum in x and in y.
        Assert.Equal(lamp.restictCollid.Bounds.Min.X, lamp.Position.X, 0.01f);
        Assert.Equal(lamp.restictCollid.Bounds.Min.Y, lamp.Position.Y, 0.01f);
    }

    /// <summary>The seconds for which the card is held to the lock.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(2, 1)]
    public void The_doctors_card_opens_the_medicine_room_once_for_each_time_that_it_is_held_there(float seconds, int state)
    {
        // A hold of 0 seconds leaves the state at 0. A hold of 2 seconds makes it 1 and no more,
        // however long the card stays there.
        town.Expect("giraffe-drops").IsShutAway();
        var carrying = town.Look(2800).Drag("doctor-card").HoldOver("medicine-room", seconds);
        // Slides the card away with the finger still down, so the state is read after it has left
        // the lock but before it is let go.
        carrying.Finger.Slide(-900, 0);
        town.Wait(1);
        Assert.Equal(state, town.Find<CardLockScanner>("medicine-room").states);
        carrying.LetGo();
        // Taking the drops out proves that the room is really open. After the restart it has to be
        // shut again.
        if (state == 1) town.Wait(1).Drag("giraffe-drops").Onto("liv").Restart().Expect("elephant-drops").IsShutAway();
    }

    [Fact]
    public void Whoever_steps_before_the_shut_medicine_room_wakes_the_alarm_until_the_card_opens_it()
    {
        // Searches the scene at each call, so the alarm's present state is read.
        bool IsLoud() => town.Scene.Node.First<EmergencyCore>()!.isEmergency;
        Assert.False(IsLoud());
        town.Drag("liv").To(3190, 930).Wait(1).Expect("liv").IsWithinReach();
        Assert.True(IsLoud());
        town.Expect("medicine-room").Shows("awake");
        // The card is held for 1.2 seconds, and liv is not moved, so it must be the card that ends
        // the alarm.
        town.Drag("doctor-card").HoldOver("medicine-room", 1.2f).LetGo().Wait(1);
        Assert.False(IsLoud());
        town.Expect("medicine-room").Hides("awake");
    }

    [Fact]
    public void The_giraffe_rings_for_whoever_comes_even_if_her_blind_is_up_already()
    {
        // Opening the blind by hand makes no sound. The ring that follows therefore comes from
        // juna's arrival, not from the blind.
        town.Tap("giraffe-scales/door").Heard("scales-ding", times: 0);
        town.Drag("juna").Onto("giraffe-scales").Heard("scales-ding", times: 1).Expect("giraffe-scales/door").InState(1);
    }
}
