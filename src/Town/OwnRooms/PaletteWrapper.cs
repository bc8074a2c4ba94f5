namespace Wuvi.OwnRooms;

/// <summary>One preview in the drawer: only the template's picture, so that it is never touched, dropped on or saved.</summary>
public sealed class PaletteWrapper
{
    const float RisesFrom = -3, HopHeight = 0.7f, Softness = 0.15f, LeastWidth = 1;

    [Own] readonly Node preview;
    readonly Bounds ink;
    readonly float scale;

    public PaletteWrapper(Template item, Node strip, Vector2 mostSize, float x)
    {
        Item = item;
        ink = SpriteRenderer.InkBelow(item.Root)!.Value;
        scale = Math.Min(1, Math.Min(mostSize.X / ink.Size.X, mostSize.Y / ink.Size.Y));
        preview = new Node(item.Name, strip) { LocalPosition = new(x, RisesFrom, 0), LocalScale = new(scale), IsGroup = true };
        foreach (var part in SpriteRenderer.ShownBelow(item.Root))
            new Node(part.Name, preview) { LocalPosition = part.Node.Position - new Vector3(ink.Centre.X, ink.Bottom, 0) }
                .Add(new SpriteRenderer { sprite = part.sprite, tint = part.tint, fill = part.fill });
    }

    public Template Item { get; }

    public float Width => Math.Max(LeastWidth, ink.Size.X * scale);

    /// <summary>The middle of its lower edge, in the world.</summary>
    public Vector2 Foot => preview.Position.AsVector2();

    public void GlideTo(float x) => preview.LocalPosition = Vector3.Lerp(preview.LocalPosition, new(x, 0, 0), Softness);

    public void Hop() => preview.LocalPosition = preview.LocalPosition.SetY(HopHeight);

    public void Unload() => preview.Destroy();

    /// <summary>It grows from the preview's size to its own, until its middle is at the point.</summary>
    public IObject GetNewInstance(IObject original, InteractiveSystem room, Vector2 point)
    {
        var thing = room.Make(original, new(point - ink.Centre, InteractiveSystem.DRAG_Z_ORDER));
        thing.LocalScale = new(scale);
        thing.LocalScaleLerped = Vector2.One;
        return thing;
    }
}
