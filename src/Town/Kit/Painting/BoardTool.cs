namespace Wuvi.Kit.Painting;

#pragma warning restore CS8981

/// <summary>A chalk or duster. It works on its board exactly where the pointer is, and flies home when it is let go.</summary>
public abstract class BoardTool : IOSimple
{
    /// <summary>Of the way home, a second.</summary>
    const float HomePace = 3;

    /// <summary>Its board; left out, the first beside it.</summary>
    [Own] public Drawable? drawables;

    /// <summary>How it is turned while it is held, in degrees against the clock.</summary>
    public float heldTurn;

    protected Vector3 startPos;

    protected Drawable Board => drawables!;

    /// <summary>Where it stands while nobody has it.</summary>
    protected virtual Vector3 HomePlace => startPos;

    public override void Init()
    {
        isStatic = true;
        startPos = Node.LocalPosition;
        drawables ??= Node.Parent!.GetBelow<Drawable>(includeInactive: true);
    }

    /// <summary>A second finger goes on to what lies behind.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        PlayPickSound();
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (base.OnPointerDrag(point, pointerId) == null) return null;
        moveTask?.Stop();
        Node.Position = new(point, InteractiveSystem.DRAG_Z_ORDER);
        LocalRotation = heldTurn;
        Work(point, pointerId);
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (base.OnPointerUp(point, pointerId) == null) return null;
        Board.EndStroke(pointerId);
        GoHome();
        return this;
    }

    /// <summary>It is part of its board, and always at home when that comes back.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => node;

    protected abstract void Work(Vector2 point, int pointerId);

    protected void GoHome(bool atOnce = false)
    {
        LocalRotation = 0;
        if (atOnce) Node.LocalPosition = HomePlace;
        else MoveTo(HomePlace, LerpFunction.GetLerpFunction(Easing.Linear, HomePace * Stage.TickSeconds), isLocal: true);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (iSystem != null) Node.LocalPosition = HomePlace;
    }
}
