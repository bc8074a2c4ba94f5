namespace Wuvi.OwnRooms;

/// <summary>The drawer's strip of previews. It follows a finger sideways; a preview that is pulled up becomes a real thing.</summary>
public sealed class CreatorContent : Component
{
    const float DRAG_THRESHOLD = 2, Gap = 0.6f, Fling = 5, Softness = 0.3f;

    /// <summary>No preview is wider or higher than this.</summary>
    [Size] public Vector2 previewSize;

    readonly List<PaletteWrapper> wrappers = [];
    PaletteWrapper? dragWrapper;
    TimedTask? loading;
    int dragPointerId = IEntity.EMPTY;
    Vector2 dragStart;
    float width, offset, lastStep, targetPosition;

    [field: Own] public SceneCreatorCategory? Category { get; private set; }

    public IReadOnlyList<PaletteWrapper> Previews => wrappers;

    InteractiveSystem iSystem => Node.GetAbove<InteractiveSystem>()!;

    public void ToggleCategory(SceneCreatorCategory category)
    {
        if (category == Category) return;
        wrappers.ForEach(wrapper => wrapper.Unload());
        wrappers.Clear();
        (Category, dragWrapper, width, targetPosition) = (category, null, 0, 0);
        Node.LocalPosition = Node.LocalPosition.SetX(0);
        loading?.Stop();
        loading = iSystem.Run(LoadObjects(category));
    }

    public void IUpdate()
    {
        // A strip that is wider than the view begins at its left end; a narrower one stays in the middle.
        float view = Units.View.X / Units.PerWorldUnit;
        targetPosition = Math.Clamp(targetPosition, Math.Min(0, view - width), 0);
        float x = float.Lerp(Node.LocalPosition.X, targetPosition, dragPointerId == IEntity.EMPTY ? Softness : 1);
        Node.LocalPosition = Node.LocalPosition.SetX(x);
        float left = -Math.Min(width, view) / 2;
        foreach (var wrapper in wrappers)
        {
            wrapper.GlideTo(left + (wrapper.Width + Gap) / 2);
            left += wrapper.Width + Gap;
        }
    }

    public bool IsHeldBy(int pointerId) => pointerId == dragPointerId;

    public bool OnPointerDown(Vector2 point, int pointerId)
    {
        if (dragPointerId != IEntity.EMPTY) return false;
        (dragPointerId, dragStart, dragWrapper, lastStep) = (pointerId, point, PreviewAt(point), 0);
        offset = InView(point) - Node.LocalPosition.X;
        return true;
    }

    /// <summary>The new thing that has the pointer from now on, if one has come out.</summary>
    public IObject? OnPointerDrag(Vector2 point)
    {
        if (dragWrapper != null && point.Y - dragStart.Y >= DRAG_THRESHOLD)
        {
            int pointerId = dragPointerId;
            dragPointerId = IEntity.EMPTY;
            var original = Category!.OriginalOf(dragWrapper.Item, iSystem);
            return dragWrapper.GetNewInstance(original, iSystem, point).OnPointerDown(point, pointerId);
        }
        lastStep = InView(point) - offset - targetPosition;
        targetPosition += lastStep;
        return null;
    }

    public bool OnPointerUp(int pointerId)
    {
        if (!IsHeldBy(pointerId)) return false;
        targetPosition += lastStep * Fling;
        dragPointerId = IEntity.EMPTY;
        return true;
    }

    /// <summary>A paper is put up at once; anything else hops, to show where it wants to go.</summary>
    public void OnTap(Vector2 point)
    {
        if (PreviewAt(point) is not { } tapped) return;
        tapped.Hop();
        if (tapped.Item.Get<IOPaper>() is { } swatch) swatch.SurfaceIn(iSystem.creator)?.OnHandleInteractee(swatch);
    }

    protected override void OnDisable() => dragPointerId = IEntity.EMPTY;

    /// <summary>One a tick, so that reading and drawing them holds up no picture.</summary>
    Steps LoadObjects(SceneCreatorCategory category)
    {
        foreach (var item in category.items.Select(AssetLoader.instance.LoadAssetByGUID<Template>).OfType<Template>())
        {
            wrappers.Add(new PaletteWrapper(item, Node, previewSize, x: width - Units.View.X / Units.PerWorldUnit / 2));
            width += wrappers[^1].Width + Gap;
            yield return Wait.Frame;
        }
    }

    PaletteWrapper? PreviewAt(Vector2 point) => wrappers.Find(wrapper => Math.Abs(point.X - wrapper.Foot.X) <= (wrapper.Width + Gap) / 2);

    float InView(Vector2 point) => point.X - iSystem.CameraPosition.X;
}
