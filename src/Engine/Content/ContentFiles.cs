using System.IO.Compression;

namespace Wuvi.Engine.Content;

public enum AssetKind { Template, Scene, Drawing, Sound, Clips, Rig, Letters, Texts }

/// <summary>A content file. Its GUID is its path without the ending, and is unique within its kind.</summary>
/// <param name="Read">Gives the text of a file by its path.</param>
public sealed record Asset(AssetKind Kind, string Guid, Func<string, string> Read)
{
    public string Name => Guid[(Guid.LastIndexOf('/') + 1)..];

    public string Package => Guid[..Guid.IndexOf('/')];

    public string Path => Guid + ContentFiles.EndingOf(Kind);

    public string ReadText() => Read(Path);

    public Value ReadJson() => Value.Parse(ReadText(), Path);
}

/// <summary>
/// The files of the content folder, by kind and GUID. A game that is given away has a zip of that folder in its place, and reads from it
/// as it would from the folder: nothing is unpacked onto the disk.
/// </summary>
public sealed class ContentFiles
{
    const string MovedFile = "moved.json", ZipEnding = ".zip";

    static readonly (string Ending, AssetKind Kind)[] Endings =
    [
        (".scene.json", AssetKind.Scene), (".sound.json", AssetKind.Sound), (".clips.json", AssetKind.Clips), (".rig.json", AssetKind.Rig),
        (".letters.json", AssetKind.Letters), (".json", AssetKind.Template), (".svg", AssetKind.Drawing), (".texts.csv", AssetKind.Texts),
    ];

    readonly OrderedDictionary<(AssetKind, string), Asset> assets = [];

    /// <summary>Those that are no assets, such as lists of moves.</summary>
    readonly List<(string Path, Func<string, string> Read)> others;

    readonly string[] packages;

    public ContentFiles(string folder) : this(folder, Directory.Exists(folder) ? InFolder(folder) : InZip(folder + ZipEnding)) { }

    /// <param name="all">The files' paths, and what reads them. The last of the same path counts.</param>
    ContentFiles(string folder, IEnumerable<(string Path, Func<string, string> Read)> all)
    {
        Folder = folder;
        var files = all.Reverse().DistinctBy(file => file.Path).OrderBy(file => file.Path, StringComparer.Ordinal).ToList();
        others = files.FindAll(file => Identify(file.Path) == null);
        Moved = others.Where(file => IsListOfMoves(file.Path)).SelectMany(list => ReadMoves(list.Path, list.Read(list.Path)))
            .DistinctBy(move => move.Key).ToDictionary();
        foreach (var (path, read) in files)
            if (Identify(path) is var (kind, guid)) assets.Add((kind, guid), new(kind, guid, read));
        packages = [.. assets.Values.Select(asset => asset.Package).Distinct()];
    }

    /// <summary>The content folder, or where it would be if it were not a zip.</summary>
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

    /// <summary>Whether there is such a folder, or the zip of it.</summary>
    public static bool AreIn(string folder) => File.Exists(Path.Combine(folder, MovedFile)) || File.Exists(folder + ZipEnding);

    /// <summary>All these files and more, given by path and text as if they lay in the folder.</summary>
    public ContentFiles With(params (string Path, string Text)[] extra) => new(Folder,
    [
        .. others, .. assets.Values.Select(asset => (asset.Path, asset.Read)),
        .. extra.Select(file => (file.Path, (Func<string, string>)(_ => file.Text))),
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

    /// <summary>The text of any of the files, also of one that is no asset; none when there is no such file.</summary>
    public string? Read(string path) => Identify(path) is { } asset
        ? assets.GetValueOrDefault(asset)?.ReadText()
        : others.Find(file => file.Path == path).Read?.Invoke(path);

    internal static string EndingOf(AssetKind kind) => Array.Find(Endings, known => known.Kind == kind).Ending;

    static IEnumerable<(string, Func<string, string>)> InFolder(string folder)
    {
        Func<string, string> read = path => File.ReadAllText(Path.Combine(folder, path));
        return Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
            .Select(file => (Path.GetRelativePath(folder, file).Replace('\\', '/'), read));
    }

    static IEnumerable<(string, Func<string, string>)> InZip(string file)
    {
        var zip = new ZipArchive(File.OpenRead(file));
        Func<string, string> read = path =>
        {
            // Threads share it, and it reads one file at a time.
            lock (zip)
            {
                using var text = new StreamReader(zip.GetEntry(path)!.Open());
                return text.ReadToEnd();
            }
        };
        return zip.Entries.Select(entry => (entry.FullName, read));
    }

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
