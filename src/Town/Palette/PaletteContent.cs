using Wuvi.Characters;

namespace Wuvi.Palette;

/// <summary>What lies in the drawer: a strip that follows a finger sideways. Who is pulled upwards comes out.</summary>
public abstract class PaletteContent : Component
{
    const float DRAG_THRESHOLD = 0.5f, Fling = 5, HopHeight = 0.5f;

    /// <summary>A swipe may climb by this part of its way without taking anybody along, but not out into the room.</summary>
    const float SwipeSlope = 0.3f, MostClimb = 1.5f;

    /// <summary>How far it is from one person to the next.</summary>
    [Span] public float gap = 2.4f;

    [Own] protected CharacterPalette palette = null!;

    /// <summary>The x that the strip moves to.</summary>
    protected float targetPosition;

    /// <summary>By pointer. Whom it pressed on is a name, for a placeholder may become its person under the finger.</summary>
    readonly Dictionary<int, (Vector2 dragStart, string? dragObject)> presses = [];

    /// <summary>The size that whoever comes out takes.</summary>
    Vector2 scaleFactor = Vector2.One;

    int dragPointerId = IEntity.EMPTY;
    float offset, lastStep;

    /// <summary>By the first finger that moves: one that only rests here disturbs nothing.</summary>
    public bool IsHeld => dragPointerId != IEntity.EMPTY;

    /// <summary>The people who can be reached now.</summary>
    public abstract PaletteRow? Row { get; }

    protected static float ViewWidth => Units.View.X / Units.PerWorldUnit;

    public virtual void Init(CharacterPalette owner) => palette = owner;

    public void ChangeCharacterScaling(float value) => scaleFactor = new(value);

    public abstract void SetObjects(PaletteTab? tab);

    /// <summary>The step of every tick while the drawer shows.</summary>
    public abstract void UpdatePositions();

    /// <summary>The drawer has shut.</summary>
    public virtual void Rest() { }

    /// <summary>All who can be reached now, from left to right; some may still be placeholders.</summary>
    public PaletteObject[] GetCharactersLoadedInPalette() => [.. Row?.paletteObjects ?? []];

    /// <summary>The one with that GUID among those who can be reached now; without a GUID, the first.</summary>
    public PaletteObject? charFromCurntBatch(string? guid) =>
        Row?.paletteObjects.FirstOrDefault(entry => guid == null || entry.PreferredGuid == guid);

    /// <summary>Somebody leaves the scene, with all that it wears and holds; whom it carries gets a place of its own.</summary>
    public bool OnCharacterDropped(PaletteObject someone)
    {
        if (!palette.IsObjectInCurrentScene(someone)) return false;
        someone.SetParent(null);
        palette.TransferObjectFromCurrentScene(someone);
        // Nobody dances on in the drawer, and out of it again.
        (someone as CharacterBehaviour)?.State.OnReset();
        foreach (var carried in someone.Node.GetAllBelow<PaletteObject>(includeInactive: true)) OnCharacterDropped(carried);
        palette.database.SaveCharacterState(someone);
        if (Row == null) palette.database.PutInBuffer(someone, destroy: true);
        else Add(someone);
        return true;
    }

    /// <summary>The caller puts it into the scene.</summary>
    public virtual void RemoveObjectFromPalette(PaletteObject someone)
    {
        if (Row?.paletteObjects.Remove(someone) != true) return;
        someone.SetParent(null);
        someone.EnableTouchCollider(true);
        someone.LocalScaleLerped = scaleFactor;
    }

    public void OnPointerDown(Vector2 point, int pointerId) =>
        presses[pointerId] = (InDrawer(point), Row?.GetDragCharacter(point)?.PreferredGuid);

    /// <summary>Whoever has come out, and has the pointer from now on.</summary>
    public IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (!presses.TryGetValue(pointerId, out var press)) return null;
        var way = InDrawer(point) - press.dragStart;
        if (way.Y >= Math.Clamp(Math.Abs(way.X) * SwipeSlope, DRAG_THRESHOLD, MostClimb)
            && press.dragObject != null && charFromCurntBatch(press.dragObject) is { } one and not PalettePlaceHolder)
            return TakeOut(one, point, pointerId);

        if (!IsHeld) (dragPointerId, offset) = (pointerId, press.dragStart.X - (targetPosition = Node.LocalPosition.X));
        if (pointerId == dragPointerId) targetPosition += lastStep = InDrawer(point).X - offset - targetPosition;
        return null;
    }

    public void OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == dragPointerId)
        {
            targetPosition += lastStep * Fling;
            OnFlung(InDrawer(point).X - presses[pointerId].dragStart.X + lastStep * Fling);
        }
        Forget(pointerId);
    }

    /// <summary>Who is tapped goes to be dressed, or else hops to show where it wants to go.</summary>
    public void OnTap(Vector2 point, int pointerId)
    {
        if (Row?.GetDragCharacter(point) is not { } someone || palette.OfferToCreator(someone)) return;
        someone.LocalPosition = someone.LocalPosition.SetY(HopHeight);
        if (someone is PalettePlaceHolder) someone.OnTap(point, pointerId);
        else someone.PlayPickSound();
    }

    /// <summary>The fingers that are on it do nothing more.</summary>
    public void LetGo()
    {
        presses.Clear();
        dragPointerId = IEntity.EMPTY;
    }

    protected abstract void Add(PaletteObject someone);

    /// <param name="way">How far the finger has pulled and thrown the strip to the right.</param>
    protected virtual void OnFlung(float way) { }

    /// <summary>At once under a finger, and softly without one.</summary>
    protected void Slide(float softness, float leftLimit, float rightLimit) => Node.LocalPosition =
        Node.LocalPosition.SetX(Math.Clamp(float.Lerp(Node.LocalPosition.X, targetPosition, IsHeld ? 1 : softness), leftLimit, rightLimit));

    IObject? TakeOut(PaletteObject someone, Vector2 point, int pointerId)
    {
        Forget(pointerId);
        palette.TransferObjectToCurrentScene(someone);
        // A quick finger is far ahead by now, and must not carry it at that distance.
        var body = someone.MainCollider.Bounds;
        RemoveObjectFromPalette(someone);
        var taken = someone.OnPointerDown(body.Nearest(point), pointerId);
        someone.IsComingOut = true;
        return taken;
    }

    void Forget(int pointerId)
    {
        presses.Remove(pointerId);
        if (pointerId == dragPointerId) dragPointerId = IEntity.EMPTY;
    }

    Vector2 InDrawer(Vector2 point) => palette.Node.ToLocal(new(point, 0)).AsVector2();
}
