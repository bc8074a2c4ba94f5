namespace Wuvi.Kit.Tickets;

/// <summary>
/// Beside an order machine that wants to be paid: its display shows and it prints only after a payment. One payment is for one ticket,
/// and there is no other while that ticket is about.
/// </summary>
public sealed class Payment : Component
{
    /// <summary>What can be paid at.</summary>
    readonly Links<IObject> gates = new();

    Link<IOFoodTicket> lastTicket;

    /// <summary>A ticket is paid for and not printed yet. That is saved.</summary>
    public bool IsPaid { get; private set; }

    /// <summary>It is paid for, and the display shows what there is.</summary>
    public bool IsOpen { get; private set; }

    public bool CanPay => !IsPaid && lastTicket.Value == null;

    [field: Own]
    IODisplayPanel? Display => field ??= Node.GetBelow<IODisplayPanel>(includeInactive: true);

    /// <summary>The payment of a machine, which can from now on be made at this gate. Without a machine, people pay for nothing.</summary>
    public static Payment For(IOFoodOrderMachine? machine, IObject gate)
    {
        var payment = (machine ?? gate).Node.GetOrAddComponent<Payment>();
        payment.gates.Add(gate);
        payment.Display?.Node.Show(payment.IsOpen);
        return payment;
    }

    /// <summary>The display follows when the gate has shown that it is content.</summary>
    public void Accept() => IsPaid = true;

    public void Open()
    {
        if (!IsPaid) return;
        IsOpen = true;
        Display?.Node.Show(true);
        Get<IObject>()?.Squash();
    }

    /// <summary>For the machine, which prints that ticket.</summary>
    public void Spend(IOFoodTicket printed)
    {
        lastTicket = printed;
        IsPaid = IsOpen = false;
        Display?.Node.Show(false);
    }

    /// <summary>Points at what comes first: the ticket that there is, the machine that waits for a tap, or where to pay.</summary>
    public void ShowWhatIsMissing()
    {
        Node.SayNo();
        if (lastTicket.Value is { IsSelected: false } ticket) ticket.Squash(-2);
        else if (!IsPaid) foreach (var gate in gates) gate.Squash(-2);
    }
}
