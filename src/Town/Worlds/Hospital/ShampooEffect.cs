namespace Wuvi.Worlds.Hospital;

/// <summary>Where shampoo makes bubbles.</summary>
public sealed class ShampooEffect : IEntity
{
    public override void Init() => id = ID.BABY_BATHTUBE;
}
