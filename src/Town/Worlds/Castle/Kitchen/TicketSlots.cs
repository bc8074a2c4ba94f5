using Wuvi.Kit.Tickets;

namespace Wuvi.Worlds.Castle.Kitchen;

static class TicketSlots
{
    const float DegreesOfWrongTicket = 14, Beside = 0.25f;

    /// <summary>A wrong one sits askew, and each a little beside the one before, so that none is hidden.</summary>
    public static void PutInto(this IOTicket ticket, IObject slot, Vector3 restPoint, int rightNumber)
    {
        int there = slot.Node.HeldObjects().Count(thing => thing is IOTicket && thing != ticket);
        ticket.SetParent(slot);
        ticket.LocalRotation = ticket.ticketNo == rightNumber ? 0 : DegreesOfWrongTicket;
        ticket.MoveTo(restPoint + new Vector3(there * Beside, 0, -there * 0.01f), isLocal: true);
    }
}
