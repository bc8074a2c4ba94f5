/*
 * Turns the arguments into paths and settings, or into null, upon which the caller prints Usage.
 * Words without "--" are paths, and each option takes the word after it as its value.
 */
namespace Wuvi.Tools.Sounds;

/// <summary>What the command line asks for.</summary>
sealed class Options
{
    public const string Usage = "Sounds FOLDER|X.sound.json ... [--sheet PICTURE.png] [--wav FOLDER] [--variant N]";

    public List<string> Paths { get; } = [];

    public string? SheetPath { get; private set; }

    public string? WavFolder { get; private set; }

    public int Variant { get; private set; }

    /// <summary>Null when the arguments make no sense.</summary>
    public static Options? Parse(string[] arguments)
    {
        var options = new Options();
        var rest = new Queue<string>(arguments);
        while (rest.TryDequeue(out string? argument))
        {
            // The value is taken before the option's name is looked at, so a last option without
            // one gives null. A repeated option keeps its last value.
            if (!argument.StartsWith("--", StringComparison.Ordinal)) options.Paths.Add(argument);
            else if (!rest.TryDequeue(out string? value)) return null;
            else if (argument == "--sheet") options.SheetPath = value;
            else if (argument == "--wav") options.WavFolder = value;
            else if (argument == "--variant" && int.TryParse(value, out int variant)) options.Variant = variant;
            else return null;
        }
        // Options alone are not enough: at least one path must be given.
        return options.Paths.Count > 0 ? options : null;
    }
}
