/*
 * Plays through the lifts, gates and submarines of the town by simulated touches, and checks that
 * people arrive with what they carry and live in one place only. A test opens a prepared town,
 * drags its passengers in, presses a button or lets go over a gate, and passes the running journey
 * to Arrive, which comes back when the new scene has settled. The checks then look at two things:
 * the scene on show, and the saved tabs, where a person left behind or doubled would turn up. The
 * interruption tests cut the journey at a given moment through Interrupt, then go to a scene where
 * the passengers can be seen. One test needs no journey and reads the content alone, to see that
 * ways have a counterpart where they lead.
 */
using Wuvi.Characters.States;
using Wuvi.Kit.Ways;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Kit;

/// <summary>
/// Each of these hands the same town back, so that steps and checks can stand in one chain and run
/// in the order in which they are read.
/// </summary>
static class WayWords
{
    /// <summary>
    /// The holder is a path below a thing, so "ana/LHand_Script" asks for the hand itself and not
    /// just for Ana. The check fails inside In, and what that returns is dropped to keep the chain
    /// on the town.
    /// </summary>
    public static Playtime Finds(this Playtime town, string thing, string holder)
    {
        town.Expect(thing).In(holder);
        return town;
    }

    /// <summary>Waits for nothing that this sets off.</summary>
    public static Playtime Press(this Playtime town, string button) => town.Tap(town.Find<IObject>(button));

    /// <summary>
    /// Writes the scene at a chosen point of a chain, so that a test can set what the save holds
    /// before the next step changes it.
    /// </summary>
    public static Playtime Save(this Playtime town)
    {
        town.Scene.Save();
        return town;
    }
}

/// <summary>Lifts, gates, and what they take along.</summary>
public class WaysTests
{
    /// <summary>
    /// Hall and Bedroom are floors of one lift, while Clouds has a gate, so going there leaves the
    /// house by something other than the lift.
    /// </summary>
    const string Hall = "apartment/hall", Bedroom = "apartment/bedroom", Clouds = "secrets/clouds";

    /// <summary>
    /// The tap opens the doors, and the second of waiting lets them finish before a test drags
    /// anything in.
    /// </summary>
    static Playtime OpenLift(string scene)
    {
        var town = Town.Open(scene);
        return town.Tap("lift").Wait(1);
    }

    /// <summary>Ana has the cake in one hand and the hamster in the other, and stands in the open lift beside Mia.</summary>
    static Playtime OpenLiftWithFamily()
    {
        // The hamster has to be invited first, since the next line can only drag what is in the
        // scene.
        var town = Town.Open(Fixtures.Kitchen).Invite("animals/hamster");
        // Hands are filled before Ana enters the lift, so cake and hamster ride as her load and
        // not as passengers of their own.
        town.Drag("cake").Onto("ana/LHand_Script").Drag("hamster").Onto("ana/RHand_Script");
        return town.Tap("lift").Wait(1).Drag("ana").Onto("lift").Drag("mia").Onto("lift");
    }

    /// <summary>
    /// The press that comes before this returns at once, while the doors are still closing.
    /// Settling straight away could therefore be satisfied by the old scene, so the start of the
    /// journey is awaited first. The second Settle comes after five more seconds, for whatever
    /// still moves once the new scene is there.
    /// </summary>
    static Playtime Arrive(Playtime town) =>
        town.WaitUntil(() => town.Town.SceneBuilder.IsTravelling, "the journey has begun").Settle().Wait(5).Settle();

    /// <summary>
    /// Says nothing of where Ana stands, so it serves in the lift and on the floor alike. She has
    /// to be in the scene on show, though, and Mia too.
    /// </summary>
    static void AssertFamilyIsWhole(Playtime town)
    {
        town.Finds("cake", "ana/LHand_Script").Finds("hamster", "ana/RHand_Script");
        AssertLivesOnce(town, "people/ana", "people/mia", "animals/hamster");
    }

    /// <summary>
    /// Takes full ids such as "people/ana" and looks for doubles in two places, the saved tabs and
    /// the scene on show. Somebody who is saved properly but in another scene fails the second
    /// check, so call it where they can be found.
    /// </summary>
    static void AssertLivesOnce(Playtime town, params string[] people)
    {
        foreach (string who in people)
        {
            // SaveAll gives one entry for each tab, and those with this id among their characters
            // are kept by key. With Ana in two of them the message reads like "people/ana is in
            // Portal and test_reef"; with none, the count of 0 fails as well.
            var tabs = ISystemTab.SaveAll().Where(tab => tab.Value!["characters"]![who] != null).Select(tab => tab.Key).ToList();
            Assert.True(tabs.Count == 1, $"{who} is in {string.Join(" and ", tabs)}");
            // Inactive nodes count too, so a hidden double is found as well as a visible one.
            Assert.Single(town.Scene.Node.GetAllBelow<PaletteObject>(includeInactive: true), someone => someone.PreferredGuid == who);
        }
    }

    /// <summary>Else whoever goes in waits between two scenes for ever.</summary>
    [Fact, Trait("Package", "any")]
    public void Every_lift_gate_pole_train_and_submarine_leads_to_one_of_its_kind()
    {
        // Reads the layouts without opening a town. The result is a table from each scene's id to
        // its portals, in which both ends of a way can be looked up.
        var content = Playtime.SharedContent;
        var ways = content.Files.All(AssetKind.Scene).ToDictionary(scene => scene.Guid,
            scene => SceneLayout.Read(content, scene.Guid).Root.GetAllBelow<Portal>(includeInactive: true));
        // These are the goals of a gate that names none of its own, see GoalsOf.
        List<string> gates = [.. TelePorter.GatesIn(content).Select(gate => gate.sceneName)];
        // The query yields one sentence for each dead end, and Assert.Fail is run on each, so one
        // run reports them together and an empty query passes. A way back to its own scene is
        // skipped, as a lift has a button for the floor it is on. A goal that is no scene at all
        // stops the test with a missing key.
        Assert.All(
            from scene in ways
            from way in scene.Value
            from goal in GoalsOf(way)
            where goal != scene.Key && !ways[goal].Exists(other => KindOf(other) == KindOf(way))
            select $"{way.Name} in {scene.Key} leads to {goal}, where nobody can come out",
            Assert.Fail);

        // A lift has a goal for each button. A gate has those in its list or, if that is empty,
        // any scene with a gate. A pole within one scene leads nowhere else and gives nothing to
        // check; whatever is left has its single sceneName.
        IEnumerable<string> GoalsOf(Portal way) => way switch
        {
            IOLift => way.Node.GetAllBelow<IOLiftButton>().Select(button => button.sceneName),
            TelePorter gate => gate.scensList.Count == 0 ? gates : gate.scensList.Select(place => place.sceneName),
            IOPole { issameScene: true } => [],
            _ => [way.sceneName],
        };

        // Two ways match when both their tab and their house agree, so a lift that leads to a
        // floor with only a gate is reported. A lift is told apart by its islanName, turned into
        // text to fit the same pair.
        static (string, string?) KindOf(Portal way) => (way.TabKey, way is IOLift ? $"{way.islanName}" : way.House);
    }

    /// <summary>
    /// Follows one family through the whole ride: up, out of the cabin, through a restart, and back
    /// down with only those who stayed inside.
    /// </summary>
    [Fact]
    public void A_family_with_a_cake_and_a_hamster_rides_up_to_the_roof_and_gets_out()
    {
        using var town = OpenLiftWithFamily();
        // The distance is taken before the ride and compared after it, within 0.01, so the two
        // must keep their places in the cabin and not merely both arrive.
        float aside = town.Node("mia").LocalPosition.X - town.Node("ana").LocalPosition.X;
        Assert.True(Math.Abs(aside) > 0.5f, "nobody hides anybody");
        Arrive(town.Press("lift/roof"));
        Assert.Equal(Fixtures.Roof, town.SceneName);
        // In these tests anim1 is the lift with its doors open and anim0 with them shut.
        town.Finds("ana", "lift").Finds("mia", "lift").Expect("lift").Plays("anim1");
        Assert.Equal(aside, town.Node("mia").LocalPosition.X - town.Node("ana").LocalPosition.X, 0.01f);
        AssertFamilyIsWhole(town);

        // Ana gets out with both hands full and Mia stays. The restart shows that this was saved,
        // and not just true on the screen.
        town.Drag("ana").ToAFreeSpot().Restart().Finds("mia", "lift").Expect("ana").OnTheFloor();
        AssertFamilyIsWhole(town);
        // The cabin comes along to the kitchen with Mia in it, while Ana and her load belong to
        // the roof now and must not be seen here.
        town.GoTo(Fixtures.Kitchen).Finds("mia", "lift");
        Assert.DoesNotContain(town.Things, thing => thing.Name is "ana" or "hamster" or "cake");
    }

    [Fact]
    public void Who_brings_a_ball_to_a_floor_that_nobody_has_seen_yet_finds_its_own_there_too()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        Arrive(town.Drag("ball").Onto("ana/LHand_Script").Tap("lift").Wait(1).Drag("ana").Onto("lift").Press("lift/roof"));
        // Two balls are right: the one that came in Ana's hand, and the one that the roof has of
        // its own on a first visit. A single one would mean that the guest had taken the place of
        // the other.
        Assert.Equal((Fixtures.Roof, 2), (town.SceneName, town.HowMany("ball")));
    }

    [Fact]
    public void Who_sits_in_the_wheelchair_or_sleeps_in_the_bed_on_wheels_does_so_on_every_floor()
    {
        // Pia sits in the wheelchair, so dragging the chair moves both, and she is held by the
        // seat and not by the lift.
        using var town = OpenLift(Hall).Drag("wheelchair").Onto("lift");
        Arrive(town.Press("lift/roof")).Finds("pia", "wheelchair/seat").Finds("wheelchair", "lift");
        // Tara is laid into the bed on the roof, so the second ride carries two loads that came in
        // on different floors.
        Arrive(town.Drag("tara").Onto("sun-bed/bed").Drag("sun-bed").Onto("lift").Press("lift/bedroom"));
        town.Finds("tara", "sun-bed/bed").Finds("pia", "wheelchair/seat");
        // Being in the right seat is not enough: the state has to survive as well, or a sleeper
        // would lie there awake.
        Assert.Equal((CharacterState.SLEEP, CharacterState.SIT), (StateOf("tara"), StateOf("pia")));
        AssertLivesOnce(town, "people/tara", "people/pia");

        // The lift keeps its load, also when the child leaves by another way.
        Assert.DoesNotContain(town.GoTo(Clouds).Wait(6).Things, thing => thing is PaletteObject { Name: "pia" or "tara" });
        town.GoTo(Hall).Settle().Finds("pia", "wheelchair/seat").Finds("tara", "sun-bed/bed");
        // The chair may be out of reach for a moment after the arrival, so the drag waits for it.
        // After the restart Pia must still sit in the chair outside, and the bed must still be in
        // the cabin.
        town.WaitUntil(() => town.Expect("wheelchair").IsWithinReach()).Drag("wheelchair").ToAFreeSpot().Restart()
            .Finds("pia", "wheelchair/seat").Finds("sun-bed", "lift");
        AssertLivesOnce(town, "people/tara", "people/pia");
        Assert.Equal(1, town.HowMany("wheelchair"));

        string StateOf(string who) => town.Find<Wuvi.Characters.CharacterBehaviour>(who).State.Name;
    }

    [Fact]
    public void Nobody_in_a_full_lift_is_hidden_by_another_nor_by_who_was_left_on_the_floor_that_it_comes_to()
    {
        using var town = OpenLift(Hall).Drag("wheelchair").Onto("lift");
        // Five people and an occupied wheelchair fill the lift, which makes the places as narrow
        // as they get in this test.
        string[] people = ["walter", "noor", "omar", "peg", "greta"];
        foreach (string who in people) town.Invite($"people/{who}").Drag(who).Onto("lift");
        AssertApart(town.Find<IOWheelChair>("wheelchair"));
        Arrive(town.Press("lift/roof"));
        // Four are put down on the same spot, which leaves Greta behind in the cabin.
        foreach (string who in people[..4]) town.Drag(who).To(5000, 1130);

        // She was left in the middle, and the next one comes from the middle.
        Arrive(town.Drag("greta").To(5400, 1130).Drag("greta").Onto("lift").GoTo(Hall).Tap("lift").Wait(1).Invite("people/ken").Drag("ken")
            .Onto("lift")
            .Press("lift/roof"));
        town.Finds("ken", "lift").Finds("greta", "lift");
        AssertApart();

        // Those in others are added to what the lift holds; Union counts a thing once even if it
        // comes from both sides.
        void AssertApart(params IObject[] others)
        {
            // Sorting by X means that comparing neighbours is enough. Places at 1.0, 1.5 and 1.7
            // give the pairs 0.5 and 0.2, and the second fails, as more than 0.35 is asked for.
            float[] places = [.. town.Find<IOLift>("lift").Node.HeldObjects().Union(others).Select(each => each.Position.X).Order()];
            Assert.All(places.Zip(places.Skip(1)), pair => Assert.True(pair.Second - pair.First > 0.35f, string.Join(" ", places)));
        }
    }

    [Fact]
    public void A_robot_rides_along_as_it_is()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "ways/lift", "at": [1500, 908] }], "things": [{ "is": "hotel/carrying-robot", "at": [500, 1120] }]
            """);
        // The tint is read after the tap, and it has to be the same once the robot has been saved,
        // left and loaded again.
        var coat = town.Tap("carrying-robot").Find<Robot_LoadScene>("carrying-robot").spriteRenderers[0].tint;
        town.Tap("lift").Wait(1).Drag("carrying-robot").Onto("lift").LeaveAndReturn().Restart().Finds("carrying-robot", "lift");
        Assert.Equal((coat, 1), (town.Find<Robot_LoadScene>("carrying-robot").spriteRenderers[0].tint, town.HowMany("carrying-robot")));

        // With Mia inside, the doors are open again after the return. Once she is out they shut,
        // although the robot is still in there: it does not keep them open by itself.
        town.Tap("lift").Wait(1).Invite("people/mia").Drag("mia").Onto("lift").LeaveAndReturn()
            .WaitUntil(() => town.Expect("lift").Plays("anim1"));
        town.Drag("mia").ToAFreeSpot().Expect("lift").Plays("anim0");
    }

    [Fact]
    public void A_sixth_person_and_a_third_wheelchair_stay_before_the_lift()
    {
        using var town = OpenLift(Hall);
        var chair = town.Find<IOWheelChair>("wheelchair");
        // Two more chairs join the one that the hall has, which makes three. OnReleased lets them
        // go as a hand would, so that they come to rest before they are dragged.
        foreach (float x in (float[])[4600, 4900])
            town.Scene.Make(town.Stage.Content.FindTemplate("ways/wheelchair")!.Get<IObject>()!,
                new(SceneLayout.ToWorld(new(x, 1120)), -20)).OnReleased();
        // False sorts before true, so the hall's own chair, with Pia in it, goes last and is the
        // one to be refused.
        foreach (var each in town.Settle().Scene.Node.GetAllBelow<IOWheelChair>().OrderBy(each => each == chair))
            town.Drag(each).Onto("lift");
        Assert.Equal(2, town.Scene.Node.GetAllBelow<IOWheelChair>().Count(each => each.Parent is IOLift));
        // Without a parent it stands free in the room again, and Pia must not have lost her seat
        // by the refusal.
        Assert.Null(chair.Parent);
        Assert.Equal(chair.chair, town.Find<PaletteObject>("pia").Parent);

        // Cutting seven characters takes off "people/", so "people/walter" is invited by its id
        // and dragged as "walter".
        foreach (string who in (string[])["people/walter", "people/noor", "people/omar", "people/peg", "people/greta"])
            town.Invite(who).Drag(who[7..]).Onto("lift");
        // The sound so far belongs to the third chair, and Greta as the fifth person still fits.
        // The button of this very floor then shuts the doors, so Ken is tried as the sixth before
        // a closed lift.
        town.Heard("wrong").Finds("greta", "lift").Tap("lift/hall").Wait(1).Invite("people/ken").Drag("ken").Onto("lift");
        town.Heard("wrong").Expect("ken").OnTheFloor();
        // Shut doors open for somebody who is put there, but a full lift has to leave them as they
        // are.
        town.Expect("lift").Plays("anim0");
    }

    [Fact]
    public void The_first_of_two_floors_counts_and_its_own_button_only_moves_the_doors()
    {
        using var town = OpenLift(Hall);
        // The lift is in the hall already, so its button shuts the doors at the first tap and
        // opens them at the second, without a journey.
        town.Tap("lift/hall").Wait(1).Expect("lift").Plays("anim0");
        town.Tap("lift/hall").Wait(1).Expect("lift").Plays("anim1");
        // The four presses follow each other without a wait. Only the first may choose the floor;
        // the rest, the button of this floor among them, must neither change the goal nor stop the
        // ride.
        town.Press("lift/bedroom").Press("lift/kitchen").Press("lift/hall").Press("lift");
        Assert.Equal(Bedroom, Arrive(town).SceneName);
        // Going back leads to the choice of places, not to the floor that the lift came from.
        Assert.Equal(SceneNames.LevelSelectionScene, town.GoBack().SceneName);
    }

    [Fact]
    public void When_the_other_floor_cannot_be_read_the_doors_open_again()
    {
        using var town = OpenLiftWithFamily();
        // The file of the roof is held for this block only, so the first ride fails and the one
        // below, after the release, can succeed.
        using (town.Hold("apartment_roof.json"))
            town.Press("lift/roof").Wait(2).WaitUntil(() => !town.Town.SceneBuilder.IsTravelling, "it gives up");
        town.Wait(1).Click("OK").Finds("ana", "lift").Expect("lift").Plays("anim1");
        // The save comes before the check, so the tabs are compared as they are written after the
        // failed ride.
        AssertFamilyIsWhole(town.Save());
        Assert.Equal(Fixtures.Roof, Arrive(town.Press("lift/roof")).SceneName);
        AssertFamilyIsWhole(town);
    }

    /// <summary>The moments, in seconds after the press: doors closing; the curtain; just there.</summary>
    [Theory]
    [InlineData(0.5f, "back")]
    [InlineData(0.5f, "kill")]
    [InlineData(0.5f, "close")]
    [InlineData(1.1f, "kill")]
    [InlineData(1.1f, "close")]
    [InlineData(2.5f, "kill")]
    [InlineData(2.5f, "close")]
    [InlineData(2.5f, "back")]
    public void Whatever_interrupts_the_lift_everybody_is_found_with_all_they_have(float moment, string interruption)
    {
        using var town = OpenLiftWithFamily();
        Interrupt(town.Press("lift/roof").Wait(moment), interruption);
        // The ride goes from the kitchen to the roof, so the bedroom is neither its start nor its
        // goal. Wherever the interruption left the child, the cabin has to come along to this
        // third floor with everybody in it.
        town.GoTo(Bedroom).Wait(3).Settle().Finds("ana", "lift").Finds("mia", "lift").Expect("ana").IsWithinReach();
        AssertFamilyIsWhole(town);
    }

    [Fact]
    public void A_house_has_one_cabin_whose_family_stays_together_by_whatever_way_the_child_leaves_the_floor()
    {
        // The helper below reads this variable at each call, so giving it a new list later changes
        // whom it expects.
        string[] family = ["pia", "walter", "noor"];
        // The tower is a lift of another house, "Space", and stands on the moon under the same
        // name "lift". That shows whether cabins are told apart by house and not by name.
        using var town = Town.Open(Hall, Fixtures.Content(
            ("test/tower.json", """{ "like": "ways/lift", "IOLift": { "islanName": "Space" } }"""),
            ("test/moon.scene.json", """
                { "world": "Space", "storey": 0, "width": 2048, "backdrop": "apartment/kitchen",
                  "fixed": [{ "id": "lift", "is": "tower", "at": [900, 908] }],
                  "things": [{ "is": "ways/sun-bed", "at": [300, 1120] }] }
                """)));
        town.Tap("lift").Wait(1).Drag("wheelchair").Onto("lift").Invite("people/walter").Drag("walter").Onto("lift");
        town.Invite("people/noor").Invite("animals/hamster").Drag("hamster").Onto("noor/LHand_Script").Drag("noor").Onto("lift");
        AssertTogether(town.GoTo(Bedroom));
        // The view is moved before the restart, to see that the place being looked at is kept
        // along with the family.
        town.Look(2000).Settle().Restart().Wait(3);
        Assert.Equal(2000, town.LookingAt, 1.0);
        AssertTogether(town);
        AssertTogether(town.GoTo(Hall));

        // Neither a gate nor another house has them, and its own cabin keeps what is put into it.
        foreach (string place in (string[])[Clouds, "test/moon"])
            Assert.DoesNotContain(town.GoTo(place).Wait(6).Things, thing => family.Contains(thing.Name) || thing is IOWheelChair);
        town.Drag("sun-bed").Onto("lift").Take("noor").ToAFreeSpot();
        // Noor was taken out on the moon and is no longer expected in the cabin. The hamster that
        // she held stays behind in it, so from here on it is looked for in the lift itself.
        family = ["pia", "walter", "hamster"];
        AssertTogether(town.GoTo(Bedroom));
        Assert.DoesNotContain(town.Things, thing => thing.Name is "noor" or "sun-bed");
        town.GoTo("test/moon").Finds("sun-bed", "lift").Expect("noor").OnTheFloor();

        void AssertTogether(Playtime floor)
        {
            floor.Wait(3).Settle().Finds("wheelchair", "lift").Finds("pia", "wheelchair/seat").Expect("lift").Plays("anim1");
            // The first of the family is left out, since Pia is held by the seat of the wheelchair
            // and not by the lift.
            foreach (string who in family[1..]) floor.Finds(who, "lift").Expect(who).IsWithinReach();
            AssertLivesOnce(floor, [.. family.Select(who => who == "hamster" ? "animals/hamster" : $"people/{who}")]);
        }
    }

    [Fact]
    public void Who_goes_from_an_arm_in_the_lift_into_the_drawer_has_left_the_lift()
    {
        // The save puts the hamster on record in Ana's arm. Only then does it go into the drawer,
        // so coming back would show it again if that record had outlived the move.
        using var town = OpenLiftWithFamily().Save().PutBack("hamster").ShutDrawer().LeaveAndReturn().Finds("ana", "lift");
        Assert.Equal(0, town.HowMany("hamster"));
    }

    [Fact]
    public void A_wheelchair_that_an_older_file_has_in_the_lift_is_still_there()
    {
        using var town = Town.Open(Fixtures.Balcony);
        // Writes the record straight into the tab, before a floor of the lift is entered, as no
        // play would now leave it there in this form.
        ISystemTab.GetSystemTab("Portal").AddPortalObj(new JsonObject { ["ChairLGuid"] = "ways/wheelchair" });
        town.GoTo(Bedroom).Finds("wheelchair", "lift").GoTo(Fixtures.Kitchen).Finds("wheelchair", "lift");
        // The chair was met on two floors, and still there must be one and not a copy for each.
        Assert.Equal(1, town.HowMany("wheelchair"));
    }

    [Fact]
    public void Shut_doors_open_for_whom_the_child_puts_there_and_closing_ones_say_no()
    {
        // The view is only moved to the lift and nothing taps it, so Ana is dropped before shut
        // doors.
        using var town = Town.Open(Fixtures.Kitchen).Look(6400).Drag("ana").Onto("lift").Finds("ana", "lift");
        town.Wait(1).Expect("lift").Plays("anim1");
        // No "wrong" after a tenth of a second means that the roof was accepted. The doors are
        // closing by then, so the next button is refused.
        town.Press("lift/roof").Wait(0.1f).Heard("wrong", times: 0).Press("lift/hall").Heard("wrong");
        // Touches the middle of the cabin itself and slides away. This must not stop the ride
        // either, which still ends on the roof.
        town.Hand.Press(town.Scene.Camera.ToView(town.Find<IOLift>("lift").MainCollider.Bounds.Centre)).Slide(0, 300, 5).Lift();
        Assert.Equal(Fixtures.Roof, Arrive(town.Heard("wrong")).SceneName);
    }

    [Theory]
    [InlineData(0.3f, "back")]
    [InlineData(0.3f, "kill")]
    [InlineData(0.9f, "back")]
    [InlineData(0.9f, "close")]
    [InlineData(1.2f, "kill")]
    [InlineData(3, "back")]
    [InlineData(3, "kill")]
    [InlineData(3, "close")]
    public void Whatever_interrupts_the_gate_everybody_is_found_with_all_they_have(float moment, string interruption)
    {
        // The save after four seconds has Mei with the lemonade in her hand, so even a kill right
        // after the drop has a whole Mei to go back to.
        using var town = Town.Open(Fixtures.Balcony).Drag("lemonade").Onto("mei/RHand_Script").Drag("mei").To(2400, 1130).Wait(4).Save();
        // The finger lifts without any waiting, so the moment is counted from the drop.
        town.Drag("mei").Over(town.Find<TelePorter>("gate")).Finger.Lift();
        Interrupt(town.Wait(moment), interruption);
        // Depending on the moment she is still here or already elsewhere, and the gate chooses the
        // goal, so the save is asked where she is.
        Seek(town, "people/mei");
        AssertLivesOnce(town, "people/mei");
        town.Finds("lemonade", "mei/RHand_Script").Expect("mei").IsWithinReach();
    }

    [Fact]
    public void The_gate_takes_all_who_are_put_there_before_the_view_follows_and_lets_them_out_of_another()
    {
        using var town = Town.Open(Fixtures.Balcony).Invite("people/ken").Invite("people/noor").Look(2500).Wait(1);
        town.Tap("gate").Heard("gate-gives").Expect("ken").OnTheFloor();
        // The three are set down apart from each other near the gate, so that each can be picked
        // up quickly once the first has gone in.
        town.Drag("noor").To(2000, 1130).Drag("ken").To(2300, 1130).Drag("mei").To(2600, 1130).Wait(3);
        Drop("mei").Wait(0.2f);
        town.Drag("ken").Over(town.Find<TelePorter>("gate"));
        // A size below the normal one means that the camera is closing in. Ken was brought before
        // that and travels with Mei; Noor comes after it and is refused.
        town.WaitUntil(() => town.Scene.Camera.orthographicSize < Camera.NormalSize, "the view follows").Heard("wrong", times: 0);
        Drop("noor").Heard("wrong");
        // The goal is not fixed: any scene with a gate will do, except the one they left.
        Assert.Contains(Arrive(town).SceneName, TelePorter.GatesIn(town.Stage.Content).Select(gate => gate.sceneName));
        Assert.NotEqual(Fixtures.Balcony, town.SceneName);
        town.Heard("gate-gives", times: 2).Expect("mei").OnTheFloor();
        town.Expect("ken").OnTheFloor();
        // The camera closed in for the journey and has to be back at its normal size afterwards.
        Assert.Equal(Camera.NormalSize, town.Scene.Camera.orthographicSize);
        Assert.Equal(SceneNames.LevelSelectionScene, town.GoBack().SceneName);
        town.GoTo(Fixtures.Balcony).Expect("noor").OnTheFloor();

        Playtime Drop(string who)
        {
            // Lets go without waiting, so the caller decides how soon the next one follows.
            town.Drag(who).Over(town.Find<TelePorter>("gate")).Finger.Lift();
            return town;
        }
    }

    [Theory]
    [InlineData("people/mia", 0)]
    [InlineData("people/momo", 1)]
    [InlineData("animals/rabbit", 1)]
    [InlineData("animals/horse", 1)]
    public void The_gate_says_no_to_everybody_whom_it_does_not_take(string who, int refusals)
    {
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "ways/gate", "at": [1500, 910] }], "people": [{ "is": "{{who}}", "at": [500, 1100] }]
            """);
        var someone = town.Wait(4).Find<PaletteObject>(who.Split('/')[1]);
        // A drop on the free floor has to be silent, so that a "wrong" heard after the next line
        // can only come from the gate.
        town.Drag(someone).ToAFreeSpot().Heard("wrong", times: 0);
        town.Drag(someone).Over(town.Find<TelePorter>("gate")).LetGo().Heard("wrong", refusals);
        // Whoever is taken hangs on the gate afterwards, and whoever is refused must not, so the
        // sound and the parent have to agree.
        Assert.Equal(refusals == 0, someone.Parent is TelePorter);
    }

    [Fact]
    public void Friends_who_are_sent_through_a_gate_one_after_the_other_stand_before_neither_each_other_nor_the_fridge()
    {
        string[] friends = ["ana", "mia", "ken", "omar", "sam"];
        // They stand 200 apart, from 150 for Ana to 950 for Sam, so that each can be picked up
        // alone.
        var entries = friends.Select((who, place) => $$"""{ "is": "people/{{who}}", "at": [{{150 + 200 * place}}, 1120] }""");
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "ways/gate", "at": [1500, 910], "TelePorter": { "scensList": [{ "sceneName": "test/far" }] } }],
            "people": [{{string.Join(", ", entries)}}]
            """,
            ("test/far.scene.json", """
                { "width": 2048, "backdrop": "apartment/kitchen",
                  "fixed": [{ "is": "ways/gate", "at": [900, 910] }, { "is": "apartment/fridge", "at": [700, 910] }] }
                """));
        foreach (string who in friends)
        {
            // Each journey takes the child along to the far place, so every round begins by going
            // back to the room. Arrive lets one come out completely before the next is sent.
            town.GoTo(Fixtures.Room).Wait(4).Drag(who).Over(town.Find<TelePorter>("gate")).Finger.Lift();
            Arrive(town);
        }
        var boxes = friends.Select(who => town.Find<PaletteObject>(who).MainCollider.Bounds).ToList();
        // They may touch at the elbows.
        Assert.All(boxes, box => Assert.Single(boxes, other => box.Shared(other) > 0.5f));
        // The middle of the door has to stay free, or a tap meant for the fridge would meet a
        // person.
        var door = town.Find<IObject>("fridge/door").MainCollider.Bounds.Centre;
        Assert.DoesNotContain(boxes, box => box.Contains(door));
    }

    [Fact]
    public void Who_is_caught_while_coming_out_of_a_gate_stays_in_the_hand()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "ways/gate", "at": [1500, 910], "TelePorter": { "scensList": [{ "sceneName": "test/far" }] } }],
            "people": [{ "is": "people/ana", "at": [500, 1120] }]
            """,
            ("test/far.scene.json", """
                { "width": 2048, "backdrop": "apartment/kitchen", "fixed": [{ "is": "ways/gate", "at": [900, 910] }] }
                """));
        town.Drag("ana").Over(town.Find<TelePorter>("gate")).Finger.Lift();
        // She still belongs to the gate but can already be picked up, and that short time between
        // is what the test needs.
        bool IsComingOut(IObject thing) => thing is { Name: "ana", Parent: TelePorter } && town.TryReach(thing, toCarry: true) != null;
        town.WaitUntil(() => town.SceneName == "test/far" && town.Things.Exists(IsComingOut), "she comes out");
        var ana = town.Drag("ana");
        // The finger keeps moving for ten ticks, during which the gate must no longer pull at her.
        // Her depth then shows that the hand has her.
        ana.Finger.Slide(0, -100, ticks: 10);
        Assert.Equal(InteractiveSystem.DRAG_Z_ORDER, town.Node("ana").Position.Z);
        ana.To(400, 1130).Expect("ana").At(400, 1130);
        // Her size must be the ordinary one of the scene in both directions, even though her
        // coming out was cut short.
        Assert.Equal(new Vector2(town.Scene.CharScale), town.Find<PaletteObject>("ana").LocalScale);
        AssertLivesOnce(town, "people/ana");
    }

    [Fact]
    public void A_gate_that_only_lets_people_out_is_gone_after_that()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "ways/gate", "at": [1500, 910], "TelePorter": { "scensList": [{ "sceneName": "test/far" }] } }],
            "people": [{ "is": "people/ana", "at": [500, 1120] }]
            """,
            ("test/exit.json", """{ "like": "ways/gate", "TelePorter": { "isExitPortal": true } }"""),
            ("test/far.scene.json", """
                { "width": 2048, "backdrop": "apartment/kitchen", "fixed": [{ "is": "exit", "at": [900, 910] }] }
                """));
        town.Drag("ana").Over(town.Find<TelePorter>("gate")).Finger.Lift();
        Assert.Equal("test/far", Arrive(town).SceneName);
        town.Expect("ana").OnTheFloor();
        // Inactive nodes are searched too, so the gate has to be removed and not merely hidden.
        Assert.Empty(town.Scene.Node.GetAllBelow<TelePorter>(includeInactive: true));
    }

    [Fact]
    public void A_new_world_s_gate_is_known_to_all_others_as_soon_as_it_stands_there()
    {
        var content = Fixtures.Content(
            ("test/moon-gate.json", """{ "like": "ways/gate" }"""),
            ("test/exit.json", """{ "like": "ways/gate", "TelePorter": { "isExitPortal": true } }"""),
            ("test/moon.scene.json", """
                { "world": "Space", "width": 2048, "backdrop": "apartment/kitchen", "fixed": [{ "is": "moon-gate", "at": [900, 910] }] }
                """),
            ("test/sun.scene.json", """
                { "width": 2048, "backdrop": "apartment/kitchen", "fixed": [{ "is": "exit", "at": [900, 910] }] }
                """));
        // Asks the content alone, with no town open. The moon has to be listed under the world
        // that its scene names, and the places of the shared content have to stay in the list. The
        // exit under the sun must not be offered as a goal.
        var gates = TelePorter.GatesIn(content).ToDictionary(gate => gate.sceneName, gate => gate.islandName);
        Assert.Equal(IslandNames.Space, gates["test/moon"]);
        Assert.Contains(Clouds, gates.Keys);
        Assert.DoesNotContain("test/sun", gates.Keys);
    }

    const string Reef = "test/reef", Wreck = "test/wreck";

    /// <summary>Two places under water, each with a submarine to the other, and Ana with a cake in the seat of the first.</summary>
    static Playtime OpenReef()
    {
        const string Divers = """{ "is": "people/ana", "at": [400, 1120] }, { "is": "people/mia", "at": [600, 1120] }""";
        const string Cake = """{ "is": "food/cake", "at": [200, 1100] }""";
        // The wreck begins with nobody and nothing in it, so whoever is found there came by
        // submarine.
        var town = Town.Open(Reef, Fixtures.Content(
            ("test/reef.scene.json", Deep(Wreck, Divers, Cake)),
            ("test/wreck.scene.json", Deep(Reef, "", ""))));
        // The cake goes into her hand before she sits down, so that it travels with her.
        return town.Wait(3).Drag("cake").Onto("ana/LHand_Script").Drag("ana").Onto("diving-fish/seat").Wait(1);

        static string Deep(string other, string people, string things) => $$"""
            { "width": 4096, "backdrop": "apartment/kitchen", "people": [{{people}}], "things": [{{things}}],
              "fixed": [{ "is": "sea/diving-fish", "at": [1200, 905], "IOSubmarine": { "sceneName": "{{other}}" } }] }
            """;
    }

    [Fact]
    public void A_submarine_takes_whoever_sits_in_it_to_its_other_place_and_has_her_in_its_seat_there()
    {
        using var town = OpenReef();
        // The height at rest, against which both the rising and the landing are measured.
        float standing = town.Node("diving-fish").Position.Y;
        // Ana has the seat already, so Mia has to end up on the floor, and clear of the hull so
        // that she does not cover it.
        town.Drag("mia").Over(town.Find<IOSubmarine>("diving-fish")).Finger.Lift();
        town.WaitUntil(() => town.Expect("mia").OnTheFloor());
        Assert.False(town.Find<PaletteObject>("mia")
            .MainCollider.Bounds.Overlaps(town.Find<IOSubmarine>("diving-fish").MainCollider.Bounds));
        // The second tap comes while it sets off, and must not call it back: after 0.4 seconds it
        // is more than 2 above its place.
        town.Press("diving-fish").Press("diving-fish").Wait(0.4f);
        Assert.True(town.Node("diving-fish").Position.Y > standing + 2);
        Assert.Equal(Wreck, Arrive(town).SceneName);
        Assert.Equal(standing, town.Node("diving-fish").Position.Y, 0.001f);
        town.Finds("ana", "diving-fish/seat").Finds("cake", "ana/LHand_Script").Expect("diving-fish/dome").Plays("anim1");
        town.Restart().Wait(2).Finds("ana", "diving-fish/seat").Drag("ana").To(2600, 1120).Expect("ana").OnTheFloor();

        // Who has got out stays there when it leaves.
        Assert.Equal(Reef, Arrive(town.Look(1200).Press("diving-fish")).SceneName);
        Assert.Equal(0, town.HowMany("ana"));
        town.GoTo(Wreck).Expect("ana").OnTheFloor();
        AssertLivesOnce(town, "people/ana");
    }

    [Fact]
    public void A_baby_may_ride_in_a_submarine_and_a_tap_while_that_still_sinks_turns_it_round()
    {
        // A small child holds somebody's chest over the seat, and the feet are before the hull.
        using var town = OpenReef().Drag("ana").ToAFreeSpot().Invite("people/momo").Drag("momo").To(1192, 810).Press("diving-fish");
        town.WaitUntil(() => town.SceneName == Wreck && !town.Town.SceneBuilder.IsTravelling, "it sinks into sight");
        // Below 1 it is within reach but has not come to rest. The tap there sends it up again,
        // past 4 after 0.7 seconds, and back to the reef.
        town.WaitUntil(() => town.Node("diving-fish").Position.Y < 1, "a finger can reach it").Press("diving-fish").Wait(0.7f);
        Assert.True(town.Node("diving-fish").Position.Y > 4);
        town.Expect("diving-fish/dome").Plays("anim0");
        Assert.Equal(Reef, Arrive(town).SceneName);
        town.Finds("momo", "diving-fish/seat").Expect("momo").IsWithinReach();
        AssertLivesOnce(town, "people/momo");
    }

    /// <summary>The moments, in seconds after the tap: it rises; the curtain; just there.</summary>
    [Theory]
    [InlineData(0.5f, "back")]
    [InlineData(0.5f, "kill")]
    [InlineData(1.1f, "kill")]
    [InlineData(1.1f, "close")]
    [InlineData(2.5f, "kill")]
    [InlineData(2.5f, "back")]
    public void Whatever_interrupts_a_submarine_its_passenger_sits_in_it(float moment, string interruption)
    {
        using var town = OpenReef();
        Interrupt(town.Press("diving-fish").Wait(moment), interruption);
        town.Wait(3).Settle();
        // An early interruption can leave her at the reef and a late one at the wreck, so the tabs
        // decide where to look. Their keys have an underscore where the scene's name has a slash.
        string place = ISystemTab.SaveAll().First(tab => tab.Value!["characters"]!["people/ana"] != null).Key;
        town.GoTo(place == "test_reef" ? Reef : Wreck).Wait(3).Settle();
        town.Finds("ana", "diving-fish/seat").Finds("cake", "ana/LHand_Script").Expect("ana").IsWithinReach();
        AssertLivesOnce(town, "people/ana");
    }

    /// <summary>
    /// Any word other than "kill" and "close" goes back, so a mistyped one in the data would pass
    /// as "back".
    /// </summary>
    static void Interrupt(Playtime town, string how)
    {
        if (how == "kill") town.KillAndRestart();
        else if (how == "close") town.Restart();
        else town.GoBack();
    }

    /// <summary>Goes where she is: on the way she comes out of whatever the child goes to next.</summary>
    static void Seek(Playtime town, string who)
    {
        // First throws if no tab has her, which is a failure too: she would be lost.
        string place = ISystemTab.SaveAll().First(tab => tab.Value!["characters"]![who] != null).Key;
        // The tab "Portal" belongs to no single scene, so for that one the roof is visited. Any
        // other key is turned into its scene, as "apartment_roof" into "apartment/roof"; this
        // holds for names without an underscore of their own.
        string scene = place == "Portal" ? Fixtures.Roof : place.Replace('_', '/');
        if (town.SceneName != scene) town.GoTo(scene);
        town.Wait(6).Settle();
        // Behind its windows she is seen, and a tap opens the doors.
        if (town.Scene.Node.GetBelow<IOLift>() is { } lift && lift.Get<Animator>()!.CurrentClip == "anim0") town.Tap("lift");
    }
}
