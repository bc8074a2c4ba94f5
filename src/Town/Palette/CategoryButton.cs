/*
 * Passes drags on to the bar above, and lets a press click only if that bar has barely moved.
 */
namespace Wuvi.Palette;

/// <summary>A face on the drawer's front.</summary>
public sealed class CategoryButton : Button
{
    const float LongestSlip = 0.4f;

    /// <summary>The tab that it shows.</summary>
    public TabType types;

    float pulled;

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        pulled = 0;
    }

    /// <summary>
    /// Scroll answers the clamped way, so a drag against the bar's end adds 0 and can still click.
    /// </summary>
    public override void OnDrag(Pointer pointer) => pulled += Node.GetAbove<CategoryBar>()!.Scroll(pointer.Delta.X / Units.PerWorldUnit);

    protected override void Click()
    {
        if (Math.Abs(pulled) < LongestSlip) base.Click();
    }
}
