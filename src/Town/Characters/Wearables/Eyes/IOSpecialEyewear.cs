namespace Wuvi.Characters.Wearables.Eyes;

/// <summary>Moving glasses with two looks.</summary>
public sealed class IOSpecialEyewear : AnimatedEyeWear
{
    /// <summary>What the first layer shows while they lie about, and while they are worn.</summary>
    public Sprite placedSprite = null!, appliedSprite = null!;

    protected override void ShowWorn(bool isWorn)
    {
        base.ShowWorn(isWorn);
        _renderer!.sprite = isWorn ? appliedSprite : placedSprite;
        MoveTouchArea(isWorn ? Shape.Box(appliedSprite.Bounds) : null);
    }
}
