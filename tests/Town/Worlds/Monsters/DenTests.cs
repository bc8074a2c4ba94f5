/*
 * Plays the scene "monsters/den" through a scripted hand and checks what a player would then see,
 * hear and reach. Each test opens a town of its own and waits 2.5 before touching anything, then
 * chains drags, taps and expectations on one Playtime, so the order of the calls is the order of
 * play. A restart in the middle of a chain checks that a state was stored and comes back. State
 * numbers such as 0 and 1 are read together with the visible parts: for the washing machine 0 is
 * shut and 1 is open. Two helpers at the end read the playing clip and the pupil's place.
 */
using Wuvi.Characters;
using Wuvi.Worlds.Monsters.Den;

namespace Wuvi.Tests.Play.Worlds.Monsters;

public class DenTests
{
    /// <summary>
    /// Also the prefix of nothing else: things are addressed by name within the opened scene, and a
    /// path such as "wash-monster/drum" names a place inside one of them.
    /// </summary>
    const string Den = "monsters/den";

    [Fact]
    public void Washing_comes_out_clean_also_when_the_child_left_in_the_middle()
    {
        using var town = Town.Open(Den).Wait(2.5f);
        town.Tap("wash-monster").Wait(1).Drag("towel-tongue").Onto("wash-monster/drum").Wait(1);
        // The towel has to be dirty at the outset, or the later check that "mudShut" is hidden
        // would prove no washing.
        town.Expect("towel-tongue").In("wash-monster/drum").Shows("mudShut");
        // The drum already holds one towel, so a second is refused with the "wrong" sound and must
        // remain where a finger can get it.
        town.Drag("towel-star").Onto("wash-monster/drum").Wait(1).Heard("wrong").Expect("towel-star").IsWithinReach();

        // The expectation is tried again as play goes on until it holds, so the save below falls
        // into a running wash and not before its start.
        town.Tap(town.Find<IOWashingMachine>("wash-monster"))
            .WaitUntil(() => town.Expect("wash-monster").InState(0).Shows("animMachine").Hides("machinStatic"));
        // Saving here fixes the half-done wash as the state to come back to. After the restart the
        // towel is still shut away at 1, and at 1 + 7 = 8 the door is open and the towel clean.
        town.Scene.Save();
        town.KillAndRestart().Wait(1).Expect("towel-tongue").IsShutAway();
        town.Wait(7).Expect("wash-monster").InState(1).Shows("machinStatic").Hides("animMachine").Hides("dizzy").Shows("teeth");
        town.Expect("towel-tongue").In("wash-monster/drum").Hides("mudShut").IsWithinReach();

        // The slime makes it dirty again.
        town.Drag("towel-tongue").SweepAcross("slime", 2).LetGo().Wait(1).Expect("towel-tongue").Shows("mudShut");
    }

    [Fact]
    public void The_open_door_is_shut_by_its_outermost_edge()
    {
        using var town = Town.Open(Den).Wait(2.5f).Look(0).Tap("wash-monster").Wait(1);
        town.Expect("wash-monster").InState(1);
        var door = town.Node("wash-monster/door").Get<SpriteRenderer>()!.SeenBounds;
        // Presses 0.05 inside the door's left edge at half its height, so a touch area narrower
        // than the drawn door would miss it. Bounds are in world units while the hand works in
        // view units, hence ToView.
        town.Hand.Press(town.Scene.Camera.ToView(new(door.Left + 0.05f, door.Centre.Y))).Lift();
        town.Wait(1).Expect("wash-monster").InState(0);
    }

    [Fact]
    public void The_small_machine_washes_its_own_towel_and_gets_it_back()
    {
        using var town = Town.Open(Den).Wait(2.5f).Tap("wash-pot").Wait(1);
        // The path follows whatever holds the towel: once hung up, "wash-pot/towel" is found as
        // "pencil-rail/towel", and the next drag must use the new path.
        town.Drag("wash-pot/towel").Onto("pencil-rail/body").Wait(1).Expect("pencil-rail/towel").In("pencil-rail/body");
        // Let go away from any rail, the towel returns to its machine by itself, which shows as
        // mud in the pot.
        town.Drag("pencil-rail/towel").To(1500, 1100).Wait(1).Expect("wash-pot").Shows("mudShut");
        town.Tap(town.Find<IOWM>("wash-pot")).Wait(1).Expect("wash-pot").Shows("animObject").Shows("lidShut");
        town.WaitUntil(() => town.Expect("wash-pot").Shows("stillObject").Shows("lidOpen"));
        town.Expect("wash-pot").Hides("mudShut");
    }

    [Fact]
    public void Towels_hang_unfolded_beside_each_other_and_lie_folded()
    {
        using var town = Town.Open(Den).Wait(2.5f);
        town.Expect("towel-star").Shows("open");
        town.Drag("towel-tongue").Onto("pencil-rail/body").Wait(1);
        town.Expect("towel-tongue").In("pencil-rail/body").Shows("open").Hides("close");
        // Hanging is checked again after a restart because the unfolded look has to be restored
        // along with the place, not just set at the moment of hanging.
        town.Restart().Wait(1).Expect("towel-tongue").In("pencil-rail/body").Shows("open");
        town.Drag("towel-tongue").ToAFreeSpot().Wait(1).Expect("towel-tongue").OnTheFloor().Shows("close").Hides("open");
    }

    [Fact]
    public void What_hangs_stays_there_when_it_is_only_touched()
    {
        using var town = Town.Open(Den).Wait(2.5f).Look(1400);
        var template = AssetLoader.instance.LoadAssetByGUID<IObject>("airport/whale-towel")!;
        // A spawned thing has not been let go by any finger, so OnReleased is called by hand to
        // let it settle as if it had been dropped there.
        town.Scene.Spawn(template, town.Find<IObject>("towel-tongue").Position).OnReleased();
        town.Drag("yellow-braces").To(1800, 1000);
        foreach (string towel in (string[])["towel-star", "whale-towel"])
        {
            // A tap is a press and a lift without a way between, so it must neither drop nor fold
            // the towel. Two towels on two places make four cases.
            foreach (string place in (string[])["pencil-rail/body", "nose-hook"])
                town.Drag(towel).Onto(place).Wait(1).Tap(towel).Wait(1).Expect(towel).In(place).Shows("open");
            // Frees the hook for the next towel. The rail then has to hold both, since the second
            // towel is hung there beside the first.
            town.Drag(towel).Onto("pencil-rail/body").Wait(1);
        }
    }

    [Fact]
    public void What_another_finger_holds_is_not_washed()
    {
        using var town = Town.Open(Den).Wait(2.5f).Tap("wash-monster").Drag("towel-tongue").Onto("wash-monster/drum").Wait(1);
        // The point is asked for while the drum is still open and the towel can be grasped; Value
        // throws if it cannot be reached.
        var towel = town.TryReach(town.Find<IObject>("towel-tongue"), toCarry: true)!.Value;
        // Only three ticks pass after the tap, so the second finger gets hold of the towel before
        // washing has begun.
        town.Tap(town.Find<IOWashingMachine>("wash-monster")).Tick(3);
        var thief = town.Finger(1).Press(towel).Slide(300, 100);
        // State 0 without the moving machine means that the door did shut but no wash runs without
        // its towel.
        town.Wait(1).Expect("wash-monster").InState(0).Hides("animMachine");
        thief.Lift();

        // The small machine's towel comes home, but not out again through the lid.
        var held = town.Tap("wash-pot").Drag("wash-pot/towel", finger: 1);
        town.Tap(town.Find<IOWM>("wash-pot"));
        // The towel is let go in free air after its machine was shut, so it must end up inside and
        // out of reach until the next tap opens the lid.
        held.Over(800, 800).LetGo().Wait(1).Expect("wash-pot/towel").IsShutAway();
        town.Tap("wash-pot").Expect("wash-pot/towel").IsWithinReach();
    }

    [Fact]
    public void Whatever_does_not_fit_is_told_so_and_stays_in_sight()
    {
        using var town = Town.Open(Den).Wait(2.5f);
        // The order matters: boxes[..2] below picks the two washing machines, which refuse the
        // crayon even when open.
        string[] boxes = ["wash-monster", "wash-pot", "card-window", "present-stripes", "mystery-tin"];
        foreach (string box in boxes) town.Drag("lost-crayon").Onto(box).Heard("wrong").Expect("lost-crayon").OnTheFloor();
        town.Drag("belly-drum").Onto("present-stripes").Heard("wrong").Expect("belly-drum").OnTheFloor();
        // A smaller Z is nearer to the player, so the refused drum lies before the present and is
        // not hidden behind it.
        Assert.True(town.Find<IObject>("belly-drum").Position.Z < town.Find<IOGiftBox>("present-stripes").Position.Z);

        foreach (string box in boxes) town.Tap(box);
        town.Wait(2);
        foreach (string box in boxes[..2]) town.Drag("lost-crayon").Onto(box).Heard("wrong").Expect("lost-crayon").OnTheFloor();
        town.Drag("lost-crayon").Onto("mystery-tin").Expect("lost-crayon").In("mystery-tin/inside");
        town.Drag("rummel").Onto("card-window/shelf").Expect("rummel").OnTheFloor();
    }

    [Fact]
    public void Eyes_follow_the_finger_and_look_ahead_when_it_is_gone()
    {
        using var town = Town.Open(Den).Wait(2.5f).Look(4096);
        var ahead = Pupil(town);
        var crayon = town.Drag("lost-crayon").Over(4700, 330);
        town.Wait(0.5f);
        // The pupil is measured against its resting place, so the range is a shift: to the right
        // for a crayon at 4700, and the mirrored range to the left for one at 3700.
        Assert.InRange(Pupil(town).X - ahead.X, 0.1f, 0.17f);
        crayon.Over(3700, 330);
        town.Wait(0.5f);
        Assert.InRange(Pupil(town).X - ahead.X, -0.17f, -0.1f);
        crayon.LetGo().Wait(0.1f);
        // Exact equality is meant: the pupil returns to the very place it rested at, within 0.1 of
        // the crayon being let go.
        Assert.Equal(ahead, Pupil(town));

        // People belong here, and are nothing to look at.
        var rummel = town.Drag("rummel").Over(4800, 800);
        town.Wait(0.5f);
        Assert.Equal(ahead, Pupil(town));
        rummel.LetGo();
    }

    [Fact]
    public void Eyes_follow_a_mouse_that_is_not_pressed()
    {
        using var town = Town.Open(Den).Wait(2.5f).Look(4096).UseMouse();
        var ahead = Pupil(town);
        // This point is counted in the view, not in the scene. With the view at 4096, a scene
        // place of 1900 would lie left of the eyes, yet the pupil is expected to move right.
        town.Stage.Pointers.Move(Pointer.Mouse, new(1900, 400));
        town.Wait(0.5f);
        Assert.InRange(Pupil(town).X - ahead.X, 0.1f, 0.17f);
    }

    [Fact]
    public void A_record_plays_until_it_is_taken_off_and_a_tap_stops_it()
    {
        using var town = Town.Open(Den).Wait(2.5f);
        town.Drag("record-foot").Onto("gramophone").Wait(1).Heard("record-stamp").Expect("gramophone").InState(1);
        // One record is already on, so the second is refused and the first goes on playing.
        town.Drag("record-moon").Onto("gramophone").Wait(1).Heard("wrong").Expect("record-moon").IsWithinReach();
        town.Restart().Wait(1).Expect("gramophone").InState(1);
        town.Tap("gramophone").Wait(1).Expect("gramophone").InState(0);
        // A tap stops the music but leaves the record on. The stopped state must survive the
        // restart, and the next tap can start the same record again.
        town.Restart().Wait(1).Expect("gramophone").InState(0);
        town.Tap("gramophone").Wait(1).Expect("gramophone").InState(1);

        // Whoever is put on the rug before it dances meanwhile.
        town.Drag("rummel").To(2440, 1110).Wait(1);
        Assert.StartsWith("dance-act", Clip(town));
        town.Drag("record-foot").Onto("record-comb/middle").Wait(1).Expect("gramophone").InState(0);
        Assert.False(Clip(town).StartsWith("dance-act", StringComparison.Ordinal));
    }

    [Fact]
    public void The_key_opens_a_present_without_a_word_and_goes_home()
    {
        using var town = Town.Open(Den).Wait(2.5f).Look(3400);
        town.Expect("nose-horn").IsShutAway();
        // Counting zero "lid-open" sounds tells opening by key apart from opening by tap. Holding
        // the key over the present for 0.5 is enough.
        town.Drag("present-key").HoldOver("present-spots", 0.5f).LetGo().Wait(1).Heard("lid-open", times: 0);
        town.Expect("present-spots").InState(1);
        town.Expect("nose-horn").IsWithinReach();
        town.Drag("lost-crayon").Onto("present-spots").Wait(1).Expect("lost-crayon").OnTheFloor();
        town.Drag("belly-drum").Onto("present-spots/inside").Wait(1).Tap("present-spots").Wait(1).Expect("belly-drum").IsShutAway();
        town.Restart().Tap("present-spots").Wait(1).Expect("belly-drum").In("present-spots/inside").IsWithinReach();
    }

    [Fact]
    public void The_window_slides_open_and_turns_back_from_half_way()
    {
        using var town = Town.Open(Den).Wait(2.5f).Look(3800);
        town.Expect("lost-marble").IsShutAway();
        // The second tap comes 1 after the first, while the window is still sliding, and sends it
        // back. Were it ignored, the window would be open after the wait of 5 and the marble
        // within reach.
        town.Tap("card-window").Wait(1).Tap("card-window").Wait(5).Expect("lost-marble").IsShutAway();
        town.Tap("card-window").Wait(5).Expect("lost-marble").IsWithinReach();
        // The marble is outside when the window shuts, so shutting must not take it back in.
        town.Drag("lost-marble").To(3900, 1100).Wait(1).Tap("card-window").Wait(5).Expect("lost-marble").OnTheFloor();
    }

    /// <summary>
    /// No running clip gives an empty text, so the checks on the prefix simply fail to match
    /// instead of meeting null.
    /// </summary>
    static string Clip(Playtime town) => town.Find<CharacterBehaviour>("rummel").animator.CurrentClip ?? "";

    /// <summary>
    /// The place is relative to the pupil's parent, so values taken at different moments can be
    /// subtracted from each other.
    /// </summary>
    static Vector3 Pupil(Playtime town) => town.Find<FollowEye>("wall-eyes/ballLeft").eye.LocalPosition;
}
