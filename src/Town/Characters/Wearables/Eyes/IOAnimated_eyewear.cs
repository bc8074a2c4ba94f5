namespace Wuvi.Characters.Wearables.Eyes;

/// <summary>Glasses that tint the room as long as somebody in it wears them.</summary>
public sealed class IOAnimated_eyewear : EyeWear
{
    /// <summary>The tint, which is laid on at half its strength.</summary>
    public Tint eyewearcolor = Tint.White;

    protected override int Kind => ID.ANIMATED_EYEWEAR;

    public void ChangeColor() => ViewColour = eyewearcolor with { A = 0.5f };

    public void OriginalAlpha() => ViewColour = null;

    protected override void ShowWorn(bool isWorn)
    {
        if (isWorn) ChangeColor();
        else OriginalAlpha();
    }
}
