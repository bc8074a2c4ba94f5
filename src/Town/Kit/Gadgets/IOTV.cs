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

    public void NextChannel()
    {
        currentState++;
        UpdateState();
        TapSound();
    }

    /// <summary>For a button of its own: that channel, or off if it is on already.</summary>
    public void Choose(int channel)
    {
        ChangeTo(currentState == channel ? 0 : channel);
        TapSound();
    }

    /// <summary>Something else is shown on its screen.</summary>
    public void SwitchOff()
    {
        ChangeTo(0);
        TapSound();
    }

    public override bool Obstructs(IObject thing) => handleObstruct && !thing.ReachesBelow(Bottom);

    protected override void SendAway(IObject thing) => this.SendInFront(thing, Bottom);
}

/// <summary>The remote of a television: each tap switches that to its next channel.</summary>
public class IOTVRemote : IOSimple
{
    /// <summary>The nearest set. A remote travels between rooms and is made anew at every visit, so no link would last.</summary>
    IOTV? tv => iSystem.Node.GetAllBelow<IOTV>().MinBy(set => Vector2.Distance(set.Position.AsVector2(), Position.AsVector2()));

    public override void Init()
    {
        base.Init();
        id = ID.TV_REMOTE;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.PlayPickSound();
        Get<Animator>()?.Restart("anim0");
        tv?.NextChannel();
        return true;
    }

    /// <summary>Its sound is its button's, heard at a tap.</summary>
    public override void PlayPickSound() { }
}
