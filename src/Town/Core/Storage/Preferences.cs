using System.Text;

namespace Wuvi.Core.Storage;

/// <summary>Small values by key, in a file beside the storage folder. Each is saved when it is set, or when the disk allows.</summary>
public sealed class Preferences
{
    const int TriesAtTheStart = 5, MillisecondsBetweenTries = 100;

    readonly string path;
    readonly JsonObject values = [];
    readonly HashSet<string> setInPlay = [];
    bool isRead, wasRefused, hasNotes;

    public Preferences(string dataFolder)
    {
        path = Path.Combine(dataFolder, "preferences.json");
        for (int left = TriesAtTheStart; !TryRead() && --left > 0;) Thread.Sleep(MillisecondsBetweenTries);
    }

    /// <summary>All that was set is in the file.</summary>
    public bool IsSafe { get; private set; } = true;

    public JsonNode? this[string key] => values[key];

    public int GetInt(string key, int otherwise) => int.TryParse(values.Text(key), out int value) ? value : otherwise;

    public void Set(string key, JsonNode value) => SetAll((key, value));

    /// <summary>For what a power cut may take: nobody waits for the disk, and it is written with the next value that is set.</summary>
    public void Note(string key, JsonNode value) => (values[key], hasNotes) = (value, true);

    /// <summary>The window closes, and no other value will come.</summary>
    public void WriteNotes()
    {
        if (hasNotes) SetAll();
    }

    /// <summary>In one write, so that either all are saved or none; a key without a value is deleted.</summary>
    public void SetAll(params ReadOnlySpan<(string Key, JsonNode? Value)> changes)
    {
        TryRead();
        foreach (var (key, value) in changes)
            if (value == null) values.Remove(key);
            else values[key] = value;
        if (!isRead && Stage.Current.Frame > 0)
            foreach (var (key, _) in changes) setInPlay.Add(key);
        IsSafe = hasNotes = false;
        Flush();
    }

    /// <summary>
    /// A file that could not be read yet is left alone. The rooms go first: a power cut must not leave a gift ticked and its toy unsaved.
    /// </summary>
    public void Flush()
    {
        if (IsSafe || !Town.Current.Backlog.IsSafe || !TryRead()) return;
        try
        {
            Disk.Replace(path, Encoding.UTF8.GetBytes(values.ToJsonString()));
            (IsSafe, wasRefused) = (true, false);
        }
        catch (Exception failure) when (Disk.IsRefusal(failure))
        {
            if (!wasRefused) Log.Error($"{Path.GetFileName(path)} could not be written: {failure.Message}");
            wasRefused = true;
        }
    }

    /// <summary>Read late, the file's values replace those that the start has set without knowing them.</summary>
    bool TryRead()
    {
        try
        {
            if (!isRead && Disk.Read(path) is { } bytes)
            {
                if (Json.ParseObject(Disk.TextOf(bytes)) is not { } saved) StorageManager.SetAside(path);
                else
                    foreach (var (key, value) in saved.Where(entry => !setInPlay.Contains(entry.Key))) values[key] = value?.DeepClone();
            }
            return isRead = true;
        }
        catch (Exception failure) when (Disk.IsRefusal(failure))
        {
            return false;
        }
    }
}
