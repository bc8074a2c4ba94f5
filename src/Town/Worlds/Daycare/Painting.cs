using Wuvi.Kit.Machines;
using Wuvi.Kit.Painting;

namespace Wuvi.Worlds.Daycare;

/// <summary>
/// The paper on the easel. A brush with paint on it, or a crayon, makes a picture appear, and what it shows then comes out of the paper.
/// </summary>
public sealed class IEDrawingCanvas : IEntity
{
    const float SpreadPerSecond = 0.7f, WhollyThere = 1.01f, SecondsToLook = 0.2f;

    /// <summary>Shows the picture on the empty paper.</summary>
    [Own] public BrushedPicture _spriteRenderer = null!;

    /// <summary>What fingers draw on the paper. It goes with the picture.</summary>
    [Own] public Drawable? doodles;

    /// <summary>Heard while it is drawn.</summary>
    [SoundKey] public string? soundKey;

    /// <summary>Bursts when the thing comes out.</summary>
    [Own] public Particles? poofEffect;

    readonly HashSet<string> drawn = [];
    TimedTask? drawing;

    public bool isDrawing => drawing is { IsRunning: true };

    public override void Init() => id = ID.DRAWING_CANVAS;

    /// <summary>Nothing, while another picture is being drawn. The paint spreads from the tip's place in the world.</summary>
    public void StartDrawingAndSpawning(Sprite imageToDraw, Template objectToSpawn, Vector2? tip = null)
    {
        if (isDrawing) return;
        iSystem.Audio.PlayOneShot(soundKey);
        _spriteRenderer.Begin(imageToDraw, tip ?? MainCollider.Bounds.Centre);
        drawing = Run(Draw(objectToSpawn));
    }

    /// <summary>A tip goes over the paper.</summary>
    public void Dab(Vector2 tip)
    {
        if (isDrawing) _spriteRenderer.Dab(tip);
    }

    Steps Draw(Template objectToSpawn)
    {
        try
        {
            for (float threshold = 0; threshold < WhollyThere; threshold += SpreadPerSecond * Stage.TickSeconds)
            {
                _spriteRenderer.Threshold = threshold;
                yield return Wait.Frame;
            }
            _spriteRenderer.Threshold = WhollyThere;
            yield return Wait.Seconds(SecondsToLook);
        }
        finally
        {
            _spriteRenderer.Begin(null);
        }
        doodles?.ResetCanvas();
        poofEffect?.Burst(10);
        SpawnObject(objectToSpawn);
    }

    /// <summary>It grows from nothing and drops to a free place on the floor, so that a row of toys does not become a heap.</summary>
    void SpawnObject(Template template)
    {
        drawn.Add(template.Guid);
        var thing = this.ProduceFresh(template, new(MainCollider.Bounds.Centre, Node.Position.Z - 1),
            other => drawn.Contains(other.PrefabGuid));
        // The free place is looked for at its true size.
        this.LetFallBefore(thing);
        thing.LocalScale = Vector2.Zero;
        thing.LocalScaleLerped = Vector2.One;
    }
}

/// <summary>A pot of paint, in which there is one picture.</summary>
public sealed class IEDrawingColor : IEntity
{
    /// <summary>The tip of a brush that was dipped into it.</summary>
    public Sprite _brushSprite = null!;

    /// <summary>What a brush that was dipped into it draws.</summary>
    public Sprite _imageToDraw = null!;

    /// <summary>What comes out of the paper when such a brush has drawn its picture.</summary>
    public Template _objectToSpawn = null!;

    /// <summary>The pot itself. It hops when somebody looks for paint.</summary>
    [Own] public IObject? pot;

    public Sprite BrushSprite => _brushSprite;

    public Sprite ImageToDraw => _imageToDraw;

    public Template ObjectToSpawn => _objectToSpawn;

    public override void Init() => id = ID.DRAWING_COLOR;

    /// <summary>For a finger that has nothing in it: the brush hops.</summary>
    public void ShowWhatDips()
    {
        foreach (var brush in iSystem.Node.GetAllBelow<IODrawingBrush>()) brush.Squash(-4);
    }
}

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

/// <summary>A brush. It draws what was in the pot that it was last dipped into.</summary>
public sealed class IODrawingBrush : DrawingTool
{
    /// <summary>On its way to the paper a brush with paint on it passes over other pots.</summary>
    const float SecondsOfPassing = 0.15f;

    /// <summary>A dry brush that is rubbed on the paper says so again after that time.</summary>
    const float SecondsToHint = 1.5f;

    /// <summary>Its tip.</summary>
    [Own] public SpriteRenderer brushHead = null!;

    double overPotSince, hintedAt;

    public bool brushHasColor => _objectToSpawn != null;

    protected override Vector2 Tip => brushHead.SeenBounds.Centre;

    public override void Init()
    {
        base.Init();
        id = ID.DRAWING_BRUSH;
        onReleaseFilter.AddInteractors(ID.DRAWING_COLOR, ID.DRAWING_CANVAS);
    }

    public void SetBrushSprite(Sprite sprite) => brushHead.sprite = sprite;

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (!brushHasColor && interactor is IEDrawingCanvas paper) ShowWherePaintIs(paper);
        if (interactor is not IEDrawingColor pot) return base.OnHoverEnter(interactor);
        if (!IsOverlapAABB(pot)) return false;
        overPotSince = Stage.Time;
        if (!brushHasColor) DipInto(pot);
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is IEDrawingColor pot && Stage.Time > overPotSince + SecondsOfPassing) DipInto(pot);
        return base.OnHover(interactor);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (node != null && brushHasColor)
            (node["tip"], node["picture"], node["shows"]) = (brushHead.sprite!.Name, _imageToDraw!.Name, _objectToSpawn!.Guid);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (AssetLoader.instance.LoadAssetByGUID<Template>(node.Text("shows")) is not { } shown
            || AssetLoader.instance.LoadAssetByGUID<Sprite>(node.Text("picture")) is not { } picture
            || AssetLoader.instance.LoadAssetByGUID<Sprite>(node.Text("tip")) is not { } tip) return;
        SetBrushSprite(tip);
        (_imageToDraw, _objectToSpawn) = (picture, shown);
    }

    protected override bool HoversByFinger(IEntity entity) => entity is IEDrawingColor || base.HoversByFinger(entity);

    /// <summary>It is dry: it shakes, and the pots hop.</summary>
    void ShowWherePaintIs(IEDrawingCanvas paper)
    {
        if (Stage.Time < Math.Max(takenAt + SecondsOfTaking, hintedAt + SecondsToHint) || !IsOverlapAABB(paper)) return;
        hintedAt = Stage.Time;
        ShowRefusal();
        foreach (var colour in iSystem.Node.GetAllBelow<IEDrawingColor>()) colour.pot?.Squash(-6);
    }

    void DipInto(IEDrawingColor pot)
    {
        if (_objectToSpawn == pot.ObjectToSpawn) return;
        PlaySound("paint-dip");
        SetBrushSprite(pot.BrushSprite);
        (_imageToDraw, _objectToSpawn) = (pot.ImageToDraw, pot.ObjectToSpawn);
    }
}

/// <summary>A crayon, which knows its one picture. It lies on its side anywhere but in a hand or a pen holder.</summary>
public sealed class IEDrawingCrayon : DrawingTool
{
    /// <summary>Its degrees against the clock: upright, and lying.</summary>
    public float defaultRot, rorateTo = 90;

    Link<IEntity> takenOutOf, penHolder;

    protected override Vector2 Tip => Vector2.Transform(new(0, MainCollider.shape.Bounds.Top), Node.World);

    protected internal override IEnumerable<IEntity> MeantFor => HeldAt != null && penHolder.Value is { } holder ? [holder] : [];

    public override void Init()
    {
        base.Init();
        id = ID.DRAWING_CRAYON;
        onReleaseFilter.AddInteractors(ID.DRAWING_CANVAS, ID.PEN_HOLDER);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (!IsSelected) takenOutOf = Parent;
        LocalRotation = defaultRot;
        return base.OnPointerDown(point, pointerId);
    }

    /// <summary>It turns first, for what lies is not as high as what stands, and only what stands fits into a pen holder.</summary>
    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId != draggingPointerId) return null;
        penHolder = IsOnlyTouched ? takenOutOf : HolderThere();
        if (penHolder.Value is not { id: ID.PEN_HOLDER }) (penHolder, LocalRotation) = (null, rorateTo);
        return base.OnPointerUp(point, pointerId);
    }

    public override void OnReleased()
    {
        if (Parent == null && HeldAt == null) LocalRotation = rorateTo;
        base.OnReleased();
    }

    /// <summary>The pen holder that would have it, if it is let go in that or a little above.</summary>
    IEntity? HolderThere() => GetCastedInteractors().Concat(UnderFinger()).Concat(EntitiesBelow(InteracteeCollider.Bounds.Centre.X))
        .FirstOrDefault(entity => entity.id == ID.PEN_HOLDER && Bottom < entity.Top + entity.CatchHeight && entity.Accepts(this));
}
