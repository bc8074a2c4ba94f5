using Wuvi.Kit.Codes;
using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Coins;

/// <summary>
/// A card for coins. Held over a <see cref="TokenMachine"/>, or put on it, it fetches them after a moment, once each time.
/// </summary>
public sealed class IOCoinCard : Card
{
    /// <summary>How it looks in a hand, and how when it has been put down.</summary>
    [Own] public Node hoverSprite = null!, normalSprite = null!;

    /// <summary>How long a machine takes to read it.</summary>
    public float secondsToRead = 2;

    /// <summary>Heard when it has been read.</summary>
    [SoundKey] public string? scansound;

    const float SecondsAfterReading = 0.5f;

    Link<IEntity> readBy;

    /// <summary>It is held over that machine or lies on it, and has yet to be read.</summary>
    public bool IsBeingReadBy(TokenMachine machine) =>
        (Parent == machine || (IsSelected && isHovering && cardObj.Value == machine)) && !WasReadBy(machine);

    /// <summary>It has fetched its coins there, and must be brought there again for more.</summary>
    public bool WasReadBy(TokenMachine machine) => readBy.Value == machine;

    protected override float SecondsToRead => secondsToRead;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.CARDSCANEER, ID.LOCKSCANNER);
        onReleaseFilter.AddInteractors(ID.COINMACHINE);
        ShowHeld(false);
    }

    public override void IUpdate()
    {
        if (hoverSprite.ActiveSelf != IsSelected) ShowHeld(IsSelected);
        base.IUpdate();
    }

    public override void OnSelected()
    {
        readBy = null;
        base.OnSelected();
    }

    /// <summary>A machine that is busy or filling up does not want it.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not TokenMachine { IsReadyForCard: true }) return false;
        readBy = null;
        return base.OnHoverEnter(interactor);
    }

    /// <summary>A child lets go at once: it lies there until it has been read, and then goes home.</summary>
    public void LieOn(TokenMachine machine, Vector2 place)
    {
        SetParent(machine);
        MoveTo(new(place, -1), isLocal: true);
        Run(Lie(machine));
    }

    /// <summary>Fetches the coins. None come if it has been carried away meanwhile.</summary>
    protected override void Use(ICardReader reader)
    {
        if (!isHovering) return;
        readBy = reader as IEntity;
        iSystem.Audio.PlayOneShot(scansound);
        base.Use(reader);
    }

    Steps Lie(Link<TokenMachine> machine)
    {
        yield return Wait.Seconds(secondsToRead);
        if (machine.Value is not { } reader || Parent != reader) yield break;
        (isHovering, cardObj) = (true, new(reader));
        Use(reader);
        isHovering = false;
        yield return Wait.Seconds(SecondsAfterReading);
        if (Parent == reader) Get<LoosePart>()?.GoHome();
    }

    void ShowHeld(bool isHeld)
    {
        hoverSprite.Show(isHeld);
        normalSprite.Show(!isHeld);
    }
}
