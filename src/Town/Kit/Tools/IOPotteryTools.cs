namespace Wuvi.Kit.Tools;

/// <summary>Digs at a pot in the mud, and is seen to work only while that is still stuck.</summary>
public sealed class IOPotteryTools : IOHoverDrag
{
    protected override void InitID() => (selfID, interactorID) = (ID.POTTERYTOOLS, ID.POT_MUD);

    protected override void StartSelfChange(IEntity interactor)
    {
        if (interactor is IObject { IsStatic: true }) base.StartSelfChange(interactor);
    }
}
