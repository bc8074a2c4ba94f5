using Wuvi.Kit.Codes;

namespace Wuvi.Worlds.Underwater;

/// <summary>A card that only the scanner with its own number reads. Any other says no.</summary>
public sealed class SpecialCard : Card
{
    /// <summary>The number that its scanner must have.</summary>
    public int cardNumber;

    /// <summary>The one that has said no since the card was picked up.</summary>
    Link<CardScanner> refuser;

    public override void OnSelected()
    {
        refuser = null;
        base.OnSelected();
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        isHovering = false;
        if (interactor is not CardScanner scanner) return false;
        cardObj = new(scanner);
        if (scanner.scannerNumber == cardNumber) return isHovering = true;
        if (refuser.Value != scanner)
        {
            refuser = scanner;
            scanner.ShowRefusal();
        }
        return false;
    }
}
