using Wuvi.Kit.Codes;

namespace Wuvi.Kit.Coins;

/// <summary>Held over a <see cref="TokenMachine"/> for two seconds, it fetches coins, once for each time that it is brought there.</summary>
public sealed class IOCoinCard : Card
{
    /// <summary>How it looks in a hand, and how when it has been put down.</summary>
    [Own] public Node hoverSprite = null!, normalSprite = null!;

    /// <summary>Heard when it has been read.</summary>
    [SoundKey] public string? scansound;

    Link<IEntity> readBy;

    /// <summary>It is held over that machine, which has yet to read it.</summary>
    public bool IsBeingReadBy(TokenMachine machine) => IsSelected && isHovering && cardObj.Value == machine && readBy.Value != machine;

    protected override float SecondsToRead => 2;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.CARDSCANEER, ID.LOCKSCANNER);
        onReleaseFilter.AddInteractors(ID.COINMACHINE);
        scansound = iSystem.Audio.GetAudioKey(scansound, "");
        ShowHeld(false);
    }

    public override void IUpdate()
    {
        if (hoverSprite.ActiveSelf != IsSelected) ShowHeld(IsSelected);
        base.IUpdate();
    }

    /// <summary>A machine that is busy or filling up does not want it.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not TokenMachine { IsReadyForCard: true }) return false;
        readBy = null;
        return base.OnHoverEnter(interactor);
    }

    /// <summary>Nothing comes if it has been let go meanwhile.</summary>
    protected override void Use(ICardReader reader)
    {
        if (!isHovering) return;
        readBy = reader as IEntity;
        iSystem.Audio.PlayOneShot(scansound);
        base.Use(reader);
    }

    void ShowHeld(bool isHeld)
    {
        hoverSprite.Show(isHeld);
        normalSprite.Show(!isHeld);
    }
}
