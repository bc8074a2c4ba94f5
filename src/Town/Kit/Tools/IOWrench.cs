using Wuvi.Kit.Plants;

namespace Wuvi.Kit.Tools;

/// <summary>A wrench, which mends a pipe while it is held over it, one step a second.</summary>
public sealed class IOWrench : IOSimple
{
    const float SecondsPerStep = 1;

    /// <summary>Heard while it turns.</summary>
    [SoundKey] public string? sound;

    float rotationTime;

    public override void Init()
    {
        base.Init();
        id = ID.WRENCH;
        onReleaseFilter.AddInteractors(ID.WATER_PIPE);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        rotationTime = 0;
        if (interactor is not IOPipeLine) return base.OnHoverEnter(interactor);
        Log.Info("wrench on hover enter");
        Get<Animator>()?.Play("anim1");
        iSystem.Audio.PlayInLoop(OwnSound(sound ?? ""));
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not IOPipeLine pipe) return base.OnHover(interactor);
        rotationTime += Stage.TickSeconds;
        if (rotationTime <= SecondsPerStep) return true;
        rotationTime = 0;
        pipe.FixPipeLine();
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        rotationTime = 0;
        Get<Animator>()?.Play("anim0");
        if (interactor is IOPipeLine) iSystem.Audio.StopInLoopSound();
        base.OnHoverExit(interactor);
    }

    /// <summary>People have the same kind as pipes, and take it as they take anything else.</summary>
    public override bool GoesTo(IEntity holder) => holder is not IOPipeLine && base.GoesTo(holder);
}
