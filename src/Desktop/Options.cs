/*
 * Turns the command line into one unchangeable set of options, and defines the exception for
 * mistakes that the user can put right. Parse takes the words from a queue one by one, and an
 * option that needs a value takes the next word as well. Each option yields a changed copy of the
 * record. An unknown word or a missing value ends the parsing with a UsageException that points to
 * --help. Whether the options make sense together is not checked here.
 */
using Wuvi.Playing;

namespace Wuvi.Desktop;

/// <summary>Something that whoever started the program must put right; it is told in one line.</summary>
public sealed class UsageException(string what) : Exception(what)
{
    /// <summary>Another Wuvi has the folder, and nothing is wrong.</summary>
    public bool IsOpenAlready { get; init; }
}

/// <summary>
/// The setters are private, so only code inside this type, such as Parse, can fill in a value;
/// others read.
/// </summary>
sealed record Options
{
    /// <summary>
    /// A constant built from another, so Script.Steps must stay a constant string too. A brace in
    /// this text would open an insertion.
    /// </summary>
    public const string Help = $"""
        Wuvi, a pretend-play town.

        ./play [options]
          --scene NAME   begin in this scene, such as apartment/kitchen
          --world NAME   --tour and --measure visit only this package's or world's scenes, such as workshop or Apartment
          --window       in a window instead of the whole screen (F11 changes that, and is remembered)
          --data DIR     keep the saves here
          --example      with everything around the play switched on, from a small server on this machine (docs/services.md)
          --package NAME fetch this package, such as the example's picnic, and begin in its first scene
          --shot FILE    draw one picture of the scene as a PNG, then quit
          --tour DIR     leave a picture of every view of every scene there, then quit
          --street FILE  draw the whole street as one PNG, and say what each house is, then quit
          --strip FILE   draw film strips of people as PNGs, then quit. Names have commas between them and may end in *:
            --clips NAMES    clips, or lists such as dance (all)
            --people NAMES   (ana,mia)
            --outfits NAMES  a row for each of these in place of one for each clip
          --measure      print the figures of the budgets, then quit
          --homeless     list the components that only the workshop uses, then quit
          --do STEPS     play these steps, to be watched or before --shot:
                         {Script.Steps}
          --keys         keys for builders: F1 shapes and names (at once in a --shot), F2 frame times, F5 reload the content
          --reference [NAME]   print the components that content can name, with their fields: all, one (IOChair) or a folder's (Kit.Bath);
                         with any other word (umbrella) those that have to do with it
          --help         this text

        --shot, --tour, --measure and --do leave your saves alone, unless --data names them.
        """;

    /// <summary>
    /// Null when the option was not given; so it is for each text option here but Clips and People.
    /// </summary>
    public string? Scene { get; private init; }

    public string? World { get; private init; }

    public string? Data { get; private init; }

    public string? Shot { get; private init; }

    public string? Tour { get; private init; }

    public string? Street { get; private init; }

    public string? Strip { get; private init; }

    /// <summary>
    /// This and People have defaults, so a reader cannot tell whether the user typed them.
    /// </summary>
    public string Clips { get; private init; } = "*";

    public string People { get; private init; } = "ana,mia";

    public string? Outfits { get; private init; }

    /// <summary>
    /// Null is more than empty here: a shot without steps waits for the scene's best moment before
    /// it is drawn, and one with steps does not.
    /// </summary>
    public string? Steps { get; private init; }

    /// <summary>What to ask the reference for: a component, a folder or any other word; empty for all.</summary>
    public string? Reference { get; private init; }

    public bool Measure { get; private init; }

    public bool Homeless { get; private init; }

    public bool Window { get; private init; }

    public string? Package { get; private init; }

    public bool Example { get; private init; }

    public bool Keys { get; private init; }

    /// <summary>
    /// Does not cut the parsing short, so a wrong word after --help is still refused.
    /// </summary>
    public bool ShowHelp { get; private init; }

    /// <summary>
    /// Without arguments this gives the defaults. When an option comes twice, the later one wins:
    /// "--scene a --scene b" begins in b.
    /// </summary>
    public static Options Parse(string[] arguments)
    {
        var options = new Options();
        var words = new Queue<string>(arguments);
        while (words.TryDequeue(out string? word))
        {
            // Takes the next word off the queue, so that it is not read as an option itself.
            // Nothing, an empty word or one that starts with two dashes is refused: "--shot
            // --keys" fails and names --shot. A single dash passes, as in "-5".
            string Value() => words.TryDequeue(out string? value) && value != "" && !value.StartsWith("--")
                ? value
                : throw new UsageException($"{word} needs a value; see --help");
            // Only --reference may stand without a value. It looks at the next word without taking
            // it: "--reference IOChair" asks for that one, while "--reference --keys" asks for
            // all, as an empty text, and leaves --keys for the next round. Null would mean that no
            // reference was asked for.
            options = word switch
            {
                "--scene" => options with { Scene = Value() },
                "--world" => options with { World = Value() },
                "--data" => options with { Data = Value() },
                "--shot" => options with { Shot = Value() },
                "--tour" => options with { Tour = Value() },
                "--street" => options with { Street = Value() },
                "--strip" => options with { Strip = Value() },
                "--clips" => options with { Clips = Value() },
                "--people" => options with { People = Value() },
                "--outfits" => options with { Outfits = Value() },
                "--do" => options with { Steps = Value() },
                "--reference" => options with { Reference = words.TryPeek(out string? next) && !next.StartsWith('-') ? Value() : "" },
                "--measure" => options with { Measure = true },
                "--homeless" => options with { Homeless = true },
                "--window" => options with { Window = true },
                "--package" => options with { Package = Value() },
                "--example" => options with { Example = true },
                "--keys" => options with { Keys = true },
                "--help" or "-h" => options with { ShowHelp = true },
                _ => throw new UsageException($"unknown argument \"{word}\"; see --help"),
            };
        }
        return options;
    }
}
