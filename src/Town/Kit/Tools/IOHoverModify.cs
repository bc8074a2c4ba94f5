namespace Wuvi.Kit.Tools;

/// <summary>Something that changes while a tool is held over it. However many tools there are, it has one change going on.</summary>
public abstract class IOHoverModify : IObject
{
    protected int selfID;

    TimedTask? changeTask;
    int tools;

    public override void Init()
    {
        InitID();
        id = selfID;
    }

    public void HowerEnterDetected()
    {
        Log.Info($"HowerEnterDetected :: {Name}");
        tools++;
        changeTask?.Stop();
        changeTask = Run(Change());
    }

    public void HowerExitDetected()
    {
        Log.Info($"HowerExitDetected :: {Name}");
        if (--tools == 0) changeTask?.Stop();
    }

    protected virtual void InitID() => selfID = ID.STAIN;

    protected abstract Steps Change();
}
