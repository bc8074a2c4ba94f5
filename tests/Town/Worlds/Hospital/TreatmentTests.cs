/*
 * Plays the treatment floor: the body scanner, the exam bed with its two healing games, the X-ray
 * bed, the standing scanner and the light boards. Tests put somebody into a machine, let it run,
 * and then compare positions, open panels and prints with what was noted before. MendBone and
 * MendGraze play a healing game through and need its panel to be open already. Each test has its
 * own town, closed by Dispose.
 */
using Wuvi.Characters.Wearables.Clinic;
using Wuvi.Kit.Care;
using Wuvi.Kit.Panels;
using Wuvi.Worlds.Hospital;

namespace Wuvi.Tests.Play.Worlds.Hospital;

public sealed class TreatmentTests : IDisposable
{
    readonly Playtime town = Town.Open("hospital/treatment").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Seven_clouds_under_a_finger_bring_whoever_is_in_the_scanner_out_again()
    {
        var tray = town.Find<IEMRIMachine>("body-scanner/tray");
        var clouds = town.Find<MiniGame_MRI>("mri-panel").tumors;
        // Must be read before tadeo lies down, because every later check of the tray is measured
        // from here.
        float outside = tray.Node.Position.X;
        town.Drag("tadeo").Onto("body-scanner/tray").Wait(1.5f).Heard("scanner-in", times: 1);
        Assert.True(tray.Node.Position.X > outside + 3);

        // A cloud starts at 1 and shrinks under the finger. With the finger gone it must neither
        // shrink further nor grow back.
        Rest(clouds[0], 0.8f);
        float half = clouds[0].value;
        Assert.InRange(half, 0.4f, 0.8f);
        town.Wait(1);
        Assert.Equal(half, clouds[0].value);
        foreach (var cloud in clouds) Rest(cloud, 2);
        town.Wait(3).Heard("scanner-out", times: 1);
        Assert.Equal((outside, false), (tray.Node.Position.X, IsOpen("mri-panel")));
        town.Expect("tadeo").In("body-scanner/tray");

        town.Tap("body-scanner/button").Wait(1.5f);
        Assert.All(clouds, cloud => Assert.Equal(1, cloud.value));
        // Shutting the panel with the clouds untouched brings the tray out as well.
        town.ClosePanels().Wait(2);
        Assert.Equal(outside, tray.Node.Position.X);
        // With nobody on the tray the button must not open the game.
        town.Drag("tadeo").To(1300, 1050).Tap("body-scanner/button").Wait(1);
        Assert.False(IsOpen("mri-panel"));
    }

    [Fact]
    public void Whatever_hurts_is_mended_and_what_is_left_unfinished_still_hurts()
    {
        var main = town.Find<Minigame_main>("exam-bed/display");
        town.Drag("tadeo").Onto("exam-bed/bed").Wait(2);
        Assert.Equal(4, Hurting().Count);

        town.Tap(Hurting()[0]).Wait(2);
        Assert.Single(main.minigame, game => game.IsOpen);
        // Closes the game unplayed. The spot must go on hurting, so the count stays at four.
        main.minigame.First(game => game.IsOpen).Close();
        town.Wait(3);
        Assert.Equal(4, Hurting().Count);

        HashSet<string> played = [];
        // Takes the first spot that still hurts and ends when the list is empty. It relies on each
        // finished game hiding its spot.
        while (Hurting() is [var spot, ..])
        {
            town.Tap(spot).Wait(2);
            // The panel that opened tells which game belongs to this spot, and with it whether a
            // cast or a plaster is to be seen afterwards.
            bool isBones = IsOpen("bones-panel");
            played.Add(isBones ? "bones" : "graze");
            if (isBones) MendBone();
            else MendGraze();
            town.Wait(4);
            Assert.True((isBones ? spot.cast : spot.plaster)!.ActiveSelf);
        }
        Assert.Equal(["bones", "graze"], played.Order());
        // The word or joins the two types in one pattern, so the check of the parent holds for
        // both.
        Assert.Contains(town.Things, thing => thing is StickyBandage or IOPlasterBandage && thing.Parent == town.Find<IEntity>("tadeo"));
        town.Wait(4);
        Assert.DoesNotContain(town.Scene.Node.All<GamePanel>(), panel => panel.IsOpen);
        town.Tap("exam-bed/display").Wait(2);
        Assert.Equal(4, Hurting().Count);

        // Builds a new list at each call, so the answer follows the spots as they are hidden and
        // shown.
        List<Minigame_RedSpot> Hurting() => [.. main.painspot.Where(spot => spot.Node.ActiveSelf)];
    }

    [Theory]
    [InlineData("olga", "grown", "little")]
    [InlineData("people/bo", "little", "grown")]
    [InlineData("hospital/mika", "little", "grown")]
    public void The_bones_of_whoever_lies_there_move_against_the_arm(string patient, string shown, string other)
    {
        // Olga lies in the bed from the start and has to be moved before anybody else can be
        // scanned.
        if (patient != "olga")
        {
            town.Drag("olga").To(1300, 1100);
            town.Invite(patient);
            // Invite takes the whole guid, but the town knows the person by the part after the
            // slash: "people/bo" is dragged as "bo".
            town.Drag(patient.Split('/')[1]).Onto("xray-bed/bed");
        }
        town.Expect("xray-bed").Shows("screen");
        var bones = town.Node("xray-bed/bones");
        var held = town.Drag("xray-bed/arm").Over(1870, 640);
        town.Wait(1).Expect("xray-bed").Shows(shown).Hides(other).Hides("screen");
        float middle = bones.Position.X;
        held.Over(1770, 700);
        town.Wait(1);
        // The arm has gone 100 pixels to the left, so the bones must have gone 1 unit to the
        // right.
        Assert.Equal(middle + 1, bones.Position.X, 0.1f);
        held.LetGo().Expect("xray-bed").Shows("screen").Hides(shown);
        // Let go, the arm stays where it was left, 1 unit to the left of where the bones first
        // stood.
        Assert.Equal(-1, town.Node("xray-bed/arm").Position.X - middle, 0.2f);
    }

    [Fact]
    public void The_standing_scanner_prints_only_for_whoever_stays_to_the_end()
    {
        List<Xray_Print> before = Prints();
        // Taken out after three seconds he gets no print, even when there is plenty of time for
        // one to follow.
        town.Drag("tadeo").Onto("standing-scanner/back").Wait(3).Drag("tadeo").ToAFreeSpot().Wait(6);
        Assert.Equal(before, Prints());
        // Let go a little low, he goes in too.
        town.Drag("tadeo").To(2420, 760).Wait(1).Expect("standing-scanner").Shows("bones");
        town.Drag("amadou").Onto("standing-scanner/back").Heard("wrong")
            .WaitUntil(() => Assert.Equal("tray", Assert.Single(Prints().Except(before)).Parent?.Name));
        Assert.True(Math.Abs(town.Find<IObject>("amadou").Position.X - town.Find<IObject>("tadeo").Position.X) > 1.5f);

        List<Xray_Print> Prints() => [.. town.Things.OfType<Xray_Print>()];
    }

    [Theory]
    [InlineData("body-scanner/tray")]
    [InlineData("exam-bed/bed")]
    [InlineData("standing-scanner/back")]
    public void Whoever_is_in_a_machine_when_the_child_leaves_is_found_there_in_peace(string machine)
    {
        int prints = town.Things.Count(thing => thing is Xray_Print);
        // The town is cut off while the machine is busy. In the eight seconds after, it must not
        // take up its work again, by print or by panel.
        town.Drag("tadeo").Onto(machine).Wait(1.5f).KillAndRestart().Wait(8);
        Assert.Single(town.Things, thing => thing.Name == "tadeo");
        town.Expect("tadeo").In(machine);
        Assert.Equal(prints, town.Things.Count(thing => thing is Xray_Print));
        Assert.DoesNotContain(town.Scene.Node.All<GamePanel>(), panel => panel.IsOpen);
        town.Drag("tadeo").ToAFreeSpot().Drag("tadeo").Onto(machine).Wait(2);
        // Put in afresh, he sets his machine going again. Each machine shows it in its own way, by
        // a panel or by a lowered head, so one sign is enough.
        Assert.True(IsOpen("mri-panel") || IsOpen("body-panel") || town.Node("standing-scanner/head").LocalPosition.Y < 5);
    }

    [Fact]
    public void A_light_board_holds_one_print_and_keeps_it()
    {
        town.Drag("print-hand").Onto("light-board").Heard("wrong").Drag("print-hand").Onto("light-board-2")
            .Expect("light-board-2").Shows("glow");
        town.Restart().Expect("print-hand").In("light-board-2");
        town.Drag("print-hand").ToAFreeSpot().Expect("light-board-2").Hides("glow");
        town.Drag("print-hand").Onto("trolley").Expect("print-hand").In("trolley");
    }

    void MendBone()
    {
        var panel = town.Find<Bones_minigame>("bones-panel");
        var broken = panel.Node.All<Brokenbones>().Single();
        // Noted before the first drag, as a bone let go in the wrong place must return exactly
        // here.
        var home = panel.bone.Position;
        // Into the corner, where no bone is that could be the broken one.
        town.Drag(panel.bone).To(700, 1100).Wait(1);
        Assert.Equal((home, false), (panel.bone.Position, panel.IsDone));
        town.Drag(panel.bone).Onto(broken).WaitUntil(() => panel.IsDone, "the bone is whole");
    }

    void MendGraze()
    {
        var panel = town.Find<StitchingMiniGame>("graze-panel");
        // Every germ has to go before the cleaner gives way to the stitcher, so the cleaning comes
        // first.
        foreach (var germ in panel.Node.All<IOGerms>())
        {
            var rubbing = town.Drag(panel.woundCleaner).Over(germ);
            town.WaitUntil(() => !germ.Node.ActiveSelf, "the germ has gone");
            rubbing.LetGo();
        }
        town.Wait(2.5f);
        var cut = panel.Node.All<IOWoundCut>().Single();
        Assert.Equal((false, true), (panel.woundCleaner.Node.ActiveSelf, panel.stitcher.Node.ActiveSelf));
        // The needle rides above the finger, which is on the graze.
        for (int touches = 0; touches < 6; touches++)
        {
            // The stitcher's place is read anew for each touch, as it may have moved since the
            // last one.
            var finger = town.Hand.Press(town.Scene.Camera.ToView(panel.stitcher.MainCollider.Bounds.Centre));
            finger.MoveTo(town.Scene.Camera.ToView(cut.MainCollider.Bounds.Centre + new Vector2(0, 0.6f)), ticks: 10).Rest(1).Lift()
                .Wait(0.5f);
        }
        Assert.True(panel.IsDone);
    }

    bool IsOpen(string panel) => town.Find<GamePanel>(panel).IsOpen;

    /// <summary>
    /// Keeps a still finger on the middle of the thing for the given time, which is what wears a
    /// cloud away.
    /// </summary>
    void Rest(IObject thing, float seconds)
    {
        var finger = town.Hand.Press(town.Scene.Camera.ToView(thing.MainCollider.Bounds.Centre));
        town.Wait(seconds);
        finger.Lift();
    }
}
