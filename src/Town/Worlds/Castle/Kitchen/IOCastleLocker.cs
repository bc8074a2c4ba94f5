using Wuvi.Kit.Tickets;

namespace Wuvi.Worlds.Castle.Kitchen;

/// <summary>Opens with the clip "anim1" when every one of its slots holds its ticket. Once open it stays open, and is found so.</summary>
public sealed class IOCastleLocker : IOTapTarget, IPuzzleLock
{
    /// <summary>Another animator that plays "anim1" when it opens, if there is an "animateObject" as well.</summary>
    [Own] public Animator? animatorObject;

    /// <summary>What the "animatorObject" moves.</summary>
    [Own] public Node? animateObject;

    /// <summary>Heard when it opens.</summary>
    [SoundKey] public string? openSound, dooropenSound;

    /// <summary>The padlock, which an open locker may hide.</summary>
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
