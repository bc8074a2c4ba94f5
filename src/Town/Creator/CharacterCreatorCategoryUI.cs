namespace Wuvi.Creator;

/// <summary>A tab of the chamber: its button lets those of its categories slide out to the right, and back.</summary>
public sealed class CharacterCreatorCategoryUI : Component
{
    const float IconWidth = 1.5f, SubCategoryWidth = 0.375f, Offset = 0.1275f, Softness = 0.1f, Arrived = 0.0075f;

    /// <summary>Shows whether the open category is one of its own.</summary>
    [Own] public SpriteRenderer mainBG = null!;

    /// <summary>Lies behind the buttons that have slid out.</summary>
    [Own] public PanelRenderer? bgRectTransform;

    [Own] readonly List<Node> subCategoryBg = [];
    float width = IconWidth, stripX;
    TimedTask? slide;

    public bool isTabOpen { get; private set; }

    float TargetWidth =>
        isTabOpen ? (subCategoryBg.Count + 1) * (IconWidth + SubCategoryWidth) - SubCategoryWidth + Offset : IconWidth;

    /// <summary>What the tab's button calls.</summary>
    public void TaskOnClick()
    {
        if (subCategoryBg.Count == 0) return;
        slide?.Stop();
        isTabOpen = !isTabOpen;
        slide = Run(Slid());
        if (isTabOpen) Node.GetAbove<CharacterCreator>()!.OnTabOpened(this);
    }

    protected override void Awake()
    {
        subCategoryBg.AddRange(Node.GetAllBelow<CreatorCategory>(includeInactive: true).Select(category => category.Node));
        stripX = bgRectTransform?.Node.LocalPosition.X ?? 0;
    }

    /// <summary>The buttons may have been put away in mid-slide.</summary>
    protected override void OnEnable() => Place(1);

    Steps Slid()
    {
        while (Math.Abs(TargetWidth - width) > Arrived)
        {
            Place(Softness);
            yield return Wait.Frame;
        }
        Place(1);
    }

    /// <summary>Moves the buttons a part of their way.</summary>
    void Place(float part)
    {
        width = float.Lerp(width, TargetWidth, part);
        bool isShut = !isTabOpen && part == 1;
        foreach (var (index, button) in subCategoryBg.Index())
        {
            button.SetActive(!isShut);
            float aim = isTabOpen ? (index + 1) * (IconWidth + SubCategoryWidth) : 0;
            button.LocalPosition = button.LocalPosition.SetX(float.Lerp(button.LocalPosition.X, aim, part));
        }
        if (bgRectTransform is not { } strip) return;
        strip.Node.SetActive(!isShut);
        strip.size = strip.size.SetX(width);
        strip.Node.LocalPosition = strip.Node.LocalPosition.SetX(stripX + (width - IconWidth) / 2);
    }
}
