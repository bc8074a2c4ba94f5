/*
 * Checks small presentation pieces: animation events relayed through the node tree, random
 * decoration sizes, and the spacing of vehicles at home. The first two run on a bare stage without
 * a town, with `Hearer` counting the messages that reach it.
 */
using Wuvi.Shell.Screens;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Shell;

/// <summary>Counts the messages that reach it, and fails at each when told to.</summary>
public sealed class Hearer : Component
{
    public bool fails;

    public int Heard { get; private set; }

    /// <summary>
    /// With `fails` set the exception comes before the assignment, so the count stays at 0.
    /// </summary>
    public void AE_Ping() => Heard += fails ? throw new InvalidOperationException("deaf") : 1;
}

public class PresentationTests
{
    [Fact]
    public void An_event_reaches_everyone_above_or_everyone_below_even_when_one_of_them_fails()
    {
        var stage = new Stage(Playtime.SharedContent, seed: 1);
        var above = new Node("above", stage.Root).Add<Hearer>();
        var relay = new Node("relay", above.Node).Add<AnimationEventsDelegate>();
        // Sits on the relay's own node, between the two listeners, so its failure could cut off
        // either of them.
        relay.Node.Add(new Hearer { fails = true });
        var below = new Node("below", relay.Node).Add<Hearer>();
        relay.SendEventUpwards("Ping");
        Assert.Equal((1, 0), (above.Heard, below.Heard));
        relay.SendEvent("Ping");
        Assert.Equal((1, 1), (above.Heard, below.Heard));
    }

    /// <summary>
    /// In the flipping case the expected scale is -1 although both bounds are 2: a flip does not
    /// take on the size.
    /// </summary>
    [Theory]
    [InlineData(2, 3, false, 2, 3)]
    [InlineData(2, 2, true, -1, -1)]
    public void A_decoration_gets_a_size_within_its_range(float lower, float upper, bool flips, float least, float most)
    {
        var cloud = new Node("cloud", Fixtures.BareStage().Root);
        cloud.Add(new RandomizeScalingAndFlip { lowerBound = lower, upperBound = upper, canFlip = flips });
        Assert.InRange(cloud.LocalScale.X, least, most);
    }

    [Fact]
    public void Two_vehicles_in_one_lane_keep_their_distance()
    {
        using var town = Town.Open(SceneNames.HomeScreen);
        Assert.InRange(Math.Abs(town.Node("bus").Pose.Move.X - town.Node("fire-engine").Pose.Move.X), 11, 14);
    }
}
