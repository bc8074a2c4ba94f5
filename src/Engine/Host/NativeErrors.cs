using System.Runtime.InteropServices;

namespace Wuvi.Engine.Host;

/// <summary>What native libraries write to the terminal by themselves, past our log.</summary>
static class NativeErrors
{
    const string Library = "libc.so.6";
    const int StandardError = 2;

    /// <summary>Drops all of it while the work is done. Only on Linux, whose sound libraries are the talkative ones.</summary>
    public static void Unheard(Action work)
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad(Library, out _))
        {
            work();
            return;
        }
        // At its first use the console takes a way of its own to the terminal, so our errors are still heard.
        Console.Error.Flush();
        using var nowhere = File.OpenHandle("/dev/null", FileMode.Open, FileAccess.Write, FileShare.ReadWrite);
        int terminal = Duplicate(StandardError);
        _ = Redirect((int)nowhere.DangerousGetHandle(), StandardError);
        try
        {
            work();
        }
        finally
        {
            _ = Redirect(terminal, StandardError);
            _ = Close(terminal);
        }
    }

    [DllImport(Library, EntryPoint = "dup")]
    static extern int Duplicate(int file);

    [DllImport(Library, EntryPoint = "dup2")]
    static extern int Redirect(int to, int file);

    [DllImport(Library, EntryPoint = "close")]
    static extern int Close(int file);
}
