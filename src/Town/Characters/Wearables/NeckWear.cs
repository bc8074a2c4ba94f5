namespace Wuvi.Characters.Wearables;

/// <summary>A necklace, a scarf, a tie.</summary>
public class NeckWear : Wearable
{
    protected override int Kind => ID.NECKWEAR;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.XRAYBOARD);
    }
}

/// <summary>A medal, whose ribbon lies coiled until it hangs round a neck.</summary>
public sealed class IOMedals : NeckWear
{
    /// <summary>What it shows while it lies about, and while it is worn.</summary>
    public Sprite placedSprite = null!, appliedSprite = null!;

    protected override void ShowWorn(bool isWorn) => _renderer!.sprite = isWorn ? appliedSprite : placedSprite;
}

public sealed class NeckWearHandler(CharacterBehaviour character) : AnchorHandler<NeckWear>(character, "neckWear")
{
    public void ApplyNeckWear(NeckWearAsset asset) => ApplyTemplate(asset.neckWearGuid);
}
