namespace Wuvi.Kit.Painting;

/// <summary>A can that sprays onto a drawing board for as long as it is held over it, exactly where its nozzle is seen.</summary>
public sealed class IOSprayPaintCan : IOSimple
{
    /// <summary>The colour that it sprays.</summary>
    public Tint color = Tint.White;

    /// <summary>It sprays all the colours that the board knows.</summary>
    public bool isMixedColor;

    /// <summary>There is water in it, which takes the paint off.</summary>
    public bool isEraser;

    /// <summary>Where the paint comes out.</summary>
    [Own] public SpriteRenderer nozzle = null!;

    /// <summary>What is seen of the paint in the air.</summary>
    [Own] public Particles? sprayEffect;

    Vector2? sprayedAt;

    public override void Init()
    {
        base.Init();
        id = ID.SPRAYPAINTCAN;
        onReleaseFilter.AddInteractors(ID.DRAWINGBOARD);
        if (!isMixedColor) sprayEffect?.tint = color;
    }

    /// <summary>The paint follows the picture, which leans and rises in the hand.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (hoverInteractor.Value is IODrawingBoard board) Spray(board);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IODrawingBoard board) return base.OnHoverEnter(interactor);
        sprayEffect?.playing = true;
        board.Hiss(true);
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        if (interactor is IODrawingBoard board)
        {
            sprayEffect?.playing = false;
            board.Hiss(false);
            sprayedAt = null;
        }
        base.OnHoverExit(interactor);
    }

    /// <summary>Where the nozzle leaves the board a line ends, and begins anew when it comes back.</summary>
    void Spray(IODrawingBoard board)
    {
        var point = nozzle.SeenBounds.Centre;
        if (!board.TakesPaintAt(point))
        {
            sprayedAt = null;
            return;
        }
        if (!isMixedColor) board.brush.BrushColor = color;
        board.brush.ToggleEraser(isEraser);
        board.StartPainting(sprayedAt ?? point, point, isMixedColor);
        sprayedAt = point;
    }
}
