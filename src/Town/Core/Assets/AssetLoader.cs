namespace Wuvi.Core.Assets;

public sealed record AssetContainer(string name, string guid, string path);

/// <summary>The catalogue of one package, which is one folder of the content.</summary>
public sealed record WorldAssetManager(string Name, IReadOnlyList<AssetContainer> AllAssetContainers);

/// <summary>
/// Finds templates, sprites and sounds by GUID, name or path; what is not there is none.
/// Asking for a component gives that of the template's root, or for something that the child has created a new, hidden copy.
/// </summary>
public sealed class AssetLoader(ContentLibrary content)
{
    static readonly AssetKind[] Order = [AssetKind.Template, AssetKind.Scene, AssetKind.Drawing, AssetKind.Sound, AssetKind.Clips];

    public static AssetLoader instance => Town.Current.Assets;

    /// <summary>The catalogues are whole from the start; the assets themselves are read when they are asked for.</summary>
    public bool IsReady => true;

    public IReadOnlyList<WorldAssetManager> managers => field ??=
    [
        .. Order.SelectMany(content.Files.All).GroupBy(asset => asset.Package).OrderBy(package => package.Key, StringComparer.Ordinal)
            .Select(package =>
                new WorldAssetManager(package.Key, [.. package.Select(asset => new AssetContainer(asset.Name, asset.Guid, asset.Path))])),
    ];

    /// <summary>The merges of all packages.</summary>
    [field: Own] public MergerScriptable mergerScriptableObject => field ??=
        new() { mergerItems = [.. content.Gather<MergerScriptable>(MergerScriptable.FileName).SelectMany(merges => merges.mergerItems)] };

    public T? LoadAssetByGUID<T>(string? guid) where T : class
    {
        if (string.IsNullOrEmpty(guid)) return null;
        try
        {
            if (typeof(T) == typeof(Sprite)) return content.FindSprite(guid) as T;
            if (typeof(T) == typeof(SoundClip)) return content.FindSound(guid) as T;
            var template = content.FindTemplate(guid);
            return template == null ? CustomAssetManager.LoadCustomAsset<T>(guid) : template as T ?? template.Get<T>();
        }
        catch (ContentException mistake)
        {
            Log.Error(mistake.Message);
            return null;
        }
    }

    public T LoadAssetByGUID<T>(string? guid, T otherwise) where T : class =>
        guid == "none" ? otherwise : LoadAssetByGUID<T>(guid) ?? otherwise;

    /// <summary>A sound's name is any of its keys.</summary>
    public T? LoadAssetByName<T>(string name) where T : class =>
        typeof(T) == typeof(SoundClip) ? content.FindSound(name) as T : LoadAssetByPath<T>(GetPath(name, "name"));

    public T? LoadAssetByPath<T>(string? path) where T : class => LoadAssetByGUID<T>(ContentFiles.Identify(path ?? "")?.Guid);

    /// <summary>The path of the first record whose "guid" or "name" is that value.</summary>
    public string? GetPath(string value, string field) => managers.SelectMany(manager => manager.AllAssetContainers)
        .FirstOrDefault(record => value == field switch { "guid" => record.guid, "name" => record.name, _ => null })?.path;
}
