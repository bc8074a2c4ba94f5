using Wuvi.Palette;

namespace Wuvi.OwnRooms;

/// <summary>The drawer of furniture, with a fan of tabs.</summary>
public sealed class SceneCreatorPalette : SlidingPalette
{
    const float ChosenTabRise = 0.22f;

    /// <summary>The strip of previews.</summary>
    [Own] public CreatorContent content = null!;

    /// <summary>The tab that it begins with.</summary>
    [Own] public SceneCreatorCategory firstCategory = null!;

    [Own] List<SceneCreatorCategory> tabs = [];
    Vector3[] visiblePositions = [];
    Vector3 shownPosition;

    public override void Init()
    {
        base.Init();
        (id, shownPosition) = (ID.PALETTE, LocalPosition);
        tabs = Node.GetAllBelow<SceneCreatorCategory>();
        visiblePositions = [.. tabs.Select(tab => tab.Node.LocalPosition)];
        foreach (var tab in tabs) tab.Clicked += () => content.ToggleCategory(tab);
        content.ToggleCategory(firstCategory);
        UpdatePositions();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        foreach (var tab in tabs)
            tab.Node.Flourish.Move = Vector2.Lerp(tab.Node.Flourish.Move, new(0, tab == content.Category ? ChosenTabRise : 0), 0.3f);
        content.IUpdate();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => content.OnPointerDown(point, pointerId) ? this : null;

    public override IObject? OnPointerDrag(Vector2 point, int pointerId) =>
        content.IsHeldBy(pointerId) ? content.OnPointerDrag(point) ?? this : null;

    public override IObject? OnPointerUp(Vector2 point, int pointerId) => content.OnPointerUp(pointerId) ? this : null;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        content.OnTap(point);
        return true;
    }

    protected override void UpdatePositions()
    {
        LocalPosition = shownPosition + Vector3.UnitY * height * (paletteVisiblity - 1);
        for (int i = 0; i < tabs.Count; i++)
        {
            var (tab, shown) = (tabs[i].Node, visiblePositions[i]);
            tab.SetActive(Openness > 0.1f);
            tab.LocalPosition = shown.SetX(float.Lerp(toggleButton.Node.LocalPosition.X, shown.X, Openness));
        }
    }
}
