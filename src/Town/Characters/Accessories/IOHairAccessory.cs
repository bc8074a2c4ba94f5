/*
 * Names the hair handler's id, which release filter and handler both check.
 */
namespace Wuvi.Characters.Accessories;

/// <summary>A hair clip.</summary>
public sealed class IOHairAccessory : IOAccessory
{
    public override int HandlerKind => ID.HAIR_ACCESSORY_HANDLER;

    protected override int Kind => ID.HAIR_ACCESSORY;
}
