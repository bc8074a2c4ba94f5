using Wuvi.Kit.Vaults;

namespace Wuvi.Worlds.Hotel.Suite;

/// <summary>A locker on a hotel room's wall that always asks for a sum, whatever code the room may hide.</summary>
public sealed class IOMathsLocker : BankVault_Minigame
{
    protected override IObject? GameToPlay => mathsGame.Value;
}
