using Wuvi.Kit.Gadgets;

namespace Wuvi.Worlds.Station;

/// <summary>The driver's seat. As long as somebody sits there, an arrow shows the way to a station.</summary>
public sealed class DriverTrain_Tunnel : IOChair
{
    /// <summary>Leads there at a tap.</summary>
    [Own] public LoadSceneOnTap stationArrow = null!;

    /// <summary>It is always there.</summary>
    public bool activate;

    public override void Init()
    {
        base.Init();
        ShowArrow();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        ShowArrow();
    }

    void ShowArrow()
    {
        bool isShown = activate || ISChild();
        if (isShown) stationArrow.SetISystem(iSystem);
        if (stationArrow.Node.ActiveSelf != isShown) stationArrow.Node.SetActive(isShown);
    }
}
