namespace Wuvi.Services.Packages;

/// <summary>The packages that have come into a running town. What they bring can be asked for like everything else.</summary>
public sealed class OpenPackages(Stage stage)
{
    readonly ContentLibrary shipped = stage.Content;
    readonly Dictionary<string, AssetPackage> open = [];

    /// <summary>The stage has other content now. All that is there stays as it is.</summary>
    public event Action? Changed;

    /// <summary>Whether it has a folder that the game was shipped with, and would change what is in it.</summary>
    public bool Collides(AssetPackage package) =>
        package.Assets.Any(asset => shipped.Files.HasPackage(asset.Guid[..asset.Guid.IndexOf('/')]));

    public void Open(AssetPackage package)
    {
        open[package.Name] = package;
        Refresh();
    }

    public void Close(AssetPackage package)
    {
        if (open.Remove(package.Name)) Refresh();
    }

    void Refresh()
    {
        stage.Content = shipped.With([.. open.Values.SelectMany(package => package.Files)]);
        Changed?.Invoke();
    }
}
