namespace Wuvi.Core.Grounds;

/// <summary>A floor seen from the front: the lower a thing stands on it, the nearer it is.</summary>
public class IEGround : IEGroundSurface
{
    /// <summary>Its size about its node; left out, that of its box.</summary>
    [Span] public float width, height;

    /// <summary>How much nearer its lower edge is than its upper edge, which lies at its own z; 0 takes the box's height.</summary>
    public float depth = 50;

    /// <summary>Asked anew each time, for a table can be carried about.</summary>
    public float startZ => Node.Position.Z - depth;

    public override void Init()
    {
        id = ID.GROUND;
        if (depth <= 0) depth = Height;
        MainCollider.Resize(ref width, ref height);
    }

    public float GetZOrder(float bottom) => startZ + depth * (bottom - Bottom) / height;

    /// <summary>The height on it that has that depth.</summary>
    public float HeightAt(float zOrder) => Bottom + (zOrder - startZ) * height / depth;

    public override bool Accepts(IObject thing) => true;

    /// <summary>At the height at which it is let go.</summary>
    public override Line? LineFor(IObject thing)
    {
        float foot = Math.Clamp(thing.Bottom, Bottom, Top);
        return Line.ByDepth(thing, foot, GetZOrder(foot), Node.HeldObjects());
    }

    protected override void Receive(IObject thing) => GiveDepth(thing);

    public override bool OnHandleInteracteeFromTop(IObject interactee, Vector2 raycastPoint)
    {
        var target = interactee.PositionAfterSettingBottom(raycastPoint.Y);
        var curve = interactee.ReachesBelow(Bottom) ? Easing.Linear : Easing.EaseOutBounce;
        interactee.MoveTo(target.SetZ(GetZOrder(target.Y)), new LerpFunction(curve, Stage.TickSeconds));
        return true;
    }

    /// <summary>Gives a thing the depth of its foot as it will be, for a tool may still be turning upright.</summary>
    protected void GiveDepth(IObject thing) => thing.Position = thing.Position.SetZ(GetZOrder(thing.FinalFoot));

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        GiveDepth(thing);
    }
}
