using Wuvi.Kit.Machines.Printing;

namespace Wuvi.Worlds.Bank;

/// <summary>
/// Prints a ticket for whoever wants to be next, and shows it. They come in the order of "bottles"; the last of these is never printed but
/// only shown, when there are no more. Each visit begins with the first.
/// </summary>
public sealed class TokenGenerator : IOPrinter, IStartsAnew
{
    const string NoMore = "....";

    /// <summary>Shows how many have been given.</summary>
    [Own] public Label mytext = null!;

    /// <summary>Shows the last ticket.</summary>
    [Own] public SpriteRenderer token = null!;

    int tokennumber;

    public override bool Dispense()
    {
        if (!bottleParent.IsFree) return base.Dispense();
        if (tokennumber < bottles.Count)
        {
            i = tokennumber++;
            token.sprite = bottles[i].Get<IOSimple>()?.GetSprite();
        }
        if (tokennumber < bottles.Count)
        {
            mytext.Number = tokennumber;
            return base.Dispense();
        }
        mytext.text = NoMore;
        ShowRefusal();
        return true;
    }
}
