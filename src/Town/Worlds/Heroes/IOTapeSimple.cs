namespace Wuvi.Worlds.Heroes;

/// <summary>A roll of tape, which mends a broken pipe as soon as it is over it.</summary>
public sealed class IOTapeSimple : IOSimple
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.PIPE);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is IOHoverAction { id: ID.PIPE, isFixed: false } pipe) pipe.Run(pipe.ActivateObject());
        return base.OnHoverEnter(interactor);
    }

    /// <summary>It rides above the finger, and a small child aims with either.</summary>
    protected override bool HoversByFinger(IEntity entity) => entity is IOHoverAction;
}
