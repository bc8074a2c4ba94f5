/*
 * Opens a present while merely held over it, with no release needed; hovering over anything else
 * is left to the base class.
 */
namespace Wuvi.Worlds.Monsters.Den;

/// <summary>The key for presents.</summary>
public sealed class IOKey : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.MYSTERY_KEY;
        onReleaseFilter.AddInteractors(ID.MYSTERY_BOX, ID.GIFT_BOX);
    }

    public override bool OnHoverEnter(IEntity interactor) => interactor is IOGiftBox || base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not IOGiftBox present) return base.OnHover(interactor);
        // Only state 0 is opened, so hovering on over an open present changes nothing.
        if (present.currentState == 0) present.OpenByKey();
        return true;
    }
}
