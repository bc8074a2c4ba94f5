using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Heroes;

/// <summary>An arrow of the machine for magic pills: "leftClick" shows the next pill, "rightClick" the one before.</summary>
public sealed class IOMedicineButtons() : NamedButton("leftClick", "rightClick")
{
    /// <summary>The machine; left out, the one that it is part of.</summary>
    [Own] public IOMedicineCreator? medicineCreator;

    public override void Init()
    {
        base.Init();
        medicineCreator ??= Node.GetAbove<IOMedicineCreator>();
    }

    protected override void Press(bool isFirst)
    {
        if (isFirst) medicineCreator?.LeftButtonClick();
        else medicineCreator?.RightButtonClick();
    }
}
