/*
 * Lets each toilet under a carried toy's centre decide, through WhoGets, who receives it.
 */
namespace Wuvi.Worlds.Aliens;

/// <summary>A toy that can be flushed away.</summary>
public sealed class IOFlushable : IOSimple
{
    /// <summary>
    /// A toy that is not carried is meant for nobody, so no search runs.
    /// </summary>
    protected internal override IEnumerable<IEntity> MeantFor => !IsCarried ? []
        : this.EntitiesAt(InteracteeCollider.Bounds.Centre).OfType<IOToiletAdvance>().SelectMany(toilet => toilet.WhoGets(this));

    public override void Init()
    {
        base.Init();
        id = ID.FLUSHABLE;
        onReleaseFilter.AddInteractors(ID.TOILET);
    }
}
