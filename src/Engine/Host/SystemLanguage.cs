namespace Wuvi.Engine.Host;

/// <summary>Which languages the machine's user reads. The program runs without .NET's cultures, which would need a library more.</summary>
public static class SystemLanguage
{
    /// <summary>Codes such as "de", the dearest first.</summary>
    public static IEnumerable<string> Codes =>
        OperatingSystem.IsLinux() ? OnLinux(Environment.GetEnvironmentVariable) : Sdl.PreferredLanguages();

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
}
