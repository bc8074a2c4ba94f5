/*
 * Covers the eye examination, the sight chart and the tooth-pulling crocodile, along with the
 * tooth mouse and the basin. The town field is a new world for each test case and is closed by
 * Dispose. Eye tests seat a person, call ShineAt to open the panel and then use Clean with the
 * lamp or the bud. Tooth tests hold the plier over a mouth for a number of seconds, since the time
 * held decides whether a tooth comes out.
 */
using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Kit.Panels;
using Wuvi.Worlds.Clinic;

namespace Wuvi.Tests.Play.Worlds.Clinic;

public sealed class EyesAndTeethTests : IDisposable
{
    readonly Playtime town = Town.Open("clinic/eyes-and-teeth").Wait(2.5f);

    /// <summary>
    /// Found again at each use, so a test can go on using it without keeping a reference.
    /// </summary>
    ButterflyMinigame Light => town.Find<ButterflyMinigame>("eye-chair/light");

    GamePanel Panel => town.Find<GamePanel>("eye-panel");

    public void Dispose() => town.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_eye_is_clean_when_the_lamp_and_the_cotton_bud_have_both_done_their_part(bool lampFirst)
    {
        town.Drag("romy").Onto("eye-chair/chair").Wait(1);
        ShineAt("romy");
        Assert.True(Panel.IsOpen);
        Emoji? feeling = null;
        // The feeling is noted at the moment the panel closes, so the later check does not depend
        // on how long the emoticon stays.
        Panel.Closed += () => feeling = town.Find<Emoticons>("romy").Shown;
        // The eye starts with 10 red veins, 5 germs and 3 spots showing. The lamp removes the
        // first two kinds and the bud the third.
        Assert.Equal((10, 5, 3), (Shown(Light.redveins), Shown(Light.germs), Shown(Light.spot)));
        var (lamp, bud) = (Light.laser!, Light.bud!);
        if (lampFirst) UseLamp();
        else UseBud();
        // One tool alone, whichever comes first, must not finish the eye.
        Assert.True(Panel.IsOpen);
        if (lampFirst) UseBud();
        else UseLamp();
        // The assertion is tried again until it holds, as closing takes a while after the last
        // spot.
        town.WaitUntil(() => Assert.Equal((false, Emoji.Happy), (Panel.IsOpen, feeling)));

        // A second examination starts afresh: the veins are back, neither tool counts as done and
        // the laser is off.
        ShineAt("romy");
        Assert.Equal((10, false, false), (Shown(Light.redveins), lamp.IsDone, bud.IsDone));
        Assert.False(lamp.laser.ActiveInTree);
        // Takes romy off the chair without a drag. The panel has to notice that by itself and
        // close.
        town.Find<IObject>("romy").SetParent(null);
        town.Wait(2);
        Assert.False(Panel.IsOpen);

        void UseLamp() => Clean(lamp, [.. Light.redveins, .. Light.germs]);
        void UseBud() => Clean(bud, [.. Light.spot]);
    }

    [Fact]
    public void The_butterfly_shows_no_eye_when_nobody_sits_there_or_behind_lenses()
    {
        var home = Light.Position;
        town.Drag("alfons").To(3330, 940).Wait(1);
        ShineAt("alfons");
        // Alfons is not on the chair, so no panel opens and the light must be back exactly where
        // it started.
        Assert.Equal((false, home), (Panel.IsOpen, Light.Position));
        town.Drag("glasses-optician").Onto("romy").Drag("romy").Onto("eye-chair/chair").Wait(1);
        ShineAt("romy");
        Assert.False(Panel.IsOpen);
        // Glasses in the hand do not count as worn, so the same person can now be examined.
        town.Drag("glasses-optician").Onto("romy/RHand_Script").Wait(1);
        ShineAt("romy");
        Assert.True(Panel.IsOpen);
    }

    [Fact]
    public void Whoever_stands_on_the_mark_sees_the_chart_badly_until_the_buttons_make_it_sharp()
    {
        var chart = town.Find<Blur>("eye-chart/pictures");
        Assert.True(chart.IsSharp);
        // Stepping on the mark is repeated, so that a chart which starts out sharp only now and
        // then would still be caught.
        for (int test = 0; test < 5; test++)
        {
            town.Drag("pavel").Onto("standing-mark").Wait(1);
            Assert.False(chart.IsSharp);
        }
        town.Expect("focus-post").Hides("smile");
        // Goes far enough in one direction that the chart can then be made sharp by pressing only
        // the other button.
        for (int presses = 0; presses < 20; presses++) town.Tap("focus-post/farther");
        for (int presses = 0; !chart.IsSharp; presses++)
        {
            // Keeps the loop from running forever if the chart never gets sharp.
            Assert.True(presses < 20);
            var before = Picture();
            town.Tap("focus-post/nearer");
            // Each press must change the picture, so no press on the way is without effect.
            Assert.NotEqual(before, Picture());
        }
        town.Expect("focus-post").Shows("smile");
        town.Expect("pavel").Plays("happy_pose");
        // Once the test is passed, a further press must not blur the chart again.
        town.Tap("focus-post/nearer");
        Assert.True(chart.IsSharp);

        Sprite? Picture() => chart.Get<SpriteRenderer>()!.sprite;
    }

    [Fact]
    public void Whoever_stands_on_the_mark_sees_better_with_each_pair_of_glasses()
    {
        var chart = town.Find<Blur>("eye-chart/pictures");
        // Neither his own glasses help him, though they are tapped, nor those of somebody who is only carried past.
        town.Drag("alfons").Onto("standing-mark").Tap("glasses-diving").Wait(1);
        Assert.False(chart.IsSharp);
        town.Drag("alfons").ToAFreeSpot().Drag("pavel").Onto("standing-mark").Wait(1);
        Assert.False(chart.IsSharp);
        // Remembers the blurred picture, so that any change caused by alfons being carried past
        // shows up.
        var blurred = chart.Get<SpriteRenderer>()!.sprite;
        town.Drag("alfons").Over(town.Find<IEntity>("standing-mark")).To(1500, 1100);
        Assert.Equal(blurred, chart.Get<SpriteRenderer>()!.sprite);
        // Worsens the sight first, so that one pair of glasses is not enough: hearts leave the
        // chart blurred and only the second pair makes it sharp.
        for (int presses = 0; presses < 8; presses++) town.Tap("focus-post/farther");
        town.Drag("glasses-hearts").Onto("pavel").Wait(1);
        Assert.False(chart.IsSharp);
        town.Drag("glasses-square").Onto("pavel").Wait(1);
        Assert.True(chart.IsSharp);
    }

    [Fact]
    public void The_crocodile_takes_a_tooth_out_in_several_pulls_and_lays_it_on_a_plate()
    {
        // There are milk teeth in the world from the start, so counts are compared with this
        // number and not with zero.
        int before = town.HowMany("milk-tooth");
        town.Drag("nadia").Onto("dentist-chair").Wait(1);
        // Progress is kept between pulls: 2 seconds give no tooth, and 1.8 more, 3.8 in total,
        // bring it out.
        Pull(2);
        Assert.Equal(before, town.HowMany("milk-tooth"));
        Pull(1.8f);
        Assert.Equal(before + 1, town.HowMany("milk-tooth"));
        // The tooth is still in the plier after a restart, and while it is there a pull of 4
        // seconds yields no second one.
        Assert.True(town.Restart().Find<IOTeethPlier>("tooth-plier").isHaveTeeth);
        Pull(4);
        Assert.Equal(before + 1, town.HowMany("milk-tooth"));
        var plate = town.Find<IObject>("plate").MainCollider.Bounds.Centre;
        // The plier rides above the finger, which is what points at the plate.
        town.Hand.Press(town.TryReach(town.Find<IObject>("tooth-plier"), toCarry: true)!.Value)
            .MoveTo(town.Scene.Camera.ToView(plate), ticks: 30).Rest(1.5f).Lift();
        town.Wait(1);
        // Exactly one tooth may have the plate as its parent, so it is neither left in the plier
        // nor laid down twice.
        Assert.Single(town.Things, thing => thing.id == ID.TEETH && thing.Parent == town.Find<IObject>("plate"));

        void Pull(float seconds) => town.Drag("tooth-plier").HoldOver("nadia/Mouth_Script", seconds).LetGo();
    }

    [Fact]
    public void Held_by_its_handle_the_crocodile_bites_with_its_jaws_and_the_mouse_takes_the_tooth_from_them()
    {
        town.UseMouse().Drag("nadia").Onto("dentist-chair").Wait(1);
        // The same 3.8 seconds as in the test with several pulls, here in a single hold.
        var held = town.Drag("tooth-plier").HoldOver("nadia/Mouth_Script", 3.8f);
        var (plier, mouth) = (town.Find<IOTeethPlier>("tooth-plier"), town.Find<IEntity>("nadia/Mouth_Script"));
        Assert.True(plier.isHaveTeeth);
        // Measures from the plier's spawn point, turned into world coordinates, to the middle of
        // the mouth. Within 0.3 it is the jaws that are at the mouth, though the pointer holds the
        // handle.
        Assert.True(Vector2.Distance(plier.Node.ToWorld(plier.spawnPoint).AsVector2(), mouth.MainCollider.Bounds.Centre) < 0.3f);
        held.LetGo().Wait(1).Drag("tooth-plier").HoldOver("tooth-mouse", 0.8f).LetGo().Wait(2).Expect("newest coin").IsWithinReach();
        Assert.False(plier.isHaveTeeth);
    }

    [Fact]
    public void Whom_the_crocodile_only_touches_flinches_and_it_goes_back_to_its_table()
    {
        town.Drag("nadia").Onto("dentist-chair").Wait(1);
        // The place is noted before the plier is touched, to be compared at the end.
        var table = town.Find<IObject>("tooth-plier").Position;
        var mouth = town.Find<IEntity>("nadia/Mouth_Script").MainCollider.Bounds.Centre;
        // A rest of 0.2 seconds is far too short for a tooth. The 12 ticks after lifting leave the
        // flinch still playing when it is checked.
        town.Look(4500).Hand.Press(town.TryReach(town.Find<IObject>("tooth-plier"), toCarry: true)!.Value)
            .MoveTo(town.Scene.Camera.ToView(mouth), ticks: 20).Rest(0.2f).Lift().Tick(12).Expect("nadia").Plays("Sitting_Lady_shock");
        town.Heard("clatter");
        town.WaitUntil(() => Assert.NotEqual("Sitting_Lady_shock", town.Find<CharacterBehaviour>("nadia").animator.CurrentClip))
            .Expect("tooth-plier").On("tool-table/top");
        Assert.Equal(table.X, town.Find<IObject>("tooth-plier").Position.X, 0.01f);
    }

    [Fact]
    public void The_mouse_gives_a_coin_for_a_milk_tooth()
    {
        town.Drag("milk-tooth").Onto("tooth-mouse").Expect("milk-tooth").IsGone();
        town.Wait(2).Expect("newest coin").IsWithinReach();
        town.Drag("duck").Onto("tooth-mouse").Wait(1);
        // The tooth has brought the only coin. The duck must not add a second.
        Assert.Equal(1, town.HowMany("coin"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_crocodile_goes_from_one_mouth_to_the_next(bool asItHasPulledATooth)
    {
        town.Drag("pavel").Onto("standing-mark").Wait(1).Drag("alfons").Onto("standing-mark").Wait(1);
        var held = town.Drag("tooth-plier").HoldOver("alfons/Mouth_Script", 1);
        town.Expect("alfons").Plays("shock_pose");
        int teeth = town.HowMany("milk-tooth");
        // In this case the plier moves on only after it has pulled a tooth, in the other while it
        // is still pulling.
        if (asItHasPulledATooth) town.WaitUntil(() => town.HowMany("milk-tooth") > teeth, "the tooth is out");
        // The plier need not be right under the finger, so the finger is moved by the distance
        // between the two mouths and not to the second mouth itself.
        var way = MouthOf("pavel") - MouthOf("alfons");
        held.Finger.Slide(way.X, way.Y, ticks: 5);
        town.Wait(1);
        town.Expect("pavel").Plays("shock_pose");
        Assert.NotEqual("shock_pose", town.Find<CharacterBehaviour>("alfons").animator.CurrentClip);

        Vector2 MouthOf(string person) =>
            town.Scene.Camera.ToView(town.Find<IEntity>($"{person}/Mouth_Script").MainCollider.Bounds.Centre);
    }

    [Fact]
    public void Whoever_is_put_before_the_basin_with_a_mouse_brushes_their_teeth()
    {
        town.UseMouse();
        // Three drop heights must all lead to the step. Putting nadia back on the floor each time
        // makes every round start alike.
        foreach (int height in (int[])[760, 840, 920])
        {
            town.Drag("nadia").To(5320, height).Wait(1).Expect("nadia").In("brushing-place/step").Plays("clinic/brush-teeth");
            town.Drag("nadia").To(5320, 1100).Wait(1).Expect("nadia").OnTheFloor();
        }
        town.Drag("toothbrush").To(5320, 1000).Drag("toothbrush").Onto("brushing-place/ledge")
            .Expect("toothbrush").On("brushing-place/ledge");
    }

    /// <summary>
    /// Counts the parts whose own active flag is set. Whether something above them is hidden makes
    /// no difference.
    /// </summary>
    static int Shown<T>(List<T> parts) where T : IEntity => parts.Count(part => part.Node.ActiveSelf);

    /// <summary>
    /// Needs the person to be in place already. The wait after letting go gives the panel time to
    /// open and the light time to return.
    /// </summary>
    void ShineAt(string person)
    {
        town.Drag(Light).HoldOver($"{person}/Mouth_Script", 0.3f).LetGo();
        town.Wait(1.5f);
    }

    /// <summary>
    /// The filter is evaluated as the loop goes on, so a spot that vanished while its neighbour was
    /// treated is skipped. Each remaining one gets its own grab of the tool and 0.6 seconds.
    /// </summary>
    void Clean(IObject tool, List<IEntity> dirt)
    {
        foreach (var spot in dirt.Where(spot => spot.Node.ActiveSelf))
        {
            var held = town.Drag(tool).Over(spot);
            town.Wait(0.6f);
            held.LetGo();
        }
    }
}
