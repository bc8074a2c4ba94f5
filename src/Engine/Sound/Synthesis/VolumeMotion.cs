namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Moves a layer's volume while it sounds: its "vol", "tremolo" and "flutter".</summary>
static class VolumeMotion
{
    public static void Apply(float[] samples, Sounding sounding, SoundRandom random)
    {
        var layer = sounding.Layer;
        if (layer is { Volume: null, Tremolo.Depth: 0, Flutter: null }) return;
        var flutter = layer.Flutter is { } wobble ? new Flutter(wobble, random) : null;
        float? reached = null;
        for (int start = 0; start < samples.Length; start += Synth.ControlStep)
        {
            float aim = RegularVolume(sounding, sounding.SecondOf(start)) * (flutter?.Next() ?? 1);
            float volume = reached ?? aim;
            float slope = (aim - volume) / Synth.ControlStep;
            foreach (ref float sample in Samples.StepAt(samples, start))
            {
                sample *= volume;
                volume += slope;
            }
            reached = aim;
        }
    }

    /// <summary>What "vol" and "tremolo" make of the volume at a second.</summary>
    static float RegularVolume(Sounding sounding, double second)
    {
        var tremolo = sounding.Layer.Tremolo;
        double dip = 0.5 + 0.5 * Math.Cos(2 * Math.PI * sounding.FittingRate(tremolo.Rate) * second);
        return (sounding.Layer.Volume?.At(second, sounding.Seconds) ?? 1) * (float)(1 - tremolo.Depth * dip);
    }

    /// <summary>Eases from one random volume to the next, one control step at a time.</summary>
    sealed class Flutter(Wobble wobble, SoundRandom random)
    {
        readonly int stepsPerSwing = Math.Max(1, (int)(Synth.Rate / wobble.Rate / Synth.ControlStep));
        int step;
        float from = 1, to = 1;

        public float Next()
        {
            if (step == 0) (from, to) = (to, 1 - (float)wobble.Depth * random.Unit());
            float share = step / (float)stepsPerSwing;
            step = (step + 1) % stepsPerSwing;
            return from + (to - from) * share * share * (3 - 2 * share);
        }
    }
}
