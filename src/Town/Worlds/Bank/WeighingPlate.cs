namespace Wuvi.Worlds.Bank;

/// <summary>The plate of the gold scales. It takes things as well as people.</summary>
public sealed class WeighingPlate : IECounterStandingSurface
{
    public override void Init() => id = ID.GROUNDSURFACE;
}
