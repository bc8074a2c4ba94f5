/*
 * Reads a stored file only once its steps are run, and keeps the fallback text if there is none to
 * read.
 */
namespace Wuvi.Core.Storage;

/// <summary>A read for timed tasks to wait for.</summary>
public sealed class ReadOperation(string file, string otherwise)
{
    Action<string>? _action;

    public string data { get; private set; } = otherwise;

    public bool isComplete { get; private set; }

    public Steps Read()
    {
        (data, isComplete) = (StorageManager.ReadNow(file) ?? data, true);
        _action?.Invoke(data);
        yield break;
    }

    public ReadOperation OnComplete(Action<string> action)
    {
        // Only one action is held, so it must be set before the read runs.
        _action = action;
        return this;
    }

    public ReadOperation Start(Component host)
    {
        host.Run(Read());
        return this;
    }
}
