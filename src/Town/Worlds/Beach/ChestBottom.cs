namespace Wuvi.Worlds.Beach;

/// <summary>The bottom of a treasure chest. Nobody stands in there when it is buried.</summary>
public sealed class ChestBottom : IEGroundSurface
{
    public override bool Suits(IObject thing) => !thing.IsCharacter && base.Suits(thing);
}
