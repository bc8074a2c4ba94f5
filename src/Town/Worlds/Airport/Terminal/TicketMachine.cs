using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>Each tap prints a ticket, which drops to the floor. Of those that nobody has touched, the oldest makes room.</summary>
public sealed class TicketMachine : IOSimpleTap
{
    /// <summary>The ticket that it prints.</summary>
    public Template ticket = null!;

    /// <summary>Seconds from a tap to the ticket. Until then it cannot be tapped again.</summary>
    public float delay;

    /// <summary>What each ticket is called.</summary>
    public string name = "ticket";

    /// <summary>Where the ticket comes out, from the machine's pivot.</summary>
    [Span] public float x = -1.01f, y = -1.88f;

    /// <summary>The depth at which the ticket comes out.</summary>
    public float z = -0.1f;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.OnTap(point, pointerId);
        Run(Print());
        return true;
    }

    Steps Print()
    {
        try
        {
            TouchCollider.Enabled = false;
            yield return Wait.Seconds(delay);
            this.PrintTicket(ticket, Position + new Vector3(x, y, z)).Node.Name = name;
        }
        finally
        {
            if (!IsDestroyed) TouchCollider.Enabled = true;
        }
    }
}

static class Printing
{
    /// <summary>A new ticket comes out at that place and falls.</summary>
    public static IObject PrintTicket(this IEntity machine, Template ticket, Vector3 place)
    {
        var paper = machine.ProduceFresh(ticket, place);
        machine.LetFallBefore(paper);
        return paper;
    }
}
