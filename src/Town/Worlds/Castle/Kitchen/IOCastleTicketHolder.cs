using Wuvi.Kit.Tickets;

namespace Wuvi.Worlds.Castle.Kitchen;

/// <summary>One slot of a castle's locker.</summary>
public sealed class IOCastleTicketHolder : IOTicketHolder
{
    /// <summary>Heard when a ticket comes, and when it is taken away.</summary>
    [SoundKey] public string? ticketDropSound;

    /// <summary>Has the locker; left out, the nearest above it.</summary>
    [Own] public Node? parentTransform;

    /// <summary>There is a ticket in it, right or wrong.</summary>
    public bool isSlotFilled => child.Value != null;

    /// <summary>Its tickets lie in the room again at the next visit.</summary>
    public override bool IsHolder => false;

    [field: Own]
    IOCastleLocker? Locker => field ??= (parentTransform ?? Node).GetAbove<IOCastleLocker>();

    public override void Init()
    {
        base.Init();
        sound = soundClose = ticketDropSound;
    }

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        if (Matches(thing)) Locker?.OpenLocker();
    }

    public override void PutBack(IObject thing)
    {
        base.Receive(thing);
        if (Matches(thing) && Locker is { } locker) locker.ticketsMatched++;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (leaver == child.Value && Matches(leaver) && Locker is { } locker) locker.ticketsMatched--;
        base.OnChildRemoved(leaver);
    }

    public bool Matches(IEntity thing) => thing is IOTicket ticket && ticket.ticketNo == matchTicketNo;
}
