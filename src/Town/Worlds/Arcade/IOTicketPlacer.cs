using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Arcade;

/// <summary>The prize counter: two seconds after a ticket has come to its place, a present is there instead.</summary>
public sealed class IOTicketPlacer : IOTapTarget
{
    const float SecondsToWait = 2, SecondsInPuff = 0.3f;

    /// <summary>Where the ticket and the present stand.</summary>
    [Place] public Vector2 slotPos;

    /// <summary>Plays "anim0" when the present comes.</summary>
    [Own] public Animator PoofAnim = null!;

    /// <summary>The presents, one of which comes by chance.</summary>
    public List<Template> gift = [];

    /// <summary>Heard when the present comes.</summary>
    [SoundKey] public string? poofsound;

    /// <summary>Shows what belongs there, until something is there.</summary>
    [Own] public Node? wish;

    Link<IObject> held;
    TimedTask? giving;

    /// <summary>The ticket, and then the present, until it is taken.</summary>
    public IObject? tickect => held;

    public override Aim Aim => Aim.At;

    Vector3 Place => new(slotPos, -1);

    public override void Init()
    {
        base.Init();
        id = ID.TICKETPLACER;
    }

    /// <summary>Other things share the ticket's number.</summary>
    public override bool Suits(IObject thing) => thing is IOGameTickect;

    public override bool Accepts(IObject thing) => tickect == null && !((IOGameTickect)thing).IsAway;

    protected override void Receive(IObject thing)
    {
        Hold(thing);
        thing.MoveTo(Place, isLocal: true);
        giving = Run(GiftGiving());
    }

    /// <summary>The present, or a ticket for which there is none yet.</summary>
    public override void PutBack(IObject thing)
    {
        Hold(thing);
        thing.LocalPosition = Place;
        if (thing is IOGameTickect) giving = Run(GiftGiving());
    }

    /// <summary>Whoever takes the ticket back gets no present for it.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        if (child != tickect) return;
        held = null;
        wish?.Visible = true;
        giving?.Stop();
        if (child is IObject present and not IOGameTickect) this.HopOutIfOnlyTapped(present);
    }

    public Steps GiftGiving()
    {
        yield return Wait.Seconds(SecondsToWait);
        if (tickect is not { } ticket) yield break;
        iSystem.Audio.PlayOneShot(poofsound);
        PoofAnim.Restart("anim0");
        // It is still seen in the puff.
        ticket.BecomePicture();
        ticket.ToggleAllColliders(false);
        ticket.After(Wait.Seconds(SecondsInPuff), ticket.Node.Destroy);
        var present = this.Produce(gift.GetRandomElement(), Node.ToWorld(Place));
        Hold(present);
        present.LocalPosition = Place;
        present.Squash(-2.5f);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = node.WithName(this);
        return node.WithChild(tickect);
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is { } item) iSystem.RestoreHeld(item, PutBack);
    }

    void Hold(IObject thing)
    {
        thing.SetParent(this);
        held = thing;
        wish?.Visible = false;
    }
}
