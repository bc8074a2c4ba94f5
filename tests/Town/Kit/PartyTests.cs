/*
 * Plays the party furniture of the roof: a deck that changes tunes at a tap and throws sparks, and
 * a dance floor. Sparks follow the samples of the tune, so the tests ask for these before they
 * count tick by tick.
 */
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
        // Sparks must fly in part of the 480 ticks only, and beats counts how often they start
        // afresh.
        Assert.InRange(loud, 60, 400);
        Assert.InRange(beats, 6, 40);
        town.Restart().Wait(3);
        Assert.True(town.Scene.Get<AudioSource>()!.IsPlaying);
        sparks = town.Node("dj-deck/sparksLeft").Get<Particles>()!;
        // The deck still plays after the restart, so this tap stops it and the next brings the
        // following tune.
        town.Tap("dj-deck").Wait(2);
        Assert.Equal((0, false), (sparks.Count, sparks.playing));
        town.Tap("dj-deck").Heard("party-funk");
    }

    [Fact]
    public void However_many_sparks_there_are_all_else_takes_the_same_course()
    {
        Assert.Equal(ChanceAfterParty(isHeard: false), ChanceAfterParty(isHeard: true));

        static int ChanceAfterParty(bool isHeard)
        {
            using var town = Fixtures.OpenRoom(""" "fixed": [{ "is": "shows/dj-deck", "at": [1000, 910] }] """).Tap("dj-deck");
            if (isHeard) _ = town.Scene.Get<AudioSource>()!.clip!.Samples;
            int most = 0;
            for (int tick = 0; tick < 240; tick++) most = Math.Max(most, town.Tick().Node("dj-deck/sparksLeft").Get<Particles>()!.Count);
            // Makes sure the two runs really differ in sparks.
            Assert.Equal(isHeard, most > 0);
            // The next number is the same only if the sparks have drawn none from the stage's own
            // chance.
            return town.Stage.Random.Next();
        }
    }

    [Fact]
    public void Whoever_is_put_on_the_dance_floor_dances_and_steps_off()
    {
        using var town = Town.Open(Fixtures.Roof);
        town.Drag("tara").Onto("dance-floor").Expect("tara").In("dance-floor").Plays("dance-act_2");
        town.WaitUntil(() => town.Expect("tara").OnTheFloor());
    }
}
