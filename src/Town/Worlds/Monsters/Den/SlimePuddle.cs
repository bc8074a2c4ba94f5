/*
 * A clean towel hovering over the puddle is dirtied and sets off the puddle's own tap.
 */
using Wuvi.Shell.Travel;

namespace Wuvi.Worlds.Monsters.Den;

/// <summary>A puddle of slime: whatever is wiped over it needs a wash.</summary>
public sealed class SlimePuddle : IOSimpleTap, INoticesHover
{
    public const int Kind = 20_000 + 100 * (int)IslandNames.MonsterHouse;

    public override void Init()
    {
        base.Init();
        id = Kind;
    }

    public bool OnHoverInteractee(IObject thing)
    {
        // A towel no longer clean stops here, although Wants admits it, so it sets off no tap.
        if (thing is not IOTowel { isClean: true } towel) return false;
        towel.GetDirty();
        OnTap(Position.AsVector2(), -1);
        return true;
    }

    public bool Wants(IObject thing) => thing is IOTowel;

    public void OnHoverInteracteeExit() { }
}
