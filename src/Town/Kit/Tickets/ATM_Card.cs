namespace Wuvi.Kit.Tickets;

/// <summary>A bank card. Held to a scanner for a second, it pays for a ticket.</summary>
public sealed class ATM_Card : PayingCard
{
    public override void Init()
    {
        base.Init();
        id = ID.ATM_CARD;
    }
}
