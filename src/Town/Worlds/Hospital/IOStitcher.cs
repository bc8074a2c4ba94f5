using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Hospital;

/// <summary>Sews a graze together while it is held over it.</summary>
public sealed class IOStitcher : IOHoverDrag
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.WOUNDCUT);
    }

    public override bool GoesTo(IEntity holder) => false;

    protected override void InitID() => (selfID, interactorID) = (ID.STITCHER, ID.WOUNDCUT);
}
