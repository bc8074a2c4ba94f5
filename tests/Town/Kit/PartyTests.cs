namespace Wuvi.Tests.Play.Kit;

public class PartyTests
{
    [Fact]
    public void The_deck_plays_its_tunes_in_turn_and_throws_sparks_with_their_bass_only()
    {
        using var town = Town.Open(Fixtures.Roof).Wait(3);
        var sparks = town.Node("dj-deck/sparksLeft").Get<Particles>()!;
        Assert.Equal(0, sparks.Count);
        town.Tap("dj-deck").Heard("party-disco");
        // Where nothing is heard nothing is made, so a test has to ask for the samples.
        _ = town.Scene.Get<AudioSource>()!.clip!.Samples;
        int loud = 0, beats = 0;
        for (int tick = 0; tick < 480; tick++)
        {
            bool was = sparks.playing;
            town.Tick();
            loud += sparks.playing ? 1 : 0;
            beats += sparks.playing && !was ? 1 : 0;
        }
        Assert.InRange(loud, 60, 400);
        Assert.InRange(beats, 6, 40);
        town.Restart().Wait(3);
        Assert.True(town.Scene.Get<AudioSource>()!.IsPlaying);
        sparks = town.Node("dj-deck/sparksLeft").Get<Particles>()!;
        town.Tap("dj-deck").Wait(2);
        Assert.Equal((0, false), (sparks.Count, sparks.playing));
        town.Tap("dj-deck").Heard("party-funk");
    }

    [Fact]
    public void Whoever_is_put_on_the_dance_floor_dances_and_steps_off()
    {
        using var town = Town.Open(Fixtures.Roof);
        town.Drag("tara").Onto("dance-floor").Expect("tara").In("dance-floor").Plays("dance-act_2");
        town.Wait(13).Expect("tara").OnTheFloor();
    }
}
