namespace Wuvi.Kit.Gadgets;

/// <summary>A television: each state is a channel. What is let go before its screen lands at its feet.</summary>
public class IOTV : IOSimpleTap
{
    /// <summary>Whether things are sent to its feet; off for a set that does not stand on the floor.</summary>
    public bool handleObstruct = true;

    public override void Init()
    {
        id = ID.TV;
        InitStates();
    }

    public void NextChannel() => StepOn();

    /// <summary>For a button of its own: that channel, or off if it is on already.</summary>
    public void Choose(int channel) => SwitchTo(currentState == channel ? 0 : channel);

    /// <summary>Something else is shown on its screen.</summary>
    public void SwitchOff() => SwitchTo(0);

    public override bool Obstructs(IObject thing) => handleObstruct && !thing.ReachesBelow(Bottom);

    protected override float FootOfFront => Bottom;
}
