using Wuvi.Kit.Codes;

namespace Wuvi.Kit.Tickets;

/// <summary>A card for the scanners of order machines. It looks different while it is held.</summary>
public abstract class PayingCard : Card
{
    /// <summary>How it looks in a hand, and how when it has been put down.</summary>
    [Own] public Node holdsprite = null!, restsprite = null!;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.CARDSCANEER, ID.LOCKSCANNER);
        onReleaseFilter.AddInteractors(ID.ATM_SCANNER);
        ShowHeld(true);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        ShowHeld(true);
        return base.OnHoverEnter(interactor);
    }

    /// <summary>It is awake only in the child's own hand, however it has left that.</summary>
    public override void IUpdate()
    {
        if (!IsSelected && holdsprite.ActiveSelf) ShowHeld(false);
        base.IUpdate();
    }

    void ShowHeld(bool isHeld)
    {
        holdsprite.Show(isHeld);
        restsprite.Show(!isHeld);
    }
}
