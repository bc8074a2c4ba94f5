/*
 * Keeps a swim ring at the waist, leaving the ring to place and reset itself.
 */
namespace Wuvi.Characters.Wearables;

public sealed class WaistWearHandler(CharacterBehaviour character) : AnchorHandler<IOFloatingTube>(character, "waist")
{
    public override void OnRemoveExternally(IOSimple item)
    {
        base.OnRemoveExternally(item);
        (item as IOFloatingTube)?.OnRemovedFromCharacter();
    }

    /// <summary>
    /// PlaceOnCharacter sets the parent, glides and calls OnPutOn itself, so the base is not
    /// called.
    /// </summary>
    protected override void PutOn(IOSimple item, bool atOnce) => ((IOFloatingTube)item).PlaceOnCharacter(Character, Anchor, atOnce);
}
