/*
 * Plays through what the pump does while it is held over the balloon stand: progress, completion,
 * undoing and repeating. Each test opens the same room through Open, which pastes its settings
 * into the stand's IOHoverTarget block. A carrying value kept in held leaves the pump in the hand,
 * so checks can be made in mid-hover.
 */
using Wuvi.Kit.Tools;

namespace Wuvi.Tests.Play.Kit;

public class HoverTargetTests
{
    const string Balloon = "balloon-stand", Pump = "air-pump";

    [Fact]
    public void The_pump_fills_the_balloon_in_several_goes_it_is_found_so_and_a_tap_lets_the_air_out()
    {
        using var town = Open("");
        town.Drag(Pump).HoldOver(Balloon, 0.5f).ToAFreeSpot().Heard("air-pump");
        // The stretch is read after half a second and again after the restart, so a half-filled
        // balloon has to be saved as it is.
        var size = town.Node("balloon-stand/balloon").Pose.Stretch;
        Assert.InRange(size.X, 0.6f, 0.9f);
        Assert.Equal(size, town.Restart().Node("balloon-stand/balloon").Pose.Stretch);

        var held = town.Drag(Pump).HoldOver(Balloon, 1.4f);
        town.Expect(Pump).Plays("anim0");
        Assert.NotEqual(0, town.Find<Particles>(Balloon).Count);
        held.ToAFreeSpot().Restart().Expect(Balloon).Plays("full");
        Assert.Equal(0, town.Find<Particles>(Balloon).Count);

        town.Tap("balloon-stand/balloon").Heard("balloon-sigh").Restart();
        Assert.Equal(0, town.Find<IOHoverTarget>(Balloon).Progress);
    }

    [Fact]
    public void A_balloon_that_is_emptied_under_the_pump_fills_again_and_a_tapped_pump_puffs_for_a_moment()
    {
        using var town = Open("");
        var held = town.Drag(Pump).HoldOver(Balloon, 4);
        // Undo comes while the pump is still held over the stand, so the next 3.2 seconds must
        // fill the balloon again without a new drag.
        town.Find<IOHoverTarget>(Balloon).Undo();
        Assert.True(town.Wait(3.2f).Find<IOHoverTarget>(Balloon).IsDone);
        held.LetGo().Expect(Pump).At(884, 1036);
        town.Tap(Pump).Expect(Pump).Plays("anim1");
        town.WaitUntil(() => town.Expect(Pump).Plays("anim0"));
    }

    [Theory]
    [InlineData("", 1, 1)]
    [InlineData("", 7, 1)]
    [InlineData(""" "repeats": true """, 7, 3)]
    [InlineData(""" "job": "dust" """, 7, 0)]
    public void Three_hovers_do_the_job_so_many_times(string settings, float seconds, int expected)
    {
        using var town = Open(settings);
        int times = 0;
        town.Find<IOHoverTarget>(Balloon).OnDone += () => times++;
        // Three hovers of 1 second finish the job once; at 7 seconds each it is done once, or
        // three times with repeats.
        for (int hover = 0; hover < 3; hover++) town.Drag(Pump).HoldOver(Balloon, seconds).ToAFreeSpot();
        Assert.Equal(expected, times);
    }

    static Playtime Open(string settings) => Fixtures.OpenRoom($$"""
        "fixed": [ { "is": "machines/balloon-stand", "at": [1000, 910], "IOHoverTarget": { {{settings}} } } ],
        "things": [ { "is": "machines/air-pump", "at": [600, 1100] } ]
        """);
}
