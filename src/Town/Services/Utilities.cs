using System.Text;
using Wuvi.Services.Web;

namespace Wuvi.Services;

/// <summary>
/// Files from elsewhere, which are kept in the data folder once they have come. Its tasks outlive every scene. What lists and nodes can do
/// besides is in the other Utilities, in Core/Extensions.
/// </summary>
public static class Utilities
{
    static Town Town => Town.Current;

    public static TimedTask StartTask(Steps task) => PluginManager.Instance.Host.Run(task);

    /// <summary>
    /// The copy in the data folder, else what the server has, else what the game was shipped with. The action is called once, with none
    /// when nobody has the file.
    /// </summary>
    public static TimedTask GetDataFromCacheOrInternetOrAssets(string server, string path, Action<WebAnswer?> action) =>
        StartTask(Find(server, path, action));

    /// <summary>The action gets the answer, also when it is a failure.</summary>
    public static Steps GET(string address, Action<WebAnswer> action)
    {
        var answer = Town.Web.Get(address);
        yield return Wait.Until(() => answer.IsDone);
        action(answer);
    }

    public static TimedTask SendGetRequest(string address, Action<WebAnswer> action) => StartTask(GET(address, action));

    /// <summary>Whole or not at all. Throws what the disk refuses, and for a path that leads out of the data folder.</summary>
    public static void SaveDataInPersistantStorage(string pathInStorage, byte[] bytes)
    {
        string? path = StorageManager.Inside(Town.DataFolder, pathInStorage);
        Disk.Replace(path ?? throw new IOException($"\"{pathInStorage}\" leads elsewhere"), bytes);
    }

    public static void SaveTextInPersistantStorage(string pathInStorage, string text) =>
        SaveDataInPersistantStorage(pathInStorage, Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Whether one of the well-known pages answers. Where the settings name none, nothing is asked, and there is no connection.
    /// </summary>
    public static TimedTask CheckInternetConnection(Action<bool> action) => StartTask(Check(action));

    static Steps Check(Action<bool> action)
    {
        bool isConnected = false;
        foreach (string page in Town.Surroundings.Services.WellKnownPages)
        {
            yield return Wait.For(GET(page, answer => isConnected = answer.Error == null));
            if (isConnected) break;
        }
        action(isConnected);
    }

    static Steps Find(string server, string path, Action<WebAnswer?> action)
    {
        var found = FileIn(Town.DataFolder, path);
        if (found == null && Town.Web.CanAsk(server))
        {
            yield return Wait.For(GET($"{server}/{path}", answer => found = answer.Error == null ? answer : null));
            if (found != null) Keep(path, found.Bytes);
        }
        action(found ?? Shipped(path));
    }

    static WebAnswer? Shipped(string path) =>
        Town.Stage.Content.Files is var content && StorageManager.Try(() => content.Read(path)) is { } text
            ? WebAnswer.Known(new Uri(Path.Combine(content.Folder, path)).AbsoluteUri, Encoding.UTF8.GetBytes(text))
            : null;

    static WebAnswer? FileIn(string folder, string path) =>
        StorageManager.Inside(folder, path) is { } file && StorageManager.Try(() => Disk.Read(file)) is { } bytes
            ? WebAnswer.Known(new Uri(file).AbsoluteUri, bytes)
            : null;

    /// <summary>Keeps a copy on this machine. Without one, it is asked for again the next time.</summary>
    static void Keep(string path, byte[] bytes)
    {
        try
        {
            SaveDataInPersistantStorage(path, bytes);
        }
        catch (Exception failure) when (Disk.IsRefusal(failure))
        {
            Log.Warning(failure.Message);
        }
    }
}
