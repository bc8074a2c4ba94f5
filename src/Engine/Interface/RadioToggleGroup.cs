namespace Wuvi.Engine.Interface;

/// <summary>Toggles of which exactly one is on: a click chooses one, and a click on the chosen one changes nothing.</summary>
public sealed class RadioToggleGroup : Component
{
    /// <summary>The toggles, of which one is on.</summary>
    [Own] public List<Toggle> toggles = [];

    /// <summary>The one that is on; left out, the first.</summary>
    [Own] public Toggle? currentOn;

    protected override void Awake()
    {
        foreach (var toggle in toggles) toggle.Clicked += () => Choose(toggle);
        Choose(currentOn ?? toggles.FirstOrDefault());
    }

    public void Choose(Toggle? chosen)
    {
        currentOn = chosen;
        foreach (var toggle in toggles) toggle.Set(toggle == chosen);
    }
}
