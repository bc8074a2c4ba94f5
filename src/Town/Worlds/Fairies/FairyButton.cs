using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Fairies;

/// <summary>The button of an egg belt.</summary>
public sealed class FairyButton : TapButton
{
    /// <summary>Its belt.</summary>
    [Own] public EggCreator eggCreator = null!;

    protected override void Press() => eggCreator.BtnTap();
}
