namespace Wuvi.Shell.Storage;

/// <summary>A JSON file that is written again and again during play: only when its text has changed, and never with an exception.</summary>
public sealed class SavedFile(string name)
{
    string? lastText;

    /// <summary>A file that is missing or makes no sense reads as an empty object; the latter is set aside.</summary>
    public JsonObject Read() => StorageManager.ReadJson(name) ?? [];

    /// <summary>Whether the file holds it now.</summary>
    public bool Write(JsonNode data)
    {
        string text = data.ToJsonString();
        if (text == lastText) return true;
        try
        {
            StorageManager.Write(name, text);
            lastText = text;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{name} could not be written: {failure.Message}");
        }
        return text == lastText;
    }
}
