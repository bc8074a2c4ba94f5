/*
 * Checks that a part taken off a picture or panel returns to its home unless a holder named in
 * takenBy, or its matching slot, keeps it. The tests drag a part, let it go over something or
 * disturb the carry by closing, hiding or restarting, and then compare its position with the home
 * noted beforehand. Some use the board room built here, others the puzzle panel of PanelTests, a
 * small bench panel or the real workshop scene. Home must be read before the first drag, as it is
 * the measure for all that follows.
 */
using Wuvi.Kit.Panels;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Kit;

public class LoosePartTests
{
    /// <summary>A picture whose boat can be taken off, in a room with all that takes things.</summary>
    static Playtime OpenRoom(string part = """ "IOSimple": {} """, string takenBy = "") => Fixtures.OpenRoom($$"""
        "fixed": [{ "is": "test/board", "at": [300, 600], "nodes": { "boat": { "LoosePart": { "takenBy": [{{takenBy}}] } } } },
                  { "is": "apartment/chair", "at": [700, 910] }, { "id": "tray", "is": "kit/basket", "at": [1700, 700] }],
        "things": [{ "is": "kit/basket", "at": [1000, 1000] }, { "is": "kit/dustbin", "at": [1250, 1000] },
                   { "is": "food/apple", "at": [450, 1100] }],
        "people": [{ "is": "people/mia", "at": [1500, 1100] }]
        """, ("test/board.json", $$"""{ "drawing": "machines/puzzle-picture", "nodes": { "boat": { {{part}}, "LoosePart": {} } } }"""));

    /// <summary>
    /// The part is tried as three different kinds of object, since each kind might be accepted by
    /// different holders.
    /// </summary>
    [Theory]
    [InlineData(""" "IOSimple": {} """)]
    [InlineData(""" "IOBasket": {} """)]
    [InlineData(""" "IOHoverDrag": {} """)]
    public void No_seat_basket_bin_hand_or_floor_takes_it_and_it_goes_home(string part)
    {
        using var town = OpenRoom(part);
        var (boat, home) = (town.Find<IObject>("board/boat"), town.Node("board/boat").Position);
        foreach (var holder in ((string[])["chair", "basket", "dustbin", "mia/RHand_Script", "ground"]).Select(town.Find<IEntity>))
        {
            var carried = town.Look(0).Drag(boat).Over(holder);
            // Without a real overlap the drop would miss the holder, and going home would prove
            // nothing about its refusal.
            Assert.True(boat.IsOverlapAABB(holder));
            carried.LetGo();
            // A null parent shows that no holder has kept it, and the position shows that it is
            // back on the board.
            Assert.Equal((null, home), (boat.Parent, boat.Position));
        }
        Assert.DoesNotContain(boat, town.Things);
        Assert.DoesNotContain("wrong", town.Ear.Heard);
    }

    [Fact]
    public void It_is_in_no_file_neither_while_it_is_carried_nor_in_a_holder_that_may_take_it()
    {
        // The tray is named in takenBy here, so it may keep the boat, which the default empty list
        // does not allow.
        using var town = OpenRoom(""" "IOBasket": {} """, takenBy: "\"/tray\"");
        var home = town.Node("board/boat").Position;
        var carried = town.Drag("board/boat").Over(900, 500);
        // The export is taken twice, once in mid-carry and once with the boat in the tray; the
        // name must be missing both times, which is why a restart finds the boat at home.
        Assert.DoesNotContain("\"boat\"", town.Scene.ExportJSON().ToJsonString());
        carried.Onto("tray").Expect("tray/boat").In("tray");
        Assert.DoesNotContain("\"boat\"", town.Scene.ExportJSON().ToJsonString());
        Assert.Equal(home, town.Restart().Node("board/boat").Position);
    }

    [Fact]
    public void On_a_panel_it_meets_nothing_of_the_room_behind()
    {
        using var town = PanelTests.OpenRoom().Tap("picture");
        // The chair is allowed as a taker on purpose, so that a refusal can come only from its
        // standing in the room behind the panel.
        town.Find<LoosePart>("puzzle/fish").takenBy.Add(town.Find<IEntity>("chair"));
        var (fish, home) = (town.Find<IObject>("puzzle/fish"), town.Node("puzzle/fish").Position);
        town.Drag(fish).Onto("chair");
        Assert.Equal((null, home), (fish.Parent, fish.Position));
    }

    [Fact]
    public void As_a_tool_on_a_panel_it_works_on_its_target_and_then_goes_home()
    {
        using var town = Fixtures.OpenRoom(""" "fixed": [{ "is": "test/bench", "at": [3000, 0] }] """, ("test/bench.json", """
            { "drawing": "machines/boat-panel", "GamePanel": {},
              "nodes": { "sunSlot": { "IOHoverTarget": { "seconds": 1, "calls": "Close" } },
                         "sun": { "IOHoverDrag": {}, "LoosePart": {} } } }
            """));
        // Home is noted in local position, which is measured against the panel and not against the
        // room.
        var (bench, home) = (town.Find<GamePanel>("bench"), town.Node("bench/sun").LocalPosition);
        bench.Open();
        // Holding for 1.5 seconds outlasts the slot's 1 second, so its call to Close hides the
        // body while the sun is still to go home.
        town.Settle().Drag("bench/sun").HoldOver("bench/sunSlot", 1.5f).LetGo().Expect("bench").Hides("body");
        Assert.Equal(home, town.Node("bench/sun").LocalPosition);
    }

    [Fact]
    public void Put_away_while_it_is_carried_it_comes_back_at_the_home_that_its_game_has_dealt_it()
    {
        using var town = PanelTests.OpenRoom().Tap("picture");
        var sun = town.Find<LoosePart>("puzzle/sun");
        // The compound assignment also yields its result, so home holds the moved place, one unit
        // up, and not the one in the drawing.
        var home = sun.Home += Vector3.UnitY;
        var carried = town.Drag("puzzle/sun").To(1000, 900).Drag("puzzle/sun").Over(900, 900);
        // The node is off when the finger lets go, so the way home has to be made good once it is
        // on again.
        sun.Node.SetActive(false);
        carried.LetGo();
        sun.Node.SetActive(true);
        Assert.Equal(home, town.Settle().Node("puzzle/sun").LocalPosition);
    }

    [Fact]
    public void Whoever_goes_into_the_drawer_leaves_it_at_home_and_what_lies_in_it_is_there_tomorrow()
    {
        using var town = OpenRoom(""" "IOBasket": { "extraDropKinds": ["CHARACTER_HAND"] } """);
        var boat = town.Find<IObject>("board/boat");
        town.Drag("apple").Onto(boat).Expect("apple").In("board/boat");
        // Mia is put away just after the boat was dropped on her hand; the apple must still be in
        // the boat on the board, not gone with her.
        town.Drag(boat).Onto("mia/RHand_Script").PutBack("mia").ShutDrawer().Expect("apple").In("board/boat");
        Assert.Equal(1, town.Restart().HowMany("apple"));
    }

    [Fact]
    public void Carried_when_its_panel_closes_it_is_home_the_next_time()
    {
        using var town = PanelTests.OpenRoom().Tap("picture");
        var home = town.Node("puzzle/sun").Position;
        var carried = town.Drag("puzzle/sun", finger: 1).Over(1000, 900);
        town.GoBack();
        // The finger lets go only after the panel has closed, and the picture is tapped again to
        // see where the sun lies.
        carried.LetGo().Tap("picture").Expect("puzzle/sun").IsWithinReach();
        Assert.Equal(home, town.Node("puzzle/sun").Position);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_workshops_boat_is_put_together_shape_by_shape_and_then_begins_anew(bool mouse)
    {
        using var town = Town.Open("workshop/machines").UseMouse(mouse).Wait(2).Tap("puzzle-picture");
        town.Expect("puzzle-picture").Hides("whole");
        // A piece on another piece's slot is the wrong answer; the fish must still be free for its
        // own slot in the loop below.
        town.Drag("boat-panel/fish").HoldOver("boat-panel/sunSlot", 0).LetGo().Heard("wrong");
        // Each shape is expected to sound once, though four sound in all, so Heard counts from the
        // check before it.
        foreach (string shape in (string[])["fish", "sun", "sail", "hull"])
            town.Drag($"boat-panel/{shape}").HoldOver($"boat-panel/{shape}Slot", 0).LetGo().Heard("correct", times: 1)
                .Expect($"boat-panel/{shape}").In($"boat-panel/{shape}Slot");
        town.Heard("win").Expect("boat-panel").Plays("solved");
        town.WaitUntil(() => town.Expect("boat-panel").Hides("body"));
        // In the second round a single right piece leaves the panel idle, which shows that the
        // four earlier ones no longer count.
        town.Tap("puzzle-picture").Drag("boat-panel/sun").HoldOver("boat-panel/sunSlot", 0).LetGo().Expect("boat-panel").Plays("idle");
        town.Restart().Expect("puzzle-picture").Shows("whole");
    }
}
