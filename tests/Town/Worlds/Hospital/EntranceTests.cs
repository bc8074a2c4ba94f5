/*
 * Plays the smaller things of the hospital entrance: two special beds, the gown booth, the syringe
 * with its vials, and the lift with a bed and a wheelchair in it. The tests drag and tap in a
 * simulated town, let time pass with Wait, and then read positions, levels and parents. Several
 * restart the town halfway to tell what is kept from what begins anew. The town belongs to one
 * test and is closed by Dispose.
 */
using Wuvi.Characters;
using Wuvi.Characters.States;
using Wuvi.Characters.Wearables;
using Wuvi.Kit.Care;
using Wuvi.Tests.Play.Kit;

namespace Wuvi.Tests.Play.Worlds.Hospital;

public sealed class EntranceTests : IDisposable
{
    readonly Playtime town = Town.Open("hospital/entrance").Wait(2.5f);

    CharacterBehaviour Hamid => town.Find<CharacterBehaviour>("hamid");

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_lifting_bed_climbs_to_its_top_and_then_all_the_way_down_with_its_sleeper()
    {
        float lowest = Height();
        // Taps nine times and notes the sleeper's height after each. The lowest height has to be
        // read before the first tap, as the others are measured from it.
        List<float> heights = [.. Enumerable.Range(0, 9).Select(_ => HeightAfterTap())];
        // Four taps climb by 0.2 to 0.8, four go down to 0, and the ninth climbs again. Rounding
        // to two places takes away float noise.
        Assert.Equal([0.2f, 0.4f, 0.6f, 0.8f, 0.6f, 0.4f, 0.2f, 0, 0.2f], heights.Select(height => MathF.Round(height - lowest, 2)));
        town.Restart().Expect("gustav").In("lifting-bed/bed");
        Assert.Equal(heights[^1], Height(), 0.01f);

        float Height() => town.Node("gustav").Position.Y;

        float HeightAfterTap()
        {
            town.Tap("lifting-bed").Wait(0.5f);
            return Height();
        }
    }

    [Fact]
    public void The_upright_bed_makes_its_one_sleeper_fit_and_lets_him_grow_again()
    {
        town.Drag("hamid").Onto("upright-bed").Wait(1).Expect("upright-bed").Shows("curveblanket").Hides("blanket");
        Assert.Equal((0.75f, true), (Hamid.LocalScale.X, Hamid.Rig["LULeg"].IsHidden));
        // The bed holds one sleeper, so frieda is turned away to the floor while hamid stays in
        // it.
        town.Drag("frieda").Onto("upright-bed").Expect("frieda").OnTheFloor();
        town.Drag("frieda").To(3700, 1100);
        town.Restart().Wait(1);
        Assert.Equal(0.75f, Hamid.LocalScale.X, 0.01f);
        town.Drag("hamid").ToAFreeSpot().Wait(1).Expect("upright-bed").Hides("curveblanket");
        Assert.Equal((1, false), (Hamid.LocalScale.X, Hamid.Rig["LULeg"].IsHidden));
    }

    [Fact]
    public void The_booth_sends_everybody_out_in_a_clean_gown_and_leaves_no_heap_of_old_ones()
    {
        // The second round matters: hamid comes in already wearing a gown, and the one he takes
        // off must not be added to the loose clothes.
        for (int round = 0; round < 2; round++)
        {
            town.Drag("hamid").Onto("gown-booth").WaitUntil(() => town.Expect("hamid").OnTheFloor());
            Assert.Equal("hospital/gown-sky", Hamid.ToJSON()["wearables"]!["bodyWear"].Text("guid"));
        }
        Assert.InRange(town.Node("hamid").Position.X - town.Node("gown-booth").Position.X, -5.2f, -4.8f);
        // A garment without a parent lies loose in the room; after two visits exactly one may.
        Assert.Single(town.Things, thing => thing is Garment { Parent: null });

        town.Drag("frieda").Onto("gown-booth").Wait(3);
        Assert.True(Math.Abs(town.Node("frieda").Position.X - town.Node("hamid").Position.X) > 1, "nobody hides anybody");
    }

    [Fact]
    public void A_syringe_takes_a_vials_colour_empties_over_a_hand_and_a_vial_fills_two()
    {
        var (syringe, vial) = (town.Find<IOInjection>("syringe"), town.Find<IOSyringeBottle>("vial-rose"));
        town.Drag("syringe").Onto("vial-rose").Wait(1);
        float half = syringe.Level;
        // Away from the vial, level and tint must stay as they were for two seconds.
        town.Drag("syringe").ToAFreeSpot().Wait(2);
        Assert.Equal((half, vial.liquid.tint), (syringe.Level, syringe.liquid.tint));
        Assert.InRange(half, 0.3f, 0.9f);

        town.Drag("syringe").Onto("vial-rose").Wait(6);
        Assert.Equal(1, syringe.Level);
        // The syringe stays in the hand until LetGo further down, so it can move on and off the
        // hand without being dropped.
        var held = town.Drag("syringe").Over(town.Find<IEntity>("hamid/RHand_Script"));
        town.Wait(1).Heard("little-squirt");
        held.Over(3600, 500);
        float left = syringe.Level;
        town.Wait(1);
        Assert.InRange(left, 0.1f, 0.9f);
        // Off the hand it stops emptying, but stays tipped to -90 as long as it is held; the tilt
        // goes back to 0 once it is let go.
        Assert.Equal((left, -90), (syringe.Level, MathF.Round(syringe.LocalRotation)));
        held.Over(town.Find<IEntity>("hamid/RHand_Script"));
        town.WaitUntil(() => Assert.Equal(0, syringe.Level));
        held.Over(3600, 1080).LetGo().Wait(1);
        Assert.Equal(0, syringe.LocalRotation);

        // The second full syringe out of the same vial: the first was drawn in two goes and
        // emptied over the hand.
        town.Drag("syringe").Onto("vial-rose").Wait(8).Restart().Expect("syringe").In("vial-rose");
        Assert.Equal(1, town.Find<IOInjection>("syringe").Level, 0.01f);
    }

    [Fact]
    public void An_empty_vial_says_no_until_the_next_visit()
    {
        // Emptied directly instead of by filling syringes. The vial's level is not kept over a
        // restart, whereas the syringe's own level is.
        town.Find<IOSyringeBottle>("vial-blue").liquid.fill = 0;
        town.Drag("syringe").Onto("vial-blue").Heard("wrong").Expect("syringe").On("ward-shelf/top");
        town.Restart().Drag("syringe").Onto("vial-blue").Expect("syringe").In("vial-blue");
    }

    [Fact]
    public void A_patient_in_her_bed_and_a_boy_in_his_wheelchair_ride_up_together()
    {
        town.Take("olga").ToAFreeSpot().ShutDrawer().Drag("olga").Onto("bed/bed").Tap("lift").Wait(1);
        town.Drag("racing-chair").Onto("lift").Drag("hamid").Onto("racing-chair/seat").Drag("bed").Onto("lift").Wait(1)
            .Press("lift/treatment")
            .WaitUntil(() => town.Town.SceneBuilder.IsTravelling, "the journey has begun").Settle().Wait(3);
        Assert.Equal("hospital/treatment", town.SceneName);
        // Each pair is a thing and what holds it, so this checks that the nesting came along: olga
        // in the bed, and the bed in the lift.
        town.Finds("bed", "lift").Finds("olga", "bed/bed").Finds("hamid", "racing-chair/seat");
        town.Drag("bed").ToAFreeSpot().Finds("olga", "bed/bed");
        Assert.Equal(CharacterState.SLEEP, town.Find<CharacterBehaviour>("olga").State.Name);
    }
}
