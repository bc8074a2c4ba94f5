using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Bank;

/// <summary>A slot of the cash machine: the finger that touches it carries off one note, and no other finger gets a second.</summary>
public sealed class Limited_instantiation : IOInstantiate
{
    /// <summary>The cash machine that gives the note.</summary>
    [Own] public CashWithdrawel atm = null!;

    bool isPulled;

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (isPulled) return null;
        isPulled = true;
        atm.Run(atm.InstantiateDisable(this));
        return base.OnPointerDown(point, pointerId);
    }

    public void Refill()
    {
        isPulled = false;
        Node.Show(true);
    }
}
