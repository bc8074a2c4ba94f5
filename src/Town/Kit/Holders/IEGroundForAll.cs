namespace Wuvi.Kit.Holders;

/// <summary>A patch of ground, such as a sandpit, that adopts what lands on it without moving it.</summary>
public class IEGroundForAll : IEGround
{
    protected override void Receive(IObject thing) => PutBack(thing);
}
