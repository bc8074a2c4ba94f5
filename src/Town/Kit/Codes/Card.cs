namespace Wuvi.Kit.Codes;

/// <summary>Something that a card opens, when it is held there for a moment.</summary>
public interface ICardReader : IMortal
{
    void ReadCard();
}

/// <summary>An access card. Held over a reader for a second, it is read once; to be read again it must leave the reader.</summary>
public class Card : IOSimple
{
    /// <summary>The reader that it was last held over.</summary>
    protected Link<ICardReader> cardObj;

    TimedTask? scan;

    /// <summary>It is over a reader now.</summary>
    public bool isHovering { get; protected set; }

    /// <summary>For how long it must be held there.</summary>
    protected virtual float SecondsToRead => 1;

    public override void Init()
    {
        base.Init();
        id = ID.CARD;
        onReleaseFilter.AddInteractors(ID.CARDSCANEER, ID.LOCKSCANNER);
    }

    public override void IUpdate()
    {
        if (IsSelected) this.RunWhile(isHovering, ref scan, card => card.Scan());
        base.IUpdate();
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        isHovering = interactor is ICardReader;
        if (interactor is not ICardReader reader) return base.OnHoverEnter(interactor);
        cardObj = new(reader);
        // It may come straight from the reader beside this one.
        scan?.Stop();
        scan = null;
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        isHovering = false;
        base.OnHoverExit(interactor);
    }

    /// <summary>It has been held there for long enough.</summary>
    protected virtual void Use(ICardReader reader) => reader.ReadCard();

    Steps Scan()
    {
        yield return Wait.Seconds(SecondsToRead);
        if (cardObj.Value is { } reader) Use(reader);
    }
}
