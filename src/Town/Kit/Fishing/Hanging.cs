namespace Wuvi.Kit.Fishing;

/// <summary>How a catch hangs on a hook: what is long, as a fish that faces left, by its mouth; anything else by its upper edge.</summary>
static class Hanging
{
    const float Long = 1.3f, Bite = 0.08f;

    /// <summary>The place and the turn of something under the hook, from the box around its pivot.</summary>
    public static (Vector3 Place, float Turn) From(float depth, Bounds box, float sway = 0)
    {
        float turn = TurnOf(box) + sway;
        Vector2 grip = IsLong(box) ? new(box.Left + Bite, box.Centre.Y) : new(box.Centre.X, box.Top - Bite);
        return (new(-Vector2.Transform(grip, Matrix3x2.CreateRotation(float.DegreesToRadians(turn))), depth), turn);
    }

    public static float TurnOf(Bounds box) => IsLong(box) ? -90 : 0;

    static bool IsLong(Bounds box) => box.Size.X > box.Size.Y * Long;
}
