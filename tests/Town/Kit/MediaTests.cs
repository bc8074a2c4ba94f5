/*
 * Checks which music is heard when radios, record players, films, pianos and room tunes compete
 * for the ear. Each test opens its own town, works the devices by taps and drags, and then asks
 * either `town.Ear.Loops` for the loops that sound or `MusicHeardIn` for the music sources that
 * are loud enough to hear. Where the end of a song matters, `Make` has to run before the song
 * starts. Restarts and departures are put between the steps to prove that the order of the
 * machines, and not only their state, is kept.
 */
using Wuvi.Kit.Media;

namespace Wuvi.Tests.Play.Kit;

public class MediaTests
{
    /// <summary>
    /// Both things are `like` the same radio but have files of their own, so that a test can
    /// address them as "mine" and "yours".
    /// </summary>
    static Playtime OpenRoomWithTwoRadios() => Fixtures.OpenRoom(
        """ "things": [{ "is": "mine", "at": [500, 1080] }, { "is": "yours", "at": [900, 1080] }] """,
        ("test/mine.json", """{ "like": "kit/radio" }"""), ("test/yours.json", """{ "like": "kit/radio" }""")).Wait(3);

    /// <summary>
    /// Loudness decides, not mere playing: a machine that is on but drowned by another has a source
    /// with loudness 0 and is left out. Two audible sources would give both names, so comparing
    /// with one name also proves that the others are silent.
    /// </summary>
    static string MusicHeardIn(Playtime town) => string.Join(' ', town.Scene.Node.GetAllBelow<AudioSource>()
        .Where(source => source.Loudness > 0 && Conductor.IsPlayingMusic(source)).Select(source => source.clip!.Name));

    [Fact]
    public void A_radio_steps_through_its_tunes_and_off_and_a_second_one_takes_over_the_same_music()
    {
        using var town = OpenRoomWithTwoRadios();
        List<string?> heard = [];
        // `SingleOrDefault` gives null for silence and throws if two loops sound, so each step
        // also checks that there is no overlap. The round has four places, one of them silent: the
        // fifth tap is back at "tune-home".
        for (int i = 0; i < 5; i++) heard.Add(town.Tap("mine").Wait(1).Ear.Loops.SingleOrDefault());
        Assert.Equal(["tune-home", "tune-shop", null, "radio-samba", "tune-home"], heard);
        // "yours" has not been touched yet, but it sways, because the music belongs to the room
        // and not to the radio that was tapped.
        town.Expect("yours").Plays("sway");

        // The first tap on the second radio joins the tune that is running instead of stepping on.
        // The two taps on "mine" then go to the next tune and to silence, which also brings
        // "yours" to rest.
        Assert.Equal("tune-home", town.Tap("yours").Ear.Loops.Single());
        Assert.Equal("tune-shop", town.Tap("mine").Ear.Loops.Single());
        Assert.Empty(town.Tap("mine").Wait(1).Ear.Loops);
        town.Expect("yours").Plays("anim0");
    }

    [Fact]
    public void A_radio_plays_on_after_a_restart_and_falls_silent_with_the_last_one_in_the_room()
    {
        using var town = OpenRoomWithTwoRadios();
        // The tap after the restart must give "tune-shop": this shows that the place in the round
        // was kept, and not just the sound.
        town.Tap("mine").Wait(1).Restart();
        Assert.Equal("tune-home", town.Ear.Loops.Single());
        Assert.Equal("tune-shop", town.Tap("mine").Ear.Loops.Single());
        // The radio that was never tapped goes first and must not take the music with it; only
        // when no radio is left does the room fall silent.
        town.Find<IORadio>("yours").DestroySceneObject();
        Assert.Single(town.Wait(1).Ear.Loops);
        town.Find<IORadio>("mine").DestroySceneObject();
        Assert.Empty(town.Wait(1).Ear.Loops);
    }

    [Fact]
    public void Sparks_can_follow_the_lowest_notes_of_whatever_plays()
    {
        using var town = OpenRoomWithTwoRadios();
        town.Tap("mine");
        // The source sits on the scene itself, not on a radio, which is why it can outlast either
        // of them.
        var source = town.Scene.Get<AudioSource>()!;
        // Where nothing is heard nothing is made, so a test has to ask for the samples.
        Assert.Equal(0, source.LowestBand);
        // Reading the property is what makes the samples; the value itself is not needed. Without
        // this line the level would stay at 0 as asserted above.
        _ = source.clip!.Samples;
        List<float> levels = [];
        // 300 steps of 1/60 s listen for five seconds. The lowest level must be at most a third of
        // the highest, for example 0.1 beside 0.3, so a level that is merely steady fails.
        for (int tick = 0; tick < 300; tick++) levels.Add(town.Wait(1 / 60f).Scene.Get<AudioSource>()!.LowestBand);
        Assert.InRange(levels.Max(), 0.02f, 1);
        Assert.InRange(levels.Min(), 0, levels.Max() / 3);
        // No tick lies between stopping and asking, so the level has to drop at once.
        source.Stop();
        Assert.Equal(0, source.LowestBand);
    }

    [Fact]
    public void The_gramophone_changes_its_record_in_its_own_time_and_sleeps_at_the_fourth_place()
    {
        using var town = Fixtures.OpenRoom(""" "things": [{ "is": "living/gramophone", "at": [500, 1080] }] """).Wait(3);
        List<string?> heard = [];
        for (int i = 0; i < 5; i++)
        {
            // Listening comes before the tap, so the first entry is the silence at the start and
            // the effect of the fifth tap is not in the list.
            heard.Add(town.Ear.Loops.SingleOrDefault());
            // While the record is being changed the gramophone cannot be reached, so the loop
            // waits for it before it taps again.
            town.Tap("gramophone").Expect("gramophone").IsShutAway();
            town.WaitUntil(() => town.Expect("gramophone").IsWithinReach());
        }
        Assert.Equal([null, "gramophone-waltz", "gramophone-rag", "gramophone-lullaby", null], heard);

        // The fifth tap of the loop led from silence to the waltz, so this sixth one leads to
        // "gramophone-rag", which the restart must keep.
        var story = town.Tap("gramophone").Wait(2.1f).Story();
        town.Restart().AssertStoryIs(story);
        Assert.Equal("gramophone-rag", town.Ear.Loops.Single());
    }

    [Fact]
    public void Rooms_have_a_quiet_tune_which_runs_on_where_the_next_one_has_the_same_and_steps_back_for_other_music()
    {
        // The outer braces are missing on purpose: they are added where the text is put into the
        // scene's file below.
        const string SameTune = """
            "width": 2048, "backdrop": "apartment/kitchen",
            "BackgroundSound_": { "backgroundSoundClip": "tune-breakfast", "volume": 0.5 }
            """;
        using var town = Town.Open(Fixtures.Kitchen, Fixtures.Content(("test/pantry.scene.json", $"{{ {SameTune} }}"))).Wait(3);
        // This one source is kept and read in every room that follows, so the test also relies on
        // the player outliving a change of room.
        var tune = BackGroundSoundPlayer.Instance.Get<AudioSource>()!;
        Assert.Equal((0.7f, "tune-breakfast"), (tune.Loudness, town.Ear.Loops.Single()));
        town.Tap("radio").Wait(1);
        // The room's tune is turned down to nothing while the radio plays. Two more taps take the
        // radio past its second tune to silence, and the tune comes back to 0.7.
        Assert.Equal(0, tune.Loudness);
        town.Tap("radio").Tap("radio").WaitUntil(() => Assert.Equal(0.7f, tune.Loudness));

        town.GoTo("test/pantry").Wait(2);
        // The pantry asks for volume 0.5, and 0.7 × 0.5 = 0.35. That the tune was heard starting
        // only once shows that it ran on through the door and did not begin anew.
        Assert.Equal(0.35f, tune.Loudness);
        town.Heard("tune-breakfast", times: 1).GoTo(Fixtures.Balcony).Wait(1);
        Assert.Equal("tune-breeze", town.Ear.Loops.Single());
        town.GoTo("home/home").Wait(1);
        Assert.Equal(0, tune.Loudness);
    }

    [Fact]
    public void Of_several_music_machines_the_one_switched_on_last_is_heard_also_after_a_restart_and_then_the_one_before()
    {
        using var town = Town.Open(Fixtures.LivingRoom).Wait(3);
        // A local function, so that each call looks at the sources as they are at that moment.
        string Heard() => MusicHeardIn(town);
        town.Tap("gramophone").Wait(3).Tap("radio").Tap("jukebox").Wait(1);
        Assert.Equal("jukebox-tune", Heard());
        // This tap moves the radio from its first tune to its second and thereby makes it the
        // latest. The jukebox stays in state 1, on but unheard.
        town.Tap("radio").Wait(1).Expect("jukebox").InState(1);
        Assert.Equal("tune-shop", Heard());

        town.Restart().Wait(3);
        Assert.Equal("tune-shop", Heard());
        // The third tap switches the radio off. The jukebox is next in line, and after it the
        // gramophone, so the whole order must have survived the restart.
        town.Tap("radio").Wait(1).Expect("jukebox").InState(1);
        Assert.Equal("jukebox-tune", Heard());
        town.Tap("jukebox").Wait(1);
        Assert.Equal("gramophone-waltz", Heard());
    }

    /// <summary>Where nothing is heard nothing is made, and then nobody knows how long it lasts.</summary>
    static void Make(Playtime town, params string[] songs)
    {
        // Asking for the samples is enough to have them made, so the result is dropped.
        foreach (string song in songs) _ = town.Stage.Content.FindSound(song)!.Samples;
    }

    [Fact]
    public void A_song_played_anew_is_heard_again_although_the_radio_was_switched_on_meanwhile()
    {
        using var town = Town.Open(Fixtures.LivingRoom).Wait(3).Invite("people/ana");
        Make(town, "living/piano-tune");
        // The jukebox is switched on first and lies under everything that follows; it is heard
        // again only in the last line of the test.
        town.Tap("jukebox").Drag("ana").Onto("piano/player").Wait(1);
        Assert.Equal("piano-tune", MusicHeardIn(town.LeaveAndReturn().Wait(1)));
        Assert.Equal("tune-home", MusicHeardIn(town.Tap("radio").Wait(1)));
        // Taking her away and seating her again starts the song anew, which makes it later than
        // the radio. When it ends by itself, the radio comes back.
        town.Drag("ana").ToAFreeSpot().Drag("ana").Onto("piano/player").Wait(1);
        Assert.Equal("piano-tune", MusicHeardIn(town));
        town.WaitUntil(() => Assert.Equal("tune-home", MusicHeardIn(town)));

        // Whoever is found at the piano plays again, but is heard only if she was when the child left.
        Assert.Equal("tune-home", MusicHeardIn(town.Restart().Wait(1)));
        // Two taps take the radio from "tune-home" over "tune-shop" to off, which leaves the
        // jukebox.
        Assert.Equal("jukebox-tune", MusicHeardIn(town.Tap("radio").Tap("radio").Wait(1)));
    }

    [Fact]
    public void Whoever_dances_on_a_machine_does_so_to_its_own_song()
    {
        using var town = Fixtures.OpenRoom(""" "fixed": [{ "is": "arcade/dance-machine", "at": [1400, 1000] }] """).Wait(3);
        Make(town, "arcade/dance-beat");
        town.Invite("people/ana").Tap("ana").Click("dance").Click("dance-act_1").Hand.Press(new Vector2(400, 90)).Lift();
        Assert.Equal("band-beat", MusicHeardIn(town.Wait(2)));
        // No dance is chosen again here: moving her onto the machine is enough to change the song.
        Assert.Equal("dance-beat", MusicHeardIn(town.Drag("ana").Onto("dance-machine").Wait(2)));
    }

    [Fact]
    public void A_film_that_begins_again_does_not_drown_the_radio_which_was_switched_on_later()
    {
        using var town = Town.Open(Fixtures.LivingRoom).Wait(3);
        Make(town, "living/numbers-song");
        // The tray has to be emptied first, and the tap takes the disc out of its cover. The last
        // tap shuts the tray, which starts the film.
        town.Drag("letters-disc").ToAFreeSpot().Tap("numbers-disc").Drag("numbers-disc").Onto("tv/player").Tap("tv/player").Wait(1);
        Assert.Equal("numbers-song", MusicHeardIn(town));
        town.Tap("radio").Wait(1);
        // The music is checked before every tick for 15 seconds, so even a single tick of the
        // film's song would be noticed.
        for (int tick = 0; tick < 15 * Stage.TicksPerSecond; tick++, town.Tick()) Assert.Equal("tune-home", MusicHeardIn(town));
        // Two starts prove that the film did begin again meanwhile; otherwise the loop above would
        // have shown nothing.
        town.Heard("numbers-song", times: 2);
    }

    [Fact]
    public void In_a_cinema_the_next_film_does_not_drown_the_radio_either_until_the_child_asks_for_it()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "cinema/screen", "at": [1000, 500] }], "things": [{ "is": "kit/radio", "at": [1000, 1080] }]
            """).Wait(3);
        // The test does not fix which film is running, so the songs of all three are made, and the
        // last assertion accepts any name that ends in "song".
        Make(town, "cinema/whale-song", "cinema/moon-song", "cinema/ballet-song");
        town.Tap("radio").Wait(1);
        for (int tick = 0; tick < 40 * Stage.TicksPerSecond; tick++, town.Tick()) Assert.Equal("tune-home", MusicHeardIn(town));
        // Coming back to the room does not count as asking for the film; only the tap on the
        // screen does.
        Assert.Equal("tune-home", MusicHeardIn(town.LeaveAndReturn().Wait(4)));
        town.Tap("screen").Wait(3);
        Assert.EndsWith("song", MusicHeardIn(town));
    }

    [Fact]
    public void A_disc_in_the_tray_plays_its_film_while_the_tray_is_shut_and_goes_on_after_a_restart()
    {
        using var town = Town.Open(Fixtures.LivingRoom).Wait(3);
        // Only a bare disc goes into an open, empty tray.
        town.Drag("numbers-disc").Onto("tv/player").Heard("wrong");
        // Now the tray is empty, but the disc is still in state 0, in its cover, and is refused
        // for that reason alone. The tap in the next statement bares it.
        town.Drag("letters-disc").ToAFreeSpot().Drag("numbers-disc").Onto("tv/player").Heard("wrong").Expect("numbers-disc").InState(0);
        town.Drag("numbers-disc").ToAFreeSpot().Tap("numbers-disc").Drag("numbers-disc").Onto("tv/player")
            .Expect("numbers-disc").In("tv/player");

        town.Tap("tv/player").Wait(1).Heard("numbers-song").Expect("numbers-disc").IsShutAway();
        // State 0 is the one in which the television shows its film; the tap further down brings
        // it to state 1, and no video is made.
        town.Expect("tv").InState(0);
        // Waits until the song starts once more, so that the story is taken just after the film
        // began again.
        town.WaitUntil(() => town.Heard("numbers-song"));
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        town.Heard("numbers-song").Expect("tv/film").Plays("film");

        town.Tap("tv/player").Wait(1).Expect("numbers-disc").IsWithinReach();
        Assert.Null(town.Node("tv/film").GetBelow<Video>());
        town.Tap("tv/player").Wait(1).Tap("tv").Wait(0.1f);
        Assert.Null(town.Node("tv/film").GetBelow<Video>());
        town.Expect("tv").InState(1);
    }

    [Fact]
    public void A_disc_for_dancing_lights_up_the_whole_view_until_the_tray_opens()
    {
        using var town = Town.Open(Fixtures.LivingRoom).Wait(3);
        town.Drag("letters-disc").ToAFreeSpot().Tap("disco-disc").Drag("disco-disc").Onto("tv/player");
        // A missing node counts as dark, just like one that is there but not active in the tree.
        bool IsBright() => town.Scene.Camera.Node.FindDeepChild("discoAlpha") is { ActiveInTree: true };
        town.Tap("tv/player").Wait(1);
        // The lights come later than the shut tray, so they must still be off after one second.
        Assert.False(IsBright());
        town.WaitUntil(IsBright, "the lights are on");
        // `Contains` allows other loops to sound beside the beat.
        Assert.Contains("disco-beat", town.Restart().Wait(2).Ear.Loops);
        town.Tap("tv/player").Wait(1).Drag("disco-disc").ToAFreeSpot();
        Assert.False(IsBright());
        Assert.DoesNotContain("disco-beat", town.Ear.Loops);
    }

    [Fact]
    public void A_disc_shows_its_slides_until_a_tap_gives_it_back_and_a_restart_changes_nothing()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "office/projector", "at": [800, 400] }],
            "things": [{ "is": "office/disc-pie", "at": [1200, 1080] }, { "is": "office/disc-fish", "at": [1400, 1080] },
                       { "is": "living/letters-disc", "at": [1600, 1080] }]
            """).Wait(2.5f);
        // Without its disc it would be dead, so that cannot be taken while the lamp gets warm.
        town.Drag("letters-disc").Onto("projector").Heard("wrong").Drag("disc-pie").Onto("projector").Expect("disc-pie").IsShutAway();
        town.WaitUntil(() => town.Expect("projector").Shows("pie").Hides("fish"));
        // One disc at a time: the second is refused while the first is inside, and falls to the
        // floor.
        town.Drag("disc-fish").Onto("projector").Heard("wrong").Expect("disc-fish").OnTheFloor();
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        // Off before its lamp is warm: it stays off.
        town.Tap("projector").Wait(1).Expect("projector").Hides("pie");
        town.Tap(town.Find<IObject>("projector")).Wait(0.5f).Tap(town.Find<IObject>("projector")).Wait(3).Expect("projector").Hides("pie");
        // The disc can be taken out once the projector is off, and laying in the next one starts
        // it without a tap.
        town.Drag("disc-pie").ToAFreeSpot().Drag("disc-fish").Onto("projector")
            .WaitUntil(() => town.Expect("projector").Shows("fish").Hides("pie"));
    }
}
