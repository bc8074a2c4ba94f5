namespace Wuvi.Core.Grounds;

/// <summary>The scene's floor. It takes whatever nobody else wants, and keeps it inside the picture.</summary>
public sealed class IEMainGround : IEGround
{
    public float leftLimit { get; private set; }

    public float rightLimit { get; private set; }

    public float bottomLimit { get; private set; }

    public override void Init()
    {
        base.Init();
        var scene = iSystem.Get<Collider>()!.Bounds;
        (leftLimit, rightLimit) = (scene.Left, scene.Right);
        bottomLimit = iSystem.multilevelCameraTracks[0] - iSystem.Camera.orthographicSize;
    }

    /// <summary>
    /// Its depth tells a thing on the floor from one at the same height on a table in front; what a chair has turned away is 1
    /// nearer.
    /// </summary>
    public bool Bears(IObject thing) => thing.Bottom <= Top + Collider.Slack && Math.Abs(thing.Position.Z - GetZOrder(thing.Bottom)) < 1.5f;

    public bool IsBesideScene(IObject thing) => thing.Left < leftLimit - Collider.Slack || thing.Right > rightLimit + Collider.Slack;

    public override bool OnHandleInteractee(IObject interactee)
    {
        bool isBelow = interactee.ReachesBelow(bottomLimit), isBeside = IsBesideScene(interactee);
        bool mustFall = isBeside && interactee.Bottom > Top + Collider.Slack;
        if (!mustFall) GiveDepth(interactee);
        if (!isBelow && !isBeside) return true;

        var target = isBelow ? interactee.PositionAfterSettingBottom(bottomLimit) : interactee.Position;
        var hop = new LerpFunction(Easing.EaseInBack, 0.1f);
        if (isBelow || mustFall) hop.OnFinish += OnReachingNewPosition;
        interactee.MoveTo(target.SetX(interactee.XWithin(leftLimit, rightLimit)), hop);
        return true;
    }

    /// <summary>Back inside the picture, it settles where it is now.</summary>
    public void OnReachingNewPosition(IObject interactee) => interactee.OnReleased();
}
