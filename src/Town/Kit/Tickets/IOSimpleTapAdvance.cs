namespace Wuvi.Kit.Tickets;

/// <summary>Locked until the ticket with its number is put into it. From then on every tap shows its next state.</summary>
public class IOSimpleTapAdvance : IOSimpleTap, IPuzzleLock
{
    const float SecondsToSeeTicket = 0.5f, DegreesOfWrongTicket = 14;
    const string UnlockedKey = "unlocked";

    /// <summary>The number of its ticket.</summary>
    public int matchTicketNo;

    /// <summary>Where the ticket's pivot rests; a third number is its depth.</summary>
    [Place] public Vector3 restPoint;

    /// <summary>Heard when a ticket goes in.</summary>
    [SoundKey] public string? sound;

    /// <summary>What is shown once it is unlocked, and the padlock, which is hidden then.</summary>
    [Own] public Node? enableObject, padlock;

    /// <summary>While this is there, it takes no ticket.</summary>
    public Link<IEntity> child;

    public bool IsLocked { get; private set; } = true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.TICKET_HOLDER, true);
        enableObject?.Show(!IsLocked);
    }

    public override bool Suits(IObject thing) => thing is IOTicket;

    public override bool SeemsToTake(IObject thing) => IsLocked && thing is IOTicket;

    /// <summary>A locked one plays "wants", if it has that clip, and shakes.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!IsLocked) return base.OnTap(point, pointerId);
        Node.Rattle(animator);
        return true;
    }

    public override bool Accepts(IObject thing) => child.Value == null && IsLocked;

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        iSystem.Audio.PlayOneShot(sound);
        if (!IsRightTicket(thing)) return;
        Unlock();
        Link<IObject> used = new(thing);
        LateExec(() => used.Value?.DestroySceneObject(), Wait.Seconds(SecondsToSeeTicket));
    }

    /// <summary>A wrong one sits askew, and can be taken out again.</summary>
    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        thing.MoveTo(restPoint, isLocal: true);
        thing.LocalRotation = IsRightTicket(thing) ? 0 : DegreesOfWrongTicket;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        (leaver as IOTicket)?.LocalRotation = 0;
        base.OnChildRemoved(leaver);
    }

    void IPuzzleLock.Solve() => Unlock();

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChildren(this);
        if (!IsLocked) node[UnlockedKey] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        this.RestoreChildren(node, PutBack);
        if (node.Flag(UnlockedKey)) Unlock();
    }

    bool IsRightTicket(IObject ticket) => ((IOTicket)ticket).ticketNo == matchTicketNo;

    void Unlock()
    {
        if (!IsLocked) return;
        IsLocked = false;
        enableObject?.Show(true);
        padlock?.Show(false);
        if (!iSystem.IsRestoring) animator?.Play("anim0");
    }
}
