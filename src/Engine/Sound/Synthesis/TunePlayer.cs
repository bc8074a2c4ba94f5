namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Plays a tune through once, a little unevenly, as people do.</summary>
internal sealed class TunePlayer(Tune tune, double shift, bool isLoop, SoundRandom random)
{
    private const double DownbeatDb = 0.8;
    private const double ChordDb = 3;

    private readonly double beatSeconds = 60 / tune.Bpm;

    /// <summary>Two takes of each note are kept, so that repeated notes do not sound like a machine.</summary>
    private readonly Dictionary<(TuneTrack Track, int Pitch, int Length, bool Second), float[]> takes = [];

    public float[] Play()
    {
        double seconds = tune.Order.Sum(part => part.Beats) * beatSeconds;
        var mixdown = new Mixdown(isLoop ? (int)Math.Round(seconds * Synth.Rate) : 0);
        double partBegins = 0;
        foreach (var part in tune.Order)
        {
            foreach (var (track, note) in part.Notes)
                PlayNote(mixdown, track, note, partBegins);
            partBegins += part.Beats;
        }
        return mixdown.Result();
    }

    private void PlayNote(Mixdown mixdown, TuneTrack track, TuneNote note, double partBegins)
    {
        bool isOffbeat = Math.Abs(note.Beat - Math.Floor(note.Beat) - 0.5) < Notation.BeatTolerance;
        double beat = isOffbeat ? note.Beat + tune.Swing / 6 : note.Beat;
        double db = track.Db + note.Db + (note.Beat % tune.BeatsPerBar == 0 ? DownbeatDb : 0) + 1.2 * tune.Human * random.Signed();
        double gain = Samples.Gain(note.Pitches.Length > 1 ? db - ChordDb : db);
        double strum = 0;
        foreach (double hertz in note.Pitches)
        {
            float[] take = Take(track, hertz, note.Beats);

            // Only in a loop can the first note come early.
            double late = 0.007 * tune.Human * (random.Signed() + (isLoop ? 0 : 1));
            mixdown.Add(take, (partBegins + beat) * beatSeconds + late + strum, gain);
            strum += 0.012 * tune.Human;
        }
    }

    private float[] Take(TuneTrack track, double hertz, double beats)
    {
        var key = (track, (int)(hertz * 100), (int)(beats * 960), random.Coin());
        if (!takes.TryGetValue(key, out float[]? take))
        {
            take = Record(track.Sound, hertz * Samples.Ratio(shift), beats * beatSeconds * track.Gate);
            takes[key] = take;
        }
        return take;
    }

    private float[] Record(SoundLayer[] sound, double hertz, double heldSeconds)
    {
        var mixdown = new Mixdown();
        foreach (var layer in sound)
        {
            double seconds = layer.Seconds > 0 || layer.RingsOut ? layer.Seconds : heldSeconds;
            float[] clip = LayerPlayer.Once(layer, PitchRatio(layer, sound[0], hertz), seconds, random);
            mixdown.Add(clip, layer.At, Samples.Gain(layer.Db) * Loudness.EveningGain(clip));
        }
        return mixdown.Result();
    }

    /// <summary>The first layer plays the written note, and so do struck ones without a pitch; the others keep their distance.</summary>
    private static double PitchRatio(SoundLayer layer, SoundLayer first, double hertz)
    {
        if (hertz <= 0 || layer.Source == LayerSource.Noise)
            return 1;
        return hertz / (layer is { IsStruck: true, Pitch: null } ? layer : first).StartHz;
    }
}
