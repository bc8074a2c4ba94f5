namespace Wuvi.OwnRooms;

/// <summary>The drawer's strip of previews. It follows a finger sideways; a preview that is pulled up becomes a real thing.</summary>
public sealed class CreatorContent : Component
{
    const float DRAG_THRESHOLD = 2, Fling = 5, Softness = 0.3f;

    /// <summary>No preview is wider or higher than this.</summary>
    [Size] public Vector2 previewSize;

    PaletteWrapper? dragWrapper;
    TimedTask? loading;
    int dragPointerId = IEntity.EMPTY;
    Vector2 dragStart;
    float width, offset, lastStep, targetPosition;

    public List<PaletteWrapper> wrappers { get; private set; } = [];

    static float View => Units.View.X / Units.PerWorldUnit;

    InteractiveSystem iSystem => Node.GetAbove<InteractiveSystem>()!;

    /// <summary>Clears the strip, and fills it anew from the left. A finger that held the old one holds nothing now.</summary>
    public void SetWrappers(List<PaletteWrapper>? list)
    {
        loading?.Stop();
        foreach (var wrapper in wrappers) wrapper.Unload();
        (wrappers, dragWrapper, dragPointerId, targetPosition) = (list ?? [], null, IEntity.EMPTY, 0);
        Node.LocalPosition = Node.LocalPosition.SetX(0);
        UpdatePositions();
        loading = iSystem.Run(LoadObjectsAsyc());
    }

    /// <summary>One after the other. What does not exist takes up no room, and the next one follows.</summary>
    public Steps LoadObjectsAsyc()
    {
        foreach (var wrapper in wrappers)
        {
            yield return Wait.For(wrapper.LoadAsync());
            UpdatePositions();
        }
    }

    /// <summary>A strip that is wider than the view begins at its left end; a narrower one stays in the middle.</summary>
    public void UpdatePositions()
    {
        width = wrappers.Sum(wrapper => wrapper.Width);
        float left = -Math.Min(width, View) / 2;
        foreach (var wrapper in wrappers)
        {
            wrapper.Position = left + wrapper.Width / 2;
            left += wrapper.Width;
        }
    }

    public void IUpdate()
    {
        targetPosition = Math.Clamp(targetPosition, Math.Min(0, View - width), 0);
        float x = float.Lerp(Node.LocalPosition.X, targetPosition, dragPointerId == IEntity.EMPTY ? Softness : 1);
        Node.LocalPosition = Node.LocalPosition.SetX(x);
        foreach (var wrapper in wrappers) wrapper.IUpdate();
    }

    public bool IsHeldBy(int pointerId) => pointerId == dragPointerId;

    public void OnPointerDown(Vector2 point, int pointerId)
    {
        if (dragPointerId != IEntity.EMPTY) return;
        (dragPointerId, dragStart, dragWrapper, lastStep) = (pointerId, point, PreviewAt(point), 0);
        offset = InView(point) - Node.LocalPosition.X;
    }

    /// <summary>The new thing that has the pointer from now on, if one has come out.</summary>
    public IObject? OnPointerDrag(Vector2 point)
    {
        if (dragWrapper != null && point.Y - dragStart.Y >= DRAG_THRESHOLD)
        {
            int pointerId = dragPointerId;
            dragPointerId = IEntity.EMPTY;
            return dragWrapper.GetNewInstance(point).OnPointerDown(point, pointerId);
        }
        lastStep = InView(point) - offset - targetPosition;
        targetPosition += lastStep;
        return null;
    }

    public void OnPointerUp(int pointerId)
    {
        if (!IsHeldBy(pointerId)) return;
        targetPosition += lastStep * Fling;
        dragPointerId = IEntity.EMPTY;
    }

    /// <summary>A paper is put up at once; anything else hops, to show where it wants to go.</summary>
    public void OnTap(Vector2 point)
    {
        if (PreviewAt(point) is not { } tapped) return;
        tapped.Hop();
        if (tapped.Original<IOPaper>() is { } swatch) swatch.SurfaceIn(iSystem.creator)?.OnHandleInteractee(swatch);
    }

    protected override void OnDisable() => dragPointerId = IEntity.EMPTY;

    PaletteWrapper? PreviewAt(Vector2 point) => wrappers.FirstOrDefault(wrapper => wrapper.IsOverlapPoint(point));

    float InView(Vector2 point) => point.X - iSystem.CameraPosition.X;
}
