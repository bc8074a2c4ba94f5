namespace Wuvi.Kit.Tickets;

/// <summary>Keeps one ticket, and plays "anim1" as long as that is the one with its number.</summary>
public class IOTicketHolder : IOTapTarget
{
    const float DegreesOfWrongTicket = 14, SecondsToDoubt = 0.35f;

    /// <summary>The number of its ticket.</summary>
    public int matchTicketNo;

    /// <summary>Where the ticket's pivot rests; a third number is its depth.</summary>
    [Place] public Vector3 restPoint;

    /// <summary>Heard when a ticket comes, and when it is taken away.</summary>
    [SoundKey] public string? sound, soundClose;

    protected Link<IObject> child;

    [field: Own]
    protected Animator? animator => field ??= Get<Animator>();

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        (id, isStatic) = (ID.TICKET_HOLDER, true);
        animator?.Play("anim0");
    }

    public override bool Suits(IObject thing) => thing is IOTicket;

    public override bool Accepts(IObject thing) => child.Value == null;

    protected override void Receive(IObject thing)
    {
        var ticket = (IOTicket)thing;
        ticket.SetParent(this);
        ticket.LocalRotation = 0;
        ticket.MoveTo(restPoint, isLocal: true);
        child = ticket;
        if (ticket.ticketNo == matchTicketNo) animator?.Play("anim1");
        else ticket.LocalRotation = DegreesOfWrongTicket;
        iSystem.Audio.PlayOneShot(sound);
        if (HoldsWrongTicket && ticket.HeldAt != null) LateExec(PointAtWrongTicket, Wait.Seconds(SecondsToDoubt));
    }

    /// <summary>There is no room for a second ticket, least of all while the first is a wrong one.</summary>
    public override void ShowRefusal()
    {
        if (HoldsWrongTicket) PointAtWrongTicket();
        else base.ShowRefusal();
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (leaver is IOTicket ticket)
        {
            ticket.LocalRotation = 0;
            animator?.Play("anim0");
            iSystem.Audio.PlayOneShot(soundClose);
            if (leaver == child.Value) child = null;
        }
        base.OnChildRemoved(leaver);
    }

    /// <summary>A tap shows which ticket it would like.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (child.Value != null)
        {
            PointAtWrongTicket();
            return false;
        }
        Node.Rattle();
        return true;
    }

    bool HoldsWrongTicket => child.Value is IOTicket ticket && ticket.ticketNo != matchTicketNo;

    /// <summary>It sits askew, and shakes with its holder until somebody takes it away.</summary>
    void PointAtWrongTicket()
    {
        if (!HoldsWrongTicket) return;
        Node.SayNo();
        child.Value?.Squash(-2);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(child);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);
}
