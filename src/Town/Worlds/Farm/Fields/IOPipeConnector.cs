namespace Wuvi.Worlds.Farm.Fields;

/// <summary>The water pipe in the wall, into which a hose is plugged. Its tap lets the water run.</summary>
public sealed class IOPipeConnector : IOTapTarget
{
    /// <summary>The tap: state 1 is open.</summary>
    [Own] public IOSimpleTap simpleTap = null!;

    /// <summary>The plug of its hose.</summary>
    [Own] public IOPipe pipe = null!;

    /// <summary>Where a plug sits.</summary>
    [Own] public Node connectPoint = null!;

    /// <summary>Shows that a plug is wanted.</summary>
    [Own] public Node? animatedTransform;

    /// <summary>Shows that the tap wants to be turned: there is a plug, and no water yet.</summary>
    [Own] public Node? tapHint;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.PIPECONNECTOR;
        tapHint?.Show(false);
    }

    public override bool Suits(IObject thing) => thing is IOPipe { IsConnector: true };

    public override bool Accepts(IObject thing) => thing.Parent != this;

    /// <summary>The water waits for the next turn of the tap. An open one shuts, so that this turn opens it.</summary>
    protected override void Receive(IObject plug)
    {
        plug.SetParent(this);
        plug.LocalRotationLerped = 0;
        plug.MoveTo(connectPoint.Position);
        if (simpleTap.CurrentState == 1)
        {
            simpleTap.CurrentState = 0;
            simpleTap.UpdateState();
        }
        simpleTap.OnTapped += ActionOnTap;
        animatedTransform?.Show(false);
        tapHint?.Show(true);
    }

    /// <summary>A tap on the figure itself: it turns the tap, or points out the plug that is missing.</summary>
    public void Toot()
    {
        if (pipe.Parent == this) simpleTap.OnTap(simpleTap.Position.AsVector2(), 0);
        else pipe.ShowRefusal();
    }

    public void ActionOnTap()
    {
        if (simpleTap.CurrentState == 1) pipe.PlayParticleEffect();
        else pipe.StopParticleEffect();
        tapHint?.Show(simpleTap.CurrentState != 1);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is not IOPipe) return;
        animatedTransform?.Show(true);
        tapHint?.Show(false);
        simpleTap.OnTapped -= ActionOnTap;
    }
}
