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

    const float SecondsToStepBack = 0.6f, SecondsToReturn = 2, SecondsToMake = 0.5f;

    float presence = 1;
    double? startedAt;

    /// <summary>It belongs to a film, which begins again and again by itself: that does not count as switching it on.</summary>
    public bool IsFilm { get; set; }

    /// <summary>When it was switched on last. 0 is never, and less than that is before this visit.</summary>
    public double SwitchedOnAt { get; set; }

    public bool IsPlaying => IsLive && clip != null && startedAt is { } start && (loop || Stage.Time - start < clip.Seconds);

    /// <summary>Nothing is to come from it. Unlike <see cref="IsPlaying"/> this never waits for a clip that is still being made.</summary>
    public bool IsSilent => !IsLive || clip == null || startedAt is not { } start
        || (!loop && Stage.Time - start >= (clip.KnownSeconds ?? SecondsToMake));

    /// <summary>What is heard of it: its volume, unless it steps back for another.</summary>
    public float Loudness => volume * presence;

    /// <summary>
    /// How loud the lowest frequencies that it plays are at this moment, from 0 to 1: what lights and sparks follow. Music has some 0.05.
    /// </summary>
    public float LowestBand => IsPlaying && clip!.Bass is { } bass ? Loudness * bass.At(Stage.Time - startedAt!.Value) : 0;

    public void Play()
    {
        if (!IsFilm || SwitchedOnAt == 0) SwitchedOnAt = Stage.Time;
        Begin();
    }

    public void Play(SoundClip sound, float loudness, bool endlessly)
    {
        (clip, volume, loop, presence) = (sound, loudness, endlessly, 1);
        Play();
    }

    public void Stop()
    {
        (startedAt, presence) = (null, 1);
        Stage.Speaker?.Stop(this);
    }

    /// <summary>To be called at every tick: it goes on unheard, or comes back softly. Its volume stays what it is.</summary>
    public void StepBack(bool isUnheard)
    {
        if (isUnheard && startedAt == Stage.Time) Hush();
        else presence = Math.Clamp(presence + Stage.TickSeconds / (isUnheard ? -SecondsToStepBack : SecondsToReturn), 0, 1);
    }

    /// <summary>It steps back at once.</summary>
    public void Hush() => presence = 0;

    /// <summary>The speaker has only now begun with it, for the clip had to be made first.</summary>
    internal void HasBegun() => startedAt = Stage.Time;

    protected override void OnEnable()
    {
        if (playOnAwake) Play();
        else if (loop && startedAt != null) Begin();
    }

    protected override void OnDisable()
    {
        if (loop) Stage.Speaker?.Stop(this);
        else Stop();
    }

    void Begin()
    {
        if (clip == null) return;
        if (clip.Mistake != null) Log.ErrorOnce(clip.Mistake);
        startedAt = Stage.Time;
        if (IsLive) Stage.Speaker?.Play(this);
    }
}
