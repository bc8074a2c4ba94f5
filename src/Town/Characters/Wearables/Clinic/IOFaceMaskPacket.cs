using Wuvi.Characters.Parts;

namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>A tap tears it open, unless a hand holds it.</summary>
public sealed class IOFaceMaskPacket : IOSimple
{
    /// <summary>It is torn, and about to be a sheet.</summary>
    public bool PacketOpen => Get<Packaging>()!.IsTurning;

    public override void Init()
    {
        base.Init();
        id = ID.MASKPACKET;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Parent is CharacterHand) return false;
        Get<Packaging>()!.Turn();
        return true;
    }
}
