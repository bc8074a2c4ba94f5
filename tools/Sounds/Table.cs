/*
 * Prints the head, then a row or an error for each recipe, and last the sum. Two things are
 * carried from row to row: the count of faulty recipes, which also decides the program's exit
 * code, and the keys already taken. One Table must therefore serve the whole run, and WriteSum
 * belongs after all rows.
 */
using Wuvi.Engine.Sound.Synthesis.Measures;
using Wuvi.Engine.Sound.Synthesis.Recipes;

namespace Wuvi.Tools.Sounds;

/// <summary>Prints a line of measures and faults for each sound.</summary>
sealed class Table(TextWriter output)
{
    /// <summary>
    /// The first recipe to use a key on a shelf stays its owner here.
    /// </summary>
    readonly Dictionary<(string Shelf, string Key), string> recipesByKey = [];

    /// <summary>How many recipes had a fault or could not be read.</summary>
    public int Faulty { get; private set; }

    public void WriteHead() =>
        output.WriteLine($"{"name",-26} level      sec   peak    rms   loud centroid bass% air%  start   end  seam   ms  faults");

    public void WriteRow(RenderedSound sound, string shelf)
    {
        var recipe = sound.Recipe;
        var clip = new SoundMeasures(recipe, sound.Samples);
        // Filling the array runs ClaimKeys to its end, which is what records this recipe's keys
        // for later rows.
        string[] faults = [.. SoundFaults.Of(recipe, clip), .. ClaimKeys(recipe, shelf)];
        // Counts the recipe once, however many faults it has.
        if (faults.Length > 0) Faulty++;

        string levels = $"{clip.Seconds,5:0.00} {clip.PeakDb,6:0.0} {clip.RmsDb,6:0.0} {clip.LoudnessDb,6:0.0}";
        string timbre = $"{clip.Timbre.CentroidHz,8:0} {clip.Timbre.Bass * 100,5:0} {clip.Timbre.Air * 100,4:0}";
        // A loop is judged by its seam and other clips by their start and end; dashes fill the
        // rest so that the columns stay aligned.
        string ends = recipe.Loop ? $"     -     - {clip.Seam,5:0.0}" : $"{clip.StartDb,6:0}{clip.EndDb,6:0}     -";
        string time = $"{sound.RenderTime.TotalMilliseconds,4:0}";
        output.WriteLine($"{recipe.Name,-26} {recipe.Level.Name,-8} {levels} {timbre} {ends} {time}  {string.Join(' ', faults)}");
    }

    public void WriteError(string file, string message)
    {
        output.WriteLine($"ERROR {file}: {message}");
        Faulty++;
    }

    public void WriteSum(IReadOnlyList<RenderedSound> sounds)
    {
        double seconds = sounds.Sum(sound => sound.Seconds);
        double milliseconds = sounds.Sum(sound => sound.RenderTime.TotalMilliseconds);
        // Recipes that could not be read are missing from the clips but included in the faults.
        output.WriteLine($"{sounds.Count} clips, {seconds:0} s of sound in {milliseconds:0} ms; {Faulty} with faults");
    }

    /// <summary>Gives a fault for each key that another recipe of its shelf has already.</summary>
    IEnumerable<string> ClaimKeys(Recipe recipe, string shelf)
    {
        foreach (string key in recipe.Keys)
        {
            // With three recipes on one key, the second and third both name the first, which
            // itself gets no fault.
            if (!recipesByKey.TryAdd((shelf, key), recipe.Name))
                yield return $"KEY \"{key}\" ALSO IN {recipesByKey[(shelf, key)]}";
        }
    }
}
