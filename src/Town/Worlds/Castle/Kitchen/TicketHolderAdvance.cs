using Wuvi.Kit.Tickets;

namespace Wuvi.Worlds.Castle.Kitchen;

/// <summary>Locks a door until the ticket with its number has been put in. Until then it takes any ticket.</summary>
public sealed class TicketHolderAdvance : IOTicketHolder, IPuzzleLock
{
    const string UnlockedKey = "unlocked";

    /// <summary>Whether the right ticket disappears in it.</summary>
    public bool disableKey;

    /// <summary>The door that is locked until the ticket is in.</summary>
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
