using Wuvi.Characters;
using Wuvi.Kit.Gadgets;
using Wuvi.Kit.Ways;

namespace Wuvi.Worlds.Station;

/// <summary>
/// The driver's seat. As long as somebody sits there, an arrow shows the way to a station, where the driver then gets out of the train
/// with all who sit in it.
/// </summary>
public sealed class DriverTrain_Tunnel : IOChair
{
    /// <summary>The arrow that leads to the station at a tap.</summary>
    [Own] public LoadSceneOnTap stationArrow = null!;

    /// <summary>The arrow is there even while nobody sits on the seat.</summary>
    public bool activate;

    public override void Init()
    {
        base.Init();
        stationArrow.Leaving += TakeAllAlong;
        ShowArrow();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        ShowArrow();
    }

    void TakeAllAlong()
    {
        if (iSystem.Node.GetBelow<IETrain>() is not { } train) return;
        train.isSaveTeleporter = true;
        foreach (var driver in Node.HeldObjects().OfType<CharacterBehaviour>()) driver.SetParent(train);
    }

    void ShowArrow()
    {
        bool isShown = activate || ISChild();
        if (isShown) stationArrow.SetISystem(iSystem);
        if (stationArrow.Node.ActiveSelf != isShown) stationArrow.Node.SetActive(isShown);
    }
}
