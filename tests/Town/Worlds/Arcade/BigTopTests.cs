/*
 * Checks the big top's speaker, its playhouse door and its poster frames. The tests share the town
 * field, but xUnit builds and disposes of a new instance for each test case, so each starts in a
 * freshly opened room.
 */
namespace Wuvi.Tests.Play.Worlds.Arcade;

public sealed class BigTopTests : IDisposable
{
    readonly Playtime town = Town.Open("arcade/big-top");

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_speaker_plays_one_thing_at_a_time_and_fades_it_in()
    {
        town.Look(4420);
        string[] Chosen() => [.. town.Ear.Loops.Where(sound => sound != "tune-big-top")];
        Assert.Empty(Chosen());
        town.Hand.Press(town.Find<Toggle>("tent-speaker/tune").CentreInView).Lift();
        // Read straight after the press, while the sound is still fading in.
        Assert.InRange(town.Find<AudioSource>("tent-speaker/tuneOn").volume, 0.2, 0.5);
        town.Click(town.Find<Toggle>("tent-speaker/waves"));
        Assert.Equal(["sea"], Chosen());
        town.Click(town.Find<Toggle>("tent-speaker/quiet"));
        Assert.Empty(Chosen());
    }

    [Fact]
    public void The_playhouse_opens_for_a_visitor_and_a_door_shut_on_her_is_still_shut_tomorrow()
    {
        town.Drag("lorenzo").Onto("playhouse/step").Expect("playhouse/door").IsOpen();
        // State 0 is shut. The visitor is still on the step after the restart, and finding her
        // there must not open the door again.
        town.Find<IOSimpleTap>("playhouse/door").ChangeTo(0);
        town.Restart().Expect("lorenzo").On("playhouse/step");
        town.Expect("playhouse/door").IsShut();
    }
    /// <summary>
    /// 3850 is 26 away from the frame at 3824, and 4060 is 36 away from the one at 4096.
    /// </summary>
    [Theory]
    [InlineData(3850, 3824)]
    [InlineData(4060, 4096)]
    public void A_poster_hangs_in_the_frame_in_which_it_is_let_go(float x, float frame)
    {
        // The others leave room for it.
        town.Drag("poster-lion").To(5000, 1100).Drag("picture").To(5200, 1100);
        town.Drag("poster-seal").To(x, 700).Expect("poster-seal").At(frame, 644);
        town.Restart().Expect("poster-seal").At(frame, 644);
    }
}
