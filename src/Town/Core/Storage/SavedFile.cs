using Wuvi.Shell.Travel;

namespace Wuvi.Core.Storage;

/// <summary>A JSON file that is written again and again during play: only when its text has changed, and without exceptions.</summary>
public sealed class SavedFile(string name)
{
    string? lastText;

    string Name => name;

    /// <summary>
    /// A file that is missing or makes no sense reads as an empty object; the latter is set aside. The disk's refusal is thrown.
    /// </summary>
    public JsonObject Read(Func<JsonObject, bool>? makesSense = null) => StorageManager.ReadJson(name, makesSense) ?? [];

    /// <summary>Whether a text could be what this game has written into the file of that name.</summary>
    public static bool CanBe(string file, string text) => Json.Parse(text) is (JsonObject or JsonArray) and var json
        && (InteractiveSystem.IsSceneFile(json) || !GameSceneDataScriptable.IsFileOfScene(file));

    /// <summary>What the disk refuses waits in the <see cref="Backlog"/>.</summary>
    public void Write(JsonNode data) => WriteTogether([(this, data)]);

    /// <summary>All or none, whenever the power fails: a hat that has gone from a room onto a head must be in exactly one file.</summary>
    public static void WriteTogether(IEnumerable<(SavedFile File, JsonNode Data)> files)
    {
        var changes = files.Select(entry => (entry.File, Text: entry.Data.ToJsonString()))
            .Where(change => change.Text != change.File.lastText).ToList();
        if (changes.Count > 0) StorageManager.KeepTogether([.. changes.Select(change => (change.File.Name, change.Text))]);
        foreach (var (file, text) in changes) file.lastText = text;
    }
}
