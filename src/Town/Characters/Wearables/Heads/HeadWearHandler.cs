/*
 * Hangs hats on the "headWear" joint, also straight from an asset's GUID.
 */
namespace Wuvi.Characters.Wearables.Heads;

public sealed class HeadWearHandler(CharacterBehaviour character) : AnchorHandler<HeadWear>(character, "headWear")
{
    public void ApplyHeadwear(HeadWearAsset asset) => ApplyTemplate(asset.headWearGuid);
}
