namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Finds what would make a sound unpleasant, without ears. docs/sound.md has the cure for each fault.</summary>
public static class SoundFaults
{
    const int MostClashesNamed = 8;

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
        var clashes = recipe.Tune is { } tune ? tune.Order.Distinct().SelectMany(part => Clashes(part, tune.BeatsPerBar)) : [];
        return [.. faults.Where(fault => fault.IsFound).Select(fault => fault.Name), .. clashes.Take(MostClashesNamed)];
    }

    /// <summary>Where notes a semitone apart, or an octave and a semitone, sound together: wrong notes, mostly.</summary>
    static IEnumerable<string> Clashes(TunePart part, double beatsPerBar)
    {
        var tones = (
            from played in part.Notes
            from hertz in played.Note.Pitches
            where hertz > 0
            select (Track: played.Track.Name, Begins: played.Note.Beat, Ends: played.Note.Beat + played.Note.Beats, Hertz: hertz)).ToList();
        foreach (var (index, one) in tones.Index())
        {
            foreach (var other in tones.Skip(index + 1))
            {
                double begins = Math.Max(one.Begins, other.Begins);
                double beatsTogether = Math.Min(one.Ends, other.Ends) - begins;
                if (beatsTogether <= 0.26 || Math.Round(Math.Abs(12 * Math.Log2(one.Hertz / other.Hertz))) is not (1 or 13))
                    continue;
                int bar = (int)(begins / beatsPerBar) + 1;
                yield return $"CLASH({part.Name}, bar {bar}, beat {begins % beatsPerBar + 1}: {one.Track}/{other.Track})";
            }
        }
    }
}
