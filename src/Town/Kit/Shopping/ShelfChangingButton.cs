using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Shopping;

/// <summary>The arrow at one side of the shelves.</summary>
public sealed class ShelfChangingButton : TapButton
{
    /// <summary>Whose shelves it changes.</summary>
    [Own] public ShelfChangeController ShelfContoller = null!;

    /// <summary>It fetches the one before, and not the next.</summary>
    public bool IsLeftButton;

    protected override void Press() => ShelfContoller.UpdateShelf(IsLeftButton);
}
