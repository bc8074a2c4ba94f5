namespace Wuvi.Engine.Tree;

public enum Severity { Info, Warning, Error }

/// <summary>What one stage has to say.</summary>
public sealed class Journal
{
    readonly HashSet<string> told = [];

    public event Action<Severity, string>? Written;

    public void Write(Severity severity, string line) => Written?.Invoke(severity, line);

    public void WriteOnce(Severity severity, string line)
    {
        if (told.Add(line)) Write(severity, line);
    }
}

/// <summary>Writes to the current stage's journal. An error is a fault of ours: it fails whichever test is running.</summary>
public static class Log
{
    public static void Info(string line) => Stage.Current.Journal.Write(Severity.Info, line);

    public static void Warning(string line) => Stage.Current.Journal.Write(Severity.Warning, line);

    public static void Error(string line) => Stage.Current.Journal.Write(Severity.Error, line);

    /// <summary>For a fault that may come again in every tick.</summary>
    public static void ErrorOnce(string line) => Stage.Current.Journal.WriteOnce(Severity.Error, line);

    /// <summary>Runs one object's step, so that its failure does not stop the others.</summary>
    public static bool Guard<T>(T subject, Action<T> step)
    {
        try
        {
            step(subject);
            return true;
        }
        catch (Exception failure)
        {
            ErrorOnce($"{subject}: {failure}");
            return false;
        }
    }
}
