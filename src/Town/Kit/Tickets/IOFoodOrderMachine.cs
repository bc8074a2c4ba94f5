using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Tickets;

/// <summary>
/// An order machine. A tap prints a ticket for whatever its display shows. Its clip "TapAnim" brings the ticket out and ends with
/// "ReleaseTicket". A tap that comes meanwhile prints another: that one falls, and those before it hang in the slot until they are pulled
/// off, or until something else is ordered.
/// </summary>
public class IOFoodOrderMachine : IOTapTarget
{
    const string PaidKey = "paid";
    const float Behind = 0.01f;

    /// <summary>Where tickets come out, and hang.</summary>
    [Own] public Node ticketSpawnTransform = null!;

    /// <summary>The ticket that it prints.</summary>
    public Template ticket = null!;

    /// <summary>What is let go over it comes down in front of it.</summary>
    public bool handleOnObstruct = true;

    /// <summary>Heard when it prints; left out, a printer.</summary>
    [SoundKey] public string? tapSound = "Bank scene_token print machine";

    [Own] IODisplayPanel _displayPanel = null!;
    [Own] Animator _displayAnimator = null!;

    /// <summary>The ticket that is being printed.</summary>
    public Link<IOFoodTicket> _ticket { get; private set; }

    /// <summary>The tickets in its slot.</summary>
    List<IObject> Hanging => [.. Node.HeldObjects(), .. ticketSpawnTransform.HeldObjects()];

    public override void Init()
    {
        base.Init();
        id = ID.FOOD_MENU;
        _displayPanel = Node.GetBelow<IODisplayPanel>(includeInactive: true)!;
        _displayAnimator = Get<Animator>()!;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (_displayPanel.HasJustSlid) return true;
        var payment = Get<Payment>();
        if (payment is { IsOpen: false })
        {
            // While the money is counted it is neither ready nor unpaid.
            if (!payment.IsPaid) payment.ShowWhatIsMissing();
            return true;
        }
        PushOutOtherOrders();
        // Those that hang there stay as they are while the next one comes out before them.
        foreach (var waiting in ticketSpawnTransform.HeldObjects())
        {
            waiting.SetParent(this, Node);
            waiting.LocalPosition += Behind * Vector3.UnitZ;
        }
        var printing = (IOFoodTicket)this.ProduceFresh(ticket, ticketSpawnTransform.Position, thing => thing is IOFoodTicket);
        printing.index = _displayPanel.CurrentIndex;
        printing.SetParent(this, ticketSpawnTransform);
        printing.LocalScale = Vector2.One;
        printing.SetDishSprite(_displayPanel.CurrentSprite);
        _ticket = printing;
        payment?.Spend(printing);
        _displayAnimator.Restart("TapAnim");
        PlayTapSound();
        return true;
    }

    /// <summary>For the end of "TapAnim". A ticket that a finger has pulled off by then has left already.</summary>
    public void ReleaseTicket()
    {
        if (_ticket.Value is { } done && done.Parent == this)
        {
            done.SetParent(null);
            done.OnReleased();
        }
        _ticket = null;
    }

    public override bool Obstructs(IObject thing) => handleOnObstruct && !thing.ReachesBelow(Bottom);

    /// <summary>Its own tickets come down side by side.</summary>
    protected override void SendAway(IObject thing)
    {
        if (thing is IOFoodTicket { IsFresh: true }) this.LetFallBefore(thing);
        else base.SendAway(thing);
    }

    /// <summary>Saves the tickets that hang in its slot, and whether it is paid. What it shows begins anew at each visit.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = Hanging.ToItems();
        if (Get<Payment>() is { IsPaid: true }) node[PaidKey] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Flag(PaidKey) && Node.GetOrAddComponent<Payment>() is var payment)
        {
            payment.Accept();
            payment.Open();
        }
        foreach (var item in node.Items("children"))
            this.RestoreItem(item, ticketSpawnTransform, hanging =>
            {
                hanging.SetParent(this, ticketSpawnTransform);
                hanging.LocalPosition = Vector3.Zero;
            });
    }

    /// <summary>Nobody who has chosen a pizza should pull the old ticket for spaghetti out of the slot.</summary>
    void PushOutOtherOrders()
    {
        foreach (var old in Hanging.OfType<IOFoodTicket>().Where(old => old.index != _displayPanel.CurrentIndex))
            this.LetFallBefore(old);
    }

    public void PlayTapSound() => iSystem.Audio.PlayOneShot(tapSound);

    protected override void Check(SettingsCheck check)
    {
        if (ticket.Get<IOFoodTicket>() == null) check.Mistake(nameof(ticket), "it has to be an IOFoodTicket");
        if (Node.GetBelow<IODisplayPanel>(includeInactive: true) == null)
            check.Mistake(nameof(ticket), "one of its nodes has to be an IODisplayPanel");
        if (Get<Animator>() is { } player) check.NeedsClip(nameof(ticket), player, "TapAnim");
        else check.Mistake(nameof(ticket), "it needs \"clips\" with a \"TapAnim\"");
    }
}
