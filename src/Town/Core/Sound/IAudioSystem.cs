using Wuvi.Shell.Travel;

namespace Wuvi.Core.Sound;

/// <summary>A sound that the music player knows by a key of its own.</summary>
[Settings]
public sealed class IAudioClip
{
    /// <summary>What it is asked for by.</summary>
    public string key = "";

    /// <summary>The sound that the key stands for.</summary>
    public SoundClip? clip;

    /// <summary>From 0 to 1.</summary>
    public float volume = 1;
}

/// <summary>The music player, for the source on its node. It lives for the whole run, and is heard outside the rooms.</summary>
public sealed class IAudioSystem : Component
{
    const float SilentStart = 2;

    /// <summary>The main player stays silent when an advertisement ends.</summary>
    public bool isMain;

    /// <summary>Sounds that can be played over the music.</summary>
    public List<IAudioClip> library = [];

    Link<InteractiveSystem> interactiveSystem;
    TimedTask? fade;
    double silentUntil;

    [field: Own] AudioSource audioSource => field ??= Node.GetOrAddComponent<AudioSource>();

    public void MuteSound()
    {
        fade?.Stop();
        audioSource.volume = 0;
    }

    /// <summary>The first time, the tune begins, softly.</summary>
    public void PlaySound()
    {
        if (fade != null)
        {
            if (!fade.IsRunning) audioSource.volume = 1;
            return;
        }
        fade = Run(FadeAudioSource.StartFade(audioSource, 1, 1));
        audioSource.Play();
    }

    public void MuteSoundCallBack()
    {
        MuteSound();
        interactiveSystem.Value?.Get<AudioSource>()?.volume = 0;
    }

    public void PlaySoundCallBack()
    {
        if (!isMain) PlaySound();
        interactiveSystem.Value?.Get<AudioSource>()?.volume = 1;
    }

    public IAudioClip? GetIAudioClip(string key) => library.Find(entry => entry.key == key);

    public void PlayOneShot(string key)
    {
        if (GetIAudioClip(key) is not { } entry) Complain($"there is no sound \"{key}\" in its \"library\"", nameof(library));
        else if (Stage.Time >= silentUntil) PlayOneShot(entry.clip, entry.volume);
    }

    public void PlayOneShot(SoundClip? clip, float volume)
    {
        Node.FetchComponentInChild("one shot", out AudioSource voice);
        if (clip != null) voice.Play(clip, volume * audioSource.volume, endlessly: false);
    }

    public void OnSceneLoaded(SceneDelegate sceneDelegate) => interactiveSystem = sceneDelegate.InteractiveSystem;

    public void DisableSoundFor(float seconds) => silentUntil = Stage.Time + seconds;

    protected override void Awake() => DisableSoundFor(SilentStart);
}
