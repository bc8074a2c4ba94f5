using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Heroes;

/// <summary>A button of the machine for gadgets: "weaponIndex" shows the next gadget, "colorIndex" the next colour.</summary>
public sealed class IOWeaponCreatorButtons() : NamedButton("weaponIndex", "colorIndex")
{
    /// <summary>The machine; left out, the one that it is part of.</summary>
    [Own] public IOWeaponCreator? weaponCreator;

    public override void Init()
    {
        base.Init();
        weaponCreator ??= Node.GetAbove<IOWeaponCreator>();
    }

    protected override void Press(bool isFirst)
    {
        if (isFirst)
        {
            weaponCreator?.UpdateWeaponIndex();
            weaponCreator?.DisplayWeapon();
        }
        else
        {
            weaponCreator?.UpdateColorIndex();
            weaponCreator?.DisplayColor();
        }
    }
}
