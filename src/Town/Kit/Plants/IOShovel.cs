using Wuvi.Kit.Holders;

namespace Wuvi.Kit.Plants;

/// <summary>A shovel, which digs whatever it is held over: a bed, a patch, a pit.</summary>
public sealed class IOShovel : ReachingTool, HoldableLadle
{
    /// <summary>Heard when it comes over something to dig.</summary>
    [SoundKey] public string? digSound;

    [field: Own]
    Animator animator => field ??= Get<Animator>()!;

    public override void Init()
    {
        base.Init();
        id = ID.SHOVEL;
        onReleaseFilter.RemoveInteractors(ID.DUSTBIN);
        onReleaseFilter.AddInteractors(ID.HARVESTFIELD, ID.LADLE_STAND, ID.GROWABLEFIELD, ID.PIT);
    }

    /// <summary>A mouth has the kind of a patch, and a pet that of a pit.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not (IEGrowableField or IOPit or IOHarvestField)) return base.OnHoverEnter(interactor);
        Log.Info("shovel on hover enter");
        iSystem.Audio.PlayOneShot(digSound);
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        switch (interactor)
        {
            case IOHarvestField bed:
                bed.HarvestField(Dig);
                return true;
            case IGrowingField patch:
                if (patch.PrepareField()) Dig();
                return true;
            case IOPit pit:
                if (animator.CurrentClip == null || animator.HasEnded) Dig();
                pit.StartDigging();
                return true;
            default:
                return base.OnHover(interactor);
        }
    }

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        Log.Info("shovel on hover exit");
        (interactor as IOHarvestField)?.ResetHarvestField();
    }

    public void SetStartRotation() { }

    void Dig() => animator.Restart("anim0");
}
