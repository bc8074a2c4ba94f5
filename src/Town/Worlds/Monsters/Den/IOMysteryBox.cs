namespace Wuvi.Worlds.Monsters.Den;

/// <summary>A box with a lid. Nothing stays on top of it, whether it is open or shut.</summary>
public sealed class IOMysteryBox : Door_GC
{
    public override void Init()
    {
        base.Init();
        id = ID.MYSTERY_BOX;
    }

    public override bool SeemsToTake(IObject thing) => this.IsOfferedFromAbove(thing);

    public override bool Obstructs(IObject thing) => !thing.ReachesBelow(Bottom);
}
