/*
 * Checks the secret of the police station and its poster board. Taps on the pieces of a circuit
 * board lead a wire to two hidden panels, the den and the stairs down to the sewer; state 1 of a
 * panel is open and 0 is shut. The poster tests hang five posters on their outlines and count the
 * badge they bring. Turn and Hang carry out these two kinds of play, both by index, so the order
 * of the pieces and of Posters matters.
 */
using Wuvi.Worlds.Police;

namespace Wuvi.Tests.Play.Worlds.Police;

public sealed class StationTests : IDisposable
{
    /// <summary>
    /// The order is that of the outlines: the poster at index 0 belongs to slot1, the one at index
    /// 4 to slot5.
    /// </summary>
    static readonly string[] Posters = ["wanted-raccoon", "wanted-magpie", "wanted-mouse", "wanted-octopus", "wanted-rabbit"];

    readonly Playtime town = Town.Open("police/station").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Five_taps_lead_the_wire_to_the_hidden_doors_and_any_other_shuts_them()
    {
        // Before the wire is complete a tap on a panel opens nothing.
        town.Tap("hidden-stairs/panel").Tap("hidden-den/panel").Expect("hidden-den/panel").InState(0);
        // Piece 1 needs two taps, so these are four of the five, and the doors must still be shut.
        Turn(1, 1, 2, 3);
        town.Expect("hidden-den/panel").InState(0);
        town.Expect("gold-duck").IsShutAway();
        Turn(4);
        town.Wait(1).Expect("hidden-den/panel").InState(1);
        town.Expect("hidden-stairs/panel").InState(1);
        town.Expect("wire-board").Shows("current");
        town.Drag("gold-duck").ToAFreeSpot().Expect("gold-duck").OnTheFloor();

        // A small child pulls at the piece.
        town.Drag(town.Scene.Node.All<CircuitBoardElement>()[0]).To(3500, 1000);
        town.Wait(1).Expect("hidden-den/panel").InState(0);
        town.Expect("wire-board").Hides("current");
        // The pull at piece 0 has broken the wire, and one tap on the same piece completes it
        // again.
        Turn(0);
        town.Wait(1).Expect("hidden-den/panel").InState(1);
        town.Tap("hidden-stairs/ladder").Wait(2);
        Assert.Equal("police/sewer", town.SceneName);
        town.Tap("way-up").Wait(2);
        Assert.Equal("police/station", town.SceneName);
        // The den is shut after the way down and up, but the duck that was taken out of it stays
        // where the child left it.
        town.Expect("hidden-den/panel").InState(0);
        town.Expect("gold-duck").OnTheFloor();

        // What has been found once is never out of reach again.
        town.Tap("hidden-den/panel").Expect("hidden-den/panel").InState(1);
        town.Drag("truck").ToAFreeSpot().Expect("truck").OnTheFloor();
        // The same five taps work again after the return. The den was opened by hand just before,
        // and the current must leave it open instead of shutting it.
        Turn(1, 1, 2, 3, 4);
        town.Wait(1).Expect("hidden-den/panel").InState(1);
        town.Expect("hidden-stairs/panel").InState(1);
    }

    [Theory]
    [InlineData(800)]
    [InlineData(950)]   // a little too low
    public void Whoever_is_put_on_the_ladder_climbs_down_and_those_who_climb_up_push_the_panel_open(int foot)
    {
        Turn(1, 1, 2, 3, 4);
        town.Wait(1).Drag("ruben").To(4520, foot);
        town.WaitUntil(() => town.SceneName == "police/sewer", "he is down in the tunnel").Settle();
        town.Expect("ruben").IsWithinReach();
        // The way back needs no taps on the wire: her climb alone must open the panel above.
        town.Drag("ulla").Onto("way-up");
        town.WaitUntil(() => town.SceneName == "police/station", "she is up in the station").Settle();
        town.Expect("hidden-stairs/panel").InState(1);
        town.Expect("ulla").OnTheFloor().IsWithinReach();
        town.Restart().Expect("ulla").OnTheFloor();
        town.GoTo("police/sewer").Expect("ruben").IsWithinReach();
    }

    [Theory]
    [InlineData("rex")]
    [InlineData("walkie-talkie")]   // lies on the truck
    public void Nobody_and_nothing_that_the_child_has_put_behind_a_panel_is_locked_away(string guest)
    {
        Turn(1, 1, 2, 3, 4);
        town.Wait(1).Drag(guest).Onto("hidden-den/low").Expect(guest).IsWithinReach();
        // This tap breaks the wire. The stairs shut as usual, while the den stays open because of
        // the guest in it.
        Turn(0);
        town.Wait(1).Expect("hidden-stairs/panel").InState(0);
        town.Expect("hidden-den/panel").InState(1);
        town.Restart().WaitUntil(() => town.Expect(guest).IsWithinReach()).Expect("hidden-den/panel").InState(1);
        Turn(1, 1, 2, 3, 4);
        town.Wait(1).Expect("hidden-stairs/panel").InState(1);
        town.Expect("hidden-den/panel").InState(1);
        // With the guest out again nothing keeps the den open, so the next break of the wire shuts
        // it, and a restart leaves it shut.
        town.Drag(guest).ToAFreeSpot().Expect(guest).OnTheFloor();
        Turn(0);
        town.Wait(1).Expect("hidden-den/panel").InState(0);
        town.Restart().Wait(2).Expect("hidden-den/panel").InState(0);
    }

    [Fact]
    public void A_quick_finger_that_slips_off_a_piece_turns_it_once()
    {
        var piece = town.Look(3720).Scene.Node.All<CircuitBoardElement>()[1];
        var (box, turn) = (piece.TouchCollider.Bounds, piece.LocalRotation);
        var edge = town.Scene.Camera.ToView(new(box.Left, box.Centre.Y));
        // Pressed one step inside the left edge and lifted one step outside it. The press and the
        // slip together must count as one turn of 90 degrees, not two and not none.
        town.Hand.Press(edge + Vector2.UnitX).MoveTo(edge - Vector2.UnitX).Lift().Wait(1);
        Assert.Equal(turn + 90, piece.LocalRotation, 0.1f);
    }

    [Fact]
    public void A_poster_stays_on_its_own_outline_only_and_five_bring_a_badge_once()
    {
        // The first poster belongs to slot1. On the outline of another it doesn't stay but comes
        // to lie on the map chest.
        town.Drag(Posters[0]).Onto("poster-board/slot2").Expect(Posters[0]).On("map-chest/top");
        for (int i = 0; i < 4; i++) Hang(i);
        Assert.Equal(0, town.HowMany("gold-badge"));

        // After a night they still hang there, and still count.
        town.Restart().Expect(Posters[2]).In("poster-board/slot3");
        // A poster on its own outline is fixed for good, so the drag must fail.
        Assert.Throws<PlayException>(() => town.Drag(Posters[2]));
        Hang(4);
        town.Wait(2).Expect("gold-badge").OnTheFloor();
        town.Restart().Wait(3).Expect(Posters[4]).In("poster-board/slot5");
        Assert.Equal(1, town.HowMany("gold-badge"));
    }

    [Fact]
    public void What_hangs_on_an_outline_meanwhile_can_be_taken_away_again()
    {
        // A room of its own is built here, because the print and the light board come from the
        // hospital and have to meet the poster board in one scene.
        using var clinic = Fixtures.OpenRoom(
            """ "fixed": [{ "is": "hospital/light-board", "at": [600, 500] }, { "is": "police/poster-board", "at": [1400, 500] }], """
            + """ "things": [{ "is": "hospital/print-dog", "at": [400, 1050] }, { "is": "police/wanted-mouse", "at": [900, 1050] }] """);
        clinic.Drag("print-dog").Onto("poster-board/slot3").Expect("print-dog").In("poster-board/slot3");
        // The print takes up the outline, so even the right poster falls. It is hung there at the
        // end, when the print is gone.
        clinic.Drag("wanted-mouse").Onto("poster-board/slot3").Expect("wanted-mouse").OnTheFloor();
        clinic.Drag("wanted-mouse").Onto("light-board").Expect("wanted-mouse").In("light-board");
        clinic.Drag("print-dog").ToAFreeSpot().Drag("wanted-mouse").Onto("poster-board/slot3").Expect("wanted-mouse")
            .In("poster-board/slot3");
    }

    void Hang(int poster) =>
        town.Drag(Posters[poster]).Onto($"poster-board/slot{poster + 1}").Expect(Posters[poster]).In($"poster-board/slot{poster + 1}");

    /// <summary>
    /// Taps the pieces in the given order, and a repeated index turns that piece again. The wait
    /// after each tap gives the piece time to turn before the next one.
    /// </summary>
    void Turn(params int[] pieces)
    {
        foreach (int piece in pieces) town.Tap(town.Scene.Node.All<CircuitBoardElement>()[piece]).Wait(0.4f);
    }
}
