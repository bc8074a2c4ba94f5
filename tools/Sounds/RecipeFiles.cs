using Wuvi.Engine.Sound.Synthesis.Recipes;

namespace Wuvi.Tools.Sounds;

/// <summary>The recipes that were asked for, and those they may be "like": each other and all below content/.</summary>
sealed class RecipeFiles
{
    const string Ending = ".sound.json";
    const string ContentFolder = "content";

    static readonly string[] SharedPackages = ["sounds", "kit"];

    readonly List<string> all;

    public RecipeFiles(IEnumerable<string> paths)
    {
        Chosen = [.. paths.SelectMany(path => Directory.Exists(path) ? Below(path) : [path]).DistinctBy(Path.GetFullPath)];
        var contentFolders = Chosen.Append(".").Select(ContentFolderNear).OfType<string>().Distinct();
        all = [.. Chosen.Concat(contentFolders.SelectMany(Below)).Select(Path.GetFullPath)];
    }

    public IReadOnlyList<string> Chosen { get; }

    public Recipe Read(string path) => path.EndsWith(Ending, StringComparison.Ordinal)
        ? Recipe.Parse(NameOf(path), File.ReadAllText(path), ReaderOfOthers(Path.GetFullPath(path)))
        : throw new RecipeException($"this is neither a folder nor a {Ending} file");

    /// <summary>Recipes of one shelf must not share a key: those of a package, and all the shared ones.</summary>
    public static string ShelfOf(string path) => PackageOf(path) is var package && SharedPackages.Contains(package) ? "" : package;

    /// <summary>As in the game, each "like" of a chain looks in its own package and then in the shared ones, unless it names one.</summary>
    Func<string, string?> ReaderOfOthers(string? link) => like =>
    {
        string[] packages = like.Split('/') is [var named, _] ? [named] : [PackageOf(link!), .. SharedPackages];
        link = packages.SelectMany(package => all.Where(path => PackageOf(path) == package))
            .FirstOrDefault(path => path != link && NameOf(path) == NameOf(like));
        return link == null ? null : File.ReadAllText(link);
    };

    static string PackageOf(string path) =>
        Path.GetFullPath(path).Split(Path.DirectorySeparatorChar)[..^1].Reverse().TakeWhile(folder => folder != ContentFolder)
            .LastOrDefault("");

    static string NameOf(string path) => Path.GetFileName(path).Replace(Ending, "", StringComparison.Ordinal);

    static IEnumerable<string> Below(string folder) =>
        Directory.EnumerateFiles(folder, "*" + Ending, SearchOption.AllDirectories).Order(StringComparer.Ordinal);

    static string? ContentFolderNear(string path)
    {
        for (string? folder = Path.GetFullPath(path); folder != null; folder = Path.GetDirectoryName(folder))
        {
            string content = Path.Combine(folder, ContentFolder);
            if (Directory.Exists(content)) return content;
        }
        return null;
    }
}
