using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Restaurant;

/// <summary>The kitchen's cup: a glass to drink from, but of the kind of cups.</summary>
public sealed class Cup_Gk : IOGlass
{
    public override void Init()
    {
        base.Init();
        id = ID.CUP;
    }
}
