/*
 * Checks how notes find their places on a board and how a pen turns between hand, pot and floor.
 * Both tests compare `Story` before and after a restart, so a new way of holding things has to be
 * saved too.
 */
using Wuvi.Kit.Holders;

namespace Wuvi.Tests.Play.Kit;

public sealed class NoteTests
{
    [Fact]
    public void Notes_take_the_first_free_place_stay_there_and_stick_to_a_full_board_too()
    {
        string[] notes = ["note-heart", "note-fish", "note-sun", "note-mouse", "note-cactus"];
        // The notes lie 120 apart, from 1100 to 1580, in the order in which they are to fill the
        // board.
        var entries = notes.Select((note, i) => $$"""{ "is": "office/{{note}}", "at": [{{1100 + 120 * i}}, 1080] }""");
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "office/note-board", "at": [700, 500] }],
            "things": [{{string.Join(", ", entries)}}, { "id": "sixth", "is": "office/note-heart", "at": [300, 1080] }]
            """).Wait(2.5f);
        // The sixth has the same name as the first note, so it is recognised by its place at the
        // far left.
        var sixth = town.Things.MinBy(thing => thing.Position.X)!;
        foreach (string note in notes) town.Drag(town.Things.Last(thing => thing.Name == note && thing != sixth)).Onto("note-board");
        // Each place must hold exactly one note, and in the order of sticking.
        Assert.Equal(notes,
            town.Find<StickyNotes_Handler>("note-board").notes_slots.Select(place => Assert.Single(place.HeldObjects()).Name));
        // The sixth takes the place that the fish left, so the fish comes back to a full board and
        // must still stick, close in front of it.
        town.Drag("note-fish").ToAFreeSpot().Drag(sixth).Onto("note-board").Drag("note-fish").Onto("note-board");
        var (full, board) = (town.Find<IObject>("note-fish"), town.Find<IObject>("note-board"));
        Assert.InRange(full.Position.Z, board.Position.Z - 2, board.Position.Z);
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        story = town.Drag("note-cactus").ToAFreeSpot().Story();
        town.Restart().AssertStoryIs(story);
    }

    [Fact]
    public void A_pen_tilts_in_a_hand_or_its_pot_and_lies_straight_elsewhere()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "office/pen-pot", "at": [700, 1080] }, { "is": "office/quill-pen", "at": [1000, 1080] },
                       { "is": "toys/duck", "at": [1300, 1080] }]
            """).Wait(2.5f);
        var pen = town.Find<IOPen>("quill-pen");
        var held = town.Drag(pen).Over(1000, 800);
        Assert.Equal(pen.toRotate, pen.LocalRotation, 0.1f);
        held.ToAFreeSpot();
        Assert.Equal(pen.fromRotate, pen.LocalRotation, 0.1f);
        var place = pen.Position;
        // Six short touches without a move: the turning to and fro must not shift the pen at all.
        for (int tap = 0; tap < 6; tap++) town.Drag(pen).Finger.Rest(0.15f).Lift().Settle();
        Assert.Equal(place, pen.Position);
        town.Drag(pen).Onto("pen-pot").Drag("duck").Onto("pen-pot").Expect("quill-pen").In("pen-pot");
        town.Expect("duck").OnTheFloor();
        Assert.Equal(pen.toRotate, pen.LocalRotation, 0.1f);
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        Assert.Equal(pen.toRotate, town.Find<IOPen>("quill-pen").LocalRotation, 0.1f);
    }
}
