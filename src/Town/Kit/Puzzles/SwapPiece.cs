namespace Wuvi.Kit.Puzzles;

/// <summary>
/// One piece of a <see cref="SwapPuzzle"/>'s picture. It is fixed and waits for taps; a finger that drags takes only its picture along.
/// </summary>
public abstract class SwapPiece : IObject
{
    const float Near = 0.01f, NearerWhileHeld = -1, WayHome = 0.7f;

    /// <summary>Shows that it is chosen.</summary>
    [Own] public SpriteRenderer selectedSpriteRen = null!;

    /// <summary>Where the finger took hold of it.</summary>
    Vector2? heldFrom;

    /// <summary>Its place in the finished picture, in the picture's own space.</summary>
    public Vector3 truePosition { get; private set; }

    public bool isSelected
    {
        get => selectedSpriteRen.Node.Visible;
        private set => selectedSpriteRen.Node.Visible = value;
    }

    /// <summary>It never moves, such as a piece of the frame.</summary>
    public virtual bool IsFixed => false;

    public virtual bool CheckPlacedOnRightPlace =>
        Math.Abs(LocalPosition.X - truePosition.X) < Near && Math.Abs(LocalPosition.Y - truePosition.Y) < Near;

    protected abstract SwapPuzzle? Puzzle { get; }

    public override void Init()
    {
        isStatic = true;
        truePosition = LocalPosition;
        DeselectFrame();
    }

    /// <summary>The picture that a finger has dragged off goes back, unless it was let go on another piece.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (heldFrom != null || Node.Flourish.Depth == 0) return;
        Node.Flourish.Move *= WayHome;
        if (Node.Flourish.Move.Length() < Near) PutDown();
    }

    /// <summary>It keeps the finger, which would drag the room along. The finished picture is a part of the wall.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (IsFixed || Puzzle is not { IsPuzzleCompleted: false } || base.OnPointerDown(point, pointerId) == null) return null;
        heldFrom = Puzzle.isFrameInterchaning ? null : point;
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (base.OnPointerDrag(point, pointerId) == null) return null;
        if (heldFrom is not { } from) return this;
        if (Node.Flourish.Depth == 0) PlaySelectSound();
        (Node.Flourish.Move, Node.Flourish.Depth) = (point - from, NearerWhileHeld);
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (base.OnPointerUp(point, pointerId) == null) return null;
        if (heldFrom != null) Puzzle!.FrameDrop(this, point);
        heldFrom = null;
        return this;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsFixed || Puzzle is not { isFrameInterchaning: false, IsPuzzleCompleted: false }) return false;
        PlaySelectSound();
        isSelected = !isSelected;
        Squash();
        Puzzle.Changing(this, isSelected);
        return true;
    }

    public void DeselectFrame() => isSelected = false;

    /// <summary>No finger moves its picture any more. It answers how far that was from its place.</summary>
    public Vector2 PutDown()
    {
        var way = Node.Flourish.Move;
        (heldFrom, Node.Flourish.Move, Node.Flourish.Depth) = (null, default, 0);
        return way;
    }

    protected abstract void PlaySelectSound();
}
