/*
 * Reads the options, finds the recipes, renders them one after another and prints a table row for
 * each as it is done. Only then are the WAV files and sheets written, from the sounds that could
 * be rendered. The exit code is 2 when there is nothing to do, 1 when a recipe had a fault and 0
 * otherwise.
 */
using System.Diagnostics;
using System.Globalization;
using Wuvi.Engine.Sound.Synthesis;
using Wuvi.Engine.Sound.Synthesis.Recipes;

namespace Wuvi.Tools.Sounds;

/// <summary>Renders sound recipes and shows what they are like, in numbers and pictures (see docs/sound.md).</summary>
static class Program
{
    static int Main(string[] arguments)
    {
        // Must come before the table is written, since its numbers follow the current culture;
        // otherwise some systems would print 0,50 for 0.50.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        if (Options.Parse(arguments) is not { } options)
        {
            Console.Error.WriteLine(Options.Usage);
            return 2;
        }

        var files = new RecipeFiles(options.Paths);
        if (files.Chosen.Count == 0)
        {
            Console.Error.WriteLine($"There are no recipes in {string.Join(", ", options.Paths)}.");
            return 2;
        }

        var table = new Table(Console.Out);
        var sounds = Render(files, options.Variant, table);
        if (options.WavFolder is { } folder) sounds.ForEach(sound => WavFile.Save(folder, sound));
        if (options.SheetPath is { } path) Sheet.SavePages(path, sounds);
        return table.Faulty > 0 ? 1 : 0;
    }

    static List<RenderedSound> Render(RecipeFiles files, int variant, Table table)
    {
        var sounds = new List<RenderedSound>();
        table.WriteHead();
        foreach (string file in files.Chosen)
        {
            try
            {
                var recipe = files.Read(file);
                var watch = Stopwatch.StartNew();
                // Arguments are evaluated from left to right, so Elapsed is read after the
                // rendering and measures it.
                var sound = new RenderedSound(recipe, Synth.Render(recipe, variant), watch.Elapsed);
                table.WriteRow(sound, RecipeFiles.ShelfOf(file));
                sounds.Add(sound);
            }
            catch (Exception fault) when (fault is RecipeException or IOException)
            {
                // A recipe that fails costs one line and counts as faulty, while the others are
                // still rendered.
                table.WriteError(file, fault.Message);
            }
        }
        table.WriteSum(sounds);
        return sounds;
    }
}
