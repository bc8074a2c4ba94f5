using System.Text;
using System.Text.Json;

namespace Wuvi.Core.Storage;

/// <summary>
/// What is to be in the storage folder and is not there yet, by name. It counts in its file's place, and what the disk refuses
/// stays here until the disk allows it.
/// </summary>
/// <param name="folder">The storage folder.</param>
public sealed class Backlog(string folder)
{
    /// <summary>Holds, by name, what several files are about to become, so that it outlasts a power cut.</summary>
    public const string Unfinished = "Unfinished.json";

    const int LongestPiece = 4000;

    /// <summary>Files that depend on no other. One without bytes is to be deleted.</summary>
    readonly Dictionary<string, byte[]?> singles = [];
    readonly HashSet<string> refused = [];
    readonly List<string> complaints = [];
    Task? writing;
    Dictionary<string, string>? texts;
    bool hasUnfinished, isUnfinishedStale;

    /// <summary>The other thread is at work. Until it has ended, only <see cref="Finish"/> may be called.</summary>
    public bool IsWriting => writing is { IsCompleted: false };

    /// <summary>There is nothing left to write.</summary>
    public bool IsEmpty => singles.Count == 0 && texts is not { Count: > 0 } && !hasUnfinished;

    /// <summary>A power cut would lose nothing.</summary>
    public bool IsSafe => singles.Count == 0 && !isUnfinishedStale;

    /// <summary>The storage folder has been there in this run.</summary>
    public bool HasSeenFolder { get; set; }

    /// <summary>The names that will be files.</summary>
    public IEnumerable<string> Files =>
        singles.Where(entry => entry.Value != null).Select(entry => entry.Key).Concat(texts?.Keys.AsEnumerable() ?? []);

    /// <summary>The JSON files that go together. They begin as the last run has left them, which the disk may refuse to tell.</summary>
    Dictionary<string, string> Texts => texts ??= ReadUnfinished();

    /// <summary>Whether the file is waiting here; without bytes, it is as good as deleted.</summary>
    public bool Has(string file, out byte[]? bytes) => singles.TryGetValue(file, out bytes)
        || (bytes = Texts.TryGetValue(file, out string? text) ? Encoding.UTF8.GetBytes(text) : null) != null;

    /// <summary>Sets what one file is to become; no bytes delete it.</summary>
    public void Put(string file, byte[]? bytes)
    {
        Forget(file);
        singles[file] = bytes;
        Flush();
    }

    /// <summary>
    /// Sets what several files are to become: all or none, whenever the power fails. A disk may take longer than a picture lasts, so
    /// another thread sees to it.
    /// </summary>
    public void PutTogether(IEnumerable<(string File, string Text)> files)
    {
        foreach (var (file, text) in files)
        {
            singles.Remove(file);
            (Texts[file], isUnfinishedStale) = (text, true);
        }
        writing = Stage.Current.InBackground(WriteAll);
        if (!IsWriting) Finish();
    }

    public void Forget(string file)
    {
        singles.Remove(file);
        isUnfinishedStale |= texts?.Remove(file) == true;
    }

    /// <summary>
    /// Forgets what the files directly in the storage folder were to become. When the last run's cannot be read, those of the folders go
    /// too.
    /// </summary>
    public void ForgetTopFiles()
    {
        if (StorageManager.Try(() => Texts) == null) (texts, hasUnfinished, isUnfinishedStale) = ([], true, true);
        foreach (string file in Files.Where(file => !file.Contains('/')).ToList()) Forget(file);
    }

    /// <summary>Writes all that the disk will take.</summary>
    public void Flush()
    {
        WriteAll();
        Finish();
    }

    /// <summary>Waits for the other thread, and tells the log what it was refused.</summary>
    public void Finish()
    {
        writing?.GetAwaiter().GetResult();
        writing = null;
        complaints.ForEach(Log.Error);
        complaints.Clear();
    }

    void WriteAll()
    {
        foreach (var (file, bytes) in singles.ToList())
            if (TryWrite(file, bytes)) singles.Remove(file);
        if (texts == null) return;

        // One file alone is all or none by itself. Several are noted first, and only then written one by one.
        if (texts.Count == 1 && !hasUnfinished) WriteTexts();
        if (texts.Count > 0 && !NoteUnfinished()) return;
        WriteTexts();
        if (texts.Count == 0 && (!hasUnfinished || TryWrite(Unfinished, null))) hasUnfinished = isUnfinishedStale = false;
    }

    bool NoteUnfinished()
    {
        if (!isUnfinishedStale) return true;
        if (!TryWrite(Unfinished, AllInOne())) return false;
        (hasUnfinished, isUnfinishedStale) = (true, false);
        return true;
    }

    /// <summary>
    /// All texts in one, written in pieces: a thread keeps the buffer of the longest text that it has written at once, six times its size.
    /// </summary>
    byte[] AllInOne()
    {
        using var note = new MemoryStream();
        using (var json = new Utf8JsonWriter(note))
        {
            json.WriteStartObject();
            foreach (var (file, text) in Texts)
            {
                json.WritePropertyName(file);
                foreach (char[] piece in text.Chunk(LongestPiece)) json.WriteStringValueSegment(piece, isFinalSegment: false);
                json.WriteStringValueSegment("", isFinalSegment: true);
            }
            json.WriteEndObject();
        }
        return note.ToArray();
    }

    void WriteTexts()
    {
        foreach (var (file, text) in Texts.ToList())
            if (TryWrite(file, Encoding.UTF8.GetBytes(text))) Texts.Remove(file);
    }

    /// <summary>The log hears of a refusal once, however often it is repeated.</summary>
    bool TryWrite(string file, byte[]? bytes)
    {
        try
        {
            string path = StorageManager.PathOf(file, folder);
            if (bytes != null) Disk.Replace(path, bytes);
            else if (File.Exists(path)) File.Delete(path);
            refused.Remove(file);
            return true;
        }
        catch (Exception failure) when (Disk.IsRefusal(failure))
        {
            if (refused.Add(file)) complaints.Add($"{file} could not be written: {failure.Message}");
            return false;
        }
    }

    /// <summary>A damaged one must not replace good files.</summary>
    Dictionary<string, string> ReadUnfinished()
    {
        string path = StorageManager.PathOf(Unfinished);
        if (StorageManager.ReadFromDisk(Unfinished) is not { } bytes) return [];
        var found = Json.ParseObject(Disk.TextOf(bytes))?.ToDictionary(entry => entry.Key, entry => $"{entry.Value}");
        hasUnfinished = found != null && found.All(entry =>
            entry.Key != Unfinished && StorageManager.IsName(entry.Key) && SavedFile.CanBe(entry.Key, entry.Value));
        if (hasUnfinished) return found!;
        StorageManager.SetAside(path);
        return [];
    }
}
