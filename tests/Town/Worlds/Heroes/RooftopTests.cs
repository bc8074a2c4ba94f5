/*
 * Tests the rooftops: a machine that makes gadgets, another that bakes pills, the steam picture
 * whose puzzle opens the clubhouse, and the spots that turn people into heroes. Each test opens
 * its own town and disposes it through `using`. Buttons choose, a tap on the machine makes, and
 * the result waits at the machine's `restPoint` until it is taken. Impatient tapping and restarts
 * are mixed in, since a machine must neither make two things from one order nor stay locked.
 */
using Wuvi.Characters;
using Wuvi.Kit.Puzzles;
using Wuvi.Worlds.Heroes;

namespace Wuvi.Tests.Play.Worlds.Heroes;

public class RooftopTests
{
    const string Rooftops = "heroes/rooftops";

    [Fact]
    public void The_robot_makes_the_gadget_in_its_window_and_it_stays_itself()
    {
        using var town = Town.Open(Rooftops).Wait(2.5f);
        for (int i = 0; i < 3; i++) town.Tap("gadget-maker/weaponBtn");
        town.Tap("gadget-maker/colorBtn").Tap("gadget-maker/colorBtn").Tap("gadget-maker").Wait(1.5f);
        town.Expect("newest grappler-frog").In("gadget-maker").IsWithinReach();

        // In mid-action nothing is lost, and nothing stays locked.
        town.Restart().Wait(1).Expect("grappler-frog").In("gadget-maker").IsWithinReach();
        town.Drag("grappler-frog").ToAFreeSpot().Wait(1).Expect("grappler-frog").OnTheFloor();
        // Out of the machine the gadget has to stand upright, with no tilt left over from where it
        // was held.
        Assert.Equal(0, town.Find<IObject>("grappler-frog").LocalRotation);
        town.Tap("gadget-maker/weaponBtn").Tap("gadget-maker").Wait(1.5f).Expect("bubbler-whale").IsWithinReach();
        Assert.Equal(0, town.Find<IObject>("bubbler-whale").LocalRotation);

        // The gadget goes along in quibbo's hand through the drawer, into another room and over a
        // restart. Its sound at the end shows that it still works as a grappler.
        town.Drag("grappler-frog").Onto("quibbo/RHand_Script").GoTo("apartment/kitchen")
            .Take("quibbo").ToAFreeSpot().Wait(1).Restart().Wait(1);
        town.Expect("grappler-frog").In("quibbo/RHand_Script");
        town.Tap("grappler-frog").Heard("grappler-zips");
    }

    [Fact]
    public void Wild_fingers_get_one_gadget_at_a_time_and_seven_at_a_visit()
    {
        using var town = Town.Open(Rooftops).Wait(2.5f);
        var machine = town.Find<IOWeaponCreator>("gadget-maker");
        for (int made = 1; made <= 7; made++)
        {
            town.Tap("gadget-maker/colorBtn");
            // Four taps in a row must count as one order, so `machine.count` rises by one a round.
            for (int i = 0; i < 4; i++) town.Tap("gadget-maker");
            town.Wait(1.5f);
            Assert.Equal(made, machine.count);
            // Taking the gadget away frees the rest point for the next. They are laid out from x
            // 3600 to 4200, so that none covers another.
            town.Drag(machine.restPoint.Thing!).To(3500 + 100 * made, 1100).Wait(1);
        }
        town.Heard("wrong");
        // This is the eighth order of the visit. It is refused with a sound, and the head goes
        // back to resting instead of staying busy.
        town.Tap("gadget-maker").Wait(1.5f).Heard("wrong").Expect("gadget-maker/head").Plays("resting");
        Assert.False(machine.isWeaponCreated);
        // Coming back begins a new visit, so the machine makes gadgets again.
        town.LeaveAndReturn().Tap("gadget-maker").Wait(1.5f);
        Assert.True(town.Find<IOWeaponCreator>("gadget-maker").isWeaponCreated);
    }

    [Fact]
    public void The_glass_door_opens_on_the_pill_that_the_arrows_chose()
    {
        using var town = Town.Open(Rooftops).Wait(2.5f);
        var machine = town.Find<IOMedicineCreator>("pill-maker");
        town.Tap("pill-maker/leftBtn").Tap("pill-maker/leftBtn").Tap(machine).Tick(5);
        // After five ticks the machine is working and the arrow is gone, so the choice cannot
        // change under a pill that is being baked.
        Assert.False(machine.leftBtn.ActiveSelf);
        for (int i = 0; i < 5; i++) town.Tap(machine);
        town.Wait(2).Expect("pill-moss").IsWithinReach();
        Assert.Equal(1, town.HowMany("pill-moss"));

        town.KillAndRestart().Wait(1).Expect("pill-moss").IsWithinReach();
        town.Drag("pill-moss").Onto("nimbo/Mouth_Script").Wait(2).Expect("pill-moss").IsGone();
        // The choice starts at pill-big-head again after the restart: one step right of it is
        // pill-strong-hands. From pill-moss, two steps left, one step right would have given
        // pill-as-before.
        town.Tap("pill-maker/rightBtn").Tap("pill-maker").Wait(2).Expect("pill-strong-hands").IsWithinReach();
    }

    [Fact]
    public void A_tap_on_the_waiting_pill_fetches_it_out_and_bakes_no_other()
    {
        using var town = Town.Open(Rooftops).Wait(2.5f);
        // No arrow is pressed, so the first pill, pill-big-head, is baked. The second tap goes to
        // the pill itself, which lies in front of the machine and must not pass the tap on to it.
        town.Tap("pill-maker").Wait(2).Tap("pill-big-head").Wait(3);
        Assert.Equal(1, town.HowMany("pill-big-head"));
        town.Expect("pill-big-head").OnTheFloor();
        town.Tap("pill-maker/leftBtn").Tap("pill-maker").Wait(2).Expect("pill-as-before").IsWithinReach();
    }

    [Fact]
    public void Buttons_pressed_faster_than_the_windows_slide_leave_them_showing_what_comes_out()
    {
        using var town = Town.Open(Rooftops).Wait(2.5f).Look(3900);
        var (pills, gadgets) = (town.Find<IOMedicineCreator>("pill-maker"), town.Find<IOWeaponCreator>("gadget-maker"));
        string[] presses =
        [
            "gadget-maker/weaponBtn", "pill-maker/rightBtn", "gadget-maker/colorBtn",
            "pill-maker/leftBtn", "pill-maker/rightBtn", "gadget-maker/weaponBtn",
        ];
        // Three ticks between presses are too few for a window to finish sliding. The pill presses
        // add up to one step right (right, left, right), the gadget ones to two weapon steps and
        // one colour step.
        foreach (string button in presses) town.Tap(town.Find<IObject>(button)).Tick(3);
        town.Tap(pills).Tap(gadgets).Tap(pills).Tap(gadgets).Wait(2);

        Assert.Equal("pill-strong-hands", pills.restPoint.Thing!.Name);
        Assert.Equal("boomerang-banana", gadgets.restPoint.Thing!.Name);
        // The window must show the very sprite of the thing that came out, so a slide that was cut
        // short may not leave an older picture behind.
        Assert.Equal(((IOSimple)pills.restPoint.Thing).GetSprite(), pills.currentMedDisplay.sprite);
        Assert.Equal(((IOSimple)gadgets.restPoint.Thing).GetSprite(), gadgets.currentWeaponDisplay.sprite);
        town.Expect("pill-maker").Shows("current").Hides("next").Hides("previous");
    }

    [Fact]
    public void Tape_mends_the_pipe_and_the_whole_picture_opens_the_clubhouse()
    {
        using var town = Town.Open(Rooftops).Wait(2.5f);
        town.Tap("clubhouse/door").Expect("clubhouse/door").IsShut();
        town.Tap("steam-picture/crack").Heard("pipe-hisses");
        // While the fog covers the picture, no tile can be reached by a tap, so the puzzle cannot
        // be solved before the pipe is mended.
        Assert.Null(town.TryReach(town.Find<PuzzleFrame>("steam-picture/tile1"), toCarry: false));

        var tape = town.Drag("wonder-tape").HoldOver("steam-picture/crack", 0.1f);
        // The tape is still in hand during this wait: mending takes time over the crack, and the
        // 0.1 seconds above merely bring it there.
        town.Wait(1.5f);
        tape.LetGo().Wait(1).Expect("steam-picture").Hides("fog");
        town.Heard("tape-rips").Expect("wonder-tape").IsWithinReach();

        for (int number = 1; number <= 6; number++)
        {
            var tile = town.Find<PuzzleFrame>($"steam-picture/tile{number}");
            // Finds the tile lying where this one belongs, which is the tile itself if it is
            // already right. Exchanging the two brings one tile home per round and leaves those
            // already home alone, so six rounds are enough.
            var other = town.Find<PuzzleFrameManager>("steam-picture/picture").Node.GetAllBelow<PuzzleFrame>()
                .Find(one => Vector3.Distance(one.LocalPosition, tile.truePosition) < 0.01f)!;
            if (other != tile) town.Tap(tile).Tap(other).Wait(1);
        }
        town.WaitUntil(() => town.Expect("clubhouse/door").IsOpen());
        // The fog is back on the next visit, but the clubhouse stays open: the tap on its door no
        // longer finds it shut as it did at the start.
        town.LeaveAndReturn().Wait(1).Expect("steam-picture").Shows("fog");
        town.Tap("clubhouse/door").Expect("clubhouse/door").IsOpen();
    }

    [Theory]
    [InlineData("flying-fan/spot", "superhero_1")]
    [InlineData("clubhouse/lookoutB", "superhero_2")]
    public void Whoever_is_put_there_is_a_hero(string spot, string clip)
    {
        using var town = Town.Open(Rooftops).Wait(2.5f);
        town.Drag("nimbo").Onto(spot).Wait(1);
        Assert.Equal(clip, town.Find<CharacterBehaviour>("nimbo").animator.CurrentClip);
        // Being in the spot has to last over a restart, not just the clip that was playing.
        town.Restart().Wait(1).Expect("nimbo").In(spot);
    }
}
