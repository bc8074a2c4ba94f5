/*
 * Plays in the chamber of the castle: the gown rack, the cupboard, the bath, the curtain and the
 * ribbon to the kitchen. Each test opens a town of its own through Open and disposes it at its end
 * with using. Many of them do something, restart and look again, as what a child has arranged must
 * be there the next day. Objects found before a restart belong to the old scene, so they are
 * looked up again after it.
 */
using Wuvi.Characters;
using Wuvi.Tests.Play.Kit;
using Wuvi.Worlds.Princess.Chamber;

namespace Wuvi.Tests.Play.Worlds.Princess;

public class ChamberTests
{
    /// <summary>
    /// The caller owns the town and has to dispose it. The wait lets the room come to rest before
    /// the first touch.
    /// </summary>
    static Playtime Open() => Town.Open("princess/chamber").Wait(2.5f);

    /// <summary>
    /// Names of what hangs on the rack, in the order of its list, so that two rows can be compared
    /// by content and by order.
    /// </summary>
    static string[] Row(Playtime town) => [.. town.Find<IEWardrobe_Princess>("gown-rack").list.Select(gown => gown.Name)];

    [Fact]
    public void A_gown_leaves_the_rack_with_the_finger_and_hangs_where_it_is_put_back()
    {
        using var town = Open();
        string[] row = Row(town);
        Assert.Equal(11, row.Length);
        town.Drag(row[4]).ToAFreeSpot();
        // The other ten must keep their order when one gown is taken out.
        Assert.Equal(row.Where(gown => gown != row[4]), Row(town));
        var left = town.Find<IObject>(row[2]);
        // Let go 20 to the left of row[2], whose place is read after the gown was taken out. The
        // rest begins 0, 1, 2, 3, so the gown goes in at index 2 and pushes row[2] to index 3.
        town.Drag(row[4]).Over(SceneLayout.ToDrawing(left.Position.AsVector2()).X - 20, 560).LetGo();
        string[] now = Row(town);
        Assert.Equal((row[4], row[2]), (now[2], now[3]));
        Assert.Equal(now, Row(town.Restart()));
        // The rack takes a hat as well, but not a broom.
        town.Drag("hat-rose-crown").Onto("gown-rack");
        Assert.Contains("hat-rose-crown", Row(town));
        town.Drag("bow-broom").Onto("gown-rack");
        Assert.DoesNotContain("bow-broom", Row(town));
    }

    [Theory]
    [InlineData("priya", "gown-moon"), InlineData("bo", "gown-bud"), InlineData("nia", "gown-flake")]
    [InlineData("mia", "gown-cherry"), InlineData("greta", "gown-mint"), InlineData("albert", "rose-gown")]
    public void Everybody_finds_a_gown_that_fits_and_keeps_it_wherever_they_go(string who, string gown)
    {
        using var town = Open().Look(1090);
        // The saved form of all that somebody wears, as text. Comparing it whole also finds a
        // change in how a gown is worn, not only which one.
        string Worn() => $"{town.Find<CharacterBehaviour>(who).ToJSON()!["wearables"]}";
        town.Take(who).ToAFreeSpot().ShutDrawer();
        var rack = town.Find<IEWardrobe_Princess>("gown-rack");
        var wanted = rack.list.Single(hung => hung.Name == gown);
        // Whatever hangs beyond the posts is pulled along first.
        town.Look(1090).Hand.Press(new(1024, 640)).Slide((rack.Position.X - wanted.Position.X) * Units.PerWorldUnit, 0, 20).Rest(0.2f)
            .Lift().Settle();
        town.Drag(wanted).Onto(who);
        Assert.Contains($"princess/{gown}", Worn());
        string worn = Worn();
        town.Restart();
        Assert.Equal(worn, Worn());
        // Put back into the drawer and taken out in another room, the figure must still wear
        // exactly the same.
        town.PutBack(who).GoTo("princess/kitchen").Take(who).To(2500, 1090);
        Assert.Equal(worn, Worn());
    }

    [Fact]
    public void Between_the_gowns_a_finger_pulls_the_row_and_it_comes_to_rest_where_gowns_are_seen()
    {
        using var town = Open().Look(1090);
        var rack = town.Find<IEWardrobe_Princess>("gown-rack");
        // How far the row is pulled along, negative to the left. It reads the variable rack at
        // each call, so it follows when rack is set to the new one after the restart.
        float Strip() => rack.contents.LocalPosition.X;
        town.Hand.Press(new(1024, 640)).Slide(-90, 0, 6);
        // The finger is still down. A slide of 90 in the view moves the row by 0.9 in the world,
        // so it goes along exactly with the finger.
        Assert.Equal(-0.9f, Strip(), 0.05f);
        town.Hand.Slide(-500, 0, 4).Lift().Wait(2);
        float end = Strip();
        // The row stops where its last gown is in sight: half of what is longer than the rack. If
        // the offset were 1 and the width 7, this would be (11 - 7) / -2 = -2.
        Assert.Equal((11 * rack.offsetBetweenObjects - rack.Width) / -2, end, 0.02f);
        Assert.Equal(11, rack.list.Count);
        town.Restart();
        rack = town.Find<IEWardrobe_Princess>("gown-rack");
        Assert.Equal(end, Strip(), 0.02f);

        // A finger that has come to rest flings nothing.
        town.Look(1090).Hand.Press(new(1024, 640)).Slide(90, 0, 3).Rest(0.3f).Lift().Wait(2);
        Assert.Equal(end + 0.9f, Strip(), 0.05f);
    }

    [Fact]
    public void A_crown_let_go_on_somebodys_tall_hat_is_for_that_head_and_not_for_the_rack_behind_it()
    {
        using var town = Open();
        // The crown is held over the hat and not over her, and lifting the finger drops it right
        // there, with the rack behind. It must take the place of the hat, which falls.
        town.Drag("hat-princess").Onto("leopoldine").Wait(1)
            .Drag("hat-crown").Over(town.Find<IObject>("hat-princess")).Finger.Lift().Wait(1);
        town.Expect("hat-crown").In("leopoldine");
        town.Expect("hat-princess").OnTheFloor();
    }

    [Fact]
    public void A_picture_that_was_hung_onto_the_shut_cupboard_hangs_there_tomorrow_though_it_is_open()
    {
        using var town = Open();
        town.Drag("frame-dragon").To(3260, 690).Wait(1);
        // The height is kept while the cupboard is still shut, as the open one must not let the
        // picture drop at the restart.
        var place = town.Find<IObject>("frame-dragon").Position;
        town.Tap("bow-cupboard").Wait(0.5f).Expect("bow-cupboard").Shows("leaves");
        Assert.Equal(place.Y, town.Restart().Find<IObject>("frame-dragon").Position.Y, 0.01f);
    }

    [Fact]
    public void Two_who_bathe_in_the_swan_are_both_seen()
    {
        using var town = Open();
        var (first, second) = (town.Find<IObject>("leopoldine"), town.Find<IObject>("babette"));
        foreach (var bather in (IObject[])[first, second])
            town.Drag(bather.Name).To(3980, 740).Wait(2).Expect(bather.Name).In("swan-tub/water");
        // Both were let go at the same point, so the tub itself has to move them apart, by more
        // than 0.6 of a width.
        Assert.True(Math.Abs(first.Position.X - second.Position.X) > second.Width * 0.6f);
    }

    [Fact]
    public void The_cupboard_keeps_its_things_shut_away_and_is_found_as_it_was_left()
    {
        using var town = Open();
        town.Expect("bomb-star").IsShutAway();
        town.Tap("bow-cupboard").Wait(0.5f).Expect("bow-cupboard").Shows("leaves").Hides("doors");
        town.Drag("bomb-star").ToAFreeSpot().Drag("bath-swan").Onto("bow-cupboard/low").Expect("bath-swan").In("bow-cupboard/low");
        town.Tap("bath-swan");
        // The mouse looks out each time.
        for (int time = 0; time < 2; time++)
        {
            town.Tap("bow-cupboard/mouseDoor").Expect("bow-cupboard").Shows("leaves").Shows("mouse");
            town.WaitUntil(() => town.Expect("bow-cupboard").Hides("mouse"));
        }
        town.Restart().Expect("bow-cupboard").Shows("leaves").Hides("doors");
        town.Tap("bow-cupboard").Wait(0.5f).Expect("bow-cupboard").Shows("doors").Hides("leaves");
        // The duck-like check of before, for a thing the child put in: shut doors lock it away
        // like those that were there from the start.
        town.Expect("bath-swan").IsShutAway();

        // Tapped again while it is still shutting, it is open.
        town.Tap("bow-cupboard").Wait(0.5f).Tap(town.Find<IObject>("bow-cupboard")).Tap(town.Find<IObject>("bow-cupboard")).Wait(1);
        town.Expect("bow-cupboard").Shows("leaves").Hides("doors");
        town.Expect("bath-swan").IsWithinReach();
    }

    [Fact]
    public void The_hand_shower_runs_while_it_is_held_and_its_hose_never_leaves_it()
    {
        using var town = Open();
        var shower = town.Find<IOShower_Princess>("hand-shower/shower");
        // The last point of the hose belongs at the end of the handle, so it keeps a distance of
        // 0.5 to 0.7 from the middle of the shower, wherever that is.
        void HoseIsOnIt() => Assert.InRange(Vector2.Distance(shower.lineObject.points[^1], shower.Position.AsVector2()), 0.5f, 0.7f);
        HoseIsOnIt();
        // Held and not let go, since the water runs only in the hand. After LetGo it must stop,
        // and the shower must hang straight again.
        var held = town.Drag(shower).Over(4300, 400);
        town.Wait(0.5f);
        HoseIsOnIt();
        Assert.True(shower.water!.playing);
        held.LetGo();
        town.Wait(1);
        HoseIsOnIt();
        Assert.False(shower.water.playing);
        Assert.Equal(0, shower.LocalRotation, 0.1f);
    }

    [Fact]
    public void Behind_the_drawn_curtain_somebody_changes_unseen()
    {
        using var town = Open().Heard("curtain", times: 0);
        town.Drag("leopoldine").Onto("pose-cushion").Tap("drop-curtain").Heard("curtain", times: 1);
        // A smaller Z is nearer to the viewer, so she is hidden when the curtain has the smaller
        // one.
        void SheIsHidden(bool isHidden) =>
            Assert.Equal(isHidden, town.Find<IObject>("drop-curtain").Position.Z < town.Find<IObject>("leopoldine").Position.Z);
        SheIsHidden(true);
        // After the restart the curtain is drawn as before, but without its sound, since nobody
        // has pulled it.
        town.Restart().Wait(2.5f).Heard("curtain", times: 0);
        SheIsHidden(true);
        // The gown must reach her though the curtain is before her. It is gone as a thing of its
        // own once she has it on.
        town.Drag("gown-snow").Onto("leopoldine").Expect("gown-snow").IsGone();
        town.Tap("drop-curtain");
        SheIsHidden(false);
    }

    [Fact]
    public void Tissues_are_flushed_or_go_back_into_their_box_and_brushes_into_their_mug()
    {
        using var town = Open();
        town.Drag("castle-tissue").Onto("wash-stand/tissueBox").Expect("castle-tissue").In("wash-stand/tissueBox");
        town.Drag("castle-tissue").Onto("little-throne").Wait(1).Heard("toilet-flush").Expect("castle-tissue").IsGone();
        // The first tissue was flushed, so a new one is pulled from the box. It must lie on the
        // floor after the restart and not be back inside.
        town.PullFrom("wash-stand/tissue").ToAFreeSpot().Restart().Expect("castle-tissue").OnTheFloor();
        town.Drag("brush-rose").ToAFreeSpot().Drag("brush-rose").Onto("wash-stand/brushes").Expect("brush-rose").In("wash-stand/brushes");
    }

    [Fact]
    public void The_silk_ribbon_leads_down_to_the_kitchen_and_up_again()
    {
        using var town = Open();
        // The wait covers both the slide and the change of room; only then can she stand on the
        // floor of the kitchen.
        town.Drag("leopoldine").Onto("ribbon-down").Wait(8).Expect("leopoldine").OnTheFloor();
        Assert.Equal("princess/kitchen", town.SceneName);
        town.Drag("leopoldine").Onto("ribbon-up").Wait(8).Expect("leopoldine").OnTheFloor();
        Assert.Equal("princess/chamber", town.SceneName);
    }
}
