namespace Wuvi.Kit.Bath;

/// <summary>Washing powder: it tilts while it is held over a washing machine.</summary>
public sealed class Detergent_Apt : IOSimple
{
    /// <summary>Pours in its clip "anim1"; left out, the one on its own node.</summary>
    [Own] public Animator? anim;

    public override void Init()
    {
        base.Init();
        anim ??= Get<Animator>();
        onReleaseFilter.AddInteractors(ID.WASHING_MACHINE);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not WashingMachine) return false;
        anim?.Play("anim1");
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor is WashingMachine;

    public override void OnHoverExit(IEntity interactor) => anim?.Play("anim0");
}
