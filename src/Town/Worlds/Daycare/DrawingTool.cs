namespace Wuvi.Worlds.Daycare;

/// <summary>What draws on the paper while it is held over it, with its tip or with the finger.</summary>
public abstract class DrawingTool : IOSimple
{
    /// <summary>What is lifted off the easel's tray rises past the paper.</summary>
    protected const float SecondsOfTaking = 0.5f;

    /// <summary>What it draws; none draws nothing.</summary>
    public Sprite? _imageToDraw;

    /// <summary>What comes out of the paper when its picture is drawn.</summary>
    public Template? _objectToSpawn;

    protected double takenAt;

    protected abstract Vector2 Tip { get; }

    public override void OnSelected()
    {
        takenAt = Stage.Time;
        base.OnSelected();
    }

    public override bool OnHoverEnter(IEntity interactor) =>
        interactor is IEDrawingCanvas canvas ? DrawOn(canvas) : base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor)
    {
        (interactor as IEDrawingCanvas)?.Dab(TipOn(interactor));
        return base.OnHover(interactor);
    }

    /// <summary>It is its tip that draws. But it rises above a finger, and a small child draws with either.</summary>
    public override bool IsOverlapAABB(IEntity other) =>
        HoversByFinger(other)
            ? other.IsOverlapPoint(Tip) || (HeldAt is { } finger && other.IsOverlapPoint(finger)) : base.IsOverlapAABB(other);

    protected override bool HoversByFinger(IEntity entity) => entity is IEDrawingCanvas;

    Vector2 TipOn(IEntity paper) => !paper.IsOverlapPoint(Tip) && HeldAt is { } finger ? finger : Tip;

    bool DrawOn(IEDrawingCanvas canvas)
    {
        if (_imageToDraw == null || _objectToSpawn == null || Stage.Time < takenAt + SecondsOfTaking || !IsOverlapAABB(canvas))
            return false;
        canvas.StartDrawingAndSpawning(_imageToDraw, _objectToSpawn, TipOn(canvas));
        return true;
    }
}
