using Wuvi.Services;

namespace Wuvi.Shell.Screens;

/// <summary>The root of a full-screen panel. Its template is like "shell/sheet", which keeps fingers from the scene behind it.</summary>
public abstract class UIScreen : Component
{
    /// <summary>Once, right after the panel is made.</summary>
    public abstract void Init();

    /// <summary>Every tick while it is current.</summary>
    public virtual void UIUpdate() { }

    public virtual void OnEnter(UIScreen? previous) { }

    public virtual void OnExit(UIScreen? next) => Node.Destroy();

    /// <summary>Whether the back press is used up.</summary>
    public virtual bool OnBack()
    {
        ScreenManager.SetScreen(null);
        return true;
    }

    protected static string GetText(string key, string defaultText) => LocalizationManager.Instance.GetText(key, defaultText);
}
