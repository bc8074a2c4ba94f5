using Wuvi.Kit.Liquids;
using Wuvi.Kit.Tickets;

namespace Wuvi.Worlds.Castle.Kitchen;

/// <summary>The slot of a juice machine, which stands still until it gets a ticket. The right one also plays "anim1".</summary>
public sealed class IOJuiceMachineAdvance : IOTapTarget, IPuzzleLock
{
    const string StartedKey = "started";

    /// <summary>The machine; left out, the one that it is part of.</summary>
    [Own, SetByCode] public IOJuiceMachine juiceMachine = null!;

    /// <summary>The number of its ticket.</summary>
    public int matchTicketNo;

    /// <summary>While this is there, it takes no ticket.</summary>
    public Link<IEntity> child;

    /// <summary>Where the ticket's pivot rests; a third number is its depth.</summary>
    [Place] public Vector3 restPoint;

    /// <summary>Heard when a ticket goes in.</summary>
    [SoundKey] public string? sound;

    [Own] Animator? animator;

    public bool IsStarted { get; private set; }

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.TICKET_HOLDER;
        animator = Get<Animator>();
        juiceMachine ??= Node.GetAbove<IOJuiceMachine>()!;
        juiceMachine.Enabled = IsStarted;
    }

    public override bool Suits(IObject thing) => thing is IOTicket;

    public override bool Accepts(IObject thing) => child.Value == null;

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        if (((IOTicket)thing).ticketNo == matchTicketNo) animator?.Restart("anim1");
        iSystem.Audio.PlayOneShot(sound);
        Start();
        juiceMachine.conveyorAnimation?.Restart("anim1");
    }

    public override void PutBack(IObject thing) => (thing as IOTicket)?.PutInto(this, restPoint, matchTicketNo);

    public override void OnChildRemoved(IEntity leaver)
    {
        (leaver as IOTicket)?.LocalRotation = 0;
        base.OnChildRemoved(leaver);
    }

    /// <summary>
    /// While the machine stands still it plays "wants", if it has that clip, and shakes. Later, taps are for the machine.
    /// </summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        juiceMachine.Node.Rattle(animator);
        return true;
    }

    void IPuzzleLock.Solve() => Start();

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChildren(this);
        if (IsStarted) node[StartedKey] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        this.RestoreChildren(node, PutBack);
        if (node.Flag(StartedKey)) Start();
    }

    void Start()
    {
        IsStarted = true;
        juiceMachine.Enabled = true;
        TouchCollider.Enabled = false;
    }
}
