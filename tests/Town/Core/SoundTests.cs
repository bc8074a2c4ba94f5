/*
 * Plays in a workshop that is opened anew for each test and checks what is heard of it. The voices
 * below the sound manager's node tell what is playing now, while town.Ear keeps what has been
 * heard and which loops run. The tests move time on by ticks and waits between the two, because a
 * sound, a fade or a journey needs time to begin or end.
 */
namespace Wuvi.Tests.Play.Core;

public sealed class SoundTests : IDisposable
{
    readonly Playtime town = Town.Open(Fixtures.Workshop);

    SoundManager Audio => town.Scene.Audio;

    IEnumerable<string> Playing =>
        Audio.Node.GetAllBelow<AudioSource>().Where(voice => voice.IsPlaying).Select(voice => voice.clip!.Name);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Nothing_but_the_curtain_and_the_rooms_tune_is_heard_of_a_journey_and_the_first_touch_after_it_is()
    {
        town.Drag("ball").Over(300, 200);
        town.Ear.Heard.Clear();
        town.Town.GameManager.WalkTo(Fixtures.Kitchen);
        town.WaitUntil(() => !town.Town.SceneBuilder.IsTravelling, "the curtain is open");
        // Except takes out the four names however often they were heard, so this fails on a
        // foreign sound but not on a missing one.
        Assert.Empty(town.Ear.Heard.Except(["curtain", "release", "ball-bounce", "tune-breakfast"]));
        int before = town.Ear.Heard.Count;
        town.Drag("apple");
        Assert.Equal(before + 1, town.Ear.Heard.Count);
    }

    [Fact]
    public void A_key_plays_without_being_resolved_and_a_sixth_sound_takes_the_voice_of_the_first()
    {
        Audio.PlayOneShot("cat");
        Assert.True(Audio.IsPlaying);
        Assert.Equal(("blank", "cat"), (Audio.GetAudioKey("blank", "cat"), Audio.GetAudioKey("", "cat")));
        // A name without a sound falls through to the next one, and null comes back when both are
        // unknown.
        Assert.Equal(("cat", null), (Audio.GetAudioKey("kazoo", "cat"), Audio.GetAudioKey("kazoo", "tuba")));
        Assert.Equal(2, town.Errors.RemoveAll(error => error.Contains("there is no sound")));
        // The tick after each call keeps the five apart, as equal sounds within one tick are heard
        // once. With cat they make six, so cat has to give up its voice.
        for (int i = 0; i < 5; i++, town.Tick()) Audio.PlayOneShot(SoundManager.PickUp);
        Assert.Equal(Enumerable.Repeat("pick-up", 5), Playing);
    }

    [Fact]
    public void A_song_goes_on_while_another_voice_is_free_and_what_two_ask_for_in_one_tick_is_heard_once()
    {
        Audio.PlayOneShot("haunted/organ-song");
        // Where nothing is heard nothing is made, and then nobody knows how long it lasts.
        _ = Audio.GetAudioClip("haunted/organ-song")!.Samples;
        // Twelve calls in six pairs give six sounds, and the second after each pair lets it end,
        // so the song's voice is never needed.
        for (int i = 0; i < 6; i++, town.Wait(1))
        {
            Audio.PlayOneShot(SoundManager.PickUp);
            Audio.PlayOneShot(SoundManager.PickUp);
        }
        town.Heard("pick-up", times: 6);
        Assert.Equal(["organ-song"], Playing);
    }

    [Fact]
    public void A_scene_has_one_loop_a_radio_has_its_own_and_both_end_with_the_scene()
    {
        Audio.PlayInLoop(Audio.GetAudioKey("cat"));
        Audio.PlayInLoop(Audio.GetAudioKey("duck"));
        // Duck has replaced cat, while the radio adds a loop beside it and changes just its own at
        // the second tap.
        Assert.Equal(["duck", "tune-home"], town.Tap("radio").Ear.Loops.Order());
        Assert.Equal(["duck", "tune-shop"], town.Tap("radio").Ear.Loops.Order());
        Assert.Equal("tune-breeze", town.GoTo(Fixtures.Balcony).Ear.Loops.Single());
    }

    [Fact]
    public void After_an_advertisement_the_music_is_back_on_the_boards_and_stays_away_in_a_room()
    {
        var player = town.Town.SceneBuilder.iAudioSystem;
        float VolumeAfterAdvertisement()
        {
            player.MuteSoundCallBack();
            player.PlaySoundCallBack();
            town.Tick();
            return player.Get<AudioSource>()!.volume;
        }

        town.GoBack();
        Assert.Equal(1, VolumeAfterAdvertisement());
        town.GoTo(Fixtures.Balcony);
        player.isMain = false;
        Assert.Equal(0, VolumeAfterAdvertisement());
    }

    [Fact]
    public void The_music_fades_in_from_a_fifth_on_the_boards_and_runs_on_unheard_in_the_rooms()
    {
        var music = town.Town.SceneBuilder.iAudioSystem.Get<AudioSource>()!;
        Assert.False(music.IsPlaying);
        town.Town.OnBack();
        town.WaitUntil(() => music.IsPlaying, "the music plays");
        // WaitUntil stops as soon as the music plays, when the fade has barely begun, so 0.19 to
        // 0.23 passes.
        Assert.Equal(0.21f, music.volume, 0.02);
        town.Settle();
        Assert.Equal(1, music.volume);
        town.GoTo(Fixtures.Balcony);
        Assert.Equal((0, true), (music.volume, music.IsPlaying));
        town.GoBack();
        // A single tune-home in the list shows that the music was not started again on the way
        // back.
        Assert.Equal((1, 1), (music.volume, town.Ear.Heard.Count(sound => sound == "tune-home")));
    }
}
