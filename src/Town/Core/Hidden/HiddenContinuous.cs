namespace Wuvi.Core.Hidden;

/// <summary>A scene in two parts side by side. Only a <see cref="HiddenPassage"/> takes the view from one into the other.</summary>
public sealed class HiddenContinuous : InteractiveSystem
{
    /// <summary>The x at which the visible part ends and the hidden one begins.</summary>
    [Span] public float hiddenFrom;

    public bool isHiddenScene { get; private set; }

    /// <summary>Whatever is held comes along.</summary>
    public void SwitchScene()
    {
        Log.Info("Switching Scene");
        isHiddenScene = !isHiddenScene;
        ConfineView();
    }

    /// <summary>What is let go beyond the edge of the view stays on this side of the wall.</summary>
    public override void OnPointerUp(Pointer pointer)
    {
        if (iInputSystem?.GetPointerEventListener(pointer.Id) is { IsStatic: false } thing)
            thing.Position = thing.Position.SetX(thing.XWithin(scrollingListner.Left, scrollingListner.Right));
        base.OnPointerUp(pointer);
    }

    protected override void Init()
    {
        Log.Info("Starting HiddenContinuous");
        base.Init();
        ConfineView();
    }

    void ConfineView()
    {
        var whole = Get<Collider>()!.Bounds;
        var (hidden, open) = (whole with { Min = whole.Min.SetX(hiddenFrom) }, whole with { Max = whole.Max.SetX(hiddenFrom) });
        scrollingListner.Confine(isHiddenScene ? hidden : open);
    }
}
