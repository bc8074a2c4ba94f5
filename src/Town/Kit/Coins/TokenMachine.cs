using Wuvi.Kit.Codes;
using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Coins;

/// <summary>
/// Lays a game coin into each of its trays, and gives no more until those have been taken. A counter shows how many it has left; when that
/// is at 0, it fills up again by itself.
/// </summary>
public abstract class TokenMachine : IOTapTarget, ICardReader
{
    const float SecondsToFillOne = 2;

    /// <summary>
    /// Plays "anim1" while there are coins in its trays, "reading", if it has that, while a card is held there, and else "anim0"; left out,
    /// the one on its own node.
    /// </summary>
    [Own] public Animator? animator;

    /// <summary>Shows how many coins are left.</summary>
    [Own] public Label text = null!;

    /// <summary>The trays, one for each coin.</summary>
    [Own] public List<OutputSlot> slots = [];

    /// <summary>Where a card lies that is put on it, while it is read; left out, where it was let go.</summary>
    [Own] public Node? reader;

    /// <summary>The coin that it lays into each tray.</summary>
    public Template coin = null!;

    /// <summary>How many the counter shows at the start of a visit.</summary>
    public int coinCount;

    /// <summary>Heard when the coins come.</summary>
    [SoundKey] public string? coinsound;

    TimedTask? handOut, filling;

    /// <summary>It has just given coins.</summary>
    public bool isintantiating => handOut is { IsRunning: true };

    /// <summary>The counter is on its way up.</summary>
    public bool isCoinFilling => filling is { IsRunning: true };

    /// <summary>How many the counter holds, how many it loses each time, and how long that takes.</summary>
    protected abstract (int Full, int Step, float Seconds) Measure { get; }

    protected TokenMachine() => coinCount = Measure.Full;

    public override void Init()
    {
        (id, isStatic) = (ID.COINMACHINE, true);
        animator ??= Get<Animator>();
        text.Number = coinCount;
        text.Node.GetOrAddComponent<StartsAnew>();
        if (slots.Count == 0) Complain("it has no \"slots\" for its coins", nameof(slots));
    }

    public override void IUpdate()
    {
        if (!IsCoinPresent()) animator?.Play(animator.Has("reading") && IsReadingCard() ? "reading" : "anim0");
        base.IUpdate();
    }

    public bool IsCoinPresent()
    {
        foreach (var slot in slots)
            if (slot.Thing != null) return true;
        return false;
    }

    /// <summary>Shows what it is waiting for: its coins to be taken, or else a card.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        PlaySound("tap");
        if (IsCoinPresent()) slots.ForEach(slot => slot.Thing?.Squash(-2));
        else foreach (var card in iSystem.Node.All<IOCoinCard>()) card.Squash(-2);
        return true;
    }

    /// <summary>Gives the next coins. While the last ones are still there it tips them out before itself instead.</summary>
    public void InstantiateItem()
    {
        if (isintantiating) ShowRefusal();
        else if (IsCoinPresent()) TipOut();
        else handOut = Run(HandOut());
    }

    public void PlayDingSound() => iSystem.Audio.PlayOneShot(coinsound);

    public override bool Suits(IObject thing) => thing is IOCoinCard;

    /// <summary>It says no to a card that is let go while the counter fills up.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IOCoinCard card && !IsReadyForCard && !card.WasReadBy(this);

    public override bool Accepts(IObject thing) => IsReadyForCard && !((IOCoinCard)thing).WasReadBy(this);

    /// <summary>A card is read also when it has been let go.</summary>
    protected override void Receive(IObject thing)
    {
        var card = (IOCoinCard)thing;
        var place = card.Position.AsVector2();
        if (reader != null) place = reader.Position.AsVector2() + place - card.MainCollider.Bounds.Centre;
        card.LieOn(this, Node.ToLocal(new Vector3(place, 0)).AsVector2());
    }

    public override void OnChildAttached(IEntity child)
    {
        if (iSystem.IsRestoring) animator?.PlayToEnd("anim1");
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        child.Node.LocalScale = Vector2.One;
        if (child is IObject thing) this.HopOutIfOnlyTapped(thing);
    }

    internal bool IsReadyForCard => !isintantiating && !isCoinFilling;

    bool IsReadingCard()
    {
        foreach (var card in iSystem.Node.All<IOCoinCard>())
            if (card.IsBeingReadBy(this)) return true;
        return false;
    }

    void ICardReader.ReadCard() => InstantiateItem();

    void TipOut()
    {
        Squash(-2);
        PlayDingSound();
        foreach (var slot in slots)
            if (slot.Thing is { } left) this.LetFallBefore(left);
    }

    Steps HandOut()
    {
        animator?.Play("anim1");
        foreach (var slot in slots) slot.Give(coin);
        PlayDingSound();
        yield return Wait.Seconds(Measure.Seconds);
        text.Number = coinCount = Math.Max(0, coinCount - Measure.Step);
        if (coinCount == 0 && !isCoinFilling) filling = Run(CoinFilling());
    }

    Steps CoinFilling()
    {
        while (coinCount < Measure.Full)
        {
            yield return Wait.Seconds(SecondsToFillOne);
            text.Number = ++coinCount;
        }
    }
}
