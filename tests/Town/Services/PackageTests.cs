/*
 * Checks scene and asset packages that a town downloads from an example server or finds in its own
 * folder. Each test opens a town, has an AssetManager fetch or load a package in a coroutine that
 * the game manager runs, and then looks at the scene, the log or the asset names. The example
 * server belongs to one test instance; its record of requests shows whether a package came over
 * the wire, and its manners decide how it answers. Zip builds small archives in memory for the
 * tests that need odd contents.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using Wuvi.Desktop;
using Wuvi.Services;
using Wuvi.Services.Packages;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Services;

/// <summary>Scenes and things that come after the game was installed.</summary>
public sealed class PackageTests : IDisposable
{
    const string Picnic = "picnic";

    readonly ExampleServer server = Fixtures.OpenServer();

    /// <summary>
    /// Counts requests that reached the server, not packages opened. A package loaded from disk
    /// leaves the number as it was, which is how a second opening without a download is shown.
    /// </summary>
    int Downloads => server.Requests.Count(request => request.Path.StartsWith("packages/"));

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Runs the opening to its end, whether or not it succeeds, so a caller must look at
    /// GetAssetNames, which is null when no package is open. Each call makes a new AssetManager,
    /// while the services beneath belong to the town.
    /// </summary>
    static AssetManager Open(Playtime town, string name = Picnic, List<int>? progress = null)
    {
        var packages = new AssetManager(town.Surroundings.Services.Packages);
        packages.downloadProgress += part => progress?.Add(part);
        var opening = town.Town.GameManager.Run(packages.DownloadOrLoadAssetBundle(name));
        town.WaitUntil(() => !opening.IsRunning, "the package is open, or cannot be had");
        return packages;
    }

    static byte[] Zip(params (string Path, string Text)[] files)
    {
        var zip = new MemoryStream();
        // The archive writes its directory when it is disposed, so its block must end before
        // ToArray. Each writer is disposed before the next entry is created, because an archive in
        // Create mode allows one open entry at a time.
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create))
            foreach (var (path, text) in files)
                using (var writer = new StreamWriter(archive.CreateEntry(path).Open())) writer.Write(text);
        return zip.ToArray();
    }

    [Fact]
    public void A_child_plays_in_a_scene_that_came_later_and_finds_it_again_without_another_download()
    {
        using var town = Town.Open(Fixtures.Balcony, surroundings: server.Around());
        Open(town).LoadSceneFromBundle();
        town.Settle().Tap("ants").Drag("ball").Onto("cool-box").Drag("bread").To(300, 1100);
        Assert.Equal(("picnic/lakeside", 1), (town.SceneName, town.Ear.Heard.Count(sound => sound.Contains("ant-march"))));

        // Mia takes the ants home. Without the package they are out of sight, but not out of mind.
        town.Take("mia").To(1500, 1100).Drag("ants").Onto("mia/LHand_Script").PutBack("mia").GoTo(Fixtures.Balcony)
            .Take("mia").To(1500, 1100);
        town.Expect("ants").In("mia/LHand_Script");
        town.Restart();
        // The ants came with the package, and after the restart nobody has opened it yet, so they
        // are missing here. Once it is open again they are back on the balcony, with one download
        // for both runs.
        Assert.Equal(0, town.HowMany("ants"));

        Open(town).LoadSceneFromBundle();
        town.Settle().Expect("bread").At(300, 1100);
        town.GoTo(Fixtures.Balcony).Expect("ants").IsWithinReach();
        Assert.Equal(1, Downloads);
    }

    [Fact]
    public void A_long_download_has_its_time_and_tells_how_far_it_is()
    {
        server["packages/picnic"] = Manners.Calm;
        using var town = Town.Open(Fixtures.Balcony, surroundings: server.Around(patience: 2.5));
        town.WaitsForTheWeb = false;
        List<int> first = [], second = [];
        var packages = new AssetManager(town.Surroundings.Services.Packages);
        packages.downloadProgress += first.Add;
        var opening = town.Town.GameManager.Run(packages.DownloadOrLoadAssetBundle(Picnic));
        // The loop drives the town itself, and the sleep gives the server real time to send
        // between ticks. Ticks alone could race ahead of the network.
        while (opening.IsRunning)
        {
            town.Tick();
            Thread.Sleep(10);
        }
        Assert.NotNull(packages.GetAssetNames());
        Assert.Contains(first, part => part is > 0 and < 100);
        Assert.NotNull(Open(town, progress: second).GetAssetNames());
        // Progress belongs to downloading. The first opening reported at least one value strictly
        // between 0 and 100; the second reads what was kept and reports nothing.
        Assert.Empty(second);
    }

    [Theory]
    [InlineData(Manners.Error)]
    [InlineData(Manners.Half)]
    [InlineData(Manners.Huge)]
    [InlineData(Manners.Nonsense)]
    public void Of_a_rude_server_nothing_is_kept_and_what_was_open_stays_open(Manners manners)
    {
        using var town = Town.Open(Fixtures.Balcony, surroundings: server.Around());
        var packages = new AssetManager(town.Surroundings.Services.Packages);
        Assert.Null(packages.GetAssetNames());
        server["packages/picnic"] = manners;
        Open(town);
        Assert.False(packages.IsBundlePresent(Picnic));
        Assert.Single(town.LogLines, line => line.Contains("cannot be opened"));
        server["packages/picnic"] = Manners.Polite;
        // The same name opens as soon as the server is polite, so the failed answer left nothing
        // behind that would be taken for the package.
        Assert.Contains("picnic/ants", Open(town).GetAssetNames()!);
    }

    [Fact]
    public void A_package_whose_scene_is_in_no_known_world_is_told_once_and_the_town_goes_on()
    {
        const string Hall = """{ "world": "Atlantis", "storey": 0, "width": 2048, "backdrop": "apartment/kitchen" }""";
        byte[] zip = Zip(("party/hall.scene.json", Hall));
        var hashes = new Dictionary<string, string> { ["party"] = Convert.ToHexString(SHA256.HashData(zip)) };
        var settings = new ServiceSettings { PackageHashes = hashes };
        using var town = Town.Open(Fixtures.Balcony, surroundings: new() { Services = settings });
        // The archive is laid where downloads are kept, under its bare name and with its hash in
        // the settings. It can therefore be opened although these surroundings name no server.
        Disk.Replace(Path.Join(Directory.CreateDirectory(Path.Join(town.Folder, "DownloadedAssetBundles")).FullName, "party"), zip);
        Open(town, "party").LoadSceneFromBundle();
        Assert.Equal(SceneNames.LevelSelectionScene, town.GoBack().GoBack().SceneName);
        // RemoveAll returns how many lines it took out, so one call both counts the expected error
        // and clears it from the list.
        Assert.Equal(1, town.Errors.RemoveAll(line => line.Contains("no world \"Atlantis\"")));
    }

    [Fact]
    public void Only_what_the_settings_know_is_opened_and_only_content_that_is_new()
    {
        using var town = Town.Open(Fixtures.Balcony, surroundings: server.Around());
        // The two names fail for different reasons: "party" is missing from the settings, while
        // "../picnic" is listed there and must be refused for its form. Neither may cause a
        // download.
        var known = new Dictionary<string, string>(town.Surroundings.Services.PackageHashes) { ["../picnic"] = "00" };
        town.Surroundings = town.Surroundings with { Services = town.Surroundings.Services with { PackageHashes = known } };
        town.Restart();
        foreach (string name in (string[])["party", "../picnic"]) Assert.Null(Open(town, name).GetAssetNames());
        Assert.Equal(0, Downloads);

        byte[] zip =
            Zip(("party/hat.svg", "<svg/>"), ("party/moved.json", "{}"), ("party/run.dll", "MZ"), ("party/../../hat.svg", "<svg/>"));
        string hash = Convert.ToHexString(SHA256.HashData(zip));
        // Of four entries one is left. The hat keeps its path without the ending as its Guid; the
        // moved.json, the dll and the path that climbs out of the package are dropped without
        // failing the archive.
        Assert.Equal(["party/hat"], AssetPackage.Read("party", zip, hash).Assets.Select(asset => asset.Guid));
        // One added zero byte changes the SHA-256, so the old hash no longer fits and reading
        // throws.
        Assert.Throws<InvalidDataException>(() => AssetPackage.Read("party", [.. zip, 0], hash));
        Assert.True(town.Town.Packages.Collides(new("food", [("food/apple.json", "{}")])));

        var picnic = Open(town);
        Assert.NotNull(picnic.LoadAsset<Sprite>("picnic/ants"));
        // A manager hands out what its own package holds, so a name from elsewhere gives null.
        // After UnloadAssets the common loader no longer finds the package's assets either.
        Assert.Null(picnic.LoadAsset<Sprite>("food/apple"));
        picnic.UnloadAssets();
        Assert.Null(AssetLoader.instance.LoadAssetByGUID<Sprite>("picnic/ants"));
    }
}
