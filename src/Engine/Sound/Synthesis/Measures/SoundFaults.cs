using Wuvi.Engine.Sound.Synthesis.Recipes;

namespace Wuvi.Engine.Sound.Synthesis.Measures;

/// <summary>Finds what would make a sound unpleasant, without ears. docs/sound.md has the cure for each fault.</summary>
public static class SoundFaults
{
    const int MostClashesNamed = 8;

    /// <summary>Notes that sound together for a quarter of a beat at most pass by unnoticed.</summary>
    const double ShortestClash = 0.26;

    /// <summary>Renders the recipe and names its faults; a good sound has none.</summary>
    public static IReadOnlyList<string> Of(Recipe recipe) => Of(recipe, new SoundMeasures(recipe, Synth.Render(recipe)));

    /// <summary>Names the faults of a clip that is already rendered and measured; a good sound has none.</summary>
    public static IReadOnlyList<string> Of(Recipe recipe, SoundMeasures clip)
    {
        if (clip.IsSilent) return [];

        var level = recipe.Level;
        double tooLoudBy = clip.LoudnessDb - level.Loudness - recipe.Db;
        (string Name, bool IsFound)[] faults =
        [
            ("CLICK-AT-LOOP", recipe.Loop && clip.Seam > 6),
            ("CLICK-AT-START", !recipe.Loop && clip.StartDb > -50),
            ("CLICK-AT-END", !recipe.Loop && clip.EndDb > -50),
            ("LONG", !recipe.Loop && clip.Seconds > level.Longest),
            ("DC", clip.OffsetDb > -55),
            ("PEAK", clip.PeakDb > -5.5),
            ("QUIET", tooLoudBy < -3),
            ("LOUD", tooLoudBy > 3),
            ("HARSH", clip.Timbre.CentroidHz > level.HarshAbove || clip.Timbre.Air > 0.25),
            ("BASS-ONLY", clip.Timbre.Bass > 0.8),
            ("BEEP", clip.Timbre.BeepSeconds > 0.18),
        ];
        return [.. faults.Where(fault => fault.IsFound).Select(fault => fault.Name), .. Clashes(recipe.Tune).Take(MostClashesNamed)];
    }

    static IEnumerable<string> Clashes(Tune? tune) =>
        tune == null ? [] : tune.Order.Distinct().SelectMany(part => Clashes(part, tune.BeatsPerBar));

    /// <summary>Where notes a semitone apart, or an octave and a semitone, sound together: wrong notes, mostly.</summary>
    static IEnumerable<string> Clashes(TunePart part, double beatsPerBar)
    {
        var tones = part.Notes.SelectMany(played => TonesOf(played.Track, played.Note)).ToList();
        foreach (var (index, one) in tones.Index())
        {
            foreach (var other in tones.Skip(index + 1))
            {
                double begins = Math.Max(one.Begins, other.Begins);
                double beatsTogether = Math.Min(one.Ends, other.Ends) - begins;
                if (beatsTogether <= ShortestClash || SemitonesBetween(one, other) is not (1 or 13)) continue;
                int bar = (int)(begins / beatsPerBar) + 1;
                yield return $"CLASH({part.Name}, bar {bar}, beat {begins % beatsPerBar + 1}: {one.Track}/{other.Track})";
            }
        }
    }

    /// <summary>Each pitch of a note, but for a sound's own, which is no note.</summary>
    static IEnumerable<Tone> TonesOf(TuneTrack track, TuneNote note) =>
        note.Pitches.Where(hertz => hertz > 0).Select(hertz => new Tone(track.Name, note.Beat, note.Beat + note.Beats, hertz));

    static double SemitonesBetween(Tone one, Tone other) => Math.Round(Math.Abs(12 * Math.Log2(one.Hertz / other.Hertz)));

    /// <summary>One pitch that sounds from one beat to another.</summary>
    readonly record struct Tone(string Track, double Begins, double Ends, double Hertz);
}
