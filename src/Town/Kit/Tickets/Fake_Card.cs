using Wuvi.Kit.Codes;

namespace Wuvi.Kit.Tickets;

/// <summary>A false card, at which scanners pull a face. There may be one ordinary scanner that falls for it.</summary>
public sealed class Fake_Card : PayingCard
{
    /// <summary>The one ordinary scanner that falls for it; left out, none does.</summary>
    public Link<CardScanner> cardscann;

    public override void Init()
    {
        base.Init();
        id = ID.FAKE_CARD;
        onReleaseFilter.AddInteractors(ID.CARDSCANEER);
    }

    protected override void Use(ICardReader reader)
    {
        if (reader is Scanner_Train scanner) scanner.Fake();
        else if (reader is CardScanner other && other == cardscann.Value) other.StateChanged(1);
        else (reader as IEntity)?.ShowRefusal();
    }
}
