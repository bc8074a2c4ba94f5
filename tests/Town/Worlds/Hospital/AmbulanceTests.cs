/*
 * Plays the hospital entrance through a simulated town and checks when the ambulance leaves, whom
 * it brings back and what survives a restart. xUnit builds a new instance for each test case, so
 * every case opens its own town in the field and Dispose closes it. Most trips begin with SendOff,
 * which loads bed and driver and shuts the door, and end with WaitUntilBack. Ride takes a
 * passenger, and perhaps the bed, to another floor in the lift.
 */
using Wuvi.Characters;
using Wuvi.Characters.States;
using Wuvi.Characters.Wearables.Clinic;
using Wuvi.Kit.Ways;
using Wuvi.Tests.Play.Kit;
using Wuvi.Worlds.Hospital;

namespace Wuvi.Tests.Play.Worlds.Hospital;

public sealed class AmbulanceTests : IDisposable
{
    readonly Playtime town = Town.Open("hospital/entrance").Wait(2.5f);

    /// <summary>
    /// Looked up at every read and not kept, so that a test which restarts the town or rides the
    /// lift gets the ambulance that is there now.
    /// </summary>
    IOAmbulance Ambulance => town.Find<IOAmbulance>("ambulance");

    /// <summary>
    /// Null when nobody lies in the bed, and also when whoever lies there is no CharacterBehaviour,
    /// because of the as cast.
    /// </summary>
    CharacterBehaviour? Patient => town.Find<IOHospitalBed>("bed").bed.GetCharacter() as CharacterBehaviour;

    IOOxygenMask Mask => Ambulance.mask!;

    public void Dispose() => town.Dispose();

    [Theory]
    [InlineData("bed", "door")]
    [InlineData("driver", "door")]
    [InlineData("bed", "driver")]
    public void It_stays_until_it_has_a_driver_a_bed_and_a_shut_door(params string[] ready)
    {
        // Each case names two of the three conditions, so exactly one is missing: "bed" and "door"
        // leave out jorin. The door is tapped last whatever the order of the names.
        if (ready.Contains("bed")) town.Drag("bed").Onto("ambulance");
        if (ready.Contains("driver")) town.Drag("jorin").Onto("ambulance/seat");
        if (ready.Contains("door")) town.Tap("ambulance/door");
        town.Wait(3);
        Assert.False(Ambulance.isGoing);
    }

    [Fact]
    public void Shut_without_its_bed_it_says_no_and_the_bed_hops()
    {
        // Hearing nothing before the tap shows that the driver alone raises no complaint, so the
        // later sound belongs to the shut door.
        town.Drag("jorin").Onto("ambulance/seat").Heard("wrong", times: 0).Tap("ambulance/door").Wait(0.2f).Heard("wrong");
        town.WaitUntil(() => town.Node("bed").Flourish.Move.Y > 0.05f, "the bed hops");
    }

    [Theory]
    [InlineData("jorin")]
    [InlineData("get-well-flowers")]
    public void Nobody_and_nothing_is_let_go_behind_it(string name)
    {
        town.UseMouse();
        // Nine drops, at y 660, 700 and so on up to 980. A Z smaller than the ambulance's counts
        // as not behind it.
        for (int y = 660; y < 1000; y += 40)
        {
            town.Drag(name).To(760, y).Expect(name).OnTheFloor();
            Assert.True(town.Find<IObject>(name).Position.Z < Ambulance.Position.Z, $"let go at {y}");
        }
    }

    [Fact]
    public void It_brings_somebody_who_was_not_here_and_then_the_same_one_again()
    {
        // She is small, so that there is some blanket without her below it.
        Ambulance.characterGuid = ["hospital/lotte"];
        SendOff();
        // ToList makes a copy, so somebody who joins the scene later is not in it. A null Patient
        // would slip through the DoesNotContain below, but reading its State then fails.
        var here = town.Scene.gameplay.paletteObjects.ToList();
        town.WaitUntil(() => town.Expect("bed").IsShutAway()).Heard("siren");
        // Both are put down at the ambulance's place while it is away, to see that its return does
        // not bury them.
        town.Wait(3).Drag("hamid").To(760, 940).Drag("clipboard").To(600, 930);
        WaitUntilBack();
        Assert.DoesNotContain(Patient, here);
        town.Wait(1).Expect("hamid").IsWithinReach();
        town.Expect("clipboard").IsWithinReach();
        Assert.Equal(CharacterState.SLEEP, Patient!.State.Name);
        var first = Patient;

        // Driver and bed are still aboard after the first trip, so a tap on the door is enough to
        // send it off again.
        town.Wait(1.5f).Tap("ambulance/door").Wait(2);
        Assert.True(Ambulance.isGoing);
        WaitUntilBack();
        Assert.Equal(first, Patient);
        town.WaitUntil(() => town.Expect("bed").IsWithinReach()).Drag("bed").ToAFreeSpot()
            .Expect("bed").Shows("fullBed").Hides("foldedBed");
        Assert.Equal(first, Patient);
        town.Drag("bed").Onto("ambulance").Wait(1.5f).Expect("bed").In("ambulance");

        // A child pulls at the blanket, which is all that is seen of it through the window.
        var blanket = town.Node("bed").Position.AsVector2() + new Vector2(1, 2.1f);
        // Look is evaluated before the argument of Press, so ToView converts the point after the
        // view has been set. Keep that order if this chain is split.
        town.Look(760).Hand.Press(town.Scene.Camera.ToView(blanket)).Slide(700, 150, 30).Rest(0.3f).Lift().Wait(1);
        town.Expect("bed").OnTheFloor();
        Assert.Equal(first, Patient);
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(4)]
    [InlineData(20)]
    public void Who_leaves_while_it_is_away_finds_it_back_with_driver_and_patient(float seconds)
    {
        SendOff();
        town.Wait(seconds).Restart().Expect("ambulance/door").InState(1);
        Assert.False(Ambulance.isGoing);
        town.Expect("jorin").In("ambulance/seat");
        town.Expect("bed").In("ambulance").Hides("fullBed");
        // Kept as a guid and not as an object, so that the comparison still means something after
        // the restart.
        string patient = Patient!.PreferredGuid;
        town.Restart().Wait(1.5f);
        Assert.Equal(patient, Patient!.PreferredGuid);
        town.Drag("bed").ToAFreeSpot().Expect("bed").OnTheFloor();
    }

    [Fact]
    public void Whoever_has_wheeled_the_bed_upstairs_finds_another_one_in_it()
    {
        Ride("hamid", "bed", "treatment");
        town.Drag("bed").ToAFreeSpot();
        Ride("hamid", null, "entrance");
        town.Expect("bed").In("ambulance");
        town.Drag("jorin").Onto("ambulance/seat").Wait(0.5f).Tap("ambulance/door");
        WaitUntilBack();
        Assert.NotNull(Patient);
        town.Wait(1.5f);

        // With its patient it stays upstairs; empty, it is gone at the next visit, and the room's own bed is not.
        Ride("hamid", "bed", "treatment");
        // Two things are named "bed" by now, so the one that just came up has to be picked by
        // Newest.
        town.Drag(town.Newest("bed")).ToAFreeSpot();
        Assert.Equal(2, town.HowMany("bed"));
        town.Restart();
        Assert.Equal(2, town.HowMany("bed"));
        // The loop runs over a copy, because putting sleepers back may change the town's things
        // meanwhile.
        foreach (var bed in town.Things.OfType<IOHospitalBed>().ToList())
            if (bed.bed.GetCharacter() is { } sleeper) town.PutBack(sleeper.Name);
        town.Restart();
        Assert.Equal(1, town.HowMany("bed"));
    }

    [Fact]
    public void Its_mask_stays_on_a_patient_over_night_and_hangs_in_its_place_when_it_drives()
    {
        town.Drag("hamid").Onto("bed/bed").Drag("bed").Onto("ambulance").Wait(1).Drag("ambulance/mask").Onto("hamid/Mouth_Script").Wait(1);
        town.Restart().Wait(1);
        Assert.True(Mask.IsWorn);
        town.Drag("jorin").Onto("ambulance/seat").Wait(0.5f).Tap("ambulance/door").Wait(1);
        Assert.False(Mask.IsWorn);
        WaitUntilBack();
        // A bed that is already taken is not given to somebody else on the trip.
        Assert.Equal("hamid", Patient!.Name);
    }

    [Fact]
    public void When_all_its_patients_are_in_some_room_the_first_in_the_drawer_comes()
    {
        // Brings in each listed patient who is not in the scene yet, which leaves nobody on the
        // list to fetch.
        foreach (string guid in Ambulance.characterGuid.Where(guid => town.Scene.gameplay.Find(guid) == null)) town.Invite(guid);
        SendOff();
        WaitUntilBack();
        Assert.NotNull(Patient);
        Assert.DoesNotContain(Patient.PreferredGuid, Ambulance.characterGuid);
    }

    [Fact]
    public void It_may_fetch_her_out_of_the_open_drawer()
    {
        Ambulance.characterGuid = ["hospital/lotte"];
        SendOff();
        town.Wait(10).OpenDrawer().Browse("girls").Wait(2);
        Assert.Contains(town.InDrawer, someone => someone.Name == "lotte");
        WaitUntilBack();
        // Coming from the drawer she must have left it altogether: no longer marked as in the
        // palette, and at full scale.
        Assert.Equal(("hospital/lotte", false, 1), (Patient!.PreferredGuid, Patient.inPalette, Patient.LocalScale.X));
        town.ShutDrawer().Wait(1.5f).Drag("lotte").ToAFreeSpot().Expect("lotte").OnTheFloor();
        Assert.Equal(1, town.HowMany("lotte"));
    }

    void Ride(string passenger, string? load, string floor)
    {
        town.Tap("lift").Wait(1).Drag(passenger).Onto("lift");
        if (load != null) town.Drag(load).Onto("lift");
        // Waiting for IsTravelling first keeps Settle from being satisfied before the journey has
        // started.
        town.Wait(1).Press($"lift/{floor}").WaitUntil(() => town.Town.SceneBuilder.IsTravelling, "the journey has begun").Settle().Wait(3);
        Assert.Equal($"hospital/{floor}", town.SceneName);
    }

    void SendOff()
    {
        town.Drag("bed").Onto("ambulance").Wait(1).Drag("jorin").Onto("ambulance/seat").Wait(0.5f).Tap("ambulance/door");
        Assert.True(Ambulance.isGoing);
    }

    /// <summary>
    /// Call it after the ambulance has set off. If isGoing is already false, this merely waits ten
    /// seconds and returns.
    /// </summary>
    void WaitUntilBack() => town.Wait(10).WaitUntil(() => !Ambulance.isGoing, "the ambulance is back");
}
