namespace Wuvi.Worlds.Apartment.Weather;

/// <summary>The balcony's weather machine. One of its buttons works at a time.</summary>
public sealed class IEPanel : IEntity, IRunsUntilStopped
{
    const float BeforeFoot = 0.1f;

    /// <summary>Whether things that are let go before it come down at its foot.</summary>
    public bool canObstruct = true;

    [Own] List<IOPanelItem> _panelItems = [];

    public bool playingAnim { get; set; }

    public override void Init()
    {
        id = ID.PANEL;
        _panelItems = Node.GetAllBelow<IOPanelItem>(includeInactive: true);
        foreach (var button in _panelItems) button.controllerPanel = this;
    }

    public override bool Obstructs(IObject thing) => canObstruct && !thing.ReachesBelow(Bottom);

    protected override void SendAway(IObject thing) =>
        OwnFloor.LetFall(thing, Math.Min(Bottom, OwnFloor.Top) - BeforeFoot);

    /// <summary>The effects alone: the buttons stay up, and the panel is free again at once.</summary>
    public Steps EverythingAtOnce(IOPanelItem asking)
    {
        foreach (var button in _panelItems)
            if (button != asking) button.StartEffect();
        yield return Wait.Frame;
    }

    void IRunsUntilStopped.Stop()
    {
        foreach (var button in _panelItems) button.Stop();
        playingAnim = false;
    }
}
