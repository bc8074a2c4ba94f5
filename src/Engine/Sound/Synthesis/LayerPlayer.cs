namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Sounds a layer: source, filters, roughness, envelope; once, repeatedly, or all through a loop.</summary>
static class LayerPlayer
{
    /// <summary>Many grains share a few renderings, so that rain and applause stay cheap.</summary>
    const int MostTakes = 14;

    const int ShortestClip = 64;

    public static void Play(SoundLayer layer, double shift, Mixdown mixdown, SoundRandom random)
    {
        float[] clip;
        if (layer.Repeat is { } repeat) clip = Repeated(layer, repeat, shift, mixdown.LoopLength, random);
        else if (mixdown.IsLoop && layer is { Seconds: 0, At: 0, IsStruck: false })
            clip = Endless(layer, Samples.Ratio(shift), mixdown.LoopLength, random);
        else clip = Once(layer, Samples.Ratio(shift), layer.Seconds, random);
        mixdown.Add(clip, layer.Repeat == null ? layer.At : 0, Samples.Gain(layer.Db) * Loudness.EveningGain(clip));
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

    /// <summary>Sounds on past the loop's end and blends that piece into the start.</summary>
    static float[] Endless(SoundLayer layer, double pitchRatio, int loopLength, SoundRandom random)
    {
        int overlap = Math.Min(loopLength / 4, Synth.Rate / 2);
        var samples = new float[loopLength + overlap];
        Fill(samples, new Sounding(layer, pitchRatio, Samples.Seconds(loopLength), IsLoop: true), random);

        // A tone meets itself in phase and adds up by amplitude; noise and voices add up by power.
        bool inPhase = layer.Source == LayerSource.Tone;
        for (int i = 0; i < overlap; i++)
        {
            float part = i / (float)overlap;
            float rising = inPhase ? part : MathF.Sin(part * MathF.PI / 2);
            float falling = inPhase ? 1 - part : MathF.Cos(part * MathF.PI / 2);
            samples[i] = samples[i] * rising + samples[loopLength + i] * falling;
        }
        return samples[..loopLength];
    }

    static float[] Repeated(SoundLayer layer, Repetition repeat, double shift, int loopLength, SoundRandom random)
    {
        var takes = new float[repeat.PitchStep != 0 ? repeat.Times : Math.Min(repeat.Times, MostTakes)][];
        var grains = new Mixdown(loopLength);
        double beat = layer.At;
        double gap = FirstGap(layer, repeat, loopLength);
        for (int i = 0; i < repeat.Times; i++)
        {
            if (i < takes.Length)
            {
                double semitones = shift + repeat.PitchStep * i + repeat.PitchSpread * random.Signed();
                takes[i] = Once(layer, Samples.Ratio(semitones), layer.Seconds, random);
            }
            float[] take = takes[i < takes.Length ? i : (int)(random.Unit() * takes.Length) % takes.Length];
            double second = beat + random.Signed() * repeat.Irregularity * gap * (repeat.Irregularity > 0.9 ? 2 : 0.5);
            double db = repeat.DbStep * i + repeat.DbSpread * random.Signed();
            grains.Add(take, grains.IsLoop ? second : Math.Max(0, second), Samples.Gain(db));
            beat += gap;
            gap *= repeat.Slowing;
        }
        return grains.Result();
    }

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
