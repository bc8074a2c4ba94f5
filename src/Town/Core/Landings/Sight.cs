namespace Wuvi.Core.Landings;

/// <summary>What a child sees there, and gets hold of.</summary>
public static class Sight
{
    /// <summary>A hand is small, and so near to it is on it.</summary>
    static readonly Vector2[] Nearby = [default, new(0.08f, 0), new(-0.08f, 0), new(0, 0.08f), new(0, -0.08f)];

    /// <summary>Whether the picture of somebody is there, and nothing before it but that thing.</summary>
    public static bool IsSeenBehind(this Node somebody, IObject thing, Vector2 point)
    {
        var picture = SpriteRenderer.ShownBelow(somebody).ToList();
        if (!Nearby.Any(way => picture.Exists(layer => layer.HasInkAt(point + way)))) return false;
        float depth = somebody.Position.Z;
        return !thing.GetISystem()!.Node.Children.Any(piece => !somebody.IsWithin(piece) && piece != thing.Node && piece.Get<IObject>() is { IsSelected: false }
            && SpriteRenderer.ShownBelow(piece).Any(layer => (piece.IsGroup ? piece : layer.Node).Position.Z < depth && layer.HasInkAt(point)));
    }
}
