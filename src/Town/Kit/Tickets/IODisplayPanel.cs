namespace Wuvi.Kit.Tickets;

/// <summary>A strip of pictures behind a window. A finger pulls it sideways, and let go it comes to rest on one of them.</summary>
public class IODisplayPanel : IObject
{
    const float SnapSeconds = 0.25f;

    /// <summary>What moves sideways. The first picture begins where this lies.</summary>
    [Own] public Node panelContent = null!;

    /// <summary>One place on the strip; the first layer of its drawing shows the picture.</summary>
    public Template item = null!;

    /// <summary>From one place on the strip to the next.</summary>
    [Span] public float spacing;

    /// <summary>The pictures, in the order of the menu.</summary>
    public List<Sprite> foodSprites = [];

    /// <summary>The window through which the strip is seen.</summary>
    [Own] public SpriteMask? window;

    /// <summary>Heard when it comes to rest on another picture.</summary>
    [SoundKey] public string? snapSound;

    float itemWidth, leftLimit, rightLimit;
    Vector2 currentWorldPos;
    int pointerId = EMPTY;
    TimedTask? snapping;
    bool isSliding;
    int slidAt = -1;

    /// <summary>The picture on which the strip rests.</summary>
    public int CurrentIndex { get; private set; }

    public Sprite CurrentSprite => foodSprites[CurrentIndex];

    /// <summary>The finger that is leaving it in this tick has pulled the strip, so it has not tapped anything.</summary>
    public bool HasJustSlid => slidAt == Stage.Frame;

    float totalWidth => itemWidth * foodSprites.Count;

    public override void Init()
    {
        (id, isStatic) = (ID.FOOD_PANEL, true);
        LayOut();
    }

    /// <summary>The strip has the finger until that is lifted; the panel itself stays where it is.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (this.pointerId != EMPTY) return null;
        snapping?.Stop();
        (currentWorldPos, this.pointerId) = (point, pointerId);
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (!Owns(pointerId)) return null;
        float way = (point.X - currentWorldPos.X) / panelContent.Parent!.Scale.X;
        Slide(Math.Clamp(panelContent.LocalPosition.X + way, leftLimit, rightLimit));
        currentWorldPos = point;
        isSliding = true;
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (!Owns(pointerId)) return null;
        if (isSliding) slidAt = Stage.Frame;
        (this.pointerId, isSliding) = (EMPTY, false);
        snapping = Run(SnapToSingleItem());
        return this;
    }

    /// <summary>A finger that has pulled the strip has not tapped; any other tap goes on to the machine.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => HasJustSlid;

    /// <summary>Glides to the nearest picture; from the very middle between two to the even one.</summary>
    public Steps SnapToSingleItem()
    {
        float from = panelContent.LocalPosition.X;
        int index = (int)MathF.Round(Math.Abs((from - rightLimit) / itemWidth), MidpointRounding.ToEven);
        if (index != CurrentIndex) iSystem.Audio.PlayOneShot(snapSound);
        CurrentIndex = index;
        float goal = rightLimit - itemWidth * index;
        for (float t = 0; t <= SnapSeconds; t += Stage.TickSeconds)
        {
            Slide(float.Lerp(from, goal, Math.Clamp(t / SnapSeconds, 0, 1)));
            yield return Wait.Frame;
        }
        Slide(goal);
    }

    protected override void Check(SettingsCheck check)
    {
        if (foodSprites.Count == 0) check.Mistake(nameof(foodSprites), "it shows nothing: name a picture for each thing on the menu");
        if (item.Root.Children.FirstOrDefault()?.Get<SpriteRenderer>() == null)
            check.Mistake(nameof(item), "the first layer of its drawing has to show the picture");
    }

    /// <summary>Only the finger that has pressed it; what has no id of its own counts as that one.</summary>
    bool Owns(int finger) => pointerId != EMPTY && (finger == pointerId || finger == EMPTY);

    void Slide(float x) => panelContent.LocalPosition = panelContent.LocalPosition.SetX(x);

    void LayOut()
    {
        var parts = item.Root.GetAllBelow<SpriteRenderer>(includeInactive: true);
        itemWidth = parts.Max(part => part.Bounds.Right) - parts.Min(part => part.Bounds.Left) + spacing;
        rightLimit = panelContent.LocalPosition.X;
        leftLimit = rightLimit - totalWidth + itemWidth;
        foreach (var (place, sprite) in foodSprites.Index())
        {
            var node = item.Instantiate(panelContent);
            node.LocalPosition = new((place + 0.5f) * itemWidth, 0, 0);
            foreach (var part in node.GetAllBelow<SpriteRenderer>(includeInactive: true)) part.mask = window;
            new PanelItem(node).Show(sprite);
        }
    }

    /// <summary>One place on the strip.</summary>
    readonly record struct PanelItem(Node Node)
    {
        public void Show(Sprite picture) => Node.Children[0].Get<SpriteRenderer>()!.sprite = picture;
    }
}
