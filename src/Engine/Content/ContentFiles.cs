namespace Wuvi.Engine.Content;

public enum AssetKind { Template, Scene, Drawing, Sound, Clips, Rig, Letters, Texts }

/// <summary>A content file. Its GUID is its path without the ending, and is unique within its kind.</summary>
/// <param name="Text">Of a file that lies in no folder.</param>
public sealed record Asset(AssetKind Kind, string Guid, string Folder, string? Text)
{
    public string Name => Guid[(Guid.LastIndexOf('/') + 1)..];

    public string Package => Guid[..Guid.IndexOf('/')];

    public string Path => Guid + ContentFiles.EndingOf(Kind);

    public string ReadText() => Text ?? ContentFiles.Read(Folder, Path);

    public Value ReadJson() => Value.Parse(ReadText(), Path);
}

/// <summary>The files of the content folder, by kind and GUID.</summary>
public sealed class ContentFiles
{
    const string MovedFile = "moved.json";

    static readonly (string Ending, AssetKind Kind)[] Endings =
    [
        (".scene.json", AssetKind.Scene), (".sound.json", AssetKind.Sound), (".clips.json", AssetKind.Clips), (".rig.json", AssetKind.Rig),
        (".letters.json", AssetKind.Letters), (".json", AssetKind.Template), (".svg", AssetKind.Drawing), (".texts.csv", AssetKind.Texts),
    ];

    readonly OrderedDictionary<(AssetKind, string), Asset> assets = [];
    readonly List<(string Path, string? Text)> listsOfMoves;
    readonly string[] packages;

    public ContentFiles(string folder) : this(folder, Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
        .Select(file => (Path.GetRelativePath(folder, file).Replace('\\', '/'), (string?)null))) { }

    /// <param name="all">The files' paths, and the texts of those that are not in the folder. The last of the same path counts.</param>
    ContentFiles(string folder, IEnumerable<(string Path, string? Text)> all)
    {
        Folder = folder;
        var files = all.Reverse().DistinctBy(file => file.Path).OrderBy(file => file.Path, StringComparer.Ordinal).ToList();
        listsOfMoves = files.FindAll(file => IsListOfMoves(file.Path));
        Moved = listsOfMoves.SelectMany(list => ReadMoves(list.Path, list.Text ?? Read(folder, list.Path)))
            .DistinctBy(move => move.Key).ToDictionary();
        foreach (var (path, text) in files)
            if (Identify(path) is var (kind, guid)) assets.Add((kind, guid), new(kind, guid, folder, text));
        packages = [.. assets.Values.Select(asset => asset.Package).Distinct()];
    }

    public string Folder { get; }

    /// <summary>Former GUIDs, which saved files may still hold, and what became of them. Each package may list its own.</summary>
    public IReadOnlyDictionary<string, Value> Moved { get; }

    /// <summary>Why a list of moves was left out.</summary>
    public List<string> Mistakes { get; } = [];

    public static (AssetKind Kind, string Guid)? Identify(string path)
    {
        var (ending, kind) = Array.Find(Endings, candidate => path.EndsWith(candidate.Ending, StringComparison.Ordinal));
        return ending != null && path.Contains('/') && !IsListOfMoves(path) ? (kind, path[..^ending.Length]) : null;
    }

    /// <summary>All these files and more, given by path and text as if they lay in the folder.</summary>
    public ContentFiles With(params (string Path, string Text)[] extra) => new(Folder,
    [
        .. listsOfMoves, .. assets.Values.Select(asset => (asset.Path, asset.Text)),
        .. extra.Select(file => (file.Path, (string?)file.Text)),
    ]);

    public bool HasPackage(string name) => packages.Contains(name);

    public IEnumerable<Asset> All(AssetKind kind) => assets.Values.Where(asset => asset.Kind == kind);

    /// <summary>The file of that name in each package that has one.</summary>
    public IEnumerable<Asset> InEveryPackage(AssetKind kind, string name) =>
        packages.Select(package => assets.GetValueOrDefault((kind, $"{package}/{name}"))).OfType<Asset>();

    public Asset? Find(AssetKind kind, string guid)
    {
        for (int hops = 0; hops <= Moved.Count; hops++)
        {
            if (assets.TryGetValue((kind, guid), out var asset)) return asset;
            if (!Moved.TryGetValue(guid, out var successor)) break;
            guid = successor.Text;
        }
        return null;
    }

    internal static string EndingOf(AssetKind kind) => Array.Find(Endings, known => known.Kind == kind).Ending;

    internal static string Read(string folder, string path) => File.ReadAllText(Path.Combine(folder, path));

    static bool IsListOfMoves(string path) => Path.GetFileName(path) == MovedFile;

    OrderedDictionary<string, Value> ReadMoves(string path, string text)
    {
        try
        {
            var moves = Value.Parse(text, path).Entries;
            foreach (var successor in moves.Values) _ = successor.Text;
            return moves;
        }
        catch (ContentException mistake)
        {
            Mistakes.Add(mistake.Message);
            return [];
        }
    }
}
