namespace Wuvi.Kit.Puzzles;

/// <summary>A place for a tile. It takes nothing that is dropped.</summary>
public abstract class TileSlot : IEntity
{
    public override void Init() => id = ID.PUZZLESLOT;
}
