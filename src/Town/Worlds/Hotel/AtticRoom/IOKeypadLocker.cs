using Wuvi.Kit.Vaults;

namespace Wuvi.Worlds.Hotel.AtticRoom;

/// <summary>A locker that always asks for the room's secret code, which hangs somewhere in sight.</summary>
public sealed class IOKeypadLocker : BankVault_Minigame
{
    protected override IObject? GameToPlay => keyboard.Value;

    public override bool SeemsToTake(IObject thing) => thing.IsBeingPutInto(this) || (!isVaultOpen && thing.IsHeldAgainst(this));

    [Saved("open")]
    bool StandsOpenAgain
    {
        get => isVaultOpen;
        set
        {
            if (!value) return;
            isVaultOpen = true;
            animator?.PlayToEnd("anim1");
        }
    }
}
