/*
 * Plays the art gallery through by hand: each test opens a fresh "museum/art", waits 2.5 seconds,
 * then drags and taps in one chain whose expectations see the state left by the gestures before
 * them. Held drags are kept in a variable where something must be checked before the finger lifts.
 * Mend solves the swapping puzzles for the two tests that need a finished picture. Restarts and
 * trips to another room check what the gallery keeps, such as a ticket on its stage, and what it
 * shuts again, such as the hidden door and the locker.
 */
using Wuvi.Characters;
using Wuvi.Kit.Alarms;
using Wuvi.Kit.Codes;
using Wuvi.Kit.Puzzles;

namespace Wuvi.Tests.Play.Worlds.Museum;

public sealed class ArtTests
{
    [Fact]
    public void A_ticket_opens_the_turnstile_and_wakes_only_its_own_stage()
    {
        using var town = Town.Open("museum/art").Wait(2.5f);
        town.Expect("stage-sun").Plays("dance");
        town.Drag("ticket-sun").ToAFreeSpot().Tap("ticket-desk/fish").Wait(1.5f);
        var ticket = town.Newest("ticket-fish");
        // Over leaves the finger down, so the turnstile can be seen open while the ticket hovers;
        // LetGo then lets it fall back.
        var held = town.Drag(ticket).Over(town.Find<IObject>("turnstile"));
        town.Expect("turnstile").Plays("anim1");
        held.LetGo().Wait(1).Heard("turnstile-back").Expect("turnstile").Plays("anim0");
        // The count of zero first shows that no refusal has sounded so far, so the one heard
        // afterwards comes from the wrong stage.
        town.Heard("wrong", times: 0).Drag(ticket).Onto("stage-sun").Wait(1).Heard("wrong").Expect("stage-sun").Plays("anim0");
        town.Drag(ticket).Onto("stage-fish").Wait(1).Expect("stage-fish").Plays("dance");
        // A second fish ticket goes to the stage that is already taken. The variable still refers
        // to the first, so its parent shows that it was not pushed out.
        town.Tap("ticket-desk/fish").Wait(1.5f).Drag("newest ticket-fish").Onto("stage-fish").Wait(1);
        Assert.Equal("stage-fish", ticket.Parent!.Name);
        town.Restart().Expect("stage-fish").Plays("dance");
        held = town.Drag("edda").Over(town.Find<IObject>("turnstile"));
        town.Expect("turnstile").Plays("anim1");
        // It waits for the last one.
        town.Drag("ticket-boat", finger: 1).Over(town.Find<IObject>("turnstile")).Over(900, 1000).LetGo();
        town.Expect("turnstile").Plays("anim1");
        held.Over(900, 900);
        town.Expect("turnstile").Plays("anim0");
        held.LetGo();
    }

    [Fact]
    public void A_finger_on_the_floor_piano_plays_every_key_that_it_runs_over()
    {
        using var town = Town.Open("museum/art").Wait(2.5f);
        var finger = town.Hand.Press(960, 1040).Rest(0.2f).Slide(780, -300, 20).Rest(0.5f);
        foreach (string note in (string[])["c", "d", "e", "f", "g", "a", "b", "c-high"]) town.Heard($"piano-{note}", times: 1);
        finger.Slide(-100, 0).Rest(0.5f).Lift().Wait(0.5f).Heard("piano-b");
        Assert.Equal(0, town.HowMany("piano-finger"));
    }

    [Fact]
    public void The_mended_cat_queen_opens_the_hidden_door_and_wakes_the_lady_above_it()
    {
        using var town = Town.Open("museum/art").Wait(2.5f);
        town.Tap("secret-door/panel").Wait(1).Expect("xylophone").IsShutAway();
        Mend(town, "torn-picture/puzzle");
        town.Wait(3).Heard("giggle").Expect("portrait").InState(1);
        town.Expect("xylophone").IsWithinReach();
        town.Drag("cheese").Onto("secret-door/mouth").Wait(0.5f).Heard("squeak");
        // The solved picture does not keep the door open over a restart.
        town.Restart().Expect("xylophone").IsShutAway();
    }

    [Fact]
    public void Behind_the_screen_is_a_locker_for_the_fox_s_key()
    {
        using var town = Town.Open("museum/art").Wait(2.5f);
        town.Tap("key-fox/paw").Tap("hidden-locker/covers").Wait(2.5f);
        Mend(town, "town-picture/puzzle");
        // The mended picture alone opens nothing: after 18 seconds the egg is still out of reach
        // and the fox merely holds out its paw. The tap on the paw brings the key, and
        // Assert.Single fails if there is none or more than one.
        town.Wait(18).Expect("jewel-egg").IsShutAway();
        town.Expect("key-fox/paw").Plays("ready");
        town.Tap("key-fox/paw").Wait(1).Drag(Assert.Single(town.Scene.Node.GetAllBelow<LockerKey>())).Onto("hidden-locker/door");
        town.Wait(2).Expect("jewel-egg").IsWithinReach();
        // It was left open, and no finger may reach past the screen.
        town.LeaveAndReturn().Wait(2.5f).Expect("jewel-egg").IsShutAway();
    }

    [Fact]
    public void A_statue_that_somebody_takes_to_the_lift_hops_back_and_the_alarm_ends()
    {
        using var town = Town.Open("museum/art").Wait(2.5f);
        town.Drag("balthasar").ToAFreeSpot().Drag("statue-snail").Onto(town.Find<CharacterBehaviour>("balthasar").Hands.First()).Wait(1);
        var alarm = town.Scene.Node.First<EmergencyCore>()!;
        town.Drag("statue-bird").ToAFreeSpot().Wait(1).Drag("statue-bird").Onto("second-pedestal").Wait(1);
        // The bird stands on a pedestal by now, but the snail is still in a hand, so the alarm
        // goes on.
        Assert.True(alarm.isEmergency);
        town.Drag("balthasar").Onto("lift").Wait(1).Expect("statue-snail").In("pedestal");
        Assert.False(alarm.isEmergency);
        town.GoTo("apartment/kitchen").GoTo("museum/art").Wait(2.5f).Expect("statue-snail").In("pedestal");
        Assert.Equal(1, town.HowMany("statue-snail"));
        town.Drag("statue-snail").ToAFreeSpot().Wait(1);
        // Looked up anew, because the earlier variable was taken from the scene before the trip to
        // the kitchen.
        Assert.True(town.Scene.Node.First<EmergencyCore>()!.isEmergency);
    }

    /// <summary>
    /// Swaps a wrong piece with whichever piece lies in its place until all are right. Each swap
    /// settles at least one: with A in B's place, B in C's and C in A's, swapping A and C settles
    /// A, and swapping B and C settles both.
    /// </summary>
    static void Mend(Playtime town, string picture)
    {
        var pieces = town.Find<PuzzleFrameManager>(picture).Node.GetAllBelow<PuzzleFrame>();
        while (pieces.Find(piece => !piece.CheckPlacedOnRightPlace) is { } wrong)
        {
            // Places are compared with a small tolerance because they are floats. Some piece must
            // lie on each true place, or there is nothing to tap.
            var there = pieces.Find(piece => System.Numerics.Vector3.Distance(piece.LocalPosition, wrong.truePosition) < 0.01f)!;
            town.Tap(wrong).Tap(there).Wait(0.4f);
        }
    }
}
