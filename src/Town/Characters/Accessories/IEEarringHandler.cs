namespace Wuvi.Characters.Accessories;

/// <summary>The ear on the left of the picture, where a pair of earrings is touched; one ring goes over to the other ear.</summary>
public sealed class IEEarringHandler : IEBodyAccessoryHandler
{
    /// <summary>A finger that holds them to the ear is on the hand below it.</summary>
    public override Aim Aim => Aim.At;

    public override void Init() => id = ID.EARRING_ACCESSORY_HANDLER;

    protected override void Take(IOAccessory accessory, Vector2 dropped, bool atOnce)
    {
        base.Take(accessory, dropped, atOnce);
        ((IOEarringAccessory)accessory).SlideTo(Node, character.Rig["farEarring"].Node, atOnce);
    }
}
