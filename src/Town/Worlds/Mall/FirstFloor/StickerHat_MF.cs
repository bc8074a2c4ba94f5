using Wuvi.Characters.Wearables;
using Wuvi.Characters.Wearables.Heads;

namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>A hat with room for a sticker, which it keeps on every head.</summary>
public sealed class StickerHat_MF : HeadWear, IKeepsItsLook
{
    /// <summary>Shows the sticker.</summary>
    [Own] public SpriteRenderer sticker = null!;

    [Saved("sticker", OnlyIfSet = true)]
    public string? Look
    {
        get => sticker.sprite?.Name;
        set
        {
            // No name in a file leads out of the town's own pictures.
            if (AssetLoader.instance.LoadAssetByGUID<Sprite>(value) is { } design) sticker.sprite = design;
        }
    }
}
