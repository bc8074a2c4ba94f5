namespace Wuvi.Creator;

/// <summary>A button that shows one choice of a catalogue. Its pictures lie on each other as on the rig, and are then fitted in.</summary>
public sealed class CreatorItem : Button
{
    /// <summary>The room for its pictures.</summary>
    [Size] public Vector2 room = Vector2.One;

    /// <summary>How much small pictures may be magnified.</summary>
    public float mostMagnified = 1;

    /// <summary>Lies behind them, and stays as it is.</summary>
    [Own] public Node? ground;

    public void Fit()
    {
        if (!Matrix3x2.Invert(Node.World, out var toItem)) return;
        var pictures = Node.Children.Where(picture => picture != ground).ToList();
        var ink = pictures.Select(SpriteRenderer.InkBelow).OfType<Bounds>().Aggregate((Bounds?)null, (all, one) => all?.Joined(one) ?? one);
        if (ink?.Transformed(toItem) is not { } box) return;
        float scale = Math.Min(mostMagnified, Math.Min(room.X / box.Size.X, room.Y / box.Size.Y));
        foreach (var picture in pictures)
        {
            picture.LocalPosition = new((picture.LocalPosition.AsVector2() - box.Centre) * scale, picture.LocalPosition.Z);
            picture.LocalScale *= scale;
        }
    }
}
