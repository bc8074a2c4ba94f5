using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Farm.Barn;

/// <summary>Eggs roll into it and lie side by side. Nothing else stays there.</summary>
public sealed class EggGutter : IEGroundSurface
{
    public override bool Suits(IObject thing) => thing is Eggs;

    public override float NearestX(IObject egg, float wished) =>
        iSystem.IsRestoring ? base.NearestX(egg, wished) : egg.Beside(this, egg.XWithin(Left, Right, wished: wished));
}
