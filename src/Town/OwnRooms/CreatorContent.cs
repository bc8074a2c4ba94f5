namespace Wuvi.OwnRooms;

/// <summary>The drawer's strip of previews. It follows a finger sideways; a preview that is pulled up becomes a real thing.</summary>
public sealed class CreatorContent : Component
{
    const float DRAG_THRESHOLD = 2, Fling = 5, Softness = 0.3f;

    /// <summary>No preview is wider or higher than this.</summary>
    [Size] public Vector2 previewSize;

    /// <summary>By pointer: each finger may pull out the preview on which it has come down.</summary>
    readonly Dictionary<int, (Vector2 dragStart, PaletteWrapper? dragWrapper)> presses = [];

    TimedTask? loading;

    /// <summary>The first finger that moves has the strip.</summary>
    int dragPointerId = IEntity.EMPTY;
    float width, offset, lastStep, targetPosition;

    public List<PaletteWrapper> wrappers { get; private set; } = [];

    static float View => Units.View.X / Units.PerWorldUnit;

    InteractiveSystem iSystem => Node.GetAbove<InteractiveSystem>()!;

    /// <summary>Clears the strip, and fills it anew from the left. Fingers that held the old one hold nothing now.</summary>
    public void SetWrappers(List<PaletteWrapper>? list)
    {
        loading?.Stop();
        foreach (var wrapper in wrappers) wrapper.Unload();
        (wrappers, targetPosition) = (list ?? [], 0);
        LetGo();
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

    public void OnPointerDown(Vector2 point, int pointerId) => presses[pointerId] = (point, PreviewAt(point));

    /// <summary>The new thing that has the pointer from now on, if one has come out.</summary>
    public IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (!presses.TryGetValue(pointerId, out var press)) return null;
        if (press.dragWrapper != null && point.Y - press.dragStart.Y >= DRAG_THRESHOLD)
        {
            Forget(pointerId);
            return press.dragWrapper.GetNewInstance(point).OnPointerDown(point, pointerId);
        }
        if (dragPointerId == IEntity.EMPTY)
            (dragPointerId, offset) = (pointerId, InView(press.dragStart) - (targetPosition = Node.LocalPosition.X));
        if (pointerId == dragPointerId) targetPosition += lastStep = InView(point) - offset - targetPosition;
        // Should the other finger let go, this one takes the strip from where it is by then.
        else presses[pointerId] = (press.dragStart with { X = point.X }, press.dragWrapper);
        return null;
    }

    public void OnPointerUp(int pointerId)
    {
        if (pointerId == dragPointerId) targetPosition += lastStep * Fling;
        Forget(pointerId);
    }

    /// <summary>A paper is put up at once; anything else hops, to show where it wants to go.</summary>
    public void OnTap(Vector2 point)
    {
        if (PreviewAt(point) is not { } tapped) return;
        tapped.Hop();
        if (tapped.Original<IOPaper>() is { } swatch) swatch.SurfaceIn(iSystem.creator)?.OnHandleInteractee(swatch);
    }

    protected override void OnDisable() => LetGo();

    void LetGo()
    {
        presses.Clear();
        dragPointerId = IEntity.EMPTY;
    }

    void Forget(int pointerId)
    {
        presses.Remove(pointerId);
        if (pointerId == dragPointerId) dragPointerId = IEntity.EMPTY;
    }

    PaletteWrapper? PreviewAt(Vector2 point) => wrappers.FirstOrDefault(wrapper => wrapper.IsOverlapPoint(point));

    float InView(Vector2 point) => point.X - iSystem.CameraPosition.X;
}
