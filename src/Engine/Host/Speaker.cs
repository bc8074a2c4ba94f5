using Microsoft.Xna.Framework.Audio;
using Wuvi.Engine.Sound.Synthesis;

namespace Wuvi.Engine.Host;

/// <summary>The machine's sound output. Without a device it stays silent for the run.</summary>
sealed class Speaker : ISpeaker, IDisposable
{
    readonly HashSet<SoundClip> known = [], askedFor = [];
    readonly Dictionary<SoundClip, SoundEffect> effects = [];
    readonly List<Voice> voices = [];
    readonly Random chance = new();
    readonly Queue<SoundClip> line = new();
    Task? making;
    bool isOpen, hasNoDevice;

    sealed class Voice(AudioSource source, SoundClip clip)
    {
        public AudioSource Source => source;

        public SoundClip Clip => clip;

        /// <summary>None while the clip is still being synthesised.</summary>
        public SoundEffectInstance? Sounding { get; set; }
    }

    public bool IsMuted { get; set; }

    /// <summary>
    /// One after the other: making a sound takes several times the memory that keeping it does. Loops are the largest by far,
    /// most are never heard, and nobody notices when one begins a moment late: they are made only when they are played.
    /// </summary>
    public void Prepare(SoundClip clip)
    {
        // The first clip is asked for behind the first curtain: the pause of opening the device goes unseen there.
        if (!isOpen) OpenDevice();
        if (hasNoDevice) return;
        askedFor.Add(clip);
        if (known.Add(clip) && !clip.Recipe.Loop) line.Enqueue(clip);
    }

    public void Play(AudioSource source)
    {
        Stop(source);
        var clip = source.clip!;
        Prepare(clip);
        if (hasNoDevice) return;
        // What is to be heard now does not wait in line.
        if (!IsReady(clip)) Make(clip);
        voices.Add(new Voice(source, clip));
    }

    public void Stop(AudioSource source)
    {
        for (int i = voices.Count - 1; i >= 0; i--)
            if (voices[i].Source == source) End(i);
    }

    /// <summary>Begins with the next of the prepared sounds, once the last one is made.</summary>
    public void MakeNext()
    {
        if (making is not { IsCompleted: false } && line.TryDequeue(out var clip)) making = Make(clip);
    }

    /// <summary>Starts what is ready, follows the volumes and frees what has ended.</summary>
    public void Update()
    {
        for (int i = voices.Count - 1; i >= 0; i--)
        {
            var voice = voices[i];
            if (voice.Sounding?.State == SoundState.Stopped) End(i);
            else if (voice.Sounding != null) voice.Sounding.Volume = VolumeOf(voice);
            else if (IsReady(voice.Clip)) Start(voice);
        }
    }

    /// <summary>Frees the sounds that are not playing, and that nobody has asked for since the last time.</summary>
    public void Forget()
    {
        askedFor.UnionWith(voices.Select(voice => voice.Clip));
        foreach (var clip in known.Except(askedFor).Where(IsReady).ToList())
        {
            known.Remove(clip);
            if (effects.Remove(clip, out var effect)) effect.Dispose();
            clip.Forget();
        }
        askedFor.Clear();
    }

    public void Dispose()
    {
        while (voices.Count > 0) End(0);
        foreach (var effect in effects.Values) effect.Dispose();
    }

    static Task Make(SoundClip clip) => Task.Run(() => clip.Samples.Length);

    bool IsReady(SoundClip clip) => clip.HasSamples || effects.ContainsKey(clip);

    float VolumeOf(Voice voice) => IsMuted ? 0 : Math.Clamp(voice.Source.Loudness, 0, 1);

    void OpenDevice()
    {
        isOpen = true;
        try
        {
            // Where there is no device, the system's sound libraries say so in many lines of their own.
            NativeErrors.Unheard(SoundEffect.Initialize);
            // That complains only once in a program, which may have several windows, one after the other.
            new SoundEffect(new byte[2], Synth.Rate, AudioChannels.Mono).Dispose();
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
            effects[voice.Clip] = effect = new SoundEffect(voice.Clip.Samples, Synth.Rate, AudioChannels.Mono);
            // The device has a copy now.
            if (voice.Clip.Recipe.Loop) voice.Clip.Forget();
        }
        voice.Sounding = effect.CreateInstance();
        voice.Sounding.IsLooped = voice.Source.loop;
        voice.Sounding.Volume = VolumeOf(voice);
        // What is heard a hundred times must not be the same each time.
        if (!voice.Source.loop) voice.Sounding.Pitch = (float)((chance.NextDouble() * 2 - 1) * voice.Clip.Recipe.Vary / 12);
        voice.Sounding.Play();
        voice.Source.HasBegun();
    }

    void End(int index)
    {
        voices[index].Sounding?.Dispose();
        voices.RemoveAt(index);
    }
}
