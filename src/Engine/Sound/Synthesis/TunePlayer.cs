using Wuvi.Engine.Sound.Synthesis.Recipes;

namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Plays a tune through once, a little unevenly, as people do.</summary>
sealed class TunePlayer(Tune tune, double shift, bool isLoop, SoundRandom random)
{
    /// <summary>The first note of a bar is so much louder.</summary>
    const double DownbeatDb = 0.8;

    /// <summary>Each note of a chord is so much softer than a note that sounds alone.</summary>
    const double ChordDb = 3;

    /// <summary>How unevenly notes are struck and timed, and how far apart the notes of a chord come, when "human" is 1.</summary>
    const double UnevenDb = 1.2, UnevenSeconds = 0.007, StrumSeconds = 0.012;

    /// <summary>For how many seconds the last notes mostly ring on.</summary>
    const double UsualRing = 2;

    readonly double beatSeconds = 60 / tune.Bpm;

    /// <summary>One pitch of a note, at its time. Each has two takes, so that repeated notes do not sound like a machine.</summary>
    sealed record Stroke(TuneTrack Track, double Hertz, double Beats, bool IsSecondTake, double Second, double Gain)
    {
        /// <summary>Strokes with the same sound share one rendering.</summary>
        public object Sound => (Track, (int)(Hertz * 100), (int)(Beats * 960), IsSecondTake);
    }

    public float[] Play()
    {
        double seconds = tune.Order.Sum(part => part.Beats) * beatSeconds;
        var mixdown = new Mixdown(isLoop ? (int)Math.Round(seconds * Synth.Rate) : 0, Samples.In(seconds + UsualRing));

        // Sound by sound: kept all together, they would need several times the memory of the tune.
        foreach (var alike in Strokes().GroupBy(stroke => stroke.Sound))
        {
            float[] take = Record(alike.First());
            foreach (var stroke in alike) mixdown.Add(take, stroke.Second, stroke.Gain);
        }
        return mixdown.Result();
    }

    List<Stroke> Strokes()
    {
        var strokes = new List<Stroke>();
        double partBegins = 0;
        foreach (var part in tune.Order)
        {
            foreach (var (track, note) in part.Notes) strokes.AddRange(StrokesOf(track, note, partBegins));
            partBegins += part.Beats;
        }
        return strokes;
    }

    IEnumerable<Stroke> StrokesOf(TuneTrack track, TuneNote note, double partBegins)
    {
        double beat = partBegins + Swung(note.Beat);
        double gain = Samples.Gain(StrengthOf(track, note));
        double strum = 0;
        foreach (double hertz in note.Pitches)
        {
            // Only in a loop do notes come early, and never the first: its attack would lie across the seam.
            double late = UnevenSeconds * tune.Human * (random.Signed() + (isLoop ? 0 : 1));
            double second = Math.Abs(beat * beatSeconds + late) + strum;
            yield return new(track, hertz, note.Beats, random.Coin(), second, gain);
            strum += StrumSeconds * tune.Human;
        }
    }

    /// <summary>The decibels of one pitch of a note.</summary>
    double StrengthOf(TuneTrack track, TuneNote note)
    {
        double downbeat = note.Beat % tune.BeatsPerBar == 0 ? DownbeatDb : 0;
        double db = track.Db + note.Db + downbeat + UnevenDb * tune.Human * random.Signed();
        return note.Pitches.Length > 1 ? db - ChordDb : db;
    }

    /// <summary>When a note comes that is written on a beat. With swing, those between two beats come late.</summary>
    double Swung(double beat)
    {
        bool isOffbeat = Math.Abs(beat - Math.Floor(beat) - 0.5) < Notation.BeatTolerance;
        return isOffbeat ? beat + tune.Swing / 6 : beat;
    }

    /// <summary>Renders the sound of a stroke, all its layers together.</summary>
    float[] Record(Stroke stroke)
    {
        var sound = stroke.Track.Sound;
        double hertz = stroke.Hertz * Samples.Ratio(shift);
        double heldSeconds = stroke.Beats * beatSeconds * stroke.Track.Gate;
        var mixdown = new Mixdown();
        foreach (var layer in sound)
        {
            double seconds = layer.Seconds > 0 || layer.RingsOut ? layer.Seconds : heldSeconds;
            float[] clip = LayerPlayer.Once(layer, PitchRatio(layer, sound[0], hertz), seconds, random);
            mixdown.Add(clip, layer.At, LayerPlayer.GainOf(layer, clip));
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
