using System.Globalization;

namespace Wuvi.Engine.Sound.Synthesis.Recipes;

/// <summary>How notes are written: "C4 E4:2 - C4+G4:0.5 x! |".</summary>
static class Notation
{
    /// <summary>Thirds of a beat are written as 0.333, so sums are never exact.</summary>
    public const double BeatTolerance = 0.01;

    /// <summary>Each note stands as many places from the start as it is semitones above C.</summary>
    const string Semitones = "C D EF G A B";

    /// <summary>"A4", by which all other notes are tuned.</summary>
    const double ConcertPitchHz = 440;

    const double LoudNoteDb = 3, SoftNoteDb = -5;

    const double MostBeats = 64;

    public static string[] Words(string text) => text.Split([' ', '\n', '\t'], StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The frequency of a note: "A4" is 440 Hz; "C#5" and "Db5" are the same note.</summary>
    public static double Hertz(string note)
    {
        if (note is [>= 'A' and <= 'G', var second, ..])
        {
            int accidental = second switch { '#' => 1, 'b' => -1, _ => 0 };
            int semitonesAboveA = Semitones.IndexOf(note[0]) + accidental - Semitones.IndexOf('A');
            if (note[(accidental == 0 ? 1 : 2)..] is [>= '0' and <= '9' and var octave])
                return ConcertPitchHz * Math.Pow(2, semitonesAboveA / 12.0 + (octave - '0') - 4);
        }
        throw new RecipeException($"\"{note}\" is no note (write C4, F#5, Bb3)");
    }

    /// <summary>The notes of a line, and how many beats it lasts with its rests.</summary>
    /// <param name="text">The line.</param>
    /// <param name="usualBeats">The length of a note that names none.</param>
    /// <param name="beatsPerBar">How far apart the bar lines must stand.</param>
    /// <param name="where">What a mistake's message calls the line.</param>
    public static (List<TuneNote> Notes, double Beats) Read(string text, double usualBeats, double beatsPerBar, string where)
    {
        var notes = new List<TuneNote>();
        double beat = 0;
        foreach (string word in Words(text))
        {
            if (word == "|")
            {
                CheckBarLine(beat, beatsPerBar, where);
                continue;
            }
            double accentDb = word[^1] switch { '!' => LoudNoteDb, '?' => SoftNoteDb, _ => 0 };
            string[] pitchesAndLength = (accentDb == 0 ? word : word[..^1]).Split(':', 2);
            double beats = pitchesAndLength.Length == 1 ? usualBeats : ReadLength(pitchesAndLength[1], where);
            if (pitchesAndLength[0] != "-") notes.Add(new(beat, beats, ReadPitches(pitchesAndLength[0]), accentDb));
            beat += beats;
        }
        return (notes, beat);
    }

    static void CheckBarLine(double beat, double beatsPerBar, string where)
    {
        double intoBar = beat % beatsPerBar;
        if (Math.Min(intoBar, beatsPerBar - intoBar) > BeatTolerance)
            throw new RecipeException($"{where}: a bar line stands at beat {beat}, not at a multiple of {beatsPerBar}");
    }

    /// <summary>The frequencies of a note or chord; "x" is the sound's own pitch, 0.</summary>
    static double[] ReadPitches(string text) => text == "x" ? [0] : [.. text.Split('+').Select(Hertz)];

    static double ReadLength(string text, string where) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out double beats) && beats is > 0 and <= MostBeats
            ? beats
            : throw new RecipeException($"{where}: \"{text}\" is no length for a note");
}
