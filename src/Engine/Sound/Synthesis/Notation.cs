/*
 * Turns a written line of music into timed notes. Read cuts the line into words and moves a
 * running beat forward by the length of each note or rest, while Hertz gives the pitches and
 * Length the written lengths. A bar line adds no time and only checks where the beat stands.
 * Whatever can't be read ends in a RecipeException.
 */
using System.Globalization;

namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>How notes are written: "C4 E4:2 - C4+G4:0.5 x! |".</summary>
static class Notation
{
    /// <summary>Thirds of a beat are written as 0.333, so sums are never exact.</summary>
    public const double BeatTolerance = 0.01;

    /// <summary>
    /// The index of a letter is its distance from C in semitones: C is 0, E 4, F 5, A 9 and B 11.
    /// The spaces stand for the notes between, so they must stay.
    /// </summary>
    const string Semitones = "C D EF G A B";

    public static string[] Words(string text) => text.Split([' ', '\n', '\t'], StringSplitOptions.RemoveEmptyEntries);

    /// <summary>"A4" is 440 Hz; "C#5" and "Db5" are the same note.</summary>
    public static double Hertz(string note)
    {
        if (note is [>= 'A' and <= 'G', var second, ..])
        {
            int accidental = second switch { '#' => 1, 'b' => -1, _ => 0 };
            // May leave 0 to 11: "Cb4" gives -1, which the power below turns into the same pitch
            // as "B3".
            int semitone = Semitones.IndexOf(note[0]) + accidental;
            // Exactly one digit must be left after the letter and accidental, so "C" and "C10"
            // fail. For "C4" the exponent is (0 - 9) / 12 + 4 - 4 = -0.75, about 261.6 Hz.
            if (note[(accidental == 0 ? 1 : 2)..] is [>= '0' and <= '9' and var octave])
                return 440 * Math.Pow(2, (semitone - 9) / 12.0 + (octave - '0') - 4);
        }
        throw new RecipeException($"\"{note}\" is no note (write C4, F#5, Bb3)");
    }

    /// <summary>The notes of a line, and how many beats it lasts with its rests.</summary>
    public static (List<TuneNote> Notes, double Beats) Read(string text, double usualBeats, double beatsPerBar, string where)
    {
        var notes = new List<TuneNote>();
        double beat = 0;
        foreach (string word in Words(text))
        {
            if (word == "|")
            {
                double intoBar = beat % beatsPerBar;
                // Measures to the nearer bar line, as sums may fall short: with 4 beats to a bar,
                // 3.999 is 0.001 away, not 3.999.
                if (Math.Min(intoBar, beatsPerBar - intoBar) > BeatTolerance)
                    throw new RecipeException($"{where}: a bar line stands at beat {beat}, not at a multiple of {beatsPerBar}");
                continue;
            }

            // The accent comes after the length, as in "C4:2!", and is cut off before the split so
            // that "2" can be parsed.
            double accent = word[^1] switch { '!' => 3, '?' => -5, _ => 0 };
            string[] pieces = (accent == 0 ? word : word[..^1]).Split(':', 2);
            double beats = pieces.Length == 1 ? usualBeats : Length(pieces[1], where);
            // A rest adds no note but still takes its beats below.
            if (pieces[0] != "-")
                notes.Add(new(beat, beats, pieces[0] == "x" ? [0] : [.. pieces[0].Split('+').Select(Hertz)], accent));
            beat += beats;
        }
        return (notes, beat);
    }

    /// <summary>
    /// The invariant culture keeps the point in "0.5" a decimal point on any machine. Zero and
    /// negative lengths are refused, so a written length moves the beat forward.
    /// </summary>
    static double Length(string text, string where) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out double beats) && beats is > 0 and <= 64
            ? beats
            : throw new RecipeException($"{where}: \"{text}\" is no length for a note");
}
