using Wuvi.Kit.Liquids;
using Wuvi.Kit.Tickets;

namespace Wuvi.Worlds.Castle;

/// <summary>Opens with the clip "anim1" when every one of its slots holds its ticket. Once open it stays open, and is found so.</summary>
public sealed class IOCastleLocker : IOTapTarget, IPuzzleLock
{
    /// <summary>Another animator that plays "anim1" when it opens, if there is an "animateObject" as well.</summary>
    [Own] public Animator? animatorObject;

    /// <summary>What the "animatorObject" moves.</summary>
    [Own] public Node? animateObject;

    /// <summary>Heard when it opens.</summary>
    [SoundKey] public string? openSound, dooropenSound;

    /// <summary>The padlock.</summary>
    [Own] public Node? Lock;

    /// <summary>Whether the padlock vanishes at once. Otherwise the clip takes it away.</summary>
    public bool disableLock;

    /// <summary>How many tickets open it.</summary>
    public int ticketHolderCount;

    /// <summary>What is in it. The clip's event "HandleSlotObj" shows that.</summary>
    [Own] public List<IObject> slot = [];

    [Own] Animator? animator;

    /// <summary>How many of its slots hold their ticket. They say so.</summary>
    public int ticketsMatched { get; set; }

    /// <summary>It has been opened.</summary>
    public bool IsOpen { get; private set; }

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.TICKET_HOLDER;
        animator = Get<Animator>();
        if (!IsOpen) HandleSlotObj(0);
    }

    public void OpenLocker()
    {
        if (animator == null || ticketsMatched != ticketHolderCount) return;
        Open();
        iSystem.Audio.PlayOneShot(openSound);
        iSystem.Audio.PlayOneShot(dooropenSound);
    }

    /// <summary>For the clip's events: 1 shows what is in it, anything else hides it.</summary>
    public bool HandleSlotObj(int s)
    {
        foreach (var thing in slot)
        {
            thing.Node.Show(s == 1);
            thing.TouchCollider.Enabled = s == 1;
        }
        return slot.Count > 0;
    }

    public override bool Suits(IObject thing) => thing is IOTicket;

    public override bool Accepts(IObject thing) => thing.HeldAt != null && FreeSlotFor(thing) != null;

    /// <summary>A ticket that is let go beside its slot finds it.</summary>
    protected override void Receive(IObject thing) => FreeSlotFor(thing)!.OnHandleInteractee(thing);

    /// <summary>A shut one plays "wants", if it has that clip, and shakes.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsOpen) return false;
        Node.Rattle(animator);
        return true;
    }

    void IPuzzleLock.Solve()
    {
        if (!IsOpen) Open();
    }

    [Saved("open", OnlyIfSet = true)]
    bool StandsOpen
    {
        get => IsOpen;
        set
        {
            if (!value) return;
            Open();
            animator?.SkipToEnd();
            animatorObject?.SkipToEnd();
            HandleSlotObj(1);
        }
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(slot), Get<Animator>(), "anim1");
    }

    IOCastleTicketHolder? FreeSlotFor(IObject ticket) =>
        Node.GetAllBelow<IOCastleTicketHolder>().Find(holder => holder.Matches(ticket) && holder.Accepts(ticket));

    void Open()
    {
        IsOpen = true;
        animator?.Restart("anim1");
        if (animateObject != null) animatorObject?.Restart("anim1");
        if (disableLock) Lock?.Show(false);
    }
}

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

/// <summary>Locks a door until the ticket with its number has been put in. Until then it takes any ticket.</summary>
public sealed class TicketHolderAdvance : IOTicketHolder, IPuzzleLock
{
    const string UnlockedKey = "unlocked";

    /// <summary>Whether the right ticket disappears in it.</summary>
    public bool disableKey;

    /// <summary>The door.</summary>
    [Own] public IOAnimatedDoor animatedObject = null!;

    public bool IsLocked { get; private set; } = true;

    /// <inheritdoc cref="IOCastleTicketHolder.IsHolder"/>
    public override bool IsHolder => false;

    public override void Init()
    {
        (id, isStatic) = (ID.TICKET_HOLDER, true);
        LockDoor(IsLocked);
    }

    public override bool Accepts(IObject thing) => IsLocked;

    /// <summary>Once it is unlocked, tickets are for the shelves behind it.</summary>
    public override bool SeemsToTake(IObject thing) => IsLocked && base.SeemsToTake(thing);

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        iSystem.Audio.PlayOneShot(sound);
        if (((IOTicket)thing).ticketNo != matchTicketNo) return;
        if (animator != null) Unlock();
        if (disableKey) thing.Node.Show(false);
        // The wrong ones would hang before the open door.
        foreach (var wrong in Node.HeldObjects().FindAll(other => other is IOTicket && other != thing)) this.LetFallBefore(wrong);
    }

    public override void PutBack(IObject thing) => (thing as IOTicket)?.PutInto(this, restPoint, matchTicketNo);

    /// <summary>The door stays unlocked.</summary>
    public override void OnChildRemoved(IEntity leaver)
    {
        (leaver as IOTicket)?.LocalRotation = 0;
        iSystem.Audio.PlayOneShot(soundClose);
    }

    /// <summary>A locked one plays "wants", if it has that clip, and shakes. Once it is unlocked, taps are for the door.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Node.Rattle(animator);
        return true;
    }

    void IPuzzleLock.Solve() => Unlock();

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = node.WithChildren(this);
        if (!IsLocked) node[UnlockedKey] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        this.RestoreChildren(node, PutBack);
        if (!node.Flag(UnlockedKey)) return;
        Unlock();
        animator?.SkipToEnd();
    }

    void Unlock()
    {
        IsLocked = false;
        animator?.Restart("anim1");
        LockDoor(false);
    }

    /// <summary>No finger finds a locked one. It still ticks, for it keeps its shelves shut.</summary>
    void LockDoor(bool locked)
    {
        animatedObject.ToggleAllColliders(!locked);
        TouchCollider.Enabled = locked;
    }
}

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
