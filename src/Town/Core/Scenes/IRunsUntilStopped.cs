namespace Wuvi.Core.Scenes;

/// <summary>
/// It goes on until the child ends it or leaves: a flight, an open panel. Only tests call this, before they note the story; a room
/// that is left is written as if it were over.
/// </summary>
public interface IRunsUntilStopped
{
    void Stop();
}
