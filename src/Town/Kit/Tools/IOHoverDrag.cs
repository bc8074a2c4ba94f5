namespace Wuvi.Kit.Tools;

/// <summary>A tool that works on one kind of thing for as long as it is held over it.</summary>
public class IOHoverDrag : IOSimple
{
    /// <summary>Whether shelves, hands and baskets take it as they take anything else.</summary>
    public bool canInteractWithRegularElements = true;

    /// <summary>How far it reaches while it is carried; left out, as far as it can be touched.</summary>
    public Shape? newCollider;

    /// <summary>What it does, such as "pump": it works only on what asks for that job.</summary>
    public string job = "";

    protected int selfID, interactorID;

    bool restsOverTarget;

    protected override Shape? CarriedReach => newCollider;

    public override void Init()
    {
        base.Init();
        InitID();
        id = selfID;
        if (!canInteractWithRegularElements) onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(interactorID);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Get<ToolAtWork>() is not { } work) return false;
        work.TryOut();
        return true;
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (!WorksOn(interactor)) return base.OnHoverEnter(interactor);
        var target = interactor as IOHoverModify;
        if (job != (target?.job ?? "") || target is { WantsWork: false }) return false;
        StartOperation(interactor);
        StartSelfChange(interactor);
        return true;
    }

    /// <summary>It rests over what it has finished, but the hover lasts until it leaves or there is new work.</summary>
    public override bool OnHover(IEntity interactor)
    {
        bool isDone = interactor is IOHoverModify { WantsWork: false };
        if (restsOverTarget && !isDone) return false;
        restsOverTarget = isDone;
        if (isDone) StopSelfChange(interactor);
        return base.OnHover(interactor);
    }

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        restsOverTarget = false;
        if (!WorksOn(interactor)) return;
        StopOperation(interactor);
        StopSelfChange(interactor);
    }

    protected virtual void InitID() => (selfID, interactorID) = (ID.WIPE, ID.STAIN);

    /// <summary>
    /// Whether it works on something: by kind and class, for a balloon has the kind of a pot in the mud, and a menu that of hair.
    /// </summary>
    protected virtual bool WorksOn(IEntity entity) => entity.id == interactorID && entity.Get<IOHoverModify>() != null;

    protected virtual void StartOperation(IEntity interactor) => interactor.Get<IOHoverModify>()?.HowerEnterDetected();

    protected virtual void StopOperation(IEntity interactor) => interactor.Get<IOHoverModify>()?.HowerExitDetected();

    protected virtual void StartSelfChange(IEntity interactor) => Get<ToolAtWork>()?.Start();

    protected virtual void StopSelfChange(IEntity interactor) => Get<ToolAtWork>()?.Stop();
}
