namespace Wuvi.Core.Landings;

/// <summary>What a child sees there, and gets hold of.</summary>
public static class Sight
{
    /// <summary>A hand is small, and so near to it is on it.</summary>
    static readonly Vector2[] Nearby = [default, new(0.08f, 0), new(-0.08f, 0), new(0, 0.08f), new(0, -0.08f)];

    /// <summary>Whether the picture of somebody is there.</summary>
    public static bool IsSeenOn(this IObject _, Node somebody, Vector2 point)
    {
        var layers = SpriteRenderer.ShownBelow(somebody).ToList();
        return Nearby.Any(way => layers.Exists(layer => layer.HasInkAt(point + way)));
    }
}
