using Wuvi.Kit.Toys;

namespace Wuvi.Worlds.Playground;

/// <summary>The goal or the hoop of an area, for a ball that a child carries there: it goes in, and that counts too.</summary>
public sealed class BallTarget : IOTapTarget
{
    /// <summary>Where the ball goes in, and where it comes to rest then.</summary>
    [Own] public Node entry = null!, rest = null!;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.BOUNCEAREA;
    }

    public override bool Suits(IObject thing) => thing is IOBall;

    /// <summary>Only what a finger brings: a ball that lay here at the last visit scores no second time.</summary>
    public override bool Accepts(IObject thing) =>
        thing.HeldAt is { } finger && (IsOverlapPoint(finger) || IsOverlapPoint(thing.MainCollider.Bounds.Centre));

    public override float NearestX(IObject thing, float wished) => rest.Position.X;

    protected override void Receive(IObject thing) =>
        thing.MoveTo(entry.Position, new LerpFunction(Easing.EaseOutQuad, 0.1f) { OnFinish = GoIn });

    void GoIn(IObject ball)
    {
        float foot = rest.Position.Y;
        this.LetFallTo(ball, Line.ByDepth(ball, foot, OwnFloor.GetZOrder(foot), []));
        Node.GetAbove<PlayArea_MiniGame>()?.PlayConfettiEffect();
    }
}
