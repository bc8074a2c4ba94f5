namespace Wuvi.Worlds.Airport.Cabin;

/// <summary>A small thing that may go into the bins.</summary>
public class AP2_IOSimple : IOSimple
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.AirplaneShelf);
    }
}
