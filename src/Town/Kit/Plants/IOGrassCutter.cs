using Wuvi.Kit.Holders;

namespace Wuvi.Kit.Plants;

/// <summary>Grass that hides something until it is cut. It has the kind of a key holder.</summary>
public interface IGrassToCut
{
    void CutGrass();
}

/// <summary>Hedge shears: over a hedge they cut it into another shape, and they open pits and clear grass away.</summary>
public class IOGrassCutter : IOSimple, HoldableLadle
{
    /// <summary>Heard for as long as it cuts.</summary>
    [SoundKey] public string? cutSound;

    [field: Own]
    protected Animator animator => field ??= Get<Animator>()!;

    public override void Init()
    {
        base.Init();
        id = ID.GRASS_CUTTER;
        onReleaseFilter.AddInteractors(ID.GRASS_SCULPTURE, ID.LADLE_STAND, ID.PIT, ID.KEYHOLDER);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (!IsCut(interactor)) return base.OnHoverEnter(interactor);
        iSystem.Audio.PlayInLoop(cutSound);
        switch (interactor)
        {
            case IOGrassSculpture hedge: hedge.ChangeSprite(); break;
            case IOPit pit: pit.StartDigging(); break;
            case IGrassToCut grass:
                grass.CutGrass();
                Log.Info($"Call cut grass {interactor.Name}");
                break;
        }
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        if (!IsCut(interactor)) return base.OnHover(interactor);
        animator.Play("anim1");
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        animator.Play("anim0");
        iSystem.Audio.StopInLoopSound();
        base.OnHoverExit(interactor);
    }

    public virtual void SetStartRotation() { }

    static bool IsCut(IEntity entity) => entity is IOGrassSculpture or IOPit or IGrassToCut;
}
