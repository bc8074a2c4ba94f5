namespace Wuvi.Worlds.Bank;

/// <summary>A shelf that calls the robot when something is put on it, and sends it home when something is taken off.</summary>
public sealed class IORobotShelf : IOShelf
{
    /// <summary>The robot that the shelf calls.</summary>
    public Link<IEPathFollowRobot> Robot;

    /// <summary>The pad to which the robot goes back.</summary>
    public Link<IORobotDias> initialRobotDias;

    /// <summary>The pad to which it comes.</summary>
    public Link<IORobotDias> nextRobotDias;

    protected override void Receive(IObject thing)
    {
        Send(nextRobotDias);
        base.Receive(thing);
    }

    /// <summary>The robot comes to look even at what the shelf refuses.</summary>
    public override void ShowRefusal()
    {
        Send(nextRobotDias);
        base.ShowRefusal();
    }

    public override void OnChildRemoved(IEntity child)
    {
        Send(initialRobotDias);
        base.OnChildRemoved(child);
    }

    void Send(IORobotDias? pad)
    {
        if (pad != null) Robot.Value?.OnDiasTapped(pad);
    }
}
