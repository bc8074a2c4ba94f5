namespace Wuvi.Kit.Machines.Printing;

/// <summary>A ticket printer: a tap prints one ticket, which hangs there until it is pulled off.</summary>
public class ReceiptPrint : IOSimpleTap
{
    const float WarmingUp = 0.5f;

    /// <summary>The ticket that it prints.</summary>
    public Template ticket = null!;

    /// <summary>Seconds from the sound to the ticket.</summary>
    public float delay;

    /// <summary>What each ticket is called.</summary>
    public string name = "ticket";

    /// <summary>How far to the right of the printer's pivot the ticket hangs.</summary>
    [Span] public float x = -1.01f;

    /// <summary>The height at which the ticket hangs.</summary>
    [Place] public float y = -1.88f;

    /// <summary>The depth at which the ticket hangs.</summary>
    public float z = -0.1f;

    /// <summary>Heard while it prints.</summary>
    [SoundKey] public string? printSound;

    /// <summary>What each new ticket sets off, such as "number.Increase".</summary>
    public Call? calls;

    [Own] OutputSlot slot = null!;

    /// <summary>The ticket that has not been taken yet.</summary>
    public IObject? childTicket => slot.Thing;

    public override void Init()
    {
        base.Init();
        (slot.Node.LocalPosition, slot.depth) = (new(x, y, z), 0);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!slot.TryStart(CreateTicket())) return false;
        base.OnTap(point, pointerId);
        return true;
    }

    public override void OnChildAttached(IEntity child) => child.Node.Name = name;

    protected override void Awake()
    {
        base.Awake();
        Node.FetchComponentInChild(nameof(slot), out slot);
    }

    Steps CreateTicket()
    {
        yield return Wait.Seconds(WarmingUp);
        iSystem.Audio.PlayOneShot(printSound);
        yield return Wait.Seconds(delay);
        slot.Give(ticket);
        calls?.Invoke();
    }
}
