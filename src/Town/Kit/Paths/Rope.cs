namespace Wuvi.Kit.Paths;

/// <summary>A cord that hangs and swings between two nodes. The <see cref="LineRenderer"/> beside it gives its colours.</summary>
public sealed class Rope : Component, ILateUpdates
{
    const float StepSeconds = 0.02f;
    const int Passes = 50;

    static readonly Vector2 gravityForce = new(0, -1.5f);

    /// <summary>What its ends are tied to.</summary>
    [Own] public Node startpoint = null!, endpoint = null!;

    /// <summary>The length from one of its points to the next, when nothing pulls.</summary>
    [Span] public float ropeSegLen = 0.25f;

    /// <summary>How many points it has.</summary>
    public int segmentLength = 20;

    /// <summary>How thick it is.</summary>
    [Span] public float lineWidth = 0.1f;

    /// <summary>The depth at which it is drawn, from that of its node.</summary>
    public float localZ;

    [Own] LineRenderer line = null!;
    RopeSegment[] ropeSegments = [];
    float owedSeconds;

    public float LocalZ
    {
        get => localZ;
        set => localZ = value;
    }

    record struct RopeSegment(Vector2 posNow, Vector2 posOld);

    public void LateUpdate()
    {
        if (ropeSegments.Length == 0) return;
        for (owedSeconds += Stage.TickSeconds; owedSeconds >= StepSeconds; owedSeconds -= StepSeconds) Simulate();
        DrawRope();
    }

    protected override void Awake()
    {
        (line = Node.GetOrAddComponent<LineRenderer>()).isInWorld = true;
        ropeSegments =
        [
            .. Enumerable.Range(0, segmentLength).Select(i => startpoint.Position.AsVector2() - i * ropeSegLen * Vector2.UnitY)
                .Select(place => new RopeSegment(place, place)),
        ];
    }

    void Simulate()
    {
        foreach (ref var point in ropeSegments.AsSpan(1))
            point = new(2 * point.posNow - point.posOld + gravityForce * StepSeconds, point.posNow);
        for (int pass = 0; pass < Passes; pass++) ApplyConstraint();
    }

    void ApplyConstraint()
    {
        (ropeSegments[0].posNow, ropeSegments[^1].posNow) = (startpoint.Position.AsVector2(), endpoint.Position.AsVector2());
        for (int i = 0; i + 1 < ropeSegments.Length; i++)
        {
            var back = ropeSegments[i].posNow - ropeSegments[i + 1].posNow;
            float length = back.Length();
            var change = length < 1e-5f ? default : back / length * (length - ropeSegLen);
            if (i > 0) ropeSegments[i].posNow -= change / 2;
            ropeSegments[i + 1].posNow += i > 0 ? change / 2 : change;
        }
    }

    void DrawRope()
    {
        (line.width, Node.Pose.Depth) = (lineWidth, localZ);
        line.points.Clear();
        foreach (var point in ropeSegments) line.points.Add(point.posNow);
        // Not every tick has a step, and a taut rope falls short: it must be seen to be tied all the same.
        (line.points[0], line.points[^1]) = (startpoint.Position.AsVector2(), endpoint.Position.AsVector2());
    }
}
