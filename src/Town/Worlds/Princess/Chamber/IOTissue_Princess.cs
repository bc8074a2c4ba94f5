using Wuvi.Kit.Bath;
using Wuvi.Worlds.Princess.Kitchen;

namespace Wuvi.Worlds.Princess.Chamber;

/// <summary>A tissue of the castle. The toilet and the bin keep nothing of it; the box has more.</summary>
public sealed class IOTissue_Princess : IOSObject_Princess, IFlushable
{
    public override void Init()
    {
        base.Init();
        id = ID.TISSUE;
        onReleaseFilter.AddInteractors(ID.PRINCESS_TOILET);
    }
}
