using System.Text;

namespace Wuvi.Desktop;

/// <summary>A folder's log, held for ourselves. That keeps a second game from overwriting the saves of the first.</summary>
sealed class FolderLock : IDisposable
{
    readonly FileStream? log;
    bool hasBegun;

    FolderLock(string folder)
    {
        string path = Path.Combine(folder, "log.txt");
        try
        {
            Disk.MakeWayFor(path);
            // Without a buffer, closing has nothing left to write, and so nothing to fail at.
            log = new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None, bufferSize: 0);
        }
        catch (Exception failure) when (Disk.IsRefusal(failure))
        {
            // On a read-only disk the town opens all the same, and says so on the screen.
            log = File.Exists(path) ? Hold(path, folder) : null;
        }
    }

    public static FolderLock Take(string folder) => new(folder);

    /// <summary>The first line replaces the log of the last run.</summary>
    public void Write(Severity severity, string line)
    {
        try
        {
            if (severity == Severity.Error) Console.Error.WriteLine(line);
            if (log is not { CanWrite: true }) return;
            if (!hasBegun) log.SetLength(0);
            hasBegun = true;
            log.Write(Encoding.UTF8.GetBytes((severity == Severity.Info ? line : $"{severity}: {line}") + Environment.NewLine));
        }
        catch (Exception failure) when (Disk.IsRefusal(failure))
        {
            // A full disk must not end the game.
        }
    }

    public void Dispose() => log?.Dispose();

    static FileStream Hold(string path, string folder)
    {
        try
        {
            return new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None);
        }
        catch (Exception failure) when (Disk.IsRefusal(failure))
        {
            throw new UsageException($"\"{folder}\" cannot be used; is Wuvi running already? {failure.Message}") { IsOpenAlready = true };
        }
    }
}
