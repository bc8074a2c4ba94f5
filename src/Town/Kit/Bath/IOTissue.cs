namespace Wuvi.Kit.Bath;

/// <summary>A toilet flushes it away instead of seating it.</summary>
public interface IFlushable;

/// <summary>Paper for the toilet. Flushed or thrown away it is gone for good: there is more where it came from.</summary>
public class IOTissue : IOSimple, IFlushable
{
    public override void Init()
    {
        base.Init();
        (id, respawnable) = (ID.TISSUE, false);
        onReleaseFilter.AddInteractors(ID.TOILET);
    }
}
