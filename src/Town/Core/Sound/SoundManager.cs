using System.Diagnostics;

namespace Wuvi.Core.Sound;

/// <summary>
/// A scene's sound effects: five voices and one loop. Any key can be played; those in settings are made ready with the room.
/// No key, the empty key and "blank" are silence; any other that has no sound is an error.
/// </summary>
public sealed class SoundManager : Component
{
    public const string PickUp = "pick up", GroundHit = "groundHit", Release = "release";
    public const int poolCapacity = 5;

    /// <summary>How loud it is when something hums, bubbles or hisses on by itself: softer than the room's tune.</summary>
    public const float BelowTheTune = 0.35f;

    /// <summary>A scene begins in silence, which hides the noise of everything settling.</summary>
    public const float SilentStart = 2.5f;

    readonly Dictionary<string, SoundClip> Sounds = [];
    readonly HashSet<string> unknown = [];
    readonly Dictionary<SoundClip, int> begunIn = [];

    /// <summary>The one that began last comes last.</summary>
    [Own] readonly List<AudioSource> _players = [];

    [Own] AudioSource loopSource = null!;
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

    public SoundClip? GetAudioClip(string? id, string? defaultID = null) => Sounds.GetValueOrDefault(GetAudioKey(id, defaultID) ?? "");

    /// <summary>The first of two keys that has a clip or is "blank". Both must exist, also the one that is not needed.</summary>
    public string? GetAudioKey(string? id, string? defaultID = null)
    {
        if (!Load(id)) return Load(defaultID) ? defaultID : null;
        Find(defaultID);
        return id;
    }

    public void PlayOneShot(string? id, float volume = 1) => PlayOneShot(GetAudioClip(id), volume);

    /// <summary>A sixth sound cuts off the oldest. What several things ask for in the same tick is heard once.</summary>
    public void PlayOneShot(SoundClip? clip, float volume = 1)
    {
        if (clip == null || audioDisabled || begunIn.GetValueOrDefault(clip) == Stage.Frame) return;
        begunIn[clip] = Stage.Frame;
        var voice = _players.Find(each => each.IsSilent) ?? _players[0];
        _players.Remove(voice);
        _players.Add(voice);
        voice.Play(clip, volume, endlessly: false);
    }

    public void PlayInLoop(string? id, float volume = 1)
    {
        if (GetAudioClip(id) is { } clip && !audioDisabled) loopSource.Play(clip, volume, endlessly: true);
    }

    /// <summary>On a voice of the thing's own. Without such a sound nothing happens.</summary>
    public void PlayOn(AudioSource voice, string? id, bool endlessly)
    {
        if (GetAudioClip(id) is { } clip) voice.Play(clip, 1, endlessly);
    }

    public void StopInLoopSound() => loopSource.Stop();

    public void Stop()
    {
        _players.ForEach(source => source.Stop());
        begunIn.Clear();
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
        if (id == SoundClip.Silence || Sounds.ContainsKey(id ?? "")) return true;
        if (Find(id) is not { } clip) return false;
        Stage.Speaker?.Prepare(clip);
        return Sounds.TryAdd(id!, clip);
    }

    SoundClip? Find(string? id)
    {
        if (id is null or "" or SoundClip.Silence) return null;
        var clip = AssetLoader.instance.LoadAssetByName<SoundClip>(id);
        if (clip == null && unknown.Add(id))
            Log.ErrorOnce($"{Asker()}: there is no sound \"{id}\": add it to a recipe's \"keys\", or say \"blank\" for silence");
        return clip;
    }

    /// <summary>Keys in content are checked when they are read, so an unknown one stands in the code that has called.</summary>
    static string Asker() => new StackTrace(fNeedFileInfo: true).GetFrames()
        .Select(frame => (Frame: frame, Method: frame.GetMethod()))
        .Where(call => call.Method?.DeclaringType != typeof(SoundManager) && call.Method?.Name != nameof(IEntity.PlaySound))
        .Select(call => $"{Path.GetFileName(call.Frame.GetFileName())}:{call.Frame.GetFileLineNumber()} "
            + $"({call.Method?.DeclaringType?.Name}.{call.Method?.Name})").First();
}
