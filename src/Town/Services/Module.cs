namespace Wuvi.Services;

/// <summary>A service that has to be started, and may never get ready.</summary>
public abstract class Module
{
    public bool IsReady { get; protected set; }

    /// <summary>Starts it; a task for whoever hosts the services.</summary>
    public abstract Steps Init();
}
