namespace Wuvi.Engine.Sound;

/// <summary>One voice. It falls silent with its node; a loop goes on when the node comes back.</summary>
public sealed class AudioSource : Component
{
    /// <summary>What <see cref="Play()"/> plays.</summary>
    public SoundClip? clip;

    /// <summary>Whether the clip starts again at its end.</summary>
    public bool loop;

    /// <summary>From 0 to 1; it may change while the clip plays.</summary>
    public float volume = 1;

    /// <summary>Whether it plays by itself whenever it is switched on.</summary>
    public bool playOnAwake;

    double? startedAt;

    public bool IsPlaying => IsLive && clip != null && startedAt is { } start && (loop || Stage.Time - start < clip.Seconds);

    /// <summary>
    /// How loud the lowest frequencies that it plays are at this moment, from 0 to 1: what lights and sparks follow. Music has some 0.05.
    /// </summary>
    public float LowestBand => IsPlaying && clip!.Bass is { } bass ? volume * bass.At(Stage.Time - startedAt!.Value) : 0;

    public void Play()
    {
        if (clip == null) return;
        if (clip.Mistake != null) Log.ErrorOnce(clip.Mistake);
        startedAt = Stage.Time;
        if (IsLive) Stage.Speaker?.Play(this);
    }

    public void Play(SoundClip sound, float loudness, bool endlessly)
    {
        (clip, volume, loop) = (sound, loudness, endlessly);
        Play();
    }

    public void Stop()
    {
        startedAt = null;
        Stage.Speaker?.Stop(this);
    }

    /// <summary>The speaker has only now begun with it, for the clip had to be made first.</summary>
    internal void HasBegun() => startedAt = Stage.Time;

    protected override void OnEnable()
    {
        if (playOnAwake || (loop && startedAt != null)) Play();
    }

    protected override void OnDisable()
    {
        if (loop) Stage.Speaker?.Stop(this);
        else Stop();
    }
}
