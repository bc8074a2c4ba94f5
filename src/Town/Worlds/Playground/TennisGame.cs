using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.Playground;

/// <summary>A tennis court. While both players hold a racket, a ball flies from one racket to the other and back.</summary>
public sealed class TennisGame : IOTapTarget
{
    const float SecondsToServe = 0.3f, BallDepth = -25, AtPoint = 1e-10f;

    /// <summary>Heard at each bounce and each stroke.</summary>
    [SoundKey] public string? bounceSound;

    /// <summary>The halves of the court, one for each player.</summary>
    [Own] public TennisCourt leftCourt = null!, rightCourt = null!;

    /// <summary>The ball's way, there and back.</summary>
    [Own] public PathPlacer pathPlacer = null!;

    /// <summary>The ball that flies between the rackets.</summary>
    [Own] public Node ball = null!;

    /// <summary>The points of the way that go to the rackets. It begins and ends at the left one.</summary>
    [Own] public Node endBallPoint = null!, leftBallPoint = null!, rightBallPoint = null!;

    /// <summary>Where the ball bounces.</summary>
    [Own] public Node[] hitTransform = [];

    Vector3[] points = [];
    int[] bounces = [];
    TimedTask? rally;

    public override void Init()
    {
        isStatic = true;
        ball.Show(false);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        bool areReady = leftCourt.IsReady && rightCourt.IsReady;
        if (areReady && rally == null) rally = Run(Rally());
        else if (!areReady && rally != null)
        {
            rally.Stop();
            rally = null;
            ball.Show(false);
            leftCourt.Rest();
            rightCourt.Rest();
        }
    }

    /// <summary>The way stays as it is when the rackets are moved later.</summary>
    Steps Rally()
    {
        yield return Wait.Seconds(SecondsToServe);
        // Whoever came with a racket in the hand is still coming down.
        yield return Wait.Until(() => leftCourt.HasLanded && rightCourt.HasLanded);
        if (leftCourt.racket is not { } left || rightCourt.racket is not { } right) yield break;
        leftBallPoint.Position = endBallPoint.Position = left.hitPoint.Position.SetZ(0);
        rightBallPoint.Position = right.hitPoint.Position.SetZ(0);
        pathPlacer.UpdatePoints();
        points = pathPlacer.GetPathPoints;
        // The steps go over the very places: each counts at the step that is nearest to it.
        bounces = Array.ConvertAll(hitTransform,
            hit => Array.IndexOf(points, points.MinBy(point => Vector2.Distance(point.AsVector2(), hit.Position.AsVector2()))));
        leftCourt.Await();
        rightCourt.Await();
        int next = Stage.Random.Next(points.Length);
        ball.Position = points[next].SetZ(BallDepth);
        ball.Show(true);
        for (float t = 0; ; t += Stage.TickSeconds)
        {
            bool isThere = Vector2.DistanceSquared(ball.Position.AsVector2(), points[next].AsVector2()) < AtPoint;
            if (isThere && Array.IndexOf(bounces, next) is >= 0 and var hit) Bounce(hitTransform[hit]);
            if (isThere && IsComingTo(leftBallPoint, next)) leftCourt.Strike();
            if (isThere && IsComingTo(rightBallPoint, next)) rightCourt.Strike();
            if (isThere) next = (next + 1) % points.Length;
            ball.Position = Vector3.Lerp(ball.Position, points[next], Math.Min(t, 1)).SetZ(BallDepth);
            yield return Wait.Frame;
        }
    }

    /// <summary>The ball goes on by a point in each tick.</summary>
    bool IsComingTo(Node hit, int point) =>
        (point + (int)(TennisCourt.StrokeSeconds * Stage.TicksPerSecond)) % points.Length == bounces[Array.IndexOf(hitTransform, hit)];

    void Bounce(Node hit)
    {
        iSystem.Audio.PlayOneShot(bounceSound);
        if (hit == leftBallPoint) leftCourt.racket?.Strike(toTheLeft: false);
        else if (hit == rightBallPoint) rightCourt.racket?.Strike(toTheLeft: true);
    }
}
