namespace Wuvi.Characters.Wearables;

/// <summary>A medal, whose ribbon lies coiled until it hangs round a neck.</summary>
public sealed class IOMedals : NeckWear
{
    /// <summary>What it shows while it lies about, and while it is worn.</summary>
    public Sprite placedSprite = null!, appliedSprite = null!;

    protected override void ShowWorn(bool isWorn) => _renderer!.sprite = isWorn ? appliedSprite : placedSprite;
}
