namespace Wuvi.Shell.Sound;

/// <summary>A scene's sound effects: five voices in turn and one loop. A key plays only after it has been resolved in this scene.</summary>
public sealed class SoundManager : Component
{
    public const string PickUp = "pick up", GroundHit = "groundHit", Release = "release";
    public const int poolCapacity = 5;

    /// <summary>A scene begins in silence, which hides the noise of everything settling.</summary>
    public const float SilentStart = 2.5f;

    readonly Dictionary<string, SoundClip> Sounds = [];
    [Own] readonly List<AudioSource> _players = [];
    [Own] AudioSource loopSource = null!;
    int audioSourcePointer;
    double silentUntil;

    public bool IsPlaying => loopSource.IsPlaying || _players.Exists(source => source.IsPlaying);

    bool audioDisabled => Stage.Time < silentUntil;

    public void Init()
    {
        for (int i = 0; i < poolCapacity; i++) _players.Add(FetchSource($"AudioSource_{i}"));
        loopSource = FetchSource("AudioSoruce_Loop");
        foreach (string key in (string[])[PickUp, GroundHit, Release]) GetAudioClip(key);
        DisableSoundFor(SilentStart);
    }

    public SoundClip? GetAudioClip(string? id, string? defaultID = null) => GetAudioKey(id, defaultID) is { } key ? Sounds[key] : null;

    /// <summary>The first of the two that has a clip; it can be played from now on.</summary>
    public string? GetAudioKey(string? id, string? defaultID = null) => Load(id) ? id : Load(defaultID) ? defaultID : null;

    public void PlayOneShot(string? id, float volume = 1) => PlayOneShot(Sounds.GetValueOrDefault(id ?? ""), volume);

    /// <summary>A sixth sound cuts off the oldest.</summary>
    public void PlayOneShot(SoundClip? clip, float volume = 1)
    {
        if (clip == null || audioDisabled) return;
        audioSourcePointer = (audioSourcePointer + 1) % poolCapacity;
        _players[audioSourcePointer].Play(clip, volume, endlessly: false);
    }

    public void PlayInLoop(string? id, float volume = 1)
    {
        if (!audioDisabled && Sounds.TryGetValue(id ?? "", out var clip)) loopSource.Play(clip, volume, endlessly: true);
    }

    public void StopInLoopSound() => loopSource.Stop();

    public void Stop()
    {
        _players.ForEach(source => source.Stop());
        StopInLoopSound();
    }

    /// <summary>What is asked for meanwhile is dropped, not played later.</summary>
    public void DisableSoundFor(float seconds)
    {
        Stop();
        silentUntil = Stage.Time + seconds;
    }

    AudioSource FetchSource(string name)
    {
        Node.FetchComponentInChild(name, out AudioSource source);
        return source;
    }

    bool Load(string? id)
    {
        if (string.IsNullOrEmpty(id)) return false;
        if (Sounds.ContainsKey(id)) return true;
        if (AssetLoader.instance.LoadAssetByName<SoundClip>(id) is not { } clip) return false;
        Stage.Speaker?.Prepare(clip);
        return Sounds.TryAdd(id, clip);
    }
}
