using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Fairies;

/// <summary>The button of an egg belt.</summary>
public sealed class FairyButton : TapButton
{
    /// <summary>The egg belt that the button serves.</summary>
    [Own] public EggCreator eggCreator = null!;

    protected override void Press() => eggCreator.BtnTap();
}
