namespace Wuvi.Engine.Shapes;

public static class Bezier
{
    /// <summary>The point of the curve from p0 to p3 that p1 and p2 pull aside; t goes from 0 to 1 and no further.</summary>
    public static Vector3 EvaluateCubic(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return Vector3.Lerp(EvaluateQuadratic(p0, p1, p2, t), EvaluateQuadratic(p1, p2, p3, t), t);
    }

    static Vector3 EvaluateQuadratic(Vector3 a, Vector3 b, Vector3 c, float t) =>
        Vector3.Lerp(Vector3.Lerp(a, b, t), Vector3.Lerp(b, c, t), t);
}
