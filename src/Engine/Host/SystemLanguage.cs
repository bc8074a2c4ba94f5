using System.Runtime.InteropServices;

namespace Wuvi.Engine.Host;

/// <summary>Which languages the machine's user reads. The program runs without .NET's cultures, which would need a library more.</summary>
public static class SystemLanguage
{
    /// <summary>Codes such as "de", the dearest first.</summary>
    public static IEnumerable<string> Codes =>
        OperatingSystem.IsLinux() ? OnLinux(Environment.GetEnvironmentVariable)
        : OperatingSystem.IsWindows() ? OnWindows()
        : Sdl.PreferredLanguages();

    /// <summary>
    /// The first of three variables that says anything counts. LANGUAGE may name others before it, unless that is plain "C".
    /// </summary>
    public static IEnumerable<string> OnLinux(Func<string, string?> variable)
    {
        string locale = ((string[])["LC_ALL", "LC_MESSAGES", "LANG"]).Select(variable).FirstOrDefault(value => value is [_, ..]) ?? "C";
        return from name in locale.Split('.')[0] is "C" or "POSIX" ? [] : (string[])[.. (variable("LANGUAGE") ?? "").Split(':'), locale]
            where name != ""
            select name.Split('_', '.', '@')[0].ToLowerInvariant();
    }

    /// <summary>Windows itself is asked, for whoever has not unpacked the game has no SDL. It answers with names such as "de-DE".</summary>
    static IEnumerable<string> OnWindows()
    {
        const uint ByName = 8;
        char[] names = new char[256];
        int length = names.Length;
        return PreferredLanguages(ByName, out _, names, ref length)
            ? new string(names, 0, length).Split('\0', StringSplitOptions.RemoveEmptyEntries).Select(name => name.Split('-')[0])
            : [];
    }

    [DllImport("kernel32", EntryPoint = "GetUserPreferredUILanguages", CharSet = CharSet.Unicode)]
    static extern bool PreferredLanguages(uint form, out uint count, [Out] char[] names, ref int length);
}
