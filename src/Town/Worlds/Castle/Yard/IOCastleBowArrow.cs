namespace Wuvi.Worlds.Castle.Yard;

/// <summary>An arrow with a soft tip.</summary>
public sealed class IOCastleBowArrow : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.BOW_ARROW;
        onReleaseFilter.AddInteractors(ID.BOW);
    }
}
