/*
 * Puts figures of different builds into moments of clips and compares where their bones are.
 * Strike sets a pose for a given time without a tick of the stage; only the test of the guitar
 * plays through the Animator and lets time pass. Make gives the figure its skeleton and build,
 * then an Animator, and puts it on the stage last.
 */
namespace Wuvi.Tests.Engine;

public class FigureTests
{
    public static TheoryData<string> Builds => ["adult", "teen", "old", "kid", "baby", "monster-big", "merfolk", "merfolk-kid"];

    static Figure Make(Stage stage, string build)
    {
        var node = new Node("figure");
        var figure =
            node.Add(new Figure { skeleton = stage.Content.Skeleton(Value.Parse("\"people/human\"", "test/test")), build = build });
        node.Add<Animator>();
        node.SetParent(stage.Root);
        return figure;
    }

    [Theory]
    [MemberData(nameof(Builds))]
    public void Feet_stay_where_they_are_when_the_hips_go_down(string build)
    {
        var figure = Make(Fixtures.BareStage(), build);
        figure.Strike("landed", 0);
        var (foot, hips) = (figure["RFoot"].Node.Position, figure["hips"].Node.Position);
        figure.Strike("landed", 0.09f);
        // Without this a clip that moves nothing would pass, as the foot would stay in place by
        // itself.
        Assert.True(figure["hips"].Node.Position.Y < hips.Y - 0.03f);
        Assert.InRange(Vector3.Distance(foot, figure["RFoot"].Node.Position), 0, 0.005f);
    }

    [Theory]
    [MemberData(nameof(Builds))]
    public void A_hand_arrives_at_the_mouth(string build)
    {
        var figure = Make(Fixtures.BareStage(), build);
        figure.Strike("eat", 0);
        Assert.InRange(Vector3.Distance(figure["mouth"].Node.Position, figure["RHold"].Node.Position), 0, 0.25f);
    }

    [Theory]
    [InlineData("Idle_Static", 0), InlineData("landed", 0.09f), InlineData("dance-act_10", 0.25f), InlineData("fight_5", 1)]
    public void A_tail_stands_where_feet_would(string clip, float time)
    {
        // Makes a stage and a figure for each call, so that no pose is left over from the one
        // compared with it.
        Vector3 PlaceOf(string bone, string build)
        {
            var figure = Make(Fixtures.BareStage(), build);
            figure.Strike(clip, time);
            return figure[bone].Node.Position;
        }
        // Only heights are compared, with 0.05 to spare; the fluke takes the part of the right
        // foot.
        Assert.Equal(PlaceOf("RFoot", "adult").Y, PlaceOf("fluke", "merfolk").Y, 0.05f);
        Assert.Equal(PlaceOf("head", "adult").Y, PlaceOf("head", "merfolk").Y, 0.05f);
    }

    [Fact]
    public void A_mirrored_clip_goes_on_with_the_other_side_and_a_clips_things_leave_with_it()
    {
        var stage = Fixtures.BareStage();
        var figure = Make(stage, "adult");
        float HipsAt(float time)
        {
            figure.Strike("_sway", time);
            return figure["hips"].Node.Position.X;
        }
        Assert.Equal((-0.18f, 0.18f), (HipsAt(0), HipsAt(0.5f)));
        // The second half second repeats the first with the sides exchanged, so 0.6 is the mirror
        // image of 0.1.
        Assert.Equal(-HipsAt(0.1f), HipsAt(0.6f), 0.001f);

        bool HasGuitar(string clip)
        {
            figure.Get<Animator>()!.Play(clip);
            stage.Tick(2);
            return SpriteRenderer.ShownBelow(figure.Node).Any(part => part.sprite!.Name == "people/prop-guitar");
        }
        // The order counts: the same figure plays "wave" second, so the guitar must have gone from
        // it.
        Assert.Equal((true, false), (HasGuitar("instrument_1"), HasGuitar("wave")));
    }
}
