namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Plays a tune through once, a little unevenly, as people do.</summary>
sealed class TunePlayer(Tune tune, double shift, bool isLoop, SoundRandom random)
{
    const double DownbeatDb = 0.8;
    const double ChordDb = 3;
    const double UsualRing = 2;

    readonly double beatSeconds = 60 / tune.Bpm;

    /// <summary>One pitch of a note, at its time. Each has two takes, so that repeated notes do not sound like a machine.</summary>
    sealed record Stroke(TuneTrack Track, double Hertz, double Beats, bool IsSecondTake, double Second, double Gain);

    public float[] Play()
    {
        double seconds = tune.Order.Sum(part => part.Beats) * beatSeconds;
        var mixdown = new Mixdown(isLoop ? (int)Math.Round(seconds * Synth.Rate) : 0, Samples.In(seconds + UsualRing));
        var strokes = new List<Stroke>();
        double partBegins = 0;
        foreach (var part in tune.Order)
        {
            foreach (var (track, note) in part.Notes) strokes.AddRange(StrokesOf(track, note, partBegins));
            partBegins += part.Beats;
        }

        // Take by take: kept all together, they would need several times the memory of the tune.
        foreach (var alike in strokes.GroupBy(one => (one.Track, (int)(one.Hertz * 100), (int)(one.Beats * 960), one.IsSecondTake)))
        {
            var first = alike.First();
            float[] take = Record(first.Track.Sound, first.Hertz * Samples.Ratio(shift), first.Beats * beatSeconds * first.Track.Gate);
            foreach (var stroke in alike) mixdown.Add(take, stroke.Second, stroke.Gain);
        }
        return mixdown.Result();
    }

    IEnumerable<Stroke> StrokesOf(TuneTrack track, TuneNote note, double partBegins)
    {
        bool isOffbeat = Math.Abs(note.Beat - Math.Floor(note.Beat) - 0.5) < Notation.BeatTolerance;
        double beat = isOffbeat ? note.Beat + tune.Swing / 6 : note.Beat;
        double db = track.Db + note.Db + (note.Beat % tune.BeatsPerBar == 0 ? DownbeatDb : 0) + 1.2 * tune.Human * random.Signed();
        double gain = Samples.Gain(note.Pitches.Length > 1 ? db - ChordDb : db);
        double strum = 0;
        foreach (double hertz in note.Pitches)
        {
            // Only in a loop do notes come early, and never the first: its attack would lie across the seam.
            double late = 0.007 * tune.Human * (random.Signed() + (isLoop ? 0 : 1));
            double second = Math.Abs((partBegins + beat) * beatSeconds + late) + strum;
            yield return new(track, hertz, note.Beats, random.Coin(), second, gain);
            strum += 0.012 * tune.Human;
        }
    }

    float[] Record(SoundLayer[] sound, double hertz, double heldSeconds)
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
    static double PitchRatio(SoundLayer layer, SoundLayer first, double hertz)
    {
        if (hertz <= 0 || layer.Source == LayerSource.Noise) return 1;
        return hertz / (layer is { IsStruck: true, Pitch: null } ? layer : first).StartHz;
    }
}
