namespace Wuvi.Kit.Painting;

#pragma warning disable CS8981 // Content and saved rooms know it under this name.
/// <summary>The chalks that a board may have.</summary>
public enum colors { RED, BLUE, GREEN, WHITE, YELLOW, ORANGE }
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

/// <summary>A piece of chalk. A tap chooses its colour for all fingers, and it draws with its tip when it is taken to the board.</summary>
public sealed class DrawingSettings : BoardTool
{
    public const string defaultTapSound = "number click sound";

    /// <summary>Its colour.</summary>
    public colors marker_color;

    /// <summary>Heard when it is chosen.</summary>
    [SoundKey] public string? tapSound = defaultTapSound;

    /// <summary>How much its colour covers.</summary>
    public float Transparency = 1;

    /// <summary>How far the chosen one stands out above the others.</summary>
    public float standsOut = 0.5f;

    protected override Vector3 HomePlace => Board.penColor == marker_color ? startPos + new Vector3(0, standsOut, 0) : startPos;

    public override void PlayPickSound() { }

    public override void Init()
    {
        base.Init();
        id = ID.DRAW_COLOR;
        Node.LocalPosition = HomePlace;
    }

    public override bool OnTap(Vector2 point, int pointerId) => SetMarkerColour(marker_color);

    /// <summary>A colour that is none leaves the pen as it was.</summary>
    public bool SetMarkerColour(colors colour)
    {
        Board.Choose(marker_color, ColourOf(colour) ?? Board.Pen_Colour);
        iSystem.Audio.PlayOneShot(tapSound);
        return true;
    }

    /// <summary>Goes to its place among the others, which is higher for the chosen one.</summary>
    public void Deselect(bool atOnce = false)
    {
        if (!IsSelected) GoHome(atOnce);
    }

    public void SetTransparency(float amount)
    {
        Transparency = amount;
        Board.Pen_Colour = Board.Pen_Colour with { A = amount };
    }

    /// <summary>Chosen without a sound.</summary>
    internal void Take(bool atOnce) => Board.Choose(marker_color, ColourOf(marker_color) ?? Board.Pen_Colour, atOnce);

    /// <summary>Whoever draws with it has chosen it.</summary>
    protected override void Work(Vector2 point, int pointerId)
    {
        if (Board.penColor != marker_color) Take(atOnce: false);
        Board.Drawing(point, pointerId);
    }

    static Tint? ColourOf(colors colour) => colour switch
    {
        colors.RED => new(1, 0, 0),
        colors.BLUE => new(0, 0, 1),
        colors.GREEN => new(0, 1, 0),
        colors.WHITE => Tint.White,
        colors.YELLOW => new(1, 0.92156863f, 0.015686275f),
        // It has always been pink, and its chalk is drawn so.
        colors.ORANGE => new(1, 0, 1),
        _ => null,
    };
}

/// <summary>Wipes its board while it is drawn over it. What fingers draw meanwhile keeps its colour.</summary>
public sealed class Duster : BoardTool
{
    const int FeltWidth = 35;
    const float HopHeight = 0.35f;

    /// <summary>It hops, for it wants to be taken over the board.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Node.LocalPosition = HomePlace + HopHeight * Vector3.UnitY;
        Squash(-3);
        GoHome();
        return true;
    }

    protected override void Work(Vector2 point, int pointerId) => Board.Drawing(point, pointerId, Board.Reset_Colour, FeltWidth);
}
