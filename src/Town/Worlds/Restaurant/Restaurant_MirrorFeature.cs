using Wuvi.Kit.Vaults;

namespace Wuvi.Worlds.Restaurant;

/// <summary>
/// A mirror with a compartment behind it. It always asks for the room's secret code, whether or not that has been found yet.
/// </summary>
public sealed class Restaurant_MirrorFeature : BankVault_Minigame
{
    protected override IObject? GameToPlay => keyboard.Value;
}
