using Wuvi.Kit.Vaults;

namespace Wuvi.Kit.Codes;

/// <summary>
/// A locker that asks on a panel of keys for the number of a sign. Its door's clips call <see cref="OpenBasket"/> and
/// <see cref="Closebasket"/>.
/// </summary>
public sealed class IO_SecretCodeLocker : IOCodeDoor
{
    /// <summary>The compartment behind the door.</summary>
    [Own] public IOBasket basket = null!;

    public override void Init()
    {
        slots.Add(basket.Node);
        base.Init();
        Closebasket();
    }

    public void OpenBasket() => basket.Node.Visible = true;

    public void Closebasket() => basket.Node.Visible = false;
}
