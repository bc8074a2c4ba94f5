/*
 * Checks the boat ride through the sewer: who may board, when the boat waits, and where it and its
 * passengers are afterwards. A ride begins when somebody is put into the boat, halts before the
 * grill while that is shut, and ends in the street, the level selection scene. Break opens the
 * grill, and a test chooses by the moment of that call whether the boat has to halt there or finds
 * the way free. Positions are compared with the landing stage, whose place is read before the
 * first ride.
 */
using Wuvi.Characters;
using Wuvi.Kit.HidingPlaces;
using Wuvi.Shell.Travel;
using Wuvi.Worlds.Police;

namespace Wuvi.Tests.Play.Worlds.Police;

public sealed class SewerTests : IDisposable
{
    readonly Playtime town = Town.Open("police/sewer").Wait(2.5f);

    /// <summary>
    /// Looked up at each use, because a restart or a change of room loads the scene anew and a boat
    /// kept from before would be the wrong one.
    /// </summary>
    IOSewerBoat Boat => town.Find<IOSewerBoat>("boat");

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_boat_waits_until_the_grill_is_open_and_then_leads_out_into_the_town()
    {
        float landing = Boat.Position.X;
        // A doll is no passenger: it ends on the floor, and the boat is still free for ulla.
        town.Drag("rat-doll").Onto("boat").Expect("rat-doll").OnTheFloor();
        town.Drag("ulla").Onto("boat").Heard("toot").WaitUntil(() => town.Expect("boat").Shows("hint"));
        float grill = Boat.Position.X;
        // The boat sails towards smaller X, and the grill is more than 10 units away from the
        // landing stage.
        Assert.True(grill < landing - 10);

        // Somebody else may take her place.
        town.Drag("ulla").ToAFreeSpot().Drag("kiko").Onto("boat").Expect("kiko").In("boat");
        Break();
        town.Wait(4).Expect("boat").Hides("hint");
        // Under way a passenger can't be taken out, so the drag itself must fail.
        Assert.Throws<PlayException>(() => town.Drag("kiko"));
        town.WaitUntil(() => town.SceneName == SceneNames.LevelSelectionScene, "the child is in the street").Wait(3);
        Assert.Equal(2, town.Town.GameManager.HistoryCount);
        // One step back from the street leads to the home screen and not into the sewer that the
        // boat has left.
        town.GoBack();
        Assert.Equal(SceneNames.HomeScreen, town.SceneName);

        town.GoTo("police/sewer").Expect("ulla").OnTheFloor();
        Assert.Equal(landing, Boat.Position.X, 0.1f);
    }

    [Fact]
    public void The_view_goes_along_with_the_boat_but_not_while_the_child_carries_something()
    {
        // After 3.5 seconds the boat is under way. The view is then set to 2500 by hand, to have a
        // known place to compare with.
        town.Drag("ulla").Onto("boat").Wait(3.5f).Look(2500);
        var duck = town.Drag("duck").Over(2400, 1050);
        town.Wait(1);
        Assert.Equal(2500, town.LookingAt, 1f);
        duck.LetGo();
        // Once the duck is let go, the view moves on after the boat, by more than 10 within half a
        // second.
        Assert.True(town.Wait(0.5f).LookingAt < 2490);
    }

    [Fact]
    public void The_boat_waits_for_a_guest_and_both_are_in_the_next_room_before_the_child()
    {
        float landing = Boat.Position.X;
        town.GoTo(SceneNames.LevelSelectionScene).Look(9000);
        // The place in the street is kept, because the child must find the same view there after
        // the ride.
        float inStreet = town.LookingAt;
        town.GoTo("police/sewer");
        // With the grill open beforehand nothing else holds the boat back, so that it is still at
        // the landing stage below is due to its waiting for a guest.
        Break();
        town.Drag("ulla").Onto("boat").Wait(2).Drag("kiko").Onto("boat").Expect("kiko").In("boat/bench");
        // Two are on board already, so a third is put off onto the floor.
        town.Drag("gero").Onto("boat").Expect("gero").OnTheFloor();
        Assert.Equal(landing, Boat.Position.X, 0.1f);
        town.WaitUntil(() => town.SceneName == SceneNames.LevelSelectionScene, "they have sailed off").Wait(3);
        Assert.Equal(inStreet, town.LookingAt, 1f);
        Assert.True(town.Scene.IsInsideCamera(town.Scene.Node.First<LandedBoat>()!.Position.AsVector2()));
        Assert.Equal(["police/ulla", "police/kiko"],
            town.Scene.Node.First<LandedBoat>()!.deck.GetAllBelow<CharacterBehaviour>().Select(someone => someone.PrefabGuid));
        town.Tap("landed-boat").Heard("toot");
        town.GoTo("apartment/kitchen").Expect("ulla").OnTheFloor();
        town.Expect("kiko").OnTheFloor();
        foreach (string traveller in (string[])["ulla", "kiko"])
            Assert.InRange(town.Find<IObject>(traveller).Position.X - town.Scene.CameraPosition.X, -8, 8);
        town.Restart().Expect("kiko").OnTheFloor();
        town.GoTo("police/sewer");
        // The travellers have moved and were not copied: kiko is in the kitchen now and no longer
        // in the sewer.
        Assert.Null(town.Scene.gameplay.Find("police/kiko"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_guest_who_is_left_alone_in_the_boat_gets_through_the_tunnel(bool tomorrow)
    {
        town.Drag("ulla").Onto("boat").Drag("kiko").Onto("boat")
            .WaitUntil(() => town.Find<IObject>("kiko").IsResting, "no finger takes her out under way");
        town.WaitUntil(() => town.Expect("boat").Shows("hint")).Drag("ulla").ToAFreeSpot().Expect("kiko").In("boat/bench");
        // The restart brings the boat back to the landing stage, where kiko has to set it off with
        // a tap. Without a restart it lies at the grill and sails on as soon as that opens.
        if (tomorrow) town.Restart().Tap("boat");
        Break();
        town.WaitUntil(() => town.SceneName == SceneNames.LevelSelectionScene, "she has sailed off");
    }

    [Theory]
    [InlineData("kiko", false)]
    [InlineData("kiko", true)]
    [InlineData("ulla", true)]
    public void Whoever_is_dragged_by_the_head_gets_in_when_the_pointer_is_on_the_boat(string who, bool mouse)
    {
        town.UseMouse(mouse).Look(2800).Wait(1);
        var someone = town.Find<IObject>(who);
        // A point 0.9 below the top of the figure. Held there, most of the body hangs below the
        // pointer, so only the pointer is sure to be on the boat.
        var head = town.Scene.Camera.ToView(new(someone.Position.X, someone.Top - 0.9f));
        town.Hand.Press(head).MoveTo(town.Scene.Camera.ToView(Boat.MainCollider.Bounds.Centre), 30).Rest(0.5f).Lift().Wait(0.5f);
        town.Expect(who).In("boat");
    }

    [Fact]
    public void Who_is_taken_out_at_the_grill_and_put_down_before_the_boat_stays_there()
    {
        town.UseMouse().Drag("ulla").Onto("boat").WaitUntil(() => town.Expect("ulla").IsWithinReach()).Drag("ulla").To(1220, 1010)
            .Expect("ulla").OnTheFloor();
        town.Drag("ulla").Onto("boat").Expect("ulla").In("boat");
        town.Drag("kiko").Onto("boat").Expect("kiko").In("boat/bench");
        // The tap must not move kiko from the bench, although the other place is empty now.
        town.Drag("ulla").ToAFreeSpot().Tap("kiko").Expect("kiko").In("boat/bench");
        town.Drag("kiko").To(1220, 1010).Expect("kiko").OnTheFloor();
        town.Drag("kiko").Onto("boat").Expect("kiko").In("boat");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    public void Who_leaves_in_mid_ride_finds_boat_and_passenger_at_the_landing_stage(float seconds)
    {
        float landing = Boat.Position.X;
        // The restart falls into the ride, early or late. The passenger is kept, but the boat
        // begins again at the landing stage and needs a tap to leave.
        town.Drag("ulla").Onto("boat").Wait(seconds).Restart().Wait(2).Expect("ulla").In("boat");
        Assert.Equal(landing, Boat.Position.X, 0.1f);
        Break();
        town.Tap("boat").WaitUntil(() => town.SceneName == SceneNames.LevelSelectionScene, "she has sailed off");
    }

    /// <summary>
    /// Taps the bars for as long as they are shut, so the number of taps needed is not fixed here.
    /// If they are open already, nothing is tapped.
    /// </summary>
    void Break()
    {
        while (!town.Find<SecretDoor>("grill/bars0").isOpen) town.Tap("grill/bars0");
    }
}
