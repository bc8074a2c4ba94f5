using Wuvi.Kit.Tools;

namespace Wuvi.Kit.Painting;

/// <summary>
/// A colouring sheet for spray cans. It can slide up, and what is behind it comes to light; the next time it slides down.
/// </summary>
public sealed class IODrawingBoard : IOTapTarget, IShuts
{
    const float SecondsToSlide = 1;

    /// <summary>The way from one dab to the next, as a part of a dab: so close that a line has no gaps.</summary>
    const float Spacing = 0.12f;

    /// <summary>A turn after which no dab lies like one of those before it.</summary>
    const float TurnOfDabs = 137.5f;

    /// <summary>The paint. Every can gives it its colour.</summary>
    [Own] public Brush brush = null!;

    /// <summary>What it is sprayed on.</summary>
    [Own] public Paintable paintable = null!;

    /// <summary>The colours of a can that sprays all of them, one after the other.</summary>
    public List<Tint> mixedColors = [];

    /// <summary>Seconds from one colour of such a can to the next.</summary>
    public float mixedColorChangeTime = 1;

    /// <summary>How far it slides up.</summary>
    [Span] public float moveBoardDistance;

    /// <summary>Heard as it slides.</summary>
    [SoundKey] public string? slideUpSound = "color sheet slide up";

    /// <summary>Heard while somebody sprays.</summary>
    [SoundKey] public string? spraySound;

    /// <summary>What is behind it, with all that lies there.</summary>
    [Own] public List<Node> slots = [];

    int currentMixedColorIndex, sprayers;
    float colorLerpDelta;
    Tint prevBrushColor, nextBrushColor;
    Vector2 startPos;
    TimedTask? slide;

    /// <summary>It is down, or on its way there.</summary>
    public bool moveUp { get; private set; } = true;

    [field: Own]
    public AudioSource AudioSource => field ??= Node.GetOrAddComponent<AudioSource>();

    bool IShuts.IsShut => moveUp;

    /// <summary>The lower end of what it slides up into.</summary>
    float HighestPaint => Node.Parent!.ToWorld(new(startPos, 0)).Y + MainCollider.shape.Bounds.Top * Node.Scale.Y;

    public override void Init()
    {
        (id, isStatic) = (ID.DRAWINGBOARD, true);
        paintable.Setup(this);
        currentMixedColorIndex = Stage.Random.Next(mixedColors.Count);
        brush.BrushColor = GetMixedColor();
        ChangeMixedColor();
        startPos = LocalPosition.AsVector2();
        AudioSource.clip = iSystem.Audio.GetAudioClip(spraySound);
        AudioSource.loop = true;
        foreach (var slot in slots) slot.GetOrAddComponent<Compartment>().Door = new(this);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        foreach (var slot in slots)
            if (slot.ActiveSelf == moveUp && slide is not { IsRunning: true }) Uncover(!moveUp);
    }

    public Tint GetMixedColor() => mixedColors[++currentMixedColorIndex % mixedColors.Count];

    public void ChangeMixedColor() => (colorLerpDelta, prevBrushColor, nextBrushColor) = (0, brush.BrushColor, GetMixedColor());

    /// <summary>Blends a little further; true when the next colour is reached.</summary>
    public bool ColorLerpComplete()
    {
        colorLerpDelta += Stage.TickSeconds / mixedColorChangeTime;
        brush.BrushColor = Tint.Lerp(prevBrushColor, nextBrushColor, Math.Clamp(colorLerpDelta, 0, 1));
        return colorLerpDelta >= 1;
    }

    /// <summary>Whether a nozzle there is over what can be seen of it.</summary>
    public bool TakesPaintAt(Vector2 nozzle) =>
        nozzle.X > Left && nozzle.X < Right && nozzle.Y > Bottom && nozzle.Y < Math.Min(Top, HighestPaint);

    /// <summary>A line of paint in the brush's colour, from where the nozzle was a tick ago; in all colours, they blend.</summary>
    public void StartPainting(Vector2 from, Vector2 nozzle, bool isMixedColor)
    {
        if (isMixedColor && ColorLerpComplete()) ChangeMixedColor();
        float dab = brush.brushTexture.Bounds.Size.X * brush.BrushScale * Spacing;
        int steps = Math.Max(1, (int)MathF.Ceiling(Vector2.Distance(from, nozzle) / dab));
        for (int i = 1; i <= steps; i++) UpdateActivePaintable(paintable, Vector2.Lerp(from, nozzle, i / (float)steps));
    }

    /// <summary>Several may spray at once.</summary>
    public void Hiss(bool begins)
    {
        sprayers += begins ? 1 : -1;
        if (sprayers == 0) AudioSource.Stop();
        else if (!AudioSource.IsPlaying) AudioSource.Play();
    }

    /// <summary>For a cord or lever: up, and the next time down.</summary>
    public void ToggleDrawingBoard()
    {
        iSystem.Audio.PlayOneShot(slideUpSound);
        slide?.Stop();
        moveUp = !moveUp;
        slide = Run(MoveDrawingBoard());
    }

    [Saved("paint", OnlyIfSet = true)]
    string? Paint
    {
        get => paintable.Saved;
        set => paintable.Saved = value;
    }

    [Saved("isUp", OnlyIfSet = true)]
    bool IsUp
    {
        get => !moveUp;
        set
        {
            moveUp = !value;
            PutAt(moveUp ? 0 : 1);
        }
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (mixedColors.Count == 0) check.Mistake(nameof(mixedColors), "it needs a colour at least");
    }

    void UpdateActivePaintable(Paintable surface, Vector2 nozzle)
    {
        var brushPosition = surface.Node.ToLocal(new(nozzle, 0)).AsVector2();
        var sheet = surface.PaintableSprite.Bounds;
        brush.BrushRotation = (brush.BrushRotation + TurnOfDabs) % 360;
        brush.UpdateBrush(new(sheet.Left, sheet.Right), brushPosition, Matrix4x4.CreateScale(1 / brush.BrushScale));
        surface.UpdateSprite();
    }

    /// <summary>From where it is, for it may be turned back on its way.</summary>
    Steps MoveDrawingBoard()
    {
        Uncover(true);
        float from = moveBoardDistance == 0 ? 0 : (LocalPosition.Y - startPos.Y) / moveBoardDistance, to = moveUp ? 0 : 1;
        for (float way = 0; way < 1; way += Stage.TickSeconds / SecondsToSlide)
        {
            PutAt(Easing.EaseInOutCubic(from, to, way));
            yield return Wait.Frame;
        }
        PutAt(to);
        Uncover(!moveUp);
    }

    void PutAt(float way) => LocalPosition = new(startPos + way * moveBoardDistance * Vector2.UnitY, LocalPosition.Z);

    void Uncover(bool isSeen)
    {
        foreach (var slot in slots)
        {
            slot.SetActive(isSeen);
            slot.Get<Compartment>()!.SetOpen(isSeen && !moveUp);
        }
    }
}
