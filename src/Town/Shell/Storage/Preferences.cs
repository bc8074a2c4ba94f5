using System.Text;

namespace Wuvi.Shell.Storage;

/// <summary>Small values by key, in a file beside the storage folder. Each is saved when it is set.</summary>
public sealed class Preferences
{
    readonly string path;
    readonly JsonObject values = [];

    public Preferences(string dataFolder)
    {
        path = Path.Combine(dataFolder, "preferences.json");
        if (!File.Exists(path)) return;
        if (Json.ParseObject(StorageManager.Try(path, File.ReadAllText) ?? "") is { } saved) values = saved;
        else
        {
            WereLost = true;
            StorageManager.SetAside(path);
        }
    }

    /// <summary>The file was there but unreadable, so a missing key does not mean that it was never set.</summary>
    public bool WereLost { get; }

    public JsonNode? this[string key] => values[key];

    public int GetInt(string key, int otherwise) => int.TryParse(values.Text(key), out int value) ? value : otherwise;

    public void Set(string key, JsonNode value) => SetAll((key, value));

    /// <summary>In one write, so that either all are saved or none; a key without a value is deleted.</summary>
    public void SetAll(params ReadOnlySpan<(string Key, JsonNode? Value)> changes)
    {
        foreach (var (key, value) in changes)
            if (value == null) values.Remove(key);
            else values[key] = value;
        Log.Guard(this, static self => StorageManager.Replace(self.path, Encoding.UTF8.GetBytes(self.values.ToJsonString())));
    }
}
