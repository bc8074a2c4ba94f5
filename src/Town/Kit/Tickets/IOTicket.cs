namespace Wuvi.Kit.Tickets;

/// <summary>A ticket. Held over a turnstile it opens that, and a holder with its number celebrates it.</summary>
public sealed class IOTicket : IOSimple
{
    /// <summary>The number on the ticket, by which its holder knows it.</summary>
    public int ticketNo;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.MINI_GATE, ID.TICKET_HOLDER);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IEMiniGate gate) return base.OnHoverEnter(interactor);
        gate.OnCharacterEnter();
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        (interactor as IEMiniGate)?.OnCharacterExit();
        base.OnHoverExit(interactor);
    }
}
