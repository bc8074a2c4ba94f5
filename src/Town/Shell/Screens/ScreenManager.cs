using Wuvi.Services;

namespace Wuvi.Shell.Screens;

/// <summary>A panel's name, and the GUID of its template.</summary>
[Settings]
public sealed class ScreenTuple
{
    /// <summary>What callers ask for.</summary>
    public string name = "";

    /// <summary>A template with a <see cref="UIScreen"/> at its root.</summary>
    public string guid = "";
}

/// <summary>Shows full-screen panels over whatever scene is running, one at a time.</summary>
public sealed class ScreenManager : Component, IUpdates
{
    /// <summary>Behind the back button, which closes panels.</summary>
    public const float Depth = 8;

    /// <summary>All panels that there are.</summary>
    public List<ScreenTuple> screens = [];

    Link<UIScreen> current;

    public static ScreenManager instance => Town.Current.Screens;

    public UIScreen? CurrentScreen => current;

    public static bool IsOpen => instance.CurrentScreen != null;

    /// <summary>Makes the panel without making it current; none for a name that is not listed.</summary>
    public static UIScreen? LoadScreen(string name)
    {
        if (instance.screens.Find(entry => entry.name == name) is not { } entry) return null;
        if (AssetLoader.instance.LoadAssetByGUID<UIScreen>(entry.guid) is not { } original)
        {
            Log.Error($"{name} UIScreen not found");
            return null;
        }
        var screen = Copier.Instantiate(original.Node, instance.Node, instance.Node.Position).Get<UIScreen>()!;
        screen.Init();
        return screen;
    }

    /// <summary>None closes the open panel.</summary>
    public static void SetScreen(UIScreen? next)
    {
        var previous = instance.CurrentScreen;
        if (next == previous) return;
        previous?.OnExit(next);
        next?.OnEnter(previous);
        instance.current = next;
    }

    /// <summary>Loads and sets; when the name leads to no panel of that class, whatever is open closes.</summary>
    public static T? Open<T>(string name) where T : class
    {
        var screen = LoadScreen(name);
        if (screen is not T) screen?.Node.Destroy();
        SetScreen(screen is T ? screen : null);
        return screen as T;
    }

    /// <summary>Whether a question or, behind it, a panel has used up the back press.</summary>
    public static bool OnBack()
    {
        if (PluginManager.Instance.UI.Open is not { } question) return instance.CurrentScreen?.OnBack() ?? false;
        question.Cancel();
        return true;
    }

    public void Update() => CurrentScreen?.UIUpdate();
}
