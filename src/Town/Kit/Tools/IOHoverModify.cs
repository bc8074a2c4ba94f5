namespace Wuvi.Kit.Tools;

/// <summary>Something that changes while a tool is held over it. However many tools there are, it has one change going on.</summary>
public abstract class IOHoverModify : IObject
{
    /// <summary>What must be done to it, such as "pump": only a tool with the same job works on it.</summary>
    public string job = "";

    protected int selfID;

    TimedTask? changeTask;
    int tools;

    /// <summary>While it does not, tools rest over it.</summary>
    public virtual bool WantsWork => true;

    public override void Init()
    {
        InitID();
        id = selfID;
    }

    public void HowerEnterDetected()
    {
        Log.Info($"HowerEnterDetected :: {Name}");
        tools++;
        RunAnew(ref changeTask, Change());
    }

    public void HowerExitDetected()
    {
        Log.Info($"HowerExitDetected :: {Name}");
        if (--tools != 0) return;
        changeTask?.Stop();
        OnLeftAlone();
    }

    protected virtual void InitID() => selfID = ID.STAIN;

    protected abstract Steps Change();

    /// <summary>The last tool has gone.</summary>
    protected virtual void OnLeftAlone() { }
}
