namespace Wuvi.Kit.Painting;

#pragma warning disable CS8981 // Content and saved rooms know it under this name.
/// <summary>The chalks that a board may have.</summary>
public enum colors { RED, BLUE, GREEN, WHITE, YELLOW, ORANGE }

/// <summary>A piece of chalk. A tap chooses its colour for all fingers, and it draws with its tip when it is taken to the board.</summary>
public sealed class DrawingSettings : BoardTool
{
    public const string defaultTapSound = "number click sound";

    /// <summary>The colour in which the chalk draws.</summary>
    public colors marker_color;

    /// <summary>Heard when it is chosen.</summary>
    [SoundKey] public string? tapSound = defaultTapSound;

    /// <summary>How much its colour covers.</summary>
    public float Transparency = 1;

    /// <summary>How far the chosen one stands out above the others.</summary>
    public float standsOut = 0.5f;

    protected override Vector3 HomePlace => Board.penColor == marker_color ? startPos + new Vector3(0, standsOut, 0) : startPos;

    /// <summary>Whoever takes it has chosen it, until another child chooses.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        Take(atOnce: false);
        return this;
    }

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

    protected override void Work(Vector2 point, int pointerId) =>
        Board.Drawing(point, pointerId, ColourOf(marker_color) ?? Board.Pen_Colour, Board.Pen_Width);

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
