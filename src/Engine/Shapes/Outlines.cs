/*
 * Treats a list of corners as a closed ring: each loop pairs a corner with the one before it,
 * beginning with the last. Touch and HitFromAbove ask Contains first, since their edge loops would
 * miss what lies wholly inside. Outlines compared with each other must share one space.
 */
namespace Wuvi.Engine.Shapes;

/// <summary>Geometry of closed outlines, convex or not.</summary>
static class Outlines
{
    public static bool Contains(ReadOnlySpan<Vector2> outline, Vector2 point)
    {
        bool inside = false;
        for (int i = 0, before = outline.Length - 1; i < outline.Length; before = i++)
        {
            Vector2 a = outline[before], b = outline[i];
            // Counts the edges to the right of the point; an odd count is inside. A level edge
            // fails the first test, so nothing is divided by zero.
            if (a.Y > point.Y != b.Y > point.Y && point.X < a.X + (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y)) inside = !inside;
        }
        return inside;
    }

    public static bool Touch(ReadOnlySpan<Vector2> one, ReadOnlySpan<Vector2> other, float slack)
    {
        if (Contains(one, other[0]) || Contains(other, one[0])) return true;
        for (int i = 0, h = one.Length - 1; i < one.Length; h = i++)
            for (int k = 0, j = other.Length - 1; k < other.Length; j = k++)
            {
                Vector2 a = one[h], b = one[i], c = other[j], d = other[k];
                bool cross = Side(a, b, c) * Side(a, b, d) < 0 && Side(c, d, a) * Side(c, d, b) < 0;
                // The crossing test is strict, so shared corners are left to the distances. Every
                // corner comes round as a or c.
                if (cross || Distance(a, c, d) <= slack || Distance(c, a, b) <= slack) return true;
            }
        return false;
    }

    /// <summary>The height at which a ray straight down from <paramref name="from"/> first meets the outline.</summary>
    public static float? HitFromAbove(ReadOnlySpan<Vector2> outline, Vector2 from)
    {
        if (Contains(outline, from)) return from.Y;
        float? highest = null;
        for (int i = 0, before = outline.Length - 1; i < outline.Length; before = i++)
        {
            Vector2 a = outline[before], b = outline[i];
            // Upright edges would divide by zero; sloping neighbours still count at their shared
            // ends.
            if (a.X == b.X || from.X < Math.Min(a.X, b.X) || from.X > Math.Max(a.X, b.X)) continue;
            float y = a.Y + (b.Y - a.Y) * (from.X - a.X) / (b.X - a.X);
            if (y <= from.Y && (highest == null || y > highest)) highest = y;
        }
        return highest;
    }

    /// <summary>Positive when <paramref name="point"/> lies to the left of the way from a to b.</summary>
    public static float Side(Vector2 a, Vector2 b, Vector2 point) => (b.X - a.X) * (point.Y - a.Y) - (b.Y - a.Y) * (point.X - a.X);

    static float Distance(Vector2 point, Vector2 a, Vector2 b)
    {
        // With equal ends the division would be 0 / 0, so the edge counts as one point.
        float along = a == b ? 0 : Math.Clamp(Vector2.Dot(point - a, b - a) / Vector2.DistanceSquared(a, b), 0, 1);
        return Vector2.Distance(point, Vector2.Lerp(a, b, along));
    }
}
