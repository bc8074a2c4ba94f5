namespace Wuvi.Kit.Holders;

/// <summary>A statue. Its pedestal and an alarm know it by its kind.</summary>
public sealed class IOStatue : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.STATUE;
        onReleaseFilter.AddInteractors(ID.EMERGENCY_ALARM);
    }
}
