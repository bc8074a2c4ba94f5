namespace Wuvi.Kit.Painting;

/// <summary>
/// The part of a board that takes chalk. Every finger on it draws a line of its own, and so do its chalks and its duster.
/// Its box is what can be drawn on.
/// </summary>
public sealed class Drawable : IOSimple
{
    public const string defaultDrawingSound = "chalk writing sound_1Sec", defaultDusterSound = "duster sound01sec";

    /// <summary>The duster's felt, in pixels around its middle.</summary>
    const int WipesLeft = 7, WipesRight = 5, WipesBelow = 15, WipesAbove = 10;

    /// <summary>The colour in which fingers draw.</summary>
    public Tint Pen_Colour = new(1, 0, 0);

    /// <summary>The chalk that was chosen last.</summary>
    public colors penColor;

    /// <summary>Half the thickness of a line, in pixels.</summary>
    public int Pen_Width = 3;

    /// <summary>Heard while something is drawn, and while it is wiped.</summary>
    [SoundKey] public string? drawingSound = defaultDrawingSound, dusterSound = defaultDusterSound;

    /// <summary>The chalks that belong to it.</summary>
    [Own] public List<DrawingSettings> drawingSetting = [];

    /// <summary>Whether it is clean at every visit. Otherwise a drawing stays until it is wiped.</summary>
    public bool Reset_Canvas_On_Play = true;

    /// <summary>The colour of the clean board; to paint with it is to wipe. Left out, the board's own drawing is seen.</summary>
    public Tint Reset_Colour = new(0, 0, 0, 0);

    /// <summary>How fine the chalk is: so many pixels to 100 drawing units.</summary>
    public float resolution = 64;

    /// <summary>How much white is in every colour, as in chalk: from 0 to 1.</summary>
    public float whiteness;

    /// <summary>Something that may hang in front of it, where nothing can be drawn.</summary>
    [Own] public Node? cover;

    readonly Dictionary<int, (int X, int Y)> strokes = [];

    /// <summary>The colour in which each finger has begun. It keeps that, whatever another child chooses meanwhile.</summary>
    readonly Dictionary<int, Tint> pens = [];

    [Own] SpriteRenderer surface = null!;
    [Own] AudioSource voice = null!;
    PixelSheet sheet = null!;
    SoundClip? chalk, felt;
    (int Version, string? Png) written = (-1, null);

    /// <summary>What was drawn before a task began.</summary>
    uint[]? aside;

    /// <summary>Nothing is drawn on it.</summary>
    public bool IsClean => Reset_Colour.A == 0 && sheet.IsBlank;

    public override void Init()
    {
        isStatic = true;
        sheet = new PixelSheet($"{Name} drawn", MainCollider.shape.Bounds, resolution, isChalk: true);
        (surface, voice) = (Node.Add<SpriteRenderer>(), Node.Add<AudioSource>());
        surface.sprite = sheet.Sprite;
        ResetCanvas();
        (chalk, felt) = (iSystem.Audio.GetAudioClip(drawingSound), iSystem.Audio.GetAudioClip(dusterSound));
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        base.OnPointerDown(point, pointerId);
        EndStroke(pointerId);
        Drawing(point, pointerId, pens[pointerId] = Pen_Colour, Pen_Width);
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        base.OnPointerDrag(point, pointerId);
        Drawing(point, pointerId, pens.GetValueOrDefault(pointerId, Pen_Colour), Pen_Width);
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        base.OnPointerUp(point, pointerId);
        EndStroke(pointerId);
        pens.Remove(pointerId);
        return this;
    }

    /// <summary>A tap has left a dot, which must not open what lies behind.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => true;

    /// <summary>Goes on with that pointer's line to a place in the world, in the chosen colour.</summary>
    public void Drawing(Vector2 point, int pointerId) => Drawing(point, pointerId, Pen_Colour, Pen_Width);

    /// <summary>Goes on with that pointer's line in any colour and width. Outside of the board the line ends.</summary>
    public void Drawing(Vector2 point, int pointerId, Tint colour, int width)
    {
        if (!IsWithinReach(point))
        {
            if (EndStroke(pointerId)) voice.Stop();
            return;
        }
        PenBrush(point, pointerId, colour, width);
        if (voice.IsPlaying) return;
        if (colour == Reset_Colour) PlayDusterSound();
        else PlayDrawingSound();
    }

    /// <summary>Whoever draws with that pointer has lifted it; true if there was a line.</summary>
    public bool EndStroke(int pointerId) => strokes.Remove(pointerId);

    public void ResetCanvas()
    {
        sheet.Fill(0, 0, sheet.Width, sheet.Height, Reset_Colour);
        strokes.Clear();
        ShowWhatIsDrawn();
    }

    /// <summary>A clean board for a task. What was drawn comes back with <see cref="BringBack"/>, and is saved meanwhile.</summary>
    public void SetAside()
    {
        BringBack();
        if (!IsClean) aside = sheet.Copy();
        ResetCanvas();
    }

    /// <summary>Under what has been drawn since then, so that a child loses neither.</summary>
    public void BringBack()
    {
        if (aside == null) return;
        sheet.LayUnder(aside, Reset_Colour);
        aside = null;
        ShowWhatIsDrawn();
    }

    public void PlayDrawingSound() => Play(chalk);

    public void PlayDusterSound() => Play(felt);

    /// <summary>Chooses a colour: its chalk stands out among the others.</summary>
    public void Choose(colors chosen, Tint colour, bool atOnce = false)
    {
        (Pen_Colour, Pen_Width, penColor) = (colour, 3, chosen);
        foreach (var marker in drawingSetting) marker.Deselect(atOnce);
    }

    /// <summary>The colour of a pixel, counted from the lower left.</summary>
    public Tint ColourAt(Vector2 point)
    {
        var (x, y) = WorldToPixelCoordinates(point);
        return sheet.At(Math.Clamp(x, 0, sheet.Width - 1), Math.Clamp(sheet.Height - 1 - y, 0, sheet.Height - 1));
    }

    [Saved("pen")]
    colors Pen
    {
        get => penColor;
        set => drawingSetting.Find(marker => marker.marker_color == value)?.Take(atOnce: true);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        if (Reset_Canvas_On_Play || (IsClean && aside == null)) return node;
        if (written.Version != sheet.Version) written = (sheet.Version, Convert.ToBase64String(sheet.ToPng(aside, Reset_Colour)));
        node["drawing"] = written.Png;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (Reset_Canvas_On_Play || node.Text("drawing") is not { } png) return;
        byte[] bytes = new byte[png.Length];
        if (Convert.TryFromBase64String(png, bytes, out int length)) sheet.Read(bytes[..length]);
        ShowWhatIsDrawn();
    }

    bool IsWithinReach(Vector2 point)
    {
        var area = MainCollider.Bounds;
        return point.X > area.Left && point.X < area.Right && point.Y > area.Bottom && point.Y < area.Top
            && !(cover is { ActiveInTree: true } && cover.Get<Collider>()?.Contains(point) == true);
    }

    /// <summary>From the lower left; on the board's own picture, however large that is shown.</summary>
    (int X, int Y) WorldToPixelCoordinates(Vector2 point)
    {
        var place = (Node.ToLocal(new(point, 0)).AsVector2() - MainCollider.shape.Bounds.Min) * resolution;
        return ((int)MathF.Round(place.X), (int)MathF.Round(place.Y));
    }

    void PenBrush(Vector2 point, int pointerId, Tint colour, int width)
    {
        var to = WorldToPixelCoordinates(point);
        ColourBetween(strokes.GetValueOrDefault(pointerId, to), to, width, colour);
        strokes[pointerId] = to;
        ShowWhatIsDrawn();
    }

    /// <summary>Stamp after stamp, so that no gap is left however fast a finger is.</summary>
    void ColourBetween((int X, int Y) from, (int X, int Y) to, int width, Tint colour)
    {
        int steps = Math.Max(Math.Abs(to.X - from.X), Math.Abs(to.Y - from.Y));
        for (int i = 0; i <= steps; i++)
        {
            float way = steps == 0 ? 1 : i / (float)steps;
            MarkPixelsToColour((int)float.Lerp(from.X, to.X, way), (int)float.Lerp(from.Y, to.Y, way), width, colour);
        }
    }

    /// <summary>A square of chalk, or the tall strip that the duster's felt wipes.</summary>
    void MarkPixelsToColour(int x, int y, int width, Tint colour)
    {
        if (colour == Reset_Colour) Mark(x - WipesLeft, y - width - WipesBelow, x + WipesRight, y + width + WipesAbove, colour);
        else Mark(x - width, y - width, x + width, y + width, Tint.Lerp(colour, Tint.White with { A = colour.A }, whiteness));
    }

    /// <summary>Both ends are included. The sheet counts its rows from the top.</summary>
    void Mark(int left, int bottom, int right, int top, Tint colour) =>
        sheet.Fill(left, sheet.Height - 1 - top, right + 1, sheet.Height - bottom, colour);

    /// <summary>A clean board costs nothing to draw.</summary>
    void ShowWhatIsDrawn()
    {
        bool isSeen = !IsClean;
        if (surface.Enabled != isSeen) surface.Enabled = isSeen;
    }

    void Play(SoundClip? sound)
    {
        if (sound != null) voice.Play(sound, 1, endlessly: false);
    }
}
