namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A cutting board to carry about. Boards do not lie on boards.</summary>
public sealed class IOCuttingBoard_Princess : IOSObject_Princess
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.CHOPPING_PAD);
    }
}
