/*
 * Keeps one category of previews chosen and hands fingers on to the strip that shows them. A click
 * on a tab goes through ToggleCategory to sceneCreatorDB, whose new wrappers then replace the
 * strip's old ones. Init must note where the tabs rest before UpdatePositions first moves them.
 */
using Wuvi.Palette;

namespace Wuvi.OwnRooms;

/// <summary>The drawer of furniture, with a fan of tabs: the other buttons beside its handle, each named after its category.</summary>
public sealed class SceneCreatorPalette : SlidingPalette
{
    const float ChosenTabRise = 0.22f;

    /// <summary>The strip of previews.</summary>
    [Own] public CreatorContent content = null!;

    [Own] List<Button> tabs = [];
    Vector3[] visiblePositions = [];
    Vector3 localPos;

    public SceneCreatorDB sceneCreatorDB => field ??= new(this);

    public override void Init()
    {
        base.Init();
        (id, localPos) = (ID.PALETTE, LocalPosition);
        tabs = Node.GetAllBelow<Button>(includeInactive: true).FindAll(button => button != toggleButton);
        visiblePositions = [.. tabs.Select(tab => tab.Node.LocalPosition)];
        // A button whose name is no category gets a handler too, but SetCategory refuses the name
        // and nothing changes.
        foreach (var tab in tabs) tab.Clicked += () => ToggleCategory(tab.Name);
        ToggleCategory(SceneCreatorDB.CHAIRS);
        UpdatePositions();
    }

    public void ToggleCategory(string category)
    {
        // Choosing the current tab again returns false, so the strip is neither reloaded nor
        // scrolled back to its start.
        if (sceneCreatorDB.SetCategory(category)) content.SetWrappers(sceneCreatorDB.GetWrappers());
    }

    public override void IUpdate()
    {
        base.IUpdate();
        foreach (var tab in tabs)
        {
            float rise = tab.Name == sceneCreatorDB.CurrentCategory ? ChosenTabRise : 0;
            // Each call covers 0.3 of the way left: a newly chosen tab goes from 0 to 0.066, then
            // 0.112.
            tab.Node.Flourish.Move = Vector2.Lerp(tab.Node.Flourish.Move, new(0, rise), 0.3f);
        }
        content.IUpdate();
    }

    /// <summary>It keeps every finger: what lies behind is not meant.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        content.OnPointerDown(point, pointerId);
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId) => content.OnPointerDrag(point, pointerId) ?? this;

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        content.OnPointerUp(pointerId);
        return this;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        content.OnTap(point);
        return true;
    }

    protected override void UpdatePositions()
    {
        // At visibility 1 it rests at localPos; at 0.25 it is three quarters of height lower.
        LocalPosition = localPos + Vector3.UnitY * height * (paletteVisiblity - 1);
        for (int i = 0; i < tabs.Count; i++)
        {
            var (tab, shown) = (tabs[i].Node, visiblePositions[i]);
            tab.SetActive(Openness > 0.1f);
            tab.LocalPosition = shown.SetX(float.Lerp(toggleButton.Node.LocalPosition.X, shown.X, Openness));
        }
    }
}
