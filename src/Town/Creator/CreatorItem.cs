namespace Wuvi.Creator;

/// <summary>
/// A button that shows one choice of a catalogue. Its pictures lie on each other as on the rig, and are then fitted in. It can also be
/// carried to whoever is dressed.
/// </summary>
public sealed class CreatorItem : Button
{
    const float Softness = 0.4f, InFront = -8;

    /// <summary>The room for its pictures.</summary>
    [Size] public Vector2 room = Vector2.One;

    /// <summary>How much small pictures may be magnified.</summary>
    public float mostMagnified = 1;

    /// <summary>The button's ground, which lies behind the pictures and stays as it is.</summary>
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

    /// <summary>It comes along with a finger that leaves it, and slips back when that is lifted.</summary>
    public override void LateUpdate()
    {
        base.LateUpdate();
        var way = Finger is { } finger && !IsAt(finger.Position) ? Node.ToLocal(new(ToOwnWorld(finger.Position), 0)).AsVector2() : default;
        Node.Flourish.Move = Vector2.Lerp(Node.Flourish.Move, way, Softness);
        Node.Flourish.Depth = Node.Flourish.Move.Length() > 0.1f ? InFront : 0;
    }

    protected override bool IsClickedAt(Vector2 view) => base.IsClickedAt(view)
        || Node.GetAbove<CharacterCreatorBase>()?.character.Value?.MainCollider.Bounds.Contains(ToOwnWorld(view)) == true;
}
