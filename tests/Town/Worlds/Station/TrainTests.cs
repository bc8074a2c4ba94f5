/*
 * Sends the train round its three stops and breaks off at awkward moments, to show that travellers
 * are neither lost nor doubled. Most tests set people on the platform, call Depart, which taps the
 * train, and then Arrive, which waits for the next scene and for a train ready there. A person
 * with an IOChair as Parent is sitting, and one whose Parent is null has got out. AssertLiveOnce
 * is the main check: it looks through the saves of the scenes as well as the scene on show.
 */
using Wuvi.Kit.Ways;
using Wuvi.Palette;

namespace Wuvi.Tests.Play.Worlds.Station;

/// <summary>The train between the station, the tunnel and the airport. Wherever the child breaks off, everybody is found once.</summary>
public class TrainTests
{
    /// <summary>
    /// These are the full ids used by the saves and by gameplay.Find; dragging uses the short name
    /// after the slash.
    /// </summary>
    static readonly string[] Travellers = ["station/emre", "station/jaro", "station/noemi"];

    /// <summary>Two before the first carriage, one before the second.</summary>
    static Playtime OpenWithTravellers()
    {
        var town = Town.Open("station/station").Wait(2.5f);
        return town.Drag("emre").To(4250, 1030).Drag("jaro").To(4650, 1050).Drag("noemi").To(5400, 1060);
    }

    static IETrain Train(Playtime town) => town.Find<IETrain>("big-train/train");

    static Playtime Depart(Playtime town) => town.Tap("big-train/train");

    /// <summary>
    /// Call it after the train was sent off, with a scene other than the present one, or the first
    /// wait is over at once. The ten seconds and the wait for readyToTap give the passengers time
    /// to get out.
    /// </summary>
    static Playtime Arrive(Playtime town, string scene) =>
        town.WaitUntil(() => town.SceneName == scene, $"the train goes to {scene}").Settle().Wait(10)
            .WaitUntil(() => Train(town).readyToTap, "the next train is there").Settle();

    /// <summary>
    /// Expects the travellers in the scene on show, so it does not suit a test in which one of them
    /// stays behind.
    /// </summary>
    static void AssertLiveOnce(Playtime town)
    {
        foreach (string who in Travellers)
        {
            // SaveAll gives the saves by scene. Somebody saved both where they left and where they
            // arrived would turn up under two keys, and the message names both.
            var tabs = ISystemTab.SaveAll().Where(tab => tab.Value!["characters"]![who] != null).Select(tab => tab.Key).ToList();
            Assert.True(tabs.Count == 1, $"{who} is in {string.Join(" and ", tabs)}");
            // Inactive objects are searched too, so that a hidden double is found.
            Assert.Single(town.Scene.Node.GetAllBelow<PaletteObject>(includeInactive: true), someone => someone.PreferredGuid == who);
        }
    }

    [Fact]
    public void Travellers_walk_in_sit_down_and_get_out_in_the_tunnel()
    {
        using var town = OpenWithTravellers();
        Depart(town).WaitUntil(() => Train(town).IsAllBogieLoaded(), "all sit");
        Assert.All(Travellers, who => Assert.IsType<IOChair>(town.Scene.gameplay.Find(who)!.Parent));
        Arrive(town, "station/tunnel");
        Assert.All(Travellers, who => Assert.Null(town.Scene.gameplay.Find(who)!.Parent));
        AssertLiveOnce(town);
        town.Restart();
        AssertLiveOnce(town);
    }

    [Fact]
    public void The_line_goes_round_by_the_tunnel_and_the_airport_and_ends_where_it_began()
    {
        using var town = OpenWithTravellers().Drag("suitcase").Onto("noemi/LHand_Script");
        // The stops in the order of the line, starting from the station; the suitcase has to stay
        // in Noemi's hand on all three journeys.
        foreach (string scene in (string[])["station/tunnel", "airport/lounge", "station/station"])
        {
            Arrive(Depart(town), scene).Expect("suitcase").In("noemi/LHand_Script");
            Assert.All(Travellers, who => Assert.Null(town.Scene.gameplay.Find(who)!.Parent));
            AssertLiveOnce(town);
        }
    }

    /// <summary>One sits, one is in the door, one still waits.</summary>
    static Playtime OpenHalfAboard()
    {
        var town = OpenWithTravellers();
        // Brings Noemi over to the first carriage, so that all three use the same door and get in
        // one after the other.
        town.Drag("noemi").To(4150, 1060);
        return Depart(town).WaitUntil(() => town.Scene.gameplay.Find("station/emre")!.Parent is IOChair, "the first one sits");
    }

    [Theory]
    [InlineData("killed")]
    [InlineData("restarted")]
    [InlineData("left")]
    public void Whoever_breaks_off_while_they_get_in_finds_everybody_once(string how)
    {
        using var town = OpenHalfAboard();
        // Saves in the middle of boarding, so that a killed game comes back to just this moment.
        town.Scene.Save();
        // The last arm is for "left". The result can be dropped because the town itself goes on.
        _ = how switch { "killed" => town.KillAndRestart(), "restarted" => town.Restart(), _ => town.LeaveAndReturn() };
        town.Settle();
        AssertLiveOnce(town);
        // Boarding must not be left half done: the train is ready once more and can make a whole
        // journey.
        Assert.True(Train(town).readyToTap);
        Arrive(Depart(town), "station/tunnel");
        AssertLiveOnce(town);
    }

    [Fact]
    public void Whoever_breaks_off_while_the_train_leaves_or_comes_finds_everybody_once()
    {
        using var town = OpenWithTravellers();
        // Three seconds after the last one sat down the train is on its way out, though the scene
        // has not changed yet.
        Depart(town).WaitUntil(() => Train(town).IsAllBogieLoaded(), "all sit").Wait(3);
        town.Scene.Save();
        town.KillAndRestart().Settle();
        AssertLiveOnce(town);

        // Waits one second instead of using Arrive, so that the game is killed while people are
        // still arriving.
        Depart(town).WaitUntil(() => town.SceneName == "station/tunnel", "the train goes there").Settle().Wait(1);
        town.Scene.Save();
        town.KillAndRestart().Settle();
        AssertLiveOnce(town);
        town.WaitUntil(() => Train(town).readyToTap, "the next train is there").Settle();
        // Checked again once the train is ready, because getting out after the reload could also
        // double somebody.
        AssertLiveOnce(town);
    }

    [Fact]
    public void The_train_does_not_wait_for_one_who_is_picked_up_on_the_way_in_and_takes_her_if_she_is_put_back()
    {
        using var town = OpenHalfAboard();
        var held = town.Drag("jaro");
        held.Over(3600, 1050);
        // Jaro hangs from the finger all this time, and the train must still be in the station at
        // the end of it.
        town.Wait(8);
        Assert.Equal("station/station", town.SceneName);
        held.LetGo();
        Arrive(town, "station/tunnel");
        Assert.NotNull(town.Scene.gameplay.Find("station/emre"));
        // Let go at 3600, Jaro stays at the station while Emre travels. The two checks after this
        // one look at the same from the other side.
        Assert.Null(town.Scene.gameplay.Find("station/jaro"));
        Assert.NotNull(town.GoTo("station/station").Scene.gameplay.Find("station/jaro"));
        Assert.Null(town.Scene.gameplay.Find("station/emre"));
    }

    [Fact]
    public void Nobody_can_be_lifted_out_of_the_train_while_it_leaves()
    {
        using var town = OpenWithTravellers();
        var emre = town.Scene.gameplay.Find("station/emre")!;
        Depart(town).WaitUntil(() => Train(town).IsAllBogieLoaded(), "all sit").Wait(0.5f);
        // Presses just where Emre sits, as a child would who wants to take him out.
        town.Hand.Press(town.Scene.Camera.ToView(emre.Node.Position.AsVector2())).Lift();
        Assert.IsType<IOChair>(emre.Parent);
        Arrive(town, "station/tunnel");
        AssertLiveOnce(town);
    }

    [Fact]
    public void Who_is_moved_to_the_other_platform_while_somebody_still_gets_in_comes_along()
    {
        using var town = OpenWithTravellers();
        town.Drag("noemi").To(4150, 1060);
        // Noemi is carried back to the second carriage while boarding is under way, and has to be
        // found in the tunnel like the others.
        Depart(town).Wait(3.6f).Drag("noemi").Over(5400, 1060).Finger.Lift();
        Arrive(town, "station/tunnel");
        AssertLiveOnce(town);
    }

    [Fact]
    public void Somebody_put_into_the_waiting_train_sits_there_until_it_goes()
    {
        using var town = Town.Open("station/station").Wait(2.5f);
        town.Drag("emre").Onto("big-train/seatA2").Expect("emre").In("big-train/seatA2");
        // A tap on the passenger, unlike one on the train, changes nothing.
        town.Tap("emre").Wait(1).Expect("emre").In("big-train/seatA2");
        town.Restart().Expect("emre").In("big-train/seatA2");
        Arrive(Depart(town), "station/tunnel");
        Assert.Null(town.Scene.gameplay.Find("station/emre")!.Parent);
    }

    [Fact]
    public void An_arrow_leads_whoever_drives_to_the_station_with_all_who_sit_in_the_train()
    {
        using var town = Town.Open("station/tunnel").Wait(2.5f);
        // The arrow is hidden as long as nobody sits in the driver's seat.
        Assert.False(town.Node("drivers-cab/arrow").ActiveInTree);
        town.Drag("tove").Onto("big-train/seatB1").Drag("yrsa").Onto("drivers-cab/seat");
        // The arrow takes the place of the tap on the train, and leads back to the station instead
        // of on to the airport.
        Arrive(town.Tap("drivers-cab/arrow"), "station/station");
        Assert.All(["station/yrsa", "station/tove"], who => Assert.Null(town.Scene.gameplay.Find(who)!.Parent));
        // Caspian was in neither the train nor the cab, so he has stayed in the tunnel.
        Assert.Null(town.Scene.gameplay.Find("station/caspian"));
        town.GoTo("station/tunnel");
        Assert.Null(town.Scene.gameplay.Find("station/yrsa"));
    }

    [Fact]
    public void Who_pulls_at_the_train_to_look_around_does_not_send_it_off_at_the_room_s_end_either()
    {
        using var town = Town.Open("station/station").Wait(2.5f).Look(6000);
        // A pull of 500 is looking around and leaves the train ready. One of 20, below, still
        // counts as a tap and sends it off, so the limit lies somewhere between.
        town.Hand.Press(new(1100, 500)).Slide(-500, 0, ticks: 20).Lift();
        Assert.True(Train(town).readyToTap);
        town.Hand.Press(new(1100, 500)).Slide(20, 0, ticks: 20).Lift();
        Assert.False(Train(town).readyToTap);
    }

    [Fact]
    public void All_who_are_in_the_tunnel_go_by_train()
    {
        // Caspian sits on the draisine, which must not keep him from going along with the others.
        using var town = Town.Open("station/tunnel").Wait(2.5f).Drag("caspian").Onto("draisine/left");
        Arrive(Depart(town), "airport/lounge");
        Assert.All(["station/yrsa", "station/tove", "station/caspian"], who => Assert.NotNull(town.Scene.gameplay.Find(who)));
    }

    [Fact]
    public void A_train_that_is_told_so_keeps_its_passengers_for_the_next_scene_with_a_train()
    {
        using var town = OpenWithTravellers();
        // Set before the scene is left by GoTo, without any departure. Emre in the seat is carried
        // over, while Jaro on the platform is not.
        Train(town).isSaveTeleporter = true;
        town.Drag("emre").Onto("big-train/seatA2").GoTo("airport/lounge")
            .WaitUntil(() => Train(town).readyToTap, "the next train is there");
        Assert.Null(town.Scene.gameplay.Find("station/emre")!.Parent);
        Assert.Null(town.Scene.gameplay.Find("station/jaro"));
    }

    [Fact]
    public void Who_finds_no_seat_stays_on_the_platform_and_full_trains_lose_nobody()
    {
        // Radka is moved out of the way, since the family is to stand from 4100 on.
        using var town = Town.Open("station/station").Wait(2.5f).Drag("radka").To(3300, 1040);
        string[] family =
        [
            "people/ana", "people/mia", "people/ren", "people/sam", "people/tom", "people/zoe", "people/eli", "people/hana", "people/luca",
        ];
        // Nine people stand 150 apart, from 4100 to 5300. Invite takes the full id and Drag the
        // part after the slash.
        foreach (var (place, who) in family.Index()) town.Invite(who).Drag(who.Split('/')[1]).To(4100 + 150 * place, 1040);
        Depart(town).Wait(20).WaitUntil(() => town.SceneName == "station/tunnel", "the train goes there").Settle().Wait(15);
        // The pattern matches somebody who is there and has no parent, so it counts those who both
        // arrived and got out. Eight here and one at the station make up the nine.
        Assert.Equal(8, family.Count(who => town.Scene.gameplay.Find(who) is { Parent: null }));
        town.GoTo("station/station");
        Assert.Equal(1, family.Count(who => town.Scene.gameplay.Find(who) != null));
    }
}
