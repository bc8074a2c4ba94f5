/*
 * Plays the maternity ward: the sonograph, the heart-line puzzle, the care of newborns, toys in
 * beds and the things that hand out one item at a time. The tests drag people and things in a
 * simulated town and then check which pictures show, where things lie and what the displays read.
 * Scan and Weigh hold the steps that are done more than once. Each test opens its own town, and
 * restarts within a test show what is kept.
 */
using Wuvi.Kit.HidingPlaces;
using Wuvi.Worlds.Hospital;

namespace Wuvi.Tests.Play.Worlds.Hospital;

public sealed class MaternityTests : IDisposable
{
    readonly Playtime town = Town.Open("hospital/maternity").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_probe_shows_a_baby_in_one_and_lunch_in_another()
    {
        town.Expect("sonograph").Shows("asleep");
        town.Drag("selma").Onto("sonograph/couch").Wait(1.5f);
        var probe = Scan(420, 640);
        town.Expect("sonograph").Shows("baby").Hides("asleep");
        // Still on selma but away from the baby's place, the probe loses the picture; moved back,
        // it finds it again.
        probe.Over(840, 480);
        town.Wait(0.5f).Expect("sonograph").Shows("asleep");
        probe.Over(420, 640);
        town.Wait(0.5f);
        probe.LetGo().Expect("sonograph").Shows("baby");

        town.Drag("selma").ToAFreeSpot().Drag("anselm").Onto("sonograph/couch").Wait(1.5f);
        probe = Scan(420, 640);
        town.Expect("sonograph").Shows("lunch");
        // Far beyond the couch it stops at the edge of its box.
        probe.Over(1700, 700);
        town.Wait(1);
        // The finger goes on to x 1700, but the probe's node must stay below 9.
        Assert.True(town.Find<SonographMachine>("sonograph/probe").Node.Position.X < 9);
        probe.LetGo();
    }

    [Fact]
    public void No_grown_up_stands_among_the_nappies_below_the_changing_table()
    {
        // Though let go right on the mat, she must end up on the floor where a child can get at
        // her.
        town.Drag("birte").Onto("changing-table/mat").Expect("birte").OnTheFloor().IsWithinReach();
    }

    [Fact]
    public void The_heart_line_is_calm_at_one_place_and_a_tap_hides_it_anew()
    {
        var (wave, slider) = (town.Find<WaveForms>("heart-line/body"), town.Find<WaveformSlider>("heart-line/knob"));
        // Each round ends with a tap that disturbs the line again, and the next round begins by
        // checking that the distortion is back at 0.5.
        for (int round = 0; round < 3; round++)
        {
            Assert.Equal(0.5f, wave.distortion);
            // The solution is in scene units and the drag in pixels, 100 to the unit: a solution
            // of 4 gives x 408. It is read in every round, since a tap may have moved it.
            town.Drag("heart-line/knob").To(slider.solution * 100 + 8, 503).Wait(0.5f);
            Assert.Equal(0, wave.distortion);
            town.Heard("heart-clear", times: 1).Wait(3);
            // Undistorted, the line has fixed peaks, 0.8 at the top and -0.7 at the bottom.
            Assert.Equal(0.8f, wave.line.points.Max(point => point.Y), 0.001f);
            Assert.Equal(-0.7f, wave.line.points.Min(point => point.Y), 0.001f);
            town.Tap("heart-line/body").Wait(0.2f);
        }
    }

    [Fact]
    public void A_newborn_bathes_is_weighed_and_fed()
    {
        town.Drag("mika").To(3400, 640).Wait(2).Expect("mika").In("baby-bath");
        // One is still falling in when the other is taken out.
        town.Drag("lio").Over(3215, 640).Finger.Lift();
        town.Wait(0.1f).Drag("mika").ToAFreeSpot().Wait(2);
        town.Expect("lio").In("baby-bath");
        town.Expect("mika").OnTheFloor();
        // At x 3400 and 3215 a baby goes into the bath, but at 3020 it is let go beside it and
        // lands on the floor.
        town.Drag("mika").To(3020, 640).Wait(1).Expect("mika").OnTheFloor();
        town.Drag("teddy").Onto("baby-bath").Wait(1).Expect("teddy").OnTheFloor();
        town.Restart().Wait(1).Expect("lio").In("baby-bath");

        var shampoo = town.Drag("baby-shampoo").HoldOver("baby-bath", 0.5f);
        town.Heard("little-squirt", times: 1);
        Assert.True(town.Find<IOShampoo>("baby-shampoo").particle.playing);
        shampoo.LetGo();
        // The shampoo runs on for a while after the bottle is let go, so its end is awaited and
        // not expected at once.
        town.WaitUntil(() => !town.Find<IOShampoo>("baby-shampoo").particle.playing, "no more shampoo comes");

        string weight = Weigh("mika");
        // Accepts 3, 3.0 to 3.9, 4, 4.1 and 4.2. It refuses 4.3, and also 3.25, as there is one
        // decimal at most.
        Assert.Matches(@"^(3(\.\d)?|4(\.[12])?)$", weight);
        town.Drag("mika").ToAFreeSpot().Wait(1).Expect("changing-table/display").Reads(".....");
        town.Restart().Wait(1);
        Assert.Equal(weight, Weigh("mika"));

        town.Drag("milk-bottle").HoldOver("anselm/Mouth_Script", 1).LetGo();
        // Anselm is no baby and drinks nothing, so every bottle must still be full before mika's
        // turn.
        Assert.All(town.Things.OfType<MilkBottle>(), milk => Assert.Equal(1, milk.fillerRenderer.fill));
        var feeding = town.Drag("milk-bottle").HoldOver("mika/Mouth_Script", 1);
        // The lowest fill belongs to the bottle in use, so it need not be told apart from the full
        // ones.
        Assert.InRange(town.Things.OfType<MilkBottle>().Min(milk => milk.fillerRenderer.fill), 0.1f, 0.7f);
        feeding.LetGo();
    }

    [Fact]
    public void Twins_let_go_at_one_spot_bathe_side_by_side()
    {
        // Both are let go at the very same x, so the distance checked below has to come from the
        // bath itself.
        town.Drag("lio").To(3340, 640).Wait(1).Drag("mika").To(3340, 640).Wait(1).Restart().Wait(1).Expect("lio").In("baby-bath");
        town.Expect("mika").In("baby-bath");
        Assert.True(Math.Abs(town.Node("lio").Position.X - town.Node("mika").Position.X) > 1.5f);
    }

    [Fact]
    public void The_heart_beats_beside_whoever_lies_in_its_bed()
    {
        town.Expect("heart-bed/machine").Plays("anim0");
        town.Drag("birte").Onto("heart-bed/body").Wait(1).Expect("heart-bed/machine").Plays("anim1");
        town.Drag("birte").ToAFreeSpot().Wait(1).Expect("heart-bed/machine").Plays("anim0");
    }

    [Theory]
    [InlineData("selma", "heart-bed/body", "heart-bed/top")]
    [InlineData("lio", "cradle-cloud/bed", "cradle-cloud/top")]
    public void Toys_that_somebody_gets_in_bed_lie_on_the_blanket(string sleeper, string bed, string top)
    {
        town.Drag(sleeper).Onto(bed).Wait(1);
        string[] toys = ["sheep", "rattle"];
        // The toys are dropped on the sleeper and not on the bed, yet must come to lie on the
        // bed's top and stay there after a restart.
        foreach (string toy in toys) town.Drag(toy).Onto(sleeper).Wait(1);
        town.Restart().Wait(1).Expect(sleeper).In(bed);
        foreach (string toy in toys) town.Expect(toy).On(top).IsWithinReach();
    }

    [Fact]
    public void The_storks_egg_holds_one_toy_and_the_printer_one_card()
    {
        town.Tap("stork-egg/egg").Tap("stork-egg/egg").Wait(2).Tap("stork-egg/egg").Wait(2);
        Assert.Single(town.Things, thing => thing.Parent is SecretToy);
        // The second tap on the printer must give nothing while the first card is still in it;
        // once that is dragged away, another one comes.
        town.Tap("card-printer/screen").Tap("card-printer").Wait(2).Tap("card-printer").Wait(2);
        Assert.Equal(1, town.HowMany("card-stork"));
        town.Drag("card-stork").ToAFreeSpot().Tap("card-printer").Wait(2);
        Assert.Equal(2, town.HowMany("card-stork"));
    }

    /// <summary>
    /// Returns with the probe still held, so that the caller can move it on; the caller must let it
    /// go.
    /// </summary>
    Carrying Scan(float x, float y)
    {
        var probe = town.Drag("sonograph/probe").Over(x, y);
        town.Wait(0.5f);
        return probe;
    }

    /// <summary>
    /// Leaves the baby on the tray, and the display keeps its reading until the baby is taken away.
    /// </summary>
    string Weigh(string baby)
    {
        town.Drag(baby).Onto("changing-table/tray").Wait(1);
        return town.Find<Babyweighingmachine>("changing-table/panel").mytext.text;
    }
}
