namespace Wuvi.Palette;

/// <summary>A drawer that slides up from the lower edge. The view sinks as it rises, so that it hides nothing of the floor.</summary>
public abstract class SlidingPalette : IObject
{
    const float SlideRate = 8;

    /// <summary>How far it rises.</summary>
    [Span] public float height;

    /// <summary>Opens and shuts it; its animator has the flag "IsShowing".</summary>
    [Own] public Button toggleButton = null!;

    public State IsShowing { get; private set; } = State.Hidden;

    /// <summary>From 0, shut or away, to 1.</summary>
    public float Openness => Math.Clamp(paletteVisiblity, 0, 1);

    public float camOffsetY => -height * Openness;

    /// <summary>Follows <see cref="IsShowing"/> softly.</summary>
    protected float paletteVisiblity { get; private set; }

    public override void Init()
    {
        isStatic = true;
        toggleButton.Clicked += TogglePalette;
    }

    public void TogglePalette() => TogglePalette(IsShowing == State.Visible ? State.Hidden : State.Visible);

    public virtual void TogglePalette(State state)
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

    /// <summary>Slides out of the view with its handle, and rests.</summary>
    public Steps Leave()
    {
        TogglePalette(State.NA);
        yield return Wait.Seconds(0.5f);
        Node.SetActive(false);
    }

    /// <summary>Comes back, shut.</summary>
    public void Enter()
    {
        Node.SetActive(true);
        TogglePalette(State.Hidden);
    }

    public override void IUpdate()
    {
        float wanted = (int)IsShowing;
        if (paletteVisiblity == wanted) return;
        paletteVisiblity = float.Lerp(paletteVisiblity, wanted, SlideRate * Stage.TickSeconds);
        if (Math.Abs(paletteVisiblity - wanted) < 0.001f) paletteVisiblity = wanted;
        UpdatePositions();
    }

    protected abstract void UpdatePositions();
}
