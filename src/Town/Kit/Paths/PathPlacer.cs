namespace Wuvi.Kit.Paths;

/// <summary>Evenly spaced points along a chain of curves, which is laid out by nodes that code may move.</summary>
public sealed class PathPlacer : Component
{
    /// <summary>For each curve its start and two handles. It ends at the next node, and after the last one at the first.</summary>
    [Own] public Node[] bezierPoints = [];

    /// <summary>The way from one point to the next.</summary>
    [Span] public float spacing = 0.1f;

    /// <summary>How finely the curves are measured: ten times so many steps for each world unit.</summary>
    public int resolution = 1;

    /// <summary>Where the nodes were in the world at the last <see cref="UpdatePoints"/>.</summary>
    public Vector3[] points { get; private set; } = [];

    public int NumOfPoints => points.Length;

    public int NumOfSegments => points.Length / 3;

    /// <summary>Worked out anew at every read: keep the answer.</summary>
    public Vector3[] GetPathPoints => calculateEvenlySpacedCurvePoints(spacing, resolution);

    public void UpdatePoints() => points = [.. bezierPoints.Select(marker => marker.Position)];

    public int LoopIndex(int i) => i % points.Length;

    public Vector3[] GetPointsInSegment(int i) => [points[3 * i], points[3 * i + 1], points[3 * i + 2], points[LoopIndex(3 * i + 3)]];

    public Vector3[] calculateEvenlySpacedCurvePoints(float spacing, int resolution)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(spacing);
        if (points is not [var previous, ..]) return [];
        List<Vector3> spaced = [previous];
        float carried = 0;
        for (int segment = 0; segment < NumOfSegments; segment++)
            foreach (var sample in Samples(GetPointsInSegment(segment), resolution))
            {
                var back = previous - sample;
                var direction = back.Length() < 1e-5f ? default : Vector3.Normalize(back);
                for (carried += back.Length(); carried >= spacing; carried -= spacing) spaced.Add(sample + direction * (carried - spacing));
                previous = sample;
            }
        return [.. spaced];
    }

    protected override void Awake() => UpdatePoints();

    static IEnumerable<Vector3> Samples(Vector3[] p, int resolution)
    {
        float net = Vector3.Distance(p[0], p[1]) + Vector3.Distance(p[1], p[2]) + Vector3.Distance(p[2], p[3]);
        int divisions = Math.Max(1, (int)MathF.Ceiling((Vector3.Distance(p[0], p[3]) + net / 2) * resolution * 10));
        return Enumerable.Range(1, divisions).Select(step => Bezier.EvaluateCubic(p[0], p[1], p[2], p[3], (float)step / divisions));
    }
}
