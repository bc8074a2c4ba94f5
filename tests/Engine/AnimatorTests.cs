/*
 * Plays the clips of a small puppet tick by tick and compares its pose, its sprites and the events
 * that it sends with numbers worked out from the JSON. xunit makes a new object for each test, so
 * each has a fresh stage and puppet, while the content library is shared. A tick is a sixtieth of
 * a second: the half second of "nod" takes 30 ticks and turns the head by one degree a tick.
 */
namespace Wuvi.Tests.Engine;

public class AnimatorTests
{
    static readonly ContentLibrary Content = Fixtures.Content(("test/puppet.json", """
        { "drawing": "toys/robot", "Busy": {}, "clips": {
            "nod": { "head.turn": [[0, 0], [0.5, 30, "Linear"]],
                "events": [[0, "Note", "start"], [0.25, "Note", 7], [0.5, "Note", "end"]] },
            "again": "nod",
            "hop": { "length": 0.1, "root.move": [0, -50], "next": "nod" },
            "spin": { "length": 0.5, "loop": true, "head.turn": [[0, 0], [0.5, 360, "Linear"]], "events": [[0.1, "Note", "round"]] },
            "front": { "length": 0.5, "head.alpha": 1, "armLeft.alpha": 0, "armLeft.turn": 60 },
            "back": { "length": 0.5, "head.alpha": [[0, 0], [0.25, 1, "Hold"]] },
            "leave": { "length": 0.5, "root.move": [[0, 0, 0], [0.5, 2600, 0, "Linear"]] },
            "slowly": { "in": 0.5, "head.turn": 90 },
            "lit": { "body.swap": "food/apple#body", "head.hidden": 1 }, "lit off": {},
            "wave": { "base": "spin", "armLeft.turn": 80 } } }
        """));

    readonly Stage stage = Fixtures.BareStage(Content);
    readonly Animator animator;

    public AnimatorTests() => animator = Content.FindTemplate("test/puppet")!.Instantiate(stage.Root).Get<Animator>()!;

    IEnumerable<string> Events => animator.Get<Busy>()!.Diary.Where(line => line is not ("update" or "late"));

    /// <summary>
    /// The sign is turned round, since a turn of 30 in a clip is -30 in the pose. Rounding to a
    /// tenth lets the tests compare exactly.
    /// </summary>
    float TurnOf(string part) => MathF.Round(-animator.Node.Find(part)!.Pose.Turn, 1);

    [Fact]
    public void Playing_the_current_clip_changes_nothing_and_each_event_comes_once()
    {
        animator.Play("nod");
        Assert.Equal(0.5f, animator.Length);
        stage.Tick(15);
        animator.Play("nod");
        Assert.Equal(15, TurnOf("head"));
        stage.Tick(60);
        animator.Play("nod");
        stage.Tick(60);
        Assert.Equal(30, TurnOf("head"));
        // Had either of the later calls started the clip again, "start" would be here twice.
        Assert.Equal(["start", "7", "end"], Events);
    }

    [Theory]
    [InlineData("restart")]
    [InlineData("trigger")]
    [InlineData("second name")]
    public void An_ended_clip_can_be_started_afresh(string how)
    {
        animator.Play("nod");
        stage.Tick(40);
        if (how == "restart") animator.Restart("nod");
        else if (how == "trigger") animator.SetTrigger("nod");
        else animator.Play("again");
        stage.Tick();
        // One tick of the clip is one degree. Nothing of the former 30 is mixed in, because that
        // clip had ended.
        Assert.Equal(1, TurnOf("head"));
    }

    [Fact]
    public void A_clip_glides_away_from_the_one_that_it_breaks_off()
    {
        animator.Play("nod");
        stage.Tick(28);
        animator.Restart("nod");
        stage.Tick();
        // The clip alone would stand at 1 degree; the rest comes from the old pose at 28, which
        // has faded out by the tenth tick.
        Assert.InRange(TurnOf("head"), 20, 28);
        stage.Tick(9);
        Assert.Equal(10, TurnOf("head"));
        // Whoever holds it somewhere sees it there at once.
        animator.PlayFrom("nod", 0.8f);
        stage.Tick();
        // 0.8 of the length is 24 degrees, and the tick adds one.
        Assert.Equal(25, TurnOf("head"));
    }

    [Fact]
    public void What_only_switches_is_never_half_transparent()
    {
        var (head, arm) = (animator.Node.Find("head")!, animator.Node.Find("armLeft")!);
        animator.Play("front");
        stage.Tick(10);
        animator.Play("back");
        stage.Tick();
        // "back" switches the head with "Hold", so it jumps from 1 to 0. It does not name the arm,
        // which fades from 0 towards its rest.
        Assert.Equal(0, head.Pose.Alpha);
        Assert.InRange(arm.Pose.Alpha, 0.01f, 0.3f);
    }

    [Fact]
    public void What_comes_back_from_elsewhere_does_not_cross_the_room()
    {
        animator.Play("leave");
        stage.Tick(29);
        animator.Restart("leave");
        stage.Tick();
        // After 29 ticks it was about 25 units away. One tick of the new run is 2600 / 30 = 87 in
        // the drawing, which is 0.87 units; a glide would still be far out.
        Assert.InRange(animator.Node.Pose.Move.X, 0, 1);
    }

    [Fact]
    public void What_has_spun_takes_the_short_way_back()
    {
        animator.Play("spin");
        stage.Tick(28);
        animator.Play("slowly");
        stage.Tick(15);
        // 28 ticks of 12 degrees make 336, the same as -24. Halfway from there to 90 is 33, while
        // the long way would give 213.
        Assert.Equal(33, TurnOf("head"));
    }

    [Fact]
    public void A_one_shot_names_what_follows_and_what_that_does_not_name_returns_to_rest()
    {
        animator.Play("hop");
        stage.Tick(2);
        Assert.Equal(0.5f, animator.Node.Pose.Move.Y);
        stage.Tick(10);
        Assert.Equal(("nod", 0), (animator.CurrentClip, animator.Node.Pose.Move.Y));
    }

    [Theory]
    [InlineData(1, 4)]
    [InlineData(2, 8)]
    [InlineData(0, 0)]
    public void A_loop_sends_its_event_once_a_round_at_any_speed(float speed, int rounds)
    {
        animator.speed = speed;
        animator.Play("spin");
        stage.Tick(120);
        // Two seconds hold four rounds of half a second. At speed 0 the event at 0.1 is not
        // reached.
        Assert.Equal(rounds, Events.Count());
    }

    [Fact]
    public void Layers_bases_and_fades_blend()
    {
        animator.Play("slowly");
        animator.Play("wave", layer: 1);
        stage.Tick(15);
        // Layer 1 plays along but does not show until it is given a weight.
        Assert.Equal((45, 0), (TurnOf("head"), TurnOf("armLeft")));
        stage.Tick(29);
        animator.SetLayerWeight(1, 0.5f);
        stage.Tick();
        // After 45 ticks layer 0 stands at 90 and "spin" at 540, which is 180. Half the weight
        // gives 135 between them, and 40 of the arm's 80.
        Assert.Equal((135, 40), (TurnOf("head"), TurnOf("armLeft")));
    }

    [Fact]
    public void A_flag_plays_its_two_clips_and_an_unknown_name_is_an_error_that_changes_nothing()
    {
        var (body, head) = (animator.Node.Find("body")!.Get<SpriteRenderer>()!, animator.Node.Find("head")!);
        animator.SetBool("lit", true);
        animator.PlayIfItHas("somersault");
        var error = Assert.ThrowsAny<Exception>(() => animator.Play("somersault"));
        stage.Tick();
        Assert.Equal(("food/apple#body", false), (body.sprite!.Name, head.Visible));
        Assert.Contains("somersault", error.Message);
        // This plays "lit off", which names nothing, so the sprite and the head go back to rest.
        animator.SetBool("lit", false);
        stage.Tick();
        Assert.Equal(("toys/robot#body", true), (body.sprite.Name, head.Visible));
    }
}
