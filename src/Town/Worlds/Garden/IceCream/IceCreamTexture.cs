namespace Wuvi.Worlds.Garden.IceCream;

/// <summary>A tub of one flavour.</summary>
public sealed class IceCreamTexture : IObject
{
    /// <summary>Its number among the flavours.</summary>
    public int flavourId;

    /// <summary>A scoopful of it.</summary>
    public Sprite scoopSprite = null!;

    public int FlavourId => flavourId;

    public override void Init() => (id, isStatic) = (ID.ICECREAM, true);
}
