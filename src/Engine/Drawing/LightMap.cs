namespace Wuvi.Engine.Drawing;

/// <summary>How light it is at each point of the view, from the daylight and the lamps. It is reused for every picture.</summary>
public sealed class LightMap
{
    /// <summary>The way from one known point to the next, in units of the view.</summary>
    public const int Step = 64;

    public static readonly int Columns = (int)Units.View.X / Step + 1, Rows = (int)Units.View.Y / Step + 1;

    readonly Vector3[] points = new Vector3[Columns * Rows];

    /// <summary>It is broad day: nothing is changed anywhere.</summary>
    public bool IsFull { get; private set; } = true;

    /// <summary>Row after row, from the upper left.</summary>
    public ReadOnlySpan<Vector3> Points => points;

    public void Take(Stage stage, in Matrix3x2 worldToView)
    {
        var sky = stage.Daylight.Value?.colour ?? Tint.White;
        IsFull = sky == Tint.White;
        if (IsFull) return;
        Array.Fill(points, new(sky.R, sky.G, sky.B));
        float scale = MathF.Sqrt(Math.Abs(worldToView.GetDeterminant()));
        foreach (var lamp in stage.Lamps)
        {
            if (lamp.Strength is not (> 0 and var strength)) continue;
            Light(Vector2.Transform(lamp.Centre, worldToView), lamp.RangeOfLight * scale, lamp.colour, strength);
        }
    }

    /// <summary>What the colours of a picture at that point of the view are multiplied by.</summary>
    public Vector3 At(Vector2 point)
    {
        float x = Math.Clamp(point.X / Step, 0, Columns - 1), y = Math.Clamp(point.Y / Step, 0, Rows - 1);
        int column = Math.Min((int)x, Columns - 2), row = Math.Min((int)y, Rows - 2), corner = row * Columns + column;
        var above = Vector3.Lerp(points[corner], points[corner + 1], x - column);
        var below = Vector3.Lerp(points[corner + Columns], points[corner + Columns + 1], x - column);
        return Vector3.Lerp(above, below, y - row);
    }

    void Light(Vector2 centre, float range, Tint colour, float strength)
    {
        var full = new Vector3(colour.R, colour.G, colour.B);
        int left = Math.Max(0, (int)((centre.X - range) / Step)), right = Math.Min(Columns - 1, (int)((centre.X + range) / Step) + 1);
        int top = Math.Max(0, (int)((centre.Y - range) / Step)), bottom = Math.Min(Rows - 1, (int)((centre.Y + range) / Step) + 1);
        for (int row = top; row <= bottom; row++)
            for (int column = left; column <= right; column++)
            {
                float far = Vector2.DistanceSquared(new(column * Step, row * Step), centre) / (range * range);
                if (far >= 1) continue;
                ref var point = ref points[row * Columns + column];
                point = Vector3.Lerp(point, Vector3.Max(point, full), strength * (1 - far) * (1 - far));
            }
    }
}
