using Wuvi.Kit.Vaults;

namespace Wuvi.Worlds.Hotel;

/// <summary>A locker that always asks for the room's secret code, which hangs somewhere in sight.</summary>
public sealed class IOKeypadLocker : BankVault_Minigame
{
    protected override IObject? GameToPlay => keyboard.Value;

    /// <summary>A second tap puts the keypad away.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        bool isTaken = base.OnTap(point, pointerId);
        LookAtCode();
        return isTaken;
    }
}

/// <summary>Its keypad. In a room without a secret code nothing that is typed is right.</summary>
public sealed class IONewKeyPad : IOKeyboard
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
    }
}
