namespace Wuvi.Kit.Tools;

/// <summary>The tool for a wall, egg or stone that breaks: each second that it is held over one is a step.</summary>
public sealed class HoverToChangeSprite : IOHoverDrag
{
    const float StepSeconds = 1;

    /// <summary>Heard at each step.</summary>
    [SoundKey] public string? hammerSound;

    int changeTime;

    public override bool OnHoverEnter(IEntity interactor)
    {
        changeTime = 0;
        return base.OnHoverEnter(interactor);
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not OnHoverChangeSprite target) return base.OnHover(interactor);
        if (++changeTime <= Stage.TicksIn(StepSeconds)) return true;
        changeTime = 0;
        if (target.IsBroken)
        {
            StopSelfChange(target);
            return true;
        }
        target.Change();
        iSystem.Audio.PlayOneShot(hammerSound);
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        changeTime = 0;
        base.OnHoverExit(interactor);
    }

    protected override void InitID() => (selfID, interactorID) = (ID.SIMPLE, ID.PIT);

    protected override bool WorksOn(IEntity entity) => entity is OnHoverChangeSprite;
}
