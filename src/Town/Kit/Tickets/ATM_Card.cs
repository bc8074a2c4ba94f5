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

/// <summary>A bank card. Held to a scanner for a second, it pays for a ticket.</summary>
public sealed class ATM_Card : PayingCard
{
    public override void Init()
    {
        base.Init();
        id = ID.ATM_CARD;
    }
}

/// <summary>A false card, at which scanners pull a face. There may be one ordinary scanner that falls for it.</summary>
public sealed class Fake_Card : PayingCard
{
    /// <summary>The one ordinary scanner that falls for it; left out, none does.</summary>
    public Link<CardScanner> cardscann;

    public override void Init()
    {
        base.Init();
        id = ID.FAKE_CARD;
        onReleaseFilter.AddInteractors(ID.CARDSCANEER);
    }

    protected override void Use(ICardReader reader)
    {
        if (reader is Scanner_Train scanner) scanner.Fake();
        else if (reader is CardScanner other && other == cardscann.Value) other.StateChanged(1);
        else (reader as IEntity)?.ShowRefusal();
    }
}
