using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Fairies;

/// <summary>A button of a wand maker.</summary>
public sealed class FairyWandBtn : TapButton
{
    /// <summary>The wand maker that the button serves.</summary>
    [Own] public FairyWandCreator WandCreator = null!;

    /// <summary>It is a left arrow; otherwise a right one.</summary>
    public bool IsLeft;

    /// <summary>It changes the head; otherwise the body.</summary>
    public bool IsHeadBtn;

    /// <summary>It makes the wand.</summary>
    public bool IsDoneBtn;

    protected override void Press()
    {
        if (IsDoneBtn) WandCreator.CreateWand();
        else if (IsHeadBtn) WandCreator.ChangeHead(IsLeft);
        else WandCreator.ChangeBody(IsLeft);
    }
}
