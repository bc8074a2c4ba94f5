using Wuvi.Palette;
using Wuvi.Services;
using Wuvi.Shell.Travel;

namespace Wuvi.Characters.Picker;

/// <summary>The one picker of a scene: it offers clips to whoever was tapped last.</summary>
public sealed class AnimationSelector : Component
{
    /// <summary>The window in which the clips are offered.</summary>
    [Own] public AnimationSelectorUI selector = null!;

    /// <summary>The music of what is picked.</summary>
    [Own] public Band band = null!;

    Action<string>? callback;

    static CharacterPalette? Drawer => Town.Current.Scene?.gameplay.palette;

    /// <summary>The drawer shuts, for the window would lie over its faces.</summary>
    public void ShowSelectorWindow(CharacterBehaviour character, Action<string> onPicked)
    {
        callback = onPicked;
        selector.ShowDialog(character);
        if (Drawer is { IsShowing: State.Visible } drawer) drawer.TogglePalette(State.Hidden);
    }

    /// <summary>False when it was not open.</summary>
    public bool HideUI()
    {
        if (!selector.IsVisible) return false;
        selector.EnableCanvas(false);
        if (Drawer?.IsShowing == State.Hidden) SceneBuilder.Instance.showbanner_ad();
        return true;
    }

    public void OnAnimationSelected(FigureClip clip)
    {
        callback?.Invoke(clip.Name);
        new AnalyticsManager.Builder("Animation_selected").Add("animation_name", clip.Name).Send();
    }

    protected override void Awake()
    {
        selector.EnableCanvas(false);
        selector.PersonLeft += () => HideUI();
    }
}
