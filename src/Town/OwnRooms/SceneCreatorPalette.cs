using Wuvi.Palette;

namespace Wuvi.OwnRooms;

/// <summary>The drawer of furniture that slides up from the lower edge, with a fan of tabs. The view sinks as it rises.</summary>
public sealed class SceneCreatorPalette : IObject
{
    const float SlideRate = 8, ChosenTabRise = 0.22f;

    /// <summary>How far it rises.</summary>
    [Span] public float height;

    /// <summary>Opens and shuts it; its animator has the flag "IsShowing".</summary>
    [Own] public Button toggleButton = null!;

    /// <summary>The strip of previews.</summary>
    [Own] public CreatorContent content = null!;

    /// <summary>The tab that it begins with.</summary>
    [Own] public SceneCreatorCategory firstCategory = null!;

    [Own] List<SceneCreatorCategory> tabs = [];
    Vector3[] visiblePositions = [];
    Vector3 shownPosition;
    float paletteVisiblity;

    public State IsShowing { get; private set; } = State.Hidden;

    /// <summary>From 0, shut or away, to 1.</summary>
    public float Openness => Math.Clamp(paletteVisiblity, 0, 1);

    public float camOffsetY => -height * Openness;

    public override void Init()
    {
        (isStatic, id, shownPosition) = (true, ID.PALETTE, LocalPosition);
        tabs = Node.GetAllBelow<SceneCreatorCategory>();
        visiblePositions = [.. tabs.Select(tab => tab.Node.LocalPosition)];
        foreach (var tab in tabs) tab.Clicked += () => content.ToggleCategory(tab);
        toggleButton.Clicked += TogglePalette;
        content.ToggleCategory(firstCategory);
        UpdatePositions();
    }

    public void TogglePalette() => TogglePalette(IsShowing == State.Visible ? State.Hidden : State.Visible);

    public void TogglePalette(State state)
    {
        IsShowing = state;
        toggleButton.Get<Animator>()!.SetBool(nameof(IsShowing), state == State.Visible);
    }

    /// <summary>False when it was not open.</summary>
    public bool Close()
    {
        if (IsShowing != State.Visible) return false;
        TogglePalette(State.Hidden);
        return true;
    }

    public override void IUpdate()
    {
        float wanted = (int)IsShowing;
        paletteVisiblity = float.Lerp(paletteVisiblity, wanted, SlideRate * Stage.TickSeconds);
        if (Math.Abs(paletteVisiblity - wanted) < 0.001f) paletteVisiblity = wanted;
        UpdatePositions();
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

    void UpdatePositions()
    {
        LocalPosition = shownPosition + Vector3.UnitY * height * (paletteVisiblity - 1);
        for (int i = 0; i < tabs.Count; i++)
        {
            var (tab, shown) = (tabs[i].Node, visiblePositions[i]);
            tab.SetActive(Openness > 0.1f);
            tab.LocalPosition = shown.SetX(float.Lerp(toggleButton.Node.LocalPosition.X, shown.X, Openness));
            tab.Flourish.Move = Vector2.Lerp(tab.Flourish.Move, new(0, tabs[i] == content.Category ? ChosenTabRise : 0), 0.3f);
        }
    }
}
