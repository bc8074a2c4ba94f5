/*
 * Plays the underwater shell house: the door that opens to singing notes, the trident that makes
 * bubbles, the safe with its cards and the submarine that travels between scenes. A town is opened
 * for each test case and closed by Dispose; the wreck test opens the reef as a second one beside
 * it. Sing, Bubbles and Number are the helpers through which the tests act on the door and read
 * the scene as it is at that moment. The steps within a test build on each other, above all with
 * the door, which remembers notes already sung.
 */
using Wuvi.Kit.Toys;
using Wuvi.Worlds.Underwater;

namespace Wuvi.Tests.Play.Worlds.Underwater;

public sealed class ShellHouseTests : IDisposable
{
    readonly Playtime town = Town.Open("underwater/shell-house").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Three_different_notes_sing_the_door_open_and_the_next_one_shuts_it()
    {
        // The same note three times counts as one, so the door stays shut.
        Sing(0, 0, 0).Expect("hat-pearl-crown").IsShutAway();
        town.Tap("singing-door/panel").Expect("hat-pearl-crown").IsShutAway();
        // The 0 sung earlier still counts, and the tap on the panel has not cleared it. So 3 is
        // the second different note and 4, in the next step, the third, which opens the door.
        Sing(3).Expect("hat-pearl-crown").IsShutAway();
        Sing(4).Expect("hat-pearl-crown").IsWithinReach();
        Sing(2).Expect("hat-pearl-crown").IsShutAway();
        // Two notes are enough here, because the 2 that shut the door already counts towards the
        // next opening. It has to be open for the crown to be dragged out.
        Sing(1, 0);
        town.Drag("hat-pearl-crown").To(1300, 1060).Restart().Wait(2.5f).Expect("hat-pearl-crown").OnTheFloor();
    }

    [Fact]
    public void Each_note_has_a_number_of_its_own_which_shows_for_a_moment()
    {
        var notes = town.Scene.Node.GetAllBelow<IOMusicNoteTap>();
        Assert.Equal([1, 2, 3, 4, 5], notes.Select(note => note.musicNoteNo).Order());
        Assert.All(notes, note => Assert.Equal(0, note.spriteRenderer.tint.A));
        // The number is read 0.7 seconds after the first tap but 0.3 after the second. If the
        // first tap's fading were still running, it would already be fainter than 0.8.
        town.Tap("singing-door/note1").Wait(0.4f).Tap("singing-door/note1").Wait(0.3f);
        Assert.True(Number(1) > 0.8f, "a second tap does not let it fade sooner");
        town.WaitUntil(() => town.Expect("singing-door/note1").InState(0));
        Assert.Equal(0, Number(1));
    }

    [Fact]
    public void The_trident_fills_the_room_with_bubbles_that_pop_until_it_is_taken_away()
    {
        town.Look(3000).Drag("trident").Onto("trident-stand").Wait(0.5f).Heard("trident-shines").Expect("trident-stand").Shows("glow");
        town.Wait(12);
        int risen = Bubbles.Count;
        Assert.InRange(risen, 50, 200);
        // The bubbles must spread over more than 30 units and, by the next check, keep between -1
        // and 42.
        Assert.True(Bubbles.Max(bubble => bubble.Position.X) - Bubbles.Min(bubble => bubble.Position.X) > 30, "from wall to wall");
        Assert.All(Bubbles, bubble => Assert.InRange(bubble.Position.X, -1, 42));

        town.Drag("trident").To(2860, 1060).Wait(0.5f);
        risen = Bubbles.Count;
        // A bubble can be tapped only where the camera sees it, so one is chosen less than 5 units
        // to either side of its middle and at a height between -3 and 3.
        var bubble = Bubbles.First(each => Math.Abs(each.Position.X - town.Scene.CameraPosition.X) < 5 && each.Position.Y is > -3 and < 3);
        // The trident has been taken away, so no new bubble can make up for the one that pops and
        // hide the drop in the count.
        town.Tap(bubble).WaitUntil(() => Bubbles.Count < risen, "the bubble is gone");

        // Taken away while it still glows, it brings none.
        town.Wait(17);
        Assert.Empty(Bubbles);
        town.Drag("trident").Onto("trident-stand").Wait(1).Drag("trident").To(2860, 1060).Expect("trident-stand").Hides("glow");
        town.Wait(4);
        Assert.Empty(Bubbles);

        // Left in the middle of the show, it is found there again, and brings no more.
        town.Drag("trident").Onto("trident-stand").Wait(6).Restart().Wait(18).Expect("trident").In("trident-stand");
        Assert.Empty(Bubbles);
    }

    [Fact]
    public void A_safe_reads_only_the_card_with_its_own_number()
    {
        // The wrong card comes first, which also shows that a refusal does not keep the safe from
        // opening for the right one.
        town.Look(2045).Drag("pearl-card-2").HoldOver("snail-safe", 1.5f).LetGo().Wait(1).Heard("wrong").Expect("snail-car").IsShutAway();
        town.Drag("pearl-card-1").HoldOver("snail-safe", 1.5f).LetGo().Wait(2).Expect("snail-car").IsWithinReach();
    }

    [Fact]
    public void The_captain_of_the_wreck_looks_out_while_its_door_is_open()
    {
        using var reef = Town.Open("underwater/reef").Tap("wreck/door").Wait(0.2f).Heard("fish-hello");
        // The host and the fish take turns: one is visible while the door is open, the other while
        // it is shut.
        Assert.True(reef.Node("wreck/host").Visible && !reef.Node("wreck/fish").Visible);
        reef.Tap("wreck/door").Wait(0.5f);
        Assert.True(!reef.Node("wreck/host").Visible && reef.Node("wreck/fish").Visible);
    }

    [Fact]
    public void A_submarine_goes_round_by_lagoon_and_reef_and_brings_the_trident_home()
    {
        // The trident is in kelpo's hand and kelpo is in the seat, so it can come along only if
        // the submarine takes its passenger with everything he holds.
        town.Look(3300).Drag("trident").Onto("kelpo/RHand_Script").Drag("kelpo").Onto("diving-fish/seat").Wait(1);
        foreach (string scene in new[] { "mermaids/lagoon", "underwater/reef", "underwater/shell-house" })
        {
            town.Tap("diving-fish").WaitUntil(() => town.SceneName == scene, $"it has come to {scene}").Wait(4);
            town.Expect("kelpo").In("diving-fish/seat");
            // The game is killed at the first stop, so the passenger must have been saved by then
            // for the rest of the journey to work.
            if (scene == "mermaids/lagoon") town.KillAndRestart().Wait(3).Expect("kelpo").In("diving-fish/seat");
        }
        town.Look(3300).Drag("trident").Onto("trident-stand").Expect("trident").In("trident-stand");
    }

    List<IOBubble> Bubbles => town.Scene.Node.GetAllBelow<IOBubble>();

    float Number(int note) => town.Find<IOMusicNoteTap>($"singing-door/note{note}").spriteRenderer.tint.A;

    /// <summary>
    /// Takes the numbers from the node names, 0 to 4, not the musicNoteNo, which runs from 1 to 5.
    /// The wait at the end gives the door time to move before the caller checks what is behind it.
    /// </summary>
    Playtime Sing(params int[] notes)
    {
        foreach (int note in notes) town.Tap($"singing-door/note{note}").Wait(0.7f);
        return town.Wait(0.6f);
    }
}
