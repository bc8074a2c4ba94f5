namespace Wuvi.Kit.Bath;

/// <summary>Paper that a toilet flushes away instead of seating it. Like any thing, it comes back if it is respawnable.</summary>
public class IOTissue : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.TISSUE;
        onReleaseFilter.AddInteractors(ID.TOILET);
    }
}
