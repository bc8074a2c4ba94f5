/*
 * Drags characters and things onto the two lilies of the fairies' glade and compares the vertical
 * scale of their nodes with what the lily gives: 0.42 on the doorstep, 1.25 on the shaft, and 1
 * once they are off it. The tests share the helpers OnLily and AssertSize and one opened town.
 * xUnit builds a new instance for each case, so the town is opened anew before it and disposed
 * after it. The order of the drags matters, because each one starts from where the last left
 * everybody.
 */
namespace Wuvi.Tests.Play.Worlds.Fairies;

/// <summary>The two lilies above the river, on which everybody has another size.</summary>
public sealed class SizeTests : IDisposable
{
    const string Small = "tiny-house/doorstep", Big = "giant-boot/shaft", Shrinks = "becomes-small", Grows = "becomes-big";

    readonly Playtime town = Town.Open("fairies/glade").Wait(2.5f);

    public void Dispose() => town.Dispose();

    static float OnLily(string lily) => lily == Small ? 0.42f : 1.25f;

    /// <summary>
    /// The scale is taken without its sign, so somebody who is mirrored still counts, and may be
    /// off by 0.01.
    /// </summary>
    void AssertSize(float size, params string[] names) =>
        Assert.All(names, name => Assert.Equal(size, Math.Abs(town.Find<IObject>(name).Node.Scale.Y), 0.01f));

    [Theory]
    [InlineData("ana", Small)]
    [InlineData("ana", Big)]
    [InlineData("pip", Small)]
    [InlineData("momo", Big)]
    [InlineData("hamster", Small)]
    [InlineData("horse", Big)]
    public void Whoever_stands_on_a_lily_has_its_size_also_at_the_next_visit_and_her_own_after_it(string someone, string lily)
    {
        // The sound expected on the way up is the opposite of the one on the way down: for the
        // doorstep, there is "becomes-small" and back is "becomes-big".
        var (there, back) = lily == Small ? (Shrinks, Grows) : (Grows, Shrinks);
        town.Take(someone).ToAFreeSpot().Drag(someone).Onto(lily).Heard(there).Heard(back, times: 0)
            .Expect(someone).In(lily).IsWithinReach();
        AssertSize(OnLily(lily), someone);
        // A tap takes her up and puts her back.
        town.Hand.Press(town.TryReach(town.Find<IObject>(someone), toCarry: true)!.Value).Rest(0.15f);
        AssertSize(OnLily(lily), someone);
        town.Hand.Lift();
        foreach (var comeAgain in (Func<Playtime>[])[() => town.Settle(), () => town.LeaveAndReturn(), () => town.Restart()])
        {
            // Neither sound may be heard on coming back: the size is restored, not given a second
            // time.
            comeAgain().Heard(there, times: 0).Heard(back, times: 0).Expect(someone).In(lily);
            AssertSize(OnLily(lily), someone);
        }
        town.Drag(someone).ToAFreeSpot().Heard(back).Expect(someone).OnTheFloor();
        AssertSize(1, someone);
    }

    [Theory]
    [InlineData(Small)]
    [InlineData(Big)]
    public void What_she_wears_and_holds_there_changes_with_her_and_has_its_own_size_elsewhere(string lily)
    {
        town.Take("ana").ToAFreeSpot().Drag("star-berry").Onto("ana/RHand_Script").Drag("ana").Onto(lily);
        town.Drag("newest hat-toadstool").Onto("ana").Wait(3).Drag("firefly-jar").Onto("ana/LHand_Script");
        AssertSize(OnLily(lily), "star-berry", "firefly-jar", "newest hat-toadstool");
        town.Restart();
        AssertSize(OnLily(lily), "star-berry", "firefly-jar", "newest hat-toadstool");
        // Only the berry leaves her hand here, so it must get its own size while she stays on the
        // lily.
        town.Drag("star-berry").ToAFreeSpot().Expect("star-berry").OnTheFloor();
        AssertSize(1, "star-berry");
        town.PutBack("ana").GoTo("stone-age/cave").Take("ana").To(1500, 1050);
        AssertSize(1, "ana", "firefly-jar", "hat-toadstool");
    }

    [Theory]
    [InlineData(Small)]
    [InlineData(Big)]
    public void The_next_one_sends_her_down_to_the_floor(string lily)
    {
        // The horse is let go on the lily where ana already stands, so the place has to change
        // hands.
        town.Take("ana").ToAFreeSpot().Take("horse").To(1500, 1100).Drag("ana").Onto(lily).Drag("horse").Onto(lily)
            .Expect("horse").In(lily);
        town.Expect("ana").OnTheFloor().IsWithinReach();
        AssertSize(1, "ana");
        AssertSize(OnLily(lily), "horse");
    }
}
