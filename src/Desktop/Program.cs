/*
 * Turns the command line into one run: help, a listing, a check, pictures, measurements, a
 * scripted town or a window to play in. Main parses the arguments and turns failures into a
 * message and an exit code. Run settles scenes and output folders before it opens a town, so that
 * a wrong name or folder fails early with a UsageException. One branch of its last chain runs, and
 * their order decides which option wins. ThisMachine is shared state: OpenExample replaces it, so
 * it has to come before the branches that read it.
 */
using Microsoft.Xna.Framework.Graphics;
using Wuvi.Engine.Host;
using Wuvi.Playing;
using Wuvi.Services;
using Wuvi.Services.Packages;
using Wuvi.Shell.Travel;

namespace Wuvi.Desktop;

static class Program
{
    /// <summary>
    /// BadUsage is for a UsageException alone, Failed for the other failures that Main knows;
    /// success is 0.
    /// </summary>
    const int Failed = 1, BadUsage = 2;

    /// <summary>What every town of this program finds around it. Only a session reads the settings that the game is shipped with.</summary>
    public static Surroundings ThisMachine { get; private set; } = new()
    {
        Language = Surroundings.LanguageOf(SystemLanguage.Codes),
        Memory = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20),
    };

    static int Main(string[] arguments)
    {
        Memory.SetUp();
        try
        {
            Run(Options.Parse(arguments));
            return 0;
        }
        catch (Exception failure)
        {
            bool isKnown = failure
                is UsageException or ContentException or PlayException or NoSuitableGraphicsDeviceException or DirectoryNotFoundException;
            if (isKnown) Console.Error.WriteLine("wuvi: " + failure.Message);
            // Scripts, which say what they want, would wait for ever before a box.
            if (arguments.Length == 0) FailedStart.Show(failure);
            // A bare throw keeps the stack trace, so the runtime reports an unknown failure in
            // full and neither exit code below is used.
            if (!isKnown) throw;
            return failure is UsageException ? BadUsage : Failed;
        }
    }

    static void Run(Options options)
    {
        // Help is answered before the content is loaded, so that it can be had even where loading
        // would throw.
        if (options.ShowHelp)
        {
            Console.WriteLine(Options.Help);
            return;
        }
        var content = Town.LoadContent();
        if (options.Homeless)
        {
            // The cut goes by length, so it counts on each component living under Wuvi:
            // Wuvi.Shell.Travel.X is printed as Shell.Travel.X.
            foreach (var component in new Survey.Usage(content).OnlyInWorkshop) Console.WriteLine(component.FullName!["Wuvi.".Length..]);
            return;
        }
        if (options.Reference is { } name)
        {
            Console.Write(new Reference(content, typeof(Program).Assembly).Of(name)
                ?? throw new UsageException($"there is no component \"{name}\", and none that has to do with it"));
            return;
        }
        List<string> scenes = [.. content.Files.All(AssetKind.Scene).Select(scene => scene.Guid)];
        string first = options.Scene ?? Town.FirstScene;
        // Checked against the full list, before a world or a scene narrows it, so that the message
        // can name every scene.
        if (!scenes.Contains(first)) throw new UsageException($"there is no scene \"{first}\"; there are: {string.Join(", ", scenes)}");
        if (options.World != null) scenes = ScenesOf(content, options);
        if (options.Scene != null) scenes = [first];
        // Null means that the option was not given, and the chain below goes by that. Missing
        // folders are made here, even in a run that only checks.
        string? data = options.Data == null ? null : ForSaves(options.Data);
        string? tour = options.Tour == null ? null : Writable(options.Tour);
        string? shot = options.Shot == null ? null : WritableFile(options.Shot);
        string? street = options.Street == null ? null : WritableFile(options.Street);
        string? strip = options.Strip == null ? null : WritableFile(options.Strip);
        // ./play asks this before it goes to the trouble of a virtual screen.
        if (Environment.GetEnvironmentVariable("WUVI_CHECK_ONLY") != null) return;

        using var example = options.Example ? OpenExample(content) : null;
        // A session holds its folder itself; scripts and pictures save into theirs too.
        bool isScripted = tour != null || shot != null || options.Steps != null;
        // Held until Run returns; without --data there is no folder to hold.
        using var held = isScripted && data != null ? FolderLock.Take(data) : null;
        // With --shot and --steps together Shoot gets the options, and Watch is not reached.
        if (options.Measure) new Measuring(content).Print(scenes, isWholeTown: options is { Scene: null, World: null });
        else if (tour != null) Pictures.Tour(content, scenes, tour, data);
        else if (street != null) Pictures.Street(content, street);
        else if (strip != null) Strips.Draw(content, options, strip);
        else if (shot != null) Pictures.Shoot(content, first, options, shot, data);
        else if (options.Steps != null) Watch(content, first, options.Steps, data);
        else Session.Play(content, options.Scene ?? SceneNames.Intro, options,
            data ?? ForSaves(UsualDataFolder + (options.Example ? " example" : "")));
    }

    /// <summary>Goes into the first scene of a package, once the town stands. Where that cannot be had, the log says why.</summary>
    public static TimedTask Visit(string package)
    {
        // Needs a standing town, for the steps read Town.Current. They wait for the download, then
        // for the end of any travel, so that the package's scene does not cut into a journey under
        // way.
        return PluginManager.Instance.Host.Run(Steps());

        IEnumerator<Wait> Steps()
        {
            var packages = new AssetManager(Town.Current.Surroundings.Services.Packages);
            yield return Wait.For(packages.DownloadOrLoadAssetBundle(package));
            yield return Wait.Until(() => !Town.Current.SceneBuilder.IsTravelling);
            packages.LoadSceneFromBundle();
        }
    }

    static ExampleServer OpenExample(ContentLibrary content)
    {
        var server = new ExampleServer(content.Files.Folder);
        server.Asked += request => Console.WriteLine($"{request.Method} {server.Address}/{request.Path} {request.Body}");
        // Towns opened from now on get the example's services. The caller owns the server and
        // disposes of it.
        ThisMachine = ThisMachine with { Services = server.Settings };
        return server;
    }

    /// <summary>The scenes of the world that "--world" names: those in its package, and those that say they belong to it.</summary>
    static List<string> ScenesOf(ContentLibrary content, Options options)
    {
        // Only --tour and --measure go through a list of scenes, so a world means nothing to the
        // rest.
        if (options is { Scene: not null } or { Measure: false, Tour: null })
            throw new UsageException("--world goes with --tour or --measure, and not with --scene");
        // A scene offers up to two names, its package and its "world". Hyphens and case do not
        // count, so "Old-Town" finds "oldtown".
        var scenes = content.Files.All(AssetKind.Scene)
            .SelectMany(scene => (string?[])[scene.Package, scene.ReadJson()["world"]?.Text], (scene, name) => (scene.Guid, Name: name))
            .Where(scene => scene.Name != null)
            .ToLookup(scene => scene.Name!.Replace("-", ""), scene => scene.Guid, StringComparer.OrdinalIgnoreCase);
        // A scene whose package and world agree is in the group twice, hence Distinct. An unknown
        // name gives an empty group and so the error.
        return scenes[options.World!.Replace("-", "")].Distinct().ToList() is [_, ..] found
            ? found
            : throw new UsageException(
                $"there is no world \"{options.World}\"; there are: {string.Join(", ", scenes.Select(world => world.Key))}");
    }

    /// <summary>
    /// DoNotVerify gives the path even where the folder does not exist yet; ForSaves makes it. Run
    /// may append " example", so no separator may stand at the end.
    /// </summary>
    static string UsualDataFolder =>
        Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Wuvi");

    static void Watch(ContentLibrary content, string scene, string steps, string? data)
    {
        using var town = new Playtime(scene, content, data, watched: true, ThisMachine);
        Script.Play(town, steps, Console.WriteLine);
        town.Wait(2).Town.OnClosing();
    }

    /// <summary>
    /// A root such as "/" has no parent and is refused like a folder. For "out/a.png", "out" is
    /// made and tested, and the full path comes back.
    /// </summary>
    static string WritableFile(string file) => Directory.Exists(file) || Path.GetDirectoryName(Path.GetFullPath(file)) is not { } folder
        ? throw new UsageException($"\"{file}\" is a folder, not a file")
        : Path.Combine(Writable(folder), Path.GetFileName(file));

    /// <summary>The folder for the saves. A town that is there can be played also while its disk takes nothing.</summary>
    static string ForSaves(string folder) => Directory.Exists(folder) ? Path.GetFullPath(folder) : Writable(folder);

    /// <summary>Makes sure, before the work begins, that files can be written into the folder.</summary>
    static string Writable(string folder)
    {
        try
        {
            // CreateDirectory accepts a folder that exists. The trial file has a random name, so
            // it meets no other, and is gone once it is closed.
            string path = Directory.CreateDirectory(folder).FullName;
            File.Create(Path.Combine(path, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose).Dispose();
            return path;
        }
        catch (Exception failure) when (Disk.IsRefusal(failure))
        {
            throw new UsageException($"the folder \"{folder}\" cannot be written: {failure.Message}");
        }
    }
}
