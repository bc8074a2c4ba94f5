using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;
using Wuvi.Engine.Sound.Synthesis;

namespace Wuvi.Engine.Host;

/// <summary>The machine's sound output. Without a device it stays silent for the run.</summary>
sealed class Speaker : ISpeaker, IDisposable
{
    readonly Dictionary<SoundClip, Task<short[]>> samples = [];
    readonly Dictionary<SoundClip, SoundEffect> effects = [];
    readonly List<Voice> voices = [];
    readonly Random chance = new();
    bool hasNoDevice;

    sealed class Voice(AudioSource source, SoundClip clip)
    {
        public AudioSource Source => source;

        public SoundClip Clip => clip;

        /// <summary>None while the clip is still being synthesised.</summary>
        public SoundEffectInstance? Sounding { get; set; }
    }

    public bool IsMuted { get; set; }

    public void Prepare(SoundClip clip)
    {
        // The first clip is asked for behind the first curtain: the pause of opening the device goes unseen there.
        if (samples.Count == 0 && !hasNoDevice) OpenDevice();
        if (!hasNoDevice && !samples.ContainsKey(clip)) samples[clip] = Task.Run(() => clip.Samples);
    }

    public void Play(AudioSource source)
    {
        Stop(source);
        Prepare(source.clip!);
        if (!hasNoDevice) voices.Add(new Voice(source, source.clip!));
    }

    public void Stop(AudioSource source)
    {
        for (int i = voices.Count - 1; i >= 0; i--)
            if (voices[i].Source == source) End(i);
    }

    /// <summary>Starts what is ready, follows the volumes and frees what has ended.</summary>
    public void Update()
    {
        for (int i = voices.Count - 1; i >= 0; i--)
        {
            var voice = voices[i];
            if (voice.Sounding?.State == SoundState.Stopped) End(i);
            else if (voice.Sounding != null) voice.Sounding.Volume = VolumeOf(voice);
            else if (samples[voice.Clip].IsCompletedSuccessfully) Start(voice);
        }
    }

    public void Dispose()
    {
        while (voices.Count > 0) End(0);
        foreach (var effect in effects.Values) effect.Dispose();
    }

    float VolumeOf(Voice voice) => IsMuted ? 0 : Math.Clamp(voice.Source.volume, 0, 1);

    void OpenDevice()
    {
        try
        {
            // Where there is no device, the system's sound libraries say so in many lines of their own.
            NativeErrors.Unheard(SoundEffect.Initialize);
        }
        catch (NoAudioHardwareException)
        {
            hasNoDevice = true;
            Log.Info("This machine has no sound device: playing on in silence.");
        }
    }

    void Start(Voice voice)
    {
        if (!effects.TryGetValue(voice.Clip, out var effect))
        {
            byte[] bytes = MemoryMarshal.AsBytes(voice.Clip.Samples.AsSpan()).ToArray();
            effects[voice.Clip] = effect = new SoundEffect(bytes, Synth.Rate, AudioChannels.Mono);
        }
        voice.Sounding = effect.CreateInstance();
        voice.Sounding.IsLooped = voice.Source.loop;
        voice.Sounding.Volume = VolumeOf(voice);
        // What is heard a hundred times must not be the same each time.
        if (!voice.Source.loop) voice.Sounding.Pitch = (float)((chance.NextDouble() * 2 - 1) * voice.Clip.Recipe.Vary / 12);
        voice.Sounding.Play();
    }

    void End(int index)
    {
        voices[index].Sounding?.Dispose();
        voices.RemoveAt(index);
    }
}
