using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Food;

/// <summary>False teeth. Whoever bites on them gets a fright. They lie about, but sit on no chair and swim in no pool.</summary>
public sealed class IOTeeth : IOMouthful, IFrightensMouths
{
    static readonly int[] Takers =
    [
        ID.DELETE, ID.GROUND, ID.WALL, ID.GROUNDSURFACE, ID.CHARACTER_HAND, ID.BOUNDARIES, ID.BASKET, ID.DUSTBIN, ID.CONVEYOR_BELT,
        ID.GIFTPAPER, ID.GAP, ID.TRASH, ID.LUGGAGECARRIER, ID.CHARACTER_MOUTH,
    ];

    public override void Init()
    {
        base.Init();
        id = ID.TEETH;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(Takers);
    }
}
