namespace Wuvi.Core.Extensions;

public static class Vector2Extension
{
    public static Vector2 SetX(this Vector2 vector, float x) => vector with { X = x };

    public static Vector2 SetY(this Vector2 vector, float y) => vector with { Y = y };

    public static Vector2 SetXY(this Vector2 _, float x, float y) => new(x, y);

    public static Vector2 Lerp(this Vector2 start, Vector2 end, float alpha, Curve curve) =>
        new Vector3(start, 0).Lerp(new Vector3(end, 0), alpha, curve).AsVector2();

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
        alpha = Math.Clamp(alpha, 0, 1);
        return new(curve(start.X, end.X, alpha), curve(start.Y, end.Y, alpha), curve(start.Z, end.Z, alpha));
    }

    /// <summary>The result's z is 0.</summary>
    public static Vector3 Rotate2D(this Vector3 vector, Vector2 origin, float degrees) =>
        new(vector.AsVector2().Rotate(origin, degrees), 0);

    public static string ToString(this Vector3 vector, bool fourDecimals) =>
        fourDecimals ? FormattableString.Invariant($"({vector.X:F4}, {vector.Y:F4}, {vector.Z:F4})") : vector.ToString();
}
