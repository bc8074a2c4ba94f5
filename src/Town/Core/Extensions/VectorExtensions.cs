/*
 * Computes new vectors and leaves the caller's own unchanged, so the result must be used. The flat
 * Lerp and Towards go through the three-dimensional ones with z at 0, which keeps the rules for
 * alpha and distance in one place. Rotate2D goes the other way, through the flat Rotate.
 */
namespace Wuvi.Core.Extensions;

public static class Vector2Extension
{
    public static Vector2 SetX(this Vector2 vector, float x) => vector with { X = x };

    public static Vector2 SetY(this Vector2 vector, float y) => vector with { Y = y };

    public static Vector2 SetXY(this Vector2 _, float x, float y) => new(x, y);

    public static Vector2 Lerp(this Vector2 start, Vector2 end, float alpha, Curve curve) =>
        new Vector3(start, 0).Lerp(new Vector3(end, 0), alpha, curve).AsVector2();

    /// <summary>The goal, or the last place on the straight way there that is no farther than that.</summary>
    public static Vector2 Towards(this Vector2 start, Vector2 goal, float most) =>
        new Vector3(start, 0).Towards(new Vector3(goal, 0), most).AsVector2();

    /// <summary>Against the clock.</summary>
    public static Vector2 Rotate(this Vector2 vector, Vector2 origin, float degrees) =>
        Vector2.Transform(vector, Matrix3x2.CreateRotation(float.DegreesToRadians(degrees), origin));
}

public static class Vector3Extension
{
    public static Vector3 SetX(this Vector3 vector, float x) => vector with { X = x };

    public static Vector3 SetY(this Vector3 vector, float y) => vector with { Y = y };

    public static Vector3 SetZ(this Vector3 vector, float z) => vector with { Z = z };

    public static Vector3 SetXYZ(this Vector3 _, float x, float y, float z) => new(x, y, z);

    public static Vector3 Lerp(this Vector3 start, Vector3 end, float alpha, Curve curve)
    {
        // Only alpha is held to 0 to 1: 1.5 counts as 1, but the curve itself may still overshoot
        // the end.
        alpha = Math.Clamp(alpha, 0, 1);
        return new(curve(start.X, end.X, alpha), curve(start.Y, end.Y, alpha), curve(start.Z, end.Z, alpha));
    }

    /// <summary>The goal, or the last place on the straight way there that is no farther than that.</summary>
    public static Vector3 Towards(this Vector3 start, Vector3 goal, float most)
    {
        var way = goal - start;
        // From (0, 0, 0) to (3, 4, 0) with most 2 the way is 5 long, which gives (1.2, 1.6, 0).
        // With most at 0 or above, equal points return here before Normalize would divide by zero.
        return way.Length() <= most ? goal : start + Vector3.Normalize(way) * most;
    }

    /// <summary>The result's z is 0.</summary>
    public static Vector3 Rotate2D(this Vector3 vector, Vector2 origin, float degrees) =>
        new(vector.AsVector2().Rotate(origin, degrees), 0);

    /// <summary>
    /// With four decimals the point is a dot in every culture; otherwise the current culture
    /// decides.
    /// </summary>
    public static string ToString(this Vector3 vector, bool fourDecimals) =>
        fourDecimals ? FormattableString.Invariant($"({vector.X:F4}, {vector.Y:F4}, {vector.Z:F4})") : vector.ToString();
}
