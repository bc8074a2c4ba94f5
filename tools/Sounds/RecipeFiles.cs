using Wuvi.Engine.Sound.Synthesis;

namespace Wuvi.Tools.Sounds;

/// <summary>The recipes that were asked for, and those they may be "like": each other and all below content/.</summary>
internal sealed class RecipeFiles
{
    private const string Ending = ".sound.json";
    private const string ContentFolder = "content";

    private readonly Dictionary<string, string> pathsByName = [];

    public RecipeFiles(IEnumerable<string> paths)
    {
        Chosen = [.. paths.SelectMany(path => Directory.Exists(path) ? Below(path) : [path]).DistinctBy(Path.GetFullPath)];
        var contentFolders = Chosen.Append(".").Select(ContentFolderNear).OfType<string>().Distinct();
        foreach (string path in Chosen.Concat(contentFolders.SelectMany(Below)))
            pathsByName.TryAdd(NameOf(path), path);
    }

    public IReadOnlyList<string> Chosen { get; }

    public Recipe Read(string path) => path.EndsWith(Ending, StringComparison.Ordinal)
        ? Recipe.Parse(NameOf(path), File.ReadAllText(path), ReadOther)
        : throw new RecipeException($"this is neither a folder nor a {Ending} file");

    private string? ReadOther(string name) => pathsByName.TryGetValue(name, out string? path) ? File.ReadAllText(path) : null;

    private static string NameOf(string path) => Path.GetFileName(path).Replace(Ending, "", StringComparison.Ordinal);

    private static IEnumerable<string> Below(string folder) =>
        Directory.EnumerateFiles(folder, "*" + Ending, SearchOption.AllDirectories).Order(StringComparer.Ordinal);

    private static string? ContentFolderNear(string path)
    {
        for (string? folder = Path.GetFullPath(path); folder is not null; folder = Path.GetDirectoryName(folder))
        {
            string content = Path.Combine(folder, ContentFolder);
            if (Directory.Exists(content))
                return content;
        }
        return null;
    }
}
