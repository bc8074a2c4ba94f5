namespace Wuvi.OwnRooms;

/// <summary>One preview in the drawer: only the template's picture, so that it is never touched, dropped on or saved.</summary>
public sealed class PaletteWrapper(SceneCreatorPalette palette, IEntityContainer container)
{
    const float RisesFrom = -3, HopHeight = 0.7f, Softness = 0.05f, LeastWidth = 1, Gap = 0.6f;

    [Own] Node? loadedObject;
    Template? item;
    Bounds ink;
    float scale = 1;

    public IEntityContainer container { get; } = container;

    /// <summary>Where in the strip it glides to.</summary>
    public float Position { get; set; }

    /// <summary>With the gap to the next one. Nothing for what is not loaded, or no longer exists.</summary>
    public float Width => loadedObject == null ? 0 : Math.Max(LeastWidth, ink.Size.X * scale) + Gap;

    /// <summary>The middle of its lower edge, in the world.</summary>
    public Vector2 Foot => loadedObject?.Position.AsVector2() ?? default;

    InteractiveSystem Room => palette.GetISystem()!;

    /// <summary>Ends a tick later, so that reading and drawing many of them holds up no picture.</summary>
    public Steps LoadAsync()
    {
        if (loadedObject != null || AssetLoader.instance.LoadAssetByGUID<Template>(container.guid) is not { } template
            || SpriteRenderer.InkBelow(template.Root) is not { } picture) yield break;
        (item, ink) = (template, picture);
        var (strip, most) = (palette.content.Node, palette.content.previewSize);
        scale = Math.Min(1, Math.Min(most.X / ink.Size.X, most.Y / ink.Size.Y));
        loadedObject = new Node(item.Name, strip) { LocalPosition = new(Position, RisesFrom, 0), LocalScale = new(scale), IsGroup = true };
        foreach (var part in SpriteRenderer.DrawnBelow(item.Root))
            PlaceLike(part.Node)
                .Add(new SpriteRenderer { sprite = part.sprite, tint = part.tint, fill = part.fill, mask = MaskLike(part.mask) });
        yield return Wait.Frame;
    }

    public void IUpdate() => loadedObject?.LocalPosition = Vector3.Lerp(loadedObject.LocalPosition, new(Position, 0, 0), Softness);

    public bool IsOverlapPoint(Vector2 point) => Math.Abs(point.X - Foot.X) <= Width / 2;

    public void Hop() => loadedObject?.LocalPosition = loadedObject.LocalPosition.SetY(HopHeight);

    public void Unload() => loadedObject?.Destroy();

    /// <summary>What it shows, as it stands in the template.</summary>
    public T? Original<T>() where T : class => item?.Get<T>();

    /// <summary>Its middle is at the point. All but a paper grows to its own size under the finger.</summary>
    public IObject GetNewInstance(Vector2 point)
    {
        var thing = Room.Make(container.isFurniture ? NewPiece() : Original<IObject>()!,
            new(point - ink.Centre, InteractiveSystem.DRAG_Z_ORDER));
        thing.LocalScale = new(scale);
        if (thing is not IOPaper) thing.LocalScaleLerped = Vector2.One;
        return thing;
    }

    Node PlaceLike(Node part) =>
        new(part.Name, loadedObject) { LocalPosition = part.Position - new Vector3(ink.Centre.X, ink.Bottom, 0) };

    /// <summary>What lies behind a window is seen in the preview too.</summary>
    SpriteMask? MaskLike(SpriteMask? mask)
    {
        if (mask == null) return null;
        var frame = PlaceLike(mask.Node);
        frame.Add(new Collider { shape = mask.Get<Collider>()!.shape, Enabled = false });
        return frame.Add(new SpriteMask());
    }

    /// <summary>Furniture gets an id that no other piece in the room has.</summary>
    IOWrapper NewPiece() => IOWrapper.Around(item!, Enumerable.Range(1, int.MaxValue - 1)
        .Select(number => number == 1 ? item!.Name : $"{item!.Name}-{number}").First(id => Room.FindFixed(id) == null));
}
