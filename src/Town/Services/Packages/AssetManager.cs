namespace Wuvi.Services.Packages;

/// <summary>
/// Fetches a package by its name, keeps it for later runs, and opens it: its things and scenes are then as good as those that the game was
/// shipped with. Only what the settings know by its hash is ever opened.
/// </summary>
/// <param name="uri">The address that a package's name is put behind.</param>
public sealed class AssetManager(string uri)
{
    AssetPackage? assetBundle;

    /// <summary>Per cent of a download.</summary>
    public event Action<int>? downloadProgress;

    static string localStoragePath => Path.Join(Town.Current.DataFolder, "DownloadedAssetBundles");

    /// <summary>A task for the caller to run. When the package cannot be had, whatever was open before stays so.</summary>
    public Steps DownloadOrLoadAssetBundle(string name)
    {
        var town = Town.Current;
        string path = Path.Join(localStoragePath, name), hash = town.Surroundings.Services.PackageHashes.GetValueOrDefault(name, "");
        string? error = hash == "" || Path.GetFileName(name) != name ? "the settings do not know it" : null;
        Task<AssetPackage>? opening = null;
        if (error == null && IsBundlePresent(name))
        {
            opening = town.Stage.InBackground(() => AssetPackage.Read(name, Disk.Read(path)!, hash));
            yield return Wait.Until(() => opening.IsCompleted);
        }
        if (error == null && opening is not { IsCompletedSuccessfully: true })
        {
            var download = town.Web.Get(uri + name, AssetPackage.MostBytes);
            while (!download.IsDone)
            {
                downloadProgress?.Invoke((int)(download.Progress * 100));
                yield return Wait.Frame;
            }
            if ((error = download.Error) == null)
            {
                downloadProgress?.Invoke(100);
                opening = town.Stage.InBackground(() => Keep(path, download.Bytes, AssetPackage.Read(name, download.Bytes, hash)));
                yield return Wait.Until(() => opening.IsCompleted);
            }
        }
        error ??= opening!.Exception?.InnerException!.Message;
        if (error == null && town.Packages.Collides(opening!.Result)) error = "the town has a package of that name already";
        if (error == null) town.Packages.Open(assetBundle = opening!.Result);
        else Log.Warning($"The package \"{name}\" cannot be opened: {error}");
    }

    /// <summary>Whether the folder, which is made if need be, has a file of exactly that name.</summary>
    public bool IsBundlePresent(string name) => StorageManager.Try(() =>
        Directory.CreateDirectory(localStoragePath).GetFiles().FirstOrDefault(file => file.Name == name)) != null;

    /// <summary>None for what is not in the open package.</summary>
    public T? LoadAsset<T>(string name) where T : class =>
        assetBundle?.Assets.Any(asset => asset.Guid == name) == true ? AssetLoader.instance.LoadAssetByGUID<T>(name) : null;

    /// <summary>None while no package is open.</summary>
    public IReadOnlyList<string>? GetAssetNames() => assetBundle?.Assets.Select(asset => asset.Guid).Distinct().ToList();

    public void UnloadAssets()
    {
        if (assetBundle != null) Town.Current.Packages.Close(assetBundle);
        assetBundle = null;
    }

    /// <summary>Nothing happens when the open package has no scene, or a broken one.</summary>
    public void LoadSceneFromBundle()
    {
        var scenes = assetBundle?.Assets.Where(asset => asset.Kind == AssetKind.Scene).Select(asset => asset.Guid);
        if (scenes?.Min(StringComparer.Ordinal) is not { } first) return;
        try
        {
            (PluginManager.Instance.Host as ITravels)?.WalkTo(first);
        }
        catch (ContentException mistake)
        {
            Log.ErrorOnce(mistake.Message);
        }
    }

    /// <summary>What the disk refuses will be fetched again the next time.</summary>
    static AssetPackage Keep(string path, byte[] bytes, AssetPackage package)
    {
        try
        {
            Disk.Replace(path, bytes);
        }
        catch (Exception failure) when (Disk.IsRefusal(failure)) { }
        return package;
    }
}
