using Wuvi.Services;

namespace Wuvi.Shell.Credits;

/// <summary>Gives its node's label a text from the table; what the label says already is the default.</summary>
public sealed class LocalizedText : Component
{
    /// <summary>The key under which the table has the text.</summary>
    public string textId = "";

    protected override void Awake()
    {
        var label = Get<Label>()!;
        label.text = LocalizationManager.Instance.GetText(textId, label.text);
    }
}
