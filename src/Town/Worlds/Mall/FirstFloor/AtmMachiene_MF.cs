using Wuvi.Kit.Machines;
using Wuvi.Kit.Tickets;

namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>
/// A cash machine. For each time that a bank card is pushed in, it gives a note; a card that is pulled out too early gets none.
/// </summary>
public sealed class AtmMachiene_MF : IOTapTarget
{
    const float SecondsToRead = 0.4f, SecondsToCount = 5;

    /// <summary>The slot for the card, and where cash comes out.</summary>
    [Own] public Node placePos = null!, cashPos = null!;

    /// <summary>The first of them is the cash.</summary>
    public List<Template> itemToInstantiate = [];

    /// <summary>Shows it at work; its clips begin with "Atm Machine 2_".</summary>
    [Own] public Animator atmAnim = null!;

    /// <summary>Heard when a card goes in.</summary>
    [SoundKey] public string? atmSound;

    Link<IObject> inserted, pulled;
    TimedTask? cash;
    double cashDue;

    public string key { get; private set; } = "Atm Machine 2_";

    public IObject? Card => inserted;

    /// <summary>A card has gone in.</summary>
    public bool readyToCash { get; private set; }

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        (id, isStatic) = (ID.ATM_SCANNER, true);
        atmAnim.Play(key + "Idle");
    }

    public override bool Suits(IObject thing) => thing is ATM_Card;

    /// <summary>A finger alone gets nothing, nor a card that has to come out first: that one stirs.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (cash is { IsRunning: true }) Node.GetAbove<IOWrapper>()?.Squash(3);
        else
        {
            ShowRefusal();
            Card?.Squash(3);
        }
        return true;
    }

    public override bool Accepts(IObject thing) => Card == null;

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        // An impatient finger only taps the card: that must not begin all over again.
        bool wasOnlyTouched = thing == pulled.Value && !thing.IsCarried && cashDue > Stage.Time;
        if (!wasOnlyTouched)
        {
            cashDue = Stage.Time + SecondsToRead + SecondsToCount;
            iSystem.Audio.PlayOneShot(atmSound);
        }
        cash = Run(PayOut());
    }

    /// <summary>One that is found in it has had its cash.</summary>
    public override void PutBack(IObject thing)
    {
        thing.SetParent(this, placePos);
        inserted = thing;
        thing.MoveTo(default, isLocal: true);
        readyToCash = true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child == Card)
        {
            (inserted, pulled) = (null, inserted);
            atmAnim.Play(key + "Idle");
            cash?.Stop();
        }
        base.OnChildRemoved(child);
    }

    /// <summary>Out comes a note. Of those that nobody has taken, the oldest makes room.</summary>
    public void CashOut()
    {
        var note = this.ProduceFresh(itemToInstantiate[0], cashPos.Position);
        cashPos.SetOut(note);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(Card);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (itemToInstantiate.Count == 0) check.Mistake(nameof(itemToInstantiate), "it needs the cash");
        check.NeedsClip(nameof(atmAnim), atmAnim, key + "Idle", key + "Tap", key + "Tap 1");
    }

    Steps PayOut()
    {
        atmAnim.Play(key + "Tap");
        yield return Wait.Seconds(SecondsToRead);
        atmAnim.Play(key + "Tap 1");
        yield return Wait.Until(() => Stage.Time >= cashDue);
        CashOut();
        atmAnim.Play(key + "Idle");
    }
}
