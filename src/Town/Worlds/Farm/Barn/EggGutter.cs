using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Farm.Barn;

/// <summary>Eggs roll into it and lie side by side. Nothing else stays there.</summary>
public sealed class EggGutter : IEGroundSurface
{
    const int MostEggs = 8;

    public override bool Suits(IObject thing) => thing is Eggs;

    public override float NearestX(IObject egg) =>
        iSystem.IsRestoring ? base.NearestX(egg) : egg.FreeX(this, base.NearestX(egg), Node.HeldObjects(), MostEggs);
}
