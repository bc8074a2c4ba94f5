using Wuvi.Kit.Vaults;

namespace Wuvi.Worlds.Hotel.AtticRoom;

/// <summary>The keypad of a locker on a hotel room's wall. In a room without a secret code nothing that is typed is right.</summary>
public sealed class IONewKeyPad : IOKeyboard
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
    }
}
