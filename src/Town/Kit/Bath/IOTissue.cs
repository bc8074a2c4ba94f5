namespace Wuvi.Kit.Bath;

/// <summary>A toilet flushes it away instead of seating it.</summary>
public interface IFlushable;

/// <summary>
/// Paper for the toilet. Flushed or thrown away it is gone; the only one in its room, which is respawnable, comes back after a while.
/// </summary>
public class IOTissue : IOSimple, IFlushable
{
    public override void Init()
    {
        base.Init();
        id = ID.TISSUE;
        onReleaseFilter.AddInteractors(ID.TOILET);
    }
}
