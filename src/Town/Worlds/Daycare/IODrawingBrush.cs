namespace Wuvi.Worlds.Daycare;

/// <summary>A brush. It draws what was in the pot that it was last dipped into.</summary>
public sealed class IODrawingBrush : DrawingTool
{
    /// <summary>On its way to the paper a brush with paint on it passes over other pots.</summary>
    const float SecondsOfPassing = 0.15f;

    /// <summary>A dry brush that is rubbed on the paper says so again after that time.</summary>
    const float SecondsToHint = 1.5f;

    /// <summary>The brush's tip, which shows what it draws.</summary>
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
