namespace Wuvi.Worlds.Daycare;

/// <summary>A piece of the castle.</summary>
public sealed class Castle_pieces : IOSimple
{
    /// <summary>The place that it has in the castle's list, from 0.</summary>
    public int piecenumber;

    public override void Init()
    {
        base.Init();
        id = ID.CASTLE_PIECES;
        onReleaseFilter.AddInteractors(ID.CASTLE);
    }
}
