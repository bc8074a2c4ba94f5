namespace Wuvi.Core.Scenes;

/// <summary>It goes on until the child ends it or leaves: a flight, an open panel. Tests stop it before they note the story.</summary>
public interface IRunsUntilStopped
{
    void Stop();
}
