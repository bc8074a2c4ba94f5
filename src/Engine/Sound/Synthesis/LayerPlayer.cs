using Wuvi.Engine.Sound.Synthesis.Measures;
using Wuvi.Engine.Sound.Synthesis.Sources;

namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Sounds a layer: source, filters, roughness, envelope; once, repeatedly, or all through a loop.</summary>
static class LayerPlayer
{
    /// <summary>What sounds hundreds of times shares a few renderings, so that rain and applause stay cheap.</summary>
    const int MostTakes = 14;

    const int ShortestClip = 64;

    /// <summary>What repeats with a "random" above this has no beat any more: each time may change places with the next.</summary>
    const double LikeRain = 0.9;

    /// <summary>Adds a layer to the sound, so many semitones higher than the layer is written.</summary>
    public static void Play(SoundLayer layer, double shift, Mixdown mixdown, SoundRandom random)
    {
        float[] clip;
        if (layer.Repeat is { } repeat) clip = Repeated(layer, repeat, shift, mixdown.LoopLength, random);
        else if (mixdown.IsLoop && layer is { Seconds: 0, At: 0, IsStruck: false })
            clip = Endless(layer, Samples.Ratio(shift), mixdown.LoopLength, random);
        else clip = Once(layer, Samples.Ratio(shift), layer.Seconds, random);

        // What repeats begins with the silence before its first time.
        mixdown.Add(clip, layer.Repeat == null ? layer.At : 0, GainOf(layer, clip));
    }

    /// <summary>One sounding at a multiple of the layer's pitch. With 0 seconds it lasts as long as is natural for it.</summary>
    public static float[] Once(SoundLayer layer, double pitchRatio, double seconds, SoundRandom random)
    {
        if (seconds <= 0) seconds = NaturalSeconds(layer, pitchRatio);
        var samples = new float[Math.Max(ShortestClip, Samples.In(seconds))];
        Fill(samples, new Sounding(layer, pitchRatio, seconds, IsLoop: false), random);
        Envelope.Apply(samples, layer, seconds);
        return samples;
    }

    /// <summary>The factor for a layer's clip. All layers are made equally loud before their "db" counts.</summary>
    public static double GainOf(SoundLayer layer, float[] clip) => Samples.Gain(layer.Db) * Loudness.EveningGain(clip);

    /// <summary>A layer that fills a loop. It sounds on past the loop's end, and that piece is blended into the start.</summary>
    static float[] Endless(SoundLayer layer, double pitchRatio, int loopLength, SoundRandom random)
    {
        int overlap = Math.Min(loopLength / 4, Synth.Rate / 2);
        var samples = new float[loopLength + overlap];
        Fill(samples, new Sounding(layer, pitchRatio, Samples.Seconds(loopLength), IsLoop: true), random);

        // A tone meets itself in phase and adds up by amplitude; noise and voices add up by power.
        bool isInPhase = layer.Source == LayerSource.Tone;
        for (int i = 0; i < overlap; i++)
        {
            float share = i / (float)overlap;
            float rising = isInPhase ? share : MathF.Sin(share * MathF.PI / 2);
            float falling = isInPhase ? 1 - share : MathF.Cos(share * MathF.PI / 2);
            samples[i] = samples[i] * rising + samples[loopLength + i] * falling;
        }
        return samples[..loopLength];
    }

    static float[] Repeated(SoundLayer layer, Repetition repeat, double shift, int loopLength, SoundRandom random)
    {
        int mostTakes = repeat.PitchStep != 0 ? repeat.Times : Math.Min(repeat.Times, MostTakes);
        var takes = new List<float[]>();
        var all = new Mixdown(loopLength);
        double beat = layer.At;
        double gap = FirstGap(layer, repeat, loopLength);
        for (int time = 0; time < repeat.Times; time++)
        {
            if (time < mostTakes) takes.Add(Take(layer, repeat, time, shift, random));
            float[] take = time < mostTakes ? takes[time] : random.OneOf(takes);
            double spread = repeat.Irregularity > LikeRain ? 2 : 0.5;
            double second = beat + random.Signed() * repeat.Irregularity * gap * spread;
            double db = repeat.DbStep * time + repeat.DbSpread * random.Signed();
            all.Add(take, all.IsLoop ? second : Math.Max(0, second), Samples.Gain(db));
            beat += gap;
            gap *= repeat.Slowing;
        }
        return all.Result();
    }

    /// <summary>A repeating layer as it sounds one time, the first being 0.</summary>
    static float[] Take(SoundLayer layer, Repetition repeat, int time, double shift, SoundRandom random)
    {
        double semitones = shift + repeat.PitchStep * time + repeat.PitchSpread * random.Signed();
        return Once(layer, Samples.Ratio(semitones), layer.Seconds, random);
    }

    /// <summary>Seconds from the first time to the second.</summary>
    static double FirstGap(SoundLayer layer, Repetition repeat, int loopLength)
    {
        if (repeat.Every > 0) return repeat.Every;
        if (loopLength > 0) return Samples.Seconds(loopLength) / repeat.Times;
        return layer.Seconds > 0 ? layer.Seconds : 0.1;
    }

    static double NaturalSeconds(SoundLayer layer, double pitchRatio) => layer switch
    {
        { EnvelopeTimes: { } times } => times.Attack + times.Hold + times.Release,
        { Source: LayerSource.Hit } => HitSource.NaturalSeconds(layer, pitchRatio),
        { Source: LayerSource.Pluck } => 0.3 + 1.5 * layer.Ring,
        { Source: LayerSource.Voice } => VoiceSource.NaturalSeconds(layer.Kind),
        { EnvelopeName: "hit" } => 0.15,
        _ => 0.4,
    };

    static void Fill(float[] samples, Sounding sounding, SoundRandom random)
    {
        switch (sounding.Layer.Source)
        {
            case LayerSource.Hit: HitSource.Fill(samples, sounding, random); break;
            case LayerSource.Pluck: PluckSource.Fill(samples, sounding, random); break;
            case LayerSource.Tone: ToneSource.Fill(samples, sounding); break;
            case LayerSource.Noise: NoiseSource.Fill(samples, sounding.Layer.Kind, random); break;
            case LayerSource.Voice: VoiceSource.Fill(samples, sounding, random); break;
        }
        LayerFilters.Apply(samples, sounding);
        VolumeMotion.Apply(samples, sounding, random);
    }
}
