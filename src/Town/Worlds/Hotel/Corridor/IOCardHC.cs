using Wuvi.Kit.Codes;

namespace Wuvi.Worlds.Hotel.Corridor;

/// <summary>The key of a hotel room: held to that room's reader for a second, it unlocks the door.</summary>
public sealed class IOCardHC : Card
{
    /// <summary>The room that it is for.</summary>
    public int doorNumber;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.LOCKSCANNER);
    }

    protected override void Use(ICardReader reader)
    {
        if (reader is IOCardScannerHC room) room.Run(room.UnlockDoor(doorNumber));
        else (reader as IEntity)?.ShowRefusal();
    }
}
