using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Garden;

/// <summary>One of the three buttons of a fruit dispenser.</summary>
public sealed class TreeHouseDispenserButton : TapButton
{
    /// <summary>The dispenser; left out, the one that it is part of.</summary>
    [Own] public TreehouseFruitDispenser? DispenserObject;

    /// <summary>The arrow to the left. It means nothing on the button that gives the fruit.</summary>
    public bool IsLeft;

    /// <summary>Gives the fruit that is shown.</summary>
    public bool IsDoneBtn;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? buttonSound = "blank";

    protected override string? TapSound => buttonSound;

    public override void Init()
    {
        base.Init();
        DispenserObject ??= Node.GetAbove<TreehouseFruitDispenser>();
    }

    protected override void Press()
    {
        if (IsDoneBtn) DispenserObject?.Dispense();
        else DispenserObject?.ChangeFruit(IsLeft);
    }
}
