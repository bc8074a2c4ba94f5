namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A row of hooks for cups.</summary>
public class IECupStand_Princess : IEStand_Princess
{
    public override bool Suits(IObject thing) => thing is IOCup_Princess;
}
