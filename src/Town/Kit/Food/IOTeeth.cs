using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Food;

/// <summary>Whoever bites on these gets a fright.</summary>
public sealed class IOTeeth : IOMouthful, IFrightensMouths
{
    public override void Init()
    {
        base.Init();
        id = ID.TEETH;
    }
}
